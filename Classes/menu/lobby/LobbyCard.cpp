/*
 * Gives lobby cards their tap handler and their label of remaining plays, and ties the card class
 * to the six scene names.
 */
#include "menu/lobby/LobbyCard.h"

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<LobbyCard> training("GameTraining"), goldPig("GameGoldPig"), bomb("GameBomb"), worldCup("GameWorldCup"),
    tournament("GameTournament"), more("GameMoreMode");

}  // namespace

void LobbyCard::initAfterLoadFromCsb(std::function<void()> onTapped) { onTap("Button", std::move(onTapped)); }

void LobbyCard::showPlaysLeft(int plays) {
    find<ui::Text>("leftCnt")->setString(getStringWithId(text::triesLeft) + ": " + std::to_string(plays));
    // The label is written for 0 plays too. A later call with a positive count changes only the
    // text, not the disabled button.
    if (plays > 0) return;
    find<ui::Button>("Button")->setEnabled(false);
    find<Node>("Plate")->setPicture("Riruvudur/UI/button-second-disabled.png");
}
