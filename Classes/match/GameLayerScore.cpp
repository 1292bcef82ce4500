// Who wins the rally, the set and the match, and how everybody takes it.

#include <cstdlib>
#include <utility>

#include "app/ADSdk.h"
#include "core/SoundControl.h"
#include "engine/draw/DrawNode.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "kit/KeyValueStore.h"
#include "match/GameLayer.h"
#include "match/MatchEffects.h"
#include "match/hud/GameUI.h"
#include "simulation/avatar/BirdieNode.h"
#include "simulation/control/Robot.h"
#include "ui/base/LoadEffect.h"

namespace {

// Frames from the end of a rally to the next serve, and from the end of a set to the next banner.
constexpr int untilServe = 150, untilBanner = 90;
constexpr float untilResult = 2;  // seconds
constexpr int mostEmotes = 4;

int countUp(const std::string& key) {
    const int count = KeyValueStore::getInt(key) + 1;
    KeyValueStore::set(key, count);
    return count;
}

}  // namespace

// ---- The rally

void GameLayer::BeginContact(bool hard) {
    showLanding(hard);
    for (BirdieNode* node : {birdieNode.get(), ghosts[0].node.get(), ghosts[1].node.get()}) {
        node->setTrailType(TrailType::None);
    }
    if (hasMachine()) {
        engine.traces.at(mainTrace).points.clear();  // the shuttle stays where it fell
        bestHitPoint.reset();
        if (pig) return addFault();
        robot->runAction(act::sequence({act::delay(0.5f), act::call([this] { robot->shoot(false); })}));
        return;
    }
    if (mode.bombs) worldLayer->addChild(MatchEffects::bombAni(birdie, 2), 2);
    gameUI->setSmashEnabled(false);
    const Landing landing = judgeLanding(birdie.x, getContentSize().width);
    if (landing.out) gameUI->outAnimation();
    scoreCompute(landing);
}

void GameLayer::showLanding(bool hard) {
    const RefPtr<Sprite> mark = Sprite::create("Shadow.png");
    mark->setScale(0.2f);
    mark->setPosition({birdie.x, 170});
    mark->runAction(act::sequence({act::delay(1.5f), act::removeSelf()}));
    worldLayer->addChild(mark, 0);
    if (!hard) return;
    const char* impact = random.getRandOfEvent(0, true) > 49 ? "impact2" : "impact1";
    MatchEffects::play(*worldLayer, "VFX_FloorImpacts.csb", impact, {birdie.x, PlayerGround});
}

void GameLayer::scoreCompute(Landing landing) {
    if (helpLine) helpLine->clear();
    const bool won = landing.leftWins;
    PlayerControl& winner = won ? *player : *opponent;
    PlayerControl& loser = opponentOf(winner);
    int& points = won ? playerPoints : opponentPoints;
    const int others = won ? opponentPoints : playerPoints;
    ++points;
    showCrowds(won, false, false);
    player->afterSocred(winner.side);
    opponent->afterSocred(winner.side);
    if (mode.bombs) {
        loser.costEndurance(float(int(loser.maxEndurance * settings.bombEnduranceFactor)), true);
    }
    if (mode.opponentEmotes) showEmote(won);

    const bool setWon = isSetWon(points, others, settings.length.points);
    playEffect(!won ? "Crowd-Boo" : setWon || player->lastHitWasSmash ? "Crowd-Cheering" : "crowd_score");
    gameUI->setScore(playerPoints, opponentPoints);
    if (setWon) return setOver(won);
    startRoundWithPlayer(winner, untilServe);
}

// The opponent comments on some of the rallies.
void GameLayer::showEmote(bool playerWon) {
    using Emote = ExpressionType;
    static constexpr Emote sad[] = {Emote::Anger, Emote::Cry, Emote::Fabulous};
    static constexpr Emote happy[] = {Emote::Proud, Emote::Despise, Emote::PickNose};
    if (emotesShown >= mostEmotes || std::rand() % 10 > 2) return;
    ++emotesShown;
    const Emote* const emotes = playerWon ? sad : happy;
    gameUI->showEmote(emotes[std::rand() % 3]);
}

// Whoever is excited already stays so, unless the match is over.
void GameLayer::showCrowds(bool cheer, bool hold, bool force) {
    if (!crowd || (!force && crowd->getCurAnimation() != "Quiet_Loop")) return;
    const char* const loop = cheer ? "Cheers_Loop" : "Boo_Loop";
    crowd->play(cheer ? "Transition1" : "Transition3");
    crowd->pushFrames(loop, hold);
    if (hold) return;
    crowd->pushFrames(cheer ? "Transition2" : "Transition4", false);
    crowd->pushFrames("Quiet_Loop", true);
}

// ---- The set

void GameLayer::setOver(bool playerWon) {
    ++(playerWon ? playerSets : opponentSets);
    ++setNumber;
    if (settings.matchesPlayed == 0) {
        const std::string round = std::to_string(playerSets + opponentSets) + "_" + std::to_string(playerSets);
        ADSdk::getInstance()->trackEvent("first_match", {{"round", round}});
    }
    if (isMatchOver(playerSets, opponentSets, settings.length.sets)) return matchOver(playerWon);

    (playerWon ? player : opponent)->pushNextAction(ActType::ShowOff);
    frameActs.pushFrameAct(untilBanner, &GameLayer::restartRoundTake);
    frameActs.pushFrameAct(untilServe, &GameLayer::startSet);
}

void GameLayer::startSet() { startRoundWithPlayer(setNumber % 2 ? *player : *opponent, untilServe); }

// ---- The match

void GameLayer::matchOver(bool playerWon) {
    gameUI->setSetsScore();
    gameUI->pauseLocked = true;
    showCrowds(playerWon, true, true);
    player->pushNextAction(playerWon ? ActType::ShowWin : ActType::ShowLose);

    const bool offersRetry = !playerWon && mode.offersRetry && tries == 1;
    runAction(act::sequence({act::delay(untilResult), act::call([=, this] {
                                 if (offersRetry) return gameUI->addTryAgainLayer(tries);
                                 delayShowGameOver(playerWon, false);
                             })}));
}

void GameLayer::delayShowGameOver(bool win, bool quit) {
    if (std::exchange(settled, true)) return;
    if (quit) stopAllActions();
    gameUI->pauseLocked = true;
    unscheduleUpdate();
    if (!hasMachine()) playEffect(win ? "victoryver5" : "losemix");
    ADSdk::getInstance()->setLevel(countUp("roundsTotal"));
    countUp("dailyGameCnt");
    if (mode.settle) mode.settle({win, quit, playerSets, opponentSets, coins});
    gameUI->showResult(win);
}

// ---- Another try at the last set

void GameLayer::boosterRestartRound() {
    const float bonus = 0.1f * float(tries + 1);
    player->speedBonus = bonus;
    player->maxEndurance = (1 + bonus) * float(player->record->getPropertyInt(PROPERTY_ENDURANCE));
    player->refreshStateBar();
    player->avatar->displayAnimation(GameAnimationType::Taunt, false);

    const RefPtr<LoadEffect> medicine = LoadEffect::createAnimate("ANM_medicine_2.csb");
    medicine->setScale(0.4f);
    medicine->setPosition({player->getPosition().x + 20, 390});
    medicine->playLoop("Reward");
    medicine->runAction(act::sequence({act::delay(2), act::removeSelf()}));
    gameUI->addChild(medicine);
    runAction(act::sequence({act::delay(2), act::call([this] { retryLastSet(); })}));
}

void GameLayer::retryLastSet() {
    strategies.setRetryAIStrategy();
    ++tries;
    gameUI->pauseLocked = false;
    --opponentSets;
    --setNumber;
    player->pushNextAction(ActType::Stop);
    opponent->pushNextAction(ActType::Stop);
    frameActs.pushFrameAct(untilServe, &GameLayer::resumeLastSet);
}

void GameLayer::resumeLastSet() {
    gameUI->setsAnimation(setNumber);
    opponentPoints -= 2;
    gameUI->setScore(playerPoints, opponentPoints);
    startSet();
}
