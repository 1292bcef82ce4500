#pragma once

#include <functional>
#include <string>

class SnsAddLayer;

// Finds and adds friends by id, and changes the score and the daily count of matches against them (PK).
namespace friendTools {

using Done = std::function<void(bool succeeded)>;

// Fails if the score would become negative.
void addPkScore(int delta, const Done& done);
// Resets the number of today's PK matches.
void resetPkCount(const Done& done);
// "" if this player isn't a friend.
std::string GetPlayNickName(int guestId);
// Fills in the id and clicks the add button.
void AutoAddFriend(SnsAddLayer& page, const std::string& id);

}  // namespace friendTools
