#pragma once

#include "menu/entries/LeftItem_abstract.h"

// The daily gift as an entry of the menu. It stands wherever a scene file names it; its owner says what a tap does.
class DailySignInNode : public LeftItem_abstract {
public:
    static bool shouldShow();
};
