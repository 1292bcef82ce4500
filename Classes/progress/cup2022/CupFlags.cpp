/*
 * Turns the progress text into a row of sprites, spaced 50 units apart in the parent's own
 * coordinates.
 */
#include "progress/cup2022/CupFlags.h"

#include "engine/tree/Sprite.h"
#include "progress/cup2022/Cup2022DataSingleton.h"

void addCupFlags(Node& parent, const std::string& progress, Vec2 first) {
    constexpr float distance = 50, scale = 0.8f;
    const float mirrored = parent.getScaleX() < 0 ? -1 : 1;  // keeps flags from being mirrored
    for (const std::string& picture : Cup2022DataSingleton::GetAllPassFlagIconByServer(progress)) {
        const RefPtr<Sprite> flag = Sprite::create(picture);
        flag->setScale(scale);
        // Must follow setScale, which sets both axes: under a mirrored parent, -0.8 cancels the
        // parent's negative sign.
        flag->setScaleX(scale * mirrored);
        flag->setPosition(first);
        parent.addChild(flag);
        first.x += distance;
    }
}
