#include <algorithm>

#include "dormant/helpers/CaptureTools.h"
#include "dormant/helpers/GameUtils.h"
#include "engine/tree/Sprite.h"
#include "kit/Files.h"
#include "tests/journeys/WidgetTest.h"

TEST_F(WidgetTest, ScreenshotsAreTakenOneAfterAnother) {
    const RefPtr<Sprite> button = Sprite::create("Riruvudur/Test/backtotopnormal.png");
    button->setPosition({568, background->getContentSize().height - 40});
    background->addChild(button);
    std::vector<Color4B> pixels;
    const auto recordPixel = [&](const Image* image) {
        pixels.push_back(image ? image->at(568, 40) : Color4B(0, 0, 0, 0));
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
    CaptureTools::refreshCapturedImage(nullptr);
    runSteps(1);
    ASSERT_EQ(pixels.size(), 3u);
    EXPECT_EQ(pixels[2].r, pixels[2].b);

    GameUtils::removeColorGray(button);
    CaptureTools::captureScreen({});
    runSteps(2);
    EXPECT_EQ(CaptureTools::getCapturedImage()->at(568, 40), pixels[0]);

    const std::string folder = Files::writableFolder();
    for (const char* const name : {"seen.png", "seen.jpg"}) {
        std::string saved;
        EXPECT_TRUE(SaveScreenShot(folder + name, [&](const std::string& path) { saved = path; }));
        const Color4B savedPixel = Image::load(saved).at(568, 40);
        EXPECT_NEAR(savedPixel.b, pixels[0].b, 8) << name;
        EXPECT_NEAR(savedPixel.r, pixels[0].r, 8) << name;
        Files::remove(saved);
    }
    EXPECT_FALSE(SaveScreenShot(folder + "seen.JPG", {}));

    for (int i = 0; i < 2; ++i) GameUtils::screenSnapshot();
    const std::vector<std::string> files = Files::list(Files::writableFolder());
    EXPECT_EQ(std::ranges::count_if(files, [](const std::string& file) { return file.ends_with(".png"); }), 2);
}
