/*
 * Shows one pack of up to a few items in a window and sells it for diamonds. The chosen offer
 * fills the name, the items and, for a gold pack, the price; showItems and the purchase then work
 * from these fields alone. A purchase checks the balance, then pays and hands out the items in one
 * batch, and the window closes once that has succeeded.
 */
#include "gifts/Gift2021Layer.h"

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "economy/GameDataBaseManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/league/PackOffers.h"
#include "economy/rewards/IAPUtils.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace {

constexpr float middle = 338, distance = 160;  // of the items

}  // namespace

bool Gift2021Layer::init(Offer offer) {
    if (!init("2021gift/Gift2021.csb", "On")) return false;
    onTap("BuyBtn", [this] { payByGem(); });
    offer == GoldPack ? setGoldPack() : setIAPPack();
    return true;
}

// ---- The offers

void Gift2021Layer::setIAPPack() {
    const IAPPacks* const pack = PackOffers::getRankPack();
    // Without a pack the window keeps its bare layout, since showItems, which makes the buy button
    // visible, isn't reached.
    if (!pack) return;
    packName = pack->name;
    items = pack->items;
    // The rate is a percentage of the normal value, so 100 means no extra and hides the badge.
    find<Node>("Rate")->setVisible(pack->extraRate > 100);
    find<ui::Text>("percentText")->setString(std::to_string(pack->extraRate) + "%");
    find<ui::Button>("BuyBtn")->setEnabled(false);
    find<Node>("price")->setVisible(true);
    showItems();
}

void Gift2021Layer::setGoldPack() {
    const int league = League2021Layer::getRankLevel();
    // The player's league selects the row, and with it the items and their price in diamonds. A
    // league without a row leaves the window bare.
    const SqliteRows pack =
        GameDataBaseManager::getInstance()->getQuery("SELECT * FROM GoldPackInfo WHERE rankID = ?", {int64_t(league)});
    if (pack.atEnd()) return;
    packName = "goldPack" + std::to_string(league);
    items = ResourceItemDataFactory::createModels(pack.getText("item"));
    price = pack.getInt("diamondPrice");
    find<Node>("gem")->setVisible(true);
    find<ui::Text>(find<Node>("gem"), "txt")->setString(std::to_string(price));
    showItems();
}

void Gift2021Layer::showItems() {
    constexpr float singleItemScale = 1.6f;
    find<Node>("BuyBtn")->setVisible(true);
    find<Node>("Items")->setScale(items.size() == 1 ? singleItemScale : 1);
    // Centres the row around the middle: two items stand at 258 and 418, three at 178, 338 and
    // 498.
    float x = middle - distance * float(items.size() - 1) / 2;
    for (size_t i = 0; i < items.size(); ++i, x += distance) {
        // The tiles are numbered from 1, and the layout needs one for each item of the pack.
        Node* const tile = find<Node>("item" + std::to_string(i + 1));
        tile->setVisible(true);
        tile->setPositionX(x);
        find<ui::Text>(tile, "num")->setString("X" + std::to_string(items[i].amount));
        ItemIcon2023Help::setHeap(items[i], *find<Node>(tile, "icon"));
    }
}

// ---- Buying

void Gift2021Layer::payByGem() {
    // The balance must be checked here, because getGoods pays without asking.
    if (!IapNewSystemUtil::canPayDiamonds(price)) return;
    getGoods("gift2021::payByGem",
             [this] { GameDataBaseManager::getInstance()->addDaimond_network(-price, "gift2021_buyCoins", nullptr); });
}

void Gift2021Layer::getGoods(const std::string& batchName, const std::function<void()>& pay) {
    auto* const button = find<ui::Button>("BuyBtn");
    // Disabled until the answer comes, so that a second tap can't buy the pack twice.
    button->setEnabled(false);
    // After a failure the button works again for another try; after a success it stays disabled
    // while the window closes. If the window is gone before the answer, this is skipped, but the
    // items don't depend on it, as they are handed out below.
    const Batch batch(batchName, ifAlive(this, [this, button](bool succeeded) {
                          button->setEnabled(!succeeded);
                          if (!succeeded) return;
                          ADSdk::getInstance()->trackGameEvent("gift_pack_event", {{"count", 1}, {"pack", packName}});
                          close();
                      }));
    pay();
    for (const ResourceItemData& item : items) item.distribute();
}
