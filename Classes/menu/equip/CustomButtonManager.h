#pragma once

#include "engine/ui/Button.h"

// A button with a price below its title, or with one word in its middle. It belongs to the screen of the button.
class CustomButtonManager {
public:
    CustomButtonManager(ui::Button* button, int titleId);

    void showCenterText(int textId);
    // The button is off without `enabled`. A price that is too high is red: the button then leads to the shop.
    void showPrice(int coins, bool enabled);

private:
    void setPriceVisible(bool shown);

    ui::Button* button;
    ui::Text* title;
    Node* costSprite;
    ui::Text* costText;
    ui::Text* centerText;
};
