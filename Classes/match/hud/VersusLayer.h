#pragma once

#include "ui/base/BaseLayer.h"

class PlayerAnimate;

// Before a match: both players run in, show how strong they are and tease each other. Who plays, and in which mode,
// stands in Global.
class VersusLayer : public BaseLayer {
public:
    static inline WeakPtr<VersusLayer> Inst;

    bool init() override;
    void keyBackCallBack() override {}  // nobody turns back here

    // Off to the match.
    void startGame();

protected:
    // Each player has a stand and a card on the screen.
    enum Side { Left = 1, Right = 2 };

    void showName(Side side, const std::string& name);
    void showOpponent();
    void showStrength(Side side);
    RefPtr<PlayerAnimate> addFigure(Side side);
    RefPtr<PlayerAnimate> runIn(Side side, std::function<void()> arrived);
    void tease();

    RefPtr<PlayerAnimate> player, opponent;

private:
    void clearCards();
    void showOwnCard();
};
