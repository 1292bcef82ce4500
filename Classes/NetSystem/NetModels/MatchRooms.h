#pragma once

#include <string>
#include <vector>

#include "NetSystem/NetModels/MatchFrames.h"
#include "NetSystem/NetModels/S2CRoles.h"
#include "kit/Model.h"

// Protocol of the match server: sign-in, rooms, replays and matchmaking. The comment after a struct's name is its
// command number. A reply with a code other than 0 reports an error; some replies explain it in `tip`.

// The part that all messages share: the command by which they are dispatched.
struct Scmd {
    int64_t cmd = 0;
    JSON_FIELDS(cmd)
};

// A player's profile, as his game sends it.
struct C2SLoginData {
    std::string Version = "120";
    int64_t Cid = 0;  // account type
    int64_t id = 0;
    std::string nick;
    std::string AvatarUrl;
    std::vector<C2SEquipData> equips;  // by EN_EQUIP_TYPE
    std::vector<int> propertyData;     // hit, endurance, speed
    bool male = false;
    int64_t ranking = 0;  // trophies
    std::string bodyColor;
    std::string hairColor;
    int dbVersion = 506;
    std::vector<int> skills;
    std::string cup2022Items;
    JSON_FIELDS(Version, Cid, id, nick, AvatarUrl, equips, propertyData, male, ranking, bodyColor, hairColor, dbVersion,
                skills, cup2022Items)
};

struct C2SKeepAliveData {
    int keepAlive = 0;
    JSON_FIELDS(keepAlive)
};

struct C2SKeepAliveRoot {  // 801, every 3 s
    int64_t cmd = 801;
    C2SKeepAliveData data;
    JSON_FIELDS(cmd, data)
};

struct C2SLoginRoot {  // 901
    int64_t cmd = 901;
    C2SLoginData data;
    JSON_FIELDS(cmd, data)
};

struct S2CLoginDataRoot {  // 902
    int64_t cmd = 902;
    int64_t code = 0;
    std::string tip;
    JSON_FIELDS(cmd, code, tip)
};

// ---- Rooms

struct S2CRoomInfo {
    enum Status { Waiting = 1, Starting, Running, Over };
    static constexpr int noWinner = -1;  // winId if a server restart left the match without a winner

    int64_t createdAt = 0;
    int64_t creator = 0;
    std::string desc;
    int64_t deskNo = 0;  // room number; 0: the player is in no room
    int64_t mode = 0;    // sets of the match, 1 or 3
    std::vector<S2CRoles> roles;
    int64_t round = 0;  // points that win a set
    int64_t status = 0;
    std::string title;  // league number; empty outside of the leagues
    int goldNum = 0;    // entry fee
    int winId = 0;      // the winner, once the match is over

    bool isLeagueMatch() const { return !title.empty(); }
    JSON_FIELDS(createdAt, creator, desc, deskNo, mode, roles, round, status, title, goldNum, winId)
};

struct C2SCreateDeskDeskOpts {
    int64_t mode = 3;
    int64_t round = 5;
    int goldNum = 0;
    bool isPrivateRoom = false;
    JSON_FIELDS(mode, round, goldNum, isPrivateRoom)
};

struct C2SCreateDeskData {
    std::string Version = "120";
    C2SCreateDeskDeskOpts DeskOpts;
    C2SLoginData playerData;
    JSON_FIELDS(Version, DeskOpts, playerData)
};

struct C2SCreateDeskRoot {  // 1001
    int64_t cmd = 1001;
    C2SCreateDeskData data;
    JSON_FIELDS(cmd, data)
};

struct C2SJoinRoomData {
    std::string Version = "120";
    std::string DeskNo;
    C2SLoginData playerData;
    JSON_FIELDS(Version, DeskNo, playerData)
};

struct C2SJoinRoomRoot {  // 1003
    int64_t cmd = 1003;
    C2SJoinRoomData data;
    JSON_FIELDS(cmd, data)
};

struct S2CCreateDeskData {
    S2CRoomInfo roomInfo;
    JSON_FIELDS(roomInfo)
};

// Reply to 1001 and 1003, and push message with the new state of the player's room.
struct S2CCreateDeskRoot {  // 1004
    enum Refusal { NoSuchRoom = 101, RoomIsFull, OtherVersion, RoomIsClosed };

    int64_t cmd = 1004;
    S2CCreateDeskData data;
    int64_t code = 0;
    std::string tip;
    JSON_FIELDS(cmd, data, code, tip)
};

struct C2SLeaveRoomData {
    bool IsDestroy = true;
    JSON_FIELDS(IsDestroy)
};

struct C2SLeaveRoomRoot {  // 1005, answered by 1006
    int64_t cmd = 1005;
    C2SLeaveRoomData data;
    JSON_FIELDS(cmd, data)
};

struct C2SRoomListData {
    std::string Version = "120";
    JSON_FIELDS(Version)
};

struct C2SRoomListRoot {  // 1009
    int64_t cmd = 1009;
    C2SRoomListData data;
    JSON_FIELDS(cmd, data)
};

struct S2CRoomListData {
    int onlinePlayerCnt = 0;
    std::vector<S2CRoomInfo> roomInfo;
    JSON_FIELDS(onlinePlayerCnt, roomInfo)
};

struct S2CRoomListRoot {  // 1010
    int64_t cmd = 1010;
    int64_t code = 0;
    S2CRoomListData data;
    JSON_FIELDS(cmd, code, data)
};

struct C2SStartGameData {
    bool isReady = true;
    JSON_FIELDS(isReady)
};

struct C2SStartGameRoot {  // 1013
    int64_t cmd = 1013;
    C2SStartGameData data;
    JSON_FIELDS(cmd, data)
};

struct S2CStartGameRoot {  // 1014, or 1006 as the reply to 1005
    int64_t cmd = 1014;
    int64_t code = 0;
    C2SStartGameData data;
    JSON_FIELDS(cmd, code, data)
};

struct C2SStopCmdData {
    bool saveReplay = false;
    bool saveError = false;
    int winId = 0;  // the sender's id if he has won, else 0
    JSON_FIELDS(saveReplay, saveError, winId)
};

struct C2SStopCmdRoot {  // 1015: the match is over; has no reply
    int64_t cmd = 1015;
    C2SStopCmdData data;
    JSON_FIELDS(cmd, data)
};

// ---- Replays

struct C2SReplayData {
    int64_t id = 0;  // room number
    JSON_FIELDS(id)
};

struct C2SReplayRoot {  // 205
    int64_t cmd = 205;
    C2SReplayData data;
    JSON_FIELDS(cmd, data)
};

struct S2CReplayData {
    std::vector<S2CCmdData> history;
    S2CRoomInfo roomInfo;
    JSON_FIELDS(history, roomInfo)
};

struct S2CReplayRoot {  // 206
    int64_t cmd = 206;
    int64_t code = 0;
    S2CReplayData data;
    JSON_FIELDS(cmd, code, data)
};

// ---- Matchmaking

struct C2SStartMatchData {
    int matchLvl = 0;  // the league
    int delay = 0;     // round trip to the server, in ms
    int Version = 120;
    int mode = 3;
    int round = 5;
    bool isPrivateRoom = false;
    int AIID = -1, AIRank = -1;  // requested computer opponent; -1: the server chooses
    int searchTime = -1;         // 3 asks for a computer opponent, other values are ignored
    int goldNum = 0;             // entry fee
    C2SLoginData playerData;
    JSON_FIELDS(matchLvl, delay, Version, mode, round, isPrivateRoom, AIID, AIRank, searchTime, goldNum, playerData)
};

struct C2SStartMatchRoot {  // 1017
    int cmd = 1017;
    C2SStartMatchData data;
    JSON_FIELDS(cmd, data)
};

struct S2CStartMatchData {
    enum Opponent { Human, Computer, Nobody };

    int matchType = Human;
    S2CRoles role;
    S2CAIStrategyData aistrategy;
    JSON_FIELDS(matchType, role, aistrategy)
};

struct S2CStartMatchRoot {  // 1018
    int cmd = 1018;
    S2CStartMatchData data;
    int code = 0;
    std::string tip;
    JSON_FIELDS(cmd, data, code, tip)
};
