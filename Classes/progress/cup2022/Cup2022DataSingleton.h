#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/tables/Records.h"

// The player's progress in the cup: tickets, opponents passed in each chapter, and equipped skills.
class Cup2022DataSingleton {
public:
    using Done = std::function<void(bool succeeded)>;

    static Cup2022DataSingleton* getInstance();

    // ---- The current match: the chapter, the opponent's index in it, and the progress of its skill before the match
    int curItemId = 0;
    int curPlayPos = 0;
    int startSkillPercent = 0;

    // ---- Tickets: free ones regenerate over time, others are bought
    static int GetFreeMaxTicketByConfig();
    static int GetConsumeTicketByConfig();     // tickets for a match
    static int GetBuyTicketNumByConfig();      // tickets per purchase
    static int GetBuyTicketDiamondByConfig();  // diamonds for a purchase
    static int GetSeeAdTicketNumByConfig();    // earned by a video
    static int GetSeeAdTicketTimeByConfig();   // cooldown in seconds after a video

    int GetTicket() const;
    int GetFreeTicket() const;
    int GetTicketTotal() const { return GetTicket() + GetFreeTicket(); }
    // Free tickets are limited to their maximum. With `show`, bought ones open the reward pop-up.
    void AddTicket(bool isFree, int count, Done done, bool show);
    // A match is paid with free tickets or with bought ones, not with both.
    bool HasTicket() const;
    void UseTicket(Done done);
    // Adds the free tickets that have regenerated. Returns the seconds until all are back.
    int CheckRecoverTicket();
    // Notifies the screens that show tickets.
    static void RefreshTicket();
    static constexpr const char* ticketEvent = "Cup2022Ticket";

    // ---- Chapters
    // The progress as stored on the server: the number of opponents passed in each chapter.
    std::string GetReceiveStr() const;
    // Index of the next opponent in the chapter.
    int GetPlayPosByItem(int itemId) const;
    bool IsPass(int itemId) const;
    void UpdateReceive(int itemId, int passed);
    // The flags of the chapters that a player has passed. `progress` is `cup2022Items` of his role.
    static std::vector<std::string> GetAllPassFlagIconByServer(const std::string& progress);
    // Pictures of the current chapter: the background of the screens around a match, and the court.
    std::string GetMapByConfig() const { return GetMapByConfig(curItemId); }
    static std::string GetMapByConfig(int itemId);
    std::string GetMapInMatchByConfig() const { return GetMapInMatchByConfig(curItemId); }
    static std::string GetMapInMatchByConfig(int itemId);
    // The rewards of the current opponent.
    std::vector<std::shared_ptr<cfg::cup::Reward>> GetRewardByConfig(bool win) const;

    // ---- Skills. Each slot holds the id of the skill equipped in it, or 0.
    static constexpr int slotCount = 5;
    int GetSkillState(int slot) const;
    std::vector<int> GetAllInstallSkill() const;
    int GetSkillSlot(int skillId) const;  // -1 if it isn't equipped
    void SetSkillState(int slot, int skillId, Done done);
    bool IsUnLockSkill(int skillId) const;
    // Progress of the chapter's skill after this many passed opponents; 100 unlocks it.
    static int GetSkillPercent(int itemId, int passed);
};
