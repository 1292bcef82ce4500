// The player's equipment, stored by the server.

#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ResourceItemData.h"
#include "engine/loop/Director.h"
#include "menu/MainLayer5.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"
#include "tests/net/ClientServerTest.h"
#include "ui/base/CsbNodeRegistMgr.h"
#include "ui/base/Loading.h"

namespace {

class EquipmentTest : public ClientServerTest {
protected:
    EquipmentTest() { startSession(); }

    static EquipDataManager* equips() { return EquipDataManager::getInstance(); }
    // Looks the racket up on each call, so checks after a restart read the data of the new
    // session.
    static const Equip_abstract* racket(int index) { return equips()->getEquipPtr(EQUIP_RACKET, index); }
    static int wornRacket() { return Global::In().playerCharacter->role.equips[EQUIP_RACKET].equipId; }
    static int precision() { return Global::In().playerCharacter->attributes[PROPERTY_HIT]; }
};

}  // namespace

TEST_F(EquipmentTest, ChangesAreKeptAcrossSessions) {
    // Precision without the racket, as the base for its bonus below.
    const int newcomer = precision();
    // One piece more than an upgrade uses. If it took 10, the requests would bring 10 and 1, and
    // one piece would remain. That is too few for a second upgrade.
    const int pieces = racket(1)->getUpgradePiece() + 1, coins = balance("CoinsNum"),
              price = racket(1)->getUpgradeCoin();

    // All requests are pending at once: each builds on the unconfirmed result of the previous one.
    equips()->distributeEquipPieces_network(racket(1), pieces - 1, [](bool succeeded, const ResourceItemData& item) {
        EXPECT_TRUE(succeeded && item.piecesBefore == 0);
    });
    equips()->distributeEquipPieces_network(racket(1), 1, [=](bool succeeded, const ResourceItemData& item) {
        EXPECT_TRUE(succeeded && item.piecesBefore == pieces - 1);
    });
    equips()->wearEquip_network(racket(1), logCallback("worn"));
    equips()->upgradeEquip_network(racket(1), logCallback("upgraded"));
    // This request and the next are refused by the game itself, before any step runs. That's why
    // their entries are in the log at once, ahead of those that wait for the server.
    equips()->upgradeEquip_network(racket(1), logCallback("not enough pieces"));
    equips()->wearEquip_network(racket(2), logCallback("not owned"));
    EXPECT_FALSE(racket(1)->isOwned()) << "the racket must not count before the server has confirmed it";
    EXPECT_EQ(callbackLog, "not enough pieces! not owned! ");
    waitUntil([this] { return callbackLog == "not enough pieces! not owned! worn upgraded "; });

    // The same checks run twice: first on what the running game has worked out, then on what a new
    // session loads from the server.
    for (const char* session : {"first", "second"}) {
        SCOPED_TRACE(session);
        EXPECT_EQ(racket(1)->pieces, 1);
        EXPECT_EQ(racket(1)->level, 1);
        EXPECT_EQ(wornRacket(), 1);
        EXPECT_EQ(precision(), newcomer + racket(1)->getLevelPropertyValue(1));
        EXPECT_EQ(equips()->getTotalCountOfActState(), 1);
        EXPECT_EQ(balance("CoinsNum"), coins - price);
        EXPECT_EQ(equips()->getEquipTypeToGuideAndSetNull(), EQUIP_RACKET);
        restartSession();
    }

    equips()->unwearEquip_network(racket(1), logCallback("off"));
    waitUntil([this] { return callbackLog.ends_with("off "); });
    EXPECT_EQ(wornRacket(), 0);
    EXPECT_TRUE(racket(1)->isOwned() && !racket(1)->isWorn());
    // The last argument makes the player wear the racket as soon as it arrives, without a call of
    // wearEquip_network().
    equips()->distributeEquipPieces_network(racket(7), 1, nullptr, {}, true);
    waitUntil([] { return wornRacket() == 7; });
}

TEST_F(EquipmentTest, MenuPageWearsAndUpgrades) {
    // The values reach the game with the next session only, hence the restart.
    setStored({{key::gamesPlayed, 7}, {key::signInGiftsTaken, 7}});
    restartSession();
    CsbNodeRegistMgr::registCsbNodes();
    Global::In().preHandelGameCoinfig();
    // Builds the menu from scratch. The second call makes the page show the rackets and coins that
    // were added after the first.
    const auto open = [this] {
        Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Main)));
        waitSeconds(1);
        tap("ButtonEquip");
        waitSeconds(2);
    };
    const auto press = [this](const char* button) {
        tap(button);
        waitSeconds(0.5f);
    };

    open();
    EXPECT_TRUE(findVisible("extraPanel")) << "the page must show that a newcomer owns no other racket";
    saveScreenshot("equipment-new");

    // Racket 7 is neither the first nor the last to arrive, so the page can't select it just by
    // order.
    for (const auto& [index, pieces] : {std::pair(1, 3), {7, 40}, {3, 1}})
        equips()->distributeEquipPieces_network(racket(index), pieces, nullptr);
    GameDataBaseManager::getInstance()->addCoin_network(500, "test", nullptr);  // enough for one level
    waitSeconds(0.5f);
    open();
    EXPECT_EQ(text("costText"), "500") << "the best racket must be selected";
    // The position is kept because the first tap replaces this button. The second tap has to hit
    // the same spot, 8 steps later, like a quick double click.
    const Vec2 button = middleOf("wearBtn");
    for (int click = 0; click < 2; ++click) {
        tap(button);
        runSteps(8);
    }
    waitSeconds(0.5f);
    EXPECT_TRUE(findVisible("unwearBtn")) << "a double click must not take the racket off again";
    EXPECT_EQ(text("progressText"), "23/100");
    press("upgradeBtn");
    EXPECT_EQ(text("progressText"), "27/100");
    saveScreenshot("equipment-improved");
    // The added coins paid for the first upgrade, so this one must leave the progress at 27.
    press("upgradeBtn");
    EXPECT_EQ(text("progressText"), "27/100") << "the second upgrade must fail without coins";
    saveScreenshot("equipment-too-expensive");
}
