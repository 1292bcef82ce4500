/*
 * Opens one offscreen window per test suite and gives tests a fresh scene, frame steps and pixel
 * reads. The first at() after steps() captures the window and later ones reuse that capture until
 * steps() drops it, so nodes changed after an at() need a step before the next one.
 */
#include "tests/drawing/PixelTest.h"

#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "kit/Files.h"
#include "tests/support/Paths.h"

void PixelTest::SetUpTestSuite() {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Files::setPackageRoot(packageFile());
    Director::In().setDesignResolution({side, side});
    ASSERT_TRUE(Window::create("", side, side));
}

void PixelTest::TearDownTestSuite() { Window::close(); }

PixelTest::~PixelTest() { Director::In().shutDown(); }

void PixelTest::clear() {
    scene = Scene::create();
    Director::In().replaceScene(scene);
    steps(1);
}

void PixelTest::steps(int count) {
    captured = {};
    while (count-- > 0) Director::In().step();
}

Color4B PixelTest::at(int x, int y) {
    if (!captured) captured = Window::In()->capture();
    // Rows of the capture run from the top, so y 0 is row 39.
    return captured.at(x, side - 1 - y);
}

RefPtr<Picture> PixelTest::plain(Color4B colour, int width, int height) {
    return stripes(std::vector(size_t(width), colour), height);
}

RefPtr<Picture> PixelTest::stripes(const std::vector<Color4B>& colours, int height) {
    return Picture::create(Texture::create(int(colours.size()), height, [=] {
        Pixels pixels = Pixels::blank(int(colours.size()), height);
        for (size_t i = 0; i < pixels.size(); i += 4) {
            const Color4B c = colours[i / 4 % colours.size()];
            // Pixels hold premultiplied colours: red 255 with alpha 128 is stored as 128, 0, 0,
            // 128.
            const auto part = [&](int value) { return uint8_t(value * c.a / 255); };
            const uint8_t pixel[] = {part(c.r), part(c.g), part(c.b), c.a};
            std::copy_n(pixel, 4, &pixels.data[i]);
        }
        return pixels;
    }));
}
