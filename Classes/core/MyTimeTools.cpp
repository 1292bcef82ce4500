/*
 * Schedules timers with the Director as their common target, so the key alone tells them apart.
 */
#include "core/MyTimeTools.h"

#include "engine/loop/Director.h"
#include "engine/tree/Scheduler.h"

void MyTimeTools::scheduleOnce(float delay, const std::string& key, const std::function<void(float)>& callback) {
    Scheduler::In().scheduleOnce(callback, &Director::In(), key, delay);
}

void MyTimeTools::unschedule(const std::string& key) { Scheduler::In().unschedule(&Director::In(), key); }
