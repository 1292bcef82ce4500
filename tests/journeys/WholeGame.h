#pragma once

#include "tests/net/Online.h"

// Game, server and host on one clock, from the login screen on.
class WholeGame : public Online {
protected:
    WholeGame();
    ~WholeGame() override;
    void steps(int count) override;

    // Presses the button of the login screen.
    void signInAsGuest();
    // And on into the main menu, without the lessons.
    void enterGame();
    // The same from wherever the player is now.
    void enterAgain();
    // Off for whoever looks at what the menu offers by itself; otherwise nothing lies over it.
    bool isLeftAlone = true;
    // Taps at once, if the button is there.
    bool tapIfThere(const std::string& button);

private:
    void skipOffers();

    const double start = now;
};
