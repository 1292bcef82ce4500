#pragma once

#include <string>

#include "engine/loop/Director.h"
#include "engine/loop/Events.h"

// A dialog that dispatches an event when it is destroyed, not just closed:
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
