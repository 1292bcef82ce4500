/*
 * Alternates piglets to smash with bombs to strike back, and pays out the coins won. Each shot
 * reaches shoot() through MachineLayer::serveBall(), and its outcome, a hit or a landing on the
 * player's side, asks the robot for the next one. The clock and the third fault both lead to
 * endRun(), which freezes the layer. After a first loss settle() offers retryGoldPig(), which goes
 * on with the same coins and remaining time.
 */
#include "match/GoldPigLayer.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "NetSystem/host/ADSdk.h"
#include "core/Session.h"
#include "core/SoundControl.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"
#include "match/CourtView.h"
#include "match/GameOverLayer.h"
#include "match/MatchEffects.h"
#include "match/hud/GoldPigUI.h"
#include "simulation/avatar/BirdieNode.h"
#include "simulation/control/PlayerControlFactory.h"
#include "simulation/control/Robot.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr int maxFaults = 3;
constexpr int doublingCombo = 6;  // combo length from which hits count double
constexpr int bombBonus = 200;
constexpr int lastSeconds = 5;  // shown as a countdown
constexpr float firstShotDelay = 6, resultDelay = 3.5f, resumeDelay = 2;
constexpr Vec2 offScreen = {-100, -100};
constexpr const char* clockKey = "second";

// The shots of all runs in this session: they get faster, and every third one is a bomb.
struct PigShots {
    int count = 0;
};

// Integer division: 149 gives 2, and anything below 50 gives 0.
int pigWorth() { return ResourceItemDataFactory::getRandCoin() / 50; }

// Position for texts: right of the shuttle, so that they don't cover the player.
Vec2 getTextPosition(Vec2 birdie) { return {birdie.x + 110, std::min(birdie.y + 50, 480.0f)}; }

}  // namespace

// ---- Building

bool GoldPigLayer::init() {
    if (!MachineLayer::init()) return false;
    panel->setLeftSeconds(secondsLeft);
    startClock();
    return true;
}

void GoldPigLayer::createPlayers() {
    placeMachine(PlayerControlFactory::getPlayerControl(PlayerControlType::GoldPig, LeftSide,
                                                        Global::In().playerCharacter, *this));
    // The robot stays in the scene unseen: it is still asked for the shots, and its position gives
    // the muzzle and the pig's place.
    robot->setVisible(false);
    pig = Sprite::create("SmashMode/Pig.png");
    pig->setAnchorPoint({0.5f, 0});
    pig->setPosition({robot->getPosition().x, 160});
    courtView->getField().addChild(pig, CourtView::Players);
    // A second shuttle beside the court's own, because a returned bomb may still be flying when
    // the next piglet is shot.
    bomb = courtView->createBirdie();
    bomb->setBirdieType(BirdieType::Bomb);
}

RefPtr<GameUI> GoldPigLayer::createUI() {
    const RefPtr<GoldPigUI> hud = GoldPigUI::create(mode.hud);
    panel = hud;
    return hud;
}

void GoldPigLayer::beginMatch() { startMachine(firstShotDelay); }

// Removes the bomb, because its fuse sound would outlast the scene.
void GoldPigLayer::onExit() {
    removeBomb();
    MachineLayer::onExit();
}

// ---- Shots

void GoldPigLayer::shoot(Vec2 muzzle) {
    const int shot = ++ofSession<PigShots>().count;
    // The divisor falls in whole numbers, which lengthens the step: 75 for shots 1 to 3, 74 for
    // shot 4, 71 for shot 11, and 40 from shot 89 on.
    const float step = 1 / float(std::max(75 - 4 * (shot - 1) / 10, 40));
    if (shot % 3 == 0) return shootBomb(muzzle, step + 0.002f);
    engine.setTraceType(birdieId, true);
    engine.applyHit(birdieId, {float(std::rand() % 40 - 100), 65}, muzzle, step);
    BirdieNode& piglet = courtView->getBirdie();
    piglet.setBirdieType(BirdieType::Pig);
    piglet.setTrailType(TrailType::Perfect);
    // Set for each piglet, since the node is reused. The combo counts the hits so far, so the
    // piglet after the sixth hit is the first large one.
    piglet.setScale(pigCombo >= doublingCombo ? 1.5f : 1);
    showBestHitPoint(true);
}

void GoldPigLayer::shootBomb(Vec2 muzzle, float step) {
    // serveBall has just put the shuttle at the muzzle; it is taken away again, so that only the
    // bomb flies.
    birdie = offScreen;
    endFlight();
    launchBomb(muzzle, -1, l_lowHit2_easy, float(300 + std::rand() % 220), step);
    fuseSound = SoundControl::sharedCenter()->myPlayEffect("goldPig/bombFire", true);
}

// ---- Piglets

void GoldPigLayer::hitPig() {
    // Only the first contact counts: the state leaves InPlay below and returns to it with the next
    // serveBall.
    if (rallyState != RallyState::InPlay) return;
    const Vec2 at = std::exchange(birdie, offScreen);
    endFlight();
    rallyState = RallyState::Waiting;
    setHitter(nullptr);
    courtView->getBirdie().setTrailType(TrailType::None);
    MatchEffects::play(courtView->getField(), "VFX_Hits.csb", "BigSmash", at);
    playEffect("HitM");
    playEffect("coin");

    // Equality, not >=, switches the mode on just once per streak; addFault switches it off.
    if (++pigCombo == doublingCombo) panel->setComboMode(true);
    panel->showCombo(pigCombo, getTextPosition(at) - Vec2{0, 50});
    earn(getPigCoins(pigWorth(), pigCombo), getTextPosition(at));
    const auto aroundPig = [at](int coin) {
        return Vec2{at.x + (coin % 2 ? 50 : -50) - float(std::rand() % 150), 180 + float(std::rand() % 50)};
    };
    scatterCoins(10, at, aroundPig, 500);
    robot->shoot(false);
}

void GoldPigLayer::BeginContact(bool hard) {
    // The landing is shown first, while birdie still holds the place. addFault then asks for the
    // next shot or ends the run.
    courtView->showLanding(birdie, hard);
    endFlight();
    birdie = offScreen;
    addFault();
}

// ---- Bombs

Vec2 GoldPigLayer::getBombPosition() const { return bomb->getPosition(); }

// Returns the bomb to the pig.
void GoldPigLayer::hitBomb() {
    playEffect("HitM");
    launchBomb(bomb->getPosition(), 1, l_middleSmash, float(200 + std::rand() % 50), 0.025f);
    robot->shoot(false);
}

// Only the x of the impulse is mirrored: -1 sends the bomb to the player, 1 back to the pig. The
// flight is computed in advance as points, which moveBomb steps through.
void GoldPigLayer::launchBomb(Vec2 from, int direction, HitLineType line, float distance, float step) {
    int column;
    const Vec2 impulse = impulses.getBox2dWorldParam(from, distance, line, column).impulse;
    bomb->setPosition(from);
    bomb->setVisible(true);
    bomb->setTrailType(TrailType::Fire);
    bomb->startFlight(engine.tryHit({impulse.x * float(direction), impulse.y}, from, step).points);
}

// After the end of a run, a player in mid-air still lands.
void GoldPigLayer::update(float seconds) {
    MachineLayer::update(seconds);
    if (!frozen) return;
    if (player->isBusy()) {
        player->runFrameActs();
        player->update();
    }
    showFrame();
}

void GoldPigLayer::showFrame() {
    MachineLayer::showFrame();
    moveBomb();
}

void GoldPigLayer::moveBomb() {
    const TracePoint* const point = bomb->advanceFlight();
    if (point && point->contact) explodeBomb({point->x, point->y});
}

void GoldPigLayer::explodeBomb(Vec2 at) {
    removeBomb();
    courtView->getField().addChild(MatchEffects::bombAni(at, 2), CourtView::Effects);
    playEffect("goldPig/bomb");
    // The player's half, including the centre line, costs a fault; addFault also sees to the next
    // shot.
    if (at.x <= courtCentre()) return addFault();

    // No new shot here: hitBomb has already triggered it.
    const Vec2 top = pig->getPosition() + Vec2{0, pig->getContentSize().height};
    const auto aroundBomb = [at](int coin) {
        const float offset = float(std::rand() % 200);
        return Vec2{at.x + (coin % 2 ? offset : -offset), float(110 + std::rand() % 60)};
    };
    scatterCoins(60, top, aroundBomb, 200);
    pig->runAction(act::jumpBy(0.25f, {}, 50));
    coins += bombBonus;
    panel->setCoinNum(coins);
    // Multiplied before dividing: a worth of 3 gives 7, so with the bonus this bomb brings 207
    // coins.
    earn(pigWorth() * 5 / 2, top);
}

// Also called with no bomb in flight, for instance by onExit. The sound's id is swapped for 0, so
// that it is used only once.
void GoldPigLayer::removeBomb() {
    bomb->startFlight({});
    bomb->setTrailType(TrailType::None);
    bomb->setVisible(false);
    bomb->setPosition(offScreen);
    SoundControl::sharedCenter()->myStopEffect(std::exchange(fuseSound, 0));
}

// ---- Coins

void GoldPigLayer::earn(int gain, Vec2 at) {
    coins += gain;
    panel->showGain(gain, coins, at);
}

void GoldPigLayer::scatterCoins(int count, Vec2 from, const std::function<Vec2(int)>& landing, float speed) {
    for (int i = 0; i < count; ++i) {
        const RefPtr<LoadEffect> coin = LoadEffect::createAnimate("ANM_Coin Flip.csb");
        coin->playLoop("play");
        coin->setScale(0.3f);
        coin->setRotation(float(std::rand() % 180));
        coin->setPosition(from);
        courtView->getField().addChild(coin, CourtView::Players);
        const float height = float(150 + std::rand() % 150);
        // A higher jump takes longer: at speed 500, a height of 150 lasts 0.6 seconds. The coin
        // then lies for 3 seconds before it fades.
        coin->runAction(act::sequence({act::jumpTo(height / speed + 0.3f, landing(i), height), act::rotateTo(0.02f, 90),
                                       act::delay(3), act::fadeOut(0.3f), act::removeSelf()}));
    }
}

// ---- The run

void GoldPigLayer::startClock() {
    schedule([this](float) { countSecond(); }, clockKey, 1);
}

void GoldPigLayer::countSecond() {
    if (!canPlay()) return;
    panel->setLeftSeconds(--secondsLeft);
    if (secondsLeft == 0) return endRun(true);
    if (secondsLeft <= lastSeconds) panel->countDown(secondsLeft);
}

void GoldPigLayer::addFault() {
    pigCombo = 0;
    panel->setComboMode(false);
    panel->setFaultTimes(++faults);
    faults < maxFaults ? robot->shoot(false) : endRun(false);
}

void GoldPigLayer::endRun(bool won) {
    unschedule(clockKey);
    // Frames are still shown after the freeze, so a bomb left in flight could explode and count
    // once more.
    removeBomb();
    endFlight();
    birdie = offScreen;
    rallyState = RallyState::Landed;
    // Makes serveBall ignore a shot that the robot was already asked for.
    frozen = true;
    gameUI->gameOver();
    panel->showEnd(won);
    endMatch(won, false);
    after(resultDelay, [=, this] { delayShowGameOver(won, false); });
}

// Lists all coins of the run; after a retry, only the new ones are paid.
void GoldPigLayer::settle(bool win, GameOverLayer& screen) {
    // The result is final after a win or a second run; only a first loss offers another try, and
    // it is not tracked yet.
    if (win || goldPigRetried) {
        ADSdk::getInstance()->trackGameEvent("gold_pig_mode", {{"count", 1}, {win ? "win" : "lose", 1}});
    } else {
        screen.onRetry = ifAlive(this, [this] { retryGoldPig(); });
    }
    screen.rewards.push_back(ResourceItemDataFactory::createModel_coins(coins));
    if (coins == 0) return;
    // The total is captured now, as coins may grow in a retry. With 300 paid and 450 at the end,
    // the second settlement adds 150.
    const auto onPaid = ifAlive(this, [this, paid = coins](bool succeeded, bool) {
        if (succeeded) paidCoins = paid;
    });
    GameDataBaseManager::getInstance()->addCoin_network(coins - paidCoins, "GoldPig", onPaid);
}

// ---- Another try

void GoldPigLayer::retryGoldPig() {
    goldPigRetried = true;
    gameUI->hideUI();  // toggles: the HUD is visible again
    // Coins and seconds stay as they were; the combo is already 0 from the last fault.
    faults = 0;
    panel->setFaultTimes(0);
    countDownToRetry(3);
}

void GoldPigLayer::countDownToRetry(int seconds) {
    // Shows 3, 2, 1 and 0, a second each, so the run resumes after four seconds.
    if (seconds < 0) return resumeGoldPig();
    panel->countDown(seconds);
    after(1, [=, this] { countDownToRetry(seconds - 1); });
}

// The first shot comes together with the clock.
void GoldPigLayer::resumeGoldPig() {
    panel->resumeRun();
    result = nullptr;
    frozen = false;
    gameUI->gameStart();
    scheduleUpdate();
    after(resumeDelay, [this] {
        startClock();
        robot->shoot(false);
    });
}
