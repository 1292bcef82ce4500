#pragma once

#include <vector>

#include "ui/base/BaseLayer.h"

// A layer with multi-touch callbacks, which can also stop listening to the keyboard.
class MultiTouchLayer : public BaseLayer {
public:
    // Replaces setTouchEnabled(). Switch one of them off before using the other.
    void setTouchesEnabled(bool on);
    void removeKeyboardEventListener() { removeListener(std::exchange(keyboardListener, nullptr)); }

protected:
    using Touches = std::vector<Touch*>;
    virtual void onTouchesBegan(const Touches&) {}
    virtual void onTouchesMoved(const Touches&) {}
    virtual void onTouchesEnded(const Touches&) {}
    virtual void onTouchesCancelled(const Touches&) {}
};
