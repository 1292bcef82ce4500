#pragma once

class Sprite;

// The small picture of a reward, by its resource id.
class ItemIcon2023Help {
public:
    // What has no picture leaves the sprite as it is. Behind equipment a second sprite can show its quality.
    static void setIcon(int rid, Sprite& icon, Sprite* frame = nullptr);
};
