#pragma once

#include "engine/ui/Button.h"

// Shows a price below the title of a button, or a text in its middle. The button must outlive this object.
class CustomButtonManager {
public:
    CustomButtonManager(ui::Button* button, int titleId);

    // Disables the button.
    void showCenterText(int textId);
    // An unaffordable price is red, but doesn't disable the button.
    void showPrice(int coins, bool enabled);

private:
    void setPriceVisible(bool shown);

    ui::Button* button;
    ui::Text* title;
    Node* costSprite;
    ui::Text* costText;
    ui::Text* centerText;
};
