#pragma once

#include <random>
#include <vector>

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/tree/Node.h"

// Sends out small pictures that fly, turn and fade, as a ".plist" file of the package says. While it is hidden it sends
// none.
class ParticleEmitter : public Node {
public:
    // Null, with a log line, when there is no such file.
    static RefPtr<ParticleEmitter> create(const std::string& file) { return make<ParticleEmitter>(file); }
    bool init(const std::string& file);

    void setPicture(const std::string& name) override { setPicture(Picture::find(name)); }
    void setPicture(Picture* newPicture);
    void setLife(float seconds) { looks.life = {seconds, 0}; }
    // Particles move with the node, or stay where they left it; that is what they do at first.
    void setMovingWithNode(bool on) { isMovingWithNode = on; }

    void update(float seconds) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    // A value that differs from particle to particle.
    struct Around {
        float middle = 0, spread = 0;
    };
    struct Looks {
        Blend blend = Blend::Normal;
        float rate = 0;
        Around life, speed, angle, rotation, spin;
        Vec2 area, gravity;
        float startSize = 0, endSize = 0, sizeSpread = 0;
        float startAlpha = 1, endAlpha = 1;
        std::vector<Color3B> colours;
        bool isDyed = false;  // turns into the last colour
        Color3B endColour;
    };
    struct Particle {
        Vec2 home;  // where the node was in the world
        Vec2 start, speed;
        float age, life, size, rotation, spin;
        Color3B colour;
    };

    float roll(Around value);
    void send(Vec2 home, float age);

    Looks looks;
    RefPtr<Picture> picture;
    bool isMovingWithNode = false;

    std::vector<Particle> particles;
    float due = 0;  // how much of the next particle is ready
    size_t sent = 0;
    Vec2 lastHome;
    std::minstd_rand dice;
};
