#include "match/GameLayer.h"

#include "app/ADSdk.h"
#include "core/SoundControl.h"
#include "engine/draw/DrawNode.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "kit/KeyValueStore.h"
#include "match/hud/GameUI.h"
#include "simulation/avatar/BirdieNode.h"
#include "simulation/control/KeyBoardControl.h"
#include "simulation/control/PlayerControlFactory.h"
#include "simulation/control/Robot.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr float startPlace = 350;  // from the net
constexpr Vec2 machinePlace = {330, PlayerGround};
constexpr float groundDepth = -120;  // the court's picture reaches below the screen

constexpr const char* helpLineKey = "isHelpLineModeOn";

}  // namespace

RefPtr<GameLayer> GameLayer::create(const MatchSettings& settings) {
    const RefPtr<GameLayer> layer = new GameLayer(settings);
    return layer->init() ? layer : nullptr;
}

GameLayer::GameLayer(const MatchSettings& settings) : Match(settings), mode(getGameMode(settings.mode)) {}

GameLayer::~GameLayer() {
    SoundControl::sharedCenter()->myStopEffect(fuseSound);
    ADSdk::getInstance()->setMultiTouchEnable(false);
}

// ---- Building

bool GameLayer::init() {
    if (!BaseLayer::init()) return false;
    ADSdk::getInstance()->setMultiTouchEnable(true);
    worldLayer = Node::create();
    addChild(worldLayer, 1);
    for (Flyer* flyer : {&ghosts[0], &ghosts[1], &bomb}) flyer->trace = engine.createOneBirdie(false);

    createPlayers();
    createShadow(player, 0);
    if (opponent) createShadow(opponent, 1);
    createBirdie();
    createUI();
    if (mode.rival == Rival::GoldPig) setHelpLineMode(true);
    if (settings.mode == GameMode::League && settings.leagueLevel <= 1) {
        setHelpLineMode(KeyValueStore::getBool(helpLineKey, true));
    }
    return true;
}

void GameLayer::createPlayers() {
    using Type = PlayerControlType;
    const auto make = PlayerControlFactory::getPlayerControl;
    const bool goldPig = mode.rival == Rival::GoldPig;
    const auto left = make(goldPig ? Type::GoldPig : Type::Human, LeftSide, Global::In().playerCharacter, *this);
    if (goldPig || mode.rival == Rival::Machine) {
        setPlayers(left, nullptr);
        createMachine();
    } else {
        setPlayers(left, make(Type::Computer, RightSide, Global::In().opponentCharacter, *this));
        initPlayer(*opponent);
    }
    initPlayer(*player);
}

void GameLayer::initPlayer(PlayerControl& control) {
    control.setPosition({courtCentre() - float(control.side) * startPlace, PlayerGround});
    worldLayer->addChild(control.avatar, 3);
}

void GameLayer::createMachine() {
    const Vec2 place = Vec2{courtCentre(), 0} + machinePlace;
    setHitter(nullptr);  // there is no shuttle until it shoots
    birdie = {-100, 0};
    robot = Robot::create();
    robot->setPosition(place);
    robot->shootLong = [this] { serveBall(); };
    worldLayer->addChild(robot, 3);
    if (mode.rival != Rival::GoldPig) return;

    robot->setVisible(false);
    pig = Sprite::create("SmashMode/Pig.png");
    pig->setAnchorPoint({0.5f, 0});
    pig->setPosition({place.x, 160});
    worldLayer->addChild(pig, 3);
    SoundControl::sharedCenter()->myStopBackMusic();
    SoundControl::sharedCenter()->myPlayBackgroundMusic("goldPig/bgmN", true);
}

void GameLayer::createShadow(PlayerControl* control, int z) {
    const RefPtr<Sprite> shadow = Sprite::create("Shadow.png");
    (control->side == LeftSide ? playerShadow : opponentShadow) = shadow;
    worldLayer->addChild(shadow, z);
}

void GameLayer::createBirdie() {
    for (RefPtr<BirdieNode>* node : {&birdieNode, &ghosts[0].node, &ghosts[1].node, &bomb.node}) {
        *node = BirdieNode::create(worldLayer);
        (*node)->setPosition({-100, 0});
        worldLayer->addChild(*node, 4);
    }
    bomb.node->setBirdieType(BirdieType::Bomb);
    bomb.node->setTrailType(TrailType::Fire);
}

void GameLayer::createUI() {
    const RefPtr<LoadEffect> court = LoadEffect::create(settings.court);
    court->setPosition({courtCentre(), groundDepth});
    addChild(court, 0);
    createNet(*find<Node>(court, "bgPanel"));
    if (Node* stand = getNodeByName(court, "crowd")) {
        crowd = LoadEffect::createAnimate("BG_Crowds.csb");
        crowd->playLoop("Quiet_Loop");
        stand->addChild(crowd);
    }
    if (mode.courtPicture) find<Sprite>(court, "GameBgSp")->setPicture(mode.courtPicture());

    gameUI = GameUI::create(*this);
    addChild(gameUI, 2);
    gameUI->bindPlayerState(player, opponent);
    keyboard = KeyBoardControl::create();
    keyboard->pushAct = [this](ActType act, StandSide side) { acts.pushAct(act, side); };
    addChild(keyboard);

    for (RefPtr<Sprite>* mark : {&hitLine, &hitMarker}) {
        *mark = Sprite::create(mark == &hitLine ? "GameUI/hit_dotted_line.png" : "GameUI/hit_point.png");
        (*mark)->setVisible(false);
        gameUI->addChild(*mark);
    }
}

// Its front covers players and shuttles.
void GameLayer::createNet(Node& court) {
    const float centre = court.getContentSize().width / 2;
    const auto add = [](Node& parent, const char* picture, Vec2 at, int z) {
        const RefPtr<Sprite> part = Sprite::create(std::string("GameUI/Images/") + picture);
        part->setPosition(at);
        parent.addChild(part, z);
    };
    add(court, "Net_Shadow.png", {centre + 3, 300}, 0);
    add(court, "Net_Back.png", {centre - 11, 423}, 0);
    add(court, "Net_MiddleNet.png", {centre, 421}, 0);
    add(*worldLayer, "Net_Front.png", court.convertToWorldSpace({centre + 10, 335}), 5);
}

void GameLayer::setHelpLineMode(bool on) {
    KeyValueStore::set(helpLineKey, on);
    gameUI->setTutorialModeBtnState(on);
    if (!on && helpLine) helpLine->removeFromParent();
    helpLine = on ? DrawNode::create() : nullptr;
    if (on) worldLayer->addChild(helpLine, 2);
}

// ---- The start

void GameLayer::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    if (hasMachine()) return startMachine(pig ? 6 : 1);

    runAction(act::sequence({act::delay(0.2f), act::call([this] { playEffect("startver1"); }), act::delay(1.5f),
                             act::call([this] { restartRoundTake(); }), act::delay(1.5f),
                             act::call([this] { startGame(); })}));
}

void GameLayer::startMachine(float shotAfter) {
    runAction(act::sequence({act::delay(0.2f + shotAfter), act::call([this] { robot->shoot(false); }), act::delay(0.5f),
                             act::call([this] { startGame(); })}));
}

void GameLayer::startGame() {
    if (opponent) {
        player->pushNextAction(ActType::Stop);
        opponent->pushNextAction(ActType::Stop);
        roundStartInit(*player);
    }
    acts.dropStrokes();
    gameUI->gameStart();
    scheduleUpdate();
}

// ---- Rounds

void GameLayer::roundStartInit(PlayerControl& server) {
    Match::roundStartInit(server);
    // Who still holds a button goes on walking.
    for (const ControlBase* control : {static_cast<ControlBase*>(gameUI), static_cast<ControlBase*>(keyboard)}) {
        if (control->leftHeld) player->pushNextAction(ActType::MoveLeft);
        if (control->rightHeld) player->pushNextAction(ActType::MoveRight);
    }
    gameUI->setSmashEnabled(server.side != LeftSide);
    dressBirdie(server);
}

void GameLayer::restartRoundTake() {
    gameUI->setsAnimation(setNumber);
    playerPoints = opponentPoints = 0;
    gameUI->setScore(0, 0);
}

// ---- What the players tell

void GameLayer::playEffect(const char* sound) { SoundControl::sharedCenter()->myPlayEffect(sound); }
void GameLayer::warning() { gameUI->warning(); }
void GameLayer::showEnduranceTips() { gameUI->showEnduranceTips(); }
void GameLayer::showPropTips() { gameUI->showPropTips(); }
