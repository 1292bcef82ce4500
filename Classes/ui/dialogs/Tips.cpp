/*
 * Plays a tip bubble's animations: "ON" opens it, "Open" loops while it stays and "OFF" closes it.
 * Every new tip passes through initNode(), which drops the old bubble with its pending actions,
 * before its text is set. Opening and closing delays are both actions of this node, so
 * stopAllActions() cancels either of them.
 */
#include "ui/dialogs/Tips.h"

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int closedFrame = 101;
constexpr float defaultDelay = 0.6f;

}  // namespace

// ---- The bubble

std::string Tips::getFile() const { return "ANM_Tips_" + std::to_string(style) + ".csb"; }

LoadEffect* Tips::getTipsNode() {
    if (!tipsNode) {
        tipsNode = LoadEffect::createAnimate(getFile());
        addChild(tipsNode);
    }
    return tipsNode;
}

void Tips::initNode(int newStyle, bool delayed, float delay) {
    SoundControl::sharedCenter()->myPlayEffect("Tips");
    stopAllActions();
    removeChild(tipsNode);
    // Makes getTipsNode() load a new bubble, so it mustn't be called again before `style` is set.
    tipsNode = nullptr;
    style = newStyle;
    if (!delayed) return show();
    getTipsNode()->stopAt(closedFrame);
    runAction(act::sequence({act::delay(delay), act::call([this] { show(); })}));
}

void Tips::setText(const std::string& text) {
    auto* const label = BaseNode::find<ui::Text>(getTipsNode(), "TipsText");
    CommonUtils::localizeText(label, text, 0);
    // The bold title font is too heavy for whole sentences.
    if (label->getFontName() == titlingFont) {
        label->setFontName(regularTitlingFont);
    }
}

// ---- Showing a tip

void Tips::setTips(int newStyle, const std::string& text, bool delayed) {
    initNode(newStyle, delayed, defaultDelay);
    setText(text);
}

void Tips::setTips(int newStyle, int id, bool delayed) { setTips(newStyle, getStringWithId(id), delayed); }

void Tips::setTips(int newStyle, int id, float openDelay, float closeDelay) {
    initNode(newStyle, true, openDelay);
    setText(getStringWithId(id));
    // Runs beside the opening delay, not after it: with delays of 0.5 and 3, the bubble opens
    // after 0.5 seconds and closes after 3.
    closeAfter(closeDelay);
}

void Tips::setTipsWithStay(int newStyle, int id, bool delayed) {
    setTips(newStyle, id, delayed);
    // Drops the show() that a delayed setTips() has queued, which would play "ON" a second time.
    stopAllActions();
    getTipsNode()->play("ON");
}

void Tips::setTipsWithAutoClose(int newStyle, const std::string& text, float seconds, bool delayed) {
    setTips(newStyle, text, delayed);
    stopAllActions();
    // Must follow stopAllActions(), which would cancel this timer as well.
    closeAfter(seconds);
}

void Tips::setTipsWithAutoClose(int newStyle, int id, float seconds, bool delayed) {
    setTipsWithAutoClose(newStyle, getStringWithId(id), seconds, delayed);
}

// ---- Opening and closing

void Tips::show() { getTipsNode()->playThenLoop("ON", "Open"); }

bool Tips::isOpen() {
    const std::string& playing = getTipsNode()->getCurAnimation();
    return playing == "ON" || playing == "Open";
}

void Tips::closeAfter(float seconds) {
    runAction(act::sequence({act::delay(seconds), act::call([this] { close(); })}));
}

// Played on a closed bubble, "OFF" would make it flash up.
void Tips::close() {
    if (isOpen()) getTipsNode()->play("OFF");
}

void Tips::closeAndDelete() {
    stopAllActions();
    // A closed bubble is hidden but still plays "OFF", because the end of that animation is what
    // removes this node.
    if (!isOpen()) getTipsNode()->setVisible(false);
    getTipsNode()->setEndCallBack(ifAlive(this, [this] { removeFromParent(); }));
    getTipsNode()->play("OFF");
}
