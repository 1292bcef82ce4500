// Figures and their equipment, and the state bars and emotes of a match.

#include <gtest/gtest.h>

#include <cstdlib>

#include "core/JsonConfig.h"
#include "core/MultiLanguageUtils.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/DressUp.h"
#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/loop/Layer.h"
#include "engine/scene/SceneFile.h"
#include "kit/Files.h"
#include "simulation/avatar/ExpressionNode.h"
#include "tests/game/HeadlessMatch.h"
#include "tests/support/Paths.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

using Kind = GameAnimationType;

// Gives each test the packaged data, an empty running scene and helpers that let game time pass.
// Nothing moves on its own: figures and effects advance only when a test asks for steps.
class Avatar : public testing::Test {
protected:
    Avatar() {
        // The root and the search paths must be set first, because the path of the database below
        // is looked up through them.
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
        MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Chinese);
        GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
        JsonConfig::initParams();
        PlayerAnimate::initAnimationData();
        // A fixed seed makes the random choices the same in each run.
        std::srand(1);
        Director::In().replaceScene(Scene::create());
        // The new scene needs a step before scene() can rely on it as the running one.
        steps(1);
    }
    ~Avatar() override { Director::In().shutDown(); }

    static void steps(int count) {
        while (count-- > 0) Director::In().step();
    }
    // Counts 60 steps for a second and rounds to the nearest step: 0.7 seconds are 42 steps.
    static void seconds(float time) { steps(int(std::lround(time * 60))); }
    static Scene& scene() { return *Director::In().getRunningScene(); }
    static RefPtr<PlayerAnimate> addFigure() {
        const RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
        scene().addChild(figure);
        return figure;
    }
};

// Records who hit the shuttle, where, and whether in a jump.
class RecordingMatch : public HeadlessMatch {
public:
    bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) override {
        // Copied before the base class handles the hit, so that it stays the place of contact
        // whatever the hit does to the shuttle.
        const Vec2 place = birdie;
        // A refused stroke leaves the record as it was.
        if (!HeadlessMatch::hitBirdie(control, distance, act, line)) return false;
        struck = {&control, place, act == ActType::JumpSmash};
        return true;
    }
    // Holds the latest hit only. The test clears the player before each frame, so a player found
    // afterwards has hit in that very frame.
    struct {
        PlayerControl* by = nullptr;
        Vec2 place;
        bool inJump = false;
    } struck;
};

// Takes a point 112 units along the bone that carries the racket, first into the space of the
// skeleton and then into the world, where it can be compared with the shuttle. The figure must
// have a "racket" slot, as the bone is used unchecked.
Vec2 getRacketCentre(const PlayerControl& player) {
    const Skeleton* figure = player.avatar->getSkeleton();
    return figure->getWorldTransform() * (figure->findBoneOfSlot("racket")->toSkeleton * Vec2{112, 0});
}

}  // namespace

TEST_F(Avatar, OnlineFiguresShareTheirPose) {
    std::vector<RefPtr<PlayerAnimate>> figures(8);
    for (RefPtr<PlayerAnimate>& figure : figures) {
        figure = addFigure();
        figure->displayAnimation_VsGame(Kind::Stand, true);
    }
    seconds(0.7f);
    // Leaves out the world transform: only the pose is compared, not where a figure stands.
    const auto racketOf = [](const RefPtr<PlayerAnimate>& figure) {
        return figure->getSkeleton()->findBoneOfSlot("racket")->toSkeleton * Vec2{112, 0};
    };
    for (const RefPtr<PlayerAnimate>& figure : figures) EXPECT_EQ(racketOf(figure), racketOf(figures[0]));
}

TEST_F(Avatar, RacketMeetsTheShuttle) {
    RecordingMatch match;
    RefPtr<PlayerControl> players[2];
    for (RefPtr<PlayerControl>& player : players) {
        // The first element of the array has the address of the array itself, which tells the two
        // players apart.
        const StandSide side = &player == players ? LeftSide : RightSide;
        player = new PlayerControl(side, makeCharacter(), match);
        player->setPosition({courtCentre() - 350 * float(side), playerGround});
        scene().addChild(player->avatar);
    }
    match.setPlayers(players[0], players[1]);
    match.roundStartInit(*players[0]);
    ScriptedPlayer one(*players[0], match), two(*players[1], match);

    // The first index is the player, the second is 0 for strokes from the ground and 1 for those
    // in a jump.
    int hits[2][2] = {};
    Vec2 before[2];
    // Five minutes of play, long enough for the numbers of hits required below.
    for (int frame = 0; frame < 5 * 60 * Director::stepsPerSecond; ++frame) {
        one.step();
        two.step();
        // Must be cleared before the match moves on, or an old hit would be checked again in each
        // later frame.
        match.struck.by = nullptr;
        // The figures update first, as in the scene of the match.
        steps(1);
        match.step();
        if (const PlayerControl* player = match.struck.by) {
            // The comparison gives 0 or 1, which serves as the index of the player.
            const int side = player == players[1];
            // A stroke from the ground meets the shuttle one frame before the hit.
            const Vec2 racket = match.struck.inJump ? getRacketCentre(*player) : before[side];
            EXPECT_LT(racket.distance(match.struck.place), 12)
                << (match.struck.inJump ? "jump" : "ground") << ", kind " << int(player->avatar->getCurrentType());
            ++hits[side][match.struck.inJump];
        }
        // Must stay at the end of the loop: the next frame needs the rackets as they were in this
        // one.
        for (int side : {0, 1}) before[side] = getRacketCentre(*players[side]);
    }
    // Without these minimums the test would also pass if the players hardly ever hit, since the
    // distance is checked only on a hit.
    for (const auto& [ground, jump] : hits) {
        EXPECT_GT(ground, 50);
        EXPECT_GT(jump, 10);
    }
}

TEST_F(Avatar, MissedStrokePlaysTheLowHitAnimation) {
    HeadlessMatch match;
    const RefPtr<PlayerControl> player = new PlayerControl(LeftSide, makeCharacter(), match);
    scene().addChild(player->avatar);
    match.setPlayers(player, nullptr);
    match.rallyState = RallyState::InPlay;
    for (const HitLineType line : {l_lowHit1_hard, l_lowSmash, l_hightSmash}) {
        player->stroke.line = line;
        // Replaces the low hit of the previous pass, which would otherwise satisfy the check below
        // without a new stroke.
        player->avatar->displayAnimation(Kind::RunForward, true);
        // No step follows, so the animation has to change within this call.
        player->setNormalHitLineType(ActType::ShortHit);
        EXPECT_EQ(player->avatar->getCurrentType(), Kind::LowHit) << line;
    }
}

TEST_F(Avatar, RepeatedStrokeDoesNotRestartItsAnimation) {
    const RefPtr<PlayerAnimate> figure = addFigure();
    std::vector<Kind> ended;
    figure->animationEndCallback = [&](Kind kind) { ended.push_back(kind); };

    figure->displayAnimation(Kind::HighHit, false);
    seconds(0.3f);
    // Comes in the middle of the stroke. A restart would put the animation back to its beginning,
    // so that it could not end in time for the check below. The list must hold exactly one end, so
    // a second one would fail as well.
    figure->displayAnimation(Kind::HighHit, false);
    seconds(0.3f);
    EXPECT_EQ(ended, std::vector{Kind::HighHit});
    EXPECT_EQ(figure->getCurrentType(), Kind::None) << "the next stroke must be possible at once";
}

TEST_F(Avatar, AnimationsContinueAutomatically) {
    const RefPtr<PlayerAnimate> figure = addFigure();
    figure->displayAnimation(Kind::Taunt, false);
    // The taunt does not loop, so it gives way to the standing animation of the menu by itself.
    seconds(2);
    EXPECT_EQ(figure->getCurrentType(), Kind::MenuStand);
    figure->enableBoredState();
    seconds(7.1f);
    EXPECT_EQ(figure->getCurrentType(), Kind::Bored);
    figure->displayAnimation(Kind::RunForward, true);
    // Longer than the 7.1 seconds that led to boredom above: a running figure must not get bored.
    seconds(10);
    EXPECT_EQ(figure->getCurrentType(), Kind::RunForward);

    figure->displayAnimation(Kind::SinkDown, false);
    seconds(1);
    EXPECT_EQ(figure->getCurrentType(), Kind::Kneel);
}

// A missing picture is an error in the log, which fails the test.
TEST_F(Avatar, AllEquipmentHasPictures) {
    // The plain pointer stays valid because the scene holds the figure.
    Skeleton* figure = addFigure()->getSkeleton();
    for (const bool male : {true, false}) {
        for (const char* skin : {"white", "brown", "black"}) DressUp::setBody(figure, skin, male);
        SqliteRows rows = GameDataBaseManager::getInstance()->getQuery("select EquipType, sName from EquipInfo");
        for (; !rows.atEnd(); rows.next()) {
            // Only the part before the first underscore names the pictures: "abc_1" gives "abc". A
            // name without an underscore is used whole.
            const std::string name = rows.getText("sName").substr(0, rows.getText("sName").find('_'));
            switch (rows.getInt("EquipType")) {
                case EQUIP_HEAD:
                    for (const char* hair : {"black", "yellow", "orange"})
                        DressUp::setHeadFile(figure, name, male, hair);
                    break;
                case EQUIP_BODY:
                    DressUp::setShirtFile(figure, name, male);
                    // Trousers depend on their length and not on the sex, unlike shirts.
                    for (const bool shorts : {true, false}) DressUp::setPantsFile(figure, name, shorts);
                    break;
                case EQUIP_FOOT:
                    DressUp::setShoesFile(figure, name);
                    DressUp::setSocksFile(figure, name);
                    break;
                case EQUIP_RACKET: DressUp::setRacketFile(figure, name); break;
                case EQUIP_SUIT:
                    DressUp::setSkin(figure, name, male, "Basic", "black");
                    // "NONE" is the one suit that may lack a shirt picture of its own.
                    EXPECT_TRUE(name == "NONE" || Picture::findOptional("equips/" + name + "/body_shirt.png")) << name;
                    break;
                // A new type of equipment in the database fails here until the test covers it.
                default: ADD_FAILURE() << name;
            }
        }
    }
}

// There is nothing to expect explicitly: a logged error fails the test. The reset must also cope
// with what the invalid role left behind.
TEST_F(Avatar, InvalidEquipmentLogsNoError) {
    Skeleton* figure = addFigure()->getSkeleton();
    DressUp::setRole(figure, {.equips = {{99, 1}, {-1, 1}}, .bodyColor = "green"});
    DressUp::reset(figure);
}

TEST_F(Avatar, HeadInListsWearsTheHatOfTheSuit) {
    EXPECT_EQ(DressUp::getHeadSprite(401, 0)->getPicture()->getName(), "Riruvudur/equips/Samurai/hair.png");
    EXPECT_EQ(DressUp::getHeadSprite(403, 6)->getChildren().size(), 1)
        << "a suit without a hat must show the player's own head";
}

TEST_F(Avatar, GaugeShowsEnduranceAndSkill) {
    const RefPtr<Node> gauge = SceneFile::load("Riruvudur/Shared/match-gauge.csb");
    scene().addChild(gauge);
    const RefPtr<CharacterData> player = makeCharacter(20, 50);
    PlayerStateBar bar(player);
    // The bar has no nodes yet, so this must do no harm.
    bar.setEnduranceBar(0.5f, false);  // before initNode
    bar.initNode(gauge);

    const auto part = [&](const char* name) { return BaseNode::getNodeByName(gauge, name); };
    EXPECT_EQ(part("eduBar")->getContentSize(), Size(400, 24));
    EXPECT_EQ(part("gapSpNode")->getChildren().size(), 8);
    // The scale depends on the endurance: 50 points made the bar 400 wide, 8 for each point, but
    // 51 points make it 204, only 4 for each.
    bar.refreshStateBar(51);
    EXPECT_EQ(part("eduBar")->getContentSize(), Size(204, 24));

    bar.setEnduranceBar(0.5f, true);
    for (int i = 0; i < 75; ++i) bar.ajustEnduranceBar(EnduranceState::Tired);
    EXPECT_EQ(part("eduBar")->getScaleX(), 0.5f);
    // The white bar follows the other one gradually. After 75 calls it is still about 0.005 wider
    // in scale.
    EXPECT_NEAR(part("eduBarWhite")->getScaleX(), 0.505f, 0.001f);

    // Counted before the effects start, so that any node they leave behind shows up as a
    // difference.
    const size_t childCount = gauge->getChildren().size();
    bar.setSkillProgress(Skill::Technic, 100);
    bar.setSkillProgress(Skill::Technic, 0);  // removed before its icon has appeared
    seconds(3);
    EXPECT_EQ(gauge->getChildren().size(), childCount) << "all effects must be removed";
}

TEST_F(Avatar, EmotesHaveACooldown) {
    // Must come before the screen is loaded, or the loader would not know the class of the emote
    // node and the cast below would fail.
    CsbNodeRegistMgr::registCsbNodes();
    const RefPtr<Node> screen = SceneFile::load("Riruvudur/GameUI/GameUI.csb");
    scene().addChild(screen);
    auto* emotes = dynamic_cast<ExpressionNode*>(BaseNode::getNodeByName(screen, "ExpressionNode"));
    ASSERT_TRUE(emotes);
    // Touches the middle of the node in world coordinates, so the tap takes the same way through
    // the input as that of a player.
    const auto tap = [&](const char* name) {
        const Node& node = *BaseNode::getNodeByName(emotes, name);
        const Size size = node.getContentSize();
        const Vec2 middle = node.convertToWorldSpace({size.width / 2, size.height / 2});
        for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
            Input::In().touch(1, phase, middle);
            steps(1);
        }
    };
    Node* button = BaseNode::getNodeByName(emotes, "Button");
    // An emote becomes a sibling of the node with the buttons, so the children of the parent are
    // counted.
    const size_t childCount = emotes->getParent()->getChildren().size();

    tap("Button");
    EXPECT_FALSE(button->isVisible());
    tap("Button3");
    EXPECT_EQ(emotes->getParent()->getChildren().size(), childCount + 1);
    // The times add up from the tap on the emote: still hidden after 1.6 seconds, back after 2,
    // and all emotes gone after 6.
    seconds(1.6f);
    EXPECT_FALSE(button->isVisible()) << "the button must stay hidden while the emote shows";
    seconds(0.4f);
    EXPECT_TRUE(button->isVisible());
    seconds(4);
    EXPECT_EQ(emotes->getParent()->getChildren().size(), childCount) << "the opponent's emote must be removed, too";
}
