#pragma once

#include "engine/tree/MotionStreak.h"
#include "engine/tree/ParticleEmitter.h"
#include "engine/tree/Sprite.h"
#include "simulation/physics/Flight.h"

enum class BirdieType : int { Normal, Fish, Pig, Bomb, Egg };

// What a shuttle leaves behind it; the match chooses at every hit.
enum class TrailType : int {
    Plain = 0,
    Fire = 1,  // of a shuttle that flies faster, and of the bomb
    Ghost = 2,
    BestPoint = 3,  // by the quality of the hit
    Perfect = 4,
    Drive = 5,
    Shark = 6,  // by the racket
    Racket9900 = 9,
    Violin = 10,
    Lightsaber = 11,
    Pan = 12,
    Unicorn = 13,
    None = 14  // it has stopped
};

// The shuttle as the player sees it, with its trails and its shadow, which stand beside it in the same parent.
class BirdieNode : public Sprite {
public:
    static RefPtr<BirdieNode> create(Node* parent) { return make<BirdieNode>(parent); }
    using Sprite::init;
    bool init(Node* parent);

    void setBirdieType(BirdieType type);
    void setTrailType(TrailType type);
    // Particles of a special racket. The first racket's stay for as long as the shuttle lives.
    void checkTrailParticle(TrailType type, bool on);
    void setPosition(Vec2 at) override;
    void setPosition(int x, int y) { setPosition({float(x), float(y)}); }
    // Trail and shadow are seen as little as the shuttle.
    void setVisible(bool shown) override;
    void setOpacity(uint8_t alpha) override;
    // A flight of its own: each call shows the next point. Null once it is over.
    void fly(std::vector<TracePoint> points);
    const TracePoint* flyOn();

protected:
    WeakPtr<Node> trailParent;
    RefPtr<MotionStreak> streak;
    RefPtr<ParticleEmitter> fireTrail, racketTrail;
    RefPtr<Sprite> shadow;
    std::vector<TracePoint> flight;
    size_t flown = 0;
    TrailType trailType = TrailType::Plain;
    BirdieType birdieType = BirdieType::Normal;
};
