#pragma once

#include "simulation/avatar/Expression.h"
#include "ui/base/CsbNode.h"

// The button for emotes on the match's screen, and the bubbles in which they show.
class ExpressionNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

    void addExpressionOnGameScene(bool left, ExpressionType type);
    // Puts the choice away again.
    void close();

    // Against the computer, who may answer.
    bool localMatch = false;

private:
    void open();
    void pick(ExpressionType type);
    void answer(ExpressionType type);
    // The button grows out of nothing.
    void showButton();

    WeakPtr<Node> panel, button;
};
