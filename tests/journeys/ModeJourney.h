#pragma once

#include "engine/loop/Director.h"
#include "match/GameLayer.h"
#include "tests/journeys/WholeGame.h"

// Fixture for game modes with screens of their own: signs in a player with given values on the server.
class ModeJourney : public WholeGame {
protected:
    void enterGameWith(const std::vector<StoreValue>& values) {
        enterGame();
        setStored(values);
        reenterGame();
        waitSeconds(1);
    }
    void waitAndTap(const std::string& button) {
        waitFor(button);
        waitSeconds(1);  // until it has stopped moving
        tap(button);
    }
    // Ends the match that has just begun, and leaves its result screen.
    void finishMatch(bool isWon) {
        waitFor("btnPanel", 20);
        waitSeconds(1);
        ++(isWon ? match().playerSets : match().opponentSets);
        match().delayShowGameOver(isWon, false);
        waitAndTap("getBtn");
    }
    GameLayer& match() { return dynamic_cast<GameLayer&>(*Director::In().getRunningScene()->getChildren().front()); }
};
