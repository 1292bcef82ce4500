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

namespace {

using ConnectState = EN_WEB_SOCKET_CONNECT_CALLBACK_STATE;

constexpr const char* login = "201";
constexpr const char* serverTime = "16";
constexpr const char* storeWrite = "401";
constexpr const char* batchOfRequests = "801";
constexpr const char* deletionOfAccount = "205";

constexpr float longestWait = 5;
constexpr const char* reconnectTimer = "WWebSocketUtils_sendMsgAfterReconnectSucceed";

// How a reply reads that lacks its code, time or number.
const NetModelSpace::BasicDetailModel lacking;

// The envelope with all that the server needs besides.
std::string getWireText(const std::string& envelope, int msgId) {
    const Json request = Json::parse(envelope);
    std::string text = envelope.substr(0, envelope.size() - 1);
    if (msgId) text += ",\"msgId\":" + std::to_string(msgId);
    const std::string sum = requestChecksum(Settings::In(), request["header"].write(),
                                            HttpDataManager::getUniqueUserId(), request["data"].write());
    const int roll = NetRequestAnim_singleton::getInstance()->getCountOfRequest();
    return text + ",\"cs\":\"" + sum + "\",\"roll\":" + std::to_string(roll) + "}";
}

}  // namespace

WWebSocketUtils* WWebSocketUtils::getInstance() { return &ofSession<WWebSocketUtils>(); }

WWebSocketUtils::~WWebSocketUtils() {
    MyTimeTools::unschedule(reconnectTimer);
    connectCallback = nullptr;
    keepUnsent();
    if (const RefPtr<WebSocket> closing = socket) closing->close();
}

// Who wanted to delete his data hasn't been told that they are gone: he may ask again.
void WWebSocketUtils::keepUnsent() const {
    std::vector<std::string> texts = outbox.getUnanswered();
    std::erase_if(texts, [](const std::string& text) {
        return Json::parse(text)["header"]["cmd"].toText() == deletionOfAccount;
    });
    if (!account.empty() && !texts.empty()) UnsentMessages{account, outbox.getLastId(), texts}.keep();
}

// ---- Connection

void WWebSocketUtils::connectWithIpAndPort(const std::string& url, OnConnect callback) {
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

// The callback may well connect again.
void WWebSocketUtils::answerConnect(ConnectState state) {
    const RequestAnim ending = std::exchange(connectAnim, {});
    if (const OnConnect callback = std::exchange(connectCallback, nullptr)) callback(state);
}

void WWebSocketUtils::onOpen(WebSocket*) {
    NetTimerCenter::getInstance()->startTimerLocally();
    ContinousListenManager::startListening();
    answerConnect(ConnectState::Open);
}

void WWebSocketUtils::onError(WebSocket*, WebSocket::Error error) {
    constexpr const char* names[] = {"TIME OUT", "CONNECTION FAILURE", "UNKNOWN"};
    NetErrorAnalyticUtils::sendEvent(1040, names[int(error)]);
}

// The player hears nothing of it: the next request restores the connection.
void WWebSocketUtils::onClose(WebSocket*) {
    socket = nullptr;
    outbox.connectionLost();
    if (isPlayedElsewhere) UserLoginUtils_autoLogin::clearLoginedUserThirdPartyInfo();
    NetErrorAnalyticUtils::sendEvent(1040, "the connection is closed");
    answerConnect(ConnectState::Failed);
}

// ---- Requests

void WWebSocketUtils::sendMessageWithCallback(const std::string& envelope, const std::string& cmd,
                                              const std::string& eventName, OnReply callback, SendFlags flags) {
    RequestAnim anim = RequestAnim::startIf(flags.playAnim && callback);
    // Nothing of a batch gets out before the player has signed in.
    if (batch && cmd != login) return batch->makeMutilMsg(envelope, cmd, eventName, std::move(callback), anim);
    post({{cmd, eventName}, envelope, std::move(callback), flags, anim});
}

void WWebSocketUtils::onProtocol(const std::string& cmd, OnReply callback) {
    wait({cmd, ""}, {std::move(callback), EN_EXECUTE_STYLE::Always});
}

void WWebSocketUtils::removeEvent(const std::string& cmd, const std::string& eventName) {
    waiting.erase({cmd, eventName});
    postHeld();
}

// Writes hold whole values, so their order counts: what comes after a held one waits behind it.
void WWebSocketUtils::post(Request request) {
    const bool hasToWait = request.flags.withMsgId && (!held.empty() || wouldReplaceWrite(request.key));
    hasToWait ? held.push_back(std::move(request)) : send(request);
}

void WWebSocketUtils::postHeld() {
    while (!held.empty() && !wouldReplaceWrite(held.front().key)) {
        const Request next = std::move(held.front());
        held.pop_front();
        send(next);
    }
}

bool WWebSocketUtils::wouldReplaceWrite(const Key& key) const {
    return (key.first == batchOfRequests || key.first == storeWrite) && waiting.contains(key);
}

void WWebSocketUtils::send(const Request& request) {
    if (!request.flags.withMsgId) return sendWithoutMsgId(request);
    const int msgId = outbox.getNextId();
    wait(request.key, {request.callback, request.flags.style, request.anim, msgId});
    outbox.addNumbered(getWireText(request.envelope, msgId));
    sendOutbox(1070);
}

void WWebSocketUtils::sendWithoutMsgId(const Request& request) {
    const std::string text = getWireText(request.envelope, 0);
    wait(request.key, {request.callback, request.flags.style, request.anim, 0, text});
    if (isCanSendMessage_raw()) return socket->send(text);
    if (request.key.first == serverTime) return;
    if (request.key.first != login) outbox.addOther(text);
    NetSessionManager::reconnect(1070);
}

// Whoever waited under this name before hears no more.
void WWebSocketUtils::wait(const Key& key, Waiting entry) {
    if (key.first == login) std::erase_if(waiting, [](const auto& each) { return each.first.first == login; });
    waiting.insert_or_assign(key, std::move(entry));
}

void WWebSocketUtils::sendOutbox(int codeWhenLost) {
    if (!isCanSendMessage_raw()) return NetSessionManager::reconnect(codeWhenLost);
    outbox.send([this](const std::string& text) { socket->send(text); });
}

void WWebSocketUtils::sendMsgAfterReconnectSucceed() {
    if (isCanSendMessage_raw()) {
        for (const auto& [key, entry] : waiting) {
            if (key.first == login) socket->send(entry.resendText);
        }
        return sendOutbox(1070);
    }
    MyTimeTools::scheduleOnce(1, reconnectTimer, [](float) { getInstance()->sendMsgAfterReconnectSucceed(); });
}

void WWebSocketUtils::sendAgain(const std::vector<std::string>& texts) {
    if (!isCanSendMessage_raw()) return;
    for (const std::string& text : texts) socket->send(text);
}

// ---- Batches

void WWebSocketUtils::startCollect(const std::string& name) {
    if (!batch) batch = std::make_shared<MutilMsgCollect>();
    batch->startCollect(name);
}

void WWebSocketUtils::endCollect(std::function<void(bool)> onDone) {
    if (!batch) {  // its session is over
        if (onDone) onDone(false);
        return;
    }
    if (!batch->endCollect(std::move(onDone))) return;

    const auto ended = std::exchange(batch, nullptr);
    if (ended->isSpoilt()) return ended->refuse();
    if (ended->isEmpty()) return ended->complete([this] { return isCanSendMessage(); });
    post({{batchOfRequests, ended->getName()},
          ended->getEnvelope(),
          [ended](const std::string& reply) { ended->answer(reply); },
          {},
          RequestAnim::startIf(ended->isAwaited())});
}

// ---- What takes too long

void WWebSocketUtils::updateByOutSide(float seconds) {
    bool isNumberedLate = false;
    std::vector<std::string> lateTexts;
    for (auto& [key, entry] : waiting) {
        entry.seconds += seconds;
        if (entry.style == EN_EXECUTE_STYLE::Always || entry.seconds < longestWait) continue;
        NetErrorAnalyticUtils::sendEvent_socketRequestTime(key.first, key.second, ++entry.timeOuts);
        if (entry.style == EN_EXECUTE_STYLE::Once) continue;
        entry.seconds = 0;
        entry.msgId ? void(isNumberedLate = true) : lateTexts.push_back(entry.resendText);
    }
    size_t givenUp = std::erase_if(waiting, [](const auto& each) {
        return each.second.style == EN_EXECUTE_STYLE::Once && each.second.seconds >= longestWait;
    });
    while (givenUp-- > 0) {
        NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndDoNothing(2060, "no answer");
    }
    if (isNumberedLate || !lateTexts.empty()) resend(isNumberedLate, lateTexts);
}

// A connection that has carried nothing for the second time in a row is dead, whatever it says.
void WWebSocketUtils::resend(bool numbered, const std::vector<std::string>& texts) {
    if (!isCanSendMessage_raw()) return NetSessionManager::reconnect(1080);
    if (resendsInARow++ > 0) {
        resendsInARow = 0;
        const RefPtr<WebSocket> dead = socket;
        dead->close();
        return NetSessionManager::reconnect(1070);
    }
    if (numbered) outbox.sendLatestAgain([this](const std::string& text) { socket->send(text); });
    sendAgain(texts);
}

// ---- Answers

void WWebSocketUtils::onMessage(WebSocket*, const std::string& message) {
    const std::string text = message.c_str();  // no further than a zero
    if (!Json::parse(text)) return NetErrorAnalyticUtils::sendEvent(2030, "a message is no JSON");
    guardReading([&] { dispatch(ajson::read<NetModelSpace::BasicDetailModel>(text), text); });
}

void WWebSocketUtils::dispatch(const NetModelSpace::BasicDetailModel& reply, const std::string& text) {
    const auto& [cmd, eventName] = reply.header;
    if (reply.code == lacking.code) return NetExceptionHandler_errorCode::handleException_withExceptionCode(reply.code);
    if (reply.time != lacking.time) {
        NetTimerCenter::getInstance()->startOrResumeTimerWithTimeFromNet(double(reply.time));
    }
    if (!isInTurn(reply, text)) return;
    if (cmd.empty()) return NetErrorAnalyticUtils::sendEvent(2050, "a message has no command");
    fireOvertaken();
    fire({cmd, eventName}, text);
    postHeld();
}

// Only the answer to the latest message counts at once. An earlier one is kept for its sender until the next that does.
bool WWebSocketUtils::isInTurn(const NetModelSpace::BasicDetailModel& reply, const std::string& text) {
    if (reply.msgId == lacking.msgId) return true;
    outbox.answered(reply.msgId);
    if (reply.msgId == outbox.getLastId()) {
        lastAnsweredId = reply.msgId;
        resendsInARow = 0;
        return true;
    }
    NetErrorAnalyticUtils::sendEvent_wrongMsgId(reply.header.cmd, reply.header.event_name, reply.msgId,
                                                outbox.getLastId(), lastAnsweredId);
    if (findSender(reply.msgId)) overtaken[reply.msgId] = text;
    return false;
}

void WWebSocketUtils::fireOvertaken() {
    for (const auto& [msgId, text] : std::exchange(overtaken, {})) {
        if (const Key* sender = findSender(msgId)) fire(*sender, text);
    }
}

const WWebSocketUtils::Key* WWebSocketUtils::findSender(int msgId) const {
    const auto found =
        std::find_if(waiting.begin(), waiting.end(), [msgId](const auto& each) { return each.second.msgId == msgId; });
    return found == waiting.end() ? nullptr : &found->first;
}

// What runs is out of the list by then, so that it may ask the same again.
void WWebSocketUtils::fire(const Key& key, const std::string& text) {
    const auto found = waiting.find(key);
    if (found == waiting.end()) return;
    const Waiting entry = found->second;
    if (entry.style != EN_EXECUTE_STYLE::Always) waiting.erase(found);
    guardReading([&] { entry.callback(text); });
}
