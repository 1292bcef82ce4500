#pragma once

#include "tests/net/ClientServerTest.h"

// Fixture with game, server and host on one clock. Starts at the login screen.
class WholeGame : public ClientServerTest {
protected:
    WholeGame();
    ~WholeGame() override;
    void runSteps(int count) override;

    // Signs in from the login screen. Returns when the game begins to load.
    void signInAsGuest();
    // Signs in and enters the main menu, without the tutorial.
    void enterGame();
    // Returns to the login screen and enters the game from there.
    void reenterGame();
    // Keeps the main menu from opening gifts and offers by itself.
    bool suppressesPopUps = true;
    // Taps the button if it is visible, without waiting for it.
    bool tapIfVisible(const std::string& button);

private:
    void markPopUpsAsShown();

    const double start = now;
};
