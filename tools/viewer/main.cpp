#include <getopt.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <set>

#include "core/MultiLanguageUtils.h"
#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "engine/scene/Layer.h"
#include "engine/scene/SceneData.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/Timeline.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "scene_generated.h"
#include "tools/viewer/Sheets.h"

// Shows scene files as the engine draws them, see tools/look.
namespace {

namespace fs = std::filesystem;

constexpr Size drawnWindow{1136, 640};

// Stands in for the game's own nodes, whose code would want a whole game around it.
class PlainReader : public NodeReader {
    RefPtr<Node> createNodeWithFlatBuffers(const scene::Node& options) override {
        const RefPtr<Node> node = Node::create();
        setPropsWithFlatBuffers(*node, options);
        return node;
    }
};

NodeReader* plainReader() {
    static PlainReader reader;
    return &reader;
}

void registerClasses(const scene::Node& node) {
    if (node.class_()) SceneFile::registerReader(node.class_()->str() + "Reader", plainReader);
    if (node.kind() == scene::Kind::File && node.file()) {
        if (const SceneData* nested = SceneData::open(node.file()->str())) registerClasses(*nested->get().root());
    }
    if (!node.children()) return;
    for (const scene::Node* child : *node.children()) registerClasses(*child);
}

// "Shop" finds Riruvudur/Shop/Shop.csb as well.
std::string locate(const std::string& name) {
    if (Files::exists(name)) return name;
    const std::string wanted = fs::path(name).stem();
    for (const auto& entry : fs::recursive_directory_iterator(PACKAGE_DIR)) {
        if (entry.path().extension() == ".csb" && entry.path().stem() == wanted) return entry.path();
    }
    return {};
}

RefPtr<Scene> stage(const std::string& file, const std::string& animation, int frame) {
    const SceneData* data = SceneData::open(file);
    if (!data) return nullptr;
    registerClasses(*data->get().root());
    const RefPtr<Node> root = SceneFile::load(file);
    if (!root) return nullptr;
    handelWithFile(root);

    const RefPtr<Scene> scene = Scene::create();
    const RefPtr<ui::Layout> ground = ui::Layout::create();
    ground->setContentSize(Director::In().getWinSize());
    ground->setBackgroundColor(Color3B::hex(0x7FB4DA));
    scene->addChild(ground);
    scene->addChild(root);
    const Size window = Director::In().getWinSize(), size = root->getContentSize();
    if (size == drawnWindow) {
        root->setContentSize(window);
        SceneFile::doLayout(*root);
    } else {
        // Whatever its anchor, its own area stands in the middle.
        root->setPosition({});
        const Vec2 middle = root->getBoundingBox().middle();
        root->setPosition(Vec2{window.width / 2, window.height / 2} - middle);
    }
    if (animation.empty() && frame < 0) return scene;

    const RefPtr<Timeline> timeline = Timeline::load(file);
    root->runAction(timeline);
    if (!animation.empty()) {
        if (!timeline->hasAnimation(animation)) return nullptr;
        timeline->play(animation, false);
        frame = frame < 0 ? timeline->getEndFrame() : timeline->getCurrentFrame() + frame;
    }
    timeline->gotoFrameAndPause(frame);
    return scene;
}

Pixels show(Scene* scene) {
    Director::In().replaceScene(scene);
    Director::In().step();
    return Window::In()->capture();
}

int showAll(const std::string& folder) {
    fs::create_directories(folder);
    std::set<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(PACKAGE_DIR)) {
        if (entry.path().extension() == ".csb") files.insert(entry.path());
    }
    Sheets sheets(folder);
    for (const fs::path& file : files) {
        const RefPtr<Scene> scene = stage(file, "", -1);
        if (!scene) continue;
        const RefPtr<ui::Text> title = ui::Text::create(fs::relative(file, PACKAGE_DIR), "", 40);
        title->setAnchorPoint({0, 1});
        title->setPosition({8, 640});
        title->setOutline(8, {0, 0, 0});
        scene->addChild(title);
        sheets.add(show(scene));
    }
    return EXIT_SUCCESS;
}

}  // namespace

int main(int count, char** arguments) {
    std::string output;
    int width = int(drawnWindow.width), height = int(drawnWindow.height);
    bool all = false;
    static const option names[] = {{"all", no_argument, nullptr, 'a'}, {}};
    for (int found; (found = getopt_long(count, arguments, "o:w:", names, nullptr)) != -1;) {
        if (found == 'a') all = true;
        if (found == 'o') output = optarg;
        if (found == 'w') std::sscanf(optarg, "%dx%d", &width, &height);
        if (found == '?') return 2;
    }
    const std::vector<std::string> words(arguments + optind, arguments + count);
    if (words.empty() && !all) return std::fputs("tools/look SCENE [ANIMATION] [FRAME], or --all\n", stderr), 2;

    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Files::setPackageRoot(PACKAGE_DIR);
    Files::setSearchPaths({"ResourcesV300", "Riruvudur"});
    MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Chinese);
    if (!Window::create("", width, height)) return 1;
    Director::In().setDesignResolution({float(width), float(height)});
    if (all) return showAll(words.empty() ? "build/scenes" : words[0]);

    const std::string file = locate(words[0]);
    const bool numbered = words.size() == 2 && std::isdigit(words[1][0]);
    const std::string animation = words.size() > 1 && !numbered ? words[1] : "";
    const int frame = numbered ? std::atoi(words[1].c_str()) : words.size() > 2 ? std::atoi(words[2].c_str()) : -1;
    const RefPtr<Scene> scene = file.empty() ? nullptr : stage(file, animation, frame);
    if (!scene) return std::fputs("there is no such scene or animation\n", stderr), 1;
    if (output.empty()) output = fs::temp_directory_path() / (fs::path(file).stem().string() + ".png");
    if (!show(scene).savePng(output)) return 1;
    std::puts(output.c_str());
    return 0;
}
