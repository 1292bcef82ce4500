/*
 * Shows, hides and animates a badge that belongs to the node tree and is only held weakly, so both
 * methods do nothing when it is unset or gone.
 */
#include "ui/base/WithTipsDot.h"

#include "ui/base/BaseNode.h"

void WithTipsDot::showDot(bool shown) {
    if (dot) dot->setVisible(shown);
}

void WithTipsDot::playAnmDotAnim(EN_TIPS_TYPE look) {
    if (!dot) return;
    const auto show = [this](const char* name, bool shown) { BaseNode::find<Node>(dot, name)->setVisible(shown); };
    show("PanelOfText", false);
    show("PanelGeneral", look == Free);
    show("Info", look != Free);

    BaseNode::play(dot, "Ready_Loop", true);
}
