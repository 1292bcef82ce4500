/*
 * Puts one guide after another over the same button and checks where the touches go. Presses of
 * the button and callbacks of the guides are counted apart, and the counts run on through the
 * test, so each expectation includes the steps before it.
 */
#include "core/MultiLanguageUtils.h"
#include "dormant/lessons/Guides.h"
#include "engine/ui/Text.h"
#include "match/tutorial/TutorialSystem.h"
#include "tests/journeys/Gallery.h"

TEST_F(Gallery, SpareGuidesWaitForTheirButton) {
    int presses = 0, done = 0;
    const RefPtr<ui::Button> button = ui::Button::create("Riruvudur/UI/button-main.png");
    button->setPosition({568, 250});
    button->addClickEventListener([&](Node&) { ++presses; });
    room->addChild(button);
    const Vec2 middle = button->getPosition();
    // The first tap is far away from the button and must not reach the room. Only then is the
    // guide answered at the given place.
    const auto tryOut = [&](const char* name, Vec2 at) {
        seconds(1);
        picture(std::string("guide-") + name);
        tap(Vec2{30, 600});
        EXPECT_EQ(room->taps, 0) << name << " keeps all other touches";
        tap(at);
        seconds(0.5f);
    };

    maskChest(*button);
    tryOut("chest", middle + Vec2{-50, 50});
    EXPECT_EQ(TutorialSystem::In().getStep(), 1);
    maskEquipWithCallBack(*room->getChildren()[0], *button, [&] { ++done; });
    tryOut("card", middle);
    // Neither the chest nor the card passes its tap on to the button, so presses is still 0. The
    // drinks guide below raises both counts with one tap.
    EXPECT_EQ(std::pair(presses, done), std::pair(0, 1));
    showPropTips(*button, [&] { ++done; });
    tryOut("drinks", middle);
    EXPECT_EQ(std::pair(presses, done), std::pair(1, 2));

    const RefPtr<ui::Text> label = ui::Text::create();
    setTextWithLanguage(label, 116, 34);
    // The position counts from the button's own corner, so half its size is the middle.
    label->setPosition({button->getContentSize().width / 2, button->getContentSize().height / 2});
    setButtonAndTextTop(*room, *button, "Riruvudur/UI/button-main.png", *label, [&] { ++done; });
    seconds(1);
    picture("guide-copy");
    // The first tap is answered by the copy on top and raises done to 3. The second finds the real
    // button and raises presses to 2.
    for (int i = 0; i < 2; ++i) tap(middle);
    EXPECT_EQ(std::pair(presses, done), std::pair(2, 3)) << "the copy goes, and the button is free again";

    initOffLine();
    EXPECT_EQ(TutorialSystem::In().getStep(), TutorialSystem::Finished);
}
