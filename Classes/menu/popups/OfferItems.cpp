/*
 * Queue steps for the offers. Conditions come from stored counts and from flags in PackOffers, and
 * the flags are cleared as they are read, so one request leads to one pop-up.
 */
#include "menu/popups/OfferItems.h"

#include <utility>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/PackOffers.h"
#include "gifts/Gift2021Layer.h"
#include "gifts/NewcomerGiftLayer.h"
#include "gifts/SpecialGiftLayer.h"
#include "kit/KeyValueStore.h"

void CheckPopUpItem_StartPackage::doSomething() {
    constexpr const char* shownToday = "newStartPackageShowed";
    const bool isDue = store().getDataForKey(key::gamesPlayed) >= 3 &&
                       store().getDataForKey(key::signInGiftsTaken) <= 3 && !KeyValueStore::getBool(shownToday);
    // The exchange stands first so that it runs even if the pack is due anyway; otherwise the
    // trial flag would bring the pack up again next time. A set flag also overrides shownToday and
    // the limits on games and gifts.
    if (!std::exchange(PackOffers::In().isTryingRacket, false) && !isDue) return nextStep();
    KeyValueStore::set(shownToday, true);
    show(NewcomerGiftLayer::create());
}

void CheckPopUpItem_ExtraGift::doSomething() {
    constexpr const char* shown = "PackageShowed";
    if (!PackOffers::getRankPack() || KeyValueStore::getBool(shown)) return nextStep();
    KeyValueStore::set(shown, true);
    show(Gift2021Layer::create(Gift2021Layer::IAPPack));
}

void CheckPopUpItem_HeadWear::doSomething() {
    constexpr int headwear = 6;
    const int matches = store().getDataForKey(key::matchesPlayed);
    // The key contains the match count, for example hasShowExtraGiftOfGameCntX4, so coming back to
    // the menu without another match doesn't repeat the offer.
    const std::string shown = "hasShowExtraGiftOfGameCntX" + std::to_string(matches);
    if (!SpecialGiftLayer::isOfferedAfter(matches) || KeyValueStore::getBool(shown)) return nextStep();
    // Set before the ownership test, so this count is used up even if nothing is shown.
    KeyValueStore::set(shown, true);
    const Equip_abstract* const equip = EquipDataManager::getInstance()->getEquipPtr(EQUIP_HEAD, headwear);
    equip && !equip->isOwned() ? show(SpecialGiftLayer::create(equip)) : nextStep();
}

void CheckPopUpItem_ExtraGold::doSomething() {
    if (!std::exchange(PackOffers::In().showGoldPack, false)) return nextStep();
    show(Gift2021Layer::create(Gift2021Layer::GoldPack));
}
