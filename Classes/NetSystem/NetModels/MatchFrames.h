#pragma once

#include <string>
#include <vector>

#include "kit/Model.h"

// Lockstep protocol of an online match, relayed by the match server. The comment after a struct's name is its
// command number.

// An input. It takes effect on both devices when the server has sent it back in a frame.
struct FrameCmd {
    int frameId = 0;  // not a frame number: 1000 x tick of the input + index of the shuttle's trace point
    int actType = 0;  // an ActType
    JSON_FIELDS(frameId, actType)
};

struct C2SCheckSum {
    int checkSum = 0;
    int frameId = 0;
    JSON_FIELDS(checkSum, frameId)
};

struct C2SCheckSumLog {
    int frameId = 0;
    std::string logs;
    JSON_FIELDS(frameId, logs)
};

// One player's input since his last message.
struct C2SCmd {
    bool host = true;  // sent by the room's creator
    std::vector<int> acts;
    std::vector<FrameCmd> frameCmdActs;
    std::vector<C2SCheckSum> checkSumDatas;
    std::vector<C2SCheckSumLog> keyLogs;
    JSON_FIELDS(host, acts, frameCmdActs, checkSumDatas, keyLogs)
};

struct C2SCmdRoot {  // 201
    int64_t cmd = 201;
    C2SCmd data;
    JSON_FIELDS(cmd, data)
};

// A lockstep frame: both players get the same one, even when there is no input.
struct S2CCmdData {
    int64_t frameId = 0;  // from 1 on
    std::vector<C2SCmd> cmdVec;
    JSON_FIELDS(frameId, cmdVec)
};

struct S2CCmdRoot {  // 202
    int64_t cmd = 202;
    S2CCmdData data;
    JSON_FIELDS(cmd, data)
};

// ---- Missed frames

struct C2SFrameId {
    int frameId = 0;  // the server resends all frames from this one on
    JSON_FIELDS(frameId)
};

struct C2SHistory {  // 203
    int64_t cmd = 203;
    C2SFrameId data;
    JSON_FIELDS(cmd, data)
};

struct S2CHistoryData {
    std::vector<S2CCmdData> history;
    JSON_FIELDS(history)
};

struct S2CHistoryRoot {  // 204
    int64_t cmd = 204;
    int64_t code = 0;
    S2CHistoryData data;
    JSON_FIELDS(cmd, code, data)
};
