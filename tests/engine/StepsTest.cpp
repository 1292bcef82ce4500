/*
 * Checks how the engine turns time into steps and what happens in them: timers, pauses, scene
 * changes and events. Pace gets invented clock times, while the other tests advance the Director
 * through steps() and tap(). Callbacks count their calls or append to a text, and the expectations
 * compare the whole text, so a wrong order, a missing call and an extra call all show up.
 */
#include "engine/loop/Events.h"
#include "engine/loop/Loop.h"
#include "engine/tree/Scheduler.h"
#include "engine/ui/Button.h"
#include "tests/engine/Fingers.h"

// ---- Time

TEST(Pace, Keeps59StepsASecond) {
    constexpr double interval = 1 / 59.0;
    const struct {
        double pictures;  // a second
        double hitch;     // at the start, in seconds
        // At 6 pictures a second, about 10 steps are due per picture but at most 5 are granted, so
        // 60 pictures give 300. After the 3-second hitch, the first picture gives 5 steps and the
        // other 599 about 589, so 594: the rest of the lost time is dropped.
        int steps;        // in ten seconds after it
    } cases[] = {{144, 0, 590}, {60, 0, 590}, {30, 0, 590}, {6, 0, 300}, {60, 3, 594}};
    for (const auto& [pictures, hitch, wanted] : cases) {
        Pace pace(0);
        int steps = 0;
        for (int i = 1; i <= int(10 * pictures); ++i) {
            const int due = pace.takeDue(hitch + i / pictures, interval);
            EXPECT_LE(due, 5);
            steps += due;
        }
        EXPECT_NEAR(steps, wanted, 1) << pictures << " pictures a second";
    }
}

class StepTest : public Fingers {
protected:
    Scheduler& scheduler = Scheduler::In();
    int calls = 0;
};

TEST_F(StepTest, TimersKeepTheirTimes) {
    const struct {
        const char* what;
        float interval;
        int repeats;
        float delay;
        int after;  // seconds
        int calls;
        // At 59 steps a second, an interval of 0 gives 118 calls in 2 seconds. An interval of 0.7
        // gives 21 / 0.7 = 30 calls. One repeat means two calls, here after 5 and 10 seconds. With
        // a delay, the first call comes after the delay instead of the interval.
        float told;  // sum of the times passed to the calls, each the time since the previous one
    } cases[] = {
        {"no drift", 1, Scheduler::forever, 0, 30, 30, 30},
        {"nor with odd intervals", 0.7f, Scheduler::forever, 0, 21, 30, 21},
        {"every step", 0, Scheduler::forever, 0, 2, 118, 2},
        {"once, after the delay", 10, 0, 2, 30, 1, 2},
        {"not before it", 10, 0, 2, 1, 0, 0},
        {"twice", 5, 1, 0, 30, 2, 10},
    };
    for (const auto& [what, interval, repeats, delay, after, wanted, time] : cases) {
        float told = 0;
        calls = 0;
        scheduler.schedule([&](float seconds) { ++calls, told += seconds; }, this, "key", interval, repeats, delay);
        EXPECT_EQ(calls, 0) << what;
        steps(after * second);
        EXPECT_EQ(calls, wanted) << what;
        EXPECT_NEAR(told, time, 0.02f) << what;
        // The function refers to a variable of this pass, so it must be gone before the next one,
        // which also uses the same key.
        scheduler.unscheduleAll(this);
    }
}

TEST_F(StepTest, TimersMayDoAnythingToThemselves) {
    // An expired timer is removed before its function runs, so its key can be used again.
    std::function<void(float)> again = [&](float) {
        EXPECT_FALSE(scheduler.isScheduled(this, "again"));
        if (++calls < 3) scheduler.scheduleOnce(again, this, "again", 0.1f);
    };
    // This direct call counts as the first. The two timers it leads to bring the count to 3.
    again(0);
    steps(second);
    EXPECT_EQ(calls, 3);

    // Scheduling a key again replaces its function.
    scheduler.schedule([&](float) { calls = -1; }, this, "key", 0.1f);
    // The count goes from 3 to 4 and the timer ends itself. Had the replaced function run as well,
    // the count would have been set to -1.
    scheduler.schedule([&](float) { ++calls, scheduler.unschedule(this, "key"); }, this, "key", 0.1f);
    steps(second);
    EXPECT_EQ(calls, 4);

    // A node's timer may destroy the node, and pauses while the node is outside the scene. A timer's function may own
    // the last reference to an object whose destructor schedules another timer.
    struct Farewell : Ref {
        // This runs while the scheduler is discarding the finished timer's function, so the
        // scheduler must accept a new timer at that moment.
        ~Farewell() override {
            Scheduler::In().scheduleOnce([](float) {}, this, "farewell", 100);
        }
    };
    // The weak pointer leaves the scene as the node's owner, so removing the node from its parent
    // lets it die.
    const WeakPtr<Node> node = add().get();
    node->schedule(
        [&, last = make<Farewell>()](float) {
            ++calls;
            node->removeFromParent();
            // The node has already left the scene here, but it must stay alive until its function
            // returns.
            EXPECT_EQ(node->getName(), "");
        },
        "end");
    const RefPtr<Node> outside = Node::create();
    outside->scheduleOnce([&](float) { ++calls; }, 0.5f, "later");
    steps(second);
    // One call came from the node that removed itself. The timer of the outside node was due after
    // half a second but has not run.
    EXPECT_EQ(calls, 5);
    EXPECT_FALSE(node);
    scene().addChild(outside);
    steps(second);
    EXPECT_EQ(calls, 6);
}

TEST_F(StepTest, APauseEndsWithAClickOrWithTheScene) {
    const RefPtr<ui::Button> resume = place<ui::Button>("resume", {{0, 0}, {100, 100}});
    resume->addClickEventListener([](Node&) { Director::In().resume(); });
    Director::In().pause();
    bool posted = false;
    // Functions posted to the main thread run during a pause, while timers wait, even those
    // scheduled after it began.
    scheduler.performOnMainThread([&] { posted = true; });
    scheduler.scheduleOnce([&](float) { ++calls; }, this, "made meanwhile", 0.5f);
    steps(second);
    EXPECT_TRUE(posted);
    EXPECT_EQ(calls, 0);
    tap({50, 50});
    steps(second);
    EXPECT_EQ(calls, 1);

    Director::In().pause();
    Director::In().replaceScene(Scene::create());
    steps(1);
    // Otherwise the new scene would start frozen, without the button that could resume it.
    EXPECT_FALSE(Director::In().isPaused());
}

// ---- Scenes

namespace {

std::string diary;

// Logs its lifecycle callbacks.
class Witness : public Scene {
public:
    static RefPtr<Witness> create(const char* name) {
        const RefPtr<Witness> made = make<Witness>();
        made->setName(name);
        return made;
    }
    ~Witness() override { note("gone"); }
    // The base class goes first, so the entry is written after its work is done. The other
    // callbacks do the same.
    void onEnter() override { Scene::onEnter(), note("in"); }
    void onEnterTransitionDidFinish() override { Scene::onEnterTransitionDidFinish(), note("settled"); }
    void onExitTransitionDidStart() override { Scene::onExitTransitionDidStart(), note("leaves"); }
    void onExit() override { Scene::onExit(), note("out"); }

private:
    void note(const char* what) const {
        // A running scene must be set during every callback. If it isn't, the extra words make the
        // comparison fail.
        if (!Director::In().getRunningScene()) diary += "while no scene runs, ";
        diary += getName() + ' ' + what + ", ";
    }
};

// Emptying the text makes each expectation cover just what happened since the previous one.
std::string takeDiary() { return std::exchange(diary, {}); }

}  // namespace

TEST_F(StepTest, ScenesComeAndGoInOrder) {
    Director& director = Director::In();
    director.replaceScene(Witness::create("lost"));
    director.replaceScene(Witness::create("a"));
    EXPECT_EQ(takeDiary(), "lost gone, ") << "the latest request wins, and nothing happens inside the call";
    steps(1);
    EXPECT_EQ(takeDiary(), "a in, a settled, ");
    director.replaceScene(Witness::create("b"));
    steps(1);
    EXPECT_EQ(takeDiary(), "a leaves, a out, a gone, b in, b settled, ");

    // A transition blocks touches, and continues while the game is paused.
    director.replaceScene(Witness::create("c"), Transition::Fade, 0.5f);
    steps(1);
    // During a transition the old scene has left but still exists, and the new one has entered but
    // isn't settled.
    EXPECT_EQ(takeDiary(), "b leaves, b out, c in, ");
    place<ui::Button>("button", {{0, 0}, {100, 100}});
    director.pause();
    tap({50, 50});
    // The fade lasts 29.5 steps. These 26 end just before its last one, as the steps already taken
    // count too.
    steps(second / 2 - 3);
    EXPECT_EQ(takeNotes() + takeDiary(), "");
    steps(1);
    EXPECT_EQ(takeDiary(), "b gone, c settled, ");
    director.resume();
    tap({50, 50});
    EXPECT_EQ(takeNotes(), "") << "a player who tapped during the transition hasn't seen the button yet";
    tap({5, 5});
    EXPECT_EQ(takeNotes(), "button began, button ended, button clicked");

    // Replacing the scene during a transition ends the transition first.
    director.replaceScene(Witness::create("d"), Transition::Fade, 5);
    // Two of the fade's roughly 295 steps leave it far from finished when the next request
    // arrives.
    steps(2);
    director.replaceScene(Witness::create("e"));
    steps(1);
    EXPECT_EQ(takeDiary(), "c leaves, c out, d in, c gone, d settled, d leaves, d out, d gone, e in, e settled, ");

    // A node added to a running scene gets both enter callbacks before the call returns.
    scene().addChild(Witness::create("child"));
    EXPECT_EQ(takeDiary(), "child in, child settled, ");
}

// ---- Events

TEST_F(StepTest, EventsReachWhoStillListens) {
    Events& events = Events::In();
    const auto noting = [&](const char* who) { return [this, who](void* data) { note(who, data ? "data" : ""); }; };
    const RefPtr<Node> owner = add();
    events.listen("event", noting("second"));
    // Lower numbers run first, so this listener precedes "second" although it was added later.
    events.listen("event", noting("first"), nullptr, -1);
    events.listen("event", noting("owned"), owner);
    const int removed = events.listen("event", noting("removed"));
    events.listen(
        "event",
        [&, removed](void* data) {
            events.remove(removed);
            events.listen("event", noting("added"));
            if (data) events.dispatch("event");  // runs the listeners of this event first
        },
        nullptr, -2);
    // The trailing space makes this another event, so nobody is called.
    events.dispatch("event ");
    // The listener at -2 runs first and drops "removed" before its turn. It adds an "added" and
    // dispatches again without data. That inner round includes this "added", but not the one added
    // during the inner round itself. The outer round then goes on with data for the listeners it
    // started with, so it calls no "added".
    events.dispatch("event", this);
    EXPECT_EQ(takeNotes(), "first , second , owned , added , first data, second data, owned data");
    events.removeAllOf(owner);
    events.removeAll();

    // Each listener removes its own screen, and goes on using it.
    for (int i = 0; i < 3; ++i) {
        // The scene is the owner of the screen, so the listener's use of it after the removal
        // needs it kept alive until the function returns.
        Node* const screen = add();
        events.listen(
            "close",
            [this, screen](void*) {
                screen->removeFromParent();
                screen->setName("still here");
                note(screen->getName(), "");
            },
            screen);
    }
    events.dispatch("close");
    // Removing the screens also ended their listeners, so the second round adds no notes. The one
    // child left is the owner from above.
    events.dispatch("close");
    EXPECT_EQ(takeNotes(), "still here , still here , still here ");
    EXPECT_EQ(scene().getChildren().size(), 1);
}
