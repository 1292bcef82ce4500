#pragma once

#include <functional>
#include <string>

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// What happens to a request that isn't answered within five seconds.
enum class EN_EXECUTE_STYLE : int {
    Once,           // it is dropped, and a pop-up opens
    Always,         // nothing: its callback gets all messages with this command and name
    UntilAnswered,  // it is retransmitted, every five seconds
};

// Options of a request. The defaults are right for most commands.
struct SendFlags {
    bool playAnim = true;         // shows a spinner until the reply arrives
    bool autoHandleError = true;  // opens the error code's pop-up, if it has one, before the callbacks run
    EN_EXECUTE_STYLE style = EN_EXECUTE_STYLE::UntilAnswered;
    bool withMsgId = true;  // the server executes it once, however often it is retransmitted
};

// Base of all classes that send commands to the game server. Request and reply are one struct each:
//
//     static void unlock(int slot, const std::string& name, Done<UserChestInfoModel> done) {
//         ChestHolder request;
//         request.holderId = slot;
//         ask<UserChestInfoModel>("304", name, request, done);
//     }
//
// A std::string in place of either struct is raw JSON. Callbacks may be empty. They run in a later step, or when their
// batch is dropped. They never run if the reply can't be parsed, a request sent `Once` times out, or the session ends.
//
// Of two pending requests with the same command and name, only the later one's callbacks run. Batches and writes to the
// key-value store are the exception.
class SocketSendMsgUtils_abstract {
public:
    // One callback for success and failure; on failure the reply is empty.
    template <class Reply> using Done = std::function<void(bool succeeded, const Reply& reply)>;
    template <class Reply> using OnModel = std::function<void(const Reply& reply)>;
    using OnError = std::function<void(const std::string& message, NetModelSpace::BasicDetail_errorModel)>;

    template <class Reply, class Request>
    static void ask(const std::string& cmd, const std::string& eventName, const Request& request, Done<Reply> done,
                    SendFlags flags = {}) {
        if (!done) return sendMsg<Reply>(cmd, eventName, request, nullptr, nullptr, flags);
        sendMsg<Reply>(
            cmd, eventName, request, [done](const Reply& reply) { done(true, reply); },
            [done](const std::string&, NetModelSpace::BasicDetail_errorModel) { done(false, Reply()); }, flags);
    }

    // Like ask(), with a separate callback that gets the error code.
    template <class Reply, class Request>
    static void sendMsg(const std::string& cmd, const std::string& eventName, const Request& request,
                        OnModel<Reply> onModel, OnError onError, SendFlags flags = {}) {
        const auto onData = [onModel](const std::string& data) {
            const Reply reply = fromData<Reply>(data);
            if (onModel) onModel(reply);
        };
        sendMsg_raw_withDataString(cmd, eventName, toData(request), onData, std::move(onError), flags);
    }

    // With raw JSON as the data of request and reply.
    static void sendMsg_raw_withDataString(const std::string& cmd, const std::string& eventName,
                                           const std::string& data, OnModel<std::string> onData, OnError onError,
                                           SendFlags flags = {}) {
        sendMsg_raw(cmd, eventName, getEnvelope(cmd, eventName, data), std::move(onData), std::move(onError), flags);
    }
    // With an envelope from the caller, whose header has the same command and event name.
    static void sendMsg_raw(const std::string& cmd, const std::string& eventName, const std::string& envelope,
                            OnModel<std::string> onData, OnError onError, SendFlags flags = {});
    static std::string getEnvelope(const std::string& cmd, const std::string& eventName, const std::string& data);

protected:
    // Adapts a callback that only needs to know whether the request succeeded.
    template <class Reply> static Done<Reply> onlyOutcome(std::function<void(bool)> done) {
        if (!done) return nullptr;
        return [done](bool succeeded, const Reply&) { done(succeeded); };
    }
    // The same for replies with a status, which has to be true for success.
    static Done<NetModelSpace::FromServerDefaultModel> onlyStatus(std::function<void(bool)> done) {
        if (!done) return nullptr;
        return [done](bool succeeded, const auto& reply) { done(succeeded && reply.status); };
    }

private:
    template <class Request> static std::string toData(const Request& request) { return ajson::write(request); }
    static std::string toData(const std::string& json) { return json; }
    static std::string toData(const char* json) { return json; }

    template <class Reply> static Reply fromData(const std::string& data) {
        if constexpr (std::is_same_v<Reply, std::string>) {
            return data;
        } else {
            return ajson::read<Reply>(data);
        }
    }
};
