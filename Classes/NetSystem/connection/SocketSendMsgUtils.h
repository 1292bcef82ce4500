#pragma once

#include <functional>
#include <string>

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// How long a request waits for its answer.
enum class EN_EXECUTE_STYLE : int {
    Once,           // five seconds, then it is given up with a notice
    Always,         // its callback hears every message of this name from now on
    UntilAnswered,  // it is sent again every five seconds
};

// How a request travels. The defaults are right for most commands.
struct SendFlags {
    bool playAnim = true;         // the waiting sign shows until the answer has come
    bool autoHandleError = true;  // a refusal shows its notice before the callbacks hear of it
    EN_EXECUTE_STYLE style = EN_EXECUTE_STYLE::UntilAnswered;
    bool withMsgId = true;  // however often it arrives, the server executes it once
};

// The base of all families of commands, whose functions ask the game server with one struct and get another one back:
//
//     static void unlock(int slot, const std::string& name, Done<UserChestInfoModel> done) {
//         ChestHolder request;
//         request.holderId = slot;
//         ask<UserChestInfoModel>("304", name, request, done);
//     }
//
// On either side a text may take the struct's place: it is JSON as it stands. Callbacks may be empty. They run in a
// later step; not at all when the reply can't be read or the session ends before.
//
// Of two requests with one command and one name under way at once only the later one is answered. Batches and writes to
// the player's store are the exception.
class SocketSendMsgUtils_abstract {
public:
    // One function for both outcomes; a refusal comes with an empty reply.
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

    // For who wants to know why.
    template <class Reply, class Request>
    static void sendMsg(const std::string& cmd, const std::string& eventName, const Request& request,
                        OnModel<Reply> onModel, OnError onError, SendFlags flags = {}) {
        const auto onData = [onModel](const std::string& data) {
            const Reply reply = fromData<Reply>(data);
            if (onModel) onModel(reply);
        };
        sendMsg_raw_withDataString(cmd, eventName, toData(request), onData, std::move(onError), flags);
    }

    // Data that is JSON already, and the reply's data as they came.
    static void sendMsg_raw_withDataString(const std::string& cmd, const std::string& eventName,
                                           const std::string& data, OnModel<std::string> onData, OnError onError,
                                           SendFlags flags = {}) {
        sendMsg_raw(cmd, eventName, getEnvelope(cmd, eventName, data), std::move(onData), std::move(onError), flags);
    }
    // With an envelope of the caller's own, which names the same command and event.
    static void sendMsg_raw(const std::string& cmd, const std::string& eventName, const std::string& envelope,
                            OnModel<std::string> onData, OnError onError, SendFlags flags = {});
    static std::string getEnvelope(const std::string& cmd, const std::string& eventName, const std::string& data);

protected:
    // For who only wants to know whether there was an answer,
    template <class Reply> static Done<Reply> onlyOutcome(std::function<void(bool)> done) {
        if (!done) return nullptr;
        return [done](bool succeeded, const Reply&) { done(succeeded); };
    }
    // or whether it was a yes.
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
