#pragma once

#include <functional>

#include "simulation/avatar/Expression.h"
#include "simulation/control/ActType.h"
#include "ui/base/CsbNode.h"

// The emote button on the match screen, and the bubbles that show emotes.
class ExpressionNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

    void addExpressionOnGameScene(bool left, ExpressionType type);
    // Closes the list of emotes.
    void close();

    // If set, a chosen emote is only reported, and the match shows it. Otherwise it is shown at once, and the computer
    // may reply.
    std::function<void(ActType)> onAct;

private:
    void open();
    void pick(ExpressionType type);
    void answer(ExpressionType type);
    // Shows the button, growing from scale 0.
    void showButton();

    WeakPtr<Node> panel, button;
};
