#pragma once

#include <string>
#include <vector>

#include "core/tables/Tables.h"

// The rules of the cup: a chapter is a path of opponents, of whom each win passes one and pays points for the chapter's
// skill; every match costs tickets, and the free ones come back with time.

// How many opponents are passed in each chapter, from the text that the server keeps, or another player's device sent.
std::vector<int> getCupProgress(const std::string& text, const cfg::Tables& tables);

bool isChapterPassed(const cfg::Cup2022Item& chapter, int passed);

// The opponent at a place of the chapter's path; null beyond its end, where the goal lies.
std::shared_ptr<cfg::Cup2022Oppo> getOpponent(const cfg::Tables& tables, const cfg::Cup2022Item& chapter, int place);

// How much of one kind of reward a win over him pays.
int countReward(const cfg::Cup2022Oppo& opponent, int type);
constexpr int skillPoints = 5;  // the kind that counts for the chapter's skill

// What passing so many opponents is worth for the chapter's skill: 100 unlocks it.
int getSkillPercent(const cfg::Tables& tables, const cfg::Cup2022Item& chapter, int passed);

struct TicketRecovery {
    int due = 0;          // tickets that have come back
    int secondsLeft = 0;  // until all are back

    bool operator==(const TicketRecovery&) const = default;
};
// Times in seconds: since the recovery began, and for one ticket.
TicketRecovery recoverTickets(int missing, int64_t elapsed, int period);
