// Signing out destroys the player's data. This test searches the game's heap and global variables for remains.

#include <sanitizer/asan_interface.h>

#include <fstream>
#include <string_view>
#include <vector>

#include "NetSystem/senders/SocketSendMsgUtils_EquipsAndSkillsNew.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "engine/host/Host.h"
#include "kit/KeyValueStore.h"
#include "tests/journeys/WholeGame.h"
#include "ui/base/CommonUtils.h"

namespace {

// Values that occur nowhere else in memory.
const std::string name = "A name that occurs nowhere else";
// A vector keeps its element on the heap, one of the areas that are searched. The value fits into
// an int, which ends at 2147483647.
const std::vector<int> uniqueAmount = {1234567891};

using Addresses = std::vector<const char*>;

// Finds the bytes between two addresses, except in freed memory.
__attribute__((no_sanitize("address"))) void search(const char* start, const char* end, std::string_view bytes,
                                                    Addresses& found) {
    // The last place tried is the one where the bytes just fit before `end`.
    for (const char* at = start; at + bytes.size() <= end; ++at) {
        size_t same = 0;
        while (same < bytes.size() && at[same] == bytes[same]) ++same;
        // The address sanitizer marks freed memory as poisoned, and remains there don't count. The
        // search itself reads such memory, so it has to run without the sanitizer's checks.
        if (same == bytes.size() && !__asan_address_is_poisoned(at)) found.push_back(at);
    }
}

Addresses findInMemory(std::string_view bytes) {
    constexpr uintptr_t heapSize = 0x40000000000;  // of the address sanitizer; `name` lies there, too
    // Rounds the address of `name` down to a multiple of the heap size. For 0x602000000010 the
    // heap would start at 0x600000000000 and end at 0x640000000000.
    const uintptr_t heapStart = uintptr_t(name.data()) / heapSize * heapSize, heapEnd = heapStart + heapSize;
    uintptr_t gameEnd = 0;  // of its global variables
    std::ifstream maps("/proc/self/maps");
    Addresses found;
    for (std::string line; std::getline(maps, line);) {
        uintptr_t start = 0, end = 0;
        char access = 0;
        // For "rw-p" the pattern matches the r and stores the w. If an area can't be read, the r
        // doesn't match and `access` stays 0.
        std::sscanf(line.c_str(), "%zx-%zx r%c", &start, &end, &access);
        if (access != 'w') continue;
        // Zero-initialized globals can lie in an area without a file name, directly behind those
        // of the library. That is why an area starting at gameEnd counts, too.
        const bool isOfGame = line.ends_with("libgame.so") || start == gameEnd;
        if (isOfGame) gameEnd = end;
        if (!isOfGame && (start < heapStart || end > heapEnd)) continue;
        search(reinterpret_cast<const char*>(start), reinterpret_cast<const char*>(end), bytes, found);
    }
    return found;
}

}  // namespace

TEST_F(WholeGame, SignOutErasesThePlayerFromMemory) {
    host::call("setName", name);
    enterGame();
    const int amount = uniqueAmount[0];
    int saved = 0;
    // Adds 1 for a success and 0 for a failure, so the wait below ends when all three changes are
    // saved.
    const auto onSaved = [&](bool succeeded) { saved += succeeded; };
    store().setDataForKey({{key::energyDrink, amount}, {key::pkScore, amount}, {key::boughtCupTickets, amount}},
                          onSaved, "");
    SocketSendMsgUtils_EquipsAndSkillsNew::sendMsg_updateState_raw(
        "", {{EQUIP_RACKET, UserEquip{.index = 3, .pieces = amount}}}, onSaved);
    // A new player has 500 coins, so this brings the balance to exactly the unique amount.
    addCurrency("", "CoinsNum", amount - 500, onSaved);
    waitUntil([&] { return saved == 3; });
    // Loads the saved values again, so that copies made on entering are covered as well.
    reenterGame();
    waitSeconds(1);

    CommonUtils::transToLoginScene(false);
    waitSeconds(1);
    // Data kept on the device is allowed.
    KeyValueStore::remove("social_user_info");
    // The host keeps the name, too, and gets dashes of the same length in its place.
    host::call("setName", std::string(name.size(), '-'));
    // The test server runs in this process and holds the player's profile, which the search would
    // find.
    server = nullptr;

    // The amount is searched for as the four bytes that an int has in memory, not as digits.
    for (const std::string_view secret :
         {std::string_view(name), {reinterpret_cast<const char*>(&uniqueAmount[0]), 4}}) {
        const Addresses addresses = findInMemory(secret);
        EXPECT_FALSE(addresses.empty()) << "the search must find at least the constant of this test";
        for (const char* place : addresses) {
            // This hit is the constant of the test itself.
            if (place == secret.data()) continue;
            // Prints where the memory was allocated, which leads to the owner of the forgotten
            // copy.
            __asan_describe_address(const_cast<char*>(place));
            ADD_FAILURE() << "data of the signed-out player is still in memory, allocated above";
        }
    }
    startServer();
}
