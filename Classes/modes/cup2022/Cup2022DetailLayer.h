#pragma once

#include "core/tables/Records.h"
#include "ui/base/BaseLayer.h"

class PlayerAnimate;

// The map of a cup chapter: the path of opponents up to the flag, and the button to play the next one.
class Cup2022DetailLayer : public BaseLayer {
public:
    static RefPtr<Cup2022DetailLayer> create(int itemId) { return make<Cup2022DetailLayer>(itemId); }
    using BaseLayer::init;
    bool init(int itemId);

    // The open one, or null.
    static inline WeakPtr<Cup2022DetailLayer> Inst;

private:
    void initData(const cfg::Cup2022Item& chapter);
    void showPath(const cfg::Cup2022Item& chapter, int passed);
    void showOpponentOnPath(const cfg::Cup2022Oppo& opponent, bool isNext);
    void showGoal(const cfg::Cup2022Item& chapter, Vec2 position);
    void showPrize(const cfg::Skill2022Item& skill, const cfg::Cup2022Oppo& opponent);
    void initOppo(const cfg::Cup2022Oppo& opponent);
    RefPtr<PlayerAnimate> placeFigure(const char* node);
    void pkBtnCallBack();
};
