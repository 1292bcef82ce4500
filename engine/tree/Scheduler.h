#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Ref.h"

class Node;

// Runs per-step updates, timers with keys, and functions posted by any thread.
class Scheduler {
public:
    using Tick = std::function<void(float seconds)>;
    static constexpr int forever = -1;

    static Scheduler& In();

    // Thread-safe. Runs the function once at the start of a later step, in the order of posting.
    void performOnMainThread(std::function<void()> function);

    // First run after `delay`, by default one interval; then once per interval, `repeats` more times. Replaces a timer
    // of the same target and key.
    void schedule(Tick tick, const void* target, const std::string& key, float interval, int repeats = forever,
                  float delay = 0, bool paused = false);
    void scheduleOnce(Tick tick, const void* target, const std::string& key, float delay) {
        schedule(std::move(tick), target, key, delay, 0);
    }
    void unschedule(const void* target, const std::string& key);
    void unscheduleAll(const void* target);
    bool isScheduled(const void* target, const std::string& key) const;
    void pauseTarget(const void* target) { setPaused(target, true); }
    void resumeTarget(const void* target) { setPaused(target, false); }

    // For nodes: their timers and updates pause while the node is paused or outside the running scene.
    void scheduleNode(Node& node, Tick tick, const std::string& key, float interval, int repeats);
    void scheduleUpdate(Node& node);
    void unscheduleUpdate(Node& node);

    // The phases of a step.
    void runPosted();
    void tick(float seconds);

private:
    struct Timer {
        Tick tick;
        const void* target;
        Node* node;  // the target if it is a node, else null
        std::string key;
        double interval;
        double wait;         // seconds from the last call to the next one
        double elapsed = 0;  // since the last call, in seconds
        int left;            // runs after the next one, or `forever`
        bool paused, hasEnded = false;
    };
    struct Update {
        Node* node;  // null once unscheduled
    };

    void add(Timer timer);
    void end(Timer& timer);
    void setPaused(const void* target, bool paused);
    Timer* find(const void* target, const std::string& key) const;
    void runUpdates(float seconds);
    void runTimers(float seconds);
    void removeEnded();

    std::mutex mutex;
    std::vector<std::function<void()>> posted;
    std::vector<Update> updates;
    std::unordered_map<const Node*, size_t> updateIndices;
    std::vector<std::shared_ptr<Timer>> timers;                                           // in the order of scheduling
    std::unordered_map<const void*, std::vector<std::shared_ptr<Timer>>> timersByTarget;  // those still to run
    bool hasEndedTimers = false;
};
