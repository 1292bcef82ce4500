#include "tests/journeys/Journey.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/loop/Layer.h"
#include "engine/loop/Window.h"
#include "engine/ui/Text.h"
#include "tests/support/Places.h"

namespace {

constexpr int finger = 1;
constexpr int betweenTaps = 10;  // steps; no hand is quicker

Node* seen(Node& node, const std::string& name) {
    if (!node.isVisible()) return nullptr;
    if (node.getName() == name) return &node;
    for (const RefPtr<Node>& child : node.getChildren()) {
        if (Node* found = seen(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace

Journey::Journey() {
    Size window = {1136, 640};
    if (const char* wanted = std::getenv("WINDOW")) std::sscanf(wanted, "%fx%f", &window.width, &window.height);
    launch(window);
}

void Journey::launch(Size window) {
    GameOptions options;
    options.packageFolder = packageFile();
    options.profileFolder = profile.path;
    options.offscreen = true;
    game.reset();
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    EXPECT_TRUE(Window::create("", int(window.width), int(window.height)));
    game = std::make_unique<LaunchedGame>(options);
    EXPECT_TRUE(*game);
    Director::In().replaceScene(Scene::create());
}

void Journey::steps(int count) {
    while (count-- > 0) Director::In().step();
}

Node* Journey::see(const std::string& name) const {
    Scene* scene = Director::In().getRunningScene();
    return scene ? seen(*scene, name) : nullptr;
}

Node* Journey::waitFor(const std::string& name, float longest, Line line) {
    for (int left = int(longest * Director::stepsPerSecond); left > 0 && !see(name); --left) steps(1);
    if (!see(name)) ADD_FAILURE_AT(line.file_name(), int(line.line())) << name << " never came";
    return see(name);
}

std::string Journey::text(const std::string& name, Line line) {
    const auto* const label = dynamic_cast<ui::Text*>(waitFor(name, 10, line));
    return label ? label->getString() : "";
}

Vec2 Journey::middleOf(const std::string& name, Line line) const {
    if (const Node* node = see(name)) return middleOf(*node);
    ADD_FAILURE_AT(line.file_name(), int(line.line())) << "there is no " << name;
    return {};
}

Vec2 Journey::middleOf(const Node& node) {
    const Size size = node.getContentSize();
    return node.convertToWorldSpace({size.width / 2, size.height / 2});
}

void Journey::tap(const std::string& name, Line line) {
    steps(betweenTaps);
    tap(middleOf(name, line));
}

void Journey::tap(Vec2 at) {
    Input::In().touch(finger, TouchPhase::Began, at);
    steps(4);
    Input::In().touch(finger, TouchPhase::Ended, at);
    steps(1);
}

void Journey::drag(Vec2 from, Vec2 to) {
    constexpr int moves = 8;
    Input::In().touch(finger, TouchPhase::Began, from);
    for (int i = 1; i <= moves; ++i) {
        Input::In().touch(finger, TouchPhase::Moved, from + (to - from) * (float(i) / moves));
        steps(1);
    }
    Input::In().touch(finger, TouchPhase::Ended, to);
    seconds(1);
}

void Journey::press(int key) {
    Input::In().key(key, true);
    steps(1);
    Input::In().key(key, false);
    steps(1);
}

void Journey::picture(const std::string& name) {
    const std::filesystem::path file = pictureFile(name + ".png");
    std::filesystem::create_directories(file.parent_path());
    const Pixels pixels = Window::In()->capture();
    EXPECT_TRUE(pixels.savePng(file));
}
