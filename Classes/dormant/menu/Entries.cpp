/*
 * Registers two entry classes under their names for the scene files, and adjusts two nodes of the
 * menu. The leaderboard entry listens for its badge event once its scene is loaded.
 */
#include "dormant/menu/Entries.h"

#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

// Registration happens when these constants are constructed; the strings must equal the class
// names in the scene files.
const NodeClass<NetRankNode> netRankNode("NetRankNode");
const NodeClass<DailySignInNode> dailySignInNode("DailySignInNode");

}  // namespace

void NetRankNode::initAfterLoadFromCsb() {
    LeftItem_abstract::initAfterLoadFromCsb();
    Events::In().listen(
        badgeEvent, [this](void* hasBadge) { showDot(*static_cast<const bool*>(hasBadge)); }, this);
}

bool DailySignInNode::shouldShow() { return SystemOpenConditionMgr::isOpenedByGameCnt_SignInSystem(); }

void positionCenterInScreen(Node& column) {
    constexpr float height = 435;
    // Comes to half the window height minus 435: a window of 640 gives 320 - 435 = -115.
    column.setPositionY((Director::In().getWinSize().height - height) / 2 - height / 2);
}

void setActivityConfig(Node& skinEvent) {
    const int suit = ActivityConfigDataSingleton::getInstance()->getAnnouncedEvent().skinId;
    ItemIcon2023Help::setIcon(suit, *BaseNode::find<Node>(&skinEvent, "Icon"));
}
