// The tools that generate impulse tables.

#include <rapidjson/document.h>

#include "dormant/flights/CreateImpulseMapLayer.h"
#include "dormant/flights/DrawBox2d.h"
#include "dormant/flights/EditLayer.h"
#include "dormant/flights/ImpulseCaculate.h"
#include "dormant/tests/net/Dormant.h"
#include "engine/loop/Window.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "simulation/physics/b2BuoyancyController.h"

// Both shot types are computed for column 0, with 568 as the x of the net. The sizes are asserted
// before elements are indexed, because a shorter list would be read past its end.
TEST_F(Dormant, SimulatedShotsPassTheNet) {
    const PhysicsShape shuttle = PhysicsShape::load("Riruvudur/Physics.plist", "shuttlecock2");
    const auto smashes = computeOneGrid(l_hightSmash, 0, 568, shuttle);
    ASSERT_GT(smashes.size(), 10u);
    EXPECT_EQ(smashes[0].shot.iX, 150) << "the first try already adds the increment";
    for (size_t i = 1; i < smashes.size(); ++i) EXPECT_GT(smashes[i].shot.dis, smashes[i - 1].shot.dis);
    const auto drops = computeOneGrid(l_highHit3_hard, 0, 568, shuttle);
    ASSERT_EQ(drops.size(), 30u);
    EXPECT_EQ(drops[0].shot.dis, 1) << "a shot that touches the net has a running number";
    EXPECT_EQ(drops[1].shot.dis, 2);
    // A running number would be 3 here, so a value above 20 shows that this drop carries a
    // distance instead.
    EXPECT_GT(drops[2].shot.dis, 20);
}

TEST_F(Dormant, EditorGeneratesTheGridColumnByColumn) {
    const RefPtr<EditLayer> editor = open(EditLayer::create());
    press("C_impuse");
    waitSeconds(4);
    saveScreenshot("editor");
    EXPECT_FALSE(editor->grid.data[1].l_lowHit1_hard.empty());
    // Four seconds must be enough to fill this list in column 1 but not in column 2, so the two
    // checks depend on the pace of the generator.
    EXPECT_TRUE(editor->grid.data[2].l_lowHit1_hard.empty());
}

TEST_F(Dormant, EditorStrikesAShuttleOverTheNet) {
    const RefPtr<EditLayer> editor = open(EditLayer::create());
    // The shuttle is found as the last child of the editor, so a child added after it would break
    // this test.
    const Node& birdie = *editor->getChildren().back();
    // These are the two vectors of the Hit at the end of this file, passed in the opposite order.
    editor->runOnce({300, 300}, {60, 60});
    runSteps(30);
    EXPECT_GT(birdie.getPosition().y, 400);
    waitSeconds(4);
    saveScreenshot("editor-birdie");
    EXPECT_GT(birdie.getPosition().x, 568);
    EXPECT_NEAR(birdie.getPosition().y, 180, 10) << "the shuttle must lie on the floor";
}

// Generates the table on the screen, then simulates shots that it suggests.
TEST_F(Dormant, GeneratedImpulseTableHitsItsTargets) {
    // The file starts with two lines: one with a single entry for distance 7 that has no y, and a
    // bare 5 where an array is expected. Both must survive the generator, which adds 23 lines to
    // reach 25. The key is spelt "impusle" in the stored data.
    Files::write(Files::writableFolder() + "gameData.json", R"([[{"dis":7,"impusle":{"x":1.5}}],5])");
    open(CreateImpulseMapLayer::create());
    waitSeconds(8);
    saveScreenshot("impulse-map");
    waitSeconds(17);
    EXPECT_EQ(Files::read(Files::writableFolder() + "gameDataTestPoint.json"), "[]");

    rapidjson::Document saved, fresh(rapidjson::kArrayType);
    readJsonFromeFile(saved, "gameData.json");
    ASSERT_EQ(saved.Size(), 25u) << "new lines are appended";
    // The missing y is read as 0.
    EXPECT_EQ(getLineData(saved, 0)[7].impulse, Vec2(1.5f, 0));
    // The two seeded lines are left out, so the file written back holds just the 23 generated
    // lines, starting at index 0.
    for (int i = 2; i < 25; ++i) setLineData(fresh, getLineData(saved, i));
    writeJsonFile(fresh, "gameData.json");

    RandomCenter chance;
    chance.setInitialedIndex(RandomCenter::tableSize);
    ImpulseCaculate calculator(568, chance);
    calculator.initImpulseMap();
    const PhysicsShape shuttle = PhysicsShape::load("Physics.plist", "shuttlecock2");
    // Gives the x at which a flight has its contact. The contact index must not be negative, since
    // the cast to size_t would turn it into a huge index.
    const auto landing = [&shuttle](Vec2 hit, Vec2 impulse) {
        const Trace flight = computeFlight({impulse, hit, 0.017f}, 568, shuttle);
        return flight.points[size_t(flight.contactIndex)].x;
    };
    // The cases hit from both sides of the net, with the target on the other side: from x 60 to
    // 900, but from x 950 to 300.
    const struct {
        Vec2 hit;
        float x;
        ActType act;
        HitAreaHeight area;
    } cases[] = {
        {{60, 350}, 900, ActType::LongHit, HitAreaHeight::Middle},
        {{950, 390}, 300, ActType::LongHit, HitAreaHeight::Middle},
        {{300, 430}, 900, ActType::LongHit, HitAreaHeight::High},
        {{900, 590}, 200, ActType::JumpSmash, HitAreaHeight::High},
    };
    for (const auto& [hit, target, act, area] : cases) {
        SCOPED_TRACE(testing::Message() << "from " << hit.x << ", " << hit.y);
        // The calculator changes this argument to the x it really aims at, so it starts as a copy
        // and the target stays available for comparison. The simulated landing is then measured
        // against the changed value.
        float x = target;
        const Vec2 impulse = calculator.caculateImpulse(hit, x, act, area, false);
        EXPECT_NEAR(x, target, 75) << "nearer shots would touch the net";
        EXPECT_NEAR(landing(hit, impulse), x, 15);

        int good = 0;
        // The last argument now asks for bad hits. One counts as good if it lands across the net:
        // from x 60 a landing at 900 gives true == true, from x 950 a landing at 300 gives false
        // == false. Of 29 tries, 7 to 11 may succeed, or at most 2 for the jump smash.
        for (int i = 0; i < 29; ++i)
            good += (landing(hit, calculator.caculateImpulse(hit, x, act, area, true)) > 568) == (hit.x < 568);
        EXPECT_NEAR(good, act == ActType::JumpSmash ? 0 : 9, 2) << "most bad hits and all long bad smashes must fail";
    }
}

TEST_F(Dormant, DebugViewDrawsPhysicsBodies) {
    // Runs one step so that the latest change is on the screen, then compares a pixel with one
    // near the bottom left corner, which must stay bare background. Rows of the capture count from
    // the top, so y is flipped: y 0 is the last row.
    const auto isDrawn = [this](Vec2 at) {
        runSteps(1);
        const Pixels pixels = Window::In()->capture();
        const float scale = float(pixels.width) / Director::In().getWinSize().width;
        return !(pixels.at(int(at.x * scale), pixels.height - 1 - int(at.y * scale)) ==
                 pixels.at(5, pixels.height - 5));
    };
    const auto world = std::make_shared<PhysicsWorld>(b2Vec2{0, 0});
    // The box is 100 wide around x 568 and so spans 518 to 618, which covers 610 but not 640. At
    // scale 2 it spans 468 to 668 and covers 640 too.
    const RefPtr<Box2dSprite> box = Box2dSprite::createBox(kBodyType::Wall, {100, 60}, {568, 320}, world.get());
    const RefPtr<Birdie> birdie = Birdie::create(world.get());
    b2BuoyancyControllerDef water;
    water.surfaceOffset = 100.5f / pixelsPerMetre;
    world->CreateController(water);
    const RefPtr<DrawBox2d> view = open(DrawBox2d::create(world));
    EXPECT_TRUE(isDrawn({610, 320}));
    EXPECT_FALSE(isDrawn({640, 320}));
    Box2dSprite::setBox2dScale(2, *box->getBody());
    EXPECT_TRUE(isDrawn({640, 320}));
    box->setBox2dPosition({200, 320}, 0);
    EXPECT_FALSE(isDrawn({640, 320}));

    EXPECT_FALSE(isDrawn({700, 100}));
    view->settings.controllers = true;
    EXPECT_TRUE(isDrawn({700, 100})) << "the surface of the fluid is drawn";

    // Pausing alone would stop the world; the single step lets one frame through and then resets
    // itself, as checked below.
    view->settings.paused = view->settings.singleStep = view->settings.statistics = view->settings.profile = true;
    saveScreenshot("world");
    // The text must be the first child of the view; the cast to a reference throws if it is
    // something else.
    const std::string texts = dynamic_cast<ui::Text&>(*view->getChildren().front()).getString();
    EXPECT_TRUE(texts.starts_with("****PAUSED****\nbodies/contacts/joints = 3/0/1\nproxies")) << texts;
    EXPECT_NE(texts.find("\nsolve init [ave] (max) =  0.00 [  0.00] (  0.00)\n"), std::string::npos) << texts;
    EXPECT_FALSE(view->settings.singleStep) << "a single step lasts one frame";

    b2BodyDef definition;
    // Bodies are placed in metres, whereas isDrawn takes pixels.
    definition.position = {25, 10};
    b2CircleShape circle;
    circle.m_radius = 1;
    b2FixtureDef fixture;
    // Box2D clones the shape when it creates the fixture, so the local circle needs to live no
    // longer than that.
    fixture.shape = &circle;
    const PhysicsShape shape = PhysicsShape::load("Physics.plist", "shuttlecock2");
    const RefPtr<Box2dSprite> ball = Box2dSprite::create(kBodyType::Birdie, definition, "", fixture, world.get());
    definition.position = {30, 10};
    const RefPtr<Box2dSprite> feathers = Box2dSprite::create(kBodyType::Birdie, definition, "", shape, world.get());
    Box2dSprite::setBox2dScale(2, *ball->getBody());
    EXPECT_TRUE(isDrawn({850, 320}));
    EXPECT_TRUE(isDrawn({960, 325}));

    // The list needs one element type, hence the conversion of the birdie. With these four sprites
    // destroyed no body may remain, so they own everything in the world.
    for (const RefPtr<Box2dSprite>& sprite : {box, RefPtr<Box2dSprite>(birdie), ball, feathers}) sprite->destroy();
    EXPECT_EQ(world->GetBodyCount(), 0);
    EXPECT_FALSE(isDrawn({200, 320}));
    view->removeFromParent();

    const Hit hit{{60, 60}, {300, 300}};
    open(getDrawDebugLayer(hit, 568));
    saveScreenshot("world-of-a-flight");
    const TracePoint end = computeFlight(hit, 568, shape).points.back();
    EXPECT_TRUE(isDrawn({end.x, end.y}));
    EXPECT_TRUE(isDrawn({568, 289})) << "the net is drawn";
}
