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

// What of a stroke can be seen and heard, whoever plays.
struct ShownStroke {
    StandSide side;
    ActType act;
    HitLineType line;
    BallQuality quality;
    HitFault fault;
    Skill skill;  // that the hitter uses
    RacketLook racket;
    Vec2 at;       // where the racket meets the shuttle
    Vec2 landing;  // where that will come down
};

// Where two decoys land when the shuttle flies this far beyond the net.
std::array<float, 2> getDecoyDistances(float distance);

// The court of any match with all that happens on it: the crowd, the players' shadows, the shuttles, and what strokes,
// landings and points look and sound like. It knows no rules; the match tells it what has happened.
class MatchShow : public Node {
public:
    // Bombs are played like shuttles, but explode where they land.
    static RefPtr<MatchShow> create(const std::string& court, bool bombs) { return make<MatchShow>(court, bombs); }
    using Node::init;
    bool init(const std::string& court, bool withBombs);
    // In place of the court's own background.
    void setBackground(const std::string& picture);

    // Where everything stands in pixels of the court, back to front.
    enum Depth { Ground = 0, Effects = 2, Players = 3, Shuttles = 4, NetFront = 5 };
    Node& getField() const { return *field; }
    void addPlayer(PlayerAnimate& figure);
    BirdieNode& getBirdie() const { return *birdie; }
    RefPtr<BirdieNode> createBirdie();

    // ---- Every frame
    // Shadows and decoys move on.
    void step();
    void moveBirdie(Vec2 at, float rotation);
    // The server holds the shuttle in his free hand, and lets it go as soon as the racket comes.
    void showServe(PlayerAnimate& server, bool swings, Vec2 servePlace);
    void showBestPoint(std::optional<Vec2> at);

    // ---- What has happened
    void dressBirdie(RacketLook racket);
    void showStroke(const ShownStroke& stroke);
    void showDecoys(const ShownStroke& stroke, std::array<std::vector<TracePoint>, 2> flights);
    void showLanding(Vec2 at, bool hard);
    // After a point: something special gets more applause.
    void showPoint(bool won, bool special);
    // Carries what the hitter has gained to his gauge.
    void showSkillBubble(Vec2 from, Vec2 gauge);

    // Whoever is excited already stays so, unless forced. Held, they don't calm down by themselves.
    void showCrowds(bool cheer, bool hold, bool force);
    void calmCrowds();

private:
    void createNet(Node& court);
    void createCrowd(Node& court);
    void follow(PlayerAnimate& figure, Node& shadow) const;

    void playSound(const ShownStroke& stroke);
    void showQuality(const ShownStroke& stroke);
    void showTrail(const ShownStroke& stroke);
    void showContact(const ShownStroke& stroke);
    void flashBestPoint();

    RefPtr<Node> field;
    RefPtr<LoadEffect> crowd;  // null where nobody watches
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
