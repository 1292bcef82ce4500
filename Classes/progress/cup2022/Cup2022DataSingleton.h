#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/tables/Records.h"

// The cup as the player has it: his tickets, how far he is in each chapter, and the skills that he takes into matches.
class Cup2022DataSingleton {
public:
    using Done = std::function<void(bool succeeded)>;

    static Cup2022DataSingleton* getInstance();

    // ---- What is open or played: the chapter, the opponent's place in it, and how much of the skill there was before.
    int curItemId = 0;
    int curPlayPos = 0;
    int startSkillPercent = 0;

    // ---- Tickets: some come back with time, others are bought
    static int GetFreeMaxTicketByConfig();
    static int GetConsumeTicketByConfig();  // for a match
    static int GetBuyTicketNumByConfig();   // for so many diamonds:
    static int GetBuyTicketDiamondByConfig();
    static int GetSeeAdTicketNumByConfig();   // for a video
    static int GetSeeAdTicketTimeByConfig();  // seconds until the next one

    int GetTicket() const;
    int GetFreeTicket() const;
    int GetTicketTotal() const { return GetTicket() + GetFreeTicket(); }
    // Free ones only up to their limit; bought ones may show in the reward pop-up.
    void AddTicket(bool isFree, int count, Done done, bool show);
    // A match is paid with one kind of them.
    bool HasTicket() const;
    void UseTicket(Done done);
    // Gives what has come back, and says how many seconds are left until the free ones are complete.
    int CheckRecoverTicket();
    // Tells the screens that show them.
    static void RefreshTicket();
    static constexpr const char* ticketEvent = "Cup2022Ticket";

    // ---- Chapters
    std::string GetReceiveStr() const;
    // The place of the next opponent.
    int GetPlayPosByItem(int itemId) const;
    bool IsPass(int itemId) const;
    void UpdateReceive(int itemId, int passed);
    // The flags of the chapters that somebody has passed, by what his role says.
    static std::vector<std::string> GetAllPassFlagIconByServer(const std::string& progress);
    // The present chapter's pictures: around a match, and of its court.
    std::string GetMapByConfig() const { return GetMapByConfig(curItemId); }
    static std::string GetMapByConfig(int itemId);
    std::string GetMapInMatchByConfig() const { return GetMapInMatchByConfig(curItemId); }
    static std::string GetMapInMatchByConfig(int itemId);
    // What the present opponent pays.
    std::vector<std::shared_ptr<cfg::cup::Reward>> GetRewardByConfig(bool win) const;

    // ---- Skills: a slot for each row of their table, 0 while it is not equipped
    static constexpr int slotCount = 5;
    int GetSkillState(int slot) const;
    std::vector<int> GetAllInstallSkill() const;
    int GetSkillSlot(int skillId) const;  // -1 when it is in none
    void SetSkillState(int slot, int skillId, Done done);
    bool IsUnLockSkill(int skillId) const;
    // How much of the chapter's skill so many passed opponents bring.
    static int GetSkillPercent(int itemId, int passed);
};
