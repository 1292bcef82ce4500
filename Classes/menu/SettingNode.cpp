/*
 * Opens the settings, either on a tap or when a menu event asks for the community.
 */
#include "menu/SettingNode.h"

#include "menu/MenuEvent.h"
#include "menu/settings/SettingLayer.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<SettingNode> settingNode("SettingNode");

}  // namespace

void SettingNode::initAfterLoadFromCsb() {
    onTap("Button", [] { open(false); });
    listenToMenuEvents(this, [this](MenuEvent event) {
        // A hidden button ignores the event.
        if (event == MenuEvent::Community && isVisible()) open(true);
    });
}

void SettingNode::open(bool community) {
    SettingLayer* const settings = openPopUp(SettingLayer::create());
    // The tab is chosen on the layer that was just opened, as if the player had tapped it.
    if (community) settings->communityBtnClicked();
}
