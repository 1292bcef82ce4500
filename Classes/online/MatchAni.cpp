/*
 * Runs the search for a league opponent along two paths that meet. On one, the player's entrance
 * plays and its last frame starts the countdown. On the other, startMatch() logs in, onLoginIn()
 * requests a match and onMatchResult() stores the answer. Whichever path finishes last calls
 * introduceOpponent(), which prepares the opponent and goes on to the match, or cancels. A failed
 * login or an expired countdown cancels, too.
 */
#include "online/MatchAni.h"

#include <cstdio>
#include <cstdlib>

#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/SoundControl.h"
#include "core/texts_generated.h"
#include "economy/GameDataBaseManager.h"
#include "economy/league/League2021Layer.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Text.h"
#include "match/Opponents.h"
#include "simulation/Global.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/CharacterData.h"
#include "ui/dialogs/SnsTipLayer.h"

namespace {

constexpr int newcomerSearchSeconds = 3;
// In a newcomer's first matches, the computer opponent wears a suit, each time the next one by id.
constexpr int suitMatches = 5, firstSuit = 22;

int playEffect(const char* sound, bool loop = false) { return SoundControl::sharedCenter()->myPlayEffect(sound, loop); }

int getMatchesPlayed() { return store().getDataForKey(key::matchesPlayed); }

}  // namespace

bool MatchAni::init() {
    Global::In().gameMode = GameMode::League;
    if (!VersusLayer::init()) return false;
    VSCmdCenter::getInstance()->setListener(this);
    playEffect("Entrance-Left");
    player = runIn(Left, [this] {
        play("EntranceP1");
        showStrength(Left);
        timeline->setLastFrameCallback([this] { startSearch(); });
    });
    return true;
}

void MatchAni::onExit() {
    // Covers a screen closed in mid-search, while the timers and the looping sound are still
    // running.
    stopSearch();
    VersusLayer::onExit();
}

void MatchAni::startMatch(int chosenLeague) {
    league = chosenLeague;
    VSCmdCenter::getInstance()->loginAndInit();
    ADSdk::getInstance()->trackEvent("match_request", {{"match_cnt", getMatchesPlayed()}});
}

// A newcomer's first opponents are fixed: those of the lowest rank, one after the other.
void MatchAni::onLoginIn(bool success) {
    if (!success) return cancelSearch();
    // The number of matches played also serves as the id of the opponent: after two matches, a
    // newcomer asks for id 2 of rank 1.
    const int played = getMatchesPlayed(), fee = League2021Layer::getLeagueData().enterCoin;
    VSCmdCenter* const center = VSCmdCenter::getInstance();
    if (played >= Challenger::opponentsPerRank) return center->startMatch(league, fee, -1, -1, -1);
    center->startMatch(league, fee, 1, played, newcomerSearchSeconds);
}

// ---- The search

void MatchAni::startSearch() {
    // The timeline is about to play other animations, whose last frame must not start the search
    // again.
    timeline->setLastFrameCallback({});
    isSearching = true;
    // The answer came during the entrance, so there is nothing to count down.
    if (found) return introduceOpponent();
    play("Searching", true);
    scrollSound = playEffect("Scroll", true);
    schedule([this](float) { rollNames(); }, "rollNames", 0.1f);
    schedule([this](float) { countDown(); }, "countDown", 1);
    // Shows the first number at once instead of after a second.
    countDown();
}

void MatchAni::countDown() {
    auto* const text = find<ui::Text>("countText");
    // Shows the number, then lowers it: the first call shows 15 and leaves 14. The fifteenth shows
    // 1, reaches 0 and cancels, so 0 is never seen.
    text->setString(std::to_string(countdown--));
    text->runAction(act::sequence({act::scaleTo(0.3f, 1.2f), act::scaleTo(0.2f, 1)}));
    playEffect("count");
    if (countdown == 0) cancelSearch();
}

void MatchAni::rollNames() {
    char name[20];
    // Eight digits with leading zeros, such as Guest_00001234. With the final zero byte that is 15
    // of the 20 bytes.
    std::snprintf(name, sizeof name, "Guest_%08d", std::rand() % 999999);
    showName(Right, name);
}

void MatchAni::stopSearch() {
    unschedule("rollNames");
    unschedule("countDown");
    timeline->setLastFrameCallback({});
    // This runs twice in a normal search, from introduceOpponent() and from onExit(). The exchange
    // makes the second call forget the old sound, whose id may no longer be its own.
    SoundControl::sharedCenter()->myStopEffect(std::exchange(scrollSound, 0));
    find<ui::Text>("countText")->setString(find<ui::Text>("VS")->getString());
}

// Cancels the search on the server, or a match found later would pull the player out of the menu.
void MatchAni::cancelSearch() {
    VSCmdCenter::getInstance()->leaveRoom();
    leave();
    openPopUp(SnsTipLayer::create())->SetTipStr(text::noAnswer);
}

// ---- The opponent

// From here on this screen starts the match itself, after the player's entrance.
void MatchAni::onMatchResult(const S2CStartMatchData& result) {
    VSCmdCenter* const center = VSCmdCenter::getInstance();
    // Otherwise a new login after a lost connection would reach onLoginIn() and request a second
    // match. Against a human, `isInGame` also keeps onRoomState() from entering the match by
    // itself.
    center->clearListener();
    center->isInGame = result.matchType == S2CStartMatchData::Human;
    found = result;
    if (isSearching) introduceOpponent();
}

void MatchAni::introduceOpponent() {
    stopSearch();
    switch (found->matchType) {
        case S2CStartMatchData::Computer: initComputerOpponent(); return matched(true);
        case S2CStartMatchData::Human: Global::In().gameMode = GameMode::OnlineLeague; return matched(false);
        default: cancelSearch();
    }
}

void MatchAni::initComputerOpponent() {
    S2CRoles role = found->role;
    const int played = getMatchesPlayed();
    // The first match gets suit 22 and the fifth 26. From the sixth on, the opponent wears what
    // the server sent. A list too short to have a suit's place is left alone.
    if (played < suitMatches && role.equips.size() > EQUIP_SUIT) {
        role.equips[EQUIP_SUIT].equipId = firstSuit + played;
    }
    const RefPtr<CharacterData> computer = make<CharacterData>();
    computer->initVsPlayerData(role);
    computer->strategy.initWithAIData(found->aistrategy);
    computer->setVSAIProperty();
    Global::In().opponentCharacter = computer;
}

void MatchAni::matched(bool isComputer) {
    playEffect("Entrance-Right");
    play("Match");
    showOpponent();
    opponent = runIn(Right, [this] { after(0.1f, [this] { playTaunt(); }); });
    after(0.3f, [this] {
        play("EntranceP2");
        showStrength(Right);
    });
    // Counted from the same moment as the delays above, so the opponent's panel is on view for
    // three seconds.
    after(3.3f, [this] { startGame(); });

    // The server has charged the fee already: only the local balance changes.
    GameDataBaseManager::getInstance()->addCoin_heapData(-League2021Layer::getLeagueData().enterCoin);
    ADSdk::getInstance()->trackEvent("match_success",
                                     {{"match_cnt", getMatchesPlayed()}, {"match_type_ai", isComputer}});
}
