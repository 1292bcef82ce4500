/*
 * Checks which widget gets a touch, when a touch becomes a click, and how typed text and keys
 * reach a text field. Most tests place widgets, send input step by step and compare the shared
 * event log with the exact sequence they expect. Others attach their own listeners, which remove
 * widgets or change state in the middle of an event. Tests with a table of cases reuse the same
 * widgets for all rows, so the order of the rows matters.
 */
#include <functional>

#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "kit/Clock.h"
#include "tests/engine/TouchInputTest.h"

using ui::Button, ui::CheckBox, ui::Layout, ui::Slider, ui::TextField;

class TouchTest : public TouchInputTest {
protected:
    static void type(const char* text) {
        Input::In().text(text);
        steps(1);
    }
};

TEST_F(TouchTest, GoesToTheFrontmostVisibleWidget) {
    const RefPtr<Button> back = place<Button>("back", {{0, 0}, {100, 100}});
    const RefPtr<Layout> mask = place<Layout>("mask", {{0, 0}, {200, 200}});
    mask->setTouchEnabled(true);
    const RefPtr<Layout> group = place<Layout>("group", {{0, 0}, {50, 200}}, mask);
    const RefPtr<Button> front = place<Button>("front", {{0, 0}, {100, 100}}, group);

    // The rows build on each other: a change stays in force until a later row undoes it. For
    // example, "touch off" enables the button again before it turns off its touches, so that only
    // one obstacle is left. The names in clicked are in the order in which the widgets answer,
    // from front to back.
    const struct {
        const char* what;
        std::function<void()> change;
        const char* clicked;
    } cases[] = {
        {"a child is in front of its parent", [] {}, "front"},
        {"disabled", [&] { front->setEnabled(false); }, "mask"},
        {"touch off", [&] { front->setEnabled(true), front->setTouchEnabled(false); }, "mask"},
        {"through the mask", [&] { mask->setSwallowTouches(false); }, "mask back"},
        {"through the button as well", [&] { front->setTouchEnabled(true), front->setSwallowTouches(false); },
         "front mask back"},
        {"raised above all", [&] { back->setGlobalZOrder(99); }, "back"},
        {"scaled to nothing", [&] { back->setScale(0), front->setSwallowTouches(true); }, "front"},
        {"faded out", [&] { group->setOpacity(0); }, "front"},
        {"clipped away", [&] { group->setClippingEnabled(true); }, "mask"},
        {"hidden with its parent", [&] { group->setClippingEnabled(false), group->setVisible(false); }, "mask"},
        {"behind a barrier", [&] { Input::In().setBarrier(group, 999); }, ""},
        {"and without it", [&] { Input::In().removeBarrier(group); }, "mask"},
    };
    for (const auto& [what, change, clicked] : cases) {
        change();
        std::string names;
        // These listeners replace those of the previous pass, which refer to a string that no
        // longer exists.
        for (Button* button : {front.get(), back.get()})
            button->addClickEventListener([&](Node& node) { names += (names.empty() ? "" : " ") + node.getName(); });
        mask->addClickEventListener([&](Node& node) { names += (names.empty() ? "" : " ") + node.getName(); });
        // The point is inside both buttons and the mask but outside the group, which is only 50
        // wide. So the front button can be hit until the group clips its children; then the mask
        // gets the tap.
        tap({70, 70});
        EXPECT_EQ(names, clicked) << what;
    }
}

TEST_F(TouchTest, SecondTapIsIgnoredAfterTheScreenChanged) {
    const std::string clicked = "answer began, answer ended, answer clicked";
    const Vec2 here{50, 50}, beside{150, 50};
    // Nothing is here yet. This tap only gives the guard a place and a time to compare the next
    // one with.
    tap(here);
    const RefPtr<Button> answer = place<Button>("answer", {{0, 0}, {200, 100}});
    Input::In().ignoreSecondTap();
    tap(here);
    EXPECT_EQ(takeEvents(), "");
    // This tap is 100 units away from the first one, so it does not count as its repetition and is
    // answered at once.
    tap(beside);
    EXPECT_EQ(takeEvents(), clicked);
    tap(here);
    EXPECT_EQ(takeEvents(), clicked) << "an answered tap ends the guard";

    Input::In().ignoreSecondTap();
    steps(50);
    tap(here);
    EXPECT_EQ(takeEvents(), clicked) << "the guard has expired";
    // Here the pause comes before the guard is set, whereas above it came after. So this checks
    // the age of the last touch and not the age of the guard.
    steps(second);
    Input::In().ignoreSecondTap();
    tap(here);
    EXPECT_EQ(takeEvents(), clicked) << "the last touch was too long ago for a double click";
}

TEST_F(TouchTest, ClickNeedsAReleaseInsideTheWidget) {
    place<Button>("a", {{0, 0}, {100, 100}});
    const Vec2 onA{50, 50}, beside{150, 50};

    drag(onA, {60, 50}, 1);
    EXPECT_EQ(takeEvents(), "a began, a moved, a ended, a clicked");
    // Released at x 150, outside the 100 wide button: the touch ends as cancelled, and there is no
    // click.
    drag(onA, beside, 1);
    EXPECT_EQ(takeEvents(), "a began, a moved, a cancelled");
}

TEST_F(TouchTest, FingersPressButtonsIndependently) {
    const RefPtr<Button> a = place<Button>("a", {{0, 0}, {100, 100}});
    const RefPtr<Button> b = place<Button>("b", {{200, 0}, {100, 100}});
    const Vec2 onA{50, 50}, onB{250, 50};

    // One finger holds a button while another one taps. A third one on the held button is ignored.
    press(onA, 1);
    tap(onB, 2);
    tap(onA, 3);
    EXPECT_TRUE(a->isHighlighted());
    // The press still belongs to finger 1, although two other fingers have been lifted since.
    lift(onA, 1);
    EXPECT_EQ(takeEvents(), "a began, b began, b ended, b clicked, a ended, a clicked");
    EXPECT_FALSE(a->isHighlighted());
}

TEST_F(TouchTest, InterruptedTouchesDontClick) {
    // The references keep both buttons alive while they are outside the scene.
    const RefPtr<Button> a = place<Button>("a", {{0, 0}, {100, 100}});
    const RefPtr<Button> b = place<Button>("b", {{200, 0}, {100, 100}});
    const Vec2 onA{50, 50};
    // Replacing the scene comes last because it is the one interruption that the end of the loop
    // does not undo.
    const std::pair<const char*, std::function<void()>> interruptions[] = {
        {"disabled", [&] { a->setEnabled(false); }},
        {"touch off", [&] { a->setTouchEnabled(false); }},
        {"hidden", [&] { a->setVisible(false); }},
        {"removed", [&] { a->removeFromParentAndCleanup(false); }},
        {"behind a barrier", [&] { Input::In().setBarrier(b, 999); }},
        {"in a replaced scene", [&] { Director::In().replaceScene(Scene::create()); }},
    };
    for (const auto& [name, interrupt] : interruptions) {
        SCOPED_TRACE(name);
        press(onA);
        EXPECT_TRUE(a->isHighlighted());
        interrupt();
        lift(onA);
        EXPECT_FALSE(a->isHighlighted());
        // Only the click matters here. Whether the touch is logged as ended or cancelled is left
        // open.
        EXPECT_EQ(takeEvents().find("clicked"), std::string::npos);

        // Undoes every interruption, whichever it was, so that the next row starts with a working
        // button.
        a->setEnabled(true), a->setTouchEnabled(true), a->setVisible(true);
        Input::In().removeBarrier(b);
        if (!a->getParent()) scene().addChild(a);
        tap(onA);
        // Proves that the button works again after the interruption. Outside the running scene it
        // must stay silent instead.
        EXPECT_EQ(takeEvents(), a->isRunning() ? "a began, a ended, a clicked" : "");
    }
}

TEST_F(TouchTest, UnknownKeysAreIgnored) {
    place<Button>("button at the origin", {{0, 0}, {100, 100}});
    Input::In().key(KeyNone, true), steps(1);
    EXPECT_EQ(takeEvents(), "");
}

// A callback may remove any widget, even its own, and still use it until it returns. The other widgets still get their
// events.
TEST_F(TouchTest, CallbacksMayDestroyWidgets) {
    const Rect area{{0, 0}, {100, 100}};
    for (const TouchPhase removalPhase : {TouchPhase::Began, TouchPhase::Moved, TouchPhase::Ended}) {
        for (const bool withParent : {false, true}) {
            SCOPED_TRACE(withParent ? "removes its parent" : "removes itself");
            // Only weak pointers are kept, so the scene is the sole owner of the widgets and
            // removing one really destroys it.
            const WeakPtr<Layout> behind = place<Layout>("behind", area).get();
            behind->setTouchEnabled(true);
            const WeakPtr<Layout> parent = place<Layout>("parent", area).get();
            const WeakPtr<Button> button = place<Button>("button", area, parent).get();
            // Lets the events through to the widget behind, which shows whether they are still
            // delivered after the removal.
            button->setSwallowTouches(false);
            button->addTouchEventListener([&](Node& node, TouchPhase phase) {
                if (phase != removalPhase) return;
                withParent ? parent->removeFromParent() : node.removeFromParent();
                // This drops the listener that is just running. The lines below still use its
                // captures, so it must survive until it returns.
                button->addTouchEventListener(nullptr);
                node.setName("still here");
                // The event is empty, which leaves the space before the comma in the expected
                // text.
                logEvent(node.getName(), "");
            });
            drag({50, 50}, {60, 50}, 1);
            // The button is in front, so its entry precedes that of the widget behind in the same
            // phase. It never logs a click, not even when it is removed as the touch ends.
            EXPECT_EQ(takeEvents(), removalPhase == TouchPhase::Began
                                        ? "still here , behind began, behind moved, behind ended, behind clicked"
                                    : removalPhase == TouchPhase::Moved
                                        ? "behind began, still here , behind moved, behind ended, behind clicked"
                                        : "behind began, behind moved, still here , behind ended, behind clicked");
            EXPECT_FALSE(button);
            // Clears away the widget behind and, if the button removed only itself, the empty
            // parent.
            scene().removeAllChildren();
        }
    }
}

TEST_F(TouchTest, SlidersReportThePercentage) {
    const RefPtr<Slider> slider = place<Slider>("slider", {{100, 0}, {200, 40}});
    slider->addEventListener([&](Node&, int) { logEvent(std::to_string(int(slider->getPercent())), "%"); });
    // Removes the logging of touches, so that the log holds percentages only.
    slider->addTouchEventListener({});
    // The listener is already attached, but 35 is missing from the expected log: a value set by
    // code is not reported.
    slider->setPercent(35);
    // The slider spans x 100 to 300. The press at 200 gives 50 %, and the move to 400 is past the
    // end and gives 100 %. The move to 600 changes nothing, so it is not reported again.
    drag({200, 20}, {600, 20}, 2);
    EXPECT_EQ(takeEvents(), "50 %, 100 %");
}

TEST_F(TouchTest, CheckBoxListenersMayResetTheState) {
    const RefPtr<CheckBox> box = place<CheckBox>("box", {{0, 100}, {50, 50}});
    box->addTouchEventListener({});
    box->addEventListener([&](Node&, int event) {
        logEvent("box", event == CheckBox::Selected ? "selected" : "unselected");
        // Selecting the box again from its own listener must not report another event, and the
        // click must still follow.
        if (event == CheckBox::Unselected) box->setSelected(true);
    });
    tap({20, 120});
    tap({20, 120});
    EXPECT_EQ(takeEvents(), "box selected, box clicked, box unselected, box clicked");
    EXPECT_TRUE(box->isSelected());
}

TEST_F(TouchTest, TextGoesToTheFocusedField) {
    const RefPtr<TextField> field = place<TextField>("field", {{0, 0}, {100, 40}});
    field->setMaxLength(5);
    // No field has the focus yet, so this text goes nowhere.
    type("lost");
    tap({50, 20});
    type("羽毛");
    // The two backspaces delete whole characters, 球 and 毛, not bytes. Then 1234 fills the field up
    // to its five characters, and the 5 is dropped.
    type("球\b\b12345");
    EXPECT_EQ(field->getString(), "羽1234");

    // Pasting a very long text is fast.
    const double before = Clock::cpuTime();
    type(std::string(100000, '5').c_str());
    EXPECT_EQ(field->getString(), "羽1234");
    EXPECT_LT(Clock::cpuTime() - before, 0.5);
}

TEST_F(TouchTest, TextFieldListenersMayFilterTheText) {
    const RefPtr<TextField> field = place<TextField>("field", {{0, 0}, {100, 40}});
    field->setString("羽1234");
    field->open();
    field->addEventListener([&](Node&, int event) {  // only accepts digits
        const std::string text = field->getString();
        // Without a foreign character the search finds nothing, and substr keeps the whole text.
        // Deletions are not filtered.
        if (event == TextField::Inserted) field->setString(text.substr(0, text.find_first_not_of("0123456789")));
    });
    type("\b\b\b\b\b");
    // The listener must see the text as a whole: "12a3" is cut to "12". If it were called after
    // each character, the 3 would be added after the cut and give "123".
    type("12a3");
    EXPECT_EQ(field->getString(), "12");
}

TEST_F(TouchTest, TextFieldLosesTheFocus) {
    const RefPtr<TextField> field = place<TextField>("field", {{0, 0}, {100, 40}});
    field->setString("12");
    // The back key and return take no step of their own. The "3" that follows arrives in the same
    // step and must be lost all the same. Removal comes last because the field is not put back
    // into the scene.
    const std::pair<const char*, std::function<void()>> causes[] = {
        {"a tap elsewhere",
         [] {
             tap({500, 500});
         }},
        {"the back key", [] { Input::In().key(KeyBack, false); }},
        {"return", [] { Input::In().text("\n"); }},
        {"removal", [&] { field->removeFromParent(); }},
    };
    for (const auto& [name, end] : causes) {
        SCOPED_TRACE(name);
        field->open();
        EXPECT_TRUE(field->isOpen());
        end();
        type("3");
        EXPECT_FALSE(field->isOpen());
        EXPECT_EQ(field->getString(), "12");
    }
}
