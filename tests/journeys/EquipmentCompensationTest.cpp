/*
 * Checks that equipment from an old save is exchanged for coins, gems or new pieces a single time.
 * The fixture writes exchange rows into a private copy of the config database, and the test stores
 * old pieces on the server. It then enters the game twice: the first entry must pay, the second
 * must change nothing.
 */
#include "NetSystem/NetModels/OldEquips.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "economy/equip/EquipCompensateTools.h"
#include "economy/equip/EquipDataManager.h"
#include "kit/Files.h"
#include "kit/Sqlite.h"
#include "tests/journeys/WholeGame.h"

namespace {

class EquipmentCompensation : public WholeGame {
protected:
    // Adds the compensation for each old piece to the config data.
    EquipmentCompensation() {
        const std::string database = configFolder.path + "/riruvudur.db";
        // The source is read before the search paths change, so this copies the packaged database
        // and leaves it untouched.
        Files::write(database, Files::read("riruvudur.db"));
        Sqlite rows;
        rows.open(database);
        rows.execute(
            "INSERT INTO HeadInfo VALUES (1, 'coin', '10'), (2, 'coin', '5000');"
            "INSERT INTO ShirtInfo VALUES (0, 'gem', '5');"
            "INSERT INTO ShoesInfo VALUES (1, 'half_level', 'foot_2');"
            "INSERT INTO RacketInfo VALUES (3, 'whole_level', 'racket_7');"
            "INSERT INTO SkillInfo VALUES (4, 'one_level', 'skill_1');");
        std::vector<std::string> paths = Files::searchPaths();
        // The scratch folder goes first, so that a lookup by name meets the extended copy before
        // the packaged one.
        paths.insert(paths.begin(), configFolder.path);
        Files::setSearchPaths(paths);
    }

    void addOldPiece(const char* table, int id, int level, bool worn = false) {
        NetModelSpace::EquipCommonUserModel row;
        row.ID = id;
        row.Level = level;
        row.OwnState = 1;
        row.UseState = worn;
        const std::map<std::string, NetModelSpace::EquipCommonUserModel> change = {{table, row}};
        SocketSendMsgUtils_abstract::ask<std::string>(command::storeRow, "own", change, nullptr);
        // The request has no callback to wait for, so a short pause gives it time to arrive.
        waitSeconds(0.2f);
    }

    const ScratchFolder configFolder;
};

}  // namespace

TEST_F(EquipmentCompensation, IsPaidOnce) {
    enterGame();
    addOldPiece("UserHeadInfo", 1, 2);
    addOldPiece("UserShirtInfo", 0, 0, true);
    addOldPiece("UserShoesInfo", 1, 2);
    addOldPiece("UserRacketInfo", 3, 12, true);
    addOldPiece("UserSkillInfo", 4, 0);
    server->setProfile(player, R"({"lastDBVersion":379})");
    const int coins = balance("CoinsNum"), diamonds = balance("DiamondsNum");

    reenterGame();
    waitFor("CoinGemContainer");
    waitSeconds(1);
    saveScreenshot("equipment-compensation");
    tap("BuyBtn");
    const auto piece = [](EN_EQUIP_TYPE type, int index) {
        return EquipDataManager::getInstance()->getEquipPtr(type, index);
    };
    EXPECT_TRUE(piece(EQUIP_RACKET, 7)->isOwned());
    // The racket was stored at level 12 but arrives at 9, while the shoes go from 2 to 1.
    EXPECT_EQ(piece(EQUIP_RACKET, 7)->level, 9);
    EXPECT_EQ(piece(EQUIP_FOOT, 2)->level, 1);
    EquipCompensateTools::getInstance()->tryCompensateStep02_network(logCallback("worn"));
    waitUntil([this] { return callbackLog == "worn "; });
    EXPECT_TRUE(piece(EQUIP_RACKET, 7)->isWorn());

    reenterGame();
    waitSeconds(1);
    EXPECT_FALSE(findVisible("CoinGemContainer"));
    // Head piece 1 pays 10 coins and was stored at level 2, which gives 30. The 5000 coins belong
    // to piece 2, which the player doesn't have.
    EXPECT_EQ(balance("CoinsNum"), coins + 30);
    EXPECT_EQ(balance("DiamondsNum"), diamonds + 305);
}
