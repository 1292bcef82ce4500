#pragma once

#include <string>
#include <vector>

#include "core/tables/Tables.h"

// The rules of the cup. A chapter is a series of opponents; each win passes one and earns points for the chapter's
// skill. Every match costs tickets, and free ones regenerate over time.

// Reads how many opponents are passed in each chapter. The text comes from the server or another player's device.
std::vector<int> getCupProgress(const std::string& text, const cfg::Tables& tables);

bool isChapterPassed(const cfg::Cup2022Item& chapter, int passed);

// The opponent at this index of the chapter; null at the goal and beyond it.
std::shared_ptr<cfg::Cup2022Oppo> getOpponent(const cfg::Tables& tables, const cfg::Cup2022Item& chapter, int index);

// The amount of one kind of reward for a win against this opponent.
int countReward(const cfg::Cup2022Oppo& opponent, int type);
constexpr int skillPoints = 5;  // reward type: points for the chapter's skill

// Progress of the chapter's skill after this many passed opponents; 100 unlocks it.
int getSkillPercent(const cfg::Tables& tables, const cfg::Cup2022Item& chapter, int passed);

struct TicketRecovery {
    int due = 0;          // tickets that have come back
    int secondsLeft = 0;  // until all are back

    bool operator==(const TicketRecovery&) const = default;
};
// `elapsed` is in seconds since the recovery began, `period` in seconds per ticket.
TicketRecovery recoverTickets(int missing, int64_t elapsed, int period);
