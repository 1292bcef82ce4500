/*
 * Describes three exchanges as JSON structs: a database update, level progress and a count of
 * accounts. Requests and replies are separate types with no link between them, so the caller has
 * to parse a reply into the type that fits its request. Level progress travels as a list of
 * UserLevelInfo rows both when it is read and when it is updated.
 */
#pragma once

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// Messages that the server still answers but no screen sends.
namespace NetModelSpace {

struct GetDbFile_c2s : NetModel_abstract {
    int localDBVersion = 0;
    JSON_FIELDS(localDBVersion)
};

struct GetDbFile_s2c : NetModel_abstract {
    std::string bufferStr;
    int latestDBVersion = 0;
    int uncompressSize = 0;
    std::vector<std::string> sql3CmdArray;
    JSON_FIELDS(bufferStr, latestDBVersion, uncompressSize, sql3CmdArray)
};

// The player's progress in one level or towards one trophy.
struct UserLevelInfo : NetModel_abstract {
    int ID = 0;
    int FinishState = 0;
    int ProgressReward = 0;
    JSON_FIELDS(ID, FinishState, ProgressReward)
};

struct GetUserLevelInfo_c2s : NetModel_abstract {
    int reqType = 0;
    std::string tableName;
    JSON_FIELDS(reqType, tableName)
};

// The reply carries only rows, without tableName or reqType, so the caller must remember which
// table it asked for.
struct GetUserLevelInfo_s2c : NetModel_abstract {
    std::vector<UserLevelInfo> userLevelInfos;
    JSON_FIELDS(userLevelInfos)
};

struct UpdateUserLevelInfo_c2s : NetModel_abstract {
    std::string tableName;
    int reqType = 0;
    std::vector<UserLevelInfo> userLevelInfos;
    JSON_FIELDS(tableName, reqType, userLevelInfos)
};

struct QueryAccountInfoParameter : NetModel_abstract {
    std::string imei;
    std::string extraInfo;
    JSON_FIELDS(imei, extraInfo)
};

struct QueryAccountInfoResult : NetModel_abstract {
    int guestCnt = 0;
    int socialCnt = 0;
    JSON_FIELDS(guestCnt, socialCnt)
};

}  // namespace NetModelSpace
