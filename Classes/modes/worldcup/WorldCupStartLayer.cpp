/*
 * Offers the entry to the current country and shows a figure in its suit. Both ways of paying
 * first disable the buttons, then mark the run as paid through WorldCupSystem. The outcome arrives
 * in startGame(), which replaces this layer with the match screen or lets the player try again.
 */
#include "modes/worldcup/WorldCupStartLayer.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "modes/worldcup/WorldCupMatchLayer.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/avatar/PlayerAnimate.h"

namespace {

constexpr int price = 30;  // diamonds
constexpr const char* videoPage = "main";

}  // namespace

bool WorldCupStartLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("WorldCup-2020/WorldCupEnter.csb", true);
    showPrize();
    const auto bind = [this](const char* name, void (WorldCupStartLayer::*pay)()) {
        onTap(name, [this, pay] { (this->*pay)(); });
    };
    bind("buyBtn", &WorldCupStartLayer::buy);
    bind("tryBtn", &WorldCupStartLayer::watch);
    setButtonsEnabled(true);
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().worldCupOfferEvent);
    return true;
}

void WorldCupStartLayer::showPrize() {
    const int country = WorldCupSystem::getRun().curCountryId;
    find<ui::Text>("countryNameText")
        ->setString(getStringWithId(text::outfit) + ":" + getStringWithId(WorldCupSystem::getCountryNameId(country)));

    const RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
    figure->addShadow();
    figure->setScale(0.5f);
    figure->displayAnimation(GameAnimationType::MenuStand, true);
    find<Node>("playerNode")->addChild(figure);
    const Equip_abstract* const suit =
        EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, WorldCupSystem::getCountrySuitId(country));
    // Without a suit, the figure keeps its clothes and the picture stays as the layout has it.
    if (!suit) return;
    EquipDataManager::tryEquip(figure->getSkeleton(), suit);
    find<Node>("suitSp")->setPicture(EquipCommonTools::getEquipFileName(suit->info));
}

void WorldCupStartLayer::buy() {
    // Checked before the buttons are disabled, so a player with too few diamonds can still choose
    // the video.
    if (!IapNewSystemUtil::canPayDiamonds(price)) return;
    setButtonsEnabled(false);
    // Groups the entry and its price, so that neither is saved without the other. Both calls pass
    // no callback of their own, as the batch reports the result for the two together.
    const Batch batch("payWorldCup", ifAlive(this, [this](bool isPaid) { startGame(isPaid); }));
    WorldCupSystem::setPayedForGame(nullptr);
    GameDataBaseManager::getInstance()->addDaimond_network(-price, "payForWorldCup", nullptr);
}

// A watched video pays the entry even if the page has closed.
void WorldCupStartLayer::watch() {
    setButtonsEnabled(false);
    const auto start = ifAlive(this, [this](bool isPaid) { startGame(isPaid); });
    // Captures `start` but not `this`, so it can run after the layer is gone: the payment is still
    // made, and only the step to the next screen is dropped.
    const auto onVideo = [start](bool watched) {
        ADSdk::getInstance()->sendAdjustEvent(Settings::In().worldCupVideoEvent);
        // A video that wasn't watched to the end pays nothing and just enables the buttons again.
        if (!watched) return start(false);
        ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "worldcup_start"}, {"count", 1}});
        WorldCupSystem::setPayedForGame(start);
    };
    ADSdk::getInstance()->playVideoWithCallBack(onVideo, videoPage);
}

void WorldCupStartLayer::startGame(bool isPaid) {
    if (!isPaid) return setButtonsEnabled(true);
    leave();
    openPopUp(WorldCupMatchLayer::create());
}

void WorldCupStartLayer::setButtonsEnabled(bool on) {
    find<ui::Button>("buyBtn")->setEnabled(on);
    ADSdk::enableVideoButton(*find<ui::Button>("tryBtn"), videoPage, on);
}
