#pragma once

#include <deque>
#include <functional>

#include "NetSystem/NetModels/MatchRooms.h"
#include "engine/base/Ref.h"
#include "engine/loop/Events.h"
#include "online/FrameQueue.h"
#include "online/VSWebSocket.h"

enum class ActType : int32_t;

// Listener for events of the match server.
class VSMsg_abstract {
public:
    virtual ~VSMsg_abstract() = default;
    virtual void onLoginIn(bool /*success*/) {}
    virtual void onRoomList(int /*onlinePlayers*/) {}
    virtual void onLeaveRoom() {}
    virtual void onOppoOffLine(bool /*offLine*/) {}
    virtual void onJoinOrCreateRoom(int /*code*/, int64_t /*deskNo*/) {}
    virtual void onPingResult(int /*ms*/) {}
    virtual void onGameOver(bool /*won*/) {}
    virtual void onMatchResult(const S2CStartMatchData& /*result*/) {}
};

// Client of the match server: login, rooms, matchmaking, and the frames of a running match. Has one listener at a time.
class VSCmdCenter {
public:
    static VSCmdCenter* getInstance();
    VSCmdCenter();
    ~VSCmdCenter();

    // Holds the screen weakly: it needn't unregister.
    template <class Screen> void setListener(Screen* screen) {
        listener = [screen = weak(screen)]() -> VSMsg_abstract* { return screen.get(); };
    }
    void clearListener() { listener = nullptr; }

    // ---- The connection
    // Connects and logs in if necessary, then calls onLoginIn(true), or onLoginIn(false) after five seconds.
    void loginAndInit();
    static C2SLoginData getLoginData();
    void gameToBack();  // stops the ping
    void backToGame();  // starts it again
    // Messages are lost while the connection is down.
    template <class Message> void send(const Message& message) { socket.SendToServer(ajson::write(message)); }
    // Milliseconds, over the last five samples; missing ones count as 0.
    int getAveragePing() const;

    // ---- Rooms, in VSRooms.cpp
    void createRoom(int goldNum, int mode, bool isPrivateRoom);
    void joinRoom(int index);
    void joinRoomWithRoomID(int64_t deskNo);
    void leaveRoom() { send(C2SLeaveRoomRoot()); }
    void startGame() { send(C2SStartGameRoot()); }
    void endGame(bool saveReplay, bool saveError, int winId);
    // Marks the match as settled. Call it in the Batch with the player's rewards or losses, so that they are saved
    // together. Returns false if the match has been settled before.
    bool markSettled(int winId);
    // Reports the winner, or whether the opponent is online, to the listener. A match screen calls it when the match
    // starts, as it may have missed these events.
    void notifyMatchState();
    // Requests the list of rooms, now and every three seconds.
    void C2SGetRoomList();
    void stopGetRoomList();
    // Requests a recorded match, which then opens.
    void getReplayInfo(int64_t id) { send(C2SReplayRoot{.data = {id}}); }
    const S2CRoomInfo& getRoom() const { return curRoomInfo; }
    const std::vector<S2CRoomInfo>& getRoomList() const { return roomList; }
    bool isHost() const;

    // ---- Matchmaking. With an id and rank of -1 the server chooses the computer opponent.
    void startMatch(int matchLvl, int goldNum, int AIRank, int AIID, int searchTime);

    // True while a match is running or about to start.
    bool isInGame = false;

    // ---- Frames of the running match
    // Queues local input. The match takes it at its next step, and sends it with a stamp.
    void pushCmd(ActType act) { unstampedInput.push_back(act); }
    std::vector<ActType> takeUnstampedInput() { return std::exchange(unstampedInput, {}); }
    // Adds input to the next message. `frameId` is its stamp, not the id of a frame: see FrameCmd.
    void pushFrameCmd(ActType act, int frameId);
    // The next message to the server, for adding more data.
    C2SCmd& getOutgoing() { return outgoing.data; }
    // Sends all stamped input as one message, if there is any.
    void sendCmdOnce();
    // The next frame of the server, in order, or none.
    std::optional<S2CCmdData> getCmdOfFirst() { return cmdVector.take(); }
    size_t getCacheCmdLength() const { return size_t(cmdVector.size()); }

private:
    // Registers a handler for a command. Messages that can't be parsed are ignored.
    template <class Message> void addHandler(int command, void (VSCmdCenter::*handler)(const Message&)) {
        socket.AddReceiveCallBack(command, [this, handler](const std::string& text) {
            if (const auto message = ajson::tryRead<Message>(text)) (this->*handler)(*message);
        });
    }
    template <class... Types, class... Values>
    void notify(void (VSMsg_abstract::*event)(Types...), Values&&... values) {
        if (VSMsg_abstract* const screen = getListener()) (screen->*event)(values...);
    }
    VSMsg_abstract* getListener() const { return listener ? listener() : nullptr; }

    void startMonitoring();
    void logIn();
    void onLoggedIn(const S2CLoginDataRoot& reply);
    void enablePing(bool on);
    void onPing(int ms);
    void enableKeepAlive();
    void sendKeepAliveMsg();

    void onFrame(const S2CCmdRoot& frame) { cmdVector.add(frame.data); }
    void onHistory(const S2CHistoryRoot& history) { cmdVector.addHistory(history); }

    void onRoomState(const S2CCreateDeskRoot& state);
    void cancelMatch();
    void initPlayers(const S2CRoles& self, const S2CRoles& other);
    void enterMatch();
    void openVersusScreen();
    void onRoomListReceived(const S2CRoomListRoot& list);
    void onRoomLeft(const S2CStartGameRoot&) { notify(&VSMsg_abstract::onLeaveRoom); }
    void onReplay(const S2CReplayRoot& replay);
    void onMatchFound(const S2CStartMatchRoot& found);

    VSWebSocket socket;
    std::function<VSMsg_abstract*()> listener;
    bool isMonitoring = false;
    bool isLoggedIn = false;  // on the current connection
    int keepAliveCount = 0;   // sent since the last message received
    Events::Handle pingListener = 0;
    std::deque<int> pings;

    S2CRoomInfo curRoomInfo;
    std::vector<S2CRoomInfo> roomList;

    std::vector<ActType> unstampedInput;
    C2SCmdRoot outgoing;
    FrameQueue cmdVector;
};
