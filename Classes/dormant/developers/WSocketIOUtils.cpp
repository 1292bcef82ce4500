/*
 * Holds one socket.io connection and writes what happens on it to the in-game log. testXXX
 * replaces the connection and registers a handler for each named event, while the delegate methods
 * report connects, messages and errors. These paths end in logEvent. The member `client` is the
 * current connection, and it is emptied both when this side disconnects and when the client
 * reports that it closed.
 */
#include "dormant/developers/WSocketIOUtils.h"

#include <utility>

#include "dormant/developers/LogLayer.h"

namespace {

// Never destroyed, not even at exit.
RefPtr<WSocketIOUtils>& instance = *new RefPtr<WSocketIOUtils>;

void logEvent(const std::string& event, const std::string& json) { DebugString.push_back(event + " " + json); }

}  // namespace

WSocketIOUtils* WSocketIOUtils::getInstance() {
    // Made on demand, so a call after releaseInstance starts with a new object that has no
    // connection.
    if (!instance) instance = make<WSocketIOUtils>();
    return instance;
}

void WSocketIOUtils::releaseInstance() { instance = nullptr; }

void WSocketIOUtils::onExit() {
    Layer::onExit();
    disconnetSocketIoAndCleanUp();
    // Comes last, because dropping this reference can destroy the object. The comparison spares a
    // newer instance that was made after releaseInstance.
    if (instance == this) releaseInstance();
}

void WSocketIOUtils::testXXX(const std::string& hostAndPort) {
    // Ends the previous connection first, so a repeated test doesn't leave two of them open.
    disconnetSocketIoAndCleanUp();
    client = SocketIoClient::connect(*this, "ws://" + hostAndPort);
    client->tag = "Test_Client";
    client->on("201", [this](const std::string& json) { call201EventCallback(json); });
    client->on("xxxEvent", [this](const std::string& json) { xxxEventCallback(json); });
    client->on("yyyEvent", [this](const std::string& json) { yyyEventCallback(json); });
}

void WSocketIOUtils::disconnetSocketIoAndCleanUp() {
    // The member is emptied before the call, so a close reported during disconnect finds nothing
    // left to clear. The local reference keeps the client alive until disconnect returns, and a
    // second call does nothing.
    if (const RefPtr<SocketIoClient> leaving = std::exchange(client, nullptr)) leaving->disconnect();
}

void WSocketIOUtils::closeSocket(SocketIoClient* closed) {
    // A late close of a replaced connection must not drop the current one.
    if (client == closed) client = nullptr;
}

// ---- Events from the server

void WSocketIOUtils::onConnect(SocketIoClient* connected) { logEvent(connected->tag, "connected"); }
void WSocketIOUtils::onMessage(SocketIoClient* from, const std::string& json) { logEvent(from->tag, json); }
void WSocketIOUtils::onError(SocketIoClient* failed, const std::string& reason) {
    logEvent(failed->tag, "received error! " + reason);
}
void WSocketIOUtils::call201EventCallback(const std::string& json) { logEvent("201", json); }
void WSocketIOUtils::xxxEventCallback(const std::string& json) { logEvent("xxxEvent", json); }
void WSocketIOUtils::yyyEventCallback(const std::string& json) { logEvent("yyyEvent", json); }
