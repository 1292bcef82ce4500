// The end of a session destroys all data of the player. This test searches the whole memory for remains.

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

// A name and an amount that occur nowhere else.
const std::string name = "Somebody with a name that stands out";
const std::vector<int> amount = {1234567891};

using Places = std::vector<const char*>;

// Finds the bytes, except in freed memory.
__attribute__((no_sanitize("address"))) void search(const char* start, const char* end, std::string_view bytes,
                                                    Places& found) {
    for (const char* at = start; at + bytes.size() <= end; ++at) {
        size_t same = 0;
        while (same < bytes.size() && at[same] == bytes[same]) ++same;
        if (same == bytes.size() && !__asan_address_is_poisoned(at)) found.push_back(at);
    }
}

Places findInMemory(std::string_view bytes) {
    constexpr uintptr_t heapSize = 0x40000000000;  // of the address sanitizer; `name` lies there, too
    const uintptr_t heapStart = uintptr_t(name.data()) / heapSize * heapSize, heapEnd = heapStart + heapSize;
    uintptr_t gameEnd = 0;  // of its global variables
    std::ifstream maps("/proc/self/maps");
    Places found;
    for (std::string line; std::getline(maps, line);) {
        uintptr_t start = 0, end = 0;
        char access = 0;
        std::sscanf(line.c_str(), "%zx-%zx r%c", &start, &end, &access);
        if (access != 'w') continue;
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
    const int much = amount[0];
    int saved = 0;
    const auto onSaved = [&](bool succeeded) { saved += succeeded; };
    store().setDataForKey({{key::energyDrink, much}, {key::pkScore, much}, {key::boughtCupTickets, much}}, onSaved, "");
    SocketSendMsgUtils_EquipsAndSkillsNew::sendMsg_updateState_raw(
        "", {{EQUIP_RACKET, UserEquip{.index = 3, .pieces = much}}}, onSaved);
    addCurrency("", "CoinsNum", much - 500, onSaved);
    waitUntil([&] { return saved == 3; });
    reenterGame();
    waitSeconds(1);

    CommonUtils::transToLoginScene(false);
    waitSeconds(1);
    // Data kept on the device is allowed.
    KeyValueStore::remove("social_user_info");
    host::call("setName", std::string(name.size(), '-'));
    server = nullptr;

    for (const std::string_view own : {std::string_view(name), {reinterpret_cast<const char*>(&amount[0]), 4}}) {
        const Places places = findInMemory(own);
        EXPECT_FALSE(places.empty()) << "not even this test knows him";
        for (const char* place : places) {
            if (place == own.data()) continue;
            __asan_describe_address(const_cast<char*>(place));
            ADD_FAILURE() << "who has allocated this still knows the last player";
        }
    }
    startServer();
}
