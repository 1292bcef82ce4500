#pragma once

#include "ui/base/LoadEffect.h"

namespace ui {
class Text;
}

// Hangs over the server's head, counts his last seconds down, and serves for him when they are over,
// until it is cleared. Whoever hides it sees these seconds all the same.
class ServeHint : public LoadEffect {
public:
    static RefPtr<ServeHint> create() { return make<ServeHint>(); }
    bool init() override;

    // Starts anew when it counts already.
    void start(std::function<void()> whenOver);
    void clear();
    void update(float seconds) override;

private:
    void tick();

    RefPtr<ui::Text> text;
    int secondsLeft = 0;
    std::function<void()> serve;
};
