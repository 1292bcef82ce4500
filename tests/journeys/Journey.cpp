/*
 * Runs the game in an offscreen window and plays it through simulated touches and keys. Time
 * passes only in runSteps(), which the waits, taps, drags and key presses go through, so a fixture
 * that overrides it affects them too. Widgets are looked up by name in the running scene and
 * tapped by position. A widget that doesn't appear is reported at the calling line, and the test
 * carries on.
 */
#include "tests/journeys/Journey.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/loop/Layer.h"
#include "engine/loop/Window.h"
#include "engine/ui/Text.h"
#include "tests/support/Paths.h"

namespace {

constexpr int finger = 1;
constexpr int stepsBeforeTap = 10;  // the reaction time of a fast player

// Searches depth first, a parent before its children, so the first match in tree order wins when
// names repeat. A hidden node hides its whole subtree. A node that is covered or outside the
// window still counts as visible.
Node* findVisibleIn(Node& node, const std::string& name) {
    if (!node.isVisible()) return nullptr;
    if (node.getName() == name) return &node;
    for (const RefPtr<Node>& child : node.getChildren()) {
        if (Node* found = findVisibleIn(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace

Journey::Journey() {
    Size window = {1136, 640};
    // If just the first number can be read, the height keeps its default: "1493" gives 1493 x 640.
    if (const char* size = std::getenv("WINDOW")) std::sscanf(size, "%fx%f", &window.width, &window.height);
    launch(window);
}

void Journey::launch(Size window) {
    GameOptions options;
    options.packageFolder = packageFile();
    options.profileFolder = profile.path;
    options.offscreen = true;
    // The old game has to go before its window is replaced. The profile folder stays, so a restart
    // finds the saved data again.
    game.reset();
    // SDL reads this when its video starts, so it must be set before the window is created.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    EXPECT_TRUE(Window::create("", int(window.width), int(window.height)));
    game = std::make_unique<LaunchedGame>(options);
    EXPECT_TRUE(*game);
    Director::In().replaceScene(Scene::create());
}

void Journey::runSteps(int count) {
    while (count-- > 0) Director::In().step();
}

Node* Journey::findVisible(const std::string& name) const {
    Scene* scene = Director::In().getRunningScene();
    return scene ? findVisibleIn(*scene, name) : nullptr;
}

Node* Journey::waitFor(const std::string& name, float timeout, Location caller) {
    // Takes no step if the node is already there. The limit counts steps, so a slow machine
    // doesn't cause a timeout.
    for (int stepsLeft = int(timeout * Director::stepsPerSecond); stepsLeft > 0 && !findVisible(name); --stepsLeft)
        runSteps(1);
    if (!findVisible(name)) ADD_FAILURE_AT(caller.file_name(), int(caller.line())) << name << " hasn't appeared";
    return findVisible(name);
}

std::string Journey::text(const std::string& name, Location caller) {
    const auto* const label = dynamic_cast<ui::Text*>(waitFor(name, 10, caller));
    // A node of another type gives an empty string without a failure of its own.
    return label ? label->getString() : "";
}

Vec2 Journey::middleOf(const std::string& name, Location caller) const {
    if (const Node* node = findVisible(name)) return middleOf(*node);
    ADD_FAILURE_AT(caller.file_name(), int(caller.line())) << name << " isn't visible";
    // After the failure the caller still gets a point, so tap() goes on and touches there.
    return {};
}

Vec2 Journey::middleOf(const Node& node) {
    const Size size = node.getContentSize();
    return node.convertToWorldSpace({size.width / 2, size.height / 2});
}

void Journey::tap(const std::string& name, Location caller) {
    runSteps(stepsBeforeTap);
    // The position is taken after the steps, so a moving widget is hit where it is now. Nothing
    // here waits for a late widget; call waitFor() first.
    tap(middleOf(name, caller));
}

void Journey::tap(Vec2 at) {
    Input::In().touch(finger, TouchPhase::Began, at);
    runSteps(4);
    Input::In().touch(finger, TouchPhase::Ended, at);
    runSteps(1);
}

void Journey::drag(Vec2 from, Vec2 to) {
    constexpr int moves = 8;
    Input::In().touch(finger, TouchPhase::Began, from);
    for (int i = 1; i <= moves; ++i) {
        // Moves an eighth of the way per step and ends exactly at `to`. From x = 0 to 80, the
        // touches are at 10, 20 and so on up to 80.
        Input::In().touch(finger, TouchPhase::Moved, from + (to - from) * (float(i) / moves));
        runSteps(1);
    }
    Input::In().touch(finger, TouchPhase::Ended, to);
    waitSeconds(1);
}

void Journey::pressKey(int key) {
    Input::In().key(key, true);
    // The step between press and release lets the game see the key held down.
    runSteps(1);
    Input::In().key(key, false);
    runSteps(1);
}

void Journey::saveScreenshot(const std::string& name) {
    const std::filesystem::path file = pictureFile(name + ".png");
    // Creates the folder on the first run, and subfolders if the name contains them.
    std::filesystem::create_directories(file.parent_path());
    const Pixels pixels = Window::In()->capture();
    EXPECT_TRUE(pixels.savePng(file));
}
