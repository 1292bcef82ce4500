/*
 * Wraps each touch in a list of one for the plural callbacks, so two fingers make two calls.
 */
#include "dormant/widgets/MultiTouchLayer.h"

void MultiTouchLayer::setTouchesEnabled(bool on) {
    if (!on) return setTouchEnabled(false);
    // Keeps the current listener, so switching on twice doesn't report touches twice.
    if (touchListener) return;
    touchListener = Listener::create();
    touchListener->onTouchBegan = [this](Touch& touch) {
        onTouchesBegan({&touch});
        return true;
    };
    touchListener->onTouchMoved = [this](Touch& touch) { onTouchesMoved({&touch}); };
    touchListener->onTouchEnded = [this](Touch& touch) { onTouchesEnded({&touch}); };
    touchListener->onTouchCancelled = [this](Touch& touch) { onTouchesCancelled({&touch}); };
    addListener(touchListener);
}
