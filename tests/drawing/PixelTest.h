#pragma once

#include <gtest/gtest.h>

#include "engine/draw/Picture.h"
#include "engine/loop/Layer.h"

// Fixture with a small offscreen window: tests put nodes into its scene and check single pixels.
class PixelTest : public testing::Test {
protected:
    static constexpr int side = 40;

    static void SetUpTestSuite();
    static void TearDownTestSuite();
    PixelTest() { clear(); }
    ~PixelTest() override;

    void clear();
    void steps(int count);
    // The pixel at a point, y up.
    Color4B at(int x, int y);

    // A picture of one colour.
    static RefPtr<Picture> plain(Color4B colour, int width = 10, int height = 10);
    // A picture of vertical stripes, one pixel wide.
    static RefPtr<Picture> stripes(const std::vector<Color4B>& colours, int height);

    RefPtr<Scene> scene;

private:
    Pixels captured;
};

inline constexpr Color4B black{0, 0, 0}, white{255, 255, 255}, red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255};
