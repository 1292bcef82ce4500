#pragma once

#include "server/World.h"

namespace server {

// Friends are notified when one of them comes online, changes or goes offline. A player is online once the game has
// requested friends or friend requests. It does so only once: after a lost connection the silent sign-in is enough.

void joinFriends(World& world, int player);
void showPlaying(World& world, int player, bool isPlaying);
void leaveFriends(World& world, int player);
// Whether the inviter's invitation to this room is still open, for this guest or (0) for anybody.
bool hasInvited(World& world, int inviter, int64_t room, int guest = 0);
// True when there was one.
bool endInvitation(World& world, int inviter, int guest);
// Tells the guest that the invitation is cancelled.
void callOff(World& world, int inviter, int guest);
// Called before the player's account is deleted.
void forgetFriends(World& world, int player);
// Called once a second: removes expired invitations, and repeats notifications that a busy game has rejected.
void remindFriends(World& world);

}  // namespace server
