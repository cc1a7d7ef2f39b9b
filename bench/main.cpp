/*
 * Runs the one measurement whose name is given, on a single core, without a screen and in a world
 * whose clock is moved by hand. A name that is not in the table prints the table to stderr and
 * ends the program with 2. The platform is set in the environment before the QApplication is made,
 * because Qt reads it there.
 */
#include "chat.h"
#include "contacts.h"
#include "evening.h"
#include "frames.h"
#include "home.h"
#include "people.h"
#include "platform/World.h"
#include "start.h"
#include "support/forgetLocale.h"

#include <algorithm>
#include <cstdio>
#include <QApplication>
#include <sched.h>

namespace {

// A new measurement needs only a row here: both the search by name and the printed help go through
// this table.
const struct Measurement {
    const char *name;
    void (*run)();
    const char *what;
} MEASUREMENTS[] = {
    {"frames", measureFrames, "what drawing a frame costs, in plain copies of the window"},
    {"evening", measureEvening, "the most expensive frames of an evening, and what moved in them"},
    {"contacts", measureContacts, "what taking in all contacts costs, in readings of the JSON alone"},
    {"home", measureHome, "the home list of a player with 500 games"},
    {"chat", measureChat, "conversations of 20 and of 2,000 messages"},
    {"people", measurePeople, "lists of 50 and of 5,000 friends, opponents and liked films"},
    {"start", measureStart, "what the start costs of the processor, up to the first screen"},
};

} // namespace

int main(int count, char **arguments) {
    const QByteArray name = count == 2 ? arguments[1] : "";
    const auto *measurement = std::ranges::find(MEASUREMENTS, name, &Measurement::name);
    if (measurement == std::end(MEASUREMENTS)) {
        for (const auto &[known, run, what] : MEASUREMENTS)
            std::fprintf(stderr, "bench %s: %s\n", known, what);
        return 2;
    }

    cpu_set_t oneCore; // as on the smallest phone
    CPU_ZERO(&oneCore);
    CPU_SET(sched_getcpu(), &oneCore);
    // The 0 stands for the calling thread. Threads that are started later inherit its mask, so
    // this has to come before Qt starts its own.
    sched_setaffinity(0, sizeof oneCore, &oneCore);
    qputenv("QT_QPA_PLATFORM", "offscreen");
    forgetLocale(arguments);
    QApplication application(count, arguments);
    qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &) {}); // only figures are wanted
    World world(Clock::Mode::ByHand, {});
    measurement->run();
}
