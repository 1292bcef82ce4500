/*
 * Fills a pop-up with three golden parts, some coins and a discount, and can tell whether the
 * player has the parts already. init() loads the scene first and then writes the texts into its
 * nodes, going through a table for the parts. The static check needs no pop-up and asks
 * EquipDataManager instead.
 */
#include "dormant/gifts/ChampionPackageLayer2020.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int champion = 9;  // index of the golden item in each kind of equipment
constexpr int coins = 2500;

// Title and property are numbers of texts, which init() looks up in the player's language when the
// pop-up opens.
struct Part {
    const char* panel;
    int title, property;
};
constexpr Part parts[] = {{"RacketPanel", text::goldenRacket, text::precision},
                          {"BodyPanel", text::goldenJersey, text::stamina},
                          {"FootPanel", text::goldenWings, text::speed}};

}  // namespace

bool ChampionPackageLayer2020::init() {
    if (!BaseLayer::init()) return false;
    SoundControl::sharedCenter()->myPlayEffect("popUp");
    initRootNode("Gift_package_2020/xin/ChampionPackageLayerV2020_xin.csb", true);
    play("On");

    setTextWithLanguage(find<ui::Text>("TopTitleText"), text::championPack);
    setTextWithLanguage(find<ui::Text>("TopMainDescText"), text::championSet);
    setTextWithLanguage(find<ui::Text>("TopSubDescText"), text::shortTimeOnly);
    // The panels name their inner nodes alike, so the search for "TitleText" has to start at the
    // panel and not at the root.
    for (const auto& [name, title, property] : parts) {
        Node* const panel = find<Node>(name);
        setTextWithLanguage(find<ui::Text>(panel, "TitleText"), title);
        CommonUtils::localizeText(find<ui::Text>(panel, "DescText"), getStringWithId(property) + "+", 0);
    }
    Node* const coinsPanel = find<Node>("CoinsPanel");
    setTextWithLanguage(find<ui::Text>(coinsPanel, "TitleText"), text::coins);
    // The amount is just shown; nothing in this class pays it out.
    find<ui::Text>(coinsPanel, "CountText")->setString("+" + std::to_string(coins));
    CommonUtils::localizeText(find<ui::Text>("DiscountText"), fillText(getStringWithId(text::percentOff), {"50%"}), 0);
    return true;
}

bool ChampionPackageLayer2020::isPlayerGotAllEquipPartsOfChampionSkins() {
    // Stops at the first part that is missing, be it that there is no such equipment or that the
    // player has no piece of it.
    return std::ranges::all_of(std::initializer_list{EQUIP_RACKET, EQUIP_BODY, EQUIP_FOOT}, [](EN_EQUIP_TYPE type) {
        const Equip_abstract* const equip = EquipDataManager::getInstance()->getEquipPtr(type, champion);
        return equip && equip->pieces > 0;
    });
}
