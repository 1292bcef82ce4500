#pragma once

#include <functional>
#include <string>

class SnsAddLayer;

// What could be asked and done about friends besides.
namespace friendTools {

using Done = std::function<void(bool succeeded)>;

// Nothing changes if there would be less than none.
void addPkScore(int delta, const Done& done);
// Today's matches count no more.
void resetPkCount(const Done& done);
// "" for who is no friend.
std::string GetPlayNickName(int guestId);
// As if the player had typed this number.
void AutoAddFriend(SnsAddLayer& page, const std::string& id);

// Calls people into the game, through the host. Whoever follows the link becomes a friend.
void inviteFriends(bool byWeChat);
std::string getInvitationLink();

// What the season of the leaderboards is called where it is counted.
std::string getEventName_PvpLeague();

}  // namespace friendTools
