#include "engine/tree/Actions.h"

#include <algorithm>
#include <cmath>

#include "engine/tree/Ease.h"
#include "engine/tree/Node.h"
#include "engine/tree/Sprite.h"
#include "kit/Log.h"

namespace {

using act::Made;

Made copyOf(const Made& action) { return action->clone(); }

// ---- Composite actions. One that was stopped by a callback inside it has no target any more.

class Parts : public Action {
public:
    bool init(std::vector<Made> all) {
        parts = std::move(all);
        std::erase(parts, nullptr);
        return true;
    }

protected:
    std::vector<Made> copies() const {
        std::vector<Made> all;
        std::ranges::transform(parts, std::back_inserter(all), copyOf);
        return all;
    }

    std::vector<Made> parts;
};

class Sequence : public Parts {
public:
    void startWithTarget(Node* node) override {
        Action::startWithTarget(node);
        current = 0;
    }

    float advance(float seconds) override {
        for (; getTarget() && current < parts.size(); ++current) {
            Action& part = *parts[current];
            if (!part.getTarget()) part.startWithTarget(getTarget());
            seconds = part.advance(seconds);
            if (seconds == running || !getTarget()) return running;
            part.stop();
        }
        return seconds;
    }

    void stop() override {
        if (current < parts.size() && parts[current]->getTarget()) parts[current]->stop();
        Action::stop();
    }

    Made clone() const override { return act::sequence(copies()); }

private:
    size_t current = 0;
};

class Together : public Parts {
public:
    void startWithTarget(Node* node) override {
        Action::startWithTarget(node);
        for (const Made& part : parts) part->startWithTarget(node);
    }

    // It lasts as long as its longest part.
    float advance(float seconds) override {
        float left = seconds;
        for (const Made& part : parts) {
            if (!part->getTarget()) continue;
            const float over = part->advance(seconds);
            if (!getTarget()) return running;
            if (over != running) part->stop();
            left = std::min(left, over);
        }
        return left;
    }

    void stop() override {
        for (const Made& part : parts) {
            if (part->getTarget()) part->stop();
        }
        Action::stop();
    }

    Made clone() const override { return act::together(copies()); }
};

class Repeat : public Action {
public:
    static constexpr int forever = -1;

    bool init(Action* action, int count) {
        part = action;
        times = count;
        return part;
    }

    void startWithTarget(Node* node) override {
        Action::startWithTarget(node);
        left = times;
    }

    float advance(float seconds) override {
        while (left != 0) {
            if (!part->getTarget()) part->startWithTarget(getTarget());
            const float before = seconds;
            seconds = part->advance(seconds);
            if (seconds == running || !getTarget()) return running;
            part->stop();
            if (left != forever) {
                --left;
            } else if (seconds >= before) {
                return running;  // a round without duration: one per step, or the loop would never end
            }
        }
        return seconds;
    }

    void stop() override {
        if (part->getTarget()) part->stop();
        Action::stop();
    }

    Made clone() const override { return make<Repeat>(copyOf(part), times); }

private:
    Made part;
    int times = 0, left = 0;
};

class Eased : public IntervalAction {
public:
    bool init(IntervalAction* action, ease::Curve way) {
        part = action;
        curve = way;
        return initWithDuration(part->getDuration());
    }

    void startWithTarget(Node* node) override {
        IntervalAction::startWithTarget(node);
        part->startWithTarget(node);
    }
    void update(float share) override { part->update(share < 1 ? curve(share) : 1); }
    void stop() override {
        part->stop();
        IntervalAction::stop();
    }
    Made clone() const override {
        const Made copy = part->clone();
        return copy ? make<Eased>(static_cast<IntervalAction*>(copy.get()), curve) : nullptr;
    }

private:
    RefPtr<IntervalAction> part;
    ease::Curve curve = ease::linear;
};

Made eased(Action* action, ease::Curve curve) {
    if (auto* part = dynamic_cast<IntervalAction*>(action)) return make<Eased>(part, curve);
    Log::error("only an action with a duration can be eased");
    return action;
}

// ---- Actions that do something to their node

class Call : public Action {
public:
    bool init(std::function<void(Node&)> what) {
        function = std::move(what);
        return true;
    }
    float advance(float seconds) override {
        if (function) function(*getTarget());
        return seconds;
    }
    Made clone() const override { return make<Call>(function); }

private:
    std::function<void(Node&)> function;
};

// Calls a function in every step.
class During : public IntervalAction {
public:
    using Function = std::function<void(Node&, float share)>;

    bool init(float seconds, Function what) {
        function = std::move(what);
        return initWithDuration(seconds);
    }
    void update(float share) override {
        if (function) function(*getTarget(), share);
    }
    Made clone() const override { return make<During>(getDuration(), function); }

private:
    Function function;
};

// An animatable property of a node. Single values use x.
struct Property {
    Vec2 (*read)(const Node&);
    void (*write)(Node&, Vec2);
};

constexpr Property place{[](const Node& n) { return n.getPosition(); }, [](Node& n, Vec2 v) { n.setPosition(v); }};
constexpr Property scale{[](const Node& n) {
                             return Vec2{n.getScaleX(), n.getScaleY()};
                         },
                         [](Node& n, Vec2 v) { n.setScale(v.x, v.y); }};
constexpr Property rotation{[](const Node& n) {
                                return Vec2{std::fmod(n.getRotation(), 360.0f), 0};
                            },
                            [](Node& n, Vec2 v) { n.setRotation(v.x); }};
constexpr Property opacity{[](const Node& n) {
                               return Vec2{float(n.getOpacity()), 0};
                           },
                           [](Node& n, Vec2 v) { n.setOpacity(uint8_t(std::lround(std::clamp(v.x, 0.0f, 255.0f)))); }};

// Animates a property, starting from its current value.
class Change : public IntervalAction {
public:
    using Way = std::function<Vec2(Vec2 from, float share)>;

    bool init(float seconds, const Property& what, Way how) {
        property = &what;
        way = std::move(how);
        return initWithDuration(seconds);
    }
    void startWithTarget(Node* node) override {
        IntervalAction::startWithTarget(node);
        from = property->read(*node);
    }
    void update(float share) override { property->write(*getTarget(), way(from, share)); }
    Made clone() const override { return make<Change>(getDuration(), *property, way); }

private:
    const Property* property = nullptr;
    Way way;
    Vec2 from;
};

Vec2 mix(Vec2 from, Vec2 to, float share) { return from * (1 - share) + to * share; }

Change::Way to(Vec2 goal) {
    return [=](Vec2 from, float share) { return mix(from, goal, share); };
}

Change::Way by(Vec2 way) {
    return [=](Vec2 from, float share) { return from + way * share; };
}

Change::Way jumping(Change::Way way, float height, int jumps) {
    return [=](Vec2 from, float share) {
        const float t = std::fmod(share * float(jumps), 1.0f);
        return way(from, share) + Vec2{0, height * 4 * t * (1 - t)};
    };
}

// Restores the node's visibility at the end.
class Blink : public IntervalAction {
public:
    bool init(float seconds, int count) {
        times = count;
        return initWithDuration(seconds);
    }
    void startWithTarget(Node* node) override {
        IntervalAction::startWithTarget(node);
        wasVisible = node->isVisible();
    }
    void update(float share) override { getTarget()->setVisible(std::fmod(share * float(times), 1.0f) >= 0.5f); }
    void stop() override {
        getTarget()->setVisible(wasVisible);
        IntervalAction::stop();
    }
    Made clone() const override { return make<Blink>(getDuration(), times); }

private:
    int times = 0;
    bool wasVisible = true;
};

}  // namespace

namespace act {

Made sequence(std::vector<Made> parts) { return make<Sequence>(std::move(parts)); }
Made together(std::vector<Made> parts) { return make<Together>(std::move(parts)); }
Made repeat(Action* action, int times) { return make<Repeat>(action, std::max(times, 0)); }
Made repeatForever(Action* action) { return make<Repeat>(action, Repeat::forever); }

Made call(std::function<void()> function) {
    return callWithNode([function = std::move(function)](Node&) {
        if (function) function();
    });
}
Made callWithNode(std::function<void(Node&)> function) { return make<Call>(std::move(function)); }
Made removeSelf() {
    return callWithNode([](Node& node) { node.removeFromParent(); });
}
Made show() {
    return callWithNode([](Node& node) { node.setVisible(true); });
}
Made hide() {
    return callWithNode([](Node& node) { node.setVisible(false); });
}

Made delay(float seconds) { return make<During>(seconds, nullptr); }
Made moveTo(float seconds, Vec2 at) { return make<Change>(seconds, place, to(at)); }
Made moveBy(float seconds, Vec2 way) { return make<Change>(seconds, place, by(way)); }
Made scaleTo(float seconds, float both) { return scaleTo(seconds, both, both); }
Made scaleTo(float seconds, float x, float y) { return make<Change>(seconds, scale, to({x, y})); }
Made rotateTo(float seconds, float degrees) { return make<Change>(seconds, rotation, to({degrees, 0})); }
Made rotateBy(float seconds, float degrees) { return make<Change>(seconds, rotation, by({degrees, 0})); }
Made fadeIn(float seconds) { return fadeTo(seconds, 255); }
Made fadeOut(float seconds) { return fadeTo(seconds, 0); }
Made fadeTo(float seconds, uint8_t alpha) { return make<Change>(seconds, opacity, to({float(alpha), 0})); }
Made jumpTo(float seconds, Vec2 at, float height, int jumps) {
    return make<Change>(seconds, place, jumping(to(at), height, jumps));
}
Made jumpBy(float seconds, Vec2 way, float height, int jumps) {
    return make<Change>(seconds, place, jumping(by(way), height, jumps));
}
Made bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return make<Change>(seconds, place, [=](Vec2 from, float t) {
        const float s = 1 - t;
        return from * (s * s * s) + control1 * (3 * s * s * t) + control2 * (3 * s * t * t) + end * (t * t * t);
    });
}
Made blink(float seconds, int times) { return make<Blink>(seconds, times); }
Made tween(float seconds, float from, float to, std::function<void(float)> change) {
    return make<During>(seconds, [=](Node&, float t) { change(from * (1 - t) + to * t); });
}
Made animate(std::vector<RefPtr<Picture>> pictures, float secondsEach) {
    std::erase(pictures, nullptr);
    const size_t count = pictures.size();
    return make<During>(float(count) * secondsEach, [pictures = std::move(pictures)](Node& node, float share) {
        auto* sprite = dynamic_cast<Sprite*>(&node);
        if (!sprite || pictures.empty()) return;
        sprite->setPicture(pictures[std::min(size_t(share * float(pictures.size())), pictures.size() - 1)]);
    });
}

Made easeSineIn(Action* action) { return eased(action, ease::sineIn); }
Made easeSineOut(Action* action) { return eased(action, ease::sineOut); }
Made easeSineInOut(Action* action) { return eased(action, ease::sineInOut); }
Made easeQuarticOut(Action* action) { return eased(action, ease::quarticOut); }
Made easeBounceOut(Action* action) { return eased(action, ease::bounce); }

}  // namespace act
