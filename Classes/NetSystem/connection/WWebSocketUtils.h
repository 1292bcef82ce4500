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

// The WebSocket connection to the game server: sends requests and passes each reply to its callback.
//
// Numbered messages are retransmitted until they are acknowledged, across reconnects. The server knows which numbers it
// has executed, so it executes none twice.
class WWebSocketUtils : private WebSocket::Delegate {
public:
    static WWebSocketUtils* getInstance();
    // Closes the connection, after saveUnsent(). Callbacks of pending requests never run.
    ~WWebSocketUtils() override;

    // ---- Connection
    // If there already is a connection, the callback runs at once, with `Busy` while it is being opened.
    using OnConnect = std::function<void(EN_WEB_SOCKET_CONNECT_CALLBACK_STATE)>;
    void connectWithIpAndPort(const std::string& url, OnConnect callback);
    // Also true while connecting.
    bool isConnected() const { return socket; }
    bool isCanSendMessage_raw() const { return socket && socket->getReadyState() == WebSocket::State::Open; }
    // If false, shows the player a pop-up.
    bool isCanSendMessage() const;

    // ---- Requests
    using OnReply = std::function<void(const std::string& reply)>;
    void sendMessageWithCallback(const std::string& envelope, const std::string& cmd, const std::string& eventName,
                                 OnReply callback, SendFlags flags);
    // Sets the callback for all push messages of this command.
    void onProtocol(const std::string& cmd, OnReply callback);

    // ---- Batches: called by `Batch`, which explains them
    // A batch inside another one becomes part of it.
    void startCollect(const std::string& name);
    // The player can't pay: when the open batch ends, it is dropped, and all its callbacks report a failure.
    void cancelCollect() {
        if (batch) batch->cancel();
    }
    // `onDone` runs after the callbacks of all requests. An empty batch succeeds if there is a connection.
    void endCollect(std::function<void(bool succeeded)> onDone = nullptr);

    // ---- Session
    // Sets the account and its creation time. The next numbered message gets the number after `msgId`.
    void initMsgIdWhenLoginSucceed(int msgId, const std::string& signedInAccount, int created = 0);
    // Sends the messages that an earlier session has saved.
    void sendUnsent(const std::vector<std::string>& texts);
    // Saves unacknowledged messages for the player's next sign-in, except the deletion of the account.
    void saveUnsent() const;
    // Another device has signed in to this account. The server will close the connection, and this device's data is out
    // of date from now on.
    void setIsForcedLogoutByOthersLogedIn() { isPlayedElsewhere = true; }
    bool getIsForcedLogoutByOthersLogedIn() const { return isPlayedElsewhere; }
    // Called once a second: retransmits or drops requests that have timed out.
    void updateByOutSide(float seconds);
    // Sends a pending login and the messages in the outbox, now or once there is a connection.
    void sendMsgAfterReconnectSucceed();

private:
    struct Key {
        std::string cmd, eventName;
        int msgId = 0;  // only for store writes and batches: several of one name can be pending
        auto operator<=>(const Key&) const = default;
    };
    struct PendingRequest {
        OnReply callback;
        EN_EXECUTE_STYLE style;
        RequestAnim anim;
        int msgId = 0;           // 0 for a message without a number
        std::string resendText;  // to retransmit a message without a number
        float seconds = 0;       // since the request or its last timeout
        int timeOuts = 0;
    };

    void onOpen(WebSocket*) override;
    void onMessage(WebSocket*, const std::string& message) override;
    void onClose(WebSocket*) override;
    void onError(WebSocket*, WebSocket::Error error) override;
    void finishConnecting(EN_WEB_SOCKET_CONNECT_CALLBACK_STATE state);

    void sendWithMsgId(Key key, const std::string& envelope, PendingRequest entry);
    void sendWithoutMsgId(const Key& key, const std::string& envelope, PendingRequest entry);
    void addPending(const Key& key, PendingRequest entry);
    void sendOutbox();
    void resend(bool numbered, const std::vector<std::string>& texts);

    void dispatch(const NetModelSpace::BasicDetailModel& reply, const std::string& text);
    void dispatchInOrder(const NetModelSpace::BasicDetailModel& reply, const std::string& text);
    void runCallback(const Key& key, const std::string& text);
    // The key of the pending request with this message id, or null.
    const Key* findRequest(int msgId) const;

    RefPtr<WebSocket> socket;
    std::string account;
    int accountCreated = 0;
    bool isPlayedElsewhere = false;
    OnConnect connectCallback;
    RequestAnim connectAnim;

    Outbox outbox;
    std::map<Key, PendingRequest> pending;
    std::shared_ptr<MutilMsgCollect> batch;   // the open one
    std::map<int, std::string> earlyReplies;  // replies, by number, that wait for earlier ones
    int lastAnsweredId = -222;                // for the log
    float secondsSilent = 0;                  // seconds without any message while requests were pending
};
