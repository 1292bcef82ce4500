/*
 * Offers a country's suit on a card: to buy, to borrow for a video, or to wear. Each action first
 * sets the busy state, which disables the buttons through refresh, and ends either with them
 * enabled again or with the match opened. A borrowed suit waits in the session until the world cup
 * mode's outfit hook takes it.
 */
#include "dormant/worldcup/WorldCupSuitLayer.h"

#include <utility>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "core/Helpers.h"
#include "core/Session.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/ui/Button.h"
#include "match/GameModes.h"
#include "modes/worldcup/WorldCupMatchLayer.h"
#include "progress/worldcup/WorldCupSystem.h"

namespace {

constexpr int price = 300;  // diamonds
constexpr const char* videoPage = "main";

struct BorrowedSuit {
    const Equip_abstract* suit = nullptr;
};

const AtStart suits([] { changeGameMode(GameMode::WorldCup).applyOutfit = WorldCupSuitLayer::applyBorrowedSuit; });

}  // namespace

void WorldCupSuitLayer::applyBorrowedSuit(S2CRoles& player) {
    // The exchange empties the slot while reading it, so a second match gets no borrowed suit.
    const Equip_abstract* const suit = std::exchange(ofSession<BorrowedSuit>().suit, nullptr);
    if (suit) player.equips.at(EQUIP_SUIT).equipId = suit->index;
}

const Equip_abstract* WorldCupSuitLayer::getSuit(int country) {
    return EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, WorldCupSystem::getCountrySuitId(country));
}

void WorldCupSuitLayer::offerSuit(Node* card, int country) {
    const Equip_abstract* const suit = getSuit(country);
    // Without a suit the card's buttons stay as they are.
    if (!suit) return;
    const auto bind = [&](const char* name, bool isShown, void (WorldCupSuitLayer::*pressed)(const Equip_abstract*)) {
        auto* const button = find<ui::Button>(card, name);
        button->setVisible(isShown);
        button->setEnabled(!isBusy);
        onTap(*button, [=, this] { (this->*pressed)(suit); });
    };
    bind("buyBtn", !suit->isOwned(), &WorldCupSuitLayer::buy);
    bind("tryBtn", !suit->isOwned(), &WorldCupSuitLayer::watchVideo);
    bind("useBtn", suit->isOwned(), &WorldCupSuitLayer::wear);
    // Comes after bind, which has already set the enabled state of the same button.
    ADSdk::enableVideoButton(*find<ui::Button>(card, "tryBtn"), videoPage, !isBusy);
}

void WorldCupSuitLayer::setBusy(bool on) {
    isBusy = on;
    refresh();
}

void WorldCupSuitLayer::buy(const Equip_abstract* suit) {
    if (!IapNewSystemUtil::canPayDiamonds(price)) return;
    setBusy(true);
    // One callback covers payment and pieces, hence the nullptr callbacks below. It enables the
    // buttons on failure too, and refresh then picks them by ownership.
    const Batch batch("worldCupGetEquip", ifAlive(this, [this](bool) { setBusy(false); }));
    GameDataBaseManager::getInstance()->addDaimond_network(-price, "buyWorldCupEquip", nullptr);
    EquipDataManager::getInstance()->distributeEquipPieces_network(suit, 1, nullptr, {.isShown = true});
}

void WorldCupSuitLayer::watchVideo(const Equip_abstract* suit) {
    setBusy(true);
    const auto start = ifAlive(this, [this](bool isWatched) { startGame(isWatched); });
    const auto onVideo = [start, suit](bool isWatched) {
        // Stored before `start` runs, so that the suit is there when the match opens. Only `start`
        // depends on the screen still being alive.
        if (isWatched) ofSession<BorrowedSuit>().suit = suit;
        start(isWatched);
    };
    ADSdk::getInstance()->playVideoWithCallBack(onVideo, videoPage);
}

void WorldCupSuitLayer::wear(const Equip_abstract* suit) {
    setBusy(true);
    const auto start = ifAlive(this, [this](bool isWorn) { startGame(isWorn); });
    EquipDataManager::getInstance()->wearEquip_network(suit, start);
}

void WorldCupSuitLayer::startGame(bool hasSuit) {
    if (!hasSuit) return setBusy(false);
    // The busy state stays on here, because this screen is being left.
    leave();
    openPopUp(WorldCupMatchLayer::create());
}
