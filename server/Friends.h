#pragma once

#include "server/World.h"

namespace server {

// Friends hear when one of them comes, changes or goes. A player is there from the moment he asks for his friends:
// before that his game has no list to change. It asks once: who merely lost his connection comes back by signing in.

void joinFriends(World& world, int player);
void showPlaying(World& world, int player, bool isPlaying);
void leaveFriends(World& world, int player);
// Whether this player's invitation to a room is still open, for this guest or (0) for anybody.
bool hasInvited(World& world, int inviter, int64_t room, int guest = 0);
// True when there was one.
bool endInvitation(World& world, int inviter, int guest);
// Tells the guest that the inviter isn't waiting any more.
void callOff(World& world, int inviter, int guest);
// When his account ends.
void forgetFriends(World& world, int player);
// Once a second: invitations run out, and news that a busy game has thrown away are told again.
void remindFriends(World& world);

}  // namespace server
