#pragma once

#include <vector>

#include "ui/base/BaseLayer.h"

class ClippingNode;
class DrawNode;
class LoadEffect;

// What lies over the lesson's match: the task, the hand that points, and a darkness in which only that is lit which
// matters now. It knows no lesson; it is told what to show.
class TutorialBaseLayer : public BaseLayer {
public:
    static RefPtr<TutorialBaseLayer> create() { return make<TutorialBaseLayer>(); }
    bool init() override;
    bool onTouchBegan(Touch& touch) override;
    void onKeyPressed(int key) override;

    std::function<void()> onSkip;

    // ---- The task
    void setInfoText(int textId);
    // Done, or just set.
    void setInfoState(bool done);

    // ---- The hand, with its finger tip there. Unturned it comes from the upper left, by 90 from above.
    void showHandTips(Vec2 at, float rotation);
    void hideHand();

    // ---- One tip at a time, with all but a few things in the dark
    // Until the next touch or key, or until the player has hit something.
    void showTips(const std::string& file, Vec2 at, const std::vector<Node*>& lit, std::function<void()> closed);
    // The shuttle waits for this button: no other touch helps.
    void showHitPauseTips(Node* button, Node* shuttle);
    void closeTips();
    bool hasTips() const { return tips; }

    // ---- The first and the last word
    void showTutorialWelcome(std::function<void()> closed);
    void showTutorialOver(std::function<void()> closed);

private:
    void light(const std::vector<Node*>& nodes, const RefPtr<LoadEffect>& effect, Vec2 at);
    void showPopUp(const std::string& file, std::function<void()> closed);

    RefPtr<ClippingNode> darkness;
    RefPtr<DrawNode> holes;  // in it
    RefPtr<LoadEffect> info, hand, tips;
    std::function<void()> onTipsClosed;
    bool closesByTouch = false;
};
