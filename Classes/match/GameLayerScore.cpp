// The score of rally, set and match, with the reactions of crowd and players.

#include <cstdlib>
#include <utility>

#include "NetSystem/host/ADSdk.h"
#include "engine/tree/Actions.h"
#include "kit/KeyValueStore.h"
#include "match/CourtView.h"
#include "match/GameLayer.h"
#include "match/GameOverLayer.h"
#include "match/hud/GameUI.h"
#include "match/hud/TryAgainLayer.h"
#include "ui/base/LoadEffect.h"

namespace {

// Frames from the end of a rally to the next serve, and from the end of a set to the next banner.
constexpr int serveDelay = 150, bannerDelay = 90;
constexpr float resultDelay = 2;  // seconds
// Limit for showEmote, counted in emotesShown.
constexpr int maxEmotes = 4;
constexpr int aboveHud = 99;

// Stores the raised count before returning it, so the caller gets the value that includes this
// call.
int countUp(const std::string& key) {
    const int count = KeyValueStore::getInt(key) + 1;
    KeyValueStore::set(key, count);
    return count;
}

}  // namespace

// ---- The rally

void GameLayer::BeginContact(bool hard) {
    // Handles a shuttle's landing. The landing is judged from the shuttle's position first, then
    // scored, which clears the trace and leads to the next serve or the end of the set.
    courtView->showLanding(birdie, hard);
    gameUI->setSmashEnabled(false);
    const Landing landing = judgeLanding(birdie.x, getContentSize().width);
    if (landing.out) gameUI->outAnimation();
    scoreCompute(landing);
    if (frozen) freeze(true);  // frozen in this very step: hides the new announcements as well
}

void GameLayer::scoreCompute(Landing landing) {
    clearTrace();
    const bool won = landing.leftWins;
    PlayerControl& winner = won ? *player : *opponent;
    PlayerControl& loser = opponentOf(winner);
    // A reference, so that raising it changes the member. The other side's points are only read
    // and can be a copy.
    int& points = won ? playerPoints : opponentPoints;
    const int others = won ? opponentPoints : playerPoints;
    ++points;
    player->afterSocred(winner.side);
    opponent->afterSocred(winner.side);
    // The cost is cut to a whole number: a maximum of 150 with a factor of 0.25 costs 37.
    if (mode.bombs) loser.costEndurance(float(int(loser.maxEndurance * settings.bombEnduranceFactor)), true);
    if (mode.opponentEmotes) showEmote(won);

    const bool setWon = isSetWon(points, others, settings.length.points);
    courtView->showPoint(won, setWon || player->lastHitWasAnySmash);
    // Must come before setOver, which raises the set counts that the stake is worked out from.
    showScore();
    // A won set plans its own next serve, so the serve for the next rally must not be started as
    // well.
    if (setWon) return setOver(won);
    startRoundWithPlayer(winner, serveDelay);
}

// Also announces a game point or match point.
void GameLayer::showScore() {
    const Score points = {playerPoints, opponentPoints};
    gameUI->setScore(points);
    const Stake stake = getStake(points, getSets(), settings.length);
    if (stake != Stake::Point) gameUI->pointsAnimation(points, stake);
}

// The opponent sends an emote after some rallies.
void GameLayer::showEmote(bool playerWon) {
    using Emote = ExpressionType;
    static constexpr Emote sad[] = {Emote::Anger, Emote::Cry, Emote::Fabulous};
    static constexpr Emote happy[] = {Emote::Proud, Emote::Despise, Emote::PickNose};
    // Three of ten rallies pass, those with a remainder of 0, 1 or 2, until the limit is reached.
    if (emotesShown >= maxEmotes || std::rand() % 10 > 2) return;
    ++emotesShown;
    const Emote* const emotes = playerWon ? sad : happy;
    // Both lists must keep three entries for this index to fit.
    gameUI->showEmote(emotes[std::rand() % 3]);
}

// ---- The set

void GameLayer::setOver(bool playerWon) {
    ++(playerWon ? playerSets : opponentSets);
    // Raised along with the sets won. retryLastSet takes both back.
    ++setNumber;
    if (settings.matchesPlayed == 0) {
        // Sets played, then sets won by the player: "3_2" after the third set when two of them
        // were won.
        const std::string round = std::to_string(playerSets + opponentSets) + "_" + std::to_string(playerSets);
        ADSdk::getInstance()->trackGameEvent("first_match", {{"round", round}});
    }
    // After the last set neither the banner nor another set may be queued, so this leaves before
    // the frame actions below.
    if (isMatchOver(playerSets, opponentSets, settings.length.sets)) return matchOver(playerWon);

    gameUI->pauseLocked = true;
    (playerWon ? player : opponent)->pushNextAction(ActType::ShowOff);
    frameActs.pushFrameAct(bannerDelay, &GameLayer::restartRoundTake);
    frameActs.pushFrameAct(serveDelay, &GameLayer::startSet);
}

// The first serve alternates: odd set numbers give it to the player, even ones to the opponent. A
// repeated set has its old number back and so the same server.
void GameLayer::startSet() { startRoundWithPlayer(setNumber % 2 ? *player : *opponent, serveDelay); }

// ---- The match

void GameLayer::matchOver(bool playerWon) {
    gameUI->setSetsScore(getSets());
    gameUI->gameOver();
    courtView->showCrowds(playerWon, true, true);
    player->pushNextAction(playerWon ? ActType::ShowWin : ActType::ShowLose);
    // Scheduled on the court view, which pauses while a hint is open.
    if (!playerWon && mode.offersRetry && tries == 1) return courtView->after(resultDelay, [this] { offerRetry(); });
    // Settles the rewards right away. The call of endMatch in delayShowGameOver then finds the
    // result and does nothing. When a retry is offered, this is skipped, because the match may
    // still go on.
    endMatch(playerWon, false);  // the player may close the game before the result shows
    courtView->after(resultDelay, [=, this] { delayShowGameOver(playerWon, false); });
}

void GameLayer::endMatch(bool win, bool quit) {
    // Counts and settles a match once. The result keeps the win and quit of the first call,
    // whatever later calls pass.
    if (result) return;
    ADSdk::getInstance()->setLevel(countUp("roundsTotal"));
    countUp("dailyGameCnt");
    result = GameOverLayer::create(win);
    result->sets = getSets();
    result->quit = quit;
    // Comes last, as the mode's settle function receives the screen and may read its sets and
    // quit.
    result->settle("delayShowGameOver", [=, this] { settle(win, *result); });
}

// Can be reached with or without an earlier endMatch: a declined retry arrives here unsettled. A
// result already on screen is left alone.
void GameLayer::delayShowGameOver(bool win, bool quit) {
    endMatch(win, quit);
    if (result->getParent()) return;
    if (quit) stopAllActions();
    player->clearServeCount();
    gameUI->gameOver();
    unscheduleUpdate();
    if (opponent) playEffect(win ? "victoryver5" : "losemix");
    gameUI->showResult(result);
}

void GameLayer::settle(bool win, GameOverLayer& screen) {
    // Modes without a settle function grant nothing, but the result still goes through its batch.
    if (mode.settle) mode.settle(win, screen);
}

// ---- Another try at the last set

void GameLayer::offerRetry() {
    const auto decided =
        ifAlive(this, [this](bool again) { again ? boosterRestartRound() : delayShowGameOver(false, false); });
    addChild(TryAgainLayer::create(tries, decided), aboveHud);
}

void GameLayer::boosterRestartRound() {
    // With tries at 1 the bonus is 0.2, so an endurance of 100 in the record becomes 120. It is
    // worked out from the record and not from the current maximum, so bonuses do not pile up.
    const float bonus = 0.1f * float(tries + 1);
    player->speedBonus = bonus;
    player->maxEndurance = (1 + bonus) * float(player->record->getPropertyInt(PROPERTY_ENDURANCE));
    player->refreshStateBar();
    // A negative cost gives endurance back. It needs the new maximum set above to fill the longer
    // bar.
    player->costEndurance(-player->maxEndurance, false);
    player->avatar->displayAnimation(GameAnimationType::Taunt, false);
    courtView->calmCrowds();

    const RefPtr<LoadEffect> medicine = LoadEffect::createAnimate("ANM_medicine_2.csb");
    medicine->setScale(0.4f);
    medicine->setPosition({player->getPosition().x + 20, 390});
    medicine->playLoop("Reward");
    medicine->runAction(act::sequence({act::delay(2), act::removeSelf()}));
    gameUI->addChild(medicine);
    after(2, [this] { retryLastSet(); });
}

// Takes back what setOver counted for the lost set. Raising tries makes matchOver accept a second
// defeat without another offer.
void GameLayer::retryLastSet() {
    strategies.setRetryAIStrategy();
    ++tries;
    --opponentSets;
    --setNumber;
    player->pushNextAction(ActType::Stop);
    opponent->pushNextAction(ActType::Stop);
    frameActs.pushFrameAct(serveDelay, &GameLayer::resumeLastSet);
}

void GameLayer::resumeLastSet() {
    gameUI->gameStart();
    gameUI->setsAnimation(setNumber, getSets(), settings.length);
    // The points of the lost set still stand, so a set lost 3:5 goes on at 3:3. This comes before
    // showScore, which displays them and works out the stake.
    opponentPoints -= 2;
    showScore();
    startSet();
}
