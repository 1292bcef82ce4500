/*
 * Shows the skin event in the menu with its icon, a turning light and a countdown. Loading decides
 * whether there is an event; without one the node hides and sets up nothing else. Otherwise
 * timeSchedule() repeats every second until no time is left, then hides the node.
 */
#include "menu/entries/GiftSkinNode.h"

#include "core/tables/Tables.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"
#include "gifts/MaxGift2023Layer.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<GiftSkinNode> giftSkinNode("GiftSkinNode");

}  // namespace

void GiftSkinNode::initAfterLoadFromCsb() {
    // Despite its name, the call returns the seconds left, which timeSchedule() also displays.
    setVisible(ActivityConfigDataSingleton::getInstance()->IsOpenGiftSkinActivity2023() > 0);
    if (!isVisible()) return;
    onTap("Btn", [this] { openPopUp(MaxGift2023Layer::create()); });
    find<Node>("Light")->runAction(act::repeatForever(act::rotateBy(5, 360)));
    if (const auto event = cfg::Tables::In().maxGift2023Config.find(0)) {
        ItemIcon2023Help::setIcon(event->skinId, *find<Sprite>("Icon"));
    }
    timeSchedule();
}

void GiftSkinNode::timeSchedule() {
    const int left = ActivityConfigDataSingleton::getInstance()->IsOpenGiftSkinActivity2023();
    find<ui::Text>("Time")->setString(CommonUtils::getLocalizedTimeStringWithTimeInSeconds(left));
    left > 0 ? after(1, [this] { timeSchedule(); }) : setVisible(false);
}
