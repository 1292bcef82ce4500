/*
 * Takes screenshots of a screen with one button and judges them by a single pixel in the button's
 * middle. A requested screenshot is delivered by later steps of the loop, so the tests run steps
 * between the request and the check. The same pixel then shows whether the grey effect comes and
 * goes and whether a saved file holds the picture.
 */
#include <algorithm>

#include "dormant/helpers/CaptureTools.h"
#include "dormant/helpers/GameUtils.h"
#include "engine/tree/Sprite.h"
#include "kit/Files.h"
#include "tests/journeys/WidgetTest.h"

namespace {

// A screen with a blue button, 40 pixels below the top.
class Screenshots : public WidgetTest {
protected:
    Screenshots() {
        button->setPosition({568, background->getContentSize().height - 40});
        background->addChild(button);
        runSteps(1);
    }
    // Rows of an image count from the top, while positions in the tree count from the bottom. The
    // button at height - 40 is therefore found in row 40.
    static Color4B getButtonPixel(const Image& image) { return image.at(568, 40); }

    const RefPtr<Sprite> button = Sprite::create("Riruvudur/Test/backtotopnormal.png");
};

}  // namespace

TEST_F(Screenshots, AreTakenOneAfterAnother) {
    std::vector<Color4B> pixels;
    const auto recordPixel = [&](const Image* image) {
        // A missing image is recorded as a fully transparent pixel, so a refused request leaves an
        // entry too.
        pixels.push_back(image ? getButtonPixel(*image) : Color4B(0, 0, 0, 0));
    };
    CaptureTools::captureScreen(recordPixel);
    CaptureTools::captureScreen(recordPixel);
    runSteps(3);
    ASSERT_EQ(pixels.size(), 1u) << "the second call is ignored while the first one is pending";
    EXPECT_GT(pixels[0].b, pixels[0].r + 50);

    GameUtils::AddColorGray(button);
    CaptureTools::captureScreen(recordPixel);
    runSteps(1);
    CaptureTools::onCaptureScreen(recordPixel);
    EXPECT_EQ(pixels.back(), Color4B(0, 0, 0, 0)) << "the previous screenshot hasn't been delivered yet";
    // Gives up the undelivered screenshot, so that the next step can hand it over. The list then
    // has three entries: the blue button, the refused request and the grey button.
    CaptureTools::refreshCapturedImage(nullptr);
    runSteps(1);
    ASSERT_EQ(pixels.size(), 3u);
    EXPECT_EQ(pixels[2].r, pixels[2].b);

    GameUtils::removeColorGray(button);
    // No callback is needed, since the image stays available through getCapturedImage().
    CaptureTools::captureScreen({});
    runSteps(2);
    EXPECT_EQ(getButtonPixel(*CaptureTools::getCapturedImage()), pixels[0]);
}

TEST_F(Screenshots, AreSavedAsPngOrJpg) {
    CaptureTools::captureScreen({});
    runSteps(2);
    const Color4B pixel = getButtonPixel(*CaptureTools::getCapturedImage());
    const std::string folder = Files::writableFolder();
    for (const char* const name : {"seen.png", "seen.jpg"}) {
        std::string saved;
        EXPECT_TRUE(SaveScreenShot(folder + name, [&](const std::string& path) { saved = path; }));
        const Color4B savedPixel = getButtonPixel(Image::load(saved));
        // JPG loses some detail, so the colours may differ by up to 8.
        EXPECT_NEAR(savedPixel.b, pixel.b, 8) << name;
        EXPECT_NEAR(savedPixel.r, pixel.r, 8) << name;
        // AreNumbered counts the .png files in the writable folder, so none may stay behind.
        Files::remove(saved);
    }
    // The ending is compared with regard to case, and "JPG" is refused.
    EXPECT_FALSE(SaveScreenShot(folder + "seen.JPG", {}));
}

TEST_F(Screenshots, AreNumbered) {
    // Two snapshots directly after each other need different names, or the second would overwrite
    // the first and the count would be 1.
    for (int i = 0; i < 2; ++i) GameUtils::screenSnapshot();
    const std::vector<std::string> files = Files::list(Files::writableFolder());
    EXPECT_EQ(std::ranges::count_if(files, [](const std::string& file) { return file.ends_with(".png"); }), 2);
}
