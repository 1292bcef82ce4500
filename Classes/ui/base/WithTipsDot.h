#pragma once

#include "engine/tree/Node.h"

// Mixin for menu entries and buttons with a red badge, which pulses while there is something new.
class WithTipsDot {
public:
    enum EN_TIPS_TYPE : int { Info, Free = 2 };

protected:
    // The badge's node in the scene file; null for none.
    void setDot(Node* node) { dot = node; }
    void showDot(bool shown);
    void playAnmDotAnim(EN_TIPS_TYPE look);

private:
    WeakPtr<Node> dot;
};
