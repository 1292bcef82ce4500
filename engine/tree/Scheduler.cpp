#include "engine/tree/Scheduler.h"

#include <algorithm>

#include "engine/tree/Node.h"

Scheduler& Scheduler::In() {
    static Scheduler& scheduler = *new Scheduler;  // never destroyed: destructors at exit still use it
    return scheduler;
}

// ---- Functions from other threads

void Scheduler::performOnMainThread(std::function<void()> function) {
    const std::lock_guard lock(mutex);
    posted.push_back(std::move(function));
}

void Scheduler::runPosted() {
    std::vector<std::function<void()>> now;
    {
        const std::lock_guard lock(mutex);
        now.swap(posted);
    }
    for (const auto& function : now) function();
}

// ---- Updates and timers. Both lists only grow while they are iterated; ended entries are erased afterwards.

void Scheduler::scheduleUpdate(Node& node) {
    if (updateIndices.try_emplace(&node, updates.size()).second) updates.push_back({&node});
}

void Scheduler::unscheduleUpdate(Node& node) {
    const auto found = updateIndices.find(&node);
    if (found == updateIndices.end()) return;
    updates[found->second].node = nullptr;
    updateIndices.erase(found);
}

void Scheduler::schedule(Tick tick, const void* target, const std::string& key, float interval, int repeats,
                         float delay, bool paused) {
    add({std::move(tick), target, nullptr, key, interval, delay > 0 ? delay : interval, 0, repeats, paused});
}

void Scheduler::scheduleNode(Node& node, Tick tick, const std::string& key, float interval, int repeats) {
    add({std::move(tick), &node, &node, key, interval, interval, 0, repeats, false});
}

void Scheduler::add(Timer timer) {
    unschedule(timer.target, timer.key);
    timers.push_back(std::make_shared<Timer>(std::move(timer)));
    timersByTarget[timers.back()->target].push_back(timers.back());
}

Scheduler::Timer* Scheduler::find(const void* target, const std::string& key) const {
    const auto all = timersByTarget.find(target);
    if (all == timersByTarget.end()) return nullptr;
    const auto timer = std::ranges::find(all->second, key, &Timer::key);
    return timer == all->second.end() ? nullptr : timer->get();
}

void Scheduler::end(Timer& timer) {
    timer.hasEnded = hasEndedTimers = true;
    const auto all = timersByTarget.find(timer.target);
    std::erase_if(all->second, [&](const auto& each) { return each.get() == &timer; });
    if (all->second.empty()) timersByTarget.erase(all);
}

void Scheduler::unschedule(const void* target, const std::string& key) {
    if (Timer* timer = find(target, key)) end(*timer);
}

void Scheduler::unscheduleAll(const void* target) {
    const auto all = timersByTarget.extract(target);
    if (!all) return;
    hasEndedTimers = true;
    for (const auto& timer : all.mapped()) timer->hasEnded = true;
}

bool Scheduler::isScheduled(const void* target, const std::string& key) const { return find(target, key); }

void Scheduler::setPaused(const void* target, bool paused) {
    const auto all = timersByTarget.find(target);
    if (all == timersByTarget.end()) return;
    for (const auto& timer : all->second) timer->paused = paused;
}

void Scheduler::tick(float seconds) {
    runUpdates(seconds);
    runTimers(seconds);
}

void Scheduler::runUpdates(float seconds) {
    for (size_t i = 0, count = updates.size(); i < count; ++i) {
        const RefPtr<Node> node = updates[i].node;
        if (node && node->isActive()) node->update(seconds);
    }
    if (updates.size() == updateIndices.size()) return;
    std::erase_if(updates, [](const Update& update) { return !update.node; });
    for (size_t i = 0; i < updates.size(); ++i) updateIndices[updates[i].node] = i;
}

void Scheduler::runTimers(float seconds) {
    for (size_t i = 0, count = timers.size(); i < count; ++i) {
        const std::shared_ptr<Timer> timer = timers[i];
        if (timer->hasEnded || timer->paused || (timer->node && !timer->node->isActive())) continue;
        timer->elapsed += seconds;
        // The tolerance, a thousandth of a step, only absorbs rounding errors.
        const double late = timer->elapsed - timer->wait;
        if (late < -seconds / 1000) continue;

        // A late call shortens the wait for the next one, so that timers don't drift. There is one call per step at
        // most: a delay beyond one interval is dropped.
        timer->wait = timer->interval - std::min(late, timer->interval);
        const float passed = float(std::exchange(timer->elapsed, 0));
        // The last call ends the timer first, since its function may reuse the key.
        if (timer->left == 0) end(*timer);
        if (timer->left > 0) --timer->left;
        const RefPtr<Node> kept = timer->node;
        timer->tick(passed);
    }
    if (hasEndedTimers) removeEnded();
}

// Destroying a timer's function may schedule new timers, so the list is consistent before that happens.
void Scheduler::removeEnded() {
    hasEndedTimers = false;
    const auto ended =
        std::stable_partition(timers.begin(), timers.end(), [](const auto& timer) { return !timer->hasEnded; });
    const std::vector gone(std::make_move_iterator(ended), std::make_move_iterator(timers.end()));
    timers.erase(ended, timers.end());
}
