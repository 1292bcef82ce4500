/*
 * Keeps friendships, friend requests, invitations to a match and the online state of players in
 * the database, and tells the games concerned about changes. A game's operation goes through
 * operateFriends() to the handler that findHandler() picks, which changes the tables and then
 * notifies one or both players. Changes to lists and presence go through notifyReliably(), which
 * also leaves a row in the notification table. If the receiver's game rejects such a message,
 * rejectInvitation() gives the row a time, and updateFriends(), which has to be called regularly,
 * sends it again.
 */
#include "server/Friends.h"

#include "NetSystem/NetModels/Friends.h"
#include "NetSystem/NetModels/StoreKeys.h"
#include "kit/Log.h"
#include "server/Commands.h"
#include "server/Players.h"

namespace server {

using namespace NetModelSpace;
using Operation = OperationInfo::EN_OPERATION_TYPE;

namespace {

constexpr int maxFriends = 50, maxRequests = 50;
constexpr int invitationTimeout = 35;  // seconds
// A game outside of its main menu rejects notifications about friends at once. They are repeated soon, since friends
// who have just played may want a rematch.
constexpr int rejectionTimeout = 5, secondsToRepeat = 5;

int getStoredNumber(World& world, int player, const StoreKey<int>& key) {
    const auto row = world.db.query("SELECT value FROM kept_value WHERE player = ? AND key = ?", {player, key.name});
    // Values are stored as JSON text.
    return Json::parse(row.getText(size_t(0))).toInt();
}

NetGuestInfo::State stateOf(World& world, int player) {
    const SqliteRows row = world.db.query("SELECT isOnline, isPlaying FROM present WHERE player = ?", {player});
    // Offline takes precedence: a player who isn't online is Offline even while isPlaying is set.
    if (!row.getInt("isOnline")) return NetGuestInfo::Offline;
    return row.getInt("isPlaying") ? NetGuestInfo::InMatch : NetGuestInfo::Online;
}

NetGuestInfo makePlayerInfo(World& world, int player) {
    const SqliteRows row =
        world.db.query("SELECT loggedOffAt, loggedInAt, trophies, residentState FROM account WHERE id = ?", {player});
    NetGuestInfo info;
    info.guestId = player;
    info.username = displayName(world, player);
    info.imageUrl = pictureUrlOf(world, player);
    info.drawnFace = drawnFaceOf(world, player);
    info.netState = NetGuestInfo::State(row.getInt("residentState", stateOf(world, player)));
    info.logOffTime = row.getInt("loggedOffAt");
    info.logInTime = row.getInt("loggedInAt");
    info.ranksNum = row.getInt("trophies");
    info.totalGameV3X = getStoredNumber(world, player, key::gamesPlayed);
    const int64_t won = getStoredNumber(world, player, key::gamesWon);
    // In percent, rounded down: 2 wins in 3 games give 66. The 64 bits of `won` keep the product
    // from overflowing, and without games there is no division.
    if (info.totalGameV3X > 0) info.winGameV3X = int(won * 100 / info.totalGameV3X);
    return info;
}

// All ids in the message are those of the other player, not of the receiver.
void notify(World& world, int player, Operation operation, int other, InviteVs invitation = {}) {
    // In an operation that a game sends, guestId names the receiver, so it is replaced in this
    // copy.
    invitation.guestId = other;
    S2cOperationDetail message;
    message.operationInfo = OperationInfo(operation, other);
    message.operationInfo.inviteVs = message.inviteVs = invitation;
    message.netGuestInfo = makePlayerInfo(world, other);
    world.push(player, "2000", message);
}

// For changes to the receiver's lists, which must not get lost. Repeated if the receiver's game rejects it.
void notifyReliably(World& world, int player, Operation operation, int other) {
    // The NULL is repeatAt. No comparison with NULL is true, so updateFriends() leaves the row
    // alone until rejectInvitation() sets a time.
    world.write("INSERT OR REPLACE INTO notification VALUES (?, ?, ?, ?, NULL)",
                {player, other, int64_t(operation), world.now()});
    notify(world, player, operation, other);
}

std::vector<int> friendsOf(World& world, int player) {
    // The list is read completely before callers write to the database. The order is that in which
    // the friendships were made.
    std::vector<int> friends;
    SqliteRows rows = world.db.query("SELECT other FROM friend WHERE player = ? ORDER BY rowid", {player});
    for (; !rows.atEnd(); rows.next()) friends.push_back(rows.getInt(size_t(0)));
    return friends;
}

void notifyFriends(World& world, int player, Operation operation) {
    for (const int other : friendsOf(world, player)) notifyReliably(world, other, operation, player);
}

// Notifies friends only if the player's state has changed, since their games rebuild an open list each time.
void setPresence(World& world, int player, const std::string& column, bool value) {
    // Has to be read before the update. If isPlaying changes while the player is offline, he is
    // Offline before and after, and nobody is notified.
    const NetGuestInfo::State before = stateOf(world, player);
    // Makes sure there is a row, as the update would otherwise change nothing.
    world.write("INSERT OR IGNORE INTO present (player) VALUES (?)", {player});
    // SQL can't bind a column name, so it becomes part of the statement. It must be a literal from
    // this code, never text from a request.
    world.write("UPDATE present SET " + column + " = ? WHERE player = ?", {value, player});
    const NetGuestInfo::State after = stateOf(world, player);
    if (after == before) return;
    notifyFriends(world, player,
                  after == NetGuestInfo::Offline ? OperationInfo::FriendWentOffline : OperationInfo::FriendChanged);
}

bool areFriends(World& world, int player, int other) {
    // One direction is enough, since acceptFriendship() inserts and deleteFriend() deletes both
    // rows together.
    return world.db.scalar("SELECT 1 FROM friend WHERE player = ? AND other = ?", {player, other});
}

bool hasRequested(World& world, int sender, int player) {
    // The row belongs to the receiver: hasRequested(world, 7, 9) looks for player 9 and asker 7.
    return world.db.scalar("SELECT 1 FROM friend_request WHERE player = ? AND asker = ?", {player, sender});
}

int friendCount(World& world, int player) {
    return world.db.scalar("SELECT count(*) FROM friend WHERE player = ?", {player});
}

// ---- Operations of one player on another

struct FriendAction {
    World& world;
    // `player` is the one who acts. `other` comes straight from the request and may be any number,
    // even one without an account.
    int player, other;
    InviteVs invitation;
};

Operation getRefusalReason(World& world, int player, int other) {
    // The first reason that applies is the one reported. Only the sender's own list is checked for
    // room here; acceptFriendship() checks both.
    if (player == other) return OperationInfo::RequestToSelf;
    if (!world.hasPlayer(other)) return OperationInfo::NoSuchPlayer;
    if (areFriends(world, player, other)) return OperationInfo::AlreadyFriends;
    if (hasRequested(world, other, player)) return OperationInfo::RequestAlreadyReceived;
    // Operation(), the zero value, means that nothing speaks against the request.
    return friendCount(world, player) >= maxFriends ? OperationInfo::ListIsFull : Operation();
}

void requestFriendship(const FriendAction& action) {
    const auto& [world, player, other, invitation] = action;
    // A repeated request is ignored without a message, as the first is still pending.
    if (hasRequested(world, player, other)) return;
    if (const Operation reason = getRefusalReason(world, player, other); reason != Operation()) {
        return notify(world, player, reason, other);
    }
    // Asked after the other checks, so that a refused request doesn't reach the limit. A request
    // beyond the limit is dropped silently.
    if (!world.requestLimit.allow({player, other})) return;
    // The receiver comes first, then the asker. If this is his 51st request, the offset of 50
    // below finds the oldest one, and it is deleted with anything older. With 50 or fewer the
    // inner query finds nothing, and the comparison with NULL deletes nothing.
    world.write("INSERT INTO friend_request VALUES (?, ?)", {other, player});
    // The oldest requests are dropped, so that a flood from strangers can't keep out new ones.
    world.write(
        "DELETE FROM friend_request WHERE player = ?1 AND rowid <= "
        "(SELECT rowid FROM friend_request WHERE player = ?1 ORDER BY rowid DESC LIMIT 1 OFFSET ?2)",
        {other, maxRequests});
    notifyReliably(world, other, OperationInfo::FriendshipRequested, player);
}

// A player who follows an invitation link accepts a request that doesn't exist. This sends one to the other player.
void acceptFriendship(const FriendAction& action) {
    const auto& [world, player, other, invitation] = action;
    if (!hasRequested(world, other, player)) return requestFriendship(action);
    // Both lists gain an entry, so both need room. The request stays, and the player can accept it
    // later.
    if (friendCount(world, player) >= maxFriends || friendCount(world, other) >= maxFriends) {
        return notify(world, player, OperationInfo::ListIsFull, other);
    }
    // Requests in both directions go, or one between two friends might remain in a list.
    world.write("DELETE FROM friend_request WHERE (player = ?1 AND asker = ?2) OR (player = ?2 AND asker = ?1)",
                {player, other});
    // One row for each direction, because friendsOf() and friendCount() only look at the `player`
    // column.
    world.write("INSERT INTO friend VALUES (?1, ?2), (?2, ?1)", {player, other});
    notifyReliably(world, other, OperationInfo::FriendshipAccepted, player);
    notifyReliably(world, player, OperationInfo::FriendshipMade, other);
}

void rejectFriendship(const FriendAction& action) {
    const auto& [world, player, other, invitation] = action;
    world.write("DELETE FROM friend_request WHERE player = ? AND asker = ?", {player, other});
    // Only the player who rejects is notified, so that his list is updated; the asker isn't told.
    // A repeated rejection deletes nothing and sends nothing.
    if (world.db.changes()) notifyReliably(world, player, OperationInfo::RejectFriendship, other);
}

void deleteFriend(const FriendAction& action) {
    const auto& [world, player, other, invitation] = action;
    world.write("DELETE FROM friend WHERE (player = ?1 AND other = ?2) OR (player = ?2 AND other = ?1)",
                {player, other});
    // Nothing deleted means they weren't friends. This must directly follow the delete, because
    // notifyReliably() writes too and would change the count.
    if (!world.db.changes()) return;
    notifyReliably(world, other, OperationInfo::DeletedByFriend, player);
    notifyReliably(world, player, OperationInfo::FriendDeleted, other);
}

// Ignores a repeated message: the guest's game would reject the second invitation while it shows the first.
void invite(const FriendAction& action) {
    const auto& [world, player, other, invitation] = action;
    // The room is part of the test, so an invitation to another room gets through and is sent to
    // the guest.
    const bool isKnown = world.db.scalar("SELECT 1 FROM invitation WHERE inviter = ? AND guest = ? AND room = ?",
                                         {player, other, invitation.roomId});
    if (isKnown || !areFriends(world, player, other)) return;
    // The inviter gets the same answer as if the guest had rejected, instead of none.
    if (!world.requestLimit.allow({player, other}))
        return notify(world, player, OperationInfo::RejectInvitation, other);
    // An invitation made at 1000 ends at the first updateFriends() from 1035 on.
    world.write("INSERT OR REPLACE INTO invitation VALUES (?, ?, ?, ?)",
                {player, other, invitation.roomId, world.now() + invitationTimeout});
    InviteVs shown = invitation;
    // The name comes from the inviter's request and goes to another player's game, so it is
    // sanitised first.
    shown.username = sanitiseText(invitation.username, 64);
    notify(world, other, OperationInfo::Invite, player, shown);
}

void acceptInvitation(const FriendAction& action) {
    // The roles are swapped here: the one who accepts is the guest, and `other` is the inviter.
    const bool isInvited = action.world.db.scalar("SELECT 1 FROM invitation WHERE inviter = ? AND guest = ?",
                                                  {action.other, action.player});
    if (!isInvited || !action.world.requestLimit.allow({action.player, action.other})) return;
    // The invitation isn't deleted, so hasInvited() still finds it until it is rejected, cancelled
    // or runs out.
    notify(action.world, action.other, OperationInfo::AcceptInvitation, action.player);
}

// Only pending invitations are rejected, or two busy games would reject each other's rejections for ever. Any other
// rejection means that the game has ignored a notification, which is then repeated.
void rejectInvitation(const FriendAction& action) {
    const auto& [world, player, other, invitation] = action;
    // True only for the call that deletes the invitation, so a second rejection isn't passed on.
    if (removeInvitation(world, other, player)) return notify(world, other, OperationInfo::RejectInvitation, player);
    // Covers whatever this player was recently told about the other. Sent at 100 and rejected at
    // 103, a notification is repeated from 108 on. Rejected at 106 it isn't, as 100 is before 101.
    world.write("UPDATE notification SET repeatAt = ? WHERE player = ? AND other = ? AND sentAt >= ?",
                {world.now() + secondsToRepeat, player, other, world.now() - rejectionTimeout});
}

void cancelInvitation(const FriendAction& action) {
    // If the invitation has already been rejected or has run out, the guest isn't told again.
    if (removeInvitation(action.world, action.player, action.other))
        notifyInvitationCancelled(action.world, action.player, action.other);
}

void (*findHandler(Operation operation))(const FriendAction&) {
    switch (operation) {
        case OperationInfo::RequestFriendship: return requestFriendship;
        case OperationInfo::AcceptFriendship: return acceptFriendship;
        case OperationInfo::RejectFriendship: return rejectFriendship;
        case OperationInfo::DeleteFriend: return deleteFriend;
        case OperationInfo::Invite: return invite;
        case OperationInfo::AcceptInvitation: return acceptInvitation;
        case OperationInfo::RejectInvitation: return rejectInvitation;
        case OperationInfo::CancelInvitation: return cancelInvitation;
        // Operations that only the server sends, such as FriendDeleted, end up here as well.
        default: return nullptr;
    }
}

S2cRequestFriends listFriends(Call& call, const C2sRequestFriends& request) {
    World& world = call.world;
    // Asking for a list counts as a sign of being online. Friends are notified if that is news.
    markOnline(world, call.player);
    // Any type other than Friends gets the list of requests.
    const char* const sql = request.friendsType == C2sRequestFriends::Friends
                                ? "SELECT other FROM friend WHERE player = ? ORDER BY rowid LIMIT ? OFFSET ?"
                                : "SELECT asker FROM friend_request WHERE player = ? ORDER BY rowid LIMIT ? OFFSET ?";
    S2cRequestFriends reply;
    // SQLite takes a negative limit as no limit at all, so -1 would return the whole list. Here it
    // becomes 0 and returns nothing.
    SqliteRows rows = world.db.query(sql, {call.player, std::max(request.iCount, 0), std::max(request.fromIndex, 0)});
    for (; !rows.atEnd(); rows.next()) reply.netGuestInfos.push_back(makePlayerInfo(world, rows.getInt(size_t(0))));
    return reply;
}

// Always reports success: most error codes send the player back to the login screen, even from a match.
std::string operateFriends(Call& call) {
    const auto request = ajson::tryRead<OperationInfo>(call.data.write());
    // Data that can't be read as an operation is treated like an unknown one: logged, but not
    // refused.
    const auto handler = request ? findHandler(request->operationType) : nullptr;
    if (handler) {
        handler({call.world, call.player, request->guestId, request->inviteVs});
    } else {
        Log::warning("%s: unknown friend operation", describe(call).c_str());
    }
    return "{}";
}

const Command friends[] = {{"2000", operateFriends}, {"2010", listFriends}};

}  // namespace

bool hasInvited(World& world, int inviter, int64_t room, int guest) {
    // The last parameter is compared with the invited guest and with 0. A guest of 0 thus asks
    // whether the inviter has invited anybody to this room.
    return world.db.scalar("SELECT 1 FROM invitation WHERE inviter = ? AND room = ? AND ? IN (guest, 0)",
                           {inviter, room, guest});
}

bool removeInvitation(World& world, int inviter, int guest) {
    world.write("DELETE FROM invitation WHERE inviter = ? AND guest = ?", {inviter, guest});
    // Tells whether there was an invitation, by which callers decide if the other player must hear
    // of its end.
    return world.db.changes() > 0;
}

void notifyInvitationCancelled(World& world, int inviter, int guest) {
    notify(world, guest, OperationInfo::CancelInvitation, inviter);
}

void markOnline(World& world, int player) { setPresence(world, player, "isOnline", true); }

void setPlaying(World& world, int player, bool isPlaying) { setPresence(world, player, "isPlaying", isPlaying); }

void markOffline(World& world, int player) {
    // Must come before setPresence(), which sends friends the player's info including this time.
    world.write("UPDATE account SET loggedOffAt = ? WHERE id = ?", {world.now(), player});
    // Repeats to a game that has left would be pointless. The rows for his friends, which
    // setPresence() adds next, belong to other receivers and stay.
    world.write("DELETE FROM notification WHERE player = ?", {player});
    setPresence(world, player, "isOnline", false);
}

void removeFromFriends(World& world, int player) {
    // Needs the friend rows and the account, so it must run before either is deleted. It uses
    // notify(), since a stored row would later be repeated about a player who is gone.
    for (const int other : friendsOf(world, player)) notify(world, other, OperationInfo::DeletedByFriend, player);
    for (const char* table : {"notification", "present"}) {
        world.write(std::string("DELETE FROM ") + table + " WHERE player = ?", {player});
    }
    // Rows in which he is the subject go too, or updateFriends() could still send news about him
    // to others.
    world.write("DELETE FROM notification WHERE other = ?", {player});
    // Whether he was the inviter or the guest.
    world.write("DELETE FROM invitation WHERE ? IN (inviter, guest)", {player});
}

void updateFriends(World& world) {
    const int now = world.now();
    world.write("DELETE FROM invitation WHERE until <= ?", {now});
    SqliteRows due = world.db.query("SELECT player, other, operation FROM notification WHERE repeatAt <= ?", {now});
    for (; !due.atEnd(); due.next()) {
        // Stores a new sending time and sets repeatAt to NULL again, so a further repeat needs
        // another rejection.
        notifyReliably(world, due.getInt("player"), Operation(due.getInt("operation")), due.getInt("other"));
    }
}

}  // namespace server
