#pragma once

#include <algorithm>
#include <vector>

// Timers of a match, counted in its frames. They call member functions of their owner instead of closures, so that the
// state of a match can be copied, compared and restored.
template <class Owner> class FrameActCenter {
public:
    // Calls `act` when this many runs have passed: with 0 in the next run().
    template <class T> void pushFrameAct(int frames, void (T::*act)()) {
        acts.push_back({static_cast<Act>(act), frames});
    }
    template <class T> void removeActFrom(void (T::*act)()) {
        std::erase_if(acts, [act](const FrameAct& waiting) { return waiting.act == static_cast<Act>(act); });
    }
    void clear() { acts.clear(); }

    // Call it once a frame. An act may push and remove others.
    void run(Owner& owner) {
        for (FrameAct& act : acts) --act.framesLeft;
        const auto isDue = [](const FrameAct& act) { return act.framesLeft < 0; };
        for (auto due = std::ranges::find_if(acts, isDue); due != acts.end(); due = std::ranges::find_if(acts, isDue)) {
            const Act act = due->act;
            acts.erase(due);
            (owner.*act)();
        }
    }

    bool operator==(const FrameActCenter&) const = default;

private:
    using Act = void (Owner::*)();
    struct FrameAct {
        Act act;
        int framesLeft;
        bool operator==(const FrameAct&) const = default;
    };
    std::vector<FrameAct> acts;
};
