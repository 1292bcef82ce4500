/*
 * Lays the tutorial's visuals over the match: the task line, a pointing hand, one tip at a time,
 * pop-ups, and a dark sheet with holes. The sheet is cut by the stencil `holes`, which redraws the
 * highlighted nodes live, so a hole follows its node. Both kinds of tips go through highlight(),
 * and closeTips() undoes it: it removes the tip, fills the holes, lifts the darkness and runs the
 * closing callback last. A pop-up also turns the darkness on but doesn't turn it off; that happens
 * when the next tip closes.
 */
#include "match/tutorial/TutorialBaseLayer.h"

#include <utility>

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/loop/ColorLayer.h"
#include "engine/tree/ClippingNode.h"
#include "engine/tree/DrawNode.h"
#include "engine/ui/Text.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr Color4B dark = {0, 0, 0, 180};
constexpr Color4B white = {255, 255, 255};
constexpr float aroundShuttle = 50;
// Drawing order from back to front. The skip button lies above even the pop-ups.
enum Depth { Darkness, Task, Tips, Hand, PopUp, Skip };

// Closes with its only button, or with Back.
class TutorialPopUp : public BaseLayer {
public:
    using BaseLayer::init;
    bool init(const std::string& file, std::function<void()> closed) {
        if (!BaseLayer::init()) return false;
        SoundControl::sharedCenter()->myPlayEffect("popUp");
        initRootNode(file, true);
        play("play");
        onTap("button", [this, closed = std::move(closed)] {
            leave();
            closed();
        });
        return true;
    }
    // Back goes through the button, so that `closed` runs on this way out too; the tutorial would
    // otherwise stop at the pop-up.
    void keyBackCallBack() override { find<ui::Widget>("button")->click(); }
};

// Draws another node at that node's place, for the stencil.
class Silhouette : public Node {
public:
    using Node::init;
    bool init(Node* original) {
        shown = original;
        return Node::init();
    }
    // Ignores the stencil's own transform and takes that of the original's parent. The hole thus
    // falls on the original, although that sits in another branch of the tree.
    void visit(Canvas& canvas, const Transform&, float) override {
        if (shown) shown->visit(canvas, shown->getParent()->getWorldTransform(), 1);
    }

private:
    // Weak, as the original may go while the tip is still open; its hole then simply closes.
    WeakPtr<Node> shown;
};

}  // namespace

bool TutorialBaseLayer::init() {
    if (!BaseLayer::init()) return false;
    setBackEnabled(false);
    setTouchEnabled(true);
    addKeyboardEventListener();
    const Size window = getContentSize();

    info = LoadEffect::create("TutorialANM/TargetInfo.csb");
    info->setPosition({window.width / 2, window.height});
    info->setVisible(false);
    addChild(info, Task);
    const RefPtr<LoadEffect> skip = LoadEffect::create("TutorialANM/SkipNode.csb");
    skip->setPosition({window.width, window.height});
    onTap(skip, "btn", [this] { onSkip(); });
    addChild(skip, Skip);

    holes = DrawNode::create();
    darkness = ClippingNode::create(holes);
    // Inverted, the sheet is drawn only where the stencil is empty: everywhere but on the
    // silhouettes.
    darkness->setInverted(true);
    darkness->setAlphaThreshold(0.5f);  // the shadows of highlighted nodes stay dark
    darkness->addChild(ColorLayer::create(dark));
    addChild(darkness, Darkness);
    hand = LoadEffect::create("TutorialANM/HandTips.csb");
    hand->playLoop("loop");
    addChild(hand, Hand);
    hideHand();
    return true;
}

// ---- The task

void TutorialBaseLayer::setInfoText(int textId) {
    info->setVisible(true);
    find<ui::Text>(info, "info")->setString(getStringWithId(textId));
}

void TutorialBaseLayer::setInfoState(bool done) { info->play(done ? "stateOn" : "stateOff"); }

// ---- The hand

void TutorialBaseLayer::showHandTips(Vec2 at, float rotation) {
    hand->setVisible(true);
    hand->setPosition(at);
    hand->setRotation(rotation);
}

void TutorialBaseLayer::hideHand() { hand->setVisible(false); }

// ---- Tips

void TutorialBaseLayer::showTips(const std::string& file, Vec2 at, const std::vector<Node*>& highlighted,
                                 std::function<void()> closed) {
    // The task line stays hidden until the next setInfoText().
    info->setVisible(false);
    const RefPtr<LoadEffect> bubble = LoadEffect::create(file);
    bubble->play("ON");
    // Must come before the next two lines: it closes the previous tip, which runs the old callback
    // and resets both `onTipsClosed` and `closesByTouch`.
    highlight(highlighted, bubble, at);
    onTipsClosed = std::move(closed);
    closesByTouch = true;
}

void TutorialBaseLayer::showHitPauseTips(Node* button, Node* shuttle) {
    const RefPtr<LoadEffect> ring = LoadEffect::create("TutorialANM/ANM_Pause_Birdie.csb");
    ring->playLoop("loop");
    highlight({button}, ring, shuttle->getPosition());
    // After highlight(), which clears the stencil. One drawing is enough, because the shuttle is
    // held in place.
    holes->drawDot(shuttle->getPosition(), aroundShuttle, white);
}

void TutorialBaseLayer::highlight(const std::vector<Node*>& nodes, const RefPtr<LoadEffect>& effect, Vec2 at) {
    closeTips();
    darkness->setVisible(true);
    for (Node* const node : nodes) holes->addChild(make<Silhouette>(node));
    tips = effect;
    tips->setPosition(at);
    addChild(tips, Tips);
}

void TutorialBaseLayer::closeTips() {
    // Makes extra calls harmless, including one from the closing callback itself, since `tips` is
    // already null by then.
    if (!tips) return;
    tips->removeFromParent();
    tips = nullptr;
    darkness->setVisible(false);
    closesByTouch = false;
    holes->clear();
    holes->removeAllChildren();
    // The callback is taken out of the member before it runs, and runs when all else is reset. It
    // can therefore open a new tip with a callback of its own, and nothing here wipes that
    // afterwards.
    if (const auto closed = std::exchange(onTipsClosed, nullptr)) closed();
}

// Nodes below get the touch or key as well: it may be for the button that the tip explains.
bool TutorialBaseLayer::onTouchBegan(Touch&) {
    if (closesByTouch) closeTips();
    return true;
}

void TutorialBaseLayer::onKeyPressed(int) {
    if (closesByTouch) closeTips();
}

// ---- Pop-ups at the start and the end

void TutorialBaseLayer::showTutorialWelcome(std::function<void()> closed) {
    showPopUp("TutorialANM/TutorialWelcom.csb", std::move(closed));
}

void TutorialBaseLayer::showTutorialOver(std::function<void()> closed) {
    showPopUp("TutorialANM/TutorialOver.csb", std::move(closed));
}

void TutorialBaseLayer::showPopUp(const std::string& file, std::function<void()> closed) {
    darkness->setVisible(true);
    addChild(make<TutorialPopUp>(file, std::move(closed)), PopUp);
}
