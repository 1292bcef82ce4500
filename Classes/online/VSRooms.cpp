/*
 * Keeps the player's room in step with the server and turns its changes into a match. Requests
 * return nothing: their answers come in as messages, and onRoomState() decides what each new state
 * means. It fills the characters in Global, then opens the versus screen or the match. `isInGame`
 * prevents opening either twice, and the number of the last settled room is kept in the store, so
 * that a match is recognized as settled even after a restart.
 */
#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/texts_generated.h"
#include "economy/GameDataBaseManager.h"
#include "economy/league/League2021Layer.h"
#include "engine/tree/Scheduler.h"
#include "kit/KeyValueStore.h"
#include "kit/Log.h"
#include "kit/Numbers.h"
#include "match/hud/GameModeAni.h"
#include "match/settlement/Settlement.h"
#include "online/VSCmdCenter.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/Loading.h"
#include "ui/dialogs/SnsTipLayer.h"

namespace {

constexpr const char* listKey = "C2SGetRoomList";
constexpr float listInterval = 3;

// Compares text, since markSettled() stores the number as a string. One key holds one room, so
// only the latest settled match is remembered.
bool isSettled(const S2CRoomInfo& room) {
    return store().getNewestDataForKey(key::settledRoom) == std::to_string(room.deskNo);
}

}  // namespace

// ---- Requests

void VSCmdCenter::createRoom(int goldNum, int mode, bool isPrivateRoom) {
    send(C2SCreateDeskRoot{.data = {.DeskOpts = {.mode = mode, .goldNum = goldNum, .isPrivateRoom = isPrivateRoom},
                                    .playerData = getLoginData()}});
}

void VSCmdCenter::joinRoom(int index) {
    // The list may have been replaced by a shorter one since the player saw it.
    if (index < 0 || index >= int(roomList.size())) return;
    const S2CRoomInfo& room = roomList[size_t(index)];
    if (room.roles.size() < 2) joinRoomWithRoomID(room.deskNo);
}

void VSCmdCenter::joinRoomWithRoomID(int64_t deskNo) {
    send(C2SJoinRoomRoot{.data = {.DeskNo = std::to_string(deskNo), .playerData = getLoginData()}});
}

void VSCmdCenter::endGame(bool saveReplay, bool saveError, int winId) {
    send(C2SStopCmdRoot{.data = {saveReplay, saveError, winId}});
    isInGame = false;
    // Drops the frames but keeps the last id, so late frames of this match still follow on. The
    // next match calls reset().
    cmdVector.clear();
}

bool VSCmdCenter::markSettled(int winId) {
    if (isSettled(curRoomInfo)) return false;
    // Room and winner are written in one call, so they belong together when onRoomState() reports
    // the winner again.
    store().setDataForKey({{key::settledRoom, std::to_string(curRoomInfo.deskNo)}, {key::settledRoomWinner, winId}},
                          nullptr, "");
    return true;
}

void VSCmdCenter::startMatch(int matchLvl, int goldNum, int AIRank, int AIID, int searchTime) {
    send(C2SStartMatchRoot{.data = {.matchLvl = matchLvl,
                                    .delay = getAveragePing(),
                                    .AIID = AIID,
                                    .AIRank = AIRank,
                                    .searchTime = searchTime,
                                    .goldNum = goldNum,
                                    .playerData = getLoginData()}});
}

void VSCmdCenter::C2SGetRoomList() {
    const auto request = [this](float) { send(C2SRoomListRoot()); };
    request(0);
    Scheduler::In().schedule(request, this, listKey, listInterval);
}

void VSCmdCenter::stopGetRoomList() { Scheduler::In().unschedule(this, listKey); }

// ---- Messages from the server

void VSCmdCenter::onRoomListReceived(const S2CRoomListRoot& list) {
    roomList = list.data.roomInfo;
    if (list.code == 0) notify(&VSMsg_abstract::onRoomList, list.data.onlinePlayerCnt);
}

void VSCmdCenter::onMatchFound(const S2CStartMatchRoot& found) {
    if (found.code == 0) notify(&VSMsg_abstract::onMatchResult, found.data);
}

// Called on every change of the player's room: leads him into the match, and out of it.
void VSCmdCenter::onRoomState(const S2CCreateDeskRoot& state) {
    if (state.code != 0) return Log::info("the match server refuses a room: %s", state.tip.c_str());
    const S2CRoomInfo& room = state.data.roomInfo;
    notify(&VSMsg_abstract::onJoinOrCreateRoom, 0, room.deskNo);
    // Desk 0 means that the player has no room. During a match this is reported as a loss. The
    // last room stays in `curRoomInfo`, where markSettled() still needs it.
    if (room.deskNo == 0) {
        if (isInGame) notify(&VSMsg_abstract::onGameOver, false);
        return;
    }
    // Stored before the cases below, as cancelMatch(), notifyMatchState() and enterMatch() read it
    // from there.
    curRoomInfo = room;
    const int self = NetDataCenter::getInstance()->getUserId();
    const bool isOver = room.status == S2CRoomInfo::Over;
    // The report sent when the match was settled may have got lost: send it again.
    if (isSettled(room)) {
        return endGame(false, false, isOver ? 0 : store().getNewestDataForKey(key::settledRoomWinner));
    }
    // Must come before the next case, which would report a match without a winner as lost.
    if (isOver && room.winId == S2CRoomInfo::noWinner) return cancelMatch();
    if (isOver && isInGame) return notifyMatchState();
    // After a restart of the game, no screen waits for the opponent. Friends would still see the player in a match.
    if (room.roles.size() == 1 && !getListener()) return leaveRoom();
    // Both players are needed from here on, as the code below reads two roles.
    if (room.roles.size() != 2) return;

    // The order of roles is the server's. For player 7 in a room of 9 and 7, `own` is the second
    // role and `other` the first.
    const bool isFirst = room.roles[0].id == self;
    const S2CRoles &own = room.roles[isFirst ? 0 : 1], &other = room.roles[isFirst ? 1 : 0];
    // Not during a match, where it would replace the opponent's character.
    if (!isInGame) initPlayers(own, other);
    notifyMatchState();

    // Runs even if `isInGame` is set, because MatchAni sets it as soon as a human opponent is
    // found. The queue is emptied before the server hears that the player is ready, so no frame of
    // the new match is lost.
    if (room.status == S2CRoomInfo::Waiting && !own.isReady) {
        cmdVector.reset();
        startGame();
    }
    if (isInGame) return;
    // This needs another status than the next case does, so one message can't open both screens.
    if (room.status == S2CRoomInfo::Starting && !room.isLeagueMatch()) openVersusScreen();
    // A match that has ended without the player is opened, too, to be settled.
    if (room.status == S2CRoomInfo::Running || isOver) enterMatch();
}

// The server was down during the match, so nobody has lost: refunds the fee.
void VSCmdCenter::cancelMatch() {
    KeyValueStore::set(drinksUsedKey, 0);  // the drinks used in it aren't charged
    {
        // The batch ends with this block, before any screen is told. onRoomState() has already
        // turned away settled rooms, so the result of markSettled() needs no check here.
        const Batch batch("matchCalledOff");
        markSettled(S2CRoomInfo::noWinner);
        const int fee = curRoomInfo.goldNum;
        if (fee > 0) GameDataBaseManager::getInstance()->addCoin_network(fee, "matchCalledOff", nullptr);
    }
    // In a match, the listener gets onGameOver(false) instead of the tip.
    if (isInGame) return notifyMatchState();
    openPopUp(SnsTipLayer::create())->SetTipStr(text::serverWasAway);
}

void VSCmdCenter::notifyMatchState() {
    const int self = NetDataCenter::getInstance()->getUserId();
    const S2CRoomInfo& room = curRoomInfo;
    if (room.status == S2CRoomInfo::Over) return notify(&VSMsg_abstract::onGameOver, room.winId == self);
    for (const S2CRoles& role : room.roles) {
        if (role.id != self) notify(&VSMsg_abstract::onOppoOffLine, role.close);
    }
}

void VSCmdCenter::initPlayers(const S2CRoles& own, const S2CRoles& other) {
    Global& global = Global::In();
    global.playerCharacter->initVsPlayerData(own);
    global.opponentCharacter = make<CharacterData>();
    global.opponentCharacter->initVsPlayerData(other);
}

// The game may have been restarted during the match, so everything is taken from the room.
void VSCmdCenter::enterMatch() {
    // Set first, so that further states of this room don't enter the match again.
    isInGame = true;
    cmdVector.reset();
    clearListener();
    const bool isLeague = curRoomInfo.isLeagueMatch();
    // The title of a league room is the number of its league: "2" selects index 2.
    if (isLeague) League2021Layer::setClickIndex(int(numbers::parseInteger(curRoomInfo.title)));
    Global::In().gameMode = isLeague ? GameMode::OnlineLeague : GameMode::OnlineRoom;
    ADSdk::getInstance()->setMultiTouchEnable(true);
    Loading::go(Loading::OnlineMatch);
}

// Opens the versus screen, which then starts the match.
void VSCmdCenter::openVersusScreen() {
    isInGame = true;
    clearListener();
    Global::In().gameMode = GameMode::OnlineRoom;
    openPopUp(GameModeAni::create());
}

void VSCmdCenter::onReplay(const S2CReplayRoot& replay) {
    if (replay.code != 0 || replay.data.roomInfo.roles.size() != 2) return;
    cmdVector.reset();
    // The queue expects id 1 after the reset. addHistory() skips what doesn't follow on, so a
    // recording never causes a request for missing frames.
    cmdVector.addHistory({.data = {replay.data.history}});
    curRoomInfo = replay.data.roomInfo;
    // A status of Over would make notifyMatchState() report the end as soon as the replay starts.
    // Likewise, a role still marked as closed would show the opponent as offline.
    curRoomInfo.status = S2CRoomInfo::Running;  // for the replay
    for (S2CRoles& role : curRoomInfo.roles) role.close = false;
    const std::vector<S2CRoles>& roles = curRoomInfo.roles;
    // isHost() reads `curRoomInfo`, so the room must be stored by now. The host takes the first
    // role as his own, and anyone else the second.
    isHost() ? initPlayers(roles[0], roles[1]) : initPlayers(roles[1], roles[0]);
    openVersusScreen();
}
