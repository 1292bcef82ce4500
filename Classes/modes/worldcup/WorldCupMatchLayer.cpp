/*
 * Sets up the next world cup match and shows its round and players. The opponent and the game mode
 * are set before the labels are filled, because the opponent's name is read back from Global. The
 * play button passes nothing on: it only starts loading the match.
 */
#include "modes/worldcup/WorldCupMatchLayer.h"

#include <algorithm>

#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/PlayerName.h"
#include "core/MultiLanguageUtils.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "match/Opponents.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/Loading.h"

namespace {

struct Round {
    const char* fraction;
    int textId;
};
// Indexed by the round's id. Rounds 2 and 3 both show "1/4" and differ only in the text behind it.
constexpr Round rounds[WorldCupRun::rounds] = {{"1/16", text::knockoutRound},
                                               {"1/8", text::knockoutRound},
                                               {"1/4", text::knockoutRound},
                                               {"1/4", text::finals},
                                               {"1/2", text::finals}};

}  // namespace

bool WorldCupMatchLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("WorldCup-2020/WorldCupMissionLayer.csb", true);
    play("battle_Panle");
    const WorldCupRun run = WorldCupSystem::getRun();
    // Keeps the index inside the table above and the picture's number within 0 to 4: a round id of
    // 5 would show round 4.
    const int round = std::clamp(run.curRoundId, 0, WorldCupRun::rounds - 1);
    setNextOpponent(WorldCupSystem::getOpponent());
    Global::In().gameMode = GameMode::WorldCup;

    setTextWithLanguage(find<ui::Text>("Cname_Text"), WorldCupSystem::getCountryNameId(run.curCountryId));
    find<Node>("MatchRank_im")->setPicture("WorldCup-2020/schedule/cup_" + std::to_string(round) + ".png");
    find<ui::Text>("integral_label")->setString(rounds[round].fraction + getStringWithId(rounds[round].textId));
    CommonUtils::showInOneLine(*find<ui::Text>("Player_label"), getOwnName(), 210);
    find<ui::Text>("Ai_label")->setString(Global::In().opponentCharacter->role.nick);

    auto* const play = find<ui::Button>("Play_btn");
    onTap(*play, [play] {
        // Disabled at the first tap, so that a second one can't start loading again.
        play->setEnabled(false);
        ADSdk::getInstance()->setMultiTouchEnable(true);
        Loading::go(Loading::Match);
    });
    return true;
}
