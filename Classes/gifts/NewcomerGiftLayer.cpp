/*
 * Fills the starter pack's pop-up and starts a training match with a lent racket. The layout is
 * finished in init(); a tap on the try button leads to tryRacket(), which hands its choice on
 * through shared global state and sets that state before the loading of the match begins.
 */
#include "gifts/NewcomerGiftLayer.h"

#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/PackOffers.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/ui/Text.h"
#include "simulation/Global.h"
#include "ui/base/Loading.h"

namespace {

constexpr int packRacket = 383;  // its resource id

}  // namespace

bool NewcomerGiftLayer::init() {
    if (!GiftPopUp::init("2021gift/NewcomerGift.csb", "On")) return false;
    const auto* const info = find<ui::Text>("infoText");
    Node* const thumb = find<Node>("recomandSp");
    // Puts the picture just left of the text, reckoning both from their centres: with the text at
    // x = 400 and 200 wide, and a picture 40 wide, the centre of the picture comes to 400 - 100 -
    // 20 - 2 = 278.
    thumb->setPositionX(info->getPosition().x - info->getContentSize().width / 2 -
                        thumb->getBoundingBox().size.width / 2 - 2);

    const Equip_abstract* const racket = ResourceItemDataFactory::getEquipModel(packRacket);
    if (racket) find<Node>("Racket-Champion")->setPicture(EquipCommonTools::getEquipFileName(racket->info));
    addFigure(*find<Node>("role"), 0.7f, racket);
    onTap("TryBtn", [] { tryRacket(); });
    return true;
}

// The next menu shows the pack again.
void NewcomerGiftLayer::tryRacket() {
    PackOffers::In().isTryingRacket = true;
    Global::In().lentRacket = RacketLook::Fish;
    Global::In().gameMode = GameMode::Training;
    Loading::go(Loading::Match);
}
