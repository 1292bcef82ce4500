/*
 * Loads the player's equipment and skills as one model and writes changes back as rows of numbers.
 * A list of changed pieces is first sorted by type into the lists of one UserEquipsAndSkills, so
 * that a single batch message carries them all.
 */
#include "NetSystem/senders/SocketSendMsgUtils_EquipsAndSkillsNew.h"

using namespace NetModelSpace;
using Sender = SocketSendMsgUtils_EquipsAndSkillsNew;

void Sender::sendMsg_getAll(const std::string& name, Done<UserEquipsAndSkills> done) {
    ask<UserEquipsAndSkills>("750", name, EmptyModel(), std::move(done));
}

void Sender::sendMsg_batchUpdate(const std::string& name, const UserEquipsAndSkills& rows,
                                 std::function<void(bool)> done) {
    ask<FromServerDefaultModel>("751", name, rows, onlyOutcome<FromServerDefaultModel>(std::move(done)));
}

void Sender::sendMsg_updateState_raw(const std::string& name, const std::vector<UserEquipSkillWithType>& changed,
                                     std::function<void(bool)> done) {
    UserEquipsAndSkills rows;
    for (const auto& [type, equip] : changed) fillData(rows, type, equip.toNetworkData());
    sendMsg_batchUpdate(name, rows, std::move(done));
}

void Sender::fillData(UserEquipsAndSkills& rows, EN_EQUIP_TYPE type, const std::vector<int>& row) {
    // The position is the numeric value of the type, so the order must follow EN_EQUIP_TYPE: 0 is
    // heads, 4 suits and 5 skills.
    UserEquipSkill_abstract* const lists[] = {&rows.userEquipHeads,   &rows.userEquipBodys, &rows.userEquipFoots,
                                              &rows.userEquipRackets, &rows.userEquipSuits, &rows.userSkillNews};
    if (type < 0 || size_t(type) >= std::size(lists)) return;
    lists[type]->ms.push_back(row);
    // `sz` travels with the rows and has to equal their number after each addition.
    lists[type]->sz = int(lists[type]->ms.size());
}
