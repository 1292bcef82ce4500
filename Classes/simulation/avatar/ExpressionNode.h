#pragma once

#include <functional>

#include "simulation/avatar/Expression.h"
#include "simulation/control/ActType.h"
#include "ui/base/CsbNode.h"

// The button for emotes on the match's screen, and the bubbles in which they show.
class ExpressionNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

    void addExpressionOnGameScene(bool left, ExpressionType type);
    // Puts the choice away again.
    void close();

    // Where it is set, an emote is reported like a stroke, and shows when the match says so. The computer may answer
    // one at once.
    std::function<void(ActType)> onAct;

private:
    void open();
    void pick(ExpressionType type);
    void answer(ExpressionType type);
    // The button grows out of nothing.
    void showButton();

    WeakPtr<Node> panel, button;
};
