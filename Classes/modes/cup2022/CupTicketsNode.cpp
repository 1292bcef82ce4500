/*
 * Shows the ticket total and the recovery countdown on a node loaded from a csb file. The texts
 * are rewritten at load, on each ticket event and once a second, so that the countdown runs on
 * while no event arrives.
 */
#include "modes/cup2022/CupTicketsNode.h"

#include "engine/loop/Events.h"
#include "engine/ui/Text.h"
#include "modes/cup2022/Cup2022TicketTipLayer.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<CupTicketsNode> cupTicketsNode("CupTicketsNode");

}  // namespace

void CupTicketsNode::initAfterLoadFromCsb() {
    onTap("Button", [] { openPopUp(Cup2022TicketTipLayer::create()); });
    Events::In().listen(
        Cup2022DataSingleton::ticketEvent, [this](void*) { refreshTicket(); }, this);
    schedule([this](float) { refreshTicket(); }, "secondUpdate", 1);
    refreshTicket();
}

void CupTicketsNode::refreshTicket() {
    Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    const int seconds = cup.CheckRecoverTicket();
    find<ui::Text>("TextTicketCnt")->setString(std::to_string(cup.GetTicketTotal()));
    // The countdown shows only while seconds remain; at zero or below the text is cleared.
    find<ui::Text>("TextRecoverTime")
        ->setString(seconds > 0 ? CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(seconds) : "");
}
