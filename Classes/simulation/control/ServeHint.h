#pragma once

#include <functional>

#include "engine/scene/Node.h"

namespace ui {
class Text;
}

// Hangs over the server's head, counts his last seconds down, and serves for him when they are over.
class ServeHint : public Node {
public:
    static RefPtr<ServeHint> create() { return make<ServeHint>(); }
    bool init() override;

    // Starts anew when it counts already.
    void start(std::function<void()> serve);
    void clear();

private:
    void tick();

    RefPtr<ui::Text> text;
    int secondsLeft = 0;
    std::function<void()> serve;
};
