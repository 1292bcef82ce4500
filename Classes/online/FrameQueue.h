#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "NetSystem/NetModels/MatchFrames.h"

// The server's frames of a running match, in their order. Missing ones are asked for, once.
class FrameQueue {
public:
    std::function<void(int firstMissing)> askFor;

    void add(const S2CCmdData& frame);
    void addHistory(const S2CHistoryRoot& history);
    // Whoever was asked will not answer: the connection is a new one.
    void forgetRequest() { isAsking = false; }
    // Of no use any more, though others may still come.
    void clear() { frames.clear(); }
    // Another match, which counts from 1.
    void startAgain();

    // The next one, if it has come.
    std::optional<S2CCmdData> take();
    int size() const { return int(frames.size()); }

private:
    std::deque<S2CCmdData> frames;
    int64_t last = 0;
    bool isAsking = false;
};
