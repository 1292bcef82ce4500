/*
 * Shows one country at a time on a row of banner pages, with a figure that tries on its suit.
 * Arrow buttons, the end of a swipe and the first display all go through turnTo, which keeps page,
 * arrows, name, figure and suit buttons in step with `country`. The figure and the pages must
 * exist before its first call.
 */
#include "dormant/worldcup/WorldCupChooseTeamLayer.h"

#include <algorithm>
#include <cmath>

#include "core/MultiLanguageUtils.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/avatar/PlayerAnimate.h"

namespace {

constexpr int lastCountry = WorldCupSystem::countries - 1;
constexpr float turnSeconds = 0.3f;

}  // namespace

bool WorldCupChooseTeamLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("WorldCup-2020/WorldCupChooseTeam.csb", true);
    figure = PlayerAnimate::create();
    figure->addShadow();
    figure->displayAnimation(GameAnimationType::MenuStand, true);
    find<Node>("playerNode")->addChild(figure);

    addPages();
    for (const auto& [name, direction] : {std::pair{"leftBtn", -1}, {"rightBtn", 1}}) {
        onTap(name, [this, direction] { turnTo(country + direction, turnSeconds); });
    }
    // Starts at the country of the current run, without a visible turn.
    turnTo(WorldCupSystem::getRun().curCountryId, 0);
    return true;
}

void WorldCupChooseTeamLayer::addPages() {
    auto* const pages = find<ui::ListView>("countryPages");
    pages->setScrollBarEnabled(false);
    const Size size = pages->getContentSize();
    for (int i = 0; i <= lastCountry; ++i) {
        const RefPtr<ui::Layout> page = ui::Layout::create();
        page->setContentSize(size);
        const RefPtr<Sprite> banner =
            Sprite::create("WorldCup/banner/icon-" + WorldCupSystem::getCountryNameString(i) + ".png");
        banner->setPosition({size.width / 2, size.height / 2});
        page->addChild(banner);
        pages->append(page);
    }
    // Snaps to a whole page when the touch ends.
    pages->addTouchEventListener([this, pages](Node&, TouchPhase phase) {
        if (phase != TouchPhase::Ended && phase != TouchPhase::Cancelled) return;
        // Percent maps to a page index and is rounded to the nearest. With eight countries
        // lastCountry is 7, so 40 percent gives 2.8 and turns to page 3.
        turnTo(int(std::lround(pages->getScrolledPercent() / 100 * float(lastCountry))), turnSeconds);
    });
}

void WorldCupChooseTeamLayer::turnTo(int newCountry, float seconds) {
    // Clamping makes a step beyond either end stay on the last valid page.
    country = std::clamp(newCountry, 0, lastCountry);
    find<ui::ListView>("countryPages")->scrollToItem(country, seconds);
    find<ui::Button>("leftBtn")->setVisible(country > 0);
    find<ui::Button>("rightBtn")->setVisible(country < lastCountry);
    setTextWithLanguage(find<ui::Text>("countryNameText"), WorldCupSystem::getCountryNameId(country));
    const Equip_abstract* const suit = getSuit(country);
    if (suit) EquipDataManager::tryEquip(figure->getSkeleton(), suit);
    refresh();
}

// The buttons belong to the screen and not to a page, so the whole root is the card.
void WorldCupChooseTeamLayer::refresh() { offerSuit(rootNode, country); }
