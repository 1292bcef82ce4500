#pragma once

#include "menu/MainLayer5.h"

// A page that opens inside the main menu.
struct MenuPage {
    MainLayer5::EN_CURRENT_SHOWING_MENU menu;
    bool showsFigure;
    bool isDarkened;  // darkens the menu behind it
    RefPtr<BaseLayer> (*create)(MainLayer5& menu);

    // Null for Main, and for screens that open over the menu.
    static const MenuPage* find(MainLayer5::EN_CURRENT_SHOWING_MENU menu);
};
