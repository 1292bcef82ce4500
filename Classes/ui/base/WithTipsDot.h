#pragma once

#include "engine/tree/Node.h"

// The red badge of entries and buttons, which breathes while there is something to see. Mixed into whatever has one.
class WithTipsDot {
public:
    enum EN_TIPS_TYPE : int { Info, InfoToo, Free };

protected:
    // The node of the scene file that shows the badge; null for none.
    void setDot(Node* node) { dot = node; }
    void showDot(bool shown);
    void playAnmDotAnim(EN_TIPS_TYPE look);

private:
    WeakPtr<Node> dot;
};
