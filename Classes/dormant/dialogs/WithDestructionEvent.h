#pragma once

#include <string>

#include "engine/loop/Director.h"
#include "engine/loop/Events.h"

// Adds an event to a dialog, dispatched when it is destroyed rather than when it closes:
//     make<WithDestructionEvent<PopUpLayerNew>>(title, message)
template <class T> class WithDestructionEvent : public T {
public:
    ~WithDestructionEvent() override {
        if (event.empty() || !Director::In().getRunningScene()) return;
        bool closed = false;
        Events::In().dispatch(event, &closed);
    }
    void setDeallocDiapatchEventName(std::string name) { event = std::move(name); }

private:
    std::string event;
};
