/*
 * Manages the player's tickets, chapter progress and equipped skills for the cup. All of these
 * live in the store, and limits and prices come from the config tables, so the object itself holds
 * only the choice of the current match. That choice must be set before the rewards or pictures of
 * the match are requested. Free tickets depend on a stored start time: paying from a full stock
 * starts the clock, and the recovery check turns elapsed time into tickets and moves the start
 * forward.
 */
#include "progress/cup2022/Cup2022DataSingleton.h"

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/store/NumberList.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Session.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/loop/Events.h"
#include "progress/cup2022/CupRules.h"

namespace {

const cfg::Tables& tables() { return cfg::Tables::In(); }

// Ids of the rows in the config table.
enum ConfigId : int {
    // The values are row ids counted from 0, so the order matters and a new entry in between would
    // shift the following ones.
    MaxFreeTickets,
    MinutesPerFreeTicket,
    MatchTickets,
    BoughtTickets,
    BoughtTicketsDiamonds,
    // Id 5 is skipped, which makes the cooldown 7.
    VideoTickets = 6,
    VideoCooldown
};

int getConfig(ConfigId id) { return tables().cup2022Config.get(id).value; }

// New values that build on an old one start from this reading, not from getDataForKey.
int newest(const StoreKey<int>& key) { return store().getNewestDataForKey(key); }
// Callers may pass an empty callback.
void report(const Cup2022DataSingleton::Done& done, bool succeeded) {
    if (done) done(succeeded);
}

}  // namespace

Cup2022DataSingleton* Cup2022DataSingleton::getInstance() { return &ofSession<Cup2022DataSingleton>(); }

// ---- Tickets

int Cup2022DataSingleton::GetFreeMaxTicketByConfig() { return getConfig(MaxFreeTickets); }
int Cup2022DataSingleton::GetConsumeTicketByConfig() { return getConfig(MatchTickets); }
int Cup2022DataSingleton::GetBuyTicketNumByConfig() { return getConfig(BoughtTickets); }
int Cup2022DataSingleton::GetBuyTicketDiamondByConfig() { return getConfig(BoughtTicketsDiamonds); }
int Cup2022DataSingleton::GetSeeAdTicketNumByConfig() { return getConfig(VideoTickets); }
int Cup2022DataSingleton::GetSeeAdTicketTimeByConfig() { return getConfig(VideoCooldown); }

int Cup2022DataSingleton::GetTicket() const { return store().getDataForKey(key::boughtCupTickets); }
int Cup2022DataSingleton::GetFreeTicket() const { return store().getDataForKey(key::freeCupTickets); }

void Cup2022DataSingleton::AddTicket(bool isFree, int count, Done done, bool show) {
    if (count <= 0) return report(done, false);
    if (!isFree) return ResourceItemDataFactory::createModel_ticket(count).give(done, {.isShown = show});
    // With a maximum of 5 and 4 in stock, a request for 3 adds only 1. A full stock makes the
    // result 0 or less, which is reported as a failure without writing anything.
    const int current = newest(key::freeCupTickets), added = std::min(count, GetFreeMaxTicketByConfig() - current);
    if (added <= 0) return report(done, false);
    store().setDataForKey(key::freeCupTickets, current + added, std::move(done));
}

bool Cup2022DataSingleton::HasTicket() const {
    // The larger stock must cover the price alone. With a price of 2, one free and one bought
    // ticket aren't enough, although the total is 2.
    return std::max(newest(key::freeCupTickets), newest(key::boughtCupTickets)) >= GetConsumeTicketByConfig();
}

void Cup2022DataSingleton::UseTicket(Done done) {
    const int price = GetConsumeTicketByConfig(), free = newest(key::freeCupTickets),
              bought = newest(key::boughtCupTickets);
    // Free tickets are spent first, and bought ones are touched only if the free ones don't cover
    // the whole price.
    if (free >= price) {
        // The batch takes over the callback, so it reports on both writes together.
        const Batch batch("Cup2022::FreeTicket", std::move(done));
        store().setDataForKey(key::freeCupTickets, free - price);
        // Tests the stock before the payment. Going from a full 5 to 4 starts the clock, but going
        // from 4 to 3 must not, or the time already waited for the next ticket would be lost.
        const bool isComplete = free >= GetFreeMaxTicketByConfig();
        if (isComplete) store().setDataForKey(key::cupRecoveryStart, int(NetTimeSys::getInstance()->getRealTime()));
    } else if (bought >= price) {
        store().setDataForKey(key::boughtCupTickets, bought - price, std::move(done));
    } else {
        report(done, false);
    }
}

// Not a mere query: it also writes the tickets that are due. The period is configured in minutes
// and converted to seconds here.
int Cup2022DataSingleton::CheckRecoverTicket() {
    const int start = newest(key::cupRecoveryStart), period = getConfig(MinutesPerFreeTicket) * 60;
    const TicketRecovery recovery = recoverTickets(GetFreeMaxTicketByConfig() - newest(key::freeCupTickets),
                                                   NetTimeSys::getInstance()->getRealTime() - start, period);
    if (recovery.due > 0) {
        const Batch batch("Cup2022ListLayer::RecoverTicket", [](bool succeeded) {
            // Screens are notified only once the batch has succeeded.
            if (succeeded) RefreshTicket();
        });
        AddTicket(true, recovery.due, nullptr, true);
        // Moves the start by whole periods instead of setting it to now. If 2 tickets are due
        // after 1500 seconds with a period of 600, it moves by 1200, and the remaining 300 count
        // towards the next ticket.
        store().setDataForKey(key::cupRecoveryStart, start + recovery.due * period);
    }
    return recovery.secondsLeft;
}

void Cup2022DataSingleton::RefreshTicket() { Events::In().dispatch(ticketEvent); }

// ---- Chapters

std::string Cup2022DataSingleton::GetReceiveStr() const { return store().getDataForKey(key::cupProgress); }

int Cup2022DataSingleton::GetPlayPosByItem(int itemId) const {
    const std::vector<int> progress = getCupProgress(GetReceiveStr(), tables());
    // The chapter's id is its index in the list. An id outside the list counts as no progress.
    return itemId >= 0 && itemId < int(progress.size()) ? progress[size_t(itemId)] : 0;
}

bool Cup2022DataSingleton::IsPass(int itemId) const {
    return isChapterPassed(tables().cup2022Items.get(itemId), GetPlayPosByItem(itemId));
}

// `passed` replaces the stored number and isn't added to it. The whole list is written back as one
// text, so it must start from the newest progress to keep the other chapters. An unknown id
// changes nothing.
void Cup2022DataSingleton::UpdateReceive(int itemId, int passed) {
    std::vector<int> progress = getCupProgress(store().getNewestDataForKey(key::cupProgress), tables());
    if (itemId < 0 || itemId >= int(progress.size())) return;
    progress[size_t(itemId)] = passed;
    store().setDataForKey(key::cupProgress, toText(progress));
}

std::vector<std::string> Cup2022DataSingleton::GetAllPassFlagIconByServer(const std::string& progress) {
    const std::vector<int> passed = getCupProgress(progress, tables());
    std::vector<std::string> flags;
    for (const auto& chapter : tables().cup2022Items.rows()) {
        const auto index = size_t(chapter->id);
        // Chapters that the given progress doesn't reach are left out, as they have no entry to
        // judge.
        if (index < passed.size() && isChapterPassed(*chapter, passed[index])) flags.push_back(chapter->flagIcon);
    }
    return flags;
}

std::string Cup2022DataSingleton::GetMapByConfig(int itemId) { return tables().cup2022Items.get(itemId).map; }

std::string Cup2022DataSingleton::GetMapInMatchByConfig(int itemId) {
    return tables().cup2022Items.get(itemId).mapInMatch;
}

std::vector<std::shared_ptr<cfg::cup::Reward>> Cup2022DataSingleton::GetRewardByConfig(bool win) const {
    const auto opponent = getOpponent(tables(), tables().cup2022Items.get(curItemId), curPlayPos);
    // Without an opponent at the current position there are no rewards.
    if (!opponent) return {};
    return win ? opponent->winRewards : opponent->loseRewards;
}

// ---- Skills

int Cup2022DataSingleton::GetSkillState(int slot) const {
    // An invalid slot looks the same as an empty one.
    return slot >= 0 && slot < slotCount ? store().getDataForKey(key::cupSkills[size_t(slot)]) : 0;
}

std::vector<int> Cup2022DataSingleton::GetAllInstallSkill() const {
    std::vector<int> skills;
    for (int slot = 0; slot < slotCount; ++slot) skills.push_back(GetSkillState(slot));
    return skills;
}

// Searching for 0 finds the first empty slot.
int Cup2022DataSingleton::GetSkillSlot(int skillId) const {
    for (int slot = 0; slot < slotCount; ++slot) {
        if (newest(key::cupSkills[size_t(slot)]) == skillId) return slot;
    }
    return -1;
}

// Replaces the skill in the slot. Refuses one that is equipped already.
void Cup2022DataSingleton::SetSkillState(int slot, int skillId, Done done) {
    // 0 empties the slot and skips the search, which would match any empty slot. Another id must
    // exist in the table and be in none of the slots, not even in this one.
    const bool isFree = skillId == 0 || (tables().skill2022Items.find(skillId) && GetSkillSlot(skillId) < 0);
    if (!isFree || slot < 0 || slot >= slotCount) return report(done, false);
    store().setDataForKey(key::cupSkills[size_t(slot)], skillId, std::move(done));
}

// A skill that needs no points is available from the start. Any other belongs to the first chapter
// that names it and stays locked until that chapter's progress reaches 100; without such a chapter
// it is never unlocked.
bool Cup2022DataSingleton::IsUnLockSkill(int skillId) const {
    const auto skill = tables().skill2022Items.find(skillId);
    if (!skill) return false;
    if (skill->needPoints == 0) return true;
    const auto& chapters = tables().cup2022Items.rows();
    const auto chapter =
        std::find_if(chapters.begin(), chapters.end(), [&](const auto& each) { return each->skillId == skillId; });
    return chapter != chapters.end() && GetSkillPercent((*chapter)->id, GetPlayPosByItem((*chapter)->id)) >= 100;
}

// Takes the number of passed opponents as a parameter, so progress can be computed for any count
// and not just the stored one.
int Cup2022DataSingleton::GetSkillPercent(int itemId, int passed) {
    return getSkillPercent(tables(), tables().cup2022Items.get(itemId), passed);
}
