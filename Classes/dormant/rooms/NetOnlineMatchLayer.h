#pragma once

#include "online/VSCmdCenter.h"
#include "ui/base/BaseLayer.h"

class Waiting;

// The list of rooms for matches with a bet in coins: the player creates a room or joins one. The match starts once the
// room is full. The menu opens it when created with its page Rooms, which the game never does.
class NetOnlineMatchLayer : public BaseLayer, public VSMsg_abstract {
public:
    static RefPtr<NetOnlineMatchLayer> create() { return make<NetOnlineMatchLayer>(); }
    bool init() override;
    void onEnter() override;
    void onExit() override;

    void onLoginIn(bool success) override;
    void onRoomList(int onlinePlayers) override;
    void onLeaveRoom() override { setBetEnabled(true); }
    void onPingResult(int ms) override;

private:
    void addBetNum(int delta);
    void setBetEnabled(bool on);
    void toggleHelp();
    void createRoom();
    void createItem(const S2CRoomInfo& room, int index);
    void joinRoom(int index);

    int bet = 0;
    bool isHelpOpen = false;
    RefPtr<Waiting> spinner;
};
