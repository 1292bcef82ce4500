/*
 * Checks the data that a game sends about its player, copies it into the role that an opponent
 * sees, and makes up computer opponents. For a computer, the strategy row is chosen first, because
 * its rank then decides the equipment. Strategies and pieces come from one SQLite database, opened
 * at the first query.
 */
#include "server/matches/Roles.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <random>

#include "NetSystem/NetModels/OpponentRow.h"
#include "kit/Files.h"
#include "kit/Sqlite.h"

namespace server {

namespace {

constexpr int kindsOfEquipment = 5, suit = 4;
constexpr int maxTrophyDifference = 100;  // between the player and a computer opponent

int pick(int from, int to) {
    static std::minstd_rand random{std::random_device()()};
    return std::uniform_int_distribution(from, to)(random);
}

// The config database in the game's package.
Sqlite& data() {
    static Sqlite data;
    if (!data.isOpen()) data.open(Files::fullPath("Riruvudur/riruvudur.db"));
    return data;
}

// Higher ranks wear better pieces. Nobody wears a suit, which would hide them all.
C2SEquipData pieceFor(int type, int rank) {
    if (type == suit) return {0, 0};
    // Integer division: rank 5 allows quality up to 2, and ranks from 8 on allow 4. This is only
    // an upper limit, so a high rank can still draw a plain piece.
    const int quality = std::min(rank / 2, 4);
    return {data().scalar("SELECT iID FROM EquipInfo WHERE EquipType = ? AND iQuality <= ? ORDER BY random() LIMIT 1",
                          {type, quality}),
            1};
}

}  // namespace

S2CAIStrategyData strategyOf(int rank, int id) {
    // The comparison with the id yields 1 for the requested row, which sorts it first; random()
    // orders the rest. An id of another rank is never found.
    return readOpponent(
        data().query("SELECT * FROM AIStrategy WHERE rank = ?1 ORDER BY id = ?2 DESC, random() LIMIT 1", {rank, id}));
}

// An unmodified game never exceeds these limits.
bool isPlausible(const C2SLoginData& data) {
    constexpr int maxHit = 100, maxEndurance = 100, maxSpeed = 20;
    const auto& properties = data.propertyData;
    // A property that wasn't sent passes, a negative one doesn't.
    const auto isWithin = [&](size_t i, int max) {
        return i >= properties.size() || (properties[i] >= 0 && properties[i] <= max);
    };
    const bool isShort = data.nick.size() <= 256 && data.AvatarUrl.size() <= 1024 && data.bodyColor.size() <= 32 &&
                         data.hairColor.size() <= 32 && data.cup2022Items.size() <= 4096;
    const bool isNumber = numbers::clampTo<int>(data.ranking) == data.ranking;
    return isShort && isNumber && data.equips.size() <= 6 && properties.size() <= 3 && data.skills.size() <= 20 &&
           isWithin(0, maxHit) && isWithin(1, maxEndurance) && isWithin(2, maxSpeed);
}

// The values are copied unchanged: both devices must simulate with the same numbers.
S2CRoles roleOf(int player, const C2SLoginData& data) {
    S2CRoles role;
    role.id = player;
    role.male = data.male;
    role.nick = data.nick;
    role.AvatarUrl = data.AvatarUrl;
    role.equips = data.equips;
    role.propertyData = data.propertyData;
    role.ranking = data.ranking;
    role.bodyColor = data.bodyColor;
    role.hairColor = data.hairColor;
    role.skills = data.skills;
    role.cup2022Items = data.cup2022Items;
    return role;
}

S2CStartMatchData findComputer(const C2SStartMatchData& request) {
    S2CStartMatchData found;
    found.matchType = S2CStartMatchData::Computer;
    // Without a requested rank, league 0 gets rank 1. The sum is made in 64 bits, so the highest
    // int can't overflow before it is clamped.
    found.aistrategy = strategyOf(
        request.AIRank > 0 ? request.AIRank : numbers::clampTo<int>(request.matchLvl + int64_t(1)), request.AIID);

    S2CRoles& role = found.role;
    char name[16];
    // Six letters, eight digits and the final null take 15 of the 16 bytes.
    std::snprintf(name, sizeof name, "Guest_%08d", pick(0, 999998));
    role.nick = name;
    role.male = pick(0, 1);
    role.ranking = std::max<int64_t>(request.playerData.ranking + pick(-maxTrophyDifference, maxTrophyDifference), 0);
    role.bodyColor = std::array{"white", "brown", "black"}[size_t(pick(0, 2))];
    role.hairColor = std::array{"black", "yellow", "orange"}[size_t(pick(0, 2))];
    // Uses the rank of the row that was found. The suit's empty entry is added too, so the index
    // in `equips` equals the type.
    for (int type = 0; type < kindsOfEquipment; ++type) role.equips.push_back(pieceFor(type, found.aistrategy.rank));
    return found;
}

}  // namespace server
