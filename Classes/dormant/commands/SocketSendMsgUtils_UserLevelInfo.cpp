/*
 * Reads rows of a server table with command 1601 and writes rows back with command 1602. Both name
 * the table and a type in the request.
 */
#include "dormant/commands/SocketSendMsgUtils_UserLevelInfo.h"

#include <algorithm>

using namespace NetModelSpace;
using Sender = SocketSendMsgUtils_UserLevelInfo;

void Sender::sendMsg_UserLevelInfo_getModelsArray(const std::string& name, const std::string& table, int type,
                                                  Done<Rows> done) {
    GetUserLevelInfo_c2s request;
    request.reqType = type;
    request.tableName = table;
    ask<GetUserLevelInfo_s2c>("1601", name, request, {[done](bool succeeded, const GetUserLevelInfo_s2c& reply) {
                                  // The reply is const, so a copy is sorted. This also runs after
                                  // a failure, when `done` gets false and whatever rows the reply
                                  // holds.
                                  Rows rows = reply.userLevelInfos;
                                  std::ranges::sort(rows, {}, &UserLevelInfo::ID);
                                  if (done) done(succeeded, rows);
                              }});
}

void Sender::sendMsg_UserTrophy_updateModels(const std::string& name, const std::string& table, int type,
                                             const Rows& rows, std::function<void(bool)> done) {
    UpdateUserLevelInfo_c2s request;
    request.tableName = table;
    request.reqType = type;
    request.userLevelInfos = rows;
    // The caller learns only whether the update succeeded, so `onlyStatus` adapts its callback to
    // one that takes a reply.
    ask<FromServerDefaultModel>("1602", name, request, onlyStatus(std::move(done)));
}
