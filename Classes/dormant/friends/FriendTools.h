#pragma once

#include <functional>
#include <string>

class SnsAddLayer;

// Friends by their number, and the points and matches that they are counted by.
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

}  // namespace friendTools
