#pragma once

#include <vector>

#include "ui/base/BaseLayer.h"

class ClippingNode;
class DrawNode;
class LoadEffect;

// The overlay of the tutorial match: the task, a pointing hand, and a dark mask with holes for the nodes that matter.
// It doesn't know the steps; TutorialMatch tells it what to show.
class TutorialBaseLayer : public BaseLayer {
public:
    static RefPtr<TutorialBaseLayer> create() { return make<TutorialBaseLayer>(); }
    bool init() override;
    bool onTouchBegan(Touch& touch) override;
    void onKeyPressed(int key) override;

    std::function<void()> onSkip;

    // ---- The task
    void setInfoText(int textId);
    // Marks the task as done or open.
    void setInfoState(bool done);

    // ---- The hand, with its fingertip at `at`. At rotation 0 it points from the upper left, at 90 degrees from above.
    void showHandTips(Vec2 at, float rotation);
    void hideHand();

    // ---- Tips, one at a time, with everything dark but the highlighted nodes
    // Closes at the next touch or key, or with closeTips.
    void showTips(const std::string& file, Vec2 at, const std::vector<Node*>& highlighted,
                  std::function<void()> closed);
    // For a shuttle that is held until the player strikes: other touches don't close it.
    void showHitPauseTips(Node* button, Node* shuttle);
    void closeTips();
    bool hasTips() const { return tips; }

    // ---- Pop-ups at the start and the end
    void showTutorialWelcome(std::function<void()> closed);
    void showTutorialOver(std::function<void()> closed);

private:
    void highlight(const std::vector<Node*>& nodes, const RefPtr<LoadEffect>& effect, Vec2 at);
    void showPopUp(const std::string& file, std::function<void()> closed);

    RefPtr<ClippingNode> darkness;
    RefPtr<DrawNode> holes;  // stencil of the mask: the highlighted areas
    RefPtr<LoadEffect> info, hand, tips;
    std::function<void()> onTipsClosed;
    bool closesByTouch = false;
};
