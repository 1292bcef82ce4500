/*
 * Draws a figure with two slots, replaces its slot pictures between frames and checks the pixels
 * at their edges.
 */
#include "engine/figure/Skeleton.h"
#include "kit/Files.h"
#include "tests/drawing/PixelTest.h"
#include "tests/support/ScratchFolder.h"

namespace {

// A shirt above trousers, each as large as its pictures.
constexpr char doll[] = R"({
    "bones": [{"name": "body", "parent": null, "x": 0, "y": 0, "rotation": 0, "length": 20}],
    "slots": [
        {"name": "trousers", "bone": "body", "picture": "trousers", "x": 2, "y": 5, "rotation": 0, "width": 4, "height": 10},
        {"name": "shirt", "bone": "body", "picture": "shirt", "x": 2, "y": 15, "rotation": 0, "width": 4, "height": 10}
    ],
    "clips": [{"name": "stand", "length": 1, "bones": {}, "slots": {}}]
})";

}  // namespace

using FigureDrawingTest = PixelTest;

TEST_F(FigureDrawingTest, ReplacedClothesShowInTheNextFrame) {
    const ScratchFolder folder;
    Files::write(folder.path + "doll.json", doll);
    // The atlas can be empty because both slots get their pictures from setSlotPicture().
    Files::write(folder.path + "doll.atlas", "{}");
    const RefPtr<Skeleton> figure = Skeleton::create(folder.path + "doll.json", folder.path + "doll.atlas");
    scene->addChild(figure);
    // Slots are placed by their centres: the trousers at 2, 5 with a size of 4 by 10 cover x 0 to
    // 3 and y 0 to 9, and the shirt at 2, 15 covers y 10 to 19. So x 4 and y 20 are the first
    // pixels outside.
    const auto expectColours = [&](const std::vector<Color4B>& trousers, const std::vector<Color4B>& shirt) {
        steps(1);
        for (int x = 0; x < 4; ++x) {
            for (int y : {0, 9}) EXPECT_EQ(at(x, y), trousers[size_t(x)]) << x << ", " << y;
            for (int y : {10, 19}) EXPECT_EQ(at(x, y), shirt[size_t(x)]) << x << ", " << y;
        }
        EXPECT_EQ(at(4, 5), black);
        EXPECT_EQ(at(2, 20), black);
    };

    const std::vector<Color4B> striped{red, green, blue, white}, plain{blue, blue, blue, blue},
        torn{black, red, red, black};
    figure->setSlotPicture("trousers", stripes(striped, 10));
    figure->setSlotPicture("shirt", stripes(plain, 10));
    expectColours(striped, plain);
    // Changes one slot after a frame was drawn, so a stale shirt or a change to the trousers would
    // show.
    figure->setSlotPicture("shirt", stripes(torn, 10));
    expectColours(striped, torn);
}
