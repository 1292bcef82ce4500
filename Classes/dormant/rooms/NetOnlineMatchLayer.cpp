/*
 * Lists the rooms of a match server and lets the player set a bet, open a room or join one. Once
 * entered, the layer registers as the server's listener and logs in; a successful login removes
 * the spinner and requests the list, and each list that arrives rebuilds the rows. Creating and
 * joining both check first that the player can pay the bet. A room of the player's own in the list
 * locks the bet buttons until the room is left.
 */
#include "dormant/rooms/NetOnlineMatchLayer.h"

#include <algorithm>

#include "NetSystem/connection/NetDataCenter.h"
#include "core/Helpers.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "kit/KeyValueStore.h"
#include "menu/MainLayer5.h"
#include "ui/base/BaseNode.h"
#include "ui/dialogs/Waiting.h"

namespace {

constexpr int lowestBet = 100, highestBet = 1000, usualBet = 200, step = 100;
constexpr int setsPerMatch = 3;
constexpr Size rowSize = {1423, 49};

VSCmdCenter& server() { return *VSCmdCenter::getInstance(); }

// Gives the menu a function that adds this layer above it, so that the menu opens the page through
// openRooms.
const AtStart roomsPage([] {
    MainLayer5::openRooms = [](MainLayer5& menu) { menu.addChild(NetOnlineMatchLayer::create(), int(ZOrder::PopUps)); };
});

}  // namespace

bool NetOnlineMatchLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("ResourcesV300/Deduzezar5Node/NetOnlineMatchNode.csb", false);
    rootNode->setPosition(Rect{{}, getContentSize()}.middle());
    play("Play");
    for (const char* text : {"onlineNum", "PingTxt"}) find<ui::Text>(text)->setString("");
    // Keeps the connection, over which friends send challenges.
    onTap("CloseBtn", [this] {
        server().leaveRoom();
        leave();
    });
    onTap("hostBtn", [this] { createRoom(); });
    onTap("plusBtn_R", [this] { addBetNum(step); });
    onTap("plusBtn_L", [this] { addBetNum(-step); });
    onTap("HelpBtn", [this] { toggleHelp(); });
    // The bet is still 0 here, so the stored value passes as a delta and is clamped too: 5000
    // would become 1000, and without a stored value the bet is 200.
    addBetNum(KeyValueStore::getInt("NetOnlineMatchLayer_LastBetNum", usualBet));
    spinner = Waiting::create();
    addChild(spinner, 999);
    return true;
}

// Deferred by a step: the answer may arrive at once and close the screen.
void NetOnlineMatchLayer::onEnter() {
    BaseLayer::onEnter();
    after(0, [this] {
        server().setListener(this);
        server().loginAndInit();
    });
}

void NetOnlineMatchLayer::onExit() {
    server().stopGetRoomList();
    BaseLayer::onExit();
}

// ---- The player's own room

void NetOnlineMatchLayer::addBetNum(int delta) {
    // A step beyond a limit has no effect: 1000 + 100 stays 1000.
    bet = std::clamp(bet + delta, lowestBet, highestBet);
    find<ui::Text>("goldNumTxt")->setString(std::to_string(bet));
    setBetEnabled(true);
}

// Even when `on` is true, the button that would lead beyond a limit stays disabled: the left one
// at 100, the right one at 1000. It therefore has to run after each change of the bet.
void NetOnlineMatchLayer::setBetEnabled(bool on) {
    find<ui::Button>("plusBtn_L")->setEnabled(on && bet > lowestBet);
    find<ui::Button>("plusBtn_R")->setEnabled(on && bet < highestBet);
    find<ui::Button>("hostBtn")->setEnabled(on);
}

void NetOnlineMatchLayer::toggleHelp() {
    isHelpOpen = !isHelpOpen;
    play(isHelpOpen ? "help4" : "Play");
}

void NetOnlineMatchLayer::createRoom() {
    if (IapNewSystemUtil::canPayCoins(bet)) server().createRoom(bet, setsPerMatch, false);
}

// ---- Messages from the server

void NetOnlineMatchLayer::onLoginIn(bool success) {
    if (!success) return leave();
    if (spinner) spinner->deleteSelf();
    // Cleared so that a further login doesn't delete the spinner again but only requests the list.
    spinner = nullptr;
    server().C2SGetRoomList();
}

void NetOnlineMatchLayer::onPingResult(int ms) { find<ui::Text>("PingTxt")->setString(std::to_string(ms) + "ms"); }

void NetOnlineMatchLayer::onRoomList(int onlinePlayers) {
    find<ui::ListView>("ListView")->removeAllItems();
    const std::vector<S2CRoomInfo>& rooms = server().getRoomList();
    // The index is the room's position in the server's list, not its row in the view, where the
    // player's own room moves to the top.
    for (int i = 0; i < int(rooms.size()); ++i) createItem(rooms[size_t(i)], i);
    // With -1 the number shown before stays.
    if (onlinePlayers != -1) find<ui::Text>("onlineNum")->setString(std::to_string(onlinePlayers));
}

// The player's own room comes first.
void NetOnlineMatchLayer::createItem(const S2CRoomInfo& room, int index) {
    const RefPtr<Node> item = load("ResourcesV300/Deduzezar5Node/NetOnlineMatchItem.csb");
    const RefPtr<ui::Layout> row = ui::Layout::create();
    row->setContentSize(rowSize);
    item->setPosition({711, rowSize.height / 2});
    row->addChild(item);
    find<ui::Text>(item, "goldNumTxt")->setString(std::to_string(room.goldNum));
    const auto creator = std::ranges::find(room.roles, room.creator, &S2CRoles::id);
    // Without the creator among the roles, the texts for name and rank keep what the scene file
    // gives them.
    if (creator != room.roles.end()) {
        find<ui::Text>(item, "nameTxt")->setString("ID:" + std::to_string(creator->id));
        find<ui::Text>(item, "rankNumTxt")->setString(std::to_string(creator->ranking));
    }
    const int self = NetDataCenter::getInstance()->getUserId();
    // Having any role in the room is enough; the player needn't be its creator.
    const bool isOwn = std::ranges::find(room.roles, self, &S2CRoles::id) != room.roles.end();
    KeyValueStore::set("DeskNO", std::to_string(room.deskNo));
    BaseNode::play(item, isOwn ? "host" : "join");
    // Prevents a change of the bet or a second room while the player is in this one. onLeaveRoom
    // unlocks the buttons.
    if (isOwn) setBetEnabled(false);
    onTap(item, "cancelBtn", [] { server().leaveRoom(); });
    onTap(item, "joinBtn", [this, index] { joinRoom(index); });
    auto* const list = find<ui::ListView>("ListView");
    isOwn ? list->insert(row, 0) : list->append(row);
}

void NetOnlineMatchLayer::joinRoom(int index) {
    const std::vector<S2CRoomInfo>& rooms = server().getRoomList();
    // The index dates from when the row was built, so it's checked against the list as it is now.
    // The price is the bet of that room, not the one set on this screen.
    if (index < int(rooms.size()) && IapNewSystemUtil::canPayCoins(rooms[size_t(index)].goldNum))
        server().joinRoom(index);
}
