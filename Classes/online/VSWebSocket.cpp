/*
 * Keeps one socket to the match server and passes each incoming message to the handlers of its
 * command. When a connection ends, onClose() drops the socket and starts a retry timer, unless the
 * close was for good; onOpen() stops that timer. Connection() revokes an earlier close for good.
 */
#include "online/VSWebSocket.h"

#include "NetSystem/NetModels/MatchRooms.h"
#include "engine/tree/Scheduler.h"

namespace {

constexpr float retryInterval = 5;
constexpr const char* tryKey = "tryConnect";

}  // namespace

VSWebSocket::~VSWebSocket() { Scheduler::In().unscheduleAll(this); }

void VSWebSocket::Connection() {
    isClosedForGood = false;
    // A socket that is still connecting or closing is kept, so repeated retries don't open a
    // second one.
    if (!socket) socket = WebSocket::create(*this, url);
}

void VSWebSocket::tryConnect() {
    if (Scheduler::In().isScheduled(this, tryKey)) return;
    Scheduler::In().schedule([this](float) { Connection(); }, this, tryKey, retryInterval);
}

void VSWebSocket::closeConnection(bool forGood) {
    isClosedForGood = forGood;
    if (forGood) Scheduler::In().unschedule(this, tryKey);
    if (socket) return socket->closeInBackground();
    // With a socket, onClose() starts the retry; without one no such call follows, so it starts
    // here.
    if (!forGood) tryConnect();
}

void VSWebSocket::SendToServer(const std::string& message) {
    if (isOpen()) socket->send(message);
}

void VSWebSocket::onOpen(WebSocket*) {
    Scheduler::In().unschedule(this, tryKey);
    if (onOpened) onOpened();
}

void VSWebSocket::onMessage(WebSocket*, const std::string& message) {
    DisPath(int(ajson::tryRead<Scmd>(message).value_or(Scmd()).cmd), message);
    if (onTraffic) onTraffic();
}

// Loops over a copy, as handlers may be added or removed meanwhile.
void VSWebSocket::DisPath(int command, const std::string& message) {
    const auto found = handlers.find(command);
    if (found == handlers.end()) return;
    for (const Handler& handler : std::vector(found->second)) handler(message);
}

void VSWebSocket::onClose(WebSocket*) {
    socket = nullptr;
    if (!isClosedForGood) tryConnect();
}
