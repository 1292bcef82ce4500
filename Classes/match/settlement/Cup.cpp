// Settles a cup match: rewards depend on the opponent; a win unlocks the next one and earns points for the skill.

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "core/tables/Tables.h"
#include "match/CaculateTools.h"
#include "match/GameOverLayer.h"
#include "match/settlement/Settlement.h"
#include "progress/cup2022/Cup2022DataSingleton.h"

namespace {

constexpr const char* reason = "storyMode";
constexpr int starsForWin = 3;
constexpr int matchesPerChapter = 9;  // in the statistics

// A defeat can bring rewards too, as the configuration is asked with the result. Types other than
// coins and diamonds are skipped.
void giveRewards(bool win, GameOverLayer& screen) {
    for (const auto& reward : Cup2022DataSingleton::getInstance()->GetRewardByConfig(win)) {
        const auto type = EN_RESOURCE_TYPE(reward->type);
        if (type == EN_RESOURCE_TYPE::Coins) giveCoins(screen, reward->count, reason);
        if (type == EN_RESOURCE_TYPE::Diamonds) giveDiamonds(screen, reward->count, reason);
    }
}

void passOpponent(int chapterId, int passed, GameOverLayer& screen) {
    Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    // Progress is recorded before the skill check, so a chapter without a skill still advances.
    cup.UpdateReceive(chapterId, passed);
    const auto chapter = cfg::Tables::In().cup2022Items.find(chapterId);
    if (!chapter || !chapter->skill) return;
    const int percent = Cup2022DataSingleton::GetSkillPercent(chapterId, passed);
    screen.setSkillData(chapter->skill->grayIcon, chapter->skill->icon, cup.startSkillPercent, percent);
}

}  // namespace

void CaculateTools::gameOverStory(bool win, GameOverLayer& screen) {
    const Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    // Copied before passOpponent updates the singleton, so that the tracking below still names the
    // match just played.
    const int chapter = cup.curItemId, place = cup.curPlayPos + 1;
    // Created before the first counter changes and kept until the function returns.
    const Batch batch("gameOverLevel");
    matchOverStatics(win);
    deductUsedDrinks();
    giveRewards(win, screen);
    if (win) {
        giveStars(screen, starsForWin);
        passOpponent(chapter, place, screen);
    }
    // Numbers the matches through all chapters: chapter 2, place 3 gives 2 * 9 + 3 = 21. Only the
    // key for the actual result, win or lose, is sent.
    ADSdk::getInstance()->trackGameEvent(
        "story_mode", {{"match_cnt", chapter * matchesPerChapter + place}, {win ? "win" : "lose", 1}});
}
