#pragma once

#include "tests/net/Online.h"

// Fixture with game, server and host on one clock. Starts at the login screen.
class WholeGame : public Online {
protected:
    WholeGame();
    ~WholeGame() override;
    void steps(int count) override;

    // Presses the button of the login screen.
    void signInAsGuest();
    // Signs in and enters the main menu, without the tutorial.
    void enterGame();
    // The same from any screen.
    void enterAgain();
    // Keeps the main menu from opening pop-ups by itself. Turn it off to test these.
    bool isLeftAlone = true;
    // Taps the button if it is visible, without waiting for it.
    bool tapIfThere(const std::string& button);

private:
    void skipOffers();

    const double start = now;
};
