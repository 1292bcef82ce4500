#pragma once

#include "ui/base/BaseLayer.h"

class LoadEffect;

// The groups and the knockout of the player's tournament, before each of his matches and after the last one. Nothing in
// the menu leads here.
class TournamentLayer : public BaseLayer {
public:
    static RefPtr<TournamentLayer> create() { return make<TournamentLayer>(); }
    bool init() override;
    void keyBackCallBack() override;

private:
    void bindButton(Node* place, const char* name, std::function<void()> pressed);
    void toggleQuitMenu();
    void showKnockout(bool on);
    void showDraw();
    void initGroupState();
    void showBracket();
    void initKnockoutNode(int round);
    void showPlace(Node* slot, int entrant, int enemy, int round);
    void scrollKnockout(float x);
    void forceGameOver();

    // ---- The end
    void gameOverShowReward();
    void showChest(int prize);
    void showWayOut();

    RefPtr<LoadEffect> quitMenu;
    bool isKnockout = false, isQuitMenuOpen = false;
};
