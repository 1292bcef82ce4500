/*
 * Builds animations from numbered pictures; numbers without a picture are skipped, so a gap
 * shortens the animation.
 */
#include "simulation/avatar/Frames.h"

#include "engine/tree/Actions.h"

std::vector<RefPtr<Picture>> findFrames(const std::string& pattern, int first, int last) {
    // The pattern needs a four-character field like %04d, with the width as its third character: 7
    // becomes 0007, and a number longer than the width gets no zeros.
    const size_t gap = pattern.find('%');
    const size_t digits = size_t(pattern.at(gap + 2) - '0');
    std::vector<RefPtr<Picture>> frames;
    for (int i = first; i <= last; ++i) {
        const std::string number = std::to_string(i);
        const std::string zeros(digits - std::min(digits, number.size()), '0');
        if (RefPtr<Picture> frame = Picture::find(pattern.substr(0, gap) + zeros + number + pattern.substr(gap + 4))) {
            frames.push_back(std::move(frame));
        }
    }
    return frames;
}

RefPtr<Sprite> createLoop(const std::string& pattern, int last) {
    const RefPtr<Sprite> sprite = Sprite::create();
    const auto frames = findFrames(pattern, 0, last);
    // Without any frames the sprite is still returned, but blank and without an action.
    if (frames.empty()) return sprite;
    sprite->setPicture(frames.front().get());
    sprite->runAction(act::repeatForever(act::animate(frames, 1 / 30.0f)));
    return sprite;
}
