#pragma once

#include <vector>

#include "ui/base/BaseLayer.h"

// A layer that hears every finger in one function for each phase, and can turn away from the keys.
class ManyFingersLayer : public BaseLayer {
public:
    // In the place of setTouchEnabled(): what is on first stays until it is switched off.
    void setTouchesEnabled(bool on);
    void removeKeyboardEventListener() { removeListener(std::exchange(keyboardListener, nullptr)); }

protected:
    using Touches = std::vector<Touch*>;
    virtual void onTouchesBegan(const Touches&) {}
    virtual void onTouchesMoved(const Touches&) {}
    virtual void onTouchesEnded(const Touches&) {}
    virtual void onTouchesCancelled(const Touches&) {}
};
