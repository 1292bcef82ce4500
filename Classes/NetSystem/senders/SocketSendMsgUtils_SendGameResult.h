/*
 * Sends whether the match was won as message 408; the caller learns only whether the request
 * succeeded, since nothing from the reply model is passed on.
 */
#pragma once

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Counts a finished league match in the player's profile.
class SocketSendMsgUtils_SendGameResult : public SocketSendMsgUtils_abstract {
public:
    static void sendMsg_SendGameResult(const std::string& name, bool isWin, std::function<void(bool)> done) {
        NetModelSpace::GameResultData result;
        result.isWin = isWin;
        ask<NetModelSpace::EmptyModel>("408", name, result, onlyOutcome<NetModelSpace::EmptyModel>(std::move(done)));
    }
};
