// Consistency checks of the packaged config tables.

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "core/JsonConfig.h"
#include "core/Session.h"
#include "core/tables/Tables.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/RewardKinds.h"
#include "engine/draw/Picture.h"
#include "kit/Files.h"
#include "kit/Json.h"
#include "kit/Numbers.h"
#include "tests/support/Paths.h"

namespace {

// Values of the column ResType. Pieces take up the range from 8 to 11, one value for each kind, so
// code can test for them with two comparisons.
enum ResType { Coins = 1, Diamonds, Equipment, Chest, PiecesFirst = 8, PiecesLast = 11, CoinsByRank = 12 };

constexpr int newAccountCoins = 500;
// About 333 coins. Chests in the shop are measured against it.
constexpr double bestCoinPack = 2000000.0 / 6000;  // coins for a diamond

SqliteRows query(std::string_view sql, Sqlite::Arguments arguments = {}) {
    return GameDataBaseManager::getInstance()->getQuery(sql, arguments);
}

// size_t(0) selects the column by position. A plain 0 could also be taken for a null pointer, as
// columns can be read by name too.
int number(std::string_view sql, Sqlite::Arguments arguments = {}) { return query(sql, arguments).getInt(size_t(0)); }

// The tests below treat 0 as an id that isn't in the table.
int resType(int rid) { return number("SELECT ResType FROM ResourceInfo WHERE RID = ?", {int64_t(rid)}); }

bool isOpponent(int rank, int id) {
    // Exactly one row, so a duplicate fails as well as a missing opponent.
    return number("SELECT count(*) FROM AIStrategy WHERE rank = ? AND id = ?", {int64_t(rank), int64_t(id)}) == 1;
}

bool isSuit(int rid) {
    return number("SELECT count(*) FROM EquipInfo WHERE EquipType = 4 AND RID = ?", {int64_t(rid)}) == 1;
}

// Parses "108x4_109x2" into resource ids and amounts.
std::vector<std::pair<int, int>> parseAmounts(const std::string& text) {
    std::vector<std::pair<int, int>> result;
    // Goes on behind the next underscore. In "108x4_109x2" the first piece starts at 0 and the
    // second at 6. After the last one, find returns npos, min turns that into the length 11, and
    // 12 ends the loop. An empty text gives an empty list.
    for (size_t start = 0; start < text.size(); start = std::min(text.find('_', start), text.size()) + 1) {
        // The view reaches to the end of the whole text, not just of this piece, so the numbers
        // are read up to the first character that isn't a digit.
        const std::string_view piece = std::string_view(text).substr(start);
        result.push_back(
            {int(numbers::parseInteger(piece)), int(numbers::parseInteger(piece.substr(piece.find('x') + 1)))});
    }
    return result;
}

class PackagedData : public testing::Test {
protected:
    // Loads everything once for all tests of this fixture, which only read it. The paths come
    // first, as each file below is found through them.
    static void SetUpTestSuite() {
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
        ASSERT_TRUE(GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db")));
        JsonConfig::initParams();
        // The tables don't open files themselves. They ask this function for the bytes of each
        // table by its name, and a file that can't be loaded makes the whole load fail.
        ASSERT_TRUE(tables.load([](bright::serialization::ByteBuf& buf, const std::string& name) {
            return buf.loadFromFile(Files::read("GenerateDatas/" + name + ".bytes"));
        }));
        // These two lists are read as raw JSON, so the tests see the values just as the files hold
        // them.
        leagues = Json::parse(Files::read("league2021.json"))["list"].elements();
        offers = Json::parse(Files::read("shopday.json"))["list"].elements();
    }
    static void TearDownTestSuite() { Session::end(); }

    // Static, since SetUpTestSuite() runs without an instance, and inline, so that no definition
    // outside the class is needed.
    static inline cfg::Tables tables;
    static inline std::vector<Json> leagues;
    static inline std::vector<Json> offers;
};

TEST_F(PackagedData, RewardKindsAreComplete) {
    RewardKind::check();  // logs an error for each missing part
}

// Each query finds the rows that break its rule.
TEST_F(PackagedData, TablesSatisfyTheirRules) {
    // There are two kinds of query. Some return the id of each bad row or group. Others count a
    // whole table and return that count only if it is wrong, because a missing row can't be found
    // by looking at rows. UNION joins both kinds, so a single result of either breaks the rule.
    const struct {
        const char* rule;
        // SQLite comparisons are 0 or 1. So sum(iQuality = 1) counts items of that quality, and
        // (iID = 0) != (iQuality = 0) finds rows where only one of the two holds. The fixed
        // rackets 383, 386 and 387 must have the indexes 11, 14 and 15. For the pass, each reward
        // found in ResourceInfo adds 1, so the sum must be 2, also when both rewards are the same.
        // A chest with an unlockTime of 100 needs at least 20 gems.
        const char* broken;
    } cases[] = {
        {"every rank level has at least 50 coins, of which the gold pig pays a part for each hit", R"(
            SELECT rankLvl FROM RandCoinDiamond WHERE coin < 50
            UNION SELECT count(*) FROM RandCoinDiamond HAVING count(*) != 10)"},
        {"every rank has seven opponents, no stronger than a player can become", R"(
            SELECT rank FROM AIStrategy GROUP BY rank
            HAVING count(DISTINCT id) != 7 OR min(id) != 0 OR max(id) != 6
            OR max(max(endurance, precision, moveSpeed)) > 76)"},
        {"indexes of equipment are consecutive from 0, and include all that random opponents wear", R"(
            SELECT EquipType FROM EquipInfo GROUP BY EquipType
            HAVING min(iID) != 0 OR max(iID) != count(DISTINCT iID) - 1 OR max(iID) < iif(EquipType = 4, 26, 9))"},
        {"only index 0, nothing worn, has no quality", R"(
            SELECT RID FROM EquipInfo WHERE (iID = 0) != (iQuality = 0))"},
        {"each type that can be upgraded has at least two items of every quality", R"(
            SELECT EquipType FROM EquipInfo WHERE EquipType IN (1, 2, 3) GROUP BY EquipType
            HAVING min(2, sum(iQuality = 1), sum(iQuality = 2), sum(iQuality = 3), sum(iQuality = 4)) < 2)"},
        {"names of equipment are unique, and usable in the names of pictures", R"(
            SELECT type || name FROM equip GROUP BY type, name
            HAVING count(*) > 1 OR instr(name, '_') OR instr(name, '|') OR name IN ('Hammer', 'white', 'brown', 'black',
            'Original', 'Heads', 'Pants', 'Rackets', 'Shirts', 'Shoes', 'Socks'))"},
        {"every item of equipment has a resource id", R"(
            SELECT RID FROM EquipInfo e WHERE NOT EXISTS (SELECT 1 FROM ResourceInfo r
            WHERE r.RID = e.RID AND ResType = 3 AND r.EquipType = e.EquipType AND EquipId = iID))"},
        {"resource ids are unique", R"(
            SELECT RID FROM ResourceInfo GROUP BY RID HAVING count(*) > 1)"},
        {"equipment that code refers to has its fixed index: first reward, champion, rackets with effects", R"(
            SELECT RID FROM EquipInfo WHERE (EquipType = 1 AND iID = 1 AND iQuality != 1)
            OR (EquipType IN (1, 2, 3) AND (iID = 9) != (sName LIKE 'Champion%'))
            OR (RID IN (383, 386, 387) AND (EquipType != 3 OR iID != RID - 372)))"},
        {"every upgrade takes pieces, and a player can pay the first one after a lost match", R"(
            SELECT iLevel FROM EquipUpgrade WHERE min(iPiece1, iPiece2, iPiece3, iPiece4) < 1
            OR (iLevel = 0 AND (iPiece1 > 2 OR iCoin1 > 450))
            UNION SELECT count(*) FROM EquipUpgrade HAVING min(iLevel) != 0 OR max(iLevel) != 8 OR count(*) != 9)"},
        {"every chest has a row for all ten rank levels", R"(
            SELECT RID FROM ResourceInfo LEFT JOIN ChestInfo USING (RID) WHERE ResType = 4 GROUP BY RID
            HAVING count(DISTINCT rankLevel) != 10 OR min(rankLevel) != 0 OR max(rankLevel) != 9)"},
        {"the price of opening a chest at once never gets negative", R"(
            SELECT RID FROM ChestInfo WHERE gem * 5 < unlockTime)"},
        {"there are seven daily gifts, and none is drawn at random", R"(
            SELECT count(*) FROM SignIn JOIN ResourceInfo USING (RID) WHERE ResType NOT BETWEEN 8 AND 11
            HAVING count(*) != 7)"},
        {"the pass has 35 levels in order, with rewards that it can grant", R"(
            SELECT iID FROM LevelPass WHERE iID != rowid OR exp < 1
            OR 2 != (SELECT sum((RID = fid) + (RID = pid)) FROM ResourceInfo WHERE ResType NOT IN (5, 6, 19))
            UNION SELECT count(*) FROM LevelPass HAVING count(*) != 35)"},
        {"every type of animation has a clip", R"(
            SELECT count(*) FROM animation HAVING count(DISTINCT typeID) != 39 OR max(typeID) != 38)"},
    };
    for (const auto& [rule, broken] : cases) {
        const SqliteRows rows = query(broken);
        // Shows the first column of the first bad row: an id or, for a query about a whole table,
        // its count.
        EXPECT_TRUE(rows.atEnd()) << rule << ": " << rows.getText(size_t(0));
    }
}

TEST_F(PackagedData, LeaguesCanBeReachedInOrder) {
    // Stops the test here if the list is short, since the next lines use its first entry.
    ASSERT_EQ(leagues.size(), 10u);
    // New players have no trophies and 500 coins, and must be able to enter the first league with
    // them.
    EXPECT_EQ(leagues[0]["unLockTrophyCnt"].toInt(), 0);
    EXPECT_LE(leagues[0]["enterCoin"].toInt(), newAccountCoins);
    EXPECT_LE(leagues[0]["enterCoin"].toInt(), number("SELECT coin FROM RandCoinDiamond WHERE rankLvl = 0"));

    // Starting at -1 lets the first league unlock at 0 trophies, while the others must need more
    // than the one below.
    int reachable = 0, before = -1;  // trophies of the leagues below
    for (const Json& league : leagues) {
        SCOPED_TRACE(league.write());
        EXPECT_GT(league["unLockTrophyCnt"].toInt(), before);
        // A league may not ask for more trophies than the leagues below can give. If the first
        // ends at 100, the second may unlock at 80 or 100, but nobody would ever reach it at 120.
        EXPECT_LE(league["unLockTrophyCnt"].toInt(), reachable);
        EXPECT_GT(league["endTrophyCnt"].toInt(), 0);
        // Stored as a change of the trophies, so a loss is negative or 0.
        EXPECT_LE(league["trophyLose"].toInt(), 0);
        // Updated after the checks, so that a league isn't measured against its own trophies.
        before = league["unLockTrophyCnt"].toInt();
        reachable += league["endTrophyCnt"].toInt();
    }
}

TEST_F(PackagedData, LeaguesGrantChests) {
    for (const Json& league : leagues) {
        SCOPED_TRACE(league.write());
        // The amounts in randChest are weights here, not numbers of chests.
        int weights = 0;
        for (const auto& [chest, weight] : parseAmounts(league["randChest"].toText())) {
            EXPECT_EQ(resType(chest), Chest);
            weights += weight;
        }
        // The sum may stay a little below 100, but not under 95.
        EXPECT_GE(weights, 95);
        EXPECT_EQ(resType(league["baseChest"].toInt()), Chest);
    }
}

TEST_F(PackagedData, EveryLadderLevelHasSevenOpponents) {
    // Below any valid number, so the first level may need 0 cups, which is required after the
    // loop.
    int cups = -1;
    for (const RankData& rank : JsonConfig::rankDatas) {
        EXPECT_GT(rank.cupNum, cups);
        EXPECT_GT(rank.winRank, 0);
        // The range includes its first id but not its last: 1 to 8 means the ids 1 to 7, which are
        // seven opponents. Rows without a name don't count.
        const SqliteRows::Cell first = int64_t(rank.AIRangeMin), end = int64_t(rank.AIRangeMax);
        EXPECT_EQ(number("SELECT count(*) FROM AIDress WHERE nickNameCn != '' AND ID >= ? AND ID < ?", {first, end}),
                  7);
        cups = rank.cupNum;
    }
    EXPECT_EQ(JsonConfig::rankDatas.front().cupNum, 0);
    // Each ladder level needs a rank of opponents, so the two tables must grow together.
    EXPECT_EQ(int(JsonConfig::rankDatas.size()), number("SELECT count(DISTINCT rank) FROM AIStrategy"));
}

TEST_F(PackagedData, BestEquipmentStaysWithinTheLimit) {
    // The best pieces at their highest level. Above 76, short shots would no longer pass the net.
    const auto best = [](int type) {
        // Nine steps, because equipment can be upgraded from each of the levels 0 to 8.
        return number("SELECT max(PropertyValue + 9 * PropertyDelta) FROM EquipInfo WHERE EquipType = ?",
                      {int64_t(type)});
    };
    // The three upgradable types are checked one by one, each together with the best of types 0
    // and 4. With a piece worth 50, those two may add at most 16, since 10 + 50 + 16 is 76.
    for (const int upgraded : {1, 2, 3}) EXPECT_LE(10 + best(upgraded) + best(0) + best(4), 76);
}

TEST_F(PackagedData, ChestsHoldCoinsAndPieces) {
    // Resource ids of the chests that the shop sells, with their prices in diamonds.
    const std::map<int, int> shopPrices = {{206, 60}, {207, 120}, {208, 200}};
    for (SqliteRows chest = query("SELECT * FROM ChestInfo"); !chest.atEnd(); chest.next()) {
        const int rid = chest.getInt("RID");
        SCOPED_TRACE(rid);
        std::set<int> pieces;
        int coins = 0;
        for (const auto& [item, amount] : parseAmounts(chest.getText("rewards"))) {
            EXPECT_GT(amount, 0);
            const int type = resType(item);
            if (type == Coins) coins += amount;
            // insert() reports false for a kind that is already there, so a chest can't list the
            // same kind of pieces twice. Coins are tested first and may appear more than once;
            // their amounts add up.
            EXPECT_TRUE(type == Coins || (type >= PiecesFirst && type <= PiecesLast && pieces.insert(type).second));
        }
        EXPECT_GT(coins, 0);
        if (shopPrices.contains(rid)) {
            // The division drops the remainder, so a chest for 60 diamonds may hold up to 20039
            // coins: that gives 333, and one coin more gives 334, which is too many.
            EXPECT_LE(coins / shopPrices.at(rid), bestCoinPack);
        }
    }
}

TEST_F(PackagedData, PacksHoldUpToFiveDifferentKinds) {
    for (SqliteRows pack = query("SELECT * FROM IAPPackInfo"); !pack.atEnd(); pack.next()) {
        std::set<int> kinds;
        for (const auto& [item, amount] : parseAmounts(pack.getText("items")))
            EXPECT_TRUE(kinds.insert(resType(item)).second);
        EXPECT_LE(kinds.size(), 5u);
        // Catches items whose id isn't in ResourceInfo.
        EXPECT_FALSE(kinds.contains(0));
    }
}

TEST_F(PackagedData, LeagueOffersAreCheaperThanTheShop) {
    // Prices in diamonds, and the coins that the shop gives for them. The map keeps them sorted by
    // price, which the search below needs.
    const std::map<int, int> coinPacks = {{30, 2000}, {240, 25000}, {500, 75000}, {1000, 175000}};
    for (int rank = 1; rank <= 9; ++rank) {
        const SqliteRows pack = query("SELECT * FROM GoldPackInfo WHERE rankID = ?", {int64_t(rank)});
        const int price = pack.getInt("diamondPrice");
        // Below the cheapest pack, upper_bound would return the first entry, and there is nothing
        // before it to step back to.
        ASSERT_GE(price, coinPacks.begin()->first) << rank;
        // The dearest pack that costs no more than the offer. For 300 diamonds, upper_bound finds
        // 500, and the one before it is 240.
        const auto shop = std::prev(coinPacks.upper_bound(price));
        // The offer must give at least half as much again for a diamond. Against 25000 coins for
        // 240 diamonds, that is 156.25, so 46875 coins for a price of 300. Multiplying by 1.5
        // first keeps the fraction, which dividing the two integers would lose.
        EXPECT_GE(parseAmounts(pack.getText("item"))[0].second / double(price), 1.5 * shop->second / shop->first)
            << rank;
    }
}

TEST_F(PackagedData, ShopAndTurntableRewardsAreValid) {
    EXPECT_LE(offers.size(), 8u);
    for (const Json& offer : offers) {
        EXPECT_GT(resType(offer["rid"].toInt()), 0) << offer.write();
    }

    ASSERT_EQ(tables.shopPkScore2023.rows().size(), 6u);
    for (int id = 1; id <= 6; ++id) {
        const auto& goods = *tables.shopPkScore2023.get(id).goods;
        // The type is stored in the row as well as in ResourceInfo, and both must agree.
        EXPECT_EQ(goods.type, resType(goods.rid));
        // Only the last two goods are equipment.
        EXPECT_EQ(goods.type == Equipment, id >= 5);
    }

    ASSERT_EQ(tables.racketTurntable2023.rows().size(), 10u);
    for (int slot = 0; slot < 10; ++slot)
        EXPECT_EQ(resType(tables.racketTurntable2023.get(slot).goods->rid), Equipment);

    std::map<int, std::pair<int, int>> pools;  // rows and main prizes
    for (const auto& row : tables.luckTurntable2023.rows()) {
        // A pool seen for the first time starts with zero rows and zero prizes.
        ++pools[row->pool].first;
        pools[row->pool].second += row->prizeType == 2;
        // The first row sets the length, and the others must have as many goods.
        EXPECT_EQ(row->goodsList.size(), tables.luckTurntable2023.rows()[0]->goodsList.size());
        for (const auto& goods : row->goodsList) EXPECT_GT(resType(goods->rid), 0) << goods->rid;
    }
    // The loop after this one accepts whatever pools there are, so a missing pool 1 has to be
    // noticed here.
    EXPECT_TRUE(pools.contains(1));
    for (const auto& [pool, rows] : pools) EXPECT_EQ(rows, std::pair(10, 1)) << pool;
}

TEST_F(PackagedData, CupChaptersUnlockTheirSkills) {
    ASSERT_EQ(tables.cup2022Items.rows().size(), 9u);
    ASSERT_EQ(tables.skill2022Items.rows().size(), 5u);
    ASSERT_EQ(tables.cup2022Config.rows().size(), 8u);
    // Ids start at 1000 in the order of the rows, so a row's position can be computed from its id.
    for (int slot = 0; slot < 5; ++slot) EXPECT_EQ(tables.skill2022Items.rows()[size_t(slot)]->id, 1000 + slot);

    std::set<int> skills;
    int cups = 0;
    for (int id = 0; id < 9; ++id) {
        SCOPED_TRACE(id);
        const cfg::Cup2022Item& chapter = tables.cup2022Items.get(id);
        // The link to the skill is followed below, so a chapter without one ends the test.
        ASSERT_TRUE(chapter.skill);
        EXPECT_GT(chapter.needCups, cups);
        // Happens before the next line can skip the rest, so chapters without an unlock picture
        // still count in the rising order of cups.
        cups = chapter.needCups;
        if (chapter.unlockBg.empty()) continue;

        // No two of these chapters may unlock the same skill.
        EXPECT_TRUE(skills.insert(chapter.skillId).second);
        int points = 0;
        ASSERT_GE(chapter.skill->oppoIds.size(), 2u);
        for (const int oppoId : chapter.skill->oppoIds) {
            const cfg::Cup2022Oppo& opponent = tables.cup2022Oppos.get(oppoId);
            EXPECT_TRUE(isOpponent(opponent.aiRank, opponent.aiIndex) && isSuit(opponent.suitId)) << oppoId;
            // Only rewards of type 5 are points; the others add nothing.
            for (const auto& reward : opponent.winRewards) points += reward->type == 5 ? reward->count : 0;
        }
        // Winning once against each opponent must give exactly the points that the skill needs.
        // With fewer the chapter couldn't be completed that way, with more some opponents could be
        // left out.
        EXPECT_EQ(points, chapter.skill->needPoints);
    }
}

TEST_F(PackagedData, SkinEventsAreValid) {
    ASSERT_EQ(tables.maxGift2023Config.rows().size(), 3u);
    std::set<int> skins;
    for (int tab = 0; tab < 3; ++tab) {
        const cfg::MaxGift2023Config& event = tables.maxGift2023Config.get(tab);
        // The skins must differ from each other. 0 is accepted in place of a suit, but because of
        // the set only in one of the three events.
        EXPECT_TRUE(skins.insert(event.skinId).second && (event.skinId == 0 || isSuit(event.skinId)));
        EXPECT_EQ(resType(event.racketId), Equipment);
        // Ends the test before the third reward is read by its index.
        ASSERT_EQ(event.rewards.size(), 3u);
        ASSERT_EQ(event.ais.size(), 3u);
        EXPECT_EQ(event.rewards[2]->count, 1);
        for (const auto& reward : event.rewards)
            EXPECT_TRUE(std::set<int>({Coins, Diamonds, Chest}).contains(resType(reward->rid)));
        for (const auto& ai : event.ais) EXPECT_TRUE(isOpponent(ai->rank, ai->aiid) && isSuit(ai->skin));
    }
}

TEST_F(PackagedData, OfflineRewardsAreValid) {
    const cfg::CommConfig& common = tables.common();
    std::map<int, int> rates;  // the latest of each group
    int coinItems = 0;
    ASSERT_FALSE(common.offlineItems.empty());
    for (const auto& item : common.offlineItems) {
        // Adds the group with -1 if it is new, and otherwise finds its latest rate. So a group may
        // start at 0, but each later rate must be higher: 0, 20, 50 passes, 20, 20 doesn't.
        const auto [group, first] = rates.try_emplace(item->group, -1);
        EXPECT_GT(item->rate, group->second);
        EXPECT_LT(item->rate, 100);
        EXPECT_GT(item->costSeconds, 0);
        EXPECT_GT(item->range->max, 0);
        // Writes through the iterator into the map, which makes this rate the limit for the next
        // item of the group.
        group->second = item->rate;
        coinItems += item->itemType == CoinsByRank;
    }
    // Exactly one item gives coins by rank; none is as wrong as two.
    EXPECT_EQ(coinItems, 1);
    // Ten minutes away must be enough for the first reward.
    EXPECT_LT(common.offlineItems[0]->costSeconds, 600);
    EXPECT_GT(common.pkDailyMax, 0);
}

TEST_F(PackagedData, PassPreviewsLeaveNoGap) {
    float shown = 0;
    for (const auto& row : tables.levelPass2022Config.rows()) {
        // Each preview starts just where the one before it ends, and the first at 0. The numbers
        // are compared exactly, so both rows must hold the same value.
        EXPECT_EQ(row->scrollFrom, shown);
        shown = row->scrollTo;
    }
    // Without this, an empty table or one that stops early would pass.
    EXPECT_GE(shown, 97);
}

TEST_F(PackagedData, HitAreasFitTogether) {
    const HitRectConfig& config = JsonConfig::m_hitRectConfig;
    // The same rules hold for all three sets, so a change to one of them can't break the layout
    // unnoticed.
    for (const HitRectConfig::Areas* areas : {&config.hitRects, &config.hitRectsNewPlayer, &config.hitRectsAI}) {
        // The names are bound by position, so their order must be that of the members in Areas.
        const auto& [low, high, drive, lowSmash, jumpSmash, perfect] = *areas;
        // The low area ends where the high one begins or below, so the two can't overlap. They
        // also share both sides, which makes them one column.
        EXPECT_LE(low.top(), high.bottom());
        EXPECT_EQ(low.left(), high.left());
        EXPECT_EQ(low.right(), high.right());
        EXPECT_GE(high.size.height, 125);
        // A perfect hit needs a more exact position, so its area may not be wider than the column.
        // A drive reaches further on both sides.
        EXPECT_TRUE(perfect.left() >= low.left() && perfect.right() <= low.right());
        EXPECT_TRUE(drive.left() < low.left() && drive.right() > low.right());
        // Jump smashes begin above the high area. The area of low smashes must begin at its upper
        // edge or lower, so no gap opens between them.
        EXPECT_GE(jumpSmash.bottom(), high.top());
        EXPECT_LE(lowSmash.bottom(), high.top());
    }
}

// Pictures of equipment and cups are found by the names in the tables.
TEST_F(PackagedData, NamedItemsHavePicturesAndTranslations) {
    // Tables hold full names and this test builds short ones, so both are brought to the same
    // form. "Riruvudur/Icons/a.png" loses its first 10 and last 4 characters, and the source
    // picture looked for is Riruvudur/Icons/a.svg.
    const auto expectPicture = [](std::string path) {
        if (path.starts_with("Riruvudur/")) path = path.substr(10);
        if (path.ends_with(".png")) path = path.substr(0, path.size() - 4);
        EXPECT_TRUE(Files::exists(assetFile("Riruvudur/" + path + ".svg"))) << path;
    };
    const auto expectPictures = [&](const std::string& start, const std::string& name, const char* ends) {
        // Each letter stands for one picture: "LR" asks for the names ending in -L and -R.
        for (const char* end = ends; *end; ++end) expectPicture(start + name + "-" + *end);
    };

    const std::string names = Files::read(assetFile("texts/names.tsv"));
    for (SqliteRows row = query("SELECT type, name FROM equip"); !row.atEnd(); row.next()) {
        const std::string type = row.getText("type"), name = row.getText("name");
        // The line break in front and the tab behind make sure that the whole first column
        // matches, not just a part of a longer name.
        EXPECT_NE(names.find("\n" + type + name + "\t"), std::string::npos) << type << name;
        expectPicture("Icons/" + type + "-" + name);
        if (type == "Racket") expectPicture("equips/Rackets/Racket-" + name);
        // A shirt also decides the trousers and the skirt, so its name must exist among those
        // pictures too.
        if (type == "Shirt") {
            expectPicture("equips/Shirts/Shirt-" + name);
            expectPicture("equips/Pants/Skirt-" + name);
            expectPictures("equips/Pants/Short-", name, "LMR");
        }
        // In the same way, shoes bring their socks along.
        if (type == "Shoes") {
            expectPictures("equips/Shoes/Shoes-", name, "LR");
            expectPictures("equips/Socks/Socks-", name, "LR");
        }
    }
    // Index 0 means that no suit is worn, so it has no pictures. For the others, sName is the name
    // of a folder.
    for (SqliteRows suit = query("SELECT sName FROM EquipInfo WHERE EquipType = 4 AND iID > 0"); !suit.atEnd();
         suit.next())
        expectPicture("equips/" + suit.getText("sName") + "/body_shirt");

    // These names come straight from the tables, so a typing error there shows up here and not
    // first on the screen.
    for (const auto& chapter : tables.cup2022Items.rows())
        for (const auto& picture :
             {chapter->flagIcon, chapter->lockBg, chapter->routeMap, chapter->map, chapter->mapInMatch})
            expectPicture(picture);
    for (const auto& skill : tables.skill2022Items.rows())
        for (const auto& picture : {skill->icon, skill->grayIcon}) expectPicture(picture);
}

}  // namespace
