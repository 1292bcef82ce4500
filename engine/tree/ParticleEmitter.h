#pragma once

#include <random>
#include <vector>

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/tree/Node.h"

// A particle system, configured by a ".plist" file of the package. While hidden, it emits nothing.
class ParticleEmitter : public Node {
public:
    // Null, with a line in the log, if the file is missing or invalid.
    static RefPtr<ParticleEmitter> create(const std::string& file) { return make<ParticleEmitter>(file); }
    bool init(const std::string& file);

    void setPicture(const std::string& name) override { setPicture(Picture::find(name)); }
    void setPicture(Picture* newPicture);
    void setLife(float seconds) { settings.life = {seconds, 0}; }
    // Whether particles move with the node or, by default, stay where they were emitted.
    void setMovingWithNode(bool on) { isMovingWithNode = on; }

    void update(float seconds) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    // A random value: `centre` plus or minus up to `spread`.
    struct RandomRange {
        float centre = 0, spread = 0;
    };
    struct Settings {  // in points, seconds and degrees
        Blend blend = Blend::Normal;
        float rate = 0;
        RandomRange life, speed, angle, rotation, spin;
        Vec2 area, gravity;
        float startSize = 0, endSize = 0, sizeSpread = 0;
        float startAlpha = 1, endAlpha = 1;
        std::vector<Color3B> colours;
        bool changesColour = false;  // fades to endColour
        Color3B endColour;
    };
    struct Particle {
        Vec2 origin;  // the node's world position at emission
        Vec2 start, speed;
        float age, life, size, rotation, spin;
        Color3B colour;
    };

    float random(RandomRange value);
    void emit(Vec2 origin, float age);

    Settings settings;
    RefPtr<Picture> picture;
    bool isMovingWithNode = false;

    std::vector<Particle> particles;
    float pending = 0;  // fraction of the next particle, carried over to the next step
    size_t emitted = 0;
    Vec2 lastPosition;
    std::minstd_rand generator;
};
