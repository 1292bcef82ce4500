#pragma once

#include <functional>
#include <string>
#include <vector>

class Node;

// Delayed steps of a match, counted in its frames and not in seconds. Copies carry their steps along: an online match
// keeps some to go back to.
//
// A step may outlive whoever pushed it: what it touches it holds weakly.
class FrameActCenter {
public:
    using Callback = std::function<void()>;

    static FrameActCenter& In();

    // The node and the name are only there to find the step again.
    void pushFrameAct(const Node* node, int frames, Callback callback, std::string name);
    // One frame goes by. What a step pushes waits for the next one at least.
    void run();
    // They go at the end of the next run(), in which they may still fire.
    void removeActFrom(const Node* node, const std::string& name);
    void removeActFrom(const Node* node);
    // All at once, except for what has been pushed by a step that runs right now.
    void clear();

private:
    struct Key {
        const Node* node;
        std::string name;
        bool operator==(const Key&) const = default;
    };
    struct FrameAct {
        Key key;
        int frames;
        Callback callback;
        int count = 0;
        bool dropped = false;
    };

    std::vector<FrameAct> active, pending;
    std::vector<Key> removals;  // one for each step that is to go
    bool running = false;
};
