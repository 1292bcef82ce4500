/*
 * Plays timelines on small scenes and compares node properties with values that can be worked out
 * by hand. The scenes are written as JSON, turned into the binary format with the scene schema and
 * saved in a scratch folder, which is where SceneFile and Timeline load them from. open() builds
 * the node tree and run() attaches a timeline to a node. Nothing moves until the timeline is told
 * to play or to show a frame.
 */
#include "engine/scene/Timeline.h"

#include <flatbuffers/idl.h>

#include "engine/scene/SceneFile.h"
#include "engine/tree/Actions.h"
#include "kit/Files.h"
#include "scene_bfbs_generated.h"
#include "tests/engine/SceneTest.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"

namespace {

// The dot turns one degree per frame, so its rotation tells which frame was applied.
constexpr char badge[] = R"({
    root: { name: "Badge", children: [ { name: "Dot" } ] },
    clips: [ { name: "Blink", from: 0, to: 59 } ],
    tracks: [ { node: "Dot", what: "Rotation", keys: [ { frame: 0 }, { frame: 60, x: 60 } ] } ]
})";

// The panel is placed from the far side, so a parent 20 wider moves its x values by 20: 30, 90 and
// 0 in the keys become 50, 110 and 20 on the node. The clips leave gaps, and each property has
// keys in some clips only, which shows what a clip leaves alone.
constexpr char screen[] = R"({
    root: {
        name: "Screen", size: { x: 100, y: 100 },
        children: [
            { name: "Panel", at: { x: 90, y: 10 }, place_x: "Far", children: [ { name: "Title", opacity: 9 } ] },
            { name: "Badge", kind: "File", file: "badge.csb" }
        ]
    },
    clips: [ { name: "ON", from: 0, to: 60 }, { name: "OFF", from: 70, to: 80 }, { name: "Tip", from: 90, to: 100 } ],
    events: [ { frame: 0, name: "a" }, { frame: 30, name: "b" }, { frame: 60, name: "c" } ],
    tracks: [
        { node: "Panel", what: "At", keys: [ { frame: 0, x: 30, y: 10 }, { frame: 60, x: 90, y: 10 }, { frame: 70, x: 90, y: 10 }, { frame: 80, x: 0, y: 10 } ] },
        { node: "Panel/Title", what: "Opacity", keys: [ { frame: 0, x: 0, ease: "Step" }, { frame: 60, x: 255 }, { frame: 64, x: 255 } ] },
        { node: "Panel/Title", what: "Shown", keys: [ { frame: 70, x: 1 }, { frame: 80, x: 0 } ] },
        { node: "Badge", what: "Scale", keys: [ { frame: 90, x: 2, y: 2 } ] }
    ]
})";

}  // namespace

class TimelineTest : public SceneTest {
protected:
    TimelineTest() {
        Files::setPackageRoot(folder.path);
        write("badge", badge);
        write("screen", screen);
    }

    void write(const std::string& name, const char* json) const {
        flatbuffers::Parser parser;
        // The parser needs the schema first, because it gives the JSON names their types and
        // binary layout.
        parser.Deserialize(scene::SceneBinarySchema::data(), scene::SceneBinarySchema::size());
        // A failed assertion leaves just this function, so the file is then not written and
        // loading it fails later.
        ASSERT_TRUE(parser.ParseJson(json)) << parser.error_;
        const flatbuffers::FlatBufferBuilder& built = parser.builder_;
        Files::write(folder.path + name + ".csb",
                     {reinterpret_cast<const char*>(built.GetBufferPointer()), built.GetSize()});
    }

    // Loads the screen into a window 20 wider than its design size.
    static RefPtr<Node> open(Node& parent) {
        const RefPtr<Node> root = SceneFile::load("screen.csb");
        // The size must be set before the layout, which moves the children to fit it.
        root->setContentSize({120, 100});
        SceneFile::doLayout(*root);
        parent.addChild(root);
        return root;
    }
    static RefPtr<Timeline> run(const std::string& file, Node& node) {
        const RefPtr<Timeline> timeline = Timeline::load(file);
        node.runAction(timeline);
        return timeline;
    }

    // As a member, the folder exists before the constructor body writes into it.
    const ScratchFolder folder;
};

TEST_F(TimelineTest, AnimatesOnlyPropertiesWithKeysInTheRange) {
    const RefPtr<Node> root = open(scene());
    Node &panel = *root->getChildByName("Panel"), &title = *panel.getChildByName("Title");
    const auto getState = [&] {
        return std::tuple{panel.getPosition().x, int(title.getOpacity()), title.isVisible(),
                          root->getChildByName("Badge")->getScale()};
    };
    const auto timeline = run("screen.csb", *root);
    steps(2);
    EXPECT_EQ(getState(), std::tuple(110, 9, true, 1)) << "runs, but plays nothing yet";
    timeline->gotoFrameAndPause(30);
    // Halfway between the keys 30 and 90 the panel is at 60, plus 20. The opacity has a step, so
    // it keeps the value 0 until the next key instead of blending.
    EXPECT_EQ(getState(), std::tuple(80, 0, true, 1));
    timeline->play("ON", false);
    // The first frame is applied inside play(), before any step.
    EXPECT_EQ(getState(), std::tuple(50, 0, true, 1));
    steps(second - 1);
    // Timelines run at 60 frames a second and the engine at 59 steps. After 58 steps the frame is
    // 58.98, and the panel moves one unit per frame from 50, so it is at 108.98.
    EXPECT_NEAR(panel.getPosition().x, 109, 0.02);
    EXPECT_EQ(title.getOpacity(), 0);
    steps(2);
    EXPECT_EQ(getState(), std::tuple(110, 255, true, 1));
    EXPECT_FALSE(timeline->isPlaying());

    title.setOpacity(7);
    timeline->play("OFF", false);
    // Eleven steps cover more than the 10 frames of the clip, so its last frame is shown. The
    // opacity stays 7 because its track has no key from 70 to 80.
    steps(11);
    EXPECT_EQ(getState(), std::tuple(20, 7, false, 1));
    timeline->gotoFrameAndPause(85);  // between two animations
    EXPECT_EQ(getState(), std::tuple(20, 7, false, 1));
    // Frame 95 lies in the last clip, whose one key, at 90, sets the scale. The other tracks have
    // no keys there.
    timeline->gotoFrameAndPause(95);
    EXPECT_EQ(getState(), std::tuple(20, 7, false, 2));
}

TEST_F(TimelineTest, UnknownAnimationsAndMissingFilesAreLogged) {
    const RefPtr<Node> root = open(scene());
    const auto timeline = run("screen.csb", *root);
    timeline->gotoFrameAndPause(95);
    expectErrors(2);
    // Names are case-sensitive. An unknown one is logged and leaves the timeline at its frame. The
    // second expected error is the missing file below.
    timeline->play("On", false);
    EXPECT_EQ(timeline->getCurrentFrame(), 95);
    // A missing file's animations end at once.
    const auto missing = run("nowhere.csb", *root);
    int ends = 0;
    missing->setLastFrameCallback([&ends] { ++ends; });
    missing->play("ON", true);
    steps(3);
    // Even with looping requested, the end is reported once rather than in every step.
    EXPECT_EQ(ends, 1);
}

TEST_F(TimelineTest, FindsTheNodesOfItsSceneFile) {
    const RefPtr<Node> layer = add(), root = open(*layer);
    const auto turn = [](Node& node) { return node.getChildByName("Dot")->getRotation(); };

    // A timeline runs on the layer above the tree, and on the root of a nested file or above it.
    run("screen.csb", *layer)->gotoFrameAndPause(80);
    EXPECT_EQ(root->getChildByName("Panel")->getPosition().x, 20);
    Node& nested = *root->getChildByName("Badge");
    run("badge.csb", nested)->gotoFrameAndPause(10);
    EXPECT_EQ(turn(nested), 10);
    run("badge.csb", *layer)->gotoFrameAndPause(20);
    EXPECT_EQ(turn(nested), 20);

    // It also works on nodes created in code.
    const RefPtr<Node> custom = add();
    custom->addChild(Node::create(), 0, "Dot");
    const auto timeline = run("badge.csb", *custom);
    timeline->play("Blink", false);
    steps(3);
    // Three steps are about 3 frames, so about 3 degrees.
    EXPECT_GT(turn(*custom), 1);
}

TEST_F(TimelineTest, ContinuesOnAnotherNode) {
    const RefPtr<Node> first = add(), second = add();
    for (const RefPtr<Node>& node : {first, second}) node->addChild(Node::create(), 0, "Dot");
    const auto turn = [](Node& node) { return node.getChildByName("Dot")->getRotation(); };
    const auto timeline = run("badge.csb", *first);
    timeline->play("Blink", false);
    steps(3);
    const float before = turn(*first);
    // Running the timeline on another node moves it there at its current frame. The first dot
    // stops near 3 degrees and the second goes on to about 6, far below 20.
    second->runAction(timeline);
    steps(3);
    EXPECT_EQ(turn(*first), before);
    EXPECT_GT(turn(*second), before);
    EXPECT_LT(turn(*second), 20);
    second->removeFromParent();
    timeline->gotoFrameAndPause(40);
    // After its node has left the scene, the timeline no longer changes it. Otherwise the dot
    // would be at 40.
    EXPECT_LT(turn(*second), 20);
}

TEST_F(TimelineTest, LastStartedTimelineWins) {
    const RefPtr<Node> root = open(scene());
    const auto first = run("screen.csb", *root), second = run("screen.csb", *root);
    const auto x = [&] { return root->getChildByName("Panel")->getPosition().x; };
    // This clip holds the panel at 110 the whole time. The other timeline starts later and puts it
    // near 52, so the value shows which of the two was applied last.
    second->play(60, 70, true);
    first->play("ON", true);
    steps(2);
    EXPECT_LT(x(), 60);
    first->stopPlaying();
    steps(1);
    // With the later timeline stopped, the one still playing takes effect again.
    EXPECT_EQ(x(), 110);
}

TEST_F(TimelineTest, ReportsEventsOncePerPass) {
    // At speed 40 a step covers about 41 frames, so events must be found in the stretch between
    // two steps, not just at the frame reached.
    for (const float speed : {1.0f, 0.3f, 2.7f, 40.0f}) {
        SCOPED_TRACE(speed);
        const RefPtr<Node> root = open(scene());
        const auto timeline = run("screen.csb", *root);
        std::string events;
        timeline->setFrameEventCallback([&](Frame& frame) { events += frame.getEvent(); });
        timeline->setLastFrameCallback([&] {
            events += '.';
            // Three passes of "abc." make 12 characters. The callback then starts a range that
            // holds just the event at frame 30, which adds "b." at the end.
            if (events.size() == 12) timeline->play(25, 35, false);
        });
        timeline->setSpeed(speed);
        // Showing the frame of event "c" without playing must not report it, as the expected text
        // starts with "a".
        timeline->gotoFrameAndPause(60);
        timeline->play("ON", true);
        // This is time for about 240 frames, while three passes and the short range need 190. The
        // extra 6 steps make up for rounding at high speeds.
        steps(int(4 * second / speed) + 6);
        EXPECT_EQ(events, "abc.abc.abc.b.");
    }
}

// As in a damaged file.
TEST_F(TimelineTest, AcceptsExtremeFrameNumbers) {
    // The range spans 4,000,000,000 frames, more than a 32-bit int can hold, so a difference of
    // two frame numbers must be computed in a wider type.
    write("far", R"({
        root: { children: [ { name: "Dot" } ] },
        clips: [ { name: "All", from: -2000000000, to: 2000000000 } ],
        tracks: [ { node: "Dot", what: "Rotation", keys: [ { frame: -2000000000 }, { frame: 2000000000, x: 60 } ] } ]
    })");
    const RefPtr<Node> root = add(), dot = Node::create();
    root->addChild(dot, 0, "Dot");
    const auto timeline = run("far.csb", *root);
    timeline->gotoFrameAndPause(0);
    // Frame 0 is the middle of the range, so half of 60 degrees.
    EXPECT_NEAR(dot->getRotation(), 30, 0.01);
    timeline->setSpeed(1e9f);
    timeline->play("All", true);
    steps(5);
    // One step advances about 1.017 billion frames. Four of those pass the end by 0.068 billion,
    // which is 1.02 degrees into the next pass.
    EXPECT_NEAR(dot->getRotation(), 1, 0.1) << "the second pass has just begun";
}

TEST_F(TimelineTest, CallbacksMayStopTimelinesOrRemoveNodes) {
    const struct {
        const char* name;
        std::function<void(Timeline&, Node&)> operation;
    } cases[] = {
        {"removes the node", [](Timeline&, Node& root) { root.removeFromParent(); }},
        {"stops all actions", [](Timeline&, Node& root) { root.stopAllActions(); }},
        {"stops the timeline", [](Timeline& timeline, Node&) { timeline.stopPlaying(); }},
        {"removes itself", [](Timeline& timeline, Node&) { timeline.setFrameEventCallback(nullptr); }},
        {"shows another frame", [](Timeline& timeline, Node&) { timeline.gotoFrameAndPause(95); }},
    };
    for (const auto& [name, operation] : cases) {
        SCOPED_TRACE(name);
        int calls = 0;
        // Plain pointers leave the scene and the node as owners, so an operation can really
        // destroy the objects that are in use.
        Node* root = open(scene());
        Timeline* timeline = run("screen.csb", *root);
        // The frame is read after the operation, so it must outlive the removal of the node, the
        // timeline or this function.
        timeline->setFrameEventCallback([&calls, operation = operation, timeline, root](Frame& frame) {
            ++calls;
            operation(*timeline, *root);
            EXPECT_EQ(frame.getEvent(), "a");
        });
        timeline->play("ON", true);
        steps(3 * second);
        // Three seconds of looping would report "a" about three times, but each operation has to
        // prevent any further call.
        EXPECT_EQ(calls, 1);
    }
}
