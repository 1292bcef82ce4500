/*
 * Fills the profile page from the stored statistics, the league and the account. The statistics
 * are read once, while the page is built. Name and picture have their own method, because they are
 * shown again whenever the event of a changed profile arrives.
 */
#include "menu/MenuProfile.h"

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/login/PlayerName.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/league/League2021Layer.h"
#include "engine/loop/Events.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Text.h"
#include "kit/Numbers.h"
#include "menu/settings/SetCharacter.h"
#include "ui/base/CommonUtils.h"

bool MenuProfile::init() {
    if (!BaseLayer::init()) return false;
    // The texts and the button are looked up in this layout, so it is loaded before bindUI and
    // showPlayer.
    initRootNode("MainLayer/MenuProfile.csb", false);
    bindUI();
    showPlayer();
    return true;
}

void MenuProfile::bindUI() {
    const auto get = [](const StoreKey<int>& key) { return store().getDataForKey(key); };
    const auto show = [this](const char* text, const std::string& value) { find<ui::Text>(text)->setString(value); };
    const int games = get(key::gamesPlayed), wins = get(key::gamesWon);
    show("totalGameText", std::to_string(games));
    // Without any games the rate is 0 instead of a division by zero. The factor 100.0 keeps the
    // fraction: 7 wins in 8 games give 87.5, where whole numbers would give 87.
    show("winGameRateText", numbers::toText(games > 0 ? 100.0 * wins / games : 0, 2) + "%");
    show("tournamentText", std::to_string(get(key::tournamentsWon)));
    show("highRankText", std::to_string(League2021Layer::getMostTrophies()));
    show("rankNumText", std::to_string(League2021Layer::getTotalCup()));
    show("guestId", std::to_string(NetDataCenter::getInstance()->getUserId()));
    onTap("editorName", [] { openPopUp(SetCharacter::create()); });
    Events::In().listen(
        "Event_UserNameChangedProfile", [this](void*) { showPlayer(); }, this);
}

void MenuProfile::showPlayer() {
    showOwnPicture(*find<ui::ImageView>("headIcon_1"));
    auto* const name = find<ui::Text>("nameText");
    // The last line may have shrunk the text for a longer name, so the scale starts afresh for the
    // new one.
    name->setScale(1);
    name->setString(getOwnName());
    CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(name, 2.5f);
}
