/*
 * Checks three parts of a match, each with as little around it as it needs. The countdown runs in
 * a real scene, the stroke texts are made from a player whose state is set by hand, and the
 * shuttle is judged by how many nodes it leaves on the background.
 */
#include "dormant/match/CountDown.h"
#include "dormant/match/RemovableBirdie.h"
#include "dormant/match/qualityHandle.h"
#include "dormant/tests/journeys/Dormant.h"
#include "match/hud/VersusLayer.h"
#include "simulation/Global.h"
#include "tests/game/HeadlessMatch.h"
#include "tests/journeys/WidgetTest.h"

TEST_F(Dormant, MatchStartsAfterACountdown) {
    Global::In().gameMode = GameMode::Training;
    const RefPtr<VersusLayer> versus = make<VersusLayer>();
    Director::In().replaceScene(createScene(versus));
    waitSeconds(0.5f);
    countDown(*versus);
    waitSeconds(1.4f);
    saveScreenshot("countdown");
    EXPECT_TRUE(findVisible("Two"));
    // The stroke button shows that the countdown has given way to the match.
    waitFor("hitShort", 8);
}

TEST_F(Journey, StrokeTextsNameSmashesAndFaults) {
    PlayerControl& hitter = *startMatch(GameMode::Training)->getPlayer();
    // The stroke being judged counts as well, so 2 earlier smashes give "x3".
    hitter.smashCount = 2;
    hitter.stroke.fault = HitFault::Exhausted;
    const auto textFor = [&](HitLineType line, bool quiet) {
        // A fresh parent for each call, so an empty list of children means that this stroke has no
        // text.
        const RefPtr<Node> parent = Node::create();
        qualityHandle(*parent, {568, 300}, hitter, line, quiet);
        const auto& texts = parent->getChildren();
        return texts.empty() ? "" : dynamic_cast<ui::Text&>(*texts.front()).getString();
    };
    EXPECT_EQ(textFor(l_hightSmash, true), "扣杀x3");
    EXPECT_EQ(textFor(l_lowSmash, false), "精准");
    // Quiet drops the praise for a low smash, though the count of high smashes above is still
    // shown.
    EXPECT_EQ(textFor(l_lowSmash, true), "");
    EXPECT_EQ(textFor(faultHitNotPass, false), "体力耗尽");
    EXPECT_EQ(textFor(l_highHit1_hard, false), "");
}

TEST_F(WidgetTest, ShuttleRemovesItsTrailsAndShadow) {
    const size_t before = background->getChildren().size();
    const RefPtr<RemovableBirdie> birdie = RemovableBirdie::create(background);
    birdie->setTrailType(TrailType::Shark);
    // The four nodes hang on the background beside each other. Removing the shuttle alone would
    // leave the others there, which is why removeAll() has to bring the count back.
    EXPECT_EQ(background->getChildren().size(), before + 4);
    birdie->removeAll();
    EXPECT_EQ(background->getChildren().size(), before);
}
