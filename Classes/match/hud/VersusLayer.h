#pragma once

#include "ui/base/BaseLayer.h"

class PlayerAnimate;

// The versus screen before a match: both players run in, with their names and properties. Reads the players and the
// mode from Global.
class VersusLayer : public BaseLayer {
public:
    static inline WeakPtr<VersusLayer> Inst;

    bool init() override;
    void keyBackCallBack() override {}  // this screen can't be left

    // Opens the match scene.
    void startGame();

protected:
    // The number in the names of a player's nodes, such as "player_1".
    enum Side { Left = 1, Right = 2 };

    void showName(Side side, const std::string& name);
    void showOpponent();
    void showStrength(Side side);
    RefPtr<PlayerAnimate> addFigure(Side side);
    RefPtr<PlayerAnimate> runIn(Side side, std::function<void()> arrived);
    void playTaunt();

    RefPtr<PlayerAnimate> player, opponent;

private:
    void clearCards();
    void showOwnCard();
};
