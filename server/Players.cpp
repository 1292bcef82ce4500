/*
 * Builds new accounts from fixed starting values and turns stored profiles into what is shown of a
 * player. An account row is inserted first and its profile filled in afterwards, because the
 * profile contains the id that the database assigns. Built-in players are ordinary account rows
 * made by the same steps, and they are created when the first new player needs them as friends.
 * The display functions read the profile on each call, while the picture depends only on the id.
 */
#include "server/Players.h"

#include <algorithm>

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "NetSystem/NetModels/Chests.h"
#include "NetSystem/NetModels/Equips.h"
#include "NetSystem/NetModels/StoreKeys.h"

namespace server {

using namespace NetModelSpace;

namespace {

// Built-in players, so that a new player's list of friends isn't empty. They are shown as playing or offline, since
// they can't accept invitations. The last one sends a friend request.
constexpr struct BuiltInPlayer {
    // The loop in createBuiltInPlayers unpacks these fields by position, so swapping two of the
    // same type here would compile and silently mix up their values.
    int id;
    const char* name;
    int sex, trophies, games, wins, state;
} builtInPlayers[] = {
    {1000001, "林小羽", 1, 640, 212, 131, 300},
    {1000002, "大鹏", 1, 1180, 460, 301, 200},
    {1000003, "阿杰", 1, 75, 24, 9, 300},
    {1000004, "飞燕", 2, 320, 98, 55, 200},
};

// Built-in players start from this too, and then replace the name, sex and trophies.
BasicUserInfo newProfile() {
    BasicUserInfo profile;
    profile.Sex = 1;
    profile.Level = 1;
    profile.HairColor = "black";
    profile.BodyColor = "white";
    profile.CoinsNum = 500;
    profile.DiamondsNum = 50;
    profile.OnlineDataVersion = "A";
    profile.lastDBVersion = 506;
    return profile;
}

// Two slots are unlocked from the start, the others cost diamonds.
Data_userChestInfoModels newChests() {
    Data_userChestInfoModels chests;
    for (const int price : {0, 0, 50, 100, 200}) {
        UserChestInfoModel slot;
        // The number of slots added so far is the index of this one, so it must be read before the
        // push: the slot for 50 diamonds gets holderId 2 and stays locked.
        slot.holderId = int(chests.userChestInfoModels.size());
        slot.rankLvl = 0;
        slot.isUnlocked = price == 0;
        slot.diamondNum = price;
        chests.userChestInfoModels.push_back(slot);
    }
    return chests;
}

// The first piece of each kind, worn.
UserEquipsAndSkills newEquips() {
    UserEquipsAndSkills equips;
    for (UserEquipSkill_abstract* list : std::initializer_list<UserEquipSkill_abstract*>{
             &equips.userEquipHeads, &equips.userEquipBodys, &equips.userEquipFoots, &equips.userEquipRackets,
             &equips.userEquipSuits}) {
        list->sz = 1;
        list->ms = {{0, 0, 1, 40, 0}};
    }
    return equips;
}

// Without an id, the database assigns the next one.
int insert(World& world, SqliteRows::Cell id, BasicUserInfo profile) {
    world.write("INSERT INTO account (id, profile, chests, equips, createdAt, updatedAt) VALUES (?, '{}', ?, ?, ?, ?)",
                {id, ajson::write(newChests()), ajson::write(newEquips()), world.now(), world.now()});
    // Must directly follow the insert, since another insert on this connection would change the
    // result.
    profile.ID = world.db.scalar("SELECT last_insert_rowid()");
    world.set(profile.ID, "profile", profile);
    return profile.ID;
}

void createBuiltInPlayers(World& world) {
    for (const auto& [id, name, sex, trophies, games, wins, state] : builtInPlayers) {
        BasicUserInfo profile = newProfile();
        profile.Name = name;
        profile.Sex = sex;
        profile.RanksNum = trophies;
        insert(world, id, profile);
        world.write(
            "UPDATE account SET residentState = ?, loggedInAt = createdAt, loggedOffAt = createdAt WHERE id = ?",
            {state, id});
        for (const StoreValue& count : {StoreValue(key::gamesPlayed, games), StoreValue(key::gamesWon, wins)}) {
            world.write("INSERT INTO kept_value VALUES (?, ?, ?)", {id, count.key, count.value.toText()});
        }
    }
}

void addBuiltInFriends(World& world, int player) {
    // All four are created together, so the first one stands for the rest.
    if (!world.hasPlayer(builtInPlayers[0].id)) createBuiltInPlayers(world);
    for (const BuiltInPlayer& each : builtInPlayers) {
        // Compares addresses, so the loop variable has to be a reference; a copy would never match
        // the last element.
        if (&each == std::end(builtInPlayers) - 1) {
            world.write("INSERT INTO friend_request VALUES (?, ?)", {player, each.id});
        } else {
            // Friendship is stored in both directions: player 7 gets the rows (7, 1000001) and
            // (1000001, 7).
            world.write("INSERT INTO friend VALUES (?1, ?2), (?2, ?1)", {player, each.id});
        }
    }
}

// The length of the UTF-8 character that starts here; 0 if it is invalid or a control character.
size_t characterLength(std::string_view text) {
    // The text must not be empty. Without the cast, bytes from 0x80 up could be negative and pass
    // for ASCII.
    const auto first = static_cast<unsigned char>(text[0]);
    if (first < 0x80) return first >= 0x20 && first != 0x7f;
    const size_t length = first >= 0xf0 ? 4 : first >= 0xe0 ? 3 : 2;
    // Bytes below 0xc2 can't start a valid sequence, and those above 0xf4 lie beyond Unicode's
    // range. The size check rejects a character cut off at the end, which the loop alone would
    // accept because substr just returns less.
    if (first < 0xc2 || first > 0xf4 || text.size() < length) return 0;
    for (const char next : text.substr(1, length - 1)) {
        if ((next & 0xc0) != 0x80) return 0;
    }
    return length;
}

}  // namespace

int createPlayer(World& world) {
    const int player = insert(world, {}, newProfile());
    if (world.hasBuiltInPlayers) addBuiltInFriends(world, player);
    return player;
}

std::string displayName(World& world, int player) {
    const std::string name = world.get<BasicUserInfo>(player, "profile").Name;
    return name.empty() ? std::to_string(player) : name;
}

std::string pictureUrlOf(World& world, int player) {
    const bool isBuiltIn = std::ranges::count(builtInPlayers, player, &BuiltInPlayer::id);
    return isBuiltIn ? world.pictureUrl + std::to_string(player) + ".png" : "";
}

std::string drawnFaceOf(World& world, int player) {
    constexpr int female = 2;
    constexpr size_t maxLength = 16;  // the colours come from the client unchecked
    const auto profile = world.get<BasicUserInfo>(player, "profile");
    // Any sex other than 2 gives "M-". The limit applies to the whole text, so long colours lose
    // their end.
    return sanitiseText((profile.Sex == female ? "F-" : "M-") + profile.HairColor + "-" + profile.BodyColor, maxLength);
}

std::string sanitiseText(const std::string& text, size_t maxLength) {
    std::string letters;
    for (std::string_view rest = text; !rest.empty() && maxLength > 0;) {
        const size_t length = characterLength(rest);
        letters += rest.substr(0, length);
        if (length) --maxLength;
        // An invalid byte is skipped alone and doesn't count towards the limit: "a", 0xff, "b"
        // with a limit of 2 gives "ab". Removing at least one byte keeps the loop from running
        // forever.
        rest.remove_prefix(std::max(length, size_t(1)));
    }
    return letters;
}

}  // namespace server
