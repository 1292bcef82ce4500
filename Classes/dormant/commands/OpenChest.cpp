/*
 * Opens a chest by its id and runs the caller's callback inside a batch on success.
 */
#include "NetSystem/connection/Batch.h"
#include "NetSystem/senders/SocketSendMsgUtils_openChestSystem.h"

using namespace NetModelSpace;

// A chest that waits in no slot.
void SocketSendMsgUtils_openChestSystem::sendMsg_openChestDirectly(const std::string& name, int chestId,
                                                                   Done<OpenChest> done) {
    OpenChestParameter request;
    request.chestId = chestId;
    ask<OpenChest>("301", name, request, {[done](bool succeeded, const OpenChest& chest) {
                       if (!done) return;
                       if (!succeeded) return done(false, chest);
                       // Lives until the lambda returns, so it covers what done does directly, not
                       // what done starts for later.
                       const Batch batch("openChestDirectly_TROPHY");
                       done(true, chest);
                   }});
}
