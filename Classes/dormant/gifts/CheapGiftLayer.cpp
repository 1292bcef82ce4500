/*
 * Offers one pack of goods that is paid for in one of three ways. init() keeps goods and price,
 * shows the node of the chosen way and ties the buy button to it. All three ways meet in
 * getGoods(), whose callback takes off the coins or does nothing.
 */
#include "dormant/gifts/CheapGiftLayer.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/host/ADSdk.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/ui/Text.h"

namespace {

constexpr const char* videoPage = "free";

}  // namespace

bool CheapGiftLayer::init(Payment payment, std::vector<ResourceItemData> goods, int coins) {
    if (!GiftPopUp::init("2021gift/Gift2021.csb", "On")) return false;
    items = std::move(goods);
    price = coins;
    find<ui::Text>(find<Node>("coin"), "txt")->setString(std::to_string(price));
    // Payment is the index, so the order must be that of the enum: ByCoin 0, ByAd 1, Free 2. The
    // name is that of the node to show.
    const struct {
        const char* name;
        std::function<void()> pay;
    } payments[] = {{"coin", [this] { payByCoin(); }},
                    {"ad", [this] { payByAd(); }},
                    {"free", [this] { getGoods("gift2021::getGoodsCallback", [] {}); }}};
    find<Node>(payments[payment].name)->setVisible(true);
    onTap("BuyBtn", payments[payment].pay);
    showItems();
    return true;
}

void CheapGiftLayer::payByCoin() {
    // Asked before getGoods(), so a player with too few coins neither pays nor gets anything.
    if (!IapNewSystemUtil::canPayCoins(price)) return;
    // The price is handed over as a negative gain, and by the callback instead of before
    // getGoods().
    getGoods("gift2021::payByCoin",
             [this] { GameDataBaseManager::getInstance()->addCoin_network(-price, "gift2021", nullptr); });
}

// Keeps the pop-up alive: a player who has watched the video gets the goods even if it was closed meanwhile.
void CheapGiftLayer::payByAd() {
    ADSdk& host = *ADSdk::getInstance();
    if (!host.hasVideo(videoPage)) return;
    // Sent when the video is started, whereas "ad_play" below waits until it has been watched.
    host.sendAdjustEvent(Settings::In().giftVideoEvent);
    host.playVideoWithCallBack(
        [self = RefPtr<CheapGiftLayer>(this)](bool isWatched) {
            if (!isWatched) return;
            ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "giftlayer"}, {"count", 1}});
            self->getGoods("gift2021::getGoodsCallback", [] {});
        },
        videoPage);
}
