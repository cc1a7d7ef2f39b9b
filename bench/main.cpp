#include "chat.h"
#include "contacts.h"
#include "evening.h"
#include "frames.h"
#include "home.h"
#include "people.h"
#include "platform/World.h"
#include "start.h"

#include <cstdio>
#include <QApplication>
#include <sched.h>

int main(int count, char **arguments) {
    cpu_set_t oneCore; // as on the smallest phone
    CPU_ZERO(&oneCore);
    CPU_SET(sched_getcpu(), &oneCore);
    sched_setaffinity(0, sizeof oneCore, &oneCore);
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(count, arguments);
    World world(Clock::Mode::ByHand, {});
    const QByteArray what = count == 2 ? arguments[1] : "";
    if (what == "frames") {
        measureFrames();
    } else if (what == "evening") {
        measureEvening();
    } else if (what == "contacts") {
        measureContacts();
    } else if (what == "home") {
        measureHome();
    } else if (what == "chat") {
        measureChat();
    } else if (what == "people") {
        measurePeople();
    } else if (what == "start") {
        measureStart();
    } else {
        std::fputs("bench frames: what drawing a frame costs, in plain copies of the window\n"
                   "bench evening: which frames of an evening cost too much, and what moved in them\n"
                   "bench contacts: what taking in all contacts costs, in readings of the JSON alone\n"
                   "bench home: the home list of a player with 500 games\n"
                   "bench chat: conversations of 20 and of 2,000 messages\n"
                   "bench people: lists of 50 and of 5,000 friends, opponents and liked films\n"
                   "bench start: what the start costs of the processor, up to the first screen\n",
                   stderr);
        return 2;
    }
}
