/*
 * Carries requests and replies over one websocket at a time. A request leaves its callback in
 * `pending` and its text in the outbox, which outlives a lost connection; while a batch is open,
 * requests join it and go out as one message at its end. Replies pass through onMessage() and
 * dispatch(), which sets the clock, and reach their callbacks, those with a message id in the
 * order of the ids. The clock's tick drives updateByOutSide(), which resends late requests or has
 * NetSessionManager reconnect.
 */
#include "NetSystem/connection/WWebSocketUtils.h"

#include <algorithm>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/ContinousListenManager.h"
#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetErrorAnalyticUtils.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/NetSessionManager.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "NetSystem/connection/UnsentMessages.h"
#include "NetSystem/login/UserLoginUtils.h"
#include "core/MyTimeTools.h"
#include "core/Session.h"
#include "kit/Json.h"
#include "kit/KeyValueStore.h"

namespace {

using ConnectState = EN_WEB_SOCKET_CONNECT_CALLBACK_STATE;

constexpr const char* login = "201";
constexpr const char* serverTime = "16";
constexpr const char* storeWrite = "401";
constexpr const char* batchOfRequests = "801";
constexpr const char* accountDeletion = "205";

constexpr float replyTimeout = 5;
constexpr const char* reconnectTimer = "WWebSocketUtils_sendMsgAfterReconnectSucceed";

// The defaults of a reply that lacks its code, time or message id.
const NetModelSpace::BasicDetailModel absent;

// The envelope with message id, checksum and the number of requests that show the spinner.
std::string getWireText(const std::string& envelope, int msgId) {
    const Json request = Json::parse(envelope);
    // Cuts off the closing brace, so that more members can follow. With id 7, the text goes on
    // with "msgId":7, then the checksum and the count; with id 0, the message id is left out.
    std::string text = envelope.substr(0, envelope.size() - 1);
    if (msgId) text += ",\"msgId\":" + std::to_string(msgId);
    const std::string sum = requestChecksum(Settings::In(), request["header"].write(),
                                            HttpDataManager::getUniqueUserId(), request["data"].write());
    // The request's own spinner is already counted, as it starts before this text is built. A
    // retransmission repeats the text unchanged, with the old count.
    const int roll = NetRequestAnim_singleton::getInstance()->getCountOfRequest();
    return text + ",\"cs\":\"" + sum + "\",\"roll\":" + std::to_string(roll) + "}";
}

}  // namespace

WWebSocketUtils* WWebSocketUtils::getInstance() { return &ofSession<WWebSocketUtils>(); }

WWebSocketUtils::~WWebSocketUtils() {
    MyTimeTools::unschedule(reconnectTimer);
    // Cleared before the socket closes, or finishConnecting() would report a failure to a caller
    // of the ended session.
    connectCallback = nullptr;
    saveUnsent();
    if (const RefPtr<WebSocket> closing = std::exchange(socket, nullptr)) closing->close();
}

// An unconfirmed deletion of the account isn't repeated at the next sign-in: the player can request it again.
void WWebSocketUtils::saveUnsent() const {
    // Before the first sign-in there is no account to save for.
    if (account.empty()) return;
    std::vector<std::string> texts = outbox.getUnacknowledged();
    std::erase_if(
        texts, [](const std::string& text) { return Json::parse(text)["header"]["cmd"].toText() == accountDeletion; });
    // With nothing left, older saved messages are removed as well, or the next sign-in would send
    // them again.
    texts.empty() ? UnsentMessages::remove(account)
                  : UnsentMessages{accountCreated, outbox.getLastId(), texts}.save(account);
    KeyValueStore::flush();
}

// ---- Connection

void WWebSocketUtils::connectWithIpAndPort(const std::string& url, OnConnect callback) {
    // A second caller is answered at once and doesn't replace the callback of the one that is
    // still connecting.
    if (socket) {
        if (callback) callback(isCanSendMessage_raw() ? ConnectState::Open : ConnectState::Busy);
        return;
    }
    connectCallback = std::move(callback);
    connectAnim = RequestAnim::start();
    socket = WebSocket::create(*this, url);
}

bool WWebSocketUtils::isCanSendMessage() const {
    if (isCanSendMessage_raw()) return true;
    NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndDoNothing(1050, "there is no connection");
    return false;
}

// The callback may connect again, so the members are cleared first.
void WWebSocketUtils::finishConnecting(ConnectState state) {
    // Lives until the callback has returned, so the spinner's count doesn't drop to zero in
    // between if the callback connects again.
    const RequestAnim ending = std::exchange(connectAnim, {});
    if (const OnConnect callback = std::exchange(connectCallback, nullptr)) callback(state);
}

void WWebSocketUtils::onOpen(WebSocket*) {
    secondsSilent = 0;
    NetTimerCenter::getInstance()->startTimerLocally();
    ContinousListenManager::startListening();
    finishConnecting(ConnectState::Open);
}

void WWebSocketUtils::onError(WebSocket*, WebSocket::Error error) {
    constexpr const char* names[] = {"TIME OUT", "CONNECTION FAILURE", "UNKNOWN"};
    NetErrorAnalyticUtils::sendEvent(1040, names[int(error)]);
}

// Silent: the next request reconnects.
void WWebSocketUtils::onClose(WebSocket*) {
    // `socket` is null at the end of a session, when closing isn't an error.
    if (socket) NetErrorAnalyticUtils::sendEvent(1040, "the connection is closed");
    // Cleared before the callback runs: connectWithIpAndPort() opens a new connection only if
    // there is no socket.
    socket = nullptr;
    outbox.onConnectionLost();
    if (isPlayedElsewhere) UserLoginUtils_autoLogin::clearLoginedUserThirdPartyInfo();
    finishConnecting(ConnectState::Failed);
}

// ---- Requests

void WWebSocketUtils::sendMessageWithCallback(const std::string& envelope, const std::string& cmd,
                                              const std::string& eventName, OnReply callback, SendFlags flags) {
    // Without a callback nobody waits for the reply, so there is no spinner.
    RequestAnim anim = RequestAnim::startIf(flags.playAnim && callback);
    // The login bypasses an open batch, which can't be sent before it.
    if (batch && cmd != login) return batch->makeMutilMsg(envelope, cmd, eventName, std::move(callback), anim);
    const PendingRequest entry{std::move(callback), flags.style, anim};
    flags.withMsgId ? sendWithMsgId({cmd, eventName}, envelope, entry)
                    : sendWithoutMsgId({cmd, eventName}, envelope, entry);
}

void WWebSocketUtils::onProtocol(const std::string& cmd, OnReply callback) {
    // Runs for messages with this command and an empty event name, and stays registered after
    // each.
    addPending({cmd, ""}, {std::move(callback), EN_EXECUTE_STYLE::Always});
}

void WWebSocketUtils::sendWithMsgId(Key key, const std::string& envelope, PendingRequest entry) {
    entry.msgId = outbox.takeNextId();
    // The id makes the key unique: two writes of the same name, with ids 7 and 8, both keep their
    // callbacks, where other requests would replace each other.
    if (key.cmd == batchOfRequests || key.cmd == storeWrite) key.msgId = entry.msgId;
    // The outbox files the text under the latest number, so this has to follow takeNextId() before
    // another id is taken.
    outbox.addNumbered(getWireText(envelope, entry.msgId));
    addPending(key, std::move(entry));
    if (key.cmd == batchOfRequests) saveUnsent();  // the game may be killed right after sending
    sendOutbox();
}

void WWebSocketUtils::sendWithoutMsgId(const Key& key, const std::string& envelope, PendingRequest entry) {
    // The outbox doesn't keep a message without an id once it is sent, so the entry holds the text
    // for retransmission.
    const std::string text = entry.resendText = getWireText(envelope, 0);
    addPending(key, std::move(entry));
    if (isCanSendMessage_raw()) return socket->send(text);
    // A time request is neither queued nor a reason to reconnect.
    if (key.cmd == serverTime) return;
    // A login isn't queued, as sendMsgAfterReconnectSucceed() sends it from `pending`; the outbox
    // would send it a second time.
    if (key.cmd != login) outbox.addUnnumbered(text);
    NetSessionManager::reconnect(NetSessionManager::SomethingToSend);
}

// Replaces a pending request with the same key. A login replaces any other login.
void WWebSocketUtils::addPending(const Key& key, PendingRequest entry) {
    if (key.cmd == login) std::erase_if(pending, [](const auto& each) { return each.first.cmd == login; });
    // A replaced request with a message id stays in the outbox and is still sent. Its reply
    // acknowledges it but finds no callback.
    pending.insert_or_assign(key, std::move(entry));
}

void WWebSocketUtils::sendOutbox() {
    if (!isCanSendMessage_raw()) return NetSessionManager::reconnect(NetSessionManager::SomethingToSend);
    outbox.send([this](const std::string& text) { socket->send(text); });
}

void WWebSocketUtils::sendMsgAfterReconnectSucceed() {
    if (isCanSendMessage_raw()) {
        // A pending login goes out ahead of the outbox, whose messages need the player to be
        // signed in.
        for (const auto& [key, entry] : pending) {
            if (key.cmd == login) socket->send(entry.resendText);
        }
        return sendOutbox();
    }
    // Not open yet, so it checks again in a second, until the connection is open or the session
    // ends.
    MyTimeTools::scheduleOnce(1, reconnectTimer, [](float) { getInstance()->sendMsgAfterReconnectSucceed(); });
}

void WWebSocketUtils::initMsgIdWhenLoginSucceed(int msgId, const std::string& signedInAccount, int created) {
    outbox.setLastId(msgId);
    account = signedInAccount;
    accountCreated = created;
    UnsentMessages::remove(account);  // the outbox has them
}

// With their old message ids, by which the server knows which ones it has executed.
void WWebSocketUtils::sendUnsent(const std::vector<std::string>& texts) {
    for (const std::string& text : texts) {
        // Each text keeps its own number, and the last one becomes the latest: after texts 5 and
        // 7, the next request gets 8. No callbacks are registered, so the replies only acknowledge
        // them.
        outbox.setLastId(Json::parse(text)["msgId"].toInt());
        outbox.addNumbered(text);
    }
    sendOutbox();
}

// ---- Batches

void WWebSocketUtils::startCollect(const std::string& name) {
    if (!batch) batch = std::make_shared<MutilMsgCollect>();
    batch->startCollect(name);
}

void WWebSocketUtils::endCollect(std::function<void(bool)> onDone) {
    if (!batch) {  // the session has ended
        if (onDone) onDone(false);
        return;
    }
    // False leaves the batch open, and further requests keep joining it.
    if (!batch->endCollect(std::move(onDone))) return;

    // Detached first, so requests made by the batch's callbacks are sent on their own instead of
    // joining a batch that has ended.
    const auto ended = std::exchange(batch, nullptr);
    if (ended->isCancelled()) return ended->fail();
    // An empty batch sends nothing and so gets no reply. The check it receives instead also opens
    // the pop-up if there is no connection.
    if (ended->isEmpty()) return ended->complete([this] { return isCanSendMessage(); });
    // The callback shares ownership of the batch and keeps it alive until the reply arrives.
    sendWithMsgId({batchOfRequests, ended->getName()}, ended->getEnvelope(),
                  {[ended](const std::string& reply) { ended->dispatchReply(reply); }, EN_EXECUTE_STYLE::UntilAnswered,
                   RequestAnim::startIf(ended->hasCompletions())});
}

// ---- Timeouts

void WWebSocketUtils::updateByOutSide(float seconds) {
    // The loop only collects what is late; sending waits until it is over, as a reconnect may
    // change `pending`.
    bool isAwaited = false, isNumberedLate = false;
    std::vector<std::string> lateTexts;
    for (auto& [key, entry] : pending) {
        if (entry.style == EN_EXECUTE_STYLE::Always) continue;
        isAwaited = true;
        entry.seconds += seconds;
        if (entry.seconds < replyTimeout) continue;
        NetErrorAnalyticUtils::sendEvent_socketRequestTime(key.cmd, key.eventName, ++entry.timeOuts);
        // Skips the reset below, so the time stays at the limit and the erase_if after the loop
        // finds the request.
        if (entry.style == EN_EXECUTE_STYLE::Once) continue;
        // Starts the next wait: with ticks of one second, an unanswered request is late at 5
        // seconds, at 10 and so on.
        entry.seconds = 0;
        // For numbered messages a flag is enough, since the outbox chooses which of them to
        // repeat.
        if (entry.msgId) {
            isNumberedLate = true;
        } else {
            lateTexts.push_back(entry.resendText);
        }
    }
    // Silence counts only while a reply is awaited, or an idle connection would be taken for a
    // dead one.
    secondsSilent = isAwaited ? secondsSilent + seconds : 0;
    size_t givenUp = std::erase_if(pending, [](const auto& each) {
        return each.second.style == EN_EXECUTE_STYLE::Once && each.second.seconds >= replyTimeout;
    });
    while (givenUp-- > 0) {
        NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndDoNothing(2060, "no answer");
    }
    if (isNumberedLate || !lateTexts.empty()) resend(isNumberedLate, lateTexts);
}

// A slow connection delivers something now and then. One that is silent for two timeouts is dead.
void WWebSocketUtils::resend(bool numbered, const std::vector<std::string>& texts) {
    if (!isCanSendMessage_raw()) return NetSessionManager::reconnect(NetSessionManager::NoAnswer);
    // A request alone on a silent connection is resent after 5 seconds; after 10 the connection is
    // closed instead. Any message, even for another request, starts the count again.
    if (secondsSilent >= 2 * replyTimeout) {
        // Holds a reference, as onClose() clears the member and could otherwise destroy the socket
        // during close().
        const RefPtr<WebSocket> dead = socket;
        dead->close();
        return NetSessionManager::reconnect(NetSessionManager::SomethingToSend);
    }
    if (numbered) outbox.retransmit([this](const std::string& text) { socket->send(text); });
    for (const std::string& text : texts) socket->send(text);
}

// ---- Replies

void WWebSocketUtils::onMessage(WebSocket*, const std::string& message) {
    secondsSilent = 0;
    const std::string text = message.c_str();  // up to the first null character
    if (!Json::parse(text)) return NetErrorAnalyticUtils::sendEvent(2030, "a message is not valid JSON");
    catchParseErrors([&] { dispatch(ajson::read<NetModelSpace::BasicDetailModel>(text), text); });
}

void WWebSocketUtils::dispatch(const NetModelSpace::BasicDetailModel& reply, const std::string& text) {
    const auto& [cmd, eventName] = reply.header;
    // A reply without a code ends here: it sets no clock, acknowledges nothing and reaches no
    // callback.
    if (reply.code == absent.code) return NetExceptionHandler_errorCode::handleException_withExceptionCode(reply.code);
    if (reply.time != absent.time) {
        NetTimerCenter::getInstance()->startOrResumeTimerWithTimeFromNet(double(reply.time));
    }
    if (cmd.empty()) return NetErrorAnalyticUtils::sendEvent(2050, "a message has no command");
    // A reply with a message id may have to wait for earlier ones; one without runs its callback
    // at once.
    reply.msgId == absent.msgId ? runCallback({cmd, eventName}, text) : dispatchInOrder(reply, text);
}

// Runs callbacks in the order of their requests, as writes hold absolute values: a reply waits until all earlier
// messages are acknowledged.
void WWebSocketUtils::dispatchInOrder(const NetModelSpace::BasicDetailModel& reply, const std::string& text) {
    outbox.acknowledge(reply.msgId);
    if (outbox.getUnacknowledged().empty()) UnsentMessages::remove(account);
    // A repeated reply whose callback has already run finds no request here, so it is logged and
    // not run again.
    if (findRequest(reply.msgId)) {
        earlyReplies[reply.msgId] = text;
        lastAnsweredId = reply.msgId;
    } else {
        NetErrorAnalyticUtils::sendEvent_wrongMsgId(reply.header.cmd, reply.header.event_name, reply.msgId,
                                                    outbox.getLastId(), lastAnsweredId);
    }
    // If 5 and 6 are pending and 6 is answered first, the first unacknowledged id is 5 and 6
    // waits. The reply to 5 leaves none, which gives INT_MAX, so 5 runs and then 6.
    while (!earlyReplies.empty() && earlyReplies.begin()->first < outbox.getFirstUnacknowledged()) {
        // Taken out before its callback runs, so that it can't be handled twice.
        const auto answer = earlyReplies.extract(earlyReplies.begin());
        // Looked up again, as an earlier callback may have replaced the request. The key is copied
        // because runCallback() erases the entry that holds it.
        if (const Key* sender = findRequest(answer.key())) runCallback(Key(*sender), answer.mapped());
    }
}

const WWebSocketUtils::Key* WWebSocketUtils::findRequest(int msgId) const {
    const auto found =
        std::find_if(pending.begin(), pending.end(), [msgId](const auto& each) { return each.second.msgId == msgId; });
    return found == pending.end() ? nullptr : &found->first;
}

// Removes the request before its callback runs, which may send the same one again.
void WWebSocketUtils::runCallback(const Key& key, const std::string& text) {
    const auto found = pending.find(key);
    if (found == pending.end()) return;
    // A copy, as the entry is erased before its callback runs. It also keeps the spinner up until
    // the callback has returned, so a follow-up request doesn't make it flicker.
    const PendingRequest entry = found->second;
    if (entry.style != EN_EXECUTE_STYLE::Always) pending.erase(found);
    catchParseErrors([&] { entry.callback(text); });
}
