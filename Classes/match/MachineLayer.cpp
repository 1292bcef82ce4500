/*
 * Keeps a single player busy with shuttles from a robot. startMachine() asks the robot for the
 * first shot, the robot's shootLong callback runs serveBall(), and that prepares the rally and
 * leaves the flight itself to the virtual shoot(). When the shuttle lands, BeginContact() clears
 * the flight and asks for the next shot, which closes the loop.
 */
#include "match/MachineLayer.h"

#include "engine/tree/Actions.h"
#include "match/CourtView.h"
#include "simulation/avatar/BirdieNode.h"
#include "simulation/control/PlayerControlFactory.h"
#include "simulation/control/Robot.h"

namespace {

constexpr Vec2 machinePlace = {330, playerGround}, muzzle = {-26, 80};
constexpr float startDelay = 0.5f, shotInterval = 0.5f;

}  // namespace

void MachineLayer::createPlayers() {
    placeMachine(PlayerControlFactory::getPlayerControl(PlayerControlType::Human, LeftSide,
                                                        Global::In().playerCharacter, *this));
}

void MachineLayer::placeMachine(PlayerControl* left) {
    setPlayers(left, nullptr);
    addPlayer(player);
    setHitter(nullptr);  // no shuttle before the first shot
    birdie = {-100, 0};
    robot = Robot::create();
    robot->setPosition(Vec2{courtCentre(), 0} + machinePlace);
    robot->shootLong = [this] { serveBall(); };
    courtView->getField().addChild(robot, CourtView::Players);
}

void MachineLayer::startMachine(float shotAfter) {
    after(shotAfter, [this] { robot->shoot(false); });
    after(shotAfter + startDelay, [this] { startGame(); });
}

void MachineLayer::serveBall() {
    if (frozen) return;
    // The muzzle is relative to the robot: the shuttle starts 330 - 26 = 304 to the right of the
    // court's centre.
    birdie = robot->getPosition() + muzzle;
    courtView->moveBirdie(birdie, 0);  // the trail starts here, not where the last shuttle lay
    traceIndex = 0;
    rallyState = RallyState::InPlay;
    setHitter(player);
    playEffect("Hitair");
    shoot(birdie);
    // Comes after shoot, which has only now filled in the flight to be drawn.
    drawTrace();
}

void MachineLayer::shoot(Vec2 muzzle) {
    float distance = 200 + 300 * random.getRandO_1(0);
    const Vec2 impulse = getImpulseAndSetWorld(RightSide, distance, l_lowHit1_hard);
    engine.applyHit(birdieId, impulse, muzzle, 1 / 65.0f);
    courtView->getBirdie().setTrailType(TrailType::Plain);
}

void MachineLayer::BeginContact(bool hard) {
    courtView->showLanding(birdie, hard);
    endFlight();
    robot->runAction(act::sequence({act::delay(shotInterval), act::call([this] { robot->shoot(false); })}));
}

// Leaves birdie where it is: a caller that wants the shuttle out of reach must move it as well.
void MachineLayer::endFlight() {
    engine.traces.at(birdieId).points.clear();
    bestHitPoint.reset();
    clearTrace();
}
