#pragma once

#include <functional>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/tree/Action.h"

class Picture;

// Factories for actions, to be combined:
//   node->runAction(act::sequence({act::fadeIn(0.2f), act::delay(1), act::removeSelf()}));
namespace act {

using ActionPtr = RefPtr<Action>;

ActionPtr sequence(std::vector<ActionPtr> parts);
ActionPtr together(std::vector<ActionPtr> parts);
ActionPtr repeat(Action* action, int times);
ActionPtr repeatForever(Action* action);

ActionPtr call(std::function<void()> function);
ActionPtr callWithNode(std::function<void(Node&)> function);
ActionPtr removeSelf();
ActionPtr show();
ActionPtr hide();

ActionPtr delay(float seconds);
ActionPtr moveTo(float seconds, Vec2 position);
ActionPtr moveBy(float seconds, Vec2 offset);
ActionPtr scaleTo(float seconds, float factor);
ActionPtr scaleTo(float seconds, float x, float y);
// Rotates from the current angle modulo 360; doesn't choose the shorter way.
ActionPtr rotateTo(float seconds, float degrees);
ActionPtr rotateBy(float seconds, float degrees);
ActionPtr fadeIn(float seconds);
ActionPtr fadeOut(float seconds);
ActionPtr fadeTo(float seconds, uint8_t opacity);
ActionPtr jumpTo(float seconds, Vec2 position, float height, int jumps = 1);
ActionPtr jumpBy(float seconds, Vec2 offset, float height, int jumps = 1);
ActionPtr bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end);
ActionPtr blink(float seconds, int times);
// Calls `change` with interpolated values.
ActionPtr tween(float seconds, float from, float to, std::function<void(float)> change);
// Frame animation of a sprite; the last picture stays.
ActionPtr animate(std::vector<RefPtr<Picture>> pictures, float secondsEach);

// Easing, for single actions with a duration, not for combinations such as sequences.
ActionPtr easeSineIn(Action* action);
ActionPtr easeSineOut(Action* action);
ActionPtr easeSineInOut(Action* action);
ActionPtr easeQuarticOut(Action* action);
ActionPtr easeBounceOut(Action* action);

}  // namespace act
