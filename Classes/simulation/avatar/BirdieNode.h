#pragma once

#include "engine/tree/MotionStreak.h"
#include "engine/tree/ParticleEmitter.h"
#include "engine/tree/Sprite.h"
#include "simulation/physics/Flight.h"

enum class BirdieType : int { Normal, Fish, Pig, Bomb, Egg };

// Trails of the shuttle; the match chooses one at every hit.
enum class TrailType : int {
    Plain = 0,
    Fire = 1,  // for bombs and the Technic skill
    Ghost = 2,
    BestPoint = 3,  // 3 to 5: by the quality of the hit
    Perfect = 4,
    Drive = 5,
    Shark = 6,  // 6 to 13: by the racket
    Racket9900 = 9,
    Violin = 10,
    Lightsaber = 11,
    Pan = 12,
    Unicorn = 13,
    None = 14  // the shuttle has stopped
};

// The sprite of a shuttle. Its trails and its shadow are siblings in the same parent.
class BirdieNode : public Sprite {
public:
    static RefPtr<BirdieNode> create(Node* parent) { return make<BirdieNode>(parent); }
    using Sprite::init;
    bool init(Node* parent);

    void setBirdieType(BirdieType type);
    void setTrailType(TrailType type);
    // Shows or hides the particles of a special racket. Once created, they stay those of the first such racket.
    void checkTrailParticle(TrailType type, bool on);
    void setPosition(Vec2 at) override;
    void setPosition(int x, int y) { setPosition({float(x), float(y)}); }
    // setVisible() also applies to the shadow, setOpacity() to the trail.
    void setVisible(bool shown) override;
    void setOpacity(uint8_t alpha) override;
    // Starts a flight of its own, for shuttles that the match doesn't simulate.
    void startFlight(std::vector<TracePoint> points);
    // Moves to the next point of that flight and returns it; null after the last one.
    const TracePoint* advanceFlight();

protected:
    WeakPtr<Node> trailParent;
    RefPtr<MotionStreak> streak;
    RefPtr<ParticleEmitter> fireTrail, racketTrail;
    RefPtr<Sprite> shadow;
    std::vector<TracePoint> flight;
    size_t flightIndex = 0;
    TrailType trailType = TrailType::Plain;
    BirdieType birdieType = BirdieType::Normal;
};
