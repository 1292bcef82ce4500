/*
 * Stores a player's pieces and skills as lists of rows whose first number is the index, and
 * returns them. A change is merged into the stored lists, so rows that it doesn't mention stay as
 * they were.
 */
#include <map>

#include "NetSystem/NetModels/Equips.h"
#include "server/Commands.h"

namespace server {

using namespace NetModelSpace;

namespace {

constexpr size_t rowLength = 5;
constexpr int maxPieces = 10000;  // of one kind; the game has a few dozen

// Changed rows replace those with the same index. The last of several rows with one index counts.
void mergeRows(UserEquipSkill_abstract& list, const UserEquipSkill_abstract& changed) {
    // Sorted by index, so the list is written back in ascending order without duplicates.
    std::map<int, std::vector<int>> rows;
    for (const auto& row : list.ms) rows[row[0]] = row;
    for (const auto& row : changed.ms) {
        // The size is tested first, since row[0] needs a number to read. The index limit also
        // bounds how far requests can make a list grow.
        if (row.size() < rowLength || row[0] < 0 || row[0] >= maxPieces) continue;
        // Further numbers are dropped: {7, 1, 2, 3, 4, 9} is stored as {7, 1, 2, 3, 4}.
        rows[row[0]].assign(row.begin(), row.begin() + rowLength);
    }
    list.ms.clear();
    for (const auto& [index, row] : rows) list.ms.push_back(row);
    list.sz = int(list.ms.size());
}

UserEquipsAndSkills listEquips(Call& call) { return call.world.get<UserEquipsAndSkills>(call.player, "equips"); }

FromServerDefaultModel changeEquips(Call& call, const UserEquipsAndSkills& changed) {
    UserEquipsAndSkills equips = listEquips(call);
    mergeRows(equips.userEquipHeads, changed.userEquipHeads);
    mergeRows(equips.userEquipBodys, changed.userEquipBodys);
    mergeRows(equips.userEquipFoots, changed.userEquipFoots);
    mergeRows(equips.userEquipRackets, changed.userEquipRackets);
    mergeRows(equips.userEquipSuits, changed.userEquipSuits);
    mergeRows(equips.userSkillNews, changed.userSkillNews);
    call.world.set(call.player, "equips", equips);
    return statusReply<FromServerDefaultModel>(true);
}

const Command equips[] = {{"750", listEquips}, {"751", changeEquips}};

}  // namespace

}  // namespace server
