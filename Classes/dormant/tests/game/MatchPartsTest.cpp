// Parts of matches that the game doesn't use.

#include <gtest/gtest.h>

#include "NetSystem/store/OnlineParamCenter.h"
#include "core/RandomCenter.h"
#include "core/Session.h"
#include "dormant/flights/EditablePhysicsWorld.h"
#include "dormant/match/EditableRandomCenter.h"
#include "dormant/match/MatchParams.h"
#include "dormant/match/SharedKeyBoard.h"
#include "engine/tree/Touch.h"
#include "simulation/Global.h"
#include "simulation/control/ActType.h"
#include "simulation/physics/b2BuoyancyController.h"

// The key presses are checked through the queue of actions that each side receives. Between the
// two halves the same keyboard is bound to the other side, so a key that acted before can stop
// acting.
TEST(SharedKeyBoard, ReadsOnlyTheKeysOfItsPlayer) {
    GameClientServer acts;
    const RefPtr<SharedKeyBoard> keys = SharedKeyBoard::create();
    keys->setPlayerSide(acts, RightSide, false);
    // Five key events leave only four actions. The second press of the left key, which is still
    // held, adds nothing, and releasing right while left is held goes back to MoveLeft. Stop comes
    // when the last held key is released.
    for (const int key : {KeyLeft, KeyLeft, KeyRight}) keys->onKeyPressed(key);
    for (const int key : {KeyRight, KeyLeft}) keys->onKeyReleased(key);
    // Two presses, but just one JumpSmash in the queue: one of the two keys means nothing to this
    // side.
    for (const int key : {Key0 + 3, int(KeyA)}) keys->onKeyPressed(key);
    using enum ActType;
    EXPECT_EQ(acts.acts(RightSide), (std::deque{MoveLeft, MoveRight, MoveLeft, Stop, JumpSmash}));
    keys->setPlayerSide(acts, LeftSide, true);
    for (const int key : {int(KeyLeft), KeyA + 'J' - 'A'}) keys->onKeyPressed(key);
    EXPECT_EQ(acts.acts(LeftSide), std::deque{ShortHit});
}

TEST(EditableRandomCenter, DrawsFromTheChangedTable) {
    EditableRandomCenter random;
    random.setInitialedIndex(RandomCenter::tableSize);
    // Only index 1 lies inside the table. The sum is 7 and not 21, because -1 and tableSize, one
    // past the last entry, add nothing.
    for (const int index : {-1, 1, RandomCenter::tableSize}) random.setRandInt(index, 7);
    EXPECT_EQ(random.getRandInt(-1) + random.getRandInt(1) + random.getRandInt(RandomCenter::tableSize), 7);
    // Event 0 is pointed at entry 1, which holds the 7 written above. The same draw repeated gives
    // 27, so a draw also moves the event on.
    random.setRandEventIndex(0, 1);
    random.setRandEventIndex(1, 5);  // no such event
    EXPECT_EQ(random.getRandOfEvent(0, false), 7);
    EXPECT_EQ(random.getRandOfEvent(0, false), 27);
}

TEST(MatchParams, SelectsValuesByTheNumberOfTheMatch) {
    using namespace matchParams;
    OnlineParamCenter center;
    Global::In().gameMode = GameMode::League;
    const OnlineParam& params = center.getOnlineParam();
    EXPECT_EQ(getAIhitNum(params, 1), 4) << "without remote parameters, the value for training";
    center.initParams(Json::parse(R"({"gameControl":{"AIHitNum":[3,5],"shortHitDis":[[120,300]]}})"));
    // Matches count from 1, so match 1 takes the 3 and match 2 the 5. Numbers outside the list, 0
    // and 3, take the last value, as does match 2 for the single distance below.
    const int expected[] = {5, 3, 5, 5};
    for (const int match : {0, 1, 2, 3}) EXPECT_EQ(getAIhitNum(params, match), expected[match]) << match;
    EXPECT_EQ(getShortDis(params, 2).x, 120);
    Session::end();
}

TEST(EditablePhysicsWorld, RemovesControllersAndReleasesTheirBodies) {
    // Without gravity and other contacts the drag of the fluid is all that can slow the ball. The
    // surface at 100 lies far above it, so it is fully under.
    EditablePhysicsWorld world({0, 0});
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    b2CircleShape ball;
    ball.m_radius = 1;
    b2Body* const body = world.CreateBody(&definition);
    body->CreateFixture(&ball, 1);
    b2BuoyancyControllerDef fluid;
    fluid.surfaceOffset = 100;
    fluid.linearDrag = 5;
    b2Controller* const controller = world.CreateController(fluid);
    const auto slowsDown = [&] {
        // The speed is set anew before each step, so the drag of an earlier call can't make a
        // later one look slowed.
        body->SetLinearVelocity({10, 0});
        world.Step(0.01f, 1, 1);
        return body->GetLinearVelocity().x < 10;
    };
    controller->AddBody(body);
    EXPECT_TRUE(slowsDown());
    world.Clear(*controller);
    EXPECT_FALSE(slowsDown());
    controller->AddBody(body);
    EXPECT_TRUE(slowsDown());
    // The body is still attached here. The step that follows would reach a destroyed controller if
    // the world hadn't released the body with it.
    world.DestroyController(controller);
    EXPECT_FALSE(slowsDown());
}
