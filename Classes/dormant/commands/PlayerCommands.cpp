/*
 * Sends four commands for the player and passes each reply to the caller's callback. The profile
 * and chest callbacks get the reply's model, the two setters only a success flag. Coins and
 * diamonds share command 203, and the key in the data tells which amount is meant.
 */
#include "dormant/commands/PlayerCommands.h"

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetCommonUtils.h"

using namespace NetModelSpace;
using Commands = PlayerCommands;

void Commands::sendMsg_getBasicUserInfo(const std::string& name, Done<BasicUserInfo> done) {
    ask<BasicUserInfo>("204", name, EmptyModel(), std::move(done));
}

void Commands::sendMsg_setBasicUserInfo_ForCoinsNum(const std::string& name, int coins,
                                                    std::function<void(bool)> done) {
    ask<FromServerDefaultModel>("203", name, NetCommonUtils::getClientToServerDataString("CoinsNum", coins),
                                onlyStatus(std::move(done)));
}

void Commands::sendMsg_setBasicUserInfo_ForDiamondsNum(const std::string& name, int diamonds,
                                                       std::function<void(bool)> done) {
    ask<FromServerDefaultModel>("203", name, NetCommonUtils::getClientToServerDataString("DiamondsNum", diamonds),
                                onlyStatus(std::move(done)));
}

void Commands::sendMsg_openChestDirectly(const std::string& name, int chestId, Done<OpenChest> done) {
    OpenChestParameter request;
    request.chestId = chestId;
    ask<OpenChest>("301", name, request, {[done](bool succeeded, const OpenChest& chest) {
                       // Without a callback the reply is dropped and no batch is opened.
                       if (!done) return;
                       if (!succeeded) return done(false, chest);
                       // Created only after a success and destroyed when the lambda returns, so it
                       // spans just the call to done.
                       const Batch batch("openChestDirectly_TROPHY");
                       done(true, chest);
                   }});
}
