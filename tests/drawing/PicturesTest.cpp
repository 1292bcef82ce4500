/*
 * Builds small scenes in the 40 by 40 window and compares single pixels with expected colours;
 * other tests check how pictures are looked up, loaded and freed. The put helpers place nodes in
 * the coordinates of their parent. Table tests pass their cases to expectPixels(), which clears
 * the scene, builds the case and reads its pixels; the remaining drawing tests fill the fixture's
 * scene directly.
 */
#include <chrono>
#include <thread>

#include "engine/loop/ColorLayer.h"
#include "engine/loop/Director.h"
#include "engine/tree/ClippingNode.h"
#include "engine/tree/DrawNode.h"
#include "engine/tree/MotionStreak.h"
#include "engine/tree/ParticleEmitter.h"
#include "engine/tree/ProgressTimer.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Layout.h"
#include "kit/Files.h"
#include "kit/PropertyList.h"
#include "tests/drawing/PixelTest.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"

namespace {

// Adds a node by its lower left corner.
template <class T> T& put(Node& parent, RefPtr<T> node, Vec2 at, int z = 0) {
    node->setAnchorPoint({0, 0});
    node->setPosition(at);
    parent.addChild(node, z);
    return *node;
}

ColorLayer& put(Node& parent, Color4B colour, Rect area, int z = 0) {
    return put(parent, ColorLayer::create(colour, area.size), area.origin, z);
}

ui::Layout& putClip(Node& parent, Rect area) {
    ui::Layout& layout = put(parent, make<ui::Layout>(), area.origin);
    layout.setContentSize(area.size);
    layout.setClippingEnabled(true);
    return layout;
}

}  // namespace

class PictureTest : public PixelTest {
protected:
    struct ExpectedPixel {
        int x, y;
        Color4B colour;
    };
    struct Case {
        const char* name;
        std::function<void(Node& scene)> build;
        std::vector<ExpectedPixel> pixels;
    };
    void expectPixels(const std::vector<Case>& cases) {
        for (const Case& c : cases) {
            clear();
            // No step runs between building and reading: the first at() captures the window, and
            // the test relies on that capture showing the new nodes.
            c.build(*scene);
            for (const auto& [x, y, colour] : c.pixels) {
                const Color4B seen = at(x, y);
                // The largest difference in one channel counts, without alpha. A tolerance of 2
                // leaves room for rounding in blending.
                const int off =
                    std::max({std::abs(seen.r - colour.r), std::abs(seen.g - colour.g), std::abs(seen.b - colour.b)});
                EXPECT_LE(off, 2) << c.name << " at " << x << ", " << y << ": " << int(seen.r) << ' ' << int(seen.g)
                                  << ' ' << int(seen.b);
            }
        }
    }
};

TEST_F(PictureTest, NodesAreDrawnInZOrderWithInheritedOpacity) {
    expectPixels({
        {"children with a z below 0 are drawn behind their parent, others in front, in the order of adding",
         [](Node& scene) {
             // The parent covers 10 to 30. Blue starts at x 5, so it shows at 7 but is hidden by
             // the parent at 12. Green and white overlap from x 25, and green wins at 27, 11 by
             // its z although white is added later.
             ColorLayer& parent = put(scene, red, {{10, 10}, {20, 20}});
             put(parent, blue, {{-5, 0}, {10, 5}}, -1);
             put(parent, green, {{15, 0}, {10, 5}}, 1);
             put(parent, white, {{15, 0}, {10, 3}});
         },
         {{7, 12, blue}, {12, 12, red}, {27, 11, green}, {32, 14, green}}},
        {"a higher global z is drawn in front of the whole tree",
         [](Node& scene) {
             put(put(scene, red, {{0, 0}, {20, 20}}), green, {{5, 5}, {10, 10}}).setGlobalZOrder(1);
             put(scene, blue, {{0, 0}, {10, 40}});
         },
         {{7, 7, green}, {2, 2, blue}, {17, 7, red}}},
        {"overlapping pictures of two textures keep their order despite batching",
         [](Node& scene) {
             const RefPtr<Picture> a = plain(red), b = plain(blue);
             // The sprites are 10 wide and start 5 apart, so a sprite covers half of the one
             // before. Drawing them grouped by texture would put one colour on top throughout and
             // change the pixel at 7 or at 12.
             for (int i = 0; i < 3; ++i) {
                 put(scene, Sprite::create(a), {float(i * 10), 0});
                 put(scene, Sprite::create(b), {float(i * 10 + 5), 0});
             }
         },
         {{2, 5, red}, {7, 5, blue}, {12, 5, red}, {17, 5, blue}, {22, 5, red}, {32, 5, blue}}},
        {"opacity is inherited; the colour and the alpha of a layer aren't",
         [](Node& scene) {
             ColorLayer& ground = put(scene, {0, 0, 0, 0}, {{0, 0}, {40, 40}});
             // Two opacities of 128 multiply to about 64 of 255. The red tint colours the sprite
             // itself, not its white child, and the alpha 0 of the ground doesn't hide either of
             // them.
             ground.setOpacity(128);
             Node& sprite = put(ground, Sprite::create(plain(white)), {0, 0});
             sprite.setOpacity(128);
             sprite.setColor({255, 0, 0});
             put(sprite, white, {{10, 0}, {10, 10}});
         },
         {{5, 5, {64, 0, 0}}, {15, 5, {64, 64, 64}}, {25, 5, black}}},
    });
}

TEST_F(PictureTest, ClipsAndStencilsMaskTheirChildren) {
    const auto putClipped = [](Node& scene, bool inverted, float threshold, RefPtr<Node> stencil) {
        // The clip lies at 10, 10, and red is moved back by as much to fill the window, so black
        // pixels show what is masked.
        ClippingNode& clip = put(scene, ClippingNode::create(stencil), {10, 10});
        clip.setInverted(inverted);
        clip.setAlphaThreshold(threshold);
        put(clip, red, {{-10, -10}, {40, 40}});
    };
    expectPixels({
        {"nested clips intersect, and don't affect another global z",
         [](Node& scene) {
             // The outer clip covers 10 to 30 and the inner one, placed relative to it, 20 to 40,
             // which leaves 20 to 30. The point at 15 is outside the inner clip, the one at 32
             // outside the outer one.
             ui::Layout& inner = putClip(putClip(scene, {{10, 10}, {20, 20}}), {{10, 10}, {20, 20}});
             put(inner, red, {{-20, -20}, {40, 40}});
             put(inner, green, {{-20, -20}, {5, 5}}).setGlobalZOrder(1);
             put(scene, blue, {{35, 35}, {5, 5}});
         },
         {{25, 25, red}, {15, 15, black}, {32, 25, black}, {2, 2, green}, {37, 37, blue}}},
        {"a rotated clip follows its own edges, also inside another one",
         [](Node& scene) {
             ui::Layout& turned = putClip(putClip(scene, {{0, 0}, {20, 40}}), {{20, 20}, {20, 20}});
             // Set after the position, the anchor moves the layout's centre to 20, 20. Turned, it
             // is a diamond reaching about 14 pixels from there: 8, 12 lies in its bounding box
             // but outside its edges, and 22, 20 inside it but beyond the outer clip, which ends
             // at x 20.
             turned.setAnchorPoint({0.5f, 0.5f});
             turned.setRotation(45);
             put(turned, red, {{-20, -20}, {60, 60}});
             put(putClip(turned, {{0, 0}, {10, 20}}), green, {{0, 0}, {20, 20}});
         },
         {{16, 14, red}, {8, 12, black}, {12, 22, green}, {22, 20, black}}},
        {"an inverted stencil without alpha test cuts out its whole shape",
         [=](Node& scene) {
             const RefPtr<DrawNode> shape = DrawNode::create();
             constexpr Vec2 corners[] = {{0, 0}, {10, 0}, {10, 10}, {0, 10}};
             // The shape has alpha 0 and still cuts, as the threshold far above 1 turns the alpha
             // test off.
             shape->drawSolidPoly(corners, {0, 0, 0, 0});
             putClipped(scene, true, 1000.5f, shape);
         },
         {{15, 15, black}, {25, 15, red}, {5, 5, red}}},
        {"with a threshold, only more opaque pixels count",
         [=](Node& scene) {
             // Two columns with alpha 100 / 255 = 0.39 and 200 / 255 = 0.78, stretched to 10
             // pixels each. With the threshold 0.6, the left one fails and the right one passes.
             const RefPtr<Sprite> shape = Sprite::create(stripes({{0, 0, 0, 100}, {0, 0, 0, 200}}, 2));
             shape->setAnchorPoint({0, 0});
             shape->setContentSize({20, 20});
             putClipped(scene, false, 0.6f, shape);
         },
         {{12, 20, black}, {28, 20, red}, {32, 20, black}}},
    });
}

TEST_F(PictureTest, SpritesBlendCropStretchAndUseShaders) {
    constexpr Color4B outline = {0x1B, 0x24, 0x40};
    const auto sprite = [](Node& scene, const RefPtr<Picture>& picture, Size size = {10, 10}) -> Sprite& {
        Sprite& made = put(scene, Sprite::create(picture), {0, 0});
        made.setContentSize(size);
        return made;
    };
    expectPixels({
        {"half transparent",
         [&](Node& scene) {
             sprite(scene, plain({255, 0, 0, 128}));
         },
         {{5, 5, {128, 0, 0}}}},
        {"additive blending",
         [&](Node& scene) {
             put(scene, {100, 0, 0}, {{0, 0}, {40, 40}});
             sprite(scene, plain({100, 100, 0})).setBlend(Blend::Add);
         },
         {{5, 5, {200, 100, 0}}}},
        {"screen blending",
         [&](Node& scene) {
             // Screen gives a + b - a * b: green is 0.5 + 0.5 - 0.25 = 0.75, or 192.
             put(scene, {128, 128, 0}, {{0, 0}, {40, 40}});
             sprite(scene, plain({255, 128, 0})).setBlend(Blend::Screen);
         },
         {{5, 5, {255, 192, 0}}}},
        {"grey",
         [&](Node& scene) {
             // Green weighs 0.587 in the usual grey formula, and 255 times that is 150.
             sprite(scene, plain({0, 255, 0})).setGrey(true);
         },
         {{5, 5, {150, 150, 150}}}},
        {"the blur shader of the package mixes two colours at their border",
         [&](Node& scene) {
             // The colours meet at y 20. Row 19 is on the red side and so keeps a little more red
             // than blue, while rows 5 and 35 are farther from the border than the radius of 8.
             const RefPtr<Texture> both =
                 Canvas::renderToTexture({40, 40}, [](Canvas& canvas, const Transform& toTexture) {
                     canvas.fill({{0, 0}, {40, 20}}, toTexture, Canvas::colour(red.rgb(), 1));
                     canvas.fill({{0, 20}, {40, 20}}, toTexture, Canvas::colour(blue.rgb(), 1));
                 });
             const RefPtr<Shader> blur = Shader::create(Files::read("Riruvudur/Shaders/Blur.fsh"));
             blur->set("resolution", Vec2{40, 40});
             blur->set("blurRadius", 8);
             blur->set("sampleNum", 8);
             sprite(scene, Picture::create(both), {40, 40}).setShader(blur);
         },
         {{20, 5, red}, {20, 19, {142, 0, 113}}, {20, 35, blue}}},
        {"a cropped part, from the upper left corner",
         [&](Node& scene) {
             put(scene, Sprite::create(stripes({red, green, blue, white}, 4)->crop({{1, 0}, {2, 4}})), {0, 0});
         },
         {{0, 0, green}, {1, 3, blue}, {2, 0, black}}},
        {"the outline of a nine-slice below its own size",
         [&](Node& scene) {
             // The top edge lies at 76 - 38 = 38 in the window, so row 36 is the second row of the
             // picture from the top, and x 10 to 24 is near the middle of its width.
             sprite(scene, Picture::find("Riruvudur/UI/button-quiet.png"), {96, 76}).setPosition({-28, -38});
         },
         {{10, 36, outline}, {17, 36, outline}, {24, 36, outline}}},
    });
}

TEST_F(PictureTest, MissingPicturesLeaveTheOldOne) {
    Sprite& shown = put(*scene, Sprite::create(plain(red)), {0, 0});
    expectErrors(2);
    shown.setPicture("nowhere.png");
    put(*scene, Sprite::create("nowhere.png"), {0, 0});
    EXPECT_EQ(at(5, 5), red);
}

TEST_F(PictureTest, ProgressBarsGrowFromTheirMidpoint) {
    ProgressTimer& bar = put(*scene, ProgressTimer::create(plain(green, 10, 40)), {0, 0});
    bar.setMidpoint({0, 0});
    bar.setBarChangeRate({0, 1});
    // A quarter of 40 is 10, so the bar fills rows 0 to 9. The rate 0, 1 makes it grow in height
    // and keep its width.
    bar.setPercentage(25);
    for (const int y : {2, 8}) EXPECT_EQ(at(5, y), green) << y;
    EXPECT_EQ(at(5, 11), black);
}

// No atlas has to be loaded first: the index says where each picture lies.
TEST_F(PictureTest, PackagedPicturesAreFoundByPathOrFileName) {
    const std::vector<std::string> before = Files::searchPaths();
    Files::setSearchPaths({"ResourcesV300", "Riruvudur"});
    const RefPtr<Picture> shirt = Picture::find("Riruvudur/Icons/Shirt-Basic.png");
    ASSERT_TRUE(shirt);
    for (const char* name : {"Icons/Shirt-Basic.png", "Shirt-Basic.png"}) EXPECT_EQ(Picture::find(name), shirt) << name;
    EXPECT_FALSE(Picture::findOptional("Shirt-basic.png"));
    Picture::removeUnused();
    EXPECT_EQ(Picture::find("Shirt-Basic.png"), shirt) << "a referenced picture was freed";
    Files::setSearchPaths(before);
}

// Freeing a page would block the game until it is loaded, and often it is needed again at once.
TEST_F(PictureTest, LoadingPagesAreNotFreed) {
    // The temporary picture ends with this statement and the weak pointer doesn't own the page, so
    // removeUnused() may free it as soon as it is loaded.
    const WeakPtr<Texture> page = &Picture::find("Riruvudur/ShareRes/res/headIconMale.png")->getTexture();
    Picture::removeUnused();
    ASSERT_TRUE(page);
    while (page->isLoading()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    Picture::removeUnused();
    EXPECT_FALSE(page);
}

TEST_F(PictureTest, LooseFilesAreLoadedUnlessDamaged) {
    const ScratchFolder folder;
    const std::string good = folder.path + "head.png", bad = folder.path + "broken.png";
    Pixels pixels = Pixels::blank(2, 2);
    // Red and alpha are 128, which is full red at half opacity in premultiplied form. Loading the
    // saved file must give the same values back.
    for (size_t i = 0; i < pixels.size(); i += 4) pixels.data[i] = pixels.data[i + 3] = 128;
    ASSERT_TRUE(pixels.savePng(good));
    // The first 40 bytes hold the PNG signature and header, 33 bytes together, but no complete
    // image data.
    ASSERT_TRUE(Files::write(bad, Files::read(good).substr(0, 40)));

    const RefPtr<Picture> picture = Picture::find(good);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->getSize(), (Size{2, 2}));
    EXPECT_EQ(Pixels::load(good).at(1, 1), (Color4B{128, 0, 0, 128}));
    EXPECT_FALSE(Picture::findOptional(bad));
    EXPECT_FALSE(Picture::findOptional(folder.path + "none.png"));
    expectErrors(1);
}

TEST_F(PictureTest, ParticlesAndStreaksTrailTheirNodeAndFade) {
    const ScratchFolder folder;
    const std::string dot = folder.path + "dot.png", sparks = folder.path + "sparks.plist";
    Pixels pixels = Pixels::blank(4, 4);
    std::fill_n(pixels.data.get(), pixels.size(), 255);
    ASSERT_TRUE(pixels.savePng(dot));
    Files::write(sparks, PropertyList::write(Value::Map{{"texture", dot},
                                                        {"rate", 60},
                                                        {"life", 0.5f},
                                                        {"startSize", 6},
                                                        {"endSize", 6},
                                                        {"startAlpha", 1},
                                                        {"endAlpha", 1}}));

    const RefPtr<ParticleEmitter> trailing = ParticleEmitter::create(sparks),
                                  attached = ParticleEmitter::create(sparks), hidden = ParticleEmitter::create(sparks);
    attached->setMovingWithNode(true);
    hidden->setVisible(false);
    const RefPtr<Node> nodes[] = {trailing, attached, hidden, MotionStreak::create(0.5f, 2, 6, {}, dot)};
    for (const RefPtr<Node>& node : nodes) scene->addChild(node);
    // These 16 steps take less than the 0.5 seconds that particles and streak last, so the trail
    // is still whole at the end.
    for (int x = 5; x <= 35; x += 2) {
        for (int i = 0; i < 4; ++i) nodes[i]->setPosition({float(x), float(5 + 10 * i)});
        steps(1);
    }
    const auto visibleRows = [this](int x) {
        std::string seen;
        for (int y = 5; y < side; y += 10) seen += at(x, y) == white ? '*' : '.';
        return seen;
    };
    EXPECT_EQ(visibleRows(20), "*..*");
    EXPECT_EQ(visibleRows(34), "**.*");
    // Longer than a life, with the nodes at rest at x 35. The old trail has gone; both visible
    // emitters go on there, and the streak has nothing left to draw.
    steps(40);
    EXPECT_EQ(visibleRows(20), "....");
    EXPECT_EQ(visibleRows(34), "**..");
}

// The old scene fades as one flattened picture: what it covered stays hidden.
TEST_F(PictureTest, TransitionsCoverTheNewSceneWithTheOldOne) {
    for (const Transition transition : {Transition::Fade, Transition::TilesToUpperRight}) {
        clear();
        put(*scene, red, {{0, 0}, {40, 40}});
        put(*scene, blue, {{0, 0}, {40, 40}}).setGlobalZOrder(5);
        const RefPtr<Scene> next = Scene::create();
        put(*next, green, {{0, 0}, {40, 40}}).setGlobalZOrder(9);
        Director::In().replaceScene(next, transition, 1);
        steps(1);
        EXPECT_GT(at(38, 38).b, 240);
        steps(29);
        const Color4B lower = at(1, 1), upper = at(38, 38);
        // Red lies under blue in the old scene. It would shine through if the old nodes faded one
        // by one.
        EXPECT_EQ(lower.r, 0);
        EXPECT_EQ(upper.r, 0);
        // About half of the second has passed. The fade mixes 128 blue with 127 green in both
        // corners; the tiles have uncovered the lower left corner and still cover the upper right.
        EXPECT_NEAR(upper.b, transition == Transition::Fade ? 128 : 255, 3);
        EXPECT_NEAR(lower.b, transition == Transition::Fade ? 128 : 0, 3);
        EXPECT_NEAR(lower.g, 255 - lower.b, 3);
        steps(31);
        EXPECT_EQ(at(20, 20), green);
    }
}
