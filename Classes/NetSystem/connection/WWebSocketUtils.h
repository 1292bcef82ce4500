#pragma once

#include <compare>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "NetSystem/NetModels/BasicModels/Envelope.h"
#include "NetSystem/connection/MutilMsgCollect.h"
#include "NetSystem/connection/NetRequestAnim_singleton.h"
#include "NetSystem/connection/Outbox.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "engine/net/WebSocket.h"

enum class EN_WEB_SOCKET_CONNECT_CALLBACK_STATE : int { Open, Busy, Failed };

// The line to the game server: requests go out, and each answer finds the callback that waits for it.
//
// A numbered message is kept until the server has answered it, whatever becomes of the connection, and the server knows
// the numbers that it has executed. So nothing gets lost and nothing happens twice.
class WWebSocketUtils : private WebSocket::Delegate {
public:
    static WWebSocketUtils* getInstance();
    // Nobody hears any more of what is under way, and the connection closes. What the server may not have heard of is
    // kept for the player's next sign-in.
    ~WWebSocketUtils() override;

    // ---- Connection
    // The callback runs once; at once when there is a connection already.
    using OnConnect = std::function<void(EN_WEB_SOCKET_CONNECT_CALLBACK_STATE)>;
    void connectWithIpAndPort(const std::string& url, OnConnect callback);
    // Open or not.
    bool isConnected() const { return socket; }
    bool isCanSendMessage_raw() const { return socket && socket->getReadyState() == WebSocket::State::Open; }
    // Tells the player when it is not.
    bool isCanSendMessage() const;

    // ---- Requests
    using OnReply = std::function<void(const std::string& reply)>;
    void sendMessageWithCallback(const std::string& envelope, const std::string& cmd, const std::string& eventName,
                                 OnReply callback, SendFlags flags);
    // Hears every message of this command that has no name: what the server says unasked.
    void onProtocol(const std::string& cmd, OnReply callback);

    // ---- Batches: what is asked between the two calls goes out as one message, which the server executes whole or not
    // at all. Of batches inside of each other the outermost counts.
    void startCollect(const std::string& name);
    // What is to be paid can't be: the open batch is dropped with all its goods, and everybody in it hears of a
    // failure.
    void spoilCollect() {
        if (batch) batch->spoil();
    }
    // Told after the callbacks of all requests. A batch without any succeeds when there is a connection.
    void endCollect(std::function<void(bool succeeded)> onDone = nullptr);

    // ---- Session
    // The next numbered message gets the number after this one.
    void initMsgIdWhenLoginSucceed(int msgId, const std::string& signedIn, int since = 0);
    // What a former session has left.
    void sendUnsent(const std::vector<std::string>& texts);
    // Writes down what the server may not have heard of, where the next sign-in finds it.
    void keepUnsent() const;
    // Another device has signed in to this account; the server will close the connection. What this one knows of the
    // player is out of date from then on.
    void setIsForcedLogoutByOthersLogedIn() { isPlayedElsewhere = true; }
    bool getIsForcedLogoutByOthersLogedIn() const { return isPlayedElsewhere; }
    // Once a second: what has waited too long is sent again, or given up.
    void updateByOutSide(float seconds);
    // Sends what could not be sent, now or as soon as there is a connection.
    void sendMsgAfterReconnectSucceed();

private:
    struct Key {
        std::string cmd, eventName;
        int msgId = 0;  // of a write: each of them is answered, however many of one name are under way
        auto operator<=>(const Key&) const = default;
    };
    struct Waiting {
        OnReply callback;
        EN_EXECUTE_STYLE style;
        RequestAnim anim;
        int msgId = 0;           // 0 for a message without a number,
        std::string resendText;  // which is sent again as it was
        float seconds = 0;       // since it was sent, the last time
        int timeOuts = 0;
    };

    void onOpen(WebSocket*) override;
    void onMessage(WebSocket*, const std::string& message) override;
    void onClose(WebSocket*) override;
    void onError(WebSocket*, WebSocket::Error error) override;
    void answerConnect(EN_WEB_SOCKET_CONNECT_CALLBACK_STATE state);

    void sendWithMsgId(Key key, const std::string& envelope, Waiting entry);
    void sendWithoutMsgId(const Key& key, const std::string& envelope, Waiting entry);
    void wait(const Key& key, Waiting entry);
    void sendOutbox();
    void resend(bool numbered, const std::vector<std::string>& texts);

    void dispatch(const NetModelSpace::BasicDetailModel& reply, const std::string& text);
    void dispatchInOrder(const NetModelSpace::BasicDetailModel& reply, const std::string& text);
    void fire(const Key& key, const std::string& text);
    // The key under which the sender of this message waits.
    const Key* findSender(int msgId) const;

    RefPtr<WebSocket> socket;
    std::string account;
    int accountSince = 0;
    bool isPlayedElsewhere = false;
    OnConnect connectCallback;
    RequestAnim connectAnim;

    Outbox outbox;
    std::map<Key, Waiting> waiting;
    std::shared_ptr<MutilMsgCollect> batch;  // the open one
    std::map<int, std::string> early;        // answers, by number, that an earlier message still lacks
    int lastAnsweredId = -222;
    float silence = 0;  // seconds for which somebody has waited and nothing has come
};
