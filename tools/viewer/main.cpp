/*
 * Renders scene files of the package to PNG pictures, either a single scene or all of them on
 * contact sheets. For one scene, main() finds the file, makeScene() loads it, places it and stops
 * its timeline at the chosen frame, and show() steps the engine and captures the window. showAll()
 * sends every file through the same two functions, and has fit() rescale those that are not of the
 * design size. fit() measures a scene from its pixels: it draws it, finds what differs from the
 * background, and zooms to that.
 */
#include <getopt.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <set>

#include "core/MultiLanguageUtils.h"
#include "engine/loop/Director.h"
#include "engine/loop/Layer.h"
#include "engine/loop/Window.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/Timeline.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "tools/viewer/Sheets.h"

// Draws scene files with the engine, see tools/look.
namespace {

namespace fs = std::filesystem;

constexpr Size designSize{1136, 640};
constexpr Color3B backgroundColour = Color3B::hex(0x7FB4DA);

// Finds a scene file, also by its name alone: "SettingLayer" is Riruvudur/MainLayer/SettingLayer.csb.
std::string findScene(const std::string& name) {
    // A name that exists as given wins. Otherwise folder and extension are ignored, and the first
    // file with that stem is taken, in whatever order the directories are listed.
    if (Files::exists(name)) return name;
    const std::string wanted = fs::path(name).stem();
    for (const auto& entry : fs::recursive_directory_iterator(PACKAGE_DIR)) {
        if (entry.path().extension() == ".csb" && entry.path().stem() == wanted) return entry.path();
    }
    return {};
}

// Returns null if the file does not load or lacks the animation. The loaded root is the scene's
// last child, which fit() and showAll() rely on.
RefPtr<Scene> makeScene(const std::string& file, const std::string& animation, int frame) {
    const RefPtr<Node> root = SceneFile::load(file);
    if (!root) return nullptr;
    handelWithFile(root);

    const RefPtr<Scene> scene = Scene::create();
    const RefPtr<ui::Layout> background = ui::Layout::create();
    background->setContentSize(Director::In().getWinSize());
    background->setBackgroundColor(backgroundColour);
    scene->addChild(background);
    scene->addChild(root);
    const Size window = Director::In().getWinSize(), size = root->getContentSize();
    // A scene of the design size counts as a full screen and is laid out anew for the window.
    // Anything else keeps its size and is centred.
    if (size == designSize) {
        root->setContentSize(window);
        SceneFile::doLayout(*root);
    } else {
        // Centres its bounding box, whatever its anchor.
        root->setPosition({});
        // Measured with the root at the origin, the middle is the offset from the root's position.
        // If it is (50, -20) in a window of 1136 by 640, the root goes to (518, 340).
        const Vec2 middle = root->getBoundingBox().middle();
        root->setPosition(Vec2{window.width / 2, window.height / 2} - middle);
    }
    if (animation.empty() && frame < 0) return scene;

    const RefPtr<Timeline> timeline = Timeline::load(file);
    root->runAction(timeline);
    if (!animation.empty()) {
        if (!timeline->hasAnimation(animation)) return nullptr;
        timeline->play(animation, false);
        // With an animation, the frame counts from its start: frame 5 of one that begins at 40 is
        // 45. A negative frame means its end. Without an animation, the number is used on the
        // whole timeline as it is.
        frame = frame < 0 ? timeline->getEndFrame() : timeline->getCurrentFrame() + frame;
    }
    timeline->gotoFrameAndPause(frame);
    return scene;
}

// At least one step is needed to draw the scene before the capture.
Pixels show(Scene* scene, int steps = 1) {
    Director::In().replaceScene(scene);
    while (steps-- > 0) Director::In().step();
    return Window::In()->capture();
}

// The bounding box of everything drawn over the background.
Rect findDrawn(const Pixels& picture) {
    int left = picture.width, right = -1, top = picture.height, bottom = -1;
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const uint8_t* pixel = &picture.data[size_t((y * picture.width + x) * 4)];
            if (Color3B{pixel[0], pixel[1], pixel[2]} == backgroundColour) continue;
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), bottom = std::max(bottom, y);
        }
    }
    // Rows count from the top but the result from the bottom: rows 100 to 199 of 640 give a y of
    // 440 and a height of 100. If nothing was drawn, the start values make the width negative,
    // which fit() checks.
    return {{float(left), float(picture.height - 1 - bottom)}, {float(right + 1 - left), float(bottom + 1 - top)}};
}

// Moves a point of the window to the centre, and scales the scene.
void zoom(Node& root, Vec2 point, float scale) {
    const Size window = Director::In().getWinSize();
    // The scale multiplies what the root already has, so successive zooms add up. With the root at
    // (568, 320), doubling around (600, 300) moves it to (504, 360), and the point lands in the
    // centre.
    root.setPosition(Vec2{window.width / 2, window.height / 2} + (root.getPosition() - point) * scale);
    root.setScale(root.getScaleX() * scale, root.getScaleY() * scale);
}

// Scales a scene that is smaller or larger than the window, so that it fills most of it.
void fit(Scene& scene) {
    constexpr float smallScale = 0.25f, maxScale = 5, filledShare = 0.8f;
    constexpr int warmUp = 30;  // steps, until emitters have particles
    const Size window = Director::In().getWinSize();
    Node& root = *scene.getChildren().back();
    // Shrinks to a quarter first, so that parts beyond the window's edges come into view and can
    // be measured.
    zoom(root, {window.width / 2, window.height / 2}, smallScale);
    const Rect drawn = findDrawn(show(&scene, warmUp));
    if (drawn.size.width <= 0) return;
    const float fitting = std::min(window.width / drawn.size.width, window.height / drawn.size.height) * filledShare;
    // If 142 by 80 pixels are drawn at a quarter in a window of 1136 by 640, both sides fit 8
    // times; 80% of that is 6.4, for a final scale of 1.6. The limit of 20 keeps tiny scenes at 5
    // times their own size.
    zoom(root, drawn.middle(), std::min(fitting, maxScale / smallScale));
}

int showAll(const std::string& folder) {
    fs::create_directories(folder);
    // The set sorts the paths, so the sheets keep the same order however the directories are
    // listed.
    std::set<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(PACKAGE_DIR)) {
        if (entry.path().extension() == ".csb") files.insert(entry.path());
    }
    Sheets sheets(folder);
    for (const fs::path& file : files) {
        const RefPtr<Scene> scene = makeScene(file, "", -1);
        if (!scene) continue;
        if (scene->getChildren().back()->getContentSize() != designSize) fit(*scene);
        const RefPtr<ui::Text> title = ui::Text::create(fs::relative(file, PACKAGE_DIR), "", 40);
        title->setAnchorPoint({0, 1});
        title->setPosition({8, 640});
        title->setOutline(8, {0, 0, 0});
        // Added only after fit(), which would otherwise take the title for the root and measure it
        // as well.
        scene->addChild(title);
        sheets.add(show(scene));
    }
    return EXIT_SUCCESS;
}

}  // namespace

int main(int count, char** arguments) {
    std::string output;
    int width = int(designSize.width), height = int(designSize.height);
    bool all = false;
    static const option names[] = {{"all", no_argument, nullptr, 'a'}, {}};
    for (int found; (found = getopt_long(count, arguments, "o:w:", names, nullptr)) != -1;) {
        if (found == 'a') all = true;
        if (found == 'o') output = optarg;
        // A value with only a width, such as 800, leaves the height as it was.
        if (found == 'w') std::sscanf(optarg, "%dx%d", &width, &height);
        if (found == '?') return 2;
    }
    const std::vector<std::string> parameters(arguments + optind, arguments + count);
    if (parameters.empty() && !all)
        return std::fputs(
                   "usage: tools/look SCENE [ANIMATION] [FRAME] [-o FILE.png] [-w WIDTHxHEIGHT], or tools/look --all "
                   "[FOLDER]\n",
                   stderr),
               2;

    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Files::setPackageRoot(PACKAGE_DIR);
    Files::setSearchPaths({"ResourcesV300", "Riruvudur"});
    MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Chinese);
    SceneFile::allowUnknownClasses(true);
    if (!Window::create("", width, height)) return 1;
    Director::In().setDesignResolution({float(width), float(height)});
    if (all) return showAll(parameters.empty() ? "build/scenes" : parameters[0]);

    const std::string file = findScene(parameters[0]);
    // A second parameter that starts with a digit is a frame, but only if it is the last one: "X
    // 12" shows frame 12, "X open" the end of that animation, and "X open 3" its third frame after
    // the start.
    const bool numbered = parameters.size() == 2 && std::isdigit(parameters[1][0]);
    const std::string animation = parameters.size() > 1 && !numbered ? parameters[1] : "";
    const int frame = numbered                ? std::atoi(parameters[1].c_str())
                      : parameters.size() > 2 ? std::atoi(parameters[2].c_str())
                                              : -1;
    const RefPtr<Scene> scene = file.empty() ? nullptr : makeScene(file, animation, frame);
    if (!scene) return std::fputs("there is no such scene, or it has no such animation\n", stderr), 1;
    if (output.empty()) output = fs::temp_directory_path() / (fs::path(file).stem().string() + ".png");
    if (!show(scene).savePng(output)) return 1;
    std::puts(output.c_str());
    return 0;
}
