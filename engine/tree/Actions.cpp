/*
 * Implements the actions that the factories at the end hand out. Composite actions drive their
 * parts themselves through startWithTarget(), advance() and stop(), without registering them with
 * Actions; whether a part has a target tells if it is running. Time left over by one part goes to
 * the next, so a chain doesn't drift against the clock. Actions with a duration turn the share
 * that has passed into a property value, a callback or a visibility.
 */
#include "engine/tree/Actions.h"

#include <algorithm>
#include <cmath>

#include "engine/tree/Ease.h"
#include "engine/tree/Node.h"
#include "engine/tree/Sprite.h"
#include "kit/Log.h"

namespace {

using act::ActionPtr;

ActionPtr copyOf(const ActionPtr& action) { return action->clone(); }

// ---- Composite actions. One that was stopped by a callback inside it has no target any more.

class CompositeAction : public Action {
public:
    bool init(std::vector<ActionPtr> all) {
        parts = std::move(all);
        // Drops null parts, among them the copies of actions that can't be cloned, so the loops
        // below needn't check for them.
        std::erase(parts, nullptr);
        return true;
    }

protected:
    std::vector<ActionPtr> copies() const {
        std::vector<ActionPtr> all;
        std::ranges::transform(parts, std::back_inserter(all), copyOf);
        return all;
    }

    std::vector<ActionPtr> parts;
};

class Sequence : public CompositeAction {
public:
    void startWithTarget(Node* node) override {
        Action::startWithTarget(node);
        current = 0;
    }

    float advance(float seconds) override {
        // Several parts may finish in one step: given 0.5 seconds, a part that needs 0.2 more
        // returns 0.3, which the next part gets. Parts that take no time, such as calls, all run
        // in the same step, up to the first one that is still running.
        for (; getTarget() && current < parts.size(); ++current) {
            Action& part = *parts[current];
            if (!part.getTarget()) part.startWithTarget(getTarget());
            seconds = part.advance(seconds);
            // If a callback has stopped the sequence, stop() has already stopped this part too, so
            // going on would stop it twice.
            if (seconds == running || !getTarget()) return running;
            part.stop();
        }
        return seconds;
    }

    void stop() override {
        // Parts before `current` have been stopped by advance(); after the last one, `current`
        // equals the size and there is nothing left to stop.
        if (current < parts.size() && parts[current]->getTarget()) parts[current]->stop();
        Action::stop();
    }

    ActionPtr clone() const override { return act::sequence(copies()); }

private:
    size_t current = 0;
};

class Together : public CompositeAction {
public:
    void startWithTarget(Node* node) override {
        Action::startWithTarget(node);
        for (const ActionPtr& part : parts) part->startWithTarget(node);
    }

    // It lasts as long as its longest part.
    float advance(float seconds) override {
        float left = seconds;
        for (const ActionPtr& part : parts) {
            // Has ended in an earlier step.
            if (!part->getTarget()) continue;
            const float over = part->advance(seconds);
            if (!getTarget()) return running;
            if (over != running) part->stop();
            // `running` is -1, less than any time left over, so a single running part makes the
            // whole result `running`. Otherwise the smallest rest counts, which is that of the
            // longest part: 0.3 and 0.1 give 0.1.
            left = std::min(left, over);
        }
        return left;
    }

    void stop() override {
        for (const ActionPtr& part : parts) {
            if (part->getTarget()) part->stop();
        }
        Action::stop();
    }

    ActionPtr clone() const override { return act::together(copies()); }
};

class Repeat : public Action {
public:
    static constexpr int forever = -1;

    bool init(Action* action, int count) {
        part = action;
        times = count;
        // Fails without a part, so the other methods use it unchecked.
        return part;
    }

    void startWithTarget(Node* node) override {
        Action::startWithTarget(node);
        left = times;
    }

    float advance(float seconds) override {
        // With 0 rounds, the whole step is returned at once. `forever` is never counted down, so
        // it doesn't reach 0.
        while (left != 0) {
            // Each round starts the part anew, which reads its start values again: a repeated
            // moveBy() goes on from where the last round ended.
            if (!part->getTarget()) part->startWithTarget(getTarget());
            // Tells whether the round took any time. A part of 0.2 seconds repeated forever in a
            // step of 0.5 leaves 0.3, then 0.1, and is still running in the third round.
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
        // After a round without duration, the part waits for the next step without a target.
        if (part->getTarget()) part->stop();
        Action::stop();
    }

    ActionPtr clone() const override { return make<Repeat>(copyOf(part), times); }

private:
    ActionPtr part;
    int times = 0, left = 0;
};

class Eased : public IntervalAction {
public:
    bool init(IntervalAction* action, ease::Curve easing) {
        part = action;
        curve = easing;
        // Takes over the duration once; only the part's update() is used from then on, not its
        // advance(), so its own clock stands still.
        return initWithDuration(part->getDuration());
    }

    void startWithTarget(Node* node) override {
        IntervalAction::startWithTarget(node);
        part->startWithTarget(node);
    }
    // The curve is left out at the end, so the part gets exactly 1 even if rounding, or a curve
    // like ease::step, gives something else there.
    void update(float share) override { part->update(share < 1 ? curve(share) : 1); }
    void stop() override {
        part->stop();
        IntervalAction::stop();
    }
    ActionPtr clone() const override {
        const ActionPtr copy = part->clone();
        // The cast relies on clone() of an action with a duration returning one as well, which
        // holds for the classes here.
        return copy ? make<Eased>(static_cast<IntervalAction*>(copy.get()), curve) : nullptr;
    }

private:
    RefPtr<IntervalAction> part;
    ease::Curve curve = ease::linear;
};

// Returns any other action as it is, without easing, so the caller can still run it.
ActionPtr eased(Action* action, ease::Curve curve) {
    if (auto* part = dynamic_cast<IntervalAction*>(action)) return make<Eased>(part, curve);
    Log::error("only an action with a duration can be eased");
    return action;
}

// ---- Actions that do something to their node

class Call : public Action {
public:
    bool init(std::function<void(Node&)> newFunction) {
        function = std::move(newFunction);
        return true;
    }
    float advance(float seconds) override {
        if (function) function(*getTarget());
        // Takes no time: the whole step is passed on.
        return seconds;
    }
    ActionPtr clone() const override { return make<Call>(function); }

private:
    std::function<void(Node&)> function;
};

// Calls a function in every step.
class Tween : public IntervalAction {
public:
    using Function = std::function<void(Node&, float share)>;

    bool init(float seconds, Function newFunction) {
        function = std::move(newFunction);
        return initWithDuration(seconds);
    }
    void update(float share) override {
        // Without a function it just lets time pass, which is how delay() works.
        if (function) function(*getTarget(), share);
    }
    ActionPtr clone() const override { return make<Tween>(getDuration(), function); }

private:
    Function function;
};

// An animatable property of a node. Single values use x.
struct Property {
    // Plain function pointers, which lambdas without captures convert to. Both work on a Vec2, so
    // one Change class serves all properties.
    Vec2 (*read)(const Node&);
    void (*write)(Node&, Vec2);
};

constexpr Property positionProperty{[](const Node& n) { return n.getPosition(); },
                                    [](Node& n, Vec2 v) { n.setPosition(v); }};
constexpr Property scaleProperty{[](const Node& n) {
                                     return Vec2{n.getScaleX(), n.getScaleY()};
                                 },
                                 [](Node& n, Vec2 v) { n.setScale(v.x, v.y); }};
constexpr Property rotationProperty{[](const Node& n) {
                                        // fmod keeps the sign: 725 becomes 5, and -450 becomes
                                        // -90.
                                        return Vec2{std::fmod(n.getRotation(), 360.0f), 0};
                                    },
                                    [](Node& n, Vec2 v) { n.setRotation(v.x); }};
// Calculates in float, and clamps and rounds only when writing, so a path that leaves 0 to 255
// can't wrap around in the uint8_t. A quarter of the way from 255 to 0 is 191.25, written as 191.
constexpr Property opacityProperty{
    [](const Node& n) {
        return Vec2{float(n.getOpacity()), 0};
    },
    [](Node& n, Vec2 v) { n.setOpacity(uint8_t(std::lround(std::clamp(v.x, 0.0f, 255.0f)))); }};

// Animates a property, starting from its current value.
class Change : public IntervalAction {
public:
    using Path = std::function<Vec2(Vec2 from, float share)>;

    bool init(float seconds, const Property& newProperty, Path newPath) {
        // Only the address is kept, so the property must outlive the action, as the constants
        // above do.
        property = &newProperty;
        path = std::move(newPath);
        return initWithDuration(seconds);
    }
    void startWithTarget(Node* node) override {
        IntervalAction::startWithTarget(node);
        // Read at the first step rather than at creation, so in a sequence it sees what earlier
        // parts have done.
        from = property->read(*node);
    }
    // Always calculated from the start value, so rounding errors don't add up over the steps. It
    // also overwrites what other actions have written to the same property before it in this step.
    void update(float share) override { property->write(*getTarget(), path(from, share)); }
    ActionPtr clone() const override { return make<Change>(getDuration(), *property, path); }

private:
    const Property* property = nullptr;
    Path path;
    Vec2 from;
};

// As a weighted sum, it gives exactly `to` at a share of 1.
Vec2 mix(Vec2 from, Vec2 to, float share) { return from * (1 - share) + to * share; }

Change::Path to(Vec2 goal) {
    return [=](Vec2 from, float share) { return mix(from, goal, share); };
}

Change::Path by(Vec2 offset) {
    return [=](Vec2 from, float share) { return from + offset * share; };
}

Change::Path jumping(Change::Path path, float height, int jumps) {
    return [=](Vec2 from, float share) {
        // The share within the current jump. The parabola 4t(1 - t) is 0 at both ends and 1 in the
        // middle: with two jumps, a share of 0.25 gives t = 0.5 and the full height, while 0.5
        // gives t = 0, back on the path. A share of 1 also gives 0, so the last jump lands at the
        // path's end.
        const float t = std::fmod(share * float(jumps), 1.0f);
        return path(from, share) + Vec2{0, height * 4 * t * (1 - t)};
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
    // Each round is hidden in its first half and visible in its second. At a share of 1, fmod
    // gives 0, so the node is hidden until stop() restores it.
    void update(float share) override { getTarget()->setVisible(std::fmod(share * float(times), 1.0f) >= 0.5f); }
    void stop() override {
        // Must come before the base class clears the target.
        getTarget()->setVisible(wasVisible);
        IntervalAction::stop();
    }
    ActionPtr clone() const override { return make<Blink>(getDuration(), times); }

private:
    int times = 0;
    bool wasVisible = true;
};

}  // namespace

namespace act {

ActionPtr sequence(std::vector<ActionPtr> parts) { return make<Sequence>(std::move(parts)); }
ActionPtr together(std::vector<ActionPtr> parts) { return make<Together>(std::move(parts)); }
// A negative count becomes 0, since -1 would mean forever.
ActionPtr repeat(Action* action, int times) { return make<Repeat>(action, std::max(times, 0)); }
ActionPtr repeatForever(Action* action) { return make<Repeat>(action, Repeat::forever); }

ActionPtr call(std::function<void()> function) {
    return callWithNode([function = std::move(function)](Node&) {
        // Checked here because the lambda around it is never empty, so the check in Call can't
        // notice.
        if (function) function();
    });
}
ActionPtr callWithNode(std::function<void(Node&)> function) { return make<Call>(std::move(function)); }
ActionPtr removeSelf() {
    return callWithNode([](Node& node) { node.removeFromParent(); });
}
ActionPtr show() {
    return callWithNode([](Node& node) { node.setVisible(true); });
}
ActionPtr hide() {
    return callWithNode([](Node& node) { node.setVisible(false); });
}

ActionPtr delay(float seconds) { return make<Tween>(seconds, nullptr); }
ActionPtr moveTo(float seconds, Vec2 position) { return make<Change>(seconds, positionProperty, to(position)); }
ActionPtr moveBy(float seconds, Vec2 offset) { return make<Change>(seconds, positionProperty, by(offset)); }
ActionPtr scaleTo(float seconds, float factor) { return scaleTo(seconds, factor, factor); }
ActionPtr scaleTo(float seconds, float x, float y) { return make<Change>(seconds, scaleProperty, to({x, y})); }
ActionPtr rotateTo(float seconds, float degrees) { return make<Change>(seconds, rotationProperty, to({degrees, 0})); }
ActionPtr rotateBy(float seconds, float degrees) { return make<Change>(seconds, rotationProperty, by({degrees, 0})); }
ActionPtr fadeIn(float seconds) { return fadeTo(seconds, 255); }
ActionPtr fadeOut(float seconds) { return fadeTo(seconds, 0); }
ActionPtr fadeTo(float seconds, uint8_t alpha) { return make<Change>(seconds, opacityProperty, to({float(alpha), 0})); }
ActionPtr jumpTo(float seconds, Vec2 position, float height, int jumps) {
    return make<Change>(seconds, positionProperty, jumping(to(position), height, jumps));
}
ActionPtr jumpBy(float seconds, Vec2 offset, float height, int jumps) {
    return make<Change>(seconds, positionProperty, jumping(by(offset), height, jumps));
}
ActionPtr bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return make<Change>(seconds, positionProperty, [=](Vec2 from, float t) {
        // Cubic Bézier curve from the start position, with both control points and the end as
        // positions, not offsets. Halfway, the weights are 1/8, 3/8, 3/8 and 1/8.
        const float s = 1 - t;
        return from * (s * s * s) + control1 * (3 * s * s * t) + control2 * (3 * s * t * t) + end * (t * t * t);
    });
}
ActionPtr blink(float seconds, int times) { return make<Blink>(seconds, times); }
ActionPtr tween(float seconds, float from, float to, std::function<void(float)> change) {
    return make<Tween>(seconds, [=](Node&, float t) { change(from * (1 - t) + to * t); });
}
ActionPtr animate(std::vector<RefPtr<Picture>> pictures, float secondsEach) {
    std::erase(pictures, nullptr);
    // Counted before the call below, because its arguments may be evaluated in any order and one
    // of them moves the vector away.
    const size_t count = pictures.size();
    return make<Tween>(float(count) * secondsEach, [pictures = std::move(pictures)](Node& node, float share) {
        auto* sprite = dynamic_cast<Sprite*>(&node);
        if (!sprite || pictures.empty()) return;
        // Of four pictures, a share of 0.5 shows index 2. A share of 1 would give index 4, so it
        // is limited to the last one.
        sprite->setPicture(pictures[std::min(size_t(share * float(pictures.size())), pictures.size() - 1)]);
    });
}

ActionPtr easeSineIn(Action* action) { return eased(action, ease::sineIn); }
ActionPtr easeSineOut(Action* action) { return eased(action, ease::sineOut); }
ActionPtr easeSineInOut(Action* action) { return eased(action, ease::sineInOut); }
ActionPtr easeQuarticOut(Action* action) { return eased(action, ease::quarticOut); }
ActionPtr easeBounceOut(Action* action) { return eased(action, ease::bounce); }

}  // namespace act
