/*
 * Changes the player's PK values in the store, looks up friends by id and operates the page for
 * adding them. The store reports the result of a change through `done`; a refused change is
 * reported here.
 */
#include "dormant/friends/FriendTools.h"

#include <algorithm>

#include "NetSystem/friends/SnsDataSingleton.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "social/SnsAddLayer.h"

void friendTools::addPkScore(int delta, const Done& done) {
    // The new total is stored, not the difference. With a score of 3, a delta of -5 gives -2, so
    // nothing is stored.
    const int score = store().getNewestDataForKey(key::pkScore) + delta;
    if (score >= 0) return store().setDataForKey(key::pkScore, score, done);
    if (done) done(false);
}

void friendTools::resetPkCount(const Done& done) { store().setDataForKey(key::pkCount, 0, done); }

std::string friendTools::GetPlayNickName(int guestId) {
    const SnsDataSingleton::Guests& friends = SnsDataSingleton::getInstance()->getFriends();
    const auto found = std::ranges::find(friends, guestId, &NetModelSpace::NetGuestInfo::guestId);
    return found == friends.end() ? "" : found->username;
}

void friendTools::AutoAddFriend(SnsAddLayer& page, const std::string& id) {
    // The id goes in first, so that the field already holds it when the button is clicked.
    page.find<ui::TextField>("TextFieldId")->setString(id);
    page.find<ui::Button>("ButtonAdd")->click();
}
