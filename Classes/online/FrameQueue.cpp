#include "online/FrameQueue.h"

#include <utility>

void FrameQueue::add(const S2CCmdData& frame) {
    if (frame.frameId == last + 1) {
        frames.push_back(frame);
        last = frame.frameId;
    } else if (frame.frameId > last && !std::exchange(isAsking, true)) {
        requestMissing(int(last + 1));
    }
}

void FrameQueue::addHistory(const S2CHistoryRoot& history) {
    isAsking = false;
    if (history.code != 0) return;
    for (const S2CCmdData& frame : history.data.history) {
        if (frame.frameId == last + 1) add(frame);
    }
}

void FrameQueue::startAgain() {
    frames.clear();
    last = 0;
    isAsking = false;
}

std::optional<S2CCmdData> FrameQueue::take() {
    if (frames.empty()) return std::nullopt;
    S2CCmdData first = std::move(frames.front());
    frames.pop_front();
    return first;
}
