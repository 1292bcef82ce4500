/*
 * Finds the web page to share for a result. The kind and value form a key into the dictionary of
 * the current language, and a missing or empty link falls back to the general page.
 */
#include "dormant/gameutils/ShareLinks.h"

#include <cstdlib>

#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "kit/PropertyList.h"

namespace {

// Some things have several pages, so that friends don't always see the same.
std::string keyOf(int kind, int value) {
    const std::string number = std::to_string(value);
    // The suffix runs from 0 to pages - 1, so a tournament gives "tournamentChampion_0" to
    // "tournamentChampion_2".
    const auto oneOf = [](int pages) { return "_" + std::to_string(std::rand() % pages); };
    switch (kind) {
        case 0: return "localGameWin_" + number + oneOf(2);
        case 1: return "playOffWin_" + number + oneOf(2);
        case 2: return "tournamentChampion" + oneOf(3);
        case 3: return "matchWin_" + number;
        case 4: return "fiveToZero_" + number;
        // Unknown kinds share one key, without the value.
        default: return "normalShare";
    }
}

}  // namespace

std::string getShareUrl(int kind, int value) {
    const bool hongKong = MultiLanguageUtils::getCurrentLanguageType() == MyLanguageType::ChineseHongKong;
    const Value links = PropertyList::read(hongKong ? "shareLinkHK.xml" : "shareLinkEn.xml");
    const std::string link = links[keyOf(kind, value)].toText();
    return link.empty() ? getShareUrl() : link;
}
