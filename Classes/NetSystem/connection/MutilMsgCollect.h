#pragma once

#include <functional>
#include <string>
#include <vector>

#include "NetSystem/connection/NetRequestAnim_singleton.h"

// One batch: requests that go out as one message and are answered by one, with the callbacks that wait for it.
class MutilMsgCollect {
public:
    using OnReply = std::function<void(const std::string& reply)>;
    using OnDone = std::function<void(bool succeeded)>;

    // ---- While it is open
    void startCollect(const std::string& more) { name += more, ++depth; }
    // True at the outermost end.
    bool endCollect(OnDone onDone);
    void makeMutilMsg(std::string envelope, const std::string& cmd, const std::string& eventName, OnReply callback,
                      RequestAnim anim);
    // Nothing of it goes out.
    void spoil() { spoilt = true; }

    // ---- When it is sent
    bool isSpoilt() const { return spoilt; }
    bool isEmpty() const { return elements.empty(); }
    bool isAwaited() const { return !completions.empty(); }
    const std::string& getName() const { return name; }
    std::string getEnvelope() const;

    // ---- When it is over
    // Answers each request, then whoever waits for the whole.
    void answer(const std::string& reply);
    void refuse();
    void complete(const std::function<bool()>& hasSucceeded);

private:
    struct Element {
        std::string cmd, eventName;  // as the reply will name them
        OnReply callback;
        RequestAnim anim;
    };
    void refuseElements();

    std::string name;
    int depth = 0;
    bool spoilt = false;
    std::string data;  // the envelopes
    std::vector<Element> elements;
    std::vector<OnDone> completions;
};
