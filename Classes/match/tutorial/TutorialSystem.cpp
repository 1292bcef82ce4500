/*
 * Holds the player's step in the tutorial, read from the store by init(), and starts and ends the
 * first match. Saving and advancing are separate: the server gets the new step first, and the
 * local one follows.
 */
#include "match/tutorial/TutorialSystem.h"

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Session.h"
#include "engine/loop/Director.h"
#include "match/tutorial/TutorialMatch.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/Loading.h"

TutorialSystem& TutorialSystem::In() { return ofSession<TutorialSystem>(); }

// Players who have finished an older tutorial skip this one.
bool TutorialSystem::init() {
    constexpr int oldTutorialFinished = 4;
    const bool isExperienced = store().getDataForKey(key::oldTutorialProgress) == oldTutorialFinished ||
                               store().getDataForKey(key::tutorial2019Finished);
    step = isExperienced ? Finished : TutorialProgress(store().getDataForKey(key::tutorialStep));
    return true;
}

void TutorialSystem::saveTutotiralStep_netWork(TutorialProgress next, std::function<void(bool)> done) {
    store().setDataForKey(key::tutorialStep, int(next), std::move(done));
}

// Returns before the server has answered, so getStep() still gives the old step for a while. The
// local step then advances whatever the answer is.
bool TutorialSystem::finishMatch() {
    if (step != PlayLeague && step != PlayAgain) return false;
    saveTutotiralStep_netWork(TutorialProgress(step + 1), ifAlive(this, [this](bool) { nextStep(); }));
    return true;
}

// ---- The first match

void TutorialSystem::switchInGamelayer() {
    Global& global = Global::In();
    global.gameMode = GameMode::League;
    global.opponentCharacter = make<CharacterData>();
    global.opponentCharacter->initTutorialAI();
    Director::In().replaceScene(createScene(TutorialMatch::create(prepareNextMatch())), Transition::Fade, 0.3f);
}

void TutorialSystem::finishTutorialPartOne() {
    // Only the local step: TutorialMatch::finish() has saved the same value on the server before
    // it calls this.
    step = PlayLeague;
    returnToMenu();
}
