#pragma once

#include <string>

// Pages that a player shows to others.

// For something that he has won, where the edition's dictionary of links has a page; else the game's own.
//
//     kind 0 a match nearby, 1 in the play-offs, 2 a tournament, 3 as many matches as `value`, 4 without a point lost
std::string getShareUrl(int kind, int value);

// Calls people into the game, through the host. Whoever follows the link becomes a friend.
void inviteFriends(bool byWeChat);
std::string getInvitationLink();
