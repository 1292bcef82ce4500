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
constexpr int secondsInvited = 35;
// A game outside of its main menu rejects notifications about friends at once. They are repeated soon, since friends
// who have just played may want a rematch.
constexpr int secondsToReject = 5, secondsToTellAgain = 5;

int numberOf(World& world, int player, const StoreKey<int>& key) {
    const auto row = world.db.query("SELECT value FROM kept_value WHERE player = ? AND key = ?", {player, key.name});
    return Json::parse(row.getText(size_t(0))).toInt();
}

NetGuestInfo::State stateOf(World& world, int player) {
    const SqliteRows row = world.db.query("SELECT isHere, isPlaying FROM present WHERE player = ?", {player});
    if (!row.getInt("isHere")) return NetGuestInfo::OffLine;
    return row.getInt("isPlaying") ? NetGuestInfo::InMatch : NetGuestInfo::AtRest;
}

NetGuestInfo cardOf(World& world, int player) {
    const SqliteRows row =
        world.db.query("SELECT loggedOffAt, loggedInAt, trophies, residentState FROM account WHERE id = ?", {player});
    NetGuestInfo card;
    card.guestId = player;
    card.username = shownName(world, player);
    card.imageUrl = pictureOf(world, player);
    card.drawnFace = drawnFaceOf(world, player);
    card.netState = NetGuestInfo::State(row.getInt("residentState", stateOf(world, player)));
    card.logOffTime = row.getInt("loggedOffAt");
    card.logInTime = row.getInt("loggedInAt");
    card.ranksNum = row.getInt("trophies");
    card.totalGameV3X = numberOf(world, player, key::gamesPlayed);
    const int64_t won = numberOf(world, player, key::gamesWon);
    if (card.totalGameV3X > 0) card.winGameV3X = int(won * 100 / card.totalGameV3X);
    return card;
}

// All ids in the message name the other player, not the receiver.
void tell(World& world, int player, Operation operation, int other, InviteVs invitation = {}) {
    invitation.guestId = other;
    S2cOperationDetail news;
    news.operationInfo = OperationInfo(operation, other);
    news.operationInfo.inviteVs = news.inviteVs = invitation;
    news.netGuestInfo = cardOf(world, other);
    world.tell(player, "2000", news);
}

// Changes to a list must not get lost: the latest one about each player is stored, to be repeated if it is rejected.
void tellChange(World& world, int player, Operation operation, int other) {
    world.write("INSERT OR REPLACE INTO told VALUES (?, ?, ?, ?, NULL)",
                {player, other, int64_t(operation), world.now()});
    tell(world, player, operation, other);
}

std::vector<int> friendsOf(World& world, int player) {
    std::vector<int> friends;
    SqliteRows rows = world.db.query("SELECT other FROM friend WHERE player = ? ORDER BY rowid", {player});
    for (; !rows.atEnd(); rows.next()) friends.push_back(rows.getInt(size_t(0)));
    return friends;
}

void tellFriends(World& world, int player, Operation operation) {
    for (const int other : friendsOf(world, player)) tellChange(world, other, operation, player);
}

// Notifies friends only if the state has changed, since their games rebuild an open list each time.
void change(World& world, int player, const std::string& what, bool value) {
    const NetGuestInfo::State before = stateOf(world, player);
    world.write("INSERT OR IGNORE INTO present (player) VALUES (?)", {player});
    world.write("UPDATE present SET " + what + " = ? WHERE player = ?", {value, player});
    const NetGuestInfo::State after = stateOf(world, player);
    if (after == before) return;
    tellFriends(world, player,
                after == NetGuestInfo::OffLine ? OperationInfo::FriendWentOffline : OperationInfo::FriendChanged);
}

bool areFriends(World& world, int player, int other) {
    return world.db.scalar("SELECT 1 FROM friend WHERE player = ? AND other = ?", {player, other});
}

bool hasAsked(World& world, int asker, int player) {
    return world.db.scalar("SELECT 1 FROM friend_request WHERE player = ? AND asker = ?", {player, asker});
}

int friendCount(World& world, int player) {
    return world.db.scalar("SELECT count(*) FROM friend WHERE player = ?", {player});
}

// ---- Operations of one player on another

struct Deed {
    World& world;
    int player, other;
    InviteVs invitation;
};

Operation whyNotAsk(World& world, int player, int other) {
    if (player == other) return OperationInfo::AskedMyself;
    if (!world.hasPlayer(other)) return OperationInfo::NoSuchPlayer;
    if (areFriends(world, player, other)) return OperationInfo::AlreadyFriends;
    if (hasAsked(world, other, player)) return OperationInfo::HasAskedMe;
    return friendCount(world, player) >= maxFriends ? OperationInfo::ListIsFull : Operation();
}

void ask(const Deed& deed) {
    const auto& [world, player, other, invitation] = deed;
    if (hasAsked(world, player, other)) return;
    if (const Operation reason = whyNotAsk(world, player, other); reason != Operation()) {
        return tell(world, player, reason, other);
    }
    if (!world.requests.take({player, other})) return;
    world.write("INSERT INTO friend_request VALUES (?, ?)", {other, player});
    // The oldest requests are dropped, so that a flood from strangers can't keep out new ones.
    world.write(
        "DELETE FROM friend_request WHERE player = ?1 AND rowid <= "
        "(SELECT rowid FROM friend_request WHERE player = ?1 ORDER BY rowid DESC LIMIT 1 OFFSET ?2)",
        {other, maxRequests});
    tellChange(world, other, OperationInfo::FriendshipAsked, player);
}

// An invitation link gets here without a request. It sends one, which the other player has to accept.
void accept(const Deed& deed) {
    const auto& [world, player, other, invitation] = deed;
    if (!hasAsked(world, other, player)) return ask(deed);
    if (friendCount(world, player) >= maxFriends || friendCount(world, other) >= maxFriends) {
        return tell(world, player, OperationInfo::ListIsFull, other);
    }
    world.write("DELETE FROM friend_request WHERE (player = ?1 AND asker = ?2) OR (player = ?2 AND asker = ?1)",
                {player, other});
    world.write("INSERT INTO friend VALUES (?1, ?2), (?2, ?1)", {player, other});
    tellChange(world, other, OperationInfo::FriendshipAccepted, player);
    tellChange(world, player, OperationInfo::FriendshipMade, other);
}

void reject(const Deed& deed) {
    const auto& [world, player, other, invitation] = deed;
    world.write("DELETE FROM friend_request WHERE player = ? AND asker = ?", {player, other});
    if (world.db.changes()) tellChange(world, player, OperationInfo::RejectFriendship, other);
}

void part(const Deed& deed) {
    const auto& [world, player, other, invitation] = deed;
    world.write("DELETE FROM friend WHERE (player = ?1 AND other = ?2) OR (player = ?2 AND other = ?1)",
                {player, other});
    if (!world.db.changes()) return;
    tellChange(world, other, OperationInfo::DeletedByFriend, player);
    tellChange(world, player, OperationInfo::FriendDeleted, other);
}

// Ignores a repeated message: the guest's game would reject the second invitation because of the first.
void invite(const Deed& deed) {
    const auto& [world, player, other, invitation] = deed;
    const bool isKnown = world.db.scalar("SELECT 1 FROM invitation WHERE inviter = ? AND guest = ? AND room = ?",
                                         {player, other, invitation.roomId});
    if (isKnown || !areFriends(world, player, other)) return;
    if (!world.requests.take({player, other})) return tell(world, player, OperationInfo::RejectInvitation, other);
    world.write("INSERT OR REPLACE INTO invitation VALUES (?, ?, ?, ?)",
                {player, other, invitation.roomId, world.now() + secondsInvited});
    InviteVs shown = invitation;
    shown.username = firstLetters(invitation.username, 64);
    tell(world, other, OperationInfo::Invite, player, shown);
}

void acceptInvitation(const Deed& deed) {
    const bool isInvited =
        deed.world.db.scalar("SELECT 1 FROM invitation WHERE inviter = ? AND guest = ?", {deed.other, deed.player});
    if (!isInvited || !deed.world.requests.take({deed.player, deed.other})) return;
    tell(deed.world, deed.other, OperationInfo::AcceptInvitation, deed.player);
}

// Only pending invitations are rejected, or two busy games would reject each other's rejections for ever. Any other
// rejection means that the game has ignored a notification, which is then repeated.
void rejectInvitation(const Deed& deed) {
    const auto& [world, player, other, invitation] = deed;
    if (endInvitation(world, other, player)) return tell(world, other, OperationInfo::RejectInvitation, player);
    world.write("UPDATE told SET again = ? WHERE player = ? AND other = ? AND at >= ?",
                {world.now() + secondsToTellAgain, player, other, world.now() - secondsToReject});
}

void cancelInvitation(const Deed& deed) {
    if (endInvitation(deed.world, deed.player, deed.other)) callOff(deed.world, deed.player, deed.other);
}

void (*deedFor(Operation operation))(const Deed&) {
    switch (operation) {
        case OperationInfo::AskForFriendship: return ask;
        case OperationInfo::AcceptFriendship: return accept;
        case OperationInfo::RejectFriendship: return reject;
        case OperationInfo::DeleteFriend: return part;
        case OperationInfo::Invite: return invite;
        case OperationInfo::AcceptInvitation: return acceptInvitation;
        case OperationInfo::RejectInvitation: return rejectInvitation;
        case OperationInfo::CancelInvitation: return cancelInvitation;
        default: return nullptr;
    }
}

S2cRequestFriends listFriends(Call& call, const C2sRequestFriends& asked) {
    World& world = call.world;
    joinFriends(world, call.player);
    const char* const sql = asked.friendsType == C2sRequestFriends::Friends
                                ? "SELECT other FROM friend WHERE player = ? ORDER BY rowid LIMIT ? OFFSET ?"
                                : "SELECT asker FROM friend_request WHERE player = ? ORDER BY rowid LIMIT ? OFFSET ?";
    S2cRequestFriends reply;
    SqliteRows rows = world.db.query(sql, {call.player, std::max(asked.iCount, 0), std::max(asked.fromIndex, 0)});
    for (; !rows.atEnd(); rows.next()) reply.netGuestInfos.push_back(cardOf(world, rows.getInt(size_t(0))));
    return reply;
}

// Always reports success: most error codes send the player back to the login screen, even from a match.
std::string operateFriends(Call& call) {
    const auto asked = ajson::tryRead<OperationInfo>(call.data.write());
    const auto act = asked ? deedFor(asked->operationType) : nullptr;
    if (act) {
        act({call.world, call.player, asked->guestId, asked->inviteVs});
    } else {
        Log::warning("%s: unknown friend operation", describe(call).c_str());
    }
    return "{}";
}

const Command friends[] = {{"2000", operateFriends}, {"2010", listFriends}};

}  // namespace

bool hasInvited(World& world, int inviter, int64_t room, int guest) {
    return world.db.scalar("SELECT 1 FROM invitation WHERE inviter = ? AND room = ? AND ? IN (guest, 0)",
                           {inviter, room, guest});
}

bool endInvitation(World& world, int inviter, int guest) {
    world.write("DELETE FROM invitation WHERE inviter = ? AND guest = ?", {inviter, guest});
    return world.db.changes() > 0;
}

void callOff(World& world, int inviter, int guest) { tell(world, guest, OperationInfo::CancelInvitation, inviter); }

void joinFriends(World& world, int player) { change(world, player, "isHere", true); }

void showPlaying(World& world, int player, bool isPlaying) { change(world, player, "isPlaying", isPlaying); }

void leaveFriends(World& world, int player) {
    world.write("UPDATE account SET loggedOffAt = ? WHERE id = ?", {world.now(), player});
    world.write("DELETE FROM told WHERE player = ?", {player});
    change(world, player, "isHere", false);
}

void forgetFriends(World& world, int player) {
    for (const int other : friendsOf(world, player)) tell(world, other, OperationInfo::DeletedByFriend, player);
    for (const char* table : {"told", "present"}) {
        world.write(std::string("DELETE FROM ") + table + " WHERE player = ?", {player});
    }
    world.write("DELETE FROM told WHERE other = ?", {player});
    world.write("DELETE FROM invitation WHERE ? IN (inviter, guest)", {player});
}

void remindFriends(World& world) {
    const int now = world.now();
    world.write("DELETE FROM invitation WHERE until <= ?", {now});
    SqliteRows due = world.db.query("SELECT player, other, operation FROM told WHERE again <= ?", {now});
    for (; !due.atEnd(); due.next()) {
        tellChange(world, due.getInt("player"), Operation(due.getInt("operation")), due.getInt("other"));
    }
}

}  // namespace server
