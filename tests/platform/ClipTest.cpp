/*
 * Checks how a clip moves through its frames, runs its scripts and treats its children. A
 * ClipTheatre writes the small drawings and moves the clock by whole frames, while listen()
 * collects the events that the scripts send. Most of the tests walk through a table: act, let some
 * frames pass, then compare the frame and the events. The order of making a clip, listening to it
 * and putting it on the stage matters, because scripts run at different moments for each.
 */
#include "platform/clips/SimpleButton.h"
#include "platform/ClipTheatre.h"
#include "platform/text/Text.h"
#include "support/LogLines.h"

TEST(Clip, thePlayheadFollowsFramesLabelsStopsAndScripts) {
    ClipTheatre theatre;
    // The script sends an event on most frames, so the list of events shows which frames were
    // really entered.
    theatre.write("Run", "c:frames='8' c:labels='in 3; out 6' c:stops='5 8' "
                         "c:script='2 send TWO; 5 send FIVE; 6 send SIX; 7 goto in; 8 send EIGHT'");
    const auto clip = theatre.show("Run");
    const auto heard = listen(*clip, {"TWO", "FIVE", "SIX", "EIGHT"});
    const auto wait = [] {};
    // The steps build on each other, each starting where the one before has left the clip, so none
    // can be moved or left out alone. For example, from frame 6 one tick leads to 7, whose script
    // jumps to the label on 3, and the next tick leads to 4.
    const struct {
        const char *what;
        std::function<void()> act;
        // With 0 ticks the step shows what the call does at once: showing frame 6 again sends SIX
        // without any time passing.
        int ticks;
        int frame;
        // The label is the last one at or before the frame: none on 2, "in" from 3 to 5 and "out"
        // from 6 on.
        const char *label, *events;
    } steps[] = {
        {"a new clip stands on its first frame", wait, 0, 1, "", ""},
        {"and plays by itself", wait, 1, 2, "", "TWO"},
        {"up to a stop", wait, 5, 5, "in", "FIVE"},
        {"going on does not repeat the script", [&] { clip->play(); }, 0, 5, "in", ""},
        {"but leads to the next one", wait, 1, 6, "out", "SIX"},
        {"a script may jump", wait, 1, 3, "in", ""},
        {"and the clip plays on from there", wait, 1, 4, "in", ""},
        {"a label can be shown", [&] { clip->gotoAndStop("out"); }, 2, 6, "out", "SIX"},
        {"and shown again", [&] { clip->gotoAndStop(6); }, 0, 6, "out", "SIX"},
        {"past the end is the last frame", [&] { clip->gotoAndPlay(99); }, 2, 8, "out", "EIGHT"},
        {"after which comes the first one", [&] { clip->play(); }, 1, 1, "", ""},
        {"before the first is the first", [&] { clip->gotoAndStop(-1); }, 1, 1, "", ""},
        {"one step", [&] { clip->nextFrame(); }, 1, 2, "", "TWO"},
        {"playing from a label", [&] { clip->gotoAndPlay("in"); }, 1, 4, "in", ""},
        {"off the stage time stands still", [&] { clip->removeFromParent(); }, 3, 4, "in", ""},
        {"but jumps count", [&] { clip->gotoAndPlay(2); }, 3, 2, "", "TWO"},
        {"and coming back repeats nothing", [&] { theatre.stage.root->add(clip); }, 0, 2, "", ""},
        {"but goes on", wait, 1, 3, "in", ""},
        {"held on its way", [&] { clip->stop(); }, 2, 3, "in", ""},
    };
    for (const auto &step : steps) {
        // Emptied before the act, as a jump sends its events during the call and not with the next
        // tick.
        heard->clear();
        step.act();
        theatre.tick(step.ticks);
        EXPECT_EQ(clip->currentFrame(), step.frame) << step.what;
        EXPECT_EQ(clip->currentLabel(), step.label) << step.what;
        EXPECT_EQ(heard->join(' '), step.events) << step.what;
    }
    EXPECT_TRUE(clip->hasLabel("out") && !clip->hasLabel("Out"));
    EXPECT_EQ(clip->totalFrames(), 8);

    const LogLines log;
    // Labels differ by case, so this one is unknown. The clip stays on frame 3, where the last
    // step has left it, and logs one line.
    clip->gotoAndStop("Out");
    EXPECT_EQ(clip->currentFrame(), 3);
    EXPECT_EQ(log.lines.size(), 1);
}

TEST(Clip, theFirstFrameIsSetAtOnceButReportsOnlyOnTheStage) {
    ClipTheatre theatre;
    theatre.write("Box", "c:frames='2' c:stops='1 2' c:script='1 hide hint, send READY; 2 send SENT'",
                  "<g c:name='hint'/>");
    // Hiding takes effect when the clip is made, but the event waits for the stage. A clip that
    // has been sent to frame 2 before that reports only SENT, as it never stood on its first frame
    // there.
    const struct {
        const char *what;
        std::function<void(Clip &)> act;
        const char *events;
    } cases[] = {
        {"left alone", [](Clip &) {}, "READY"},
        {"sent to its first frame", [](Clip &clip) { clip.gotoAndStop(1); }, "READY"},
        {"sent elsewhere", [](Clip &clip) { clip.gotoAndStop(2); }, "SENT"},
        {"sent there and back", [](Clip &clip) { clip.gotoAndStop(2), clip.gotoAndStop(1); }, "SENT READY"},
    };
    for (const auto &[what, act, events] : cases) {
        const auto clip = theatre.clips.make("Box");
        EXPECT_FALSE(clip->child("hint")->visible) << "holds from construction";
        clip->child("hint")->visible = true; // and what the maker sets wins
        // Listening begins after the clip is made, so READY is heard only because it is held back
        // until the stage.
        const auto heard = listen(*clip, {"READY", "SENT"});
        act(*clip);
        theatre.stage.root->add(clip);
        theatre.tick(3);
        EXPECT_EQ(heard->join(' '), events) << what;
        // A jump to frame 1 runs its script again and hides the child once more. Coming onto the
        // stage does not, so in the other two cases the value set above remains.
        EXPECT_EQ(clip->child("hint")->visible,
                  QByteArray(what) == "left alone" || QByteArray(what) == "sent elsewhere");
    }
}

TEST(Clip, whoeverHearsAnEventMayDoAnythingToTheClip) {
    ClipTheatre theatre;
    theatre.write("Run", "c:frames='9' c:stops='1 9' c:script='3 send THREE, send AFTER; 5 send FIVE; 6 stand 2'");
    // The rest of a frame's script still runs after the listener has acted, so AFTER comes even
    // when the clip has been stopped or removed. In the first case the clip goes from 4 to 5, and
    // the script on 6 sends it to 2, where it stands; playing on would bring THREE a second time.
    const struct {
        const char *what;
        std::function<void(Clip &)> act;
        int frame;
        // Null for the endless circle, where the number of events is left open and only the one
        // log line is checked.
        const char *events;
    } cases[] = {
        {"jump, and play on from there", [](Clip &clip) { clip.gotoAndPlay(4); }, 2, "THREE AFTER FIVE"},
        {"stop", [](Clip &clip) { clip.stop(); }, 3, "THREE AFTER"},
        {"remove it", [](Clip &clip) { clip.removeFromParent(); }, 3, "THREE AFTER"},
        {"remove the screen it lies in", [](Clip &clip) { clip.parent()->removeFromParent(); }, 3, "THREE AFTER"},
        {"show the same frame again and again", [](Clip &clip) { clip.gotoAndStop(3); }, 3, nullptr},
    };
    for (const auto &[what, act, frame, events] : cases) {
        const LogLines log;
        const auto screen = theatre.stage.root->addNew<Node>();
        screen->add(theatre.clips.make("Run"));
        // The screen is the only owner, so removing the clip inside its own event puts its life at
        // stake. This reference does not keep it.
        Clip &clip = static_cast<Clip &>(*screen->children().front()); // nobody else keeps it
        const auto heard = listen(clip, {"THREE", "AFTER", "FIVE"});
        // This listener acts while the script of frame 3 is still at work.
        clip.on("THREE", [&, &act = act] { act(clip); });
        clip.gotoAndPlay(2);
        theatre.tick(8);
        if (events) {
            EXPECT_EQ(heard->join(' '), events) << what;
        }
        EXPECT_EQ(log.lines.size(), events ? 0 : 1) << what << ": only circles are told of";
        // Once removed, the clip may no longer exist, so the reference must not be used then.
        if (!screen->children().empty()) {
            EXPECT_EQ(clip.currentFrame(), frame) << what;
        }
    }
}

TEST(Clip, childrenExistInAllFramesAndBeginWhenTheyComeIn) {
    ClipTheatre theatre;
    // Its events bubble, so both copies of this clip can be heard from the intro, one directly in
    // it and one a level deeper inside the panel.
    theatre.write("Countdown", "c:frames='9' c:stops='9' c:script='1 bubble BEGIN; 3 bubble THREE'");
    theatre.write("Look", "c:frames='4' c:stops='1'");
    theatre.write("Panel", "",
                  "<image c:name='look' xlink:href='Look.svg'/><image c:name='run' xlink:href='Countdown.svg'/>");
    theatre.write("Intro", "c:frames='12' c:stops='12'",
                  "<g c:on='4-6 9-12'><image c:name='countdown' xlink:href='Countdown.svg'/>"
                  "<image c:name='panel' xlink:href='Panel.svg'/><text c:name='title'>?</text></g>");
    const auto intro = theatre.show("Intro");
    auto *countdown = intro->child<Clip>("countdown"), *look = intro->child("panel")->child<Clip>("look");
    auto *run = intro->child("panel")->child<Clip>("run");
    auto *title = intro->child<Text>("title");
    ASSERT_TRUE(countdown && look && run && title);
    const auto heard = listen(*intro, {"BEGIN", "THREE"});
    // Done before the group has ever come in, to show that its coming and going leaves alone what
    // code has chosen, while the running clips start over.
    look->gotoAndStop(2);
    title->setText("Mine");
    const struct {
        int ticks;
        bool isThere;
        int countdown, run;
        // Each event appears twice, once for each countdown. BEGIN is heard on frame 5 and not on
        // 4, since a child that has just come in runs its first script with the next tick.
        const char *events;
    } steps[] = {{2, false, 1, 1, ""},                        // 3
                 {1, true, 1, 1, ""},                         // 4
                 {1, true, 2, 2, "BEGIN BEGIN"},              // 5, in step with the clip around them
                 {1, true, 3, 3, "BEGIN BEGIN THREE THREE"},  // 6
                 {2, false, 1, 1, ""},                        // 8
                 {1, true, 1, 1, ""},                         // 9
                 {2, true, 3, 3, "BEGIN BEGIN THREE THREE"}}; // 11
    for (const auto &step : steps) {
        // Events add up while the children are there, so a row lists all since they came in. The
        // list is emptied only in the rows where they are away.
        if (!step.isThere)
            heard->clear();
        theatre.tick(step.ticks);
        const int frame = intro->currentFrame();
        EXPECT_EQ(intro->isThere("countdown"), step.isThere) << frame;
        EXPECT_EQ(countdown->currentFrame(), step.countdown) << frame;
        EXPECT_EQ(run->currentFrame(), step.run) << frame;
        EXPECT_EQ(heard->join(' '), step.events) << frame;
    }
    EXPECT_EQ(look->currentFrame(), 2) << "a look that code has chosen stays";
    EXPECT_EQ(title->text(), "Mine");
}

TEST(Clip, keysMoveAChildFromWhereCodeHasPutIt) {
    ClipTheatre theatre;
    // Keys give offsets and factors, and the frames between two keys are interpolated. What a key
    // does not name goes back to its rest value: alpha is 0 on frame 3 and 1 again on 5, so 0.5 on
    // 4.
    theatre.write("Button", "c:frames='5' c:stops='1'",
                  "<g c:name='label' transform='translate(10 20)' c:keys='1; 3 dy=8 alpha=0; 5 dx=4 scale=2'/>");
    const auto button = theatre.show("Button");
    Node &label = *button->child("label");
    // Replaces the 20 from the drawing. Half of dy = 8 on frame 2 then gives 30 + 4 = 34.
    label.y = 30;
    button->gotoAndStop(2);
    EXPECT_DOUBLE_EQ(label.y, 34);
    EXPECT_DOUBLE_EQ(label.alpha, 0.5);
    // Passes through alpha 0 on purpose. If the keys changed the current value instead of starting
    // from that of the code, alpha could not come back to 0.5.
    button->gotoAndStop(3);
    button->gotoAndStop(4);
    EXPECT_DOUBLE_EQ(label.x, 12);
    EXPECT_DOUBLE_EQ(label.scaleY, 1.5);
    EXPECT_DOUBLE_EQ(label.alpha, 0.5);
    // With the offsets gone the child is back at 30, where the code has put it, and not at 20.
    button->gotoAndStop(1);
    EXPECT_EQ(QPointF(label.x, label.y), QPointF(10, 30));
}

TEST(Clip, scriptsDriveChildrenAndLeaveTheRestToTheClass) {
    // Stands for a class of the game: the script words set and jump end up in these two overrides.
    struct Outro : Clip {
        QByteArrayList asked;
        void set(const QByteArray &name) override { asked << name; }
        void jump() override { gotoAndPlay("won"); }
    };
    ClipTheatre theatre;
    theatre.write("Coin", "c:frames='3' c:stops='1'");
    theatre.write("Outro",
                  "c:class='Outro' c:frames='9' c:labels='won 6' c:stops='7'"
                  " c:script='1 set next; 2 hide title, colour title #AABBCC, play coin; 4 halt coin, jump'",
                  "<text c:name='title'>A</text><image c:name='coin' xlink:href='Coin.svg'/>");
    // A library of its own, because that of the theatre is given no classes. The drawing names its
    // class, and this table makes it.
    ClipLibrary clips(theatre.folder.path(), {{"Outro", [] { return std::make_shared<Outro>(); }}});
    const auto outro = std::dynamic_pointer_cast<Outro>(clips.make("Outro"));
    ASSERT_TRUE(outro);
    // The script of frame 1 has run while the clip was being made, before it had a stage.
    EXPECT_EQ(outro->asked, QByteArrayList{"next"});
    EXPECT_EQ(clips.make<Outro>("Missing")->totalFrames(), 1)
        << "a class that is asked for comes without a drawing too";
    theatre.stage.root->add(outro);
    theatre.tick(1);
    EXPECT_FALSE(outro->child("title")->visible);
    EXPECT_EQ(outro->child<Text>("title")->format().color, QColor("#AABBCC"));
    theatre.tick(6);
    // The jump on frame 4 leads to the label on 6, and one more frame to the stop on 7, which
    // holds for the remaining ticks.
    EXPECT_EQ(outro->currentFrame(), 7);
    // Started on frame 2 of the outro and halted on 4, the coin keeps the frame it had reached,
    // although time goes on.
    EXPECT_EQ(outro->child<Clip>("coin")->currentFrame(), 2);
}

TEST(Clip, aSimpleButtonShowsItsLooksByItself) {
    ClipTheatre theatre;
    // The theatre registers no classes, so the library knows this one by itself. The stop on frame
    // 1 keeps the looks from playing through.
    theatre.write("Key", "c:class='SimpleButton' c:frames='3' c:stops='1'", "<rect width='50' height='50'/>");
    const auto key = theatre.show("Key");
    // The point lies on the rectangle, yet the button itself is found and not a part inside it.
    EXPECT_TRUE(dynamic_cast<SimpleButton *>(theatre.stage.root->hit({9, 9}).get()));
    for (const auto &[event, frame] : std::vector<std::pair<QByteArray, int>>{
             {Event::OVER, 2}, {Event::DOWN, 3}, {Event::UP, 2}, {Event::CLICK, 2}, {Event::OUT, 1}}) {
        // The looks are frames: 1 at rest, 2 under the pointer and 3 pressed. After UP the pointer
        // is still over the button, so it shows 2 until OUT.
        key->send(event);
        EXPECT_EQ(key->currentFrame(), frame) << event.constData();
    }
}
