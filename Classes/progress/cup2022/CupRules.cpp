/*
 * Derives the state of a cup chapter from the config tables and the number of opponents passed,
 * and stores nothing itself. The other chapter rules rest on countOpponents, which leaves out the
 * goal.
 */
#include "progress/cup2022/CupRules.h"

#include <algorithm>

#include "NetSystem/store/NumberList.h"

namespace {

// The last entry is the goal, not an opponent.
int countOpponents(const cfg::Cup2022Item& chapter) {
    return chapter.skill ? int(chapter.skill->oppoIds.size()) - 1 : 0;
}

}  // namespace

std::vector<int> getCupProgress(const std::string& text, const cfg::Tables& tables) {
    std::vector<int> progress = numbersFromText(text);
    // Yields one entry for each chapter row: missing numbers become 0 and surplus ones are
    // dropped.
    progress.resize(tables.cup2022Items.rows().size());
    return progress;
}

bool isChapterPassed(const cfg::Cup2022Item& chapter, int passed) {
    // A chapter without a skill or opponents is never passed, not even with 0 wins needed.
    return countOpponents(chapter) > 0 && passed >= countOpponents(chapter);
}

std::shared_ptr<cfg::Cup2022Oppo> getOpponent(const cfg::Tables& tables, const cfg::Cup2022Item& chapter, int index) {
    const bool isOpponent = index >= 0 && index < countOpponents(chapter);
    return isOpponent ? tables.cup2022Oppos.find(chapter.skill->oppoIds[size_t(index)]) : nullptr;
}

int countReward(const cfg::Cup2022Oppo& opponent, int type) {
    int count = 0;
    for (const auto& reward : opponent.winRewards) count += reward->type == type ? reward->count : 0;
    return count;
}

int getSkillPercent(const cfg::Tables& tables, const cfg::Cup2022Item& chapter, int passed) {
    if (!chapter.skill || chapter.skill->needPoints <= 0) return 100;
    int points = 0;
    for (int index = 0; index < passed; ++index) {
        if (const auto opponent = getOpponent(tables, chapter, index)) points += countReward(*opponent, skillPoints);
    }
    return points * 100 / chapter.skill->needPoints;
}

TicketRecovery recoverTickets(int missing, int64_t elapsed, int period) {
    if (missing <= 0) return {};
    // With 3 missing, a period of 600 and 700 elapsed, 1 is due and 3 * 600 - 700 = 1100 seconds
    // remain. A period of 0 or less returns all at once.
    const int64_t due = period > 0 ? std::clamp<int64_t>(elapsed / period, 0, missing) : missing;
    return {int(due), due < missing ? int(int64_t(missing) * period - elapsed) : 0};
}
