#pragma once

#include <optional>

#include "match/hud/VersusLayer.h"
#include "online/VSCmdCenter.h"

// Matchmaking for the leagues: shows the player's entrance while the match server looks for an opponent, human or AI.
// Closes when there is none.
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
    void introduceOpponent();
    void initComputerOpponent();
    void matched(bool isComputer);
    void cancelSearch();

    // False during the player's entrance. An opponent found meanwhile waits in `found` until it is over.
    bool isSearching = false;
    std::optional<S2CStartMatchData> found;

    int league = 0;
    int countdown = 15;
    int scrollSound = 0;
};
