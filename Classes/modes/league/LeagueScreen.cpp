/*
 * Lists the leagues as cards and starts a match in the one that the player enters. Loading a row
 * builds its card and, if its unlock animation is still unseen, notes it in cardToOpen; after the
 * table's jump, showUnlocking plays the animation and records it. Meanwhile isAnimating blocks the
 * jump buttons, the back key and entering. Rows count from 1, leagues from 0.
 */
#include "modes/league/LeagueScreen.h"

#include <utility>

#include "NetSystem/connection/NetDataCenter.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/ui/Button.h"
#include "kit/KeyValueStore.h"
#include "match/tutorial/TutorialSystem.h"
#include "modes/league/LeagueCards.h"
#include "online/MatchAni.h"

// The user id keeps players on one device apart: user 7 gets "League2021Layer_ANIM_7_3" for league
// 3.
std::string LeagueScreen::getSeenKey(const std::string& animation) {
    return "League2021Layer_ANIM_" + std::to_string(NetDataCenter::getInstance()->getUserId()) + "_" + animation;
}

bool LeagueScreen::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("2021league/league.csb", false);
    // Has to run before cards are loaded, or a first visit would treat the leagues opened earlier
    // as new.
    initAnimRecord();
    bindJumpButton("ButtonLeft", 1);
    bindJumpButton("ButtonRight", leagueCount);

    auto* const list = find<ui::ListView>("ListView_1");
    list->setScrollBarEnabled(false);
    leagues->attachTo(list, sizeSource(1), this);
    leagues->initDefaultItems(leagueCount);
    leagues->afterJump = [this] {
        showUnlocking();
        showTutorialHint();
    };
    leagues->jumpTo(getFirstLeague() + 1);
    return true;
}

void LeagueScreen::bindJumpButton(const char* button, int row) {
    onTap(button, [this, row] {
        if (!isAnimating) leagues->jumpTo(row);
    });
}

void LeagueScreen::keyBackCallBack() {
    if (!isAnimating) BaseLayer::keyBackCallBack();
}

// ---- The cards

Size LeagueScreen::sizeSource(int) { return {324, 464}; }

RefPtr<Node> LeagueScreen::loadSource(int row) {
    const int league = row - 1;
    if (league > League2021Layer::getMaxUnlock()) return leagueCards::makeLocked(league);

    RefPtr<Node> card = leagueCards::makeOpen(league);
    leagues->addTapEvent(find<ui::Button>(card, "ButtonEnter"), [this, league] {
        if (!isAnimating) enter(league);
    });
    // Holds one card only: a later unseen one replaces an earlier one, which stays unrecorded.
    if (!isPlayUnLockAnim(league)) {
        cardToOpen = card;
        leagueToOpen = league;
    }
    return card;
}

void LeagueScreen::enter(int league) {
    const int fee = League2021Layer::loadJsonConfigIfEmpty()[size_t(league)].enterCoin;
    if (!IapNewSystemUtil::canPayCoins(fee)) return;
    League2021Layer::setClickIndex(league);
    openPopUp(MatchAni::create())->startMatch(league);
}

// The tutorial's hint at the first league. If that is scrolled out of sight, the mask would cover the whole screen.
void LeagueScreen::showTutorialHint() {
    Node& card = *find<Node>("Panel_26");
    if (TutorialSystem::In().getStep() != TutorialSystem::PlayLeague || card.convertToWorldSpace({}).x < 0) return;
    TutorialSystem::maskMatchStartWithCallBack(card, *find<Node>("ButtonEnter"), ifAlive(this, [this] { enter(0); }));
}

// ---- Unlocking

int LeagueScreen::getFirstLeague() const {
    // Looks for the highest open league whose animation is due, so that the jump brings it into
    // view. With leagues up to 3 open and only 3 unseen, the list starts at row 4; with none due,
    // at the league clicked last.
    for (int league = League2021Layer::getMaxUnlock(); league > 0; --league) {
        if (!isPlayUnLockAnim(league)) return league;
    }
    return League2021Layer::getClickIndex();
}

void LeagueScreen::showUnlocking() {
    // Clearing the member keeps later jumps from playing the animation again. It is a weak
    // pointer, so the card may be gone by now.
    const RefPtr<Node> card = std::exchange(cardToOpen, nullptr).get();
    if (!card) return;
    isAnimating = true;
    find<ui::ListView>("ListView_1")->setTouchEnabled(false);
    find<Node>(card, "Panel_26")->setVisible(false);

    const RefPtr<Node> opening = leagueCards::makeUnlocking(leagueToOpen);
    card->addChild(opening);
    play(opening, "open");
    // Recorded at the start, so leaving halfway doesn't bring the animation back.
    recordPlayUnlockAnim(leagueToOpen);
    // The captured references keep both nodes alive until this has run.
    after(2.1f, [this, card, opening] {
        find<Node>(card, "Panel_26")->setVisible(true);
        opening->removeFromParent();
        find<ui::ListView>("ListView_1")->setTouchEnabled(true);
        isAnimating = false;
    });
}

// True once the animation has been recorded as seen, not while it is due.
bool LeagueScreen::isPlayUnLockAnim(int league) const {
    return KeyValueStore::getBool(getSeenKey(std::to_string(league)));
}

void LeagueScreen::recordPlayUnlockAnim(int league) const {
    KeyValueStore::set(getSeenKey(std::to_string(league)), true);
}

// Leagues that were unlocked before the first visit play no animation.
void LeagueScreen::initAnimRecord() const {
    if (KeyValueStore::getBool(getSeenKey("init"))) return;
    for (int league = 0; league <= League2021Layer::getMaxUnlock(); ++league) recordPlayUnlockAnim(league);
    // Written last, so that an interrupted first visit repeats the loop.
    KeyValueStore::set(getSeenKey("init"), true);
}
