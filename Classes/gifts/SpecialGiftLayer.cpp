/*
 * Offers one piece of equipment for diamonds or for a watched video. Both ways end in getEquip(),
 * where a price of 0 stands for the video, and payment and equipment go into one batch. The
 * buttons are disabled during the purchase; a failure or an unfinished video enables them again,
 * and a success closes the pop-up.
 */
#include "gifts/SpecialGiftLayer.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int diamonds = 150;
constexpr const char* videoPage = "free";

}  // namespace

bool SpecialGiftLayer::init(const Equip_abstract* equip) {
    // Two arguments select the init() of the base class. The using declaration in the header keeps
    // it visible beside the overload defined here.
    if (!init("SpecialGift/SpecialGiftPopUp.csb", "play")) return false;
    // Type and index are enough to look the equipment up again in getEquip(), so the pointer isn't
    // kept beyond this call.
    type = equip->info.type;
    index = equip->index;
    find<Node>("equipSp")->setPicture(EquipCommonTools::getEquipFileName(equip->info));
    CommonUtils::localizeText(find<ui::Text>("equipName"), equip->getDisplayName(), 20);
    find<ui::Text>("freeText")->setString(std::to_string(diamonds));
    addFigure(*find<Node>("playerNode"), 0.5f, equip);

    const auto pay = [this] { payByGem(); };
    const auto watch = [this] { watchVideo(); };
    onTap("diamondBtn", pay, "buy");
    onTap("videoBtn", watch, "buy");
    setButtonsEnabled(true);
    // The offer is reported just when a video is available at this moment.
    if (ADSdk::getInstance()->hasVideo(videoPage))
        ADSdk::getInstance()->sendAdjustEvent(Settings::In().headwearOfferEvent);
    return true;
}

void SpecialGiftLayer::setButtonsEnabled(bool on) {
    find<ui::Button>("diamondBtn")->setEnabled(on);
    ADSdk::enableVideoButton(*find<ui::Button>("videoBtn"), videoPage, on);
}

void SpecialGiftLayer::payByGem() {
    // Leaves before the event is sent, so a player who can't pay isn't counted as a buyer.
    if (!IapNewSystemUtil::canPayDiamonds(diamonds)) return;
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().headwearDiamondEvent);
    getEquip(diamonds);
}

// A video watched to its end is rewarded even if the menu has closed meanwhile.
void SpecialGiftLayer::watchVideo() {
    setButtonsEnabled(false);
    ADSdk::getInstance()->playVideoWithCallBack(
        [kept = RefPtr<SpecialGiftLayer>(this)](bool isWatched) {
            if (!isWatched) return kept->setButtonsEnabled(true);
            ADSdk::getInstance()->sendAdjustEvent(Settings::In().headwearVideoEvent);
            ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "get_headwear"}, {"count", 1}});
            kept->getEquip(0);
        },
        videoPage);
}

// Closes together with the reward pop-up.
void SpecialGiftLayer::getEquip(int price) {
    // Needed for the way through diamonds, which comes here with the buttons still enabled;
    // watchVideo() has disabled them already.
    setButtonsEnabled(false);
    const Batch batch("SpecialGiftLayer::getEquip", ifAlive(this, [this](bool succeeded) {
                          // A success needs nothing here, because closing is left to the callback
                          // passed along with the equipment below.
                          if (!succeeded) setButtonsEnabled(true);
                      }));
    if (price > 0) GameDataBaseManager::getInstance()->addDaimond_network(-price, "equip2020", nullptr);
    EquipDataManager& equips = *EquipDataManager::getInstance();
    equips.distributeEquipPieces_network(equips.getEquipPtr(type, index), 1, nullptr,
                                         {true, ifAlive(this, [this] { close(); })});
}
