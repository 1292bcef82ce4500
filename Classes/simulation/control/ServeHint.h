#pragma once

#include "ui/base/LoadEffect.h"

namespace ui {
class Text;
}

// The hint over the player who serves, with a countdown. At its end it calls `onTimeout`, and again every second until
// it is cleared. The last seconds are shown even if the hint was hidden.
class ServeHint : public LoadEffect {
public:
    static RefPtr<ServeHint> create() { return make<ServeHint>(); }
    bool init() override;

    // Restarts a running countdown.
    void start(std::function<void()> onTimeout);
    void clear();
    void update(float seconds) override;

private:
    void tick();

    RefPtr<ui::Text> text;
    int secondsLeft = 0;
    std::function<void()> timeoutCallback;
};
