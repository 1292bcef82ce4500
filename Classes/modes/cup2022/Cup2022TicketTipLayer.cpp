/*
 * Sells tickets for diamonds or gives them for a watched video. Each way groups its changes in a
 * Batch, and the tickets are refreshed only when that succeeds. The video button is worked out
 * anew each second from the cooldown and from whether a video is ready.
 */
#include "modes/cup2022/Cup2022TicketTipLayer.h"

#include "NetSystem/NetModels/StoreKeys.h"
#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "economy/shop/MenuShopData2022.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "ui/base/CommonUtils.h"

using Cup = Cup2022DataSingleton;

namespace {

constexpr const char* videoPage = "free";

}  // namespace

bool Cup2022TicketTipLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("2022Cup/2022cupTicketTip.csb", true);
    find<ui::Text>("gemnum")->setString("X" + std::to_string(Cup::GetBuyTicketNumByConfig()));
    find<ui::Text>("adnum")->setString("X" + std::to_string(Cup::GetSeeAdTicketNumByConfig()));
    find<ui::Text>("Cnt")->setString(std::to_string(Cup::GetBuyTicketDiamondByConfig()));

    const auto bind = [this](const char* name, void (Cup2022TicketTipLayer::*offer)()) {
        onTap(name, [this, offer] { (this->*offer)(); });
    };
    bind("ButtonBuy", &Cup2022TicketTipLayer::buyBtnCallBack);
    bind("ButtonAd", &Cup2022TicketTipLayer::adBtnCallBack);
    schedule([this](float) { updateVideoButton(); }, "secondUpdate", 1);
    // The schedule first fires after a second, so the button is set once right away.
    updateVideoButton();
    return true;
}

void Cup2022TicketTipLayer::updateVideoButton() {
    const int seconds = MenuShopData2022::checkTimer(key::cupVideoWaitEnd);
    auto* const button = find<ui::Button>("ButtonAd");
    // Needs both an expired cooldown and a loaded video. Without a video the label still says
    // free, but the button is disabled.
    button->setEnabled(seconds == 0 && ADSdk::getInstance()->hasVideo(videoPage));
    find<ui::Text>(button, "adButtonText")
        ->setString(seconds > 0 ? CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(seconds)
                                : getStringWithId(text::free));
}

void Cup2022TicketTipLayer::buyBtnCallBack() {
    const int price = Cup::GetBuyTicketDiamondByConfig();
    // Closes whether or not the player can pay. Nothing after this line uses the layer, and the
    // batch's callback doesn't capture it.
    leave();
    if (!IapNewSystemUtil::canPayDiamonds(price)) return;
    const Batch batch("Cup2022Ticket::payByGem", [](bool succeeded) {
        if (!succeeded) return;
        ADSdk::getInstance()->trackGameEvent("buy_ticket", {{"count", 1}});
        Cup::RefreshTicket();
    });
    // The payment and the tickets belong to the same batch, so they share one result and need no
    // callbacks of their own.
    GameDataBaseManager::getInstance()->addDaimond_network(-price, "Cup2022Ticket_buyTicket", nullptr);
    Cup::getInstance()->AddTicket(false, Cup::GetBuyTicketNumByConfig(), nullptr, true);
}

// The video's tickets are granted even if the pop-up has closed.
void Cup2022TicketTipLayer::adBtnCallBack() {
    // Only closing needs the layer, so only this part is tied to its life; grant captures it in
    // place of the layer itself.
    const auto close = ifAlive(this, [this] { leave(); });
    const auto grant = [close](bool watched) {
        // A video that wasn't watched gives no tickets and starts no cooldown.
        if (!watched) return;
        ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "get_ticket"}, {"count", 1}});
        const Batch batch("Cup2022TicketTipLayer::adBtnCallBack", [close](bool succeeded) {
            if (!succeeded) return;
            Cup::RefreshTicket();
            close();
        });
        Cup::getInstance()->AddTicket(false, Cup::GetSeeAdTicketNumByConfig(), nullptr, true);
        // Starts the cooldown in the same batch as the tickets. updateVideoButton reads the same
        // key.
        MenuShopData2022::recordTimer(key::cupVideoWaitEnd, Cup::GetSeeAdTicketTimeByConfig());
    };
    ADSdk::getInstance()->playVideoWithCallBack(grant, videoPage);
}
