#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "NetSystem/senders/SocketSendMsgUtils_Equip_Common.h"
#include "NetSystem/senders/SocketSendMsgUtils_EquipsAndSkillsNew.h"

// The compensation for an item of the old equipment system: coins or diamonds per level, or a current item.
struct EquipSkillCompensate {
    enum Kind { Unknown = -1, Nothing, Coins, Diamonds, WholeLevel, HalfLevel, OneLevel };

    void readModel(const std::string& type, const std::string& info);

    Kind kind = Nothing;
    std::string info;  // the amount, or the current item: "racket_3"
};

struct CompensateDetailModel : EquipSkillCompensate {
    int level = 0;  // of the old item
    bool isWorn = false;
};

struct EquipCompensation {
    int coins = 0;
    int diamonds = 0;
    std::vector<UserEquipSkillWithType> equips;
};
EquipCompensation compensate(const std::vector<CompensateDetailModel>& owned);

// The type for "head", "body", "foot", "racket" or "suit"; EQUIP_NONE for other names.
EN_EQUIP_TYPE getEquipTypeFromString(const std::string& name);

// Compensates old accounts, once, for items of the old equipment system.
class EquipCompensateTools {
public:
    using Done = std::function<void(bool succeeded)>;

    static EquipCompensateTools* getInstance();

    static bool isCompensated();
    // Pays the compensation, unless the account has received it already.
    void tryCompensateStep01_network(const Done& done);
    // Wears the replacements of the old items that the player wore. EquipDataManager has to be loaded.
    void tryCompensateStep02_network(const Done& done);
    // Shows the player the payment. `done` runs when the pop-up is closed, or at once if nothing was paid.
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
