/*
 * Plays through the World Cup screens and checks which suit the player's character wears in the
 * match that follows. The first test is one long story: a suit is bought, a second one is refused
 * for lack of diamonds, then that second one is borrowed for a match. Ownership, balance and
 * chosen country carry over from step to step, so the order matters. The last test dresses figures
 * directly, without a server.
 */
#include "dormant/tests/journeys/Dormant.h"
#include "dormant/worldcup/WorldCupChooseSuitLayer.h"
#include "dormant/worldcup/WorldCupChooseTeamLayer.h"
#include "dormant/worldcup/WorldCupDress.h"
#include "economy/equip/EquipDataManager.h"
#include "modes/worldcup/WorldCupMatchLayer.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/Global.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/CharacterData.h"
#include "tests/journeys/WidgetTest.h"

TEST_F(Dormant, WorldCupSuitsAreBoughtBorrowedAndWorn) {
    // The country and the diamonds are set before the game is entered again, so that it starts
    // with them.
    setStored({{key::worldCupCountry, 4}});
    server->setProfile(player, R"({"DiamondsNum":400})");
    reenterGame();
    const auto suitOf = [](int country) {
        return EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, WorldCupSystem::getCountrySuitId(country));
    };
    const auto wornSuit = [] { return Global::In().playerCharacter->role.equips[EQUIP_SUIT].equipId; };
    const auto play = [this] {
        waitAndTap("Play_btn");
        waitFor("btnPanel", 20);
        waitSeconds(1);
    };

    openPopUp(WorldCupChooseSuitLayer::create());
    waitSeconds(1);
    saveScreenshot("worldcup-suits");
    EXPECT_EQ(text("countryNameText"), "中国");
    // Two quick taps must pay for one suit only: 400 diamonds become 100. That is too little for
    // the suit of country 5, which the later tap tries to buy.
    for (int i = 0; i < 2; ++i) tap("buyBtn");
    waitAndTap("clickPanel");
    waitSeconds(1);
    EXPECT_TRUE(suitOf(4)->isOwned());
    EXPECT_EQ(balance("DiamondsNum"), 100);
    tap("buyBtn");
    waitSeconds(0.5f);
    saveScreenshot("worldcup-suit-too-expensive");
    EXPECT_FALSE(suitOf(5)->isOwned());
    waitAndTap("useBtn");
    play();
    EXPECT_EQ(wornSuit(), suitOf(4)->index);

    reenterGame();
    openPopUp(WorldCupChooseTeamLayer::create());
    waitFor("useBtn");
    tap("rightBtn");
    waitSeconds(1);
    saveScreenshot("worldcup-team");
    EXPECT_EQ(text("countryNameText"), "韩国");
    const Vec2 banner = middleOf("countryPages");
    for (const float distance : {-130.0f, 130.0f}) {
        // Dragging to the left shows the next country and dragging to the right returns to the one
        // before.
        drag(banner, banner + Vec2{distance, 0});
        EXPECT_EQ(text("countryNameText"), distance < 0 ? "日本" : "韩国");
    }
    waitAndTap("tryBtn");
    play();
    EXPECT_EQ(wornSuit(), suitOf(5)->index);
    // A second match, started without trying a suit again, shows that the player's own suit is
    // back.
    Director::In().replaceScene(createScene(WorldCupMatchLayer::create()));
    play();
    EXPECT_EQ(wornSuit(), suitOf(4)->index) << "the other suit was borrowed for one match only";
}

TEST_F(WidgetTest, FigureWearsClothesOfOneDesign) {
    for (const bool male : {true, false}) {
        const RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
        figure->setPosition({male ? 400.0f : 700.0f, 100});
        setWorldCupDress(figure->getSkeleton(), "Champion", male);
        background->addChild(figure);
    }
    waitSeconds(0.5f);
    saveScreenshot("team");
    // This figure isn't added to the background, because only the reported errors matter here.
    setWorldCupDress(PlayerAnimate::create()->getSkeleton(), "Nobody", true);
    expectErrors(9);  // one for each missing piece
}
