/*
 * Answers the commands for signing in, profiles, balances, match results and account deletion.
 * logIn() finds or creates the player and puts the id in call.player, where the handlers that work
 * on a player expect it. Those that change a profile load a copy, edit it and store it again, so
 * leaving early keeps the stored one. A thrown Refusal ends the command, and the transaction in
 * Answers.cpp then rolls back what was written.
 */
#include <algorithm>
#include <cstdint>
#include <limits>

#include "NetSystem/NetModels/Chests.h"
#include "NetSystem/NetModels/UserLogin.h"
#include "kit/Log.h"
#include "server/Commands.h"
#include "server/Friends.h"
#include "server/Leaderboards.h"
#include "server/Players.h"

namespace server {

using namespace NetModelSpace;

namespace {

constexpr int deviceAccount = 0;  // cid of accounts that are identified by their device
constexpr size_t maxNameBytes = 256;

// Gives 0 when there is no such sign-in, so 0 can't be the id of a player. Callers test for it.
int findAccount(World& world, int cid, const std::string& name) {
    return world.db.scalar("SELECT player FROM sign_in WHERE cid = ? AND name = ?", {cid, name});
}

void addSignIn(World& world, int cid, const std::string& name, int player) {
    world.write("INSERT INTO sign_in VALUES (?, ?, ?)", {cid, name, player});
}

int bindAccount(Call& call, int cid, const std::string& name) {
    // The check is needed here because the login command is exempt from the one in Commands.cpp.
    if (!call.player) throw Refusal{NotLoggedIn};
    const int owner = findAccount(call.world, cid, name);
    if (owner && owner != call.player) throw Refusal{AccountTaken};
    // Binding the same account again changes nothing and succeeds.
    if (!owner) addSignIn(call.world, cid, name, call.player);
    return call.player;
}

int findOrCreate(Call& call, int cid, const std::string& name) {
    if (const int player = findAccount(call.world, cid, name)) return player;
    // Known accounts have returned above, so only the creation of new ones counts towards the
    // limit of an address.
    if (!call.world.newAccountLimit.allow(call.address)) throw Refusal{Unavailable};
    const int player = createPlayer(call.world);
    addSignIn(call.world, cid, name, player);
    return player;
}

// A silent sign-in only works on the device used last: the state on any other one is out of date.
int findForRelogin(World& world, const UserLoginParameter& request, const std::string& name) {
    return world.db.scalar(
        "SELECT player FROM sign_in JOIN account ON id = player WHERE cid = ? AND name = ? AND imei = ?",
        {request.cid, name, request.imei});
}

int playerOf(Call& call, const UserLoginParameter& request) {
    const std::string& name = request.cid == deviceAccount ? request.imei : request.plat_account;
    if (name.empty() || name.size() > maxNameBytes) throw Refusal{NoAccount};
    switch (request.login_type) {
        case UserLoginParameter::LoginScreen: return findOrCreate(call, request.cid, name);
        case UserLoginParameter::SilentRelogin: return findForRelogin(call.world, request, name);
        case UserLoginParameter::BindAccount: return bindAccount(call, request.cid, name);
    }
    // Reached when the request's login_type is none of the three cases.
    throw Refusal{InvalidRequest};
}

// The id before that of the player's next message. A new sequence starts at another multiple of 10000, so that no two
// devices use the same ids.
int initialMessageId(World& world, int player, bool isNewSequence) {
    constexpr int step = 10000;
    // Without stored answers max() is NULL, which scalar() turns into 0.
    const int last = world.db.scalar("SELECT max(msgId) FROM answer WHERE player = ?", {player});
    if (!isNewSequence) return last;
    // Near the top of the int range the numbering restarts at 10000, as the next multiple could
    // overflow. The old answers have to go then, or their higher ids would still be the maximum at
    // the next login.
    const bool isFull = last >= std::numeric_limits<int>::max() - 2 * step;
    if (isFull) world.write("DELETE FROM answer WHERE player = ?", {player});
    // The division rounds down: 20007 / 10000 + 1 is 3, so the sequence starts at 30000. A player
    // without answers gets 10000.
    const int first = isFull ? step : (last / step + 1) * step;
    // No message has this id itself. Storing it reserves the range, so that no other device gets the same one.
    world.write("DELETE FROM answer WHERE player = ? AND msgId % ? = 0", {player, step});
    world.write("INSERT INTO answer VALUES (?, ?, 0, '')", {player, first});
    return first;
}

UserLogin logIn(Call& call, const UserLoginParameter& request) {
    World& world = call.world;
    const int player = playerOf(call, request);
    // A silent relogin gives 0 if the sign-in is unknown or the account was last used on another
    // device.
    if (!player) throw Refusal{NoAccount};
    // From here on the call belongs to this player. If a later step throws a Refusal, Answers.cpp
    // puts the previous id back.
    call.player = player;
    if (request.login_type == UserLoginParameter::SilentRelogin) {
        markOnline(world, player);
        resumeRankUpdates(world, player);
    }

    auto profile = world.get<BasicUserInfo>(player, "profile");
    // The request's name only fills an empty one, so a login doesn't undo a name chosen with
    // setProfile().
    if (profile.Name.empty()) profile.Name = sanitiseText(request.Name, 64);
    world.set(player, "profile", profile);
    // Storing the imei makes this the device used last, which findForRelogin() compares with.
    world.write("UPDATE account SET imei = ?, extraInfo = ?, avatarUrl = ?, loggedInAt = ? WHERE id = ?",
                {sanitiseText(request.imei, 64), sanitiseText(request.extraInfo, 256),
                 sanitiseText(request.avatarUrl, 256), world.now(), player});
    sendSeasonSummary(world, player);

    UserLogin reply;
    reply.basicUserInfo = profile;
    reply.userChestInfoModels = world.get<Data_userChestInfoModels>(player, "chests").userChestInfoModels;
    reply.country_name = "cn";
    reply.Create_time = world.db.scalar("SELECT createdAt FROM account WHERE id = ?", {player});
    reply.Login_time = reply.update_at = world.now();
    // Only the login screen starts a new sequence. The other login types go on from the highest
    // stored id.
    reply.initMsgId = initialMessageId(world, player, request.login_type == UserLoginParameter::LoginScreen);
    return reply;
}

TimeDetail getTime(Call& call) {
    TimeDetail time;
    time.time1970 = call.world.now();
    return time;
}

BasicUserInfo getProfile(Call& call) { return call.world.get<BasicUserInfo>(call.player, "profile"); }

SetBasicUserInfo setProfile(Call& call) {
    auto profile = call.world.get<BasicUserInfo>(call.player, "profile");
    // The stored profile shows which members are numbers. The request has to give integers for
    // these, so 1.5 for CoinsNum is refused before anything is read into the profile.
    const Json before = Json::parse(ajson::write(profile));
    for (const auto& [name, value] : call.data.members()) {
        if (before[name].isNumber() && !value.isInt()) throw Refusal{InvalidRequest};
    }
    std::string reason;
    if (!call.data.isObject() ||
        !ajson::tryRead(call.data.write(), ajson::Destination{&profile, ajson::typeOf<BasicUserInfo>}, &reason)) {
        Log::warning("%s: invalid profile: %s", describe(call).c_str(), reason.c_str());
        throw Refusal{InvalidRequest};
    }
    // The request may contain any member of the profile, so the id is set again and negative
    // amounts become 0 before it is stored.
    profile.ID = call.player;
    profile.Name = sanitiseText(profile.Name, 64);
    profile.CoinsNum = std::max(profile.CoinsNum, 0);
    profile.DiamondsNum = std::max(profile.DiamondsNum, 0);
    call.world.set(call.player, "profile", profile);
    // This name is a column of the account table, not a part of the stored profile.
    if (const Json name = call.data["googleUserName"]) {
        call.world.write("UPDATE account SET googleUserName = ? WHERE id = ?",
                         {sanitiseText(name.toText(), 64), call.player});
    }
    return statusReply<SetBasicUserInfo>(true);
}

// If the balance is too low, a payment among several commands refuses the whole message; a single one only returns
// false.
SetBasicUserInfo addToBalance(Call& call) {
    // Ties a member of the request to the balance it changes and to the code for a refusal, so
    // that one loop handles both currencies.
    struct Currency {
        const char* name;
        int BasicUserInfo::*amount;
        int code;
    };
    constexpr Currency currencies[] = {{"CoinsNum", &BasicUserInfo::CoinsNum, TooFewCoins},
                                       {"DiamondsNum", &BasicUserInfo::DiamondsNum, TooFewDiamonds}};
    SetBasicUserInfo reply;
    auto profile = call.world.get<BasicUserInfo>(call.player, "profile");
    for (const auto& [name, amount, code] : currencies) {
        const Json change = call.data[name];
        if (!change) continue;
        if (!change.isInt()) throw Refusal{InvalidRequest};
        // Added in 64 bits, since two ints can overflow: 2147483647 plus 10 is 2147483657, which
        // is clamped to the largest int below.
        const int64_t result = int64_t(profile.*amount) + change.toInt();
        if (result < 0 && !call.isSingle) throw Refusal{code};
        // Nothing has been stored yet, so a change to the other currency is dropped too: with 50
        // coins and 3 diamonds, a request for -20 and -5 leaves both as they were.
        if (result < 0) return statusReply<SetBasicUserInfo>(false);
        profile.*amount = numbers::clampTo<int>(result);
        reply.status = true;
    }
    // The status is only true once a currency was found, so a request with neither ends here.
    if (!reply.status) throw Refusal{MemberMissing};
    call.world.set(call.player, "profile", profile);
    // The name is the reason for the change: here, a league match.
    if (call.name.starts_with("PvpLeague_")) addToLeaderboard(call.world, call.player, call.data["CoinsNum"].toInt());
    return reply;
}

std::string countMatch(Call& call, const GameResultData& result) {
    auto profile = call.world.get<BasicUserInfo>(call.player, "profile");
    // A reference into the profile, so that counting changes the copy that is stored below.
    int& count = result.isWin ? profile.Wins : profile.Fail;
    count = numbers::clampTo<int>(int64_t(count) + 1);
    call.world.set(call.player, "profile", profile);
    return "{}";
}

// The numbers of guest accounts and social accounts that were last used on a device.
std::string countAccounts(Call& call) {
    // CASE gives NULL for the other group, and count() skips NULL. DISTINCT counts a player with
    // several sign-ins of one group once, but one with sign-ins in both groups appears in both
    // numbers. Without GROUP BY there is always one row, even for an unknown device.
    const SqliteRows row = call.world.db.query(
        "SELECT count(DISTINCT CASE WHEN cid IN (0, 3) THEN player END), "
        "count(DISTINCT CASE WHEN cid IN (1, 2, 4) THEN player END) "
        "FROM account JOIN sign_in ON player = id WHERE imei = ?",
        {call.data["imei"].toText()});
    JsonWriter json;
    json.startObject().key("guestCnt").integer(row.getInt(size_t(0))).key("socialCnt").integer(row.getInt(size_t(1)));
    return json.endObject().result();
}

std::string deleteAccount(Call& call) {
    removeFromFriends(call.world, call.player);
    call.world.write("DELETE FROM account WHERE id = ?", {call.player});
    // Later commands in the same message are then refused as not logged in, and Answers.cpp stores
    // no answer for the deleted player.
    call.player = 0;
    return "{}";
}

// Constructing these objects registers the handlers, under numbers that have to be unique: a
// second handler with the same number is logged and ignored.
const Command accounts[] = {
    {command::serverTime, getTime}, {command::login, logIn}, {"203", setProfile}, {"204", getProfile},
    {"205", deleteAccount},         {"206", addToBalance},   {"408", countMatch}, {"1103", countAccounts}};

}  // namespace

// Looks up whom a login request means without logging in or creating anything; 0 if nobody. The
// choice of the name has to match that in playerOf().
int findLoginAccount(World& world, const Json& login) {
    const int cid = login["cid"].toInt();
    return findAccount(world, cid, login[cid == deviceAccount ? "imei" : "plat_account"].toText());
}

}  // namespace server
