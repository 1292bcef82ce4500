#pragma once

#include <array>
#include <optional>

#include "engine/tree/Node.h"
#include "simulation/control/ActType.h"
#include "simulation/control/PlayerTypes.h"
#include "simulation/grid/HitLineType.h"
#include "simulation/physics/Flight.h"

class BirdieNode;
class LoadEffect;
class PlayerAnimate;
class Sprite;

// A stroke as CourtView displays it, independent of the match's rules.
struct ShownStroke {
    StandSide side;
    ActType act;
    HitLineType line;
    BallQuality quality;
    HitFault fault;
    Skill skill;  // active skill of the hitter
    RacketLook racket;
    Vec2 at;       // where the racket meets the shuttle
    Vec2 landing;  // where the shuttle will land
};

// Where two decoys land when the shuttle flies this far beyond the net.
std::array<float, 2> getDecoyDistances(float distance);

// The view of a match: court, crowd, shadows and shuttles, with the effects and sounds of strokes, landings and points.
// It knows no rules; the match reports what has happened.
class CourtView : public Node {
public:
    // Bombs are played like shuttles, but explode where they land.
    static RefPtr<CourtView> create(const std::string& court, bool bombs) { return make<CourtView>(court, bombs); }
    using Node::init;
    bool init(const std::string& court, bool withBombs);
    // Replaces the court's background.
    void setBackground(const std::string& picture);

    // The z order of the field's children, back to front.
    enum Depth { Ground = 0, Effects = 2, Players = 3, Shuttles = 4, NetFront = 5 };
    // The parent of players, shuttles and marks, in court pixels.
    Node& getField() const { return *field; }
    void addPlayer(PlayerAnimate& figure);
    BirdieNode& getBirdie() const { return *birdie; }
    RefPtr<BirdieNode> createBirdie();

    // ---- Every frame
    // Moves shadows and decoys.
    void step();
    void moveBirdie(Vec2 at, float rotation);
    // The serving player holds the shuttle in the free hand and lets go when the racket swings.
    void showServe(PlayerAnimate& server, bool swings, Vec2 servePlace);
    void showBestPoint(std::optional<Vec2> at);

    // ---- Events of the match
    void setBirdieLook(RacketLook racket);
    void showStroke(const ShownStroke& stroke);
    void showDecoys(const ShownStroke& stroke, std::array<std::vector<TracePoint>, 2> flights);
    void showLanding(Vec2 at, bool hard);
    // The crowd's reaction to a point; a `special` one gets more applause.
    void showPoint(bool won, bool special);
    // A bubble that flies from the stroke to the skill gauge.
    void showSkillBubble(Vec2 from, Vec2 gauge);

    // Ignored while the crowd is already excited, unless `force`. With `hold` it doesn't calm down by itself.
    void showCrowds(bool cheer, bool hold, bool force);
    void calmCrowds();

private:
    void createNet(Node& court);
    void createCrowd(Node& court);
    void moveShadow(PlayerAnimate& figure, Node& shadow) const;

    void playSound(const ShownStroke& stroke);
    void showQuality(const ShownStroke& stroke);
    void showTrail(const ShownStroke& stroke);
    void showContact(const ShownStroke& stroke);
    void flashBestPoint();

    RefPtr<Node> field;
    RefPtr<LoadEffect> crowd;  // null on courts without one
    struct Player {
        RefPtr<PlayerAnimate> figure;
        RefPtr<Sprite> shadow;
    };
    std::vector<Player> players;
    RefPtr<BirdieNode> birdie;
    std::array<RefPtr<BirdieNode>, 2> decoys;
    RefPtr<Sprite> bestPoint, bestLine;
    bool bombs = false;
};
