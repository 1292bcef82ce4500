/*
 * Gives each test a fresh scene in the shared Director, which is shut down afterwards so that no
 * scene carries over into the next test.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/loop/Director.h"
#include "engine/loop/Layer.h"

// Fixture with a running scene, but no window. Time passes only in steps().
class SceneTest : public testing::Test {
protected:
    static constexpr int second = Director::stepsPerSecond;

    SceneTest() {
        Director::In().replaceScene(Scene::create());
        // A requested scene starts running in the next step, so scene() needs this one.
        steps(1);
    }
    ~SceneTest() override { Director::In().shutDown(); }

    static void steps(int count) {
        while (count-- > 0) Director::In().step();
    }
    static Scene& scene() { return *Director::In().getRunningScene(); }
    static RefPtr<Node> add() {
        const RefPtr<Node> node = Node::create();
        scene().addChild(node);
        return node;
    }
};
