#pragma once

#include <functional>
#include <string>
#include <vector>

#include "NetSystem/connection/NetRequestAnim_singleton.h"

// A batch: requests that are sent as one message, with the callbacks that wait for its reply.
class MutilMsgCollect {
public:
    using OnReply = std::function<void(const std::string& reply)>;
    using OnDone = std::function<void(bool succeeded)>;

    // ---- While it is open
    void startCollect(const std::string& namePart) { name += namePart, ++depth; }
    // True when the outermost of nested batches ends.
    bool endCollect(OnDone onDone);
    void makeMutilMsg(std::string envelope, const std::string& cmd, const std::string& eventName, OnReply callback,
                      RequestAnim anim);
    // The batch will be dropped instead of sent.
    void cancel() { cancelled = true; }

    // ---- When it is sent
    bool isCancelled() const { return cancelled; }
    bool isEmpty() const { return elements.empty(); }
    bool hasCompletions() const { return !completions.empty(); }
    const std::string& getName() const { return name; }
    std::string getEnvelope() const;

    // ---- When it is over
    // Runs the callbacks of the requests, then those of the whole batch.
    void dispatchReply(const std::string& reply);
    void fail();
    void complete(const std::function<bool()>& hasSucceeded);

private:
    struct Element {
        std::string cmd, eventName;  // as in the reply
        OnReply callback;
        RequestAnim anim;
    };
    void failRemaining();

    std::string name;
    int depth = 0;
    bool cancelled = false;
    std::string data;  // the envelopes, separated by commas
    std::vector<Element> elements;
    std::vector<OnDone> completions;
};
