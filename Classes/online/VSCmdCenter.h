#pragma once

#include <deque>
#include <functional>

#include "NetSystem/NetModels/MatchRooms.h"
#include "engine/base/Ref.h"
#include "engine/loop/Events.h"
#include "online/FrameQueue.h"
#include "online/VSWebSocket.h"

enum class ActType : int32_t;

// What a screen may hear of the match server.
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

// Everything that the game has to do with the match server: signing in, rooms, the search for an opponent, and the
// frames of a running match. One screen at a time listens.
class VSCmdCenter {
public:
    static VSCmdCenter* getInstance();
    VSCmdCenter();
    ~VSCmdCenter();

    // The screen may simply go away; until then it hears everything.
    template <class Screen> void setListener(Screen* screen) {
        listener = [screen = weak(screen)]() -> VSMsg_abstract* { return screen.get(); };
    }
    void clearListener() { listener = nullptr; }

    // ---- The connection
    // Connects if need be. The listener hears of it at once, when the server has answered, or after five seconds.
    void loginAndInit();
    static C2SLoginData getLoginData();
    void gameToBack();
    void backToGame();
    // Lost while the line is down.
    template <class Message> void send(const Message& message) { socket.SendToServer(ajson::write(message)); }
    // Milliseconds, of the last five samples.
    int getAveragePing() const;

    // ---- Rooms, in VSRooms.cpp
    void createRoom(int goldNum, int mode, bool isPrivateRoom);
    void joinRoom(int index);
    void joinRoomWithRoomID(int64_t deskNo);
    void leaveRoom() { send(C2SLeaveRoomRoot()); }
    void startGame() { send(C2SStartGameRoot()); }
    void endGame(bool saveReplay, bool saveError, int winId);
    // For the batch that pays the player for this match, or takes from him: both are done, or neither, whenever his
    // game ends. False when it has been settled before.
    bool markSettled(int winId);
    // Who has won, or whether the other player can be reached. A match that opens asks: nobody has listened meanwhile.
    void tellMatch();
    // Every three seconds from now on.
    void C2SGetRoomList();
    void stopGetRoomList();
    void getReplayInfo(int64_t id) { send(C2SReplayRoot{.data = {id}}); }
    const S2CRoomInfo& getRoom() const { return curRoomInfo; }
    const std::vector<S2CRoomInfo>& getRoomList() const { return roomList; }
    bool isHost() const;

    // ---- The search for an opponent. An id and rank of -1 leave the computer opponent to the server.
    void startMatch(int matchLvl, int goldNum, int AIRank, int AIID, int searchTime);

    // A match is running or about to: no other one may start.
    bool isInGame = false;

    // ---- Frames of the running match
    void pushCmd(ActType act);
    void pushFrameCmd(ActType act, int frameId);
    // What was pressed since the last call, and is still to be stamped with its frame.
    std::vector<int> takeActs() { return std::exchange(outgoing.data.acts, {}); }
    // What goes out with it, for whoever has more to tell.
    C2SCmd& getOutgoing() { return outgoing.data; }
    // All that has been stamped, as one message.
    void sendCmdOnce();
    // The next frame of the server, in order, or none.
    std::optional<S2CCmdData> getCmdOfFirst() { return cmdVector.take(); }
    size_t getCacheCmdLength() const { return size_t(cmdVector.size()); }

private:
    // Calls a function with each message of this command that can be read.
    template <class Message> void hear(int command, void (VSCmdCenter::*handler)(const Message&)) {
        socket.AddReceiveCallBack(command, [this, handler](const std::string& text) {
            if (const auto message = ajson::tryRead<Message>(text)) (this->*handler)(*message);
        });
    }
    template <class... Types, class... Values> void tell(void (VSMsg_abstract::*what)(Types...), Values&&... values) {
        if (VSMsg_abstract* const screen = getListener()) (screen->*what)(values...);
    }
    VSMsg_abstract* getListener() const { return listener ? listener() : nullptr; }

    void start();
    void logIn();
    void onLoggedIn(const S2CLoginDataRoot& reply);
    void enablePing(bool on);
    void onPing(int ms);
    void enableKeepAlive();
    void sendKeepAliveMsg();

    void onFrame(const S2CCmdRoot& frame) { cmdVector.add(frame.data); }
    void onHistory(const S2CHistoryRoot& history) { cmdVector.addHistory(history); }

    void onRoomState(const S2CCreateDeskRoot& state);
    void callOff();
    void meetOpponent(const S2CRoles& self, const S2CRoles& other);
    void enterMatch();
    void introduceBoth();
    void onRoomListCame(const S2CRoomListRoot& list);
    void onLeft(const S2CStartGameRoot&) { tell(&VSMsg_abstract::onLeaveRoom); }
    void onReplay(const S2CReplayRoot& replay);
    void onMatchFound(const S2CStartMatchRoot& found);

    VSWebSocket socket;
    std::function<VSMsg_abstract*()> listener;
    bool isStarted = false;
    bool isSignedIn = false;  // over the present connection
    int keepAliveCount = 0;   // since the last message
    Events::Handle pingListener = 0;
    std::deque<int> pings;

    S2CRoomInfo curRoomInfo;
    std::vector<S2CRoomInfo> roomList;

    C2SCmdRoot outgoing;
    FrameQueue cmdVector;
};
