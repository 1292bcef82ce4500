/*
 * Runs the emote list and shows emotes as bubbles that remove themselves. The button and the panel
 * take turns: open() swaps the button for the panel, and a choice or the timeout hides the panel
 * and brings the button back. The timers run as actions of the button, so stopping its actions
 * cancels whichever is pending. A choice goes either to onAct or straight to a bubble with a
 * possible reply.
 */
#include "simulation/avatar/ExpressionNode.h"

#include <cstdlib>

#include "engine/loop/Director.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Button.h"
#include "ui/base/CsbNodeRegistMgr.h"
#include "ui/base/LoadEffect.h"

namespace {

using Type = ExpressionType;

const NodeClass<ExpressionNode> expressionNode("ExpressionNode");

// In seconds. After a choice the button is hidden for a while.
constexpr float listDuration = 3, bubbleDuration = 1.5f, buttonCooldown = 1.7f;
constexpr float growDuration = 0.2f;

// Possible replies of the computer to each emote.
constexpr Type answers[][3] = {
    {Type::Anger, Type::Cry, Type::Fabulous},     {Type::Proud, Type::Despise, Type::PickNose},
    {Type::Proud, Type::Despise, Type::PickNose}, {Type::Anger, Type::Despise, Type::PickNose},
    {Type::Proud, Type::Despise, Type::PickNose}, {Type::Proud, Type::Despise, Type::PickNose},
};

}  // namespace

void ExpressionNode::initAfterLoadFromCsb() {
    panel = find<Node>("bg");
    panel->setVisible(false);
    button = find<ui::Button>("Button");
    onTap("Button", [this] { open(); });
    // The buttons are numbered like ExpressionType, from 1 to 6, so the number converts directly.
    for (int n = 1; n <= 6; ++n) onTap("Button" + std::to_string(n), [this, n] { pick(Type(n)); });
}

// ---- The list of emotes

void ExpressionNode::showButton() {
    button->setVisible(true);
    button->setScale(0);
    button->runAction(act::scaleTo(growDuration, 1));
}

void ExpressionNode::open() {
    panel->setVisible(true);
    button->setVisible(false);
    // Ends a growth still in progress, so that only the closing timer remains on the button.
    button->stopAllActions();
    button->runAction(act::sequence({act::delay(listDuration), act::call([this] { close(); })}));
}

void ExpressionNode::close() {
    // After a choice the panel is already hidden; returning here keeps a call of close() from
    // cutting the button's cooldown short.
    if (!panel->isVisible()) return;
    button->stopAllActions();
    panel->setVisible(false);
    showButton();
}

void ExpressionNode::pick(Type type) {
    panel->setVisible(false);
    button->stopAllActions();
    button->runAction(act::sequence({act::delay(buttonCooldown), act::call([this] { showButton(); })}));
    // The match's emote actions follow the enum's order: Proud, 1, becomes FirstExpression itself
    // and Cry, 3, FirstExpression + 2.
    if (onAct) return onAct(ActType(int(ActType::FirstExpression) + int(type) - 1));
    addExpressionOnGameScene(true, type);
    // The computer replies to about half of the emotes.
    if (std::rand() % 2 == 0) answer(type);
}

void ExpressionNode::answer(Type type) {
    const Type reply = answers[int(type) - 1][std::rand() % 3];
    // The reply comes after 0.5 to 2 seconds.
    const float wait = 0.5f + 1.5f * float(std::rand()) / float(RAND_MAX);
    runAction(act::sequence({act::delay(wait), act::call([this, reply] { addExpressionOnGameScene(false, reply); })}));
}

// ---- Bubbles

void ExpressionNode::addExpressionOnGameScene(bool left, Type type) {
    const RefPtr<Skeleton> emote = Expression::createSkeleton(type);
    if (!emote || !getParent()) return;
    const Size window = Director::In().getWinSize();
    const RefPtr<LoadEffect> bubble = LoadEffect::create("Riruvudur/GameUI/ExpressionPopNode.csb");
    bubble->setPosition({left ? 150 : window.width - 150, window.height - 150});
    // Only the background is mirrored on the left, so the emote itself keeps its direction.
    if (Node* ground = left ? BaseNode::getNodeByName(bubble, "bgRoot") : nullptr) ground->setScaleX(-1);
    getParent()->addChild(bubble);

    emote->setPosition({0, 20});
    Expression::playAnimation(emote, type);
    bubble->addChild(emote);
    bubble->setScale(0);
    // Growing takes 0.2 seconds, standing 1.3 and shrinking 0.2. The total of 1.7 equals
    // buttonCooldown, so the button returns when the player's own bubble goes.
    bubble->runAction(act::sequence({act::scaleTo(growDuration, 1), act::delay(bubbleDuration - growDuration),
                                     act::scaleTo(growDuration, 0.01f), act::removeSelf()}));
}
