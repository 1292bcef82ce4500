#pragma once

#include "ui/base/BaseLayer.h"

class CharacterData;
class PlayerAnimate;

// Before a match: both players run in, show how strong they are and tease each other, and off it goes. In the league
// the opponent is still to be found. Who plays, and in which mode, stands in Global.
class GameModeAni : public BaseLayer {
public:
    static RefPtr<GameModeAni> create() { return make<GameModeAni>(); }
    bool init() override;
    void onExit() override;

    void startGame();

private:
    // Each player has a stand and a card on the screen.
    enum Side { Left = 1, Right = 2 };

    void clearCards();
    void showOwnCard();
    void showName(Side side, const std::string& name);
    void showOpponent();
    void showStrength(Side side);
    RefPtr<PlayerAnimate> runIn(Side side, std::function<void()> arrived);
    void tease();

    void meet();
    void enterAlone();
    void search();
    void found();
    void stopSearching();

    RefPtr<PlayerAnimate> player, opponent;
    int scrollSound = 0;
};
