/*
 * Adds to the match HUD what an online match needs: a ping warning, emotes and tips about lost
 * connections. The tips belong to the scene tree and are only weakly referenced here, so a null
 * pointer means that none is shown. While the opponent is away, a timer started in oppoOffine()
 * calls oppoOfflineTime() once a second, until the win can be claimed or the opponent returns.
 */
#include "online/match/GameUIVs.h"

#include "core/MultiLanguageUtils.h"
#include "engine/loop/Events.h"
#include "engine/ui/Text.h"
#include "simulation/avatar/ExpressionNode.h"
#include "ui/dialogs/SnsTipLayer.h"

namespace {

constexpr int offlineTimeout = 15;  // seconds
constexpr const char* countKey = "oppoOfflineTime";

void showCountdown(SnsTipLayer& tip, int textId, int seconds) {
    tip.setTipsInfo(getStringWithId(textId) + "..." + std::to_string(seconds) + "s");
}

}  // namespace

bool GameUIVs::init(const HudParts& parts) {
    if (!GameUI::init(parts)) return false;
    find<ExpressionNode>("ExpressionNode")->onAct = [this](ActType act) { onAct(act); };
    return true;
}

// Online matches don't pause for advertisements: the opponent plays on.
void GameUIVs::gameStart() {
    GameUI::gameStart();
    Events::notifications().removeAllOf(this);
}

void GameUIVs::setWifiState(int ms) {
    GameUI::setWifiState(ms);
    if (ms > 300) find<ui::Text>("PingTxt")->setColor(Color3B::hex(0xFF7A7A));
}

void GameUIVs::showExpression(bool isOwn, ActType expression) {
    // Emotes are numbered from 1: FirstExpression itself gives 1.
    const int number = int(expression) - int(ActType::FirstExpression) + 1;
    find<ExpressionNode>("ExpressionNode")->addExpressionOnGameScene(isOwn, ExpressionType(number));
}

// ---- Lost connections. The tips close without an animation: leave() would ignore the first presses of the match.

// The button is disabled at first.
RefPtr<SnsTipLayer> GameUIVs::openTip() {
    const RefPtr<SnsTipLayer> box = SnsTipLayer::create();
    box->setBtnEnable(false);
    addChild(box);
    return box;
}

void GameUIVs::showConnectionTimeout(int seconds) {
    if (seconds) {
        if (!connectionTip) connectionTip = openTip();
        showCountdown(*connectionTip, text::weakNetwork, seconds);
    } else if (connectionTip) {
        connectionTip->removeFromParent();
    }
}

void GameUIVs::oppoOffine(bool offLine) {
    // The tip doubles as the offline flag, so a repeated report doesn't restart the countdown.
    if (offLine == bool(opponentTip)) return;
    if (!offLine) {
        unschedule(countKey);
        return opponentTip->removeFromParent();
    }
    opponentTip = openTip();
    opponentTip->closeCallback = ifAlive(this, [this] { onClaimWin(); });
    // One extra, as the direct call below takes a second off at once: the tip shows 15 right away
    // and 0 after 15 seconds, and the button is enabled a second later.
    secondsLeft = offlineTimeout + 1;
    oppoOfflineTime();
    schedule([this](float) { oppoOfflineTime(); }, countKey, 1);
}

// After the countdown the button is enabled, and claims the win.
void GameUIVs::oppoOfflineTime() {
    // If the tip has gone some other way, the timer ends itself instead of using a null pointer.
    if (!opponentTip) return unschedule(countKey);
    if (--secondsLeft >= 0) return showCountdown(*opponentTip, text::opponentDisconnected, secondsLeft);
    unschedule(countKey);
    opponentTip->setBtnEnable(true);
    opponentTip->SetTipStr(text::opponentHasLeft);
}
