#pragma once

#include "server/World.h"

namespace server {

// Friends, invitations, and notifications when a friend comes online, changes or goes offline. A player counts as
// online once the game has requested the list of friends, or has reconnected with a silent sign-in.

void markOnline(World& world, int player);
void setPlaying(World& world, int player, bool isPlaying);
void markOffline(World& world, int player);
// Whether there is a pending invitation to this room. Without a guest, one for anybody counts.
bool hasInvited(World& world, int inviter, int64_t room, int guest = 0);
// False if there is no such invitation.
bool removeInvitation(World& world, int inviter, int guest);
void notifyInvitationCancelled(World& world, int inviter, int guest);
// Call it before the player's account is deleted: notifies the friends, and removes invitations.
void removeFromFriends(World& world, int player);
// Called once a second: removes expired invitations, and repeats notifications that a busy game has rejected.
void updateFriends(World& world);

}  // namespace server
