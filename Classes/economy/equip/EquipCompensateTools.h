#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "NetSystem/senders/SocketSendMsgUtils_Equip_Common.h"
#include "NetSystem/senders/SocketSendMsgUtils_EquipsAndSkillsNew.h"

// What stands for a piece of the former equipment: coins or diamonds for each of its levels, or a piece of today's.
struct EquipSkillCompensate {
    enum Kind { Unknown = -1, Nothing, Coins, Diamonds, WholeLevel, HalfLevel, OneLevel };

    void readModel(const std::string& type, const std::string& info);

    Kind kind = Nothing;
    std::string info;  // how much, or which piece: "racket_3"
};

struct CompensateDetailModel : EquipSkillCompensate {
    int level = 0;  // that the old piece had
    bool isWorn = false;
};

struct EquipCompensation {
    int coins = 0;
    int diamonds = 0;
    std::vector<UserEquipSkillWithType> equips;
};
EquipCompensation compensate(const std::vector<CompensateDetailModel>& owned);

// "head" to "suit"; EQUIP_NONE for other words.
EN_EQUIP_TYPE getEquipTypeFromString(const std::string& word);

// Pays out the equipment of accounts that are older than today's, once for each.
class EquipCompensateTools {
public:
    using Done = std::function<void(bool succeeded)>;

    static EquipCompensateTools* getInstance();

    static bool isCompensated();
    void tryCompensateStep01_network(const Done& done);
    // Puts on what stands for the old pieces that the player wore. Today's equipment has to be there.
    void tryCompensateStep02_network(const Done& done);
    // Tells the player what he was paid, if anything; `done` runs once he has seen it.
    void showCompensateUI(const std::function<void()>& done);

private:
    using Pieces = SocketSendMsgUtils_Equip_Common::Pieces;

    void tryCompensateRaw_network(const Done& done);
    std::vector<CompensateDetailModel> getOwned() const;

    std::array<Pieces, SocketSendMsgUtils_Equip_Common::tables> equips;
    Pieces skills;
    EquipCompensation paid;
    std::vector<UserEquipSkillWithType> toWear;
};
