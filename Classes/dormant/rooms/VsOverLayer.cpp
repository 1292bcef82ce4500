/*
 * Builds the result screen of a match between a host and a guest and transfers the bet. The two
 * scores are first turned to the local player's view, and the outcome then selects figures, sound
 * and texts. At the end, settle shows the amount, counts the game and books the coins within a
 * batch, whose callback returns to the menu after a delay.
 */
#include "dormant/rooms/VsOverLayer.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "economy/GameDataBaseManager.h"
#include "engine/ui/Text.h"
#include "match/settlement/Settlement.h"
#include "menu/MainLayer5.h"
#include "online/VSCmdCenter.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "ui/base/Loading.h"

namespace {

constexpr float secondsUntilMenu = 3;
constexpr float loserOffset = 100;  // shift of the loser, whom the cards would hide

}  // namespace

bool VsOverLayer::init(int hostScore, int guestScore) {
    if (!VersusLayer::init()) return false;
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().onlineMatchEvent);
    SoundControl::sharedCenter()->myStopBackMusic();
    play("SummaryScreenStart");
    timeline->setLastFrameCallback([this] {
        // Removed before the loop starts, because the loop also reaches a last frame and would
        // call this again.
        timeline->setLastFrameCallback(nullptr);
        play("SummaryScreenLoop", true);
    });

    const bool isHost = VSCmdCenter::getInstance()->isHost();
    // With 1 for the host and 2 for the guest, the guest's device shows 2:1 and the host's 1:2.
    const int own = isHost ? hostScore : guestScore, others = isHost ? guestScore : hostScore;
    const bool won = own >= others;
    find<ui::Text>("ScoreTxt")->setString(std::to_string(own) + ":" + std::to_string(others));
    showOpponent();
    const Side winner = won ? Left : Right, loser = won ? Right : Left;
    addFigure(winner)->displayAnimation(GameAnimationType::ShowWin, true);
    const RefPtr<PlayerAnimate> loserFigure = addFigure(loser);
    loserFigure->displayAnimation(GameAnimationType::ShowLose, true);
    loserFigure->setPositionX(loser == Left ? -loserOffset : loserOffset);
    showStrength(Left);
    showStrength(Right);
    SoundControl::sharedCenter()->myPlayEffect(won ? "victoryver5" : "losemix");
    setTextWithLanguage(find<ui::Text>("resultText"), won ? text::victory : text::defeat);
    find<Node>("rewardBtn")->setVisible(false);
    settle(won);
    return true;
}

void VsOverLayer::settle(bool won) {
    const int bet = VSCmdCenter::getInstance()->getRoom().goldNum;
    find<ui::Text>("goldNum")->setString((won ? "+" : "-") + std::to_string(bet));
    // The batch lives until the end of this method, so both calls below fall within it. Its
    // callback ignores the result it's given, so the menu follows in either case.
    const Batch batch("gameOverLocalNet", ifAlive(this, [this](bool) {
                          after(secondsUntilMenu, [] {
                              const RefPtr<MainLayer5> menu = MainLayer5::create(MainLayer5::Main);
                              Director::In().replaceScene(createScene(menu), Transition::Fade, 0.5f);
                          });
                      }));
    countGame(won);
    // With a bet of 200 the winner gets 200 and the loser -200, matching the "+200" or "-200" on
    // the screen.
    GameDataBaseManager::getInstance()->addCoin_network(won ? bet : -bet, "matchWithFriends", nullptr);
}
