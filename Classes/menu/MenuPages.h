#pragma once

#include "menu/MainLayer5.h"

// A page that opens inside of the main menu.
struct MenuPage {
    MainLayer5::EN_CURRENT_SHOWING_MENU menu;
    bool showsFigure;
    bool isDarkened;  // the ground behind it
    RefPtr<BaseLayer> (*create)(MainLayer5& menu);

    // Null for the menu itself, and for what lies over it.
    static const MenuPage* find(MainLayer5::EN_CURRENT_SHOWING_MENU menu);
};
