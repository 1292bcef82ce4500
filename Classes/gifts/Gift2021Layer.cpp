#include "gifts/Gift2021Layer.h"

#include <algorithm>
#include <iterator>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "core/SoundControl.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/league/PackOffers.h"
#include "economy/rewards/IAPUtils.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace {

constexpr float middle = 338, distance = 160;  // of the items

constexpr std::pair<EN_RESOURCE_TYPE, const char*> tiles[] = {
    {EN_RESOURCE_TYPE::Coins, "coinitem"},
    {EN_RESOURCE_TYPE::Diamonds, "gemitem"},
    {EN_RESOURCE_TYPE::EquipPieces, "equipitem"},
    {EN_RESOURCE_TYPE::Chest, "chestitem"},
    {EN_RESOURCE_TYPE::EnergyDrink, "enduranceitem"},
    {EN_RESOURCE_TYPE::Ticket, "ticketitem"},
};

}  // namespace

bool Gift2021Layer::init(Offer offer) {
    if (!init("2021gift/Gift2021.csb", "On")) return false;
    find<ui::Button>("BuyBtn")->addClickEventListener([this](Node&) { payByGem(); });
    offer == GoldPack ? setGoldPack() : setIAPPack();
    return true;
}

// ---- What it offers

void Gift2021Layer::setIAPPack() {
    const IAPPacks* const pack = PackOffers::getRankPack();
    if (!pack) return;
    packName = pack->name;
    items = pack->items;
    find<Node>("Rate")->setVisible(pack->extraRate > 100);
    find<ui::Text>("percentText")->setString(std::to_string(pack->extraRate) + "%");
    find<ui::Button>("BuyBtn")->setEnabled(false);
    find<Node>("price")->setVisible(true);
    showItems();
}

void Gift2021Layer::setGoldPack() {
    const int league = League2021Layer::getRankLevel();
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
    find<Node>("BuyBtn")->setVisible(true);
    float x = middle - distance * float(items.size() - 1) / 2;
    for (const ResourceItemData& item : items) {
        setItemData(item, x);
        x += distance;
    }
}

void Gift2021Layer::setItemData(const ResourceItemData& item, float x) {
    const auto* const tile = std::ranges::find(tiles, item.resourceType, [](const auto& each) { return each.first; });
    if (tile == std::end(tiles)) return;
    Node* const node = find<Node>(tile->second);
    node->setVisible(true);
    node->setPositionX(x);
    find<ui::Text>(node, "num")->setString("X" + std::to_string(item.amount));
    if (item.resourceType == EN_RESOURCE_TYPE::Chest) {
        find<Node>(node, "icon")->setPicture(ResourceItemDataFactory::getChestModel(item.chestId).getChestFileName());
    }
    const Equip_abstract* const equip =
        EquipDataManager::getInstance()->getEquipPtr(EN_EQUIP_TYPE(item.equipType), item.equipIndex);
    if (item.resourceType == EN_RESOURCE_TYPE::EquipPieces && equip) {
        find<Node>(node, "icon")->setPicture(EquipCommonTools::getEquipFileName(equip->info));
    }
}

// ---- Taking it

void Gift2021Layer::payByGem() {
    SoundControl::sharedCenter()->myPlayEffect("button");
    if (!IapNewSystemUtil::canPayDiamonds(price)) return;
    auto* const button = find<ui::Button>("BuyBtn");
    button->setEnabled(false);
    const Batch batch("gift2021::payByGem", ifHere(this, [this, button](bool succeeded) {
                          button->setEnabled(!succeeded);
                          if (!succeeded) return;
                          ADSdk::getInstance()->trackGameEvent("gift_pack_event", {{"count", 1}, {"pack", packName}});
                          close();
                      }));
    GameDataBaseManager::getInstance()->addDaimond_network(-price, "gift2021_buyCoins", nullptr);
    for (const ResourceItemData& item : items) item.distribute();
}
