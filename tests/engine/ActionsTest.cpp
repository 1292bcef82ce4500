/*
 * Runs actions on nodes step by step and compares the values they set or the number of callbacks
 * they make. An action given to a node begins in the next step, at time 0, so the tests spend one
 * step on the start and count durations from there. The later tests cover left-over time, pausing,
 * and callbacks that change the actions or the tree while these are being run.
 */
#include "engine/tree/Actions.h"

#include "tests/engine/SceneTest.h"

using namespace act;

class ActionTest : public SceneTest {
protected:
    // An action that increments a number.
    static ActionPtr count(int& number) {
        return call([&number] { ++number; });
    }
};

TEST_F(ActionTest, InterpolatesFromStartToEnd) {
    const auto x = [](const Node& node) { return node.getPosition().x; };
    const auto y = [](const Node& node) { return node.getPosition().y; };
    const auto turn = [](const Node& node) { return node.getRotation(); };
    const auto alpha = [](const Node& node) { return float(node.getOpacity()); };
    const auto shown = [](const Node& node) { return float(node.isVisible()); };
    // The value is read after the first step, one second later and two seconds later. For moveTo
    // from 10 to 30.1 that gives 10, 20.05 and 30.1.
    const struct {
        const char* name;
        ActionPtr action;
        float (*read)(const Node&);
        float start, middle, end;
    } cases[] = {
        {"moveTo", moveTo(2, {30.1f, 0}), x, 10, 20.05f, 30.1f},
        {"moveBy", moveBy(2, {0, -8}), y, 20, 16, 12},
        {"scaleTo", scaleTo(2, 3), [](const Node& node) { return node.getScaleX(); }, 1, 2, 3},
        {"scaleTo, two axes", scaleTo(2, 1, -1), [](const Node& node) { return node.getScaleY(); }, 1, 0, -1},
        {"rotateTo, the whole way", rotateTo(2, 1332), turn, 90, 711, 1332},
        {"rotateBy", rotateBy(2, -30), turn, 90, 75, 60},
        {"fadeOut", fadeOut(2), alpha, 200, 100, 0},
        {"fadeIn, at once", fadeIn(0), alpha, 255, 255, 255},
        {"jumpTo", jumpTo(2, {10, 40}, 50), y, 20, 80, 40},
        {"jumpBy, three jumps", jumpBy(2, {0, 0}, 50, 3), y, 20, 70, 20},
        {"bezierTo", bezierTo(2, {10, 60}, {10, 60}, {10, 20}), y, 20, 50, 20},
        {"blink", blink(2, 3), shown, 0, 1, 1},
        {"easeSineIn", easeSineIn(moveTo(2, {110, 0})), x, 10, 39.28932f, 110},
        {"easeSineOut", easeSineOut(moveTo(2, {110, 0})), x, 10, 80.71068f, 110},
        {"easeSineInOut", easeSineInOut(moveTo(2, {110, 0})), x, 10, 60, 110},
        {"easeQuarticOut", easeQuarticOut(moveTo(2, {110, 0})), x, 10, 103.75f, 110},
        {"easeBounceOut", easeBounceOut(moveTo(2, {110, 0})), x, 10, 86.5625f, 110},
        {"sequence", sequence({moveTo(1, {50, 0}), moveTo(1, {0, 0})}), x, 10, 50, 0},
        {"together", together({moveTo(1, {50, 0}), fadeOut(2)}), alpha, 200, 100, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        // The action itself, and a copy for a second node.
        const RefPtr<Node> nodes[] = {add(), add()};
        for (const RefPtr<Node>& node : nodes) {
            node->setPosition({10, 20});
            // The turn reads as 90 once the action has begun, so the middle of rotateTo is (90 +
            // 1332) / 2 = 711.
            node->setRotation(450);
            node->setOpacity(200);
            node->runAction(node == nodes[0] ? c.action : c.action->clone());
        }
        for (const auto& [wait, wanted] : {std::pair{1, c.start}, {second, c.middle}, {second, c.end}}) {
            steps(wait);
            for (const RefPtr<Node>& node : nodes) EXPECT_FLOAT_EQ(c.read(*node), wanted);
        }
    }
}

TEST_F(ActionTest, BeginsInTheNextStep) {
    int calls = 0;
    const RefPtr<Node> node = add();
    node->runAction(sequence({count(calls), delay(0)}));
    EXPECT_EQ(calls, 0);
    steps(1);
    EXPECT_EQ(calls, 1);

    // The same for an action that another one starts.
    node->runAction(call([&] { node->runAction(count(calls)); }));
    steps(1);
    EXPECT_EQ(calls, 1);
    steps(1);
    EXPECT_EQ(calls, 2);
}

TEST_F(ActionTest, RepeatedSequencesDontDrift) {
    int seconds = 0, rounds = 0;
    const RefPtr<Node> node = add();
    // Left-over time is passed on to the next action.
    node->runAction(repeatForever(sequence({delay(0.3f), moveBy(0.7f, {1, 0}), count(seconds)})));
    node->runAction(repeat(sequence({delay(0.01f), count(rounds)}), 1000));
    // One step starts the actions and the others pass 30 seconds: 30 rounds of 0.3 + 0.7, and 1000
    // of 0.01, which end after 10.
    steps(1 + 30 * second);
    EXPECT_EQ(seconds, 30);
    EXPECT_EQ(rounds, 1000);

    // An endless loop without a duration runs once per step.
    node->stopAllActions();
    // Without the limit of one round per step, a loop of zero length would never let the step end.
    node->runAction(repeatForever(sequence({count(rounds), moveTo(0, {5, 5}), delay(0)})));
    steps(3);
    EXPECT_EQ(rounds, 1003);
}

TEST_F(ActionTest, PausesWithItsNodeAndOutsideTheScene) {
    const RefPtr<Node> node = Node::create();
    node->runAction(moveTo(1, {59, 0}));
    steps(10);
    scene().addChild(node);
    // The ten steps outside the scene don't count. Of these eleven, the first starts the action
    // and the others move the node one unit each.
    steps(11);
    node->pause();
    steps(10);
    EXPECT_FLOAT_EQ(node->getPosition().x, 10);
    node->resume();
    steps(1);
    EXPECT_FLOAT_EQ(node->getPosition().x, 11);
}

TEST_F(ActionTest, CallbacksMayStopActionsOrRemoveNodes) {
    const struct {
        const char* name;
        std::function<void(Node&)> operation;
        int callsAfter;  // of the next action in the sequence
    } cases[] = {
        {"removes the node", [](Node& node) { node.removeFromParent(); }, 0},
        {"removes all nodes", [](Node& node) { node.getParent()->removeAllChildren(); }, 0},
        {"stops all actions", [](Node& node) { node.stopAllActions(); }, 0},
        {"stops its action", [](Node& node) { node.stopActionByTag(7); }, 0},
        {"restarts its action once",
         [](Node& node) {
             // Keeps the action alive between stopping and restarting it. The tag 1 marks the node
             // after the first restart, so the second run just stops.
             const RefPtr<Action> own = node.getActionByTag(7);
             node.stopAction(own);
             if (node.getTag() != 1) node.runAction(own);
             node.setTag(1);
         },
         0},
        {"replaces the scene", [](Node&) { Director::In().replaceScene(Scene::create()); }, 1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        int operations = 0, callsAfter = 0;
        const auto operate = [&](Node& node) {
            ++operations;
            node.setName("still here");
            c.operation(node);
            // The node must outlive its own callback, even if the operation took it out of the
            // tree.
            EXPECT_EQ(node.getName(), "still here");
        };
        const ActionPtr all = repeatForever(
            together({blink(0.1f, 1), sequence({callWithNode(operate), call([&] { ++callsAfter; }), delay(0.1f)})}));
        all->setTag(7);
        // A weak pointer, so that the test itself doesn't keep a removed node alive.
        const WeakPtr<Node> node = add().get();
        node->runAction(all);
        steps(3);
        // A round lasts longer than three steps, so a second operation can come just from the
        // restarted action, which begins in the next step.
        EXPECT_EQ(operations, node && node->getTag() == 1 ? 2 : 1);
        EXPECT_EQ(callsAfter, c.callsAfter);
        // Blink hides the node at its start; stopping it halfway has to show the node again.
        EXPECT_TRUE(!node || node->isVisible());
    }
}
