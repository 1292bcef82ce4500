#pragma once

#include <string>

// Links to web pages that the player can share.

// The page for a victory, from the dictionary of links; the game's home page if there is none.
//
//     kind: 0 local match, 1 play-offs, 2 tournament, 3 number of wins, 4 no point lost
//     value: selects one of the pages; ignored for tournaments
std::string getShareUrl(int kind, int value);

// Shares an invitation through the host. Players who follow its link become friends.
void inviteFriends(bool byWeChat);
std::string getInvitationLink();
