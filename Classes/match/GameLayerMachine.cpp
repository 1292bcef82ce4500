// Matches without an opponent: the serving machine of the training court, and the gold pig that stands in its place.

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "core/GameDataBaseManager.h"
#include "core/SoundControl.h"
#include "engine/draw/DrawNode.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "engine/ui/Text.h"
#include "match/GameLayer.h"
#include "match/MatchEffects.h"
#include "match/hud/GameUI.h"
#include "simulation/avatar/BirdieNode.h"
#include "simulation/control/Robot.h"
#include "ui/base/LoadEffect.h"

namespace {

// Offset from the robot's position. Shuttles and bombs both start at this point.
constexpr Vec2 muzzle = {-26, 80};
// The third fault is the last: addFault and explodeBomb then no longer ask the robot for a shot.
constexpr int mostFaults = 3;
constexpr int comboFrom = 6;  // hits in a row, from which on they count double
constexpr int floorCoins = 60, floorReward = 200;
// Parking place for a shuttle or bomb that is out of play.
constexpr Vec2 offScreen = {-100, -100};

constexpr const char* digits = "ResourcesV300/font/BUILT TITLING SB.TTF";
constexpr Color3B gold = {255, 186, 0};

// They go on from match to match: the pig gets faster, and every third shot is a bomb.
int pigShots = 0, bombCounter = 1;

// What a pig is worth in the player's league.
int pigWorth(int leagueLevel) {
    // The division is by whole numbers: a coin value of 180 makes a pig worth 3, and one below 50
    // makes it worth 0.
    return GameDataBaseManager::getInstance()
               ->getQuery("SELECT coin FROM RandCoinDiamond WHERE rankLvl = ?", {leagueLevel})
               .getInt("coin") /
           50;
}

RefPtr<ui::Text> createNumber(const std::string& text, float size) {
    const RefPtr<ui::Text> label = ui::Text::create(text, digits, size);
    label->setColor(gold);
    label->setOutline(4, TextStyle().outlineColour);
    return label;
}

}  // namespace

// ---- Shots

void GameLayer::serveBall() {
    // A shot that comes due while the match is frozen is dropped, not put off. resumeGoldPig
    // therefore has to ask the robot for a new one.
    if (frozen) return;
    // Set before the serve methods run, because they use birdie as the start of the flight.
    birdie = robot->getPosition() + muzzle;
    birdieNode->setPosition(birdie);  // the trail starts here, not where the last shuttle lay
    mainCursor = 0;
    rallyState = RallyState::InPlay;
    setHitter(player);
    playEffect("Hitair");
    pig ? servePig() : serveTraining();
    drawTrace();
}

void GameLayer::serveTraining() {
    float distance = 200 + 300 * random.getRandO_1(0);
    const Vec2 impulse = getImpulseAndSetWorld(RightSide, distance, l_lowHit1_hard);
    engine.applyHit(mainTrace, impulse, birdie, 1 / 65.0f);
    birdieNode->setTrailType(TrailType::Plain);
}

void GameLayer::servePig() {
    // The divisor starts at 75 and falls by 4 for every 10 shots: after 3 shots it is 75 - 12 / 10
    // = 74, after 88 it reaches the floor of 40. Bombs count as shots too, since the counter rises
    // before the choice below.
    const float step = 1 / float(std::max(75 - 4 * pigShots++ / 10, 40));
    // The counter starts at 1, so shots 3, 6, 9 and so on are bombs. They fly with a slightly
    // larger step than a pig would at this stage.
    if (bombCounter++ % 3 == 0) return shootBomb(step + 0.002f);
    engine.setTraceType(mainTrace, true);
    // The sideways impulse lies between -100 and -61, always towards the left. The upward one is
    // fixed.
    engine.applyHit(mainTrace, {float(std::rand() % 40 - 100), 65}, birdie, step);
    birdieNode->setBirdieType(BirdieType::Pig);
    birdieNode->setTrailType(TrailType::Perfect);
    birdieNode->setScale(pigCombo >= comboFrom ? 1.5f : 1);
    showBestHitPoint(true);
}

void GameLayer::shootBomb(float step) {
    // A bomb replaces the shuttle of this shot. The shuttle leaves the court and its trace is
    // emptied, so that only the bomb has a path to follow.
    birdie = offScreen;
    engine.traces.at(mainTrace).points.clear();
    flyBomb(robot->getPosition() + muzzle, -1, l_lowHit2_easy, float(300 + std::rand() % 220), step);
    // The handle is kept because explodeBomb has to stop this sound.
    fuseSound = SoundControl::sharedCenter()->myPlayEffect("goldPig/bombFire", true);
}

// The table gives an impulse for the line and distance, and direction mirrors its sideways part:
// -1 sends the bomb to the player, 1 back to the machine. Resetting the cursor starts the new path
// at its first point, also when a returned bomb is still in the middle of the old one.
void GameLayer::flyBomb(Vec2 from, int direction, HitLineType line, float distance, float step) {
    int column;
    const Vec2 impulse = impulses.getBox2dWorldParam(from, distance, line, column).impulse;
    engine.applyHit(bomb.trace, {impulse.x * float(direction), impulse.y}, from, step);
    bomb.cursor = 0;
}

// ---- The pig

void GameLayer::hitPig() {
    // One shot can pay only once: the state turns to Waiting below and returns to InPlay with the
    // next serve.
    if (rallyState != RallyState::InPlay) return;
    engine.traces.at(mainTrace).points.clear();
    bestHitPoint.reset();
    if (helpLine) helpLine->clear();

    ++pigCombo;
    if (pigCombo == comboFrom) gameUI->setComboMode(true);
    const int gain = getPigCoins(pigWorth(settings.leagueLevel), pigCombo);
    // Added before showGain, whose label later writes the total from coins to the counter.
    coins += gain;
    showCombo();
    showGain(gain, besideBirdie());
    coinEffect(birdie);
    MatchEffects::play(*worldLayer, "VFX_Hits.csb", "BigSmash", birdie);
    playEffect("HitM");
    playEffect("coin");

    birdieNode->setTrailType(TrailType::None);
    // Only now, since the effects and labels above are placed by the shuttle's position.
    birdie = offScreen;
    rallyState = RallyState::Waiting;
    setHitter(nullptr);
    robot->shoot(false);
}

// Breaks the combo, which also brings the next pig back to normal size, and asks for another shot
// unless this was the last fault allowed.
void GameLayer::addFault() {
    pigCombo = 0;
    birdie = offScreen;
    gameUI->setComboMode(false);
    gameUI->setFaultTimes(++faults);
    if (faults < mostFaults) robot->shoot(false);
}

// Takes up a stopped game with a clean fault count, while coins stay as they are. The frozen flag
// must be cleared before the robot shoots, or serveBall would ignore the shot.
void GameLayer::resumeGoldPig() {
    faults = 0;
    settled = frozen = false;
    gameUI->pauseLocked = false;
    scheduleUpdate();
    robot->runAction(act::sequence({act::delay(2), act::call([this] { robot->shoot(false); })}));
}

// ---- Bombs

Vec2 GameLayer::getBombPosition() const { return bomb.node->getPosition(); }

// Back to where it came from.
void GameLayer::hitBomb() {
    playEffect("HitM");
    flyBomb(bomb.node->getPosition(), 1, l_middleSmash, float(200 + std::rand() % 50), 0.025f);
    // The next shot is requested here and not at the landing, so explodeBomb must not request
    // another for a returned bomb.
    robot->shoot(false);
}

// Moves the bomb along its trace up to and including the contact point, where it explodes. An
// empty trace or a cursor past that point means that no bomb is in flight, and the node is parked
// off screen.
void GameLayer::moveBomb() {
    const Trace& trace = engine.traces.at(bomb.trace);
    const bool flies = bomb.cursor <= trace.contactIndex && !trace.points.empty();
    bomb.node->setVisible(flies);
    if (!flies) return bomb.node->setPosition(offScreen);
    // Read before showPoint gets the bomb, so that it refers to the point about to be shown.
    const bool lands = bomb.cursor == trace.contactIndex;
    showPoint(bomb);
    if (lands) explodeBomb();
}

void GameLayer::explodeBomb() {
    const Vec2 at = bomb.node->getPosition();
    bomb.node->setVisible(false);
    worldLayer->addChild(MatchEffects::bombAni(at, 2), 2);
    // The handle is set to 0 in the same step, so the stopped sound is not kept for a later
    // explosion.
    SoundControl::sharedCenter()->myStopEffect(std::exchange(fuseSound, 0));
    playEffect("goldPig/bomb");
    // Landing exactly on the centre counts as the player's side and costs a fault.
    if (at.x > courtCentre()) return coinEffectOnFloor(at.x);  // the next shot came when the bomb was returned
    gameUI->setFaultTimes(++faults);
    if (faults < mostFaults) robot->shoot(false);
}

// ---- Coins

RefPtr<Node> GameLayer::createCoin(Vec2 at) {
    const RefPtr<LoadEffect> coin = LoadEffect::createAnimate("ANM_Coin Flip.csb");
    coin->playLoop("play");
    coin->setScale(0.3f);
    coin->setRotation(float(std::rand() % 180));
    coin->setPosition(at);
    worldLayer->addChild(coin, 3);
    return coin;
}

// Some fly to the left, some to the right.
void GameLayer::coinEffect(Vec2 at) {
    for (int i = 0; i < 10; ++i) {
        const float side = i % 2 ? 1 : -1;
        // The random part only pulls to the left. From x = 400, even coins land between 201 and
        // 350, odd ones between 301 and 450.
        const Vec2 ground = {at.x + side * 50 - float(std::rand() % 150), 180 + 50 * random.getRandO_1(0)};
        const float height = float(std::rand() % 200 + 150);
        createCoin(at)->runAction(
            act::sequence({act::jumpTo((at.y - PlayerGround + height) / 500, ground, height), act::rotateTo(0.02f, 90),
                           act::delay(3), act::fadeOut(0.3f), act::removeSelf()}));
    }
}

// Reward for a bomb that lands on the machine's side: coins spring from the top of the pig and
// spread up to 199 to either side of the landing point.
void GameLayer::coinEffectOnFloor(float landingX) {
    const Vec2 top = pig->getPosition() + Vec2{0, pig->getContentSize().height};
    for (int i = 0; i < floorCoins; ++i) {
        const float way = float(std::rand() % 200);
        const Vec2 ground = {landingX + (i % 2 ? way : -way), float(110 + std::rand() % 60)};
        const float height = float(std::rand() % 50 + 150);
        createCoin(top)->runAction(
            act::sequence({act::delay(0.3f), act::jumpTo(height / 200, ground, height), act::rotateTo(0.02f, 90),
                           act::delay(3), act::fadeOut(0.3f), act::removeSelf()}));
    }
    pig->runAction(act::jumpBy(0.25f, {}, 50));

    // The fixed reward shows on the counter at once. The bonus is added after that, so the counter
    // gets it when the label of showGain arrives.
    coins += floorReward;
    gameUI->setCoinNum(coins);
    // Multiplied before dividing to lose less in rounding: a worth of 3 gives 15 / 2 = 7.
    const int bonus = pigWorth(settings.leagueLevel) * 5 / 2;
    coins += bonus;
    showGain(bonus, top);
}

void GameLayer::showCombo() {
    const RefPtr<ui::Text> label = createNumber("combo", 30), count = createNumber("x" + std::to_string(pigCombo), 40);
    count->setAnchorPoint({0, 0});
    count->setPosition({label->getContentSize().width + 10, -5});
    // As a child of the word, the count shrinks and disappears together with it.
    label->addChild(count);
    label->setPosition(besideBirdie() - Vec2{0, 50});
    label->setScale(3);
    label->runAction(
        act::sequence({act::scaleTo(0.1f, 0.9f), act::scaleTo(0.05f, 1), act::delay(0.6f), act::removeSelf()}));
    gameUI->addChild(label);
}

// It flies to the counter, which knows of it only then.
void GameLayer::showGain(int gain, Vec2 at) {
    const RefPtr<ui::Text> label = createNumber("+" + std::to_string(gain), 40);
    const RefPtr<Sprite> coin = Sprite::create("Riruvudur/ShareRes/res/IconCoin.png");
    coin->setScale(0.6f);
    coin->setPosition({label->getContentSize().width + 30, label->getContentSize().height / 2});
    label->addChild(coin);
    label->setPosition(at);
    gameUI->addChild(label);
    // The flight time grows with the distance, so the speed is the same from anywhere: 250 away
    // takes half a second. The counter is set to the total at arrival, so labels in flight
    // together cannot overwrite it with an older sum.
    const Vec2 counter = gameUI->getCoinPlace();
    label->runAction(
        act::sequence({act::moveBy(0.3f, {0, 50}), act::delay(0.2f),
                       act::easeSineOut(act::moveTo(at.distance(counter) / 500, counter)),
                       act::call([this] { gameUI->setCoinNum(coins); }), act::fadeOut(0.2f), act::removeSelf()}));
}
