#pragma once

#include <functional>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/tree/Action.h"

class Picture;

// Factories for actions, to be combined:
//   node->runAction(act::sequence({act::fadeIn(0.2f), act::delay(1), act::removeSelf()}));
namespace act {

using Made = RefPtr<Action>;

Made sequence(std::vector<Made> parts);
Made together(std::vector<Made> parts);
Made repeat(Action* action, int times);
Made repeatForever(Action* action);

Made call(std::function<void()> function);
Made callWithNode(std::function<void(Node&)> function);
Made removeSelf();
Made show();
Made hide();

Made delay(float seconds);
Made moveTo(float seconds, Vec2 at);
Made moveBy(float seconds, Vec2 way);
Made scaleTo(float seconds, float both);
Made scaleTo(float seconds, float x, float y);
// Rotates from the current angle modulo 360; doesn't choose the shorter way.
Made rotateTo(float seconds, float degrees);
Made rotateBy(float seconds, float degrees);
Made fadeIn(float seconds);
Made fadeOut(float seconds);
Made fadeTo(float seconds, uint8_t opacity);
Made jumpTo(float seconds, Vec2 at, float height, int jumps = 1);
Made jumpBy(float seconds, Vec2 way, float height, int jumps = 1);
Made bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end);
Made blink(float seconds, int times);
// Calls `change` with interpolated values.
Made tween(float seconds, float from, float to, std::function<void(float)> change);
// Frame animation of a sprite; the last picture stays.
Made animate(std::vector<RefPtr<Picture>> pictures, float secondsEach);

// Easing, for actions with a duration only.
Made easeSineIn(Action* action);
Made easeSineOut(Action* action);
Made easeSineInOut(Action* action);
Made easeQuarticOut(Action* action);
Made easeBounceOut(Action* action);

}  // namespace act
