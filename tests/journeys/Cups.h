#pragma once

#include "engine/loop/Director.h"
#include "match/GameLayer.h"
#include "tests/journeys/WholeGame.h"

// A player with matches behind him goes through modes with screens of their own.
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
        seconds(1);  // until it stands
        tap(button);
    }
    // The match that has just begun ends, and the player goes on from its result.
    void finish(bool win) {
        waitFor("btnPanel", 20);
        seconds(1);
        ++(win ? match().playerSets : match().opponentSets);
        match().delayShowGameOver(win, false);
        press("getBtn");
    }
    GameLayer& match() { return dynamic_cast<GameLayer&>(*Director::In().getRunningScene()->getChildren().front()); }
};
