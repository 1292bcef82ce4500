#include "menu/SettingNode.h"

#include "core/SoundControl.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"
#include "menu/MenuEvent.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<SettingNode> settingNode("SettingNode");

}  // namespace

void SettingNode::initAfterLoadFromCsb() {
    find<ui::Button>("Button")->addClickEventListener([this](Node&) { btnClicked(); });
    listenToMenu(this, [this](MenuEvent event) {
        if (event == MenuEvent::Community && clickedCallback) clickedCallback(true);
    });
}

void SettingNode::btnClicked() {
    if (!clickedCallback) return;
    SoundControl::sharedCenter()->myPlayEffect("button");
    clickedCallback(false);
}
