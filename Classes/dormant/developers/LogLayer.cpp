/*
 * Displays the lines of the global DebugString in a list view. `shown` counts the lines already
 * turned into widgets, so each frame adds only the new ones. LogBtnLayer is the switch that opens
 * and closes this overlay.
 */
#include "dormant/developers/LogLayer.h"

#include <cstdio>

#include "engine/loop/Director.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "ui/base/BaseNode.h"

bool LogLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("LogLayer.csb", true);
    find<ui::ListView>("listView")->setSwallowTouches(false);
    readLine();
    scheduleUpdate();
    return true;
}

void LogLayer::readLine() {
    if (shown >= DebugString.size()) return;
    ui::ListView* const list = find<ui::ListView>("listView");
    const Size size = {Director::In().getWinSize().width, 60};
    for (; shown < DebugString.size(); ++shown) {
        char number[24];
        std::snprintf(number, sizeof number, "%03zu: ", shown);
        const RefPtr<ui::Text> line = ui::Text::create(number + DebugString[shown], "", 30);
        line->setAlignment(Align::Left);
        line->setArea(size);
        list->append(line);
    }
    if (isFollowing) list->setInnerContainerPosition({0, 0});
}

// Widgets, lines and counter are reset together. If `shown` kept its old value, new lines would
// stay hidden until the log had grown beyond it.
void LogLayer::clear() {
    find<ui::ListView>("listView")->removeAllItems();
    DebugString.clear();
    shown = 0;
}

void LogLayer::onClick(Node&, const std::string& name) {
    if (name == "pause") Director::In().pause();
    if (name == "resume") Director::In().resume();
    if (name == "clear") clear();
    if (name == "AlphaAdd") find<ui::ListView>("listView")->setBackgroundOpacity(backgroundOpacity -= 10);
    // Turning this on again doesn't scroll at once; the list moves when the next line arrives.
    if (name == "rollAble") isFollowing = !isFollowing;
}

bool LogBtnLayer::init() {
    if (!Layer::init()) return false;
    const RefPtr<ui::Text> button = ui::Text::create("SHOW_LOG", "", 30);
    button->setPosition({100, Director::In().getWinSize().height - 50});
    button->setOpacity(100);
    button->setName("SHOW_LOG");
    button->setTouchEnabled(true);
    BaseNode::onTap(*button, [this] { menuCallBack(); });
    addChild(button, 99);
    return true;
}

void LogBtnLayer::menuCallBack() {
    // The weak pointer doesn't keep the overlay alive, so removing it from its parent is enough to
    // close it, and the next tap creates a new one.
    if (log) return log->removeFromParent();
    const RefPtr<LogLayer> opened = LogLayer::create();
    log = opened.get();
    addChild(opened);
}
