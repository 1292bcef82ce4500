/*
 * Converts items and skills of the old tables into coins, diamonds and current items. Step 1
 * fetches the player's old rows, joins them with the config database, pays the sum and sets the
 * mark of the account. It leaves the replacements of worn items in `toWear` and, after success,
 * the payment in `paid`. Step 2 puts on what `toWear` holds, and showCompensateUI shows `paid`.
 * Both empty their field as they read it, so a second call neither wears nor shows the same things
 * again.
 */
#include "economy/equip/EquipCompensateTools.h"

#include <algorithm>
#include <utility>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/senders/SocketSendMsgUtils_UserSkillInfo.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Helpers.h"
#include "core/Session.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/equip/EquipSkillCompensateLayer.h"
#include "kit/Numbers.h"

namespace {

using Old = SocketSendMsgUtils_Equip_Common;

constexpr int extraDiamonds = 300;  // for every player with old equipment
constexpr int highestLevel = 9;

int toNumber(const std::string& text) { return numbers::clampTo<int>(numbers::parseInteger(text)); }

// Turns an info such as "racket_3" into one owned piece of the racket with index 3. An unknown
// type name adds nothing. The piece is stored as already seen, so it isn't marked as new.
void addPiece(const CompensateDetailModel& old, int level, std::vector<UserEquipSkillWithType>& equips) {
    const std::vector<std::string> parts = split(old.info, "_");
    const EN_EQUIP_TYPE type = getEquipTypeFromString(parts[0]);
    if (parts.size() < 2 || type == EQUIP_NONE) return;
    equips.push_back({type,
                      {.index = toNumber(parts[1]),
                       .level = std::min(level, highestLevel),
                       .pieces = 1,
                       .useState = UserEquip::Owned,
                       .actState = ACT_SEEN}});
}

}  // namespace

void EquipSkillCompensate::readModel(const std::string& type, const std::string& newInfo) {
    // The position in this list is the value of Kind: "none" is 0, "one_level" is 5. List and enum
    // have to change together. A type that isn't listed becomes Unknown, which compensate() skips.
    static const std::vector<std::string> kinds = {"none", "coin", "gem", "whole_level", "half_level", "one_level"};
    const auto found = std::find(kinds.begin(), kinds.end(), type);
    kind = found == kinds.end() ? Unknown : Kind(found - kinds.begin());
    info = newInfo;
}

EN_EQUIP_TYPE getEquipTypeFromString(const std::string& name) {
    // The position is cast to EN_EQUIP_TYPE, so the names have to stay in the order of that enum.
    static const std::vector<std::string> names = {"head", "body", "foot", "racket", "suit"};
    const auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? EQUIP_NONE : EN_EQUIP_TYPE(found - names.begin());
}

EquipCompensation compensate(const std::vector<CompensateDetailModel>& owned) {
    EquipCompensation all;
    for (const CompensateDetailModel& old : owned) {
        switch (old.kind) {
            // The level counts from 0, so an item at level 0 still pays its amount once. At level
            // 2 with the info "50" it pays (2 + 1) * 50 = 150.
            case EquipSkillCompensate::Coins: all.coins += (old.level + 1) * toNumber(old.info); break;
            case EquipSkillCompensate::Diamonds: all.diamonds += (old.level + 1) * toNumber(old.info); break;
            case EquipSkillCompensate::WholeLevel: addPiece(old, old.level, all.equips); break;
            // Rounds up: level 5 becomes 3, level 4 becomes 2.
            case EquipSkillCompensate::HalfLevel: addPiece(old, (old.level + 1) / 2, all.equips); break;
            case EquipSkillCompensate::OneLevel: addPiece(old, 1, all.equips); break;
            default: break;
        }
    }
    // Tests the rows and not the sum, so a player whose old items are all worth nothing still gets
    // the extra diamonds. They are added once, however many rows there are.
    if (!owned.empty()) all.diamonds += extraDiamonds;
    return all;
}

EquipCompensateTools* EquipCompensateTools::getInstance() { return &ofSession<EquipCompensateTools>(); }

bool EquipCompensateTools::isCompensated() { return store().getDataForKey(key::oldEquipsCompensated); }

void EquipCompensateTools::tryCompensateStep01_network(const Done& done) {
    if (isCompensated()) return done(true);
    // The callback reads `equips` and `skills` through getOwned(), so it has to run after both
    // answers below have been stored. That is why the two requests belong to one batch.
    const Batch batch("EquipCompensateTools::tryCompensate_network", [this, done](bool succeeded) {
        if (!succeeded) return done(false);
        tryCompensateRaw_network(done);
    });
    Old::sendMsg_EquipCommon_getModelsArrayOfAllUserEquipTables("CompensateEquip2020",
                                                                {[this](bool, const auto& all) { equips = all; }});
    SocketSendMsgUtils_UserSkillInfo::sendMsg_UserSkillInfo_getAllModelsArray(
        "CompensateSkill2020", {[this](bool, const Pieces& all) { skills = all; }});
}

// The mark is in the same batch as the payment, so that no player is paid twice.
void EquipCompensateTools::tryCompensateRaw_network(const Done& done) {
    const std::vector<CompensateDetailModel> owned = getOwned();
    std::vector<CompensateDetailModel> worn;
    std::copy_if(owned.begin(), owned.end(), std::back_inserter(worn), [](const auto& each) { return each.isWorn; });
    // Only the items of this separate run are kept. Its coins and diamonds are dropped and don't
    // add to the payment below.
    toWear = compensate(worn).equips;

    const EquipCompensation payment = compensate(owned);
    const Batch batch("EquipCompensateTools::tryCompensateStep01", [this, payment, done](bool succeeded) {
        // Set only on success, so showCompensateUI has no payment to announce after a failure.
        if (succeeded) paid = payment;
        done(succeeded);
    });
    const char* const reason = "equipCompensate2020";
    GameDataBaseManager* const wallet = GameDataBaseManager::getInstance();
    if (payment.coins > 0) wallet->addCoin_network(payment.coins, reason, nullptr);
    if (payment.diamonds > 0) wallet->addDaimond_network(payment.diamonds, reason, nullptr);
    SocketSendMsgUtils_EquipsAndSkillsNew::sendMsg_updateState_raw(reason, payment.equips, nullptr);
    store().setDataForKey(key::oldEquipsCompensated, true);
}

std::vector<CompensateDetailModel> EquipCompensateTools::getOwned() const {
    // Pairs each config table with the player's rows for it. The pairs hold references, so the
    // rows aren't copied.
    const std::pair<const char*, const Pieces&> tables[] = {
        {"HeadInfo", equips[Old::Heads]},  {"ShirtInfo", equips[Old::Shirts]},
        {"PantsInfo", equips[Old::Pants]}, {"ShoesInfo", equips[Old::Shoes]},
        {"SocksInfo", equips[Old::Socks]}, {"RacketInfo", equips[Old::Rackets]},
        {"SkinInfo", equips[Old::Skins]},  {"SkillInfo", skills}};
    std::vector<CompensateDetailModel> owned;
    for (const auto& [table, pieces] : tables) {
        SqliteRows rows =
            GameDataBaseManager::getInstance()->getQuery("SELECT * FROM " + std::string(table) + " ORDER BY ID");
        for (; !rows.atEnd(); rows.next()) {
            const int id = rows.getInt("ID");
            const auto piece =
                std::find_if(pieces.begin(), pieces.end(), [id](const auto& each) { return each.ID == id; });
            // Config items that the player has no row for, or doesn't own, are left out. This also
            // decides whether the list is empty, and with it whether the extra diamonds are paid.
            if (piece == pieces.end() || piece->OwnState <= 0) continue;
            CompensateDetailModel& old = owned.emplace_back();
            old.readModel(rows.getText("CompensateType"), rows.getText("CompensateInfo"));
            old.level = piece->Level;
            old.isWorn = piece->UseState > 0;
        }
    }
    return owned;
}

void EquipCompensateTools::tryCompensateStep02_network(const Done& done) {
    // Joins all changes of the loop, so `done` gets a single answer for the whole outfit.
    const Batch batch("EquipCompensateTools::tryCompensateStep02", done);
    EquipDataManager* const manager = EquipDataManager::getInstance();
    for (const auto& [type, equip] : std::exchange(toWear, {})) {
        const Equip_abstract* const piece = manager->getEquipPtr(type, equip.index);
        // The index comes from config text and may match no item, hence the check for null.
        // wearEquip_network refuses items that the manager doesn't know as owned, apart from index
        // 0, so the pieces paid in step 1 have to be loaded by then.
        if (piece) manager->wearEquip_network(piece, nullptr);
    }
}

void EquipCompensateTools::showCompensateUI(const std::function<void()>& done) {
    const EquipCompensation shown = std::exchange(paid, {});
    // Anyone with old items was paid extraDiamonds as well, so both amounts are normally below 1
    // only if nothing was paid.
    if (shown.coins < 1 && shown.diamonds < 1) return done();
    openPopUp(EquipSkillCompensateLayer::create(shown.coins, shown.diamonds, done));
}
