/*
 * Fills a list with one card per country of the current section, then lets the base class bind the
 * buttons of each card. Cards are found again by their position in the list, so init and refresh
 * must walk the countries in the same order. The base class also calls refresh whenever its busy
 * state changes.
 */
#include "dormant/worldcup/WorldCupChooseSuitLayer.h"

#include "core/MultiLanguageUtils.h"
#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/Equip_abstract.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "progress/worldcup/WorldCupSystem.h"

bool WorldCupChooseSuitLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("WorldCup-2020/WorldCupChooseSuit.csb", true);
    for (const int country : WorldCupSystem::getCurrentSectionCountrys()) {
        const RefPtr<Node> card = load("WorldCup-2020/CountrySuitNode.csb");
        setTextWithLanguage(find<ui::Text>(card, "countryNameText"), WorldCupSystem::getCountryNameId(country));
        const Equip_abstract* const suit = getSuit(country);
        // A country without a suit still gets its card, or the later indexes would shift.
        if (suit) find<Node>(card, "suitSp")->setPicture(EquipCommonTools::getEquipFileName(suit->info));
        find<ui::ListView>("suitList")->append(card);
    }
    refresh();
    return true;
}

void WorldCupChooseSuitLayer::refresh() {
    const auto* const list = find<ui::ListView>("suitList");
    int index = 0;
    for (const int country : WorldCupSystem::getCurrentSectionCountrys()) offerSuit(list->getItem(index++), country);
}
