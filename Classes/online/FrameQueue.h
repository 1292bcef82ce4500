#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "NetSystem/NetModels/MatchFrames.h"

// Queue of the match server's frames, in order. Requests missing ones.
class FrameQueue {
public:
    std::function<void(int firstMissing)> requestMissing;

    void add(const S2CCmdData& frame);
    void addHistory(const S2CHistoryRoot& history);
    // Call it after a reconnect: a pending request won't be answered.
    void cancelRequest() { isRequestPending = false; }
    // Drops the queued frames. Later ones are still accepted.
    void clear() { frames.clear(); }
    // For another match, whose frames count from 1.
    void reset();

    // The next frame, if it has arrived.
    std::optional<S2CCmdData> take();
    int size() const { return int(frames.size()); }

private:
    std::deque<S2CCmdData> frames;
    int64_t lastFrameId = 0;
    bool isRequestPending = false;
};
