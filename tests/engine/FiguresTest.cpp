/*
 * Plays the clips of a two-bone arm and compares where its hand ends up with positions worked out
 * beforehand. The fixture first sets the package root and writes the files, then loads the
 * skeleton and adds it to the running scene. The tests take turns between play() and steps(), and
 * read the pose back through hand().
 */
#include "engine/figure/Skeleton.h"
#include "kit/Files.h"
#include "tests/engine/SceneTest.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"

namespace {

// An arm of length 10 with a hand at its end. "swing" raises the arm within a second, "reach" moves the hand 8 further
// away within half a second, and "stretch" doubles the arm's length.
constexpr char arm[] = R"({
    "bones": [
        {"name": "arm", "parent": null, "x": 5, "y": 0, "rotation": 0, "length": 10},
        {"name": "hand", "parent": "arm", "x": 10, "y": 0, "rotation": -30, "length": 4}
    ],
    "slots": [{"name": "glove", "bone": "hand", "picture": null, "x": 0, "y": 0, "rotation": 0, "width": 4, "height": 4}],
    "clips": [
        {"name": "swing", "length": 60, "bones": {"arm": [[0, 0, "linear"], [60, 90, "linear"]]}, "slots": {}},
        {"name": "reach", "length": 30, "bones": {"arm": [[0, 360, "linear"]], "hand": [[0, 0, 0, 0, "in"], [30, 0, 8, 0, "in"]]}, "slots": {}},
        {"name": "stretch", "length": 30, "bones": {"arm": [[0, 0, 0, 0, 2, 1, "linear"]]}, "slots": {}}
    ]
})";

}  // namespace

class FigureTest : public SceneTest {
protected:
    FigureTest() {
        Files::setPackageRoot(folder.path);
        Files::write(folder.path + "arm.json", arm);
        Files::write(folder.path + "arm.atlas", "{}");
        skeleton = Skeleton::create("arm.json", "arm.atlas");
        scene().addChild(skeleton);
    }
    ~FigureTest() override { skeleton = nullptr; }

    // The position includes the parent's: in the setup pose, 5 for the arm plus 10 for the hand
    // gives 15.
    Vec2 hand() const { return skeleton->findBoneOfSlot("glove")->getPosition(); }

    const ScratchFolder folder;
    RefPtr<Skeleton> skeleton;
};

TEST_F(FigureTest, BonesFollowTheKeyframes) {
    EXPECT_EQ(hand(), Vec2(15, 0)) << "setup pose, before any clip";
    skeleton->play("swing", false);
    steps(second / 2);
    const Skeleton::Bone& bone = *skeleton->findBoneOfSlot("glove");
    EXPECT_NEAR(bone.parent->rotation, 45, 1);
    EXPECT_NEAR(hand().x, 5 + 10 * std::sqrt(0.5f), 0.2f);
    EXPECT_EQ(bone.rotation, -30);
    steps(second);
    EXPECT_NEAR(hand().y, 10, 0.001f);

    // Without mix time, the new pose applies within play(), before any step: 5 + 2 * 10 = 25.
    skeleton->setMix("swing", "stretch", 0);
    skeleton->play("stretch", true);
    EXPECT_EQ(hand(), Vec2(25, 0));
}

TEST_F(FigureTest, ClipsPlaySlowerAndPause) {
    skeleton->setTimeScale(0.5f);
    skeleton->play("reach", true);
    // Half a second at half speed leads to frame 15 of 30, where the "in" curve has covered a
    // quarter of the 8.
    steps(second / 2);
    EXPECT_NEAR(hand().x, 15 + 8 * 0.25f, 0.2f);
    skeleton->pause();
    const Vec2 before = hand();
    steps(5);
    EXPECT_EQ(hand(), before);
}

TEST_F(FigureTest, UnknownClipsAndDamagedFilesAreLogged) {
    skeleton->play("stretch", true);
    const Vec2 before = hand();
    // One error is for the unknown clip, which leaves the pose alone, and one for the file cut off
    // after 200 characters.
    expectErrors(2);
    skeleton->play("walk", true);
    EXPECT_EQ(hand(), before);
    Files::write(folder.path + "torn.json", std::string(arm, 200));
    EXPECT_FALSE(Skeleton::create("torn.json", "arm.atlas"));
}

TEST_F(FigureTest, BlendsSmoothlyBetweenClips) {
    // 0.3 seconds are almost 18 steps, so a wait of 9 interrupts a blend, while 20 lets the last
    // one finish.
    skeleton->setMix("swing", "reach", 0.3f);
    skeleton->setMix("reach", "swing", 0.3f);
    skeleton->play("swing", true);
    steps(40);

    // The second clip is interrupted in the middle of its blend.
    for (const auto& [clip, wait] : {std::pair{"reach", 9}, {"swing", 9}, {"reach", 20}}) {
        skeleton->play(clip, false);
        for (int i = 0; i < wait; ++i) {
            const Vec2 before = hand();
            steps(1);
            EXPECT_LT(hand().distance(before), 1.5f) << "a jump in " << clip << ", step " << i;
            // "reach" holds the arm at 360 degrees, the same direction as 0. Turning there from
            // about 60 by way of 180 would take the hand far below zero.
            EXPECT_GT(hand().y, -0.5f) << "rotated the long way round";
        }
    }
    EXPECT_NEAR(hand().y, 0, 0.001f);
}

TEST_F(FigureTest, CompleteCallbackRunsAfterEveryPass) {
    int ends = 0;
    skeleton->setCompleteCallback([&] {
        if (++ends == 3) skeleton->play("swing", false);
        if (ends == 4) skeleton->removeFromParent();
    });
    skeleton->play("reach", true);
    // Three passes take 88.5 steps, so the two added steps make sure that the third has ended.
    steps(second / 2 * 3 + 2);
    EXPECT_EQ(ends, 3);
    steps(3 * second);
    EXPECT_EQ(ends, 4);
}
