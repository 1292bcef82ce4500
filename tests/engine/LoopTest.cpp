/*
 * Checks what happens in the course of the main loop: how many steps a frame gets, when timers
 * run, how scenes replace each other, and in which order event listeners are called. Apart from
 * the timestep, which is tested by itself, the tests reach the director, scheduler and events
 * through their shared instances and let time pass with steps(). Callbacks write to a counter or a
 * log, which the tests compare with the expected order.
 */
#include "engine/loop/Events.h"
#include "engine/loop/Loop.h"
#include "engine/tree/Scheduler.h"
#include "engine/ui/Button.h"
#include "tests/engine/TouchInputTest.h"

// ---- Time

TEST(FixedTimestep, Keeps59StepsASecondWithAtMostFivePerFrame) {
    constexpr double interval = 1 / 59.0;
    // At 6 frames a second, 60 frames with at most 5 steps each give 300. After a hitch of 3
    // seconds, the first frame runs 5 steps and the rest of the backlog is dropped. The other 599
    // frames add 589, which makes 594.
    const struct {
        double framesPerSecond;
        double hitch;  // at the start, in seconds
        int steps;     // in ten seconds after it
    } cases[] = {{144, 0, 590}, {60, 0, 590}, {30, 0, 590}, {6, 0, 300}, {60, 3, 594}};
    for (const auto& [framesPerSecond, hitch, wanted] : cases) {
        FixedTimestep timestep(0);
        int steps = 0;
        for (int i = 1; i <= int(10 * framesPerSecond); ++i) {
            const int due = timestep.takeDueSteps(hitch + i / framesPerSecond, interval);
            EXPECT_LE(due, 5);
            steps += due;
        }
        EXPECT_NEAR(steps, wanted, 1) << framesPerSecond << " frames a second";
    }
}

class LoopTest : public TouchInputTest {
protected:
    Scheduler& scheduler = Scheduler::In();
    int calls = 0;
};

TEST_F(LoopTest, TimersRunOnScheduleWithoutDrift) {
    // `repeats` counts the runs after the first, so 0 runs a timer once and 1 runs it twice. A
    // delay takes the place of the first interval.
    const struct {
        const char* what;
        float interval;
        int repeats;
        float delay;
        int after;  // seconds
        int calls;
        float elapsed;  // sum of the times passed to the calls
    } cases[] = {
        {"every second", 1, Scheduler::forever, 0, 30, 30, 30},
        {"fractional interval", 0.7f, Scheduler::forever, 0, 21, 30, 21},
        {"every step", 0, Scheduler::forever, 0, 2, 118, 2},
        {"once, after the delay", 10, 0, 2, 30, 1, 2},
        {"not before the delay", 10, 0, 2, 1, 0, 0},
        {"twice", 5, 1, 0, 30, 2, 10},
    };
    for (const auto& [what, interval, repeats, delay, after, wanted, elapsed] : cases) {
        float sum = 0;
        calls = 0;
        scheduler.schedule([&](float seconds) { ++calls, sum += seconds; }, this, "key", interval, repeats, delay);
        EXPECT_EQ(calls, 0) << what;
        // An interval of 0.7 seconds is 41.3 steps. If each wait began at the step of the last
        // call, it would take 42 steps, and 21 seconds would hold 29 calls instead of 30.
        steps(after * second);
        EXPECT_EQ(calls, wanted) << what;
        EXPECT_NEAR(sum, elapsed, 0.02f) << what;
        scheduler.unscheduleAll(this);
    }
}

TEST_F(LoopTest, TimersMayRescheduleOrRemoveThemselves) {
    // An expired timer is removed before its function runs, so its key can be used again.
    std::function<void(float)> again = [&](float) {
        EXPECT_FALSE(scheduler.isScheduled(this, "again"));
        if (++calls < 3) scheduler.scheduleOnce(again, this, "again", 0.1f);
    };
    again(0);
    steps(second);
    EXPECT_EQ(calls, 3);

    // Scheduling a key again replaces its function.
    scheduler.schedule([&](float) { calls = -1; }, this, "key", 0.1f);
    scheduler.schedule([&](float) { ++calls, scheduler.unschedule(this, "key"); }, this, "key", 0.1f);
    steps(second);
    EXPECT_EQ(calls, 4);

    // A node's timer may destroy the node. A timer's function may own the last reference to an object whose destructor
    // schedules another timer.
    struct SchedulesInDestructor : Ref {
        ~SchedulesInDestructor() override {
            Scheduler::In().scheduleOnce([](float) {}, this, "farewell", 100);
        }
    };
    const WeakPtr<Node> node = add().get();
    // The function holds the one reference to the object. When the node goes, so does its timer's
    // function, and the object's destructor adds a timer while the scheduler is still busy with
    // the old one.
    node->schedule(
        [&, last = make<SchedulesInDestructor>()](float) {
            ++calls;
            node->removeFromParent();
            // The node stays usable until its function returns. After that, the weak pointer is
            // empty.
            EXPECT_EQ(node->getName(), "");
        },
        "end");
    steps(second);
    EXPECT_EQ(calls, 5);
    EXPECT_FALSE(node);
}

TEST_F(LoopTest, TimersOfNodesWaitForTheScene) {
    const RefPtr<Node> outside = Node::create();
    outside->scheduleOnce([&](float) { ++calls; }, 0.5f, "later");
    steps(second);
    EXPECT_EQ(calls, 0);
    scene().addChild(outside);
    steps(second);
    EXPECT_EQ(calls, 1);
}

TEST_F(LoopTest, PauseStopsTimersButNotTouchesAndEndsWithTheScene) {
    const RefPtr<ui::Button> resume = place<ui::Button>("resume", {{0, 0}, {100, 100}});
    resume->addClickEventListener([](Node&) { Director::In().resume(); });
    Director::In().pause();
    bool posted = false;
    // Posted work still runs during a pause, and so do touches, or the button couldn't end it.
    scheduler.performOnMainThread([&] { posted = true; });
    scheduler.scheduleOnce([&](float) { ++calls; }, this, "scheduled while paused", 0.5f);
    steps(second);
    EXPECT_TRUE(posted);
    EXPECT_EQ(calls, 0);
    tap({50, 50});
    steps(second);
    EXPECT_EQ(calls, 1);

    Director::In().pause();
    // The pause ends when the new scene takes over in the next step.
    Director::In().replaceScene(Scene::create());
    steps(1);
    EXPECT_FALSE(Director::In().isPaused());
}

// ---- Scenes

namespace {

std::string sceneLog;

// Logs its lifecycle callbacks.
class LoggingScene : public Scene {
public:
    static RefPtr<LoggingScene> create(const char* name) {
        const RefPtr<LoggingScene> made = make<LoggingScene>();
        made->setName(name);
        return made;
    }
    ~LoggingScene() override { logEvent("gone"); }
    void onEnter() override { Scene::onEnter(), logEvent("in"); }
    void onEnterTransitionDidFinish() override { Scene::onEnterTransitionDidFinish(), logEvent("settled"); }
    void onExitTransitionDidStart() override { Scene::onExitTransitionDidStart(), logEvent("leaves"); }
    void onExit() override { Scene::onExit(), logEvent("out"); }

private:
    void logEvent(const char* what) const {
        // This prefix would turn up in the logs compared below if a callback ran while the
        // director had no running scene.
        if (!Director::In().getRunningScene()) sceneLog += "while no scene runs, ";
        sceneLog += getName() + ' ' + what + ", ";
    }
};

std::string takeLog() { return std::exchange(sceneLog, {}); }

}  // namespace

TEST_F(LoopTest, SceneCallbacksRunInOrder) {
    Director& director = Director::In();
    director.replaceScene(LoggingScene::create("lost"));
    director.replaceScene(LoggingScene::create("a"));
    EXPECT_EQ(takeLog(), "lost gone, ") << "the latest request wins, and nothing happens inside the call";
    steps(1);
    EXPECT_EQ(takeLog(), "a in, a settled, ");
    director.replaceScene(LoggingScene::create("b"));
    steps(1);
    EXPECT_EQ(takeLog(), "a leaves, a out, a gone, b in, b settled, ");

    // Replacing the scene during a transition ends the transition first.
    director.replaceScene(LoggingScene::create("c"), Transition::Fade, 5);
    steps(2);
    director.replaceScene(LoggingScene::create("d"));
    steps(1);
    // During a transition, the old scene b has already left but lives on until the end. The fade
    // of 5 seconds has had two steps when d takes over, so c is settled early and gets its full
    // set of callbacks before it leaves.
    EXPECT_EQ(takeLog(), "b leaves, b out, c in, b gone, c settled, c leaves, c out, c gone, d in, d settled, ");

    // A node added to a running scene gets both enter callbacks before the call returns.
    scene().addChild(LoggingScene::create("child"));
    EXPECT_EQ(takeLog(), "child in, child settled, ");
}

TEST_F(LoopTest, TransitionsBlockTouchesAndContinueDuringAPause) {
    Director& director = Director::In();
    director.replaceScene(LoggingScene::create("old"));
    steps(1);
    takeLog();
    director.replaceScene(LoggingScene::create("new"), Transition::Fade, 0.5f);
    steps(1);
    EXPECT_EQ(takeLog(), "old leaves, old out, new in, ");
    place<ui::Button>("button", {{0, 0}, {100, 100}});
    director.pause();
    tap({50, 50});
    // The fade lasts 29.5 steps. The first step, the tap and these steps stop just short of that,
    // and the next step ends it although the game is paused.
    steps(second / 2 - 3);
    EXPECT_EQ(takeEvents() + takeLog(), "");
    steps(1);
    EXPECT_EQ(takeLog(), "old gone, new settled, ");
    director.resume();
    tap({50, 50});
    EXPECT_EQ(takeEvents(), "") << "a player who tapped during the transition hasn't seen the button yet";
    tap({5, 5});
    EXPECT_EQ(takeEvents(), "button began, button ended, button clicked");
}

// ---- Events

TEST_F(LoopTest, EventsReachTheirListenersInOrderOfPriority) {
    Events& events = Events::In();
    const auto logAs = [&](const char* name) {
        return [this, name](void* data) { logEvent(name, data ? "data" : ""); };
    };
    const RefPtr<Node> owner = add();
    events.listen("event", logAs("second"));
    events.listen("event", logAs("first"), nullptr, -1);
    events.listen("event", logAs("owned"), owner);
    const int removed = events.listen("event", logAs("removed"));
    // Lower priorities run first, equal ones in the order in which they were added. With -2, this
    // listener comes before the others, so "removed" is gone before its turn.
    events.listen(
        "event",
        [&, removed](void* data) {
            events.remove(removed);
            events.listen("event", logAs("added"));
            if (data) events.dispatch("event");  // runs the listeners of this event first
        },
        nullptr, -2);
    // The trailing space makes this a different event, which has no listeners.
    events.dispatch("event ");
    events.dispatch("event", this);
    // The inner dispatch, without data, is logged first. It reaches the "added" listener that the
    // outer one has just registered, but not the one registered during itself. The outer dispatch
    // reaches neither, since both came after it had started.
    EXPECT_EQ(takeEvents(), "first , second , owned , added , first data, second data, owned data");
    // The shared events object outlives this test, while the listeners refer to its local
    // variables.
    events.removeAllOf(owner);
    events.removeAll();
}

TEST_F(LoopTest, EventListenersMayRemoveTheirOwner) {
    Events& events = Events::In();
    for (int i = 0; i < 3; ++i) {
        Node* const screen = add();
        events.listen(
            "close",
            [this, screen](void*) {
                screen->removeFromParent();
                screen->setName("still here");
                logEvent(screen->getName(), "");
            },
            screen);
    }
    events.dispatch("close");
    // The listeners went with their owners, so the second dispatch adds nothing to the log.
    events.dispatch("close");
    EXPECT_EQ(takeEvents(), "still here , still here , still here ");
    EXPECT_TRUE(scene().getChildren().empty());
}
