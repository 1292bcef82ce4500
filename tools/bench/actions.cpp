// Measures a step with 2,000 running actions and timelines, and the step that destroys all of their nodes.

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "engine/loop/Director.h"
#include "engine/loop/Layer.h"
#include "engine/scene/Timeline.h"
#include "engine/tree/Actions.h"
#include "kit/Files.h"

namespace {

constexpr int nodes = 1000, steps = 300, rounds = 5;

// A tip with the floating animation of its scene file, which also moves around.
RefPtr<Node> makeTip() {
    using namespace act;
    const RefPtr<Node> tip = Node::create();
    tip->addChild(Node::create(), 0, "Bubble");
    tip->runAction(repeatForever(sequence({easeSineInOut(moveBy(0.7f, {90, 0})), delay(0.1f), fadeTo(0.3f, 200),
                                           easeSineInOut(moveBy(0.7f, {-90, 0}))})));
    const RefPtr<Timeline> timeline = Timeline::load("Riruvudur/Animate/ANM_Tips_auto.csb");
    tip->runAction(timeline);
    timeline->play("Open", true);
    return tip;
}

template <class Work> double milliseconds(const Work& work) {
    using namespace std::chrono;
    const auto start = steady_clock::now();
    work();
    return duration<double, std::milli>(steady_clock::now() - start).count();
}

}  // namespace

int main() {
    Files::setPackageRoot(PACKAGE_DIR);
    Director& director = Director::In();
    double step = 1e9, end = 1e9;  // of the fastest round, the least disturbed by other programs
    for (int round = 0; round < rounds; ++round) {
        const RefPtr<Scene> scene = Scene::create();
        for (int i = 0; i < nodes; ++i) scene->addChild(makeTip());
        director.replaceScene(scene);
        director.step();
        step = std::min(step, milliseconds([&] {
                                  for (int i = 0; i < steps; ++i) director.step();
                              }) / steps);
        end = std::min(end, milliseconds([&] {
                           scene->removeAllChildren();
                           director.step();
                       }));
    }
    director.shutDown();
    std::printf("actions_step %.2f ms\nactions_end %.2f ms\n", step, end);
}
