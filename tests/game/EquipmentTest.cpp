// The rules of equipment: display order, upgrades and bonuses.

#include <gtest/gtest.h>

#include "core/Session.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipDataManager.h"
#include "kit/Files.h"
#include "simulation/control/CharacterData.h"
#include "tests/support/Paths.h"

namespace {

// Runs the tests on the game's own riruvudur.db, so expected numbers such as the maximum level of
// 9 depend on that data.
class Equipment : public testing::Test {
protected:
    static constexpr int owned = UserEquip::Owned, worn = UserEquip::Worn;
    // Positions of the body items in their collection. The last entry, kinds, is their number and
    // so the first invalid index.
    enum Clothes { Basic, Sport, Stripe, Wave, Leaf, Bolt, Night, Flame, Star, Champion, kinds };

    // The package root and the search paths must be set first, because the database path is looked
    // up through them.
    Equipment() {
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
        GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
    }
    ~Equipment() override { Session::end(); }
};

}  // namespace

// A record holds index, level, pieces, ownership and act state, in this order. The worn Sport
// comes first, then the owned Champion and Flame, then the items not owned by index. Basic is left
// out although its record says owned. Two records, Champion and Sport, are ACT_NEW, which gives
// the count of 2. Before any record arrives, the default item counts as worn.
TEST_F(Equipment, WornAndOwnedItemsAreListedFirst) {
    EquipsCollection clothes(EQUIP_BODY);
    EXPECT_EQ(clothes.getWorn(), clothes.getDefaultInit());

    clothes.fillNetworkData({{Champion, 0, 1, owned, ACT_NEW},
                             {Flame, 0, 1, owned, ACT_SEEN},
                             {Sport, 0, 1, worn, ACT_NEW},
                             {Basic, 0, 0, owned, ACT_NEVER_HAD}});
    std::vector<int> shown;
    for (const Equip_abstract* equip : clothes.getDisplayList()) shown.push_back(equip->index);
    EXPECT_EQ(shown, (std::vector<int>{Sport, Champion, Flame, Stripe, Wave, Leaf, Bolt, Night, Star}));

    EXPECT_EQ(clothes.getWorn()->index, Sport);
    EXPECT_EQ(clothes.getCountOfActState(), 2);
}

// Level 99 is cut to 9 and -5 pieces become 0, but the Sport record still takes effect. The short
// record leaves Wave not owned, and the indexes -1 and kinds, just outside the valid range, are
// skipped.
TEST_F(Equipment, InvalidRecordsAreIgnoredOrCorrected) {
    EquipsCollection clothes(EQUIP_BODY);
    clothes.fillNetworkData({{Sport, 99, -5, worn, ACT_NEW},
                             {Wave, 0, 1},  // an incomplete record
                             {-1, 0, 1, owned, ACT_NEW},
                             {kinds, 0, 1, owned, ACT_NEW}});
    EXPECT_EQ(clothes.getWorn()->index, Sport);
    EXPECT_EQ(clothes.getWorn()->level, 9) << "the level must be limited to the maximum";
    EXPECT_EQ(clothes.getWorn()->pieces, 0);
    EXPECT_FALSE(clothes.getEquip(Wave)->isOwned());
    EXPECT_EQ(clothes.getEquip(kinds), nullptr);
}

TEST_F(Equipment, UpgradesNeedPiecesAndEndAtTheLastLevel) {
    // Head and suit items differ from the others. A head item is not ready even with the exact
    // number of pieces, and a suit already counts as full at level 0. At level 9 an item is full,
    // so 50 extra pieces do not allow an upgrade.
    const struct {
        EN_EQUIP_TYPE type;
        int level;
        int morePieces;  // beyond those that the next level needs
        bool isEnough, isFull;
    } cases[] = {
        {EQUIP_RACKET, 0, -1, false, false}, {EQUIP_RACKET, 0, 0, true, false}, {EQUIP_BODY, 8, -1, false, false},
        {EQUIP_BODY, 8, 3, true, false},     {EQUIP_BODY, 9, 50, false, true},  {EQUIP_HEAD, 0, 0, false, false},
        {EQUIP_SUIT, 0, 1, false, true},
    };
    for (const auto& [type, level, morePieces, isEnough, isFull] : cases) {
        SCOPED_TRACE(testing::Message() << "type " << type << ", level " << level << ", " << morePieces
                                        << " pieces more than needed");
        // A copy, so that the changes below do not reach the shared manager and the other cases.
        Equip_abstract equip = *EquipDataManager::getInstance()->getEquipPtr(type, 1);
        equip.level = level;
        // The level must be set before this line, as the number of pieces needed depends on it.
        equip.pieces = equip.getUpgradePiece() + morePieces;
        EXPECT_EQ(equip.isPiecesEnoughToUpgrade(), isEnough);
        EXPECT_EQ(equip.isMaxCountPiece(), isFull);
        // Upgrades cost coins only below level 9, and never for head or suit items.
        EXPECT_EQ(equip.getUpgradeCoin() > 0, type != EQUIP_HEAD && type != EQUIP_SUIT && level < 9);
    }
}

TEST_F(Equipment, RaisesProperties) {
    const EquipDataManager& equips = *EquipDataManager::getInstance();
    const auto getBonus = [&](EN_EQUIP_TYPE type, int level) {
        return equips.getEquipPtr(type, 1)->getLevelPropertyValue(level);
    };
    EXPECT_EQ(equips.getPlayerEquipProperty(PROPERTY_HIT), 8) << "hit property of a newcomer";

    S2CRoles role;
    // Pairs of item id and level, placed by equipment type. The racket at level 9 raises hit and
    // the shoes at level 4 raise speed, while the head item and the suit raise all three
    // properties checked below.
    role.equips = {{1, 0}, {0, 0}, {1, 4}, {1, 9}, {1, 0}};
    CharacterData player;
    player.initVsPlayerData(role);
    const int bonusForAll = getBonus(EQUIP_HEAD, 0) + getBonus(EQUIP_SUIT, 0);
    EXPECT_EQ(player.attributes[PROPERTY_HIT], 8 + bonusForAll + getBonus(EQUIP_RACKET, 9));
    EXPECT_EQ(player.attributes[PROPERTY_ENDURANCE], 9 + bonusForAll);
    EXPECT_EQ(player.attributes[PROPERTY_SPEED], 10 + bonusForAll + getBonus(EQUIP_FOOT, 4));
}

// Entries beyond the fifth are dropped, and so are skills with id 0. The body item 99 does not
// exist and falls back to id 0. Only two properties were sent, so speed, the third, reads as 0.
// The second call on the same object must replace the earlier values, with the extremes limited at
// both ends.
TEST_F(Equipment, InvalidDataOfAnotherDeviceIsCorrected) {
    S2CRoles role;
    role.equips = {{1, 0}, {99, 3}, {1, 4}, {1, 99}, {1, 0}, {1, 1}, {1, 1}};
    role.propertyData = {7, 60};
    role.skills = {0, 1001, 0};
    CharacterData other;
    other.initVsPlayerData(role);
    EXPECT_EQ(other.role.equips.size(), 5);
    EXPECT_EQ(other.role.equips[EQUIP_BODY].equipId, 0) << "unknown equipment must be removed";
    EXPECT_EQ(other.role.equips[EQUIP_RACKET].equipLvl, 9) << "the level must be limited to the maximum";
    EXPECT_EQ(other.role.skills, std::vector{1001});
    EXPECT_EQ(other.getPropertyInt(PROPERTY_ENDURANCE), 60) << "sent properties must be used as they are";
    EXPECT_EQ(other.getPropertyInt(PROPERTY_SPEED), 0);
    role.propertyData = {-2147483647, 2147483647};
    other.initVsPlayerData(role);
    EXPECT_EQ(other.getPropertyInt(PROPERTY_HIT), 0) << "extreme values must be limited: the match multiplies them";
    EXPECT_LT(other.getPropertyInt(PROPERTY_ENDURANCE), 10000);
}

// The picks are random, so only quality and type are checked, not the item. With true as second
// argument only owned items qualify. If nothing qualifies, the result is null.
TEST_F(Equipment, RandomRewardsHaveTheWantedQuality) {
    const EquipDataManager& equips = *EquipDataManager::getInstance();
    for (const EN_QUALITY_TYPE quality : {QUALITY_GREEN, QUALITY_BLUE, QUALITY_PURPLE, QUALITY_ORANGE}) {
        EXPECT_EQ(equips.getEquipPtrWithQuality(quality, false)->info.quality, quality);
        const Equip_abstract* shoes = equips.getOneEquipPtrWithQuality_minAndNotMaxPieces(quality, EQUIP_FOOT);
        EXPECT_TRUE(shoes->info.quality == quality && shoes->info.type == EQUIP_FOOT);
    }
    EXPECT_EQ(equips.getEquipPtrWithQuality(QUALITY_ORANGE, true), nullptr) << "the player owns no orange item";
    EXPECT_EQ(equips.getOneEquipPtrWithQuality_minAndNotMaxPieces(QUALITY_BLUE, EQUIP_NONE), nullptr);
}
