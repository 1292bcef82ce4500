#pragma once

#include <optional>

#include "match/hud/VersusLayer.h"
#include "online/VSCmdCenter.h"

// Before a match of the league: the player comes in, and the match server finds him an opponent, a player or the
// computer. Without one the screen closes.
class MatchAni : public VersusLayer, public VSMsg_abstract {
public:
    static RefPtr<MatchAni> create() { return make<MatchAni>(); }
    bool init() override;
    void onExit() override;

    void startMatch(int league);

    void onLoginIn(bool success) override;
    void onMatchResult(const S2CStartMatchData& result) override;

private:
    void startSearch();
    void countDown();
    void rollNames();
    void stopSearch();
    void meet();
    void meetComputer();
    void matched(bool byComputer);
    void giveUp();

    // Somebody who waited may be found at once; he comes in after the player.
    bool isSearching = false;
    std::optional<S2CStartMatchData> found;

    int league = 0;
    int countdown = 15;
    int scrollSound = 0;
};
