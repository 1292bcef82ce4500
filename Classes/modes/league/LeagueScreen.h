#pragma once

#include "ui/base/BaseLayer.h"
#include "ui/lists/TableViewExt.h"

// The ten leagues side by side. The player enters one that he has opened; one that has just opened shows it.
class LeagueScreen : public BaseLayer, private ITableView {
public:
    static RefPtr<LeagueScreen> create() { return make<LeagueScreen>(); }
    bool init() override;
    void keyBackCallBack() override;

    // Where the device keeps that this player has seen a league open.
    static std::string markOf(const std::string& what);

private:
    Size sizeSource(int row) override;
    RefPtr<Node> loadSource(int row) override;
    void unloadSource(int) override {}

    void jumpTo(const char* button, int row);
    int getFirstLeague() const;
    void enter(int league);
    void showUnlocking();
    void showNewcomer();

    // ---- Which openings this player has seen, on this device
    bool isPlayUnLockAnim(int league) const;
    void recordPlayUnlockAnim(int league) const;
    void initAnimRecord() const;

    RefPtr<TableViewExt> leagues = TableViewExt::create();
    bool locked = false;       // while a league opens
    WeakPtr<Node> cardToOpen;  // of the league that is to be shown opening
    int leagueToOpen = 0;
};
