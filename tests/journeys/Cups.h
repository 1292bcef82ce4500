#pragma once

#include "engine/loop/Director.h"
#include "match/GameLayer.h"
#include "tests/journeys/WholeGame.h"

// Fixture for modes with screens of their own: signs in a player with given values on the server.
class Cups : public WholeGame {
protected:
    void enterWith(const std::string& values) {
        enterGame();
        server->setValues(player, values);
        enterAgain();
        seconds(1);
    }
    void press(const std::string& button) {
        waitFor(button);
        seconds(1);  // until it has stopped moving
        tap(button);
    }
    // Ends the match that has just begun, and leaves its result screen.
    void finish(bool win) {
        waitFor("btnPanel", 20);
        seconds(1);
        ++(win ? match().playerSets : match().opponentSets);
        match().delayShowGameOver(win, false);
        press("getBtn");
    }
    GameLayer& match() { return dynamic_cast<GameLayer&>(*Director::In().getRunningScene()->getChildren().front()); }
};
