/*
 * Lets frames in only in unbroken order of their ids, so that take() needs no check. A gap leads
 * to one request, answered through addHistory().
 */
#include "online/FrameQueue.h"

#include <utility>

void FrameQueue::add(const S2CCmdData& frame) {
    if (frame.frameId == lastFrameId + 1) {
        frames.push_back(frame);
        lastFrameId = frame.frameId;
    } else if (frame.frameId > lastFrameId && !std::exchange(isRequestPending, true)) {
        requestMissing(int(lastFrameId + 1));
    }
}

void FrameQueue::addHistory(const S2CHistoryRoot& history) {
    // Cleared even if the request failed, so the next gap can ask again.
    isRequestPending = false;
    if (history.code != 0) return;
    for (const S2CCmdData& frame : history.data.history) {
        if (frame.frameId == lastFrameId + 1) add(frame);
    }
}

void FrameQueue::reset() {
    frames.clear();
    lastFrameId = 0;
    isRequestPending = false;
}

std::optional<S2CCmdData> FrameQueue::take() {
    if (frames.empty()) return std::nullopt;
    S2CCmdData first = std::move(frames.front());
    frames.pop_front();
    return first;
}
