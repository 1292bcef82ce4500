#pragma once

#include <algorithm>
#include <vector>

// Delayed steps of a match, counted in its frames and not in seconds. Each is an operation of its owner rather than a
// closure, so that a copy of them all means the same whenever it is put back.
template <class Owner> class FrameActCenter {
public:
    // Fires when so many runs have gone by, in the next one at the earliest.
    template <class T> void pushFrameAct(int frames, void (T::*act)()) {
        acts.push_back({static_cast<Act>(act), frames});
    }
    template <class T> void removeActFrom(void (T::*act)()) {
        std::erase_if(acts, [act](const FrameAct& waiting) { return waiting.act == static_cast<Act>(act); });
    }
    void clear() { acts.clear(); }

    // One frame goes by. A step may push others and take them away.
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
