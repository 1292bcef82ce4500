/*
 * Uses one listener that receives touches as a list together with their phase, and passes the list
 * to the handler for that phase. Switching on again keeps the listener that is set.
 */
#include "ui/base/BaseLayer.h"

void BaseLayer::setTouchesEnabled(bool on) {
    if (!on) return setTouchListener(nullptr);
    if (touchListener) return;
    const RefPtr<Listener> listener = Listener::create();
    listener->onTouches = [this](const std::vector<Touch*>& touches, TouchPhase phase) {
        switch (phase) {
            case TouchPhase::Began: return onTouchesBegan(touches);
            case TouchPhase::Moved: return onTouchesMoved(touches);
            case TouchPhase::Ended: return onTouchesEnded(touches);
            case TouchPhase::Cancelled: return onTouchesCancelled(touches);
        }
    };
    setTouchListener(listener);
}
