#pragma once

#include "ui/base/BaseLayer.h"
#include "ui/lists/TableViewExt.h"

// The list of the ten leagues, where the player enters an unlocked one. A new one first plays its unlock animation.
class LeagueScreen : public BaseLayer, private ITableView {
public:
    static RefPtr<LeagueScreen> create() { return make<LeagueScreen>(); }
    bool init() override;
    void keyBackCallBack() override;

    // Device key that marks an unlock animation as seen by this player. `animation` is the league's number, or "init"
    // for the first visit.
    static std::string getSeenKey(const std::string& animation);

private:
    Size sizeSource(int row) override;
    RefPtr<Node> loadSource(int row) override;
    void unloadSource(int) override {}

    void bindJumpButton(const char* button, int row);
    int getFirstLeague() const;
    void enter(int league);
    void showUnlocking();
    void showTutorialHint();

    // ---- Unlock animations that this player has seen, on this device
    bool isPlayUnLockAnim(int league) const;
    void recordPlayUnlockAnim(int league) const;
    void initAnimRecord() const;

    RefPtr<TableViewExt> leagues = TableViewExt::create();
    bool isAnimating = false;  // while an unlock animation plays
    WeakPtr<Node> cardToOpen;  // of the league whose unlock animation is due
    int leagueToOpen = 0;
};
