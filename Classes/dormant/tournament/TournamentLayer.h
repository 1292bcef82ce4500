#pragma once

#include "ui/base/BaseLayer.h"

class LoadEffect;

// Shows the groups and the knockout bracket of the tournament, before each match and after the last one. Not reachable
// from the menu.
class TournamentLayer : public BaseLayer {
public:
    static RefPtr<TournamentLayer> create() { return make<TournamentLayer>(); }
    bool init() override;
    void keyBackCallBack() override;

private:
    void bindButton(Node* parent, const char* name, std::function<void()> onPressed);
    void toggleQuitMenu();
    void showKnockout(bool on);
    void showDraw();
    void initGroupState();
    void showBracket();
    void initKnockoutNode(int round);
    void fillSlot(Node* slot, int entrant, int enemy, int round);
    void scrollKnockout(float x);
    void forceGameOver();

    // ---- Result and reward
    void gameOverShowReward();
    void showChest(int prize);
    void showExitButton();

    RefPtr<LoadEffect> quitMenu;
    bool isKnockout = false, isQuitMenuOpen = false;
};
