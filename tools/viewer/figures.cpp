/*
 * Renders pictures of players, shuttles, clothes and match effects into PICTURES_DIR, without a
 * visible window. main() prepares files, window, database and animation data once, then runs the
 * groups of drawings its argument selects. Each drawing replaces the running scene through
 * newScene(), fills it, advances the engine by counted steps and captures the window. Strokes,
 * effects and clothes are posed on grids, while Rally plays a match between two bots, whose hits
 * drawContacts() crops out of the captured frames. The fixed coordinates assume a picture of 1920
 * by 1080, with y pointing up.
 */
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "core/EquipTypes.h"
#include "core/JsonConfig.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/DressUp.h"
#include "engine/loop/Director.h"
#include "engine/loop/Layer.h"
#include "engine/loop/Window.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "simulation/avatar/BirdieNode.h"
#include "simulation/avatar/ExpressionNode.h"
#include "simulation/control/Match.h"
#include "tools/viewer/Sheets.h"
#include "ui/base/CsbNodeRegistMgr.h"

// Draws the figures of a match: their strokes, clothes and effects. See tools/figures.
namespace {

using Kind = GameAnimationType;

constexpr float figureScale = 0.6f;

// The scene is already the running one when it is returned, so callers add their nodes to it and
// then call steps(). The background goes in first, so that later nodes are drawn over it.
RefPtr<Scene> newScene() {
    const RefPtr<Scene> scene = Scene::create();
    const RefPtr<ui::Layout> background = ui::Layout::create();
    background->setContentSize(Director::In().getWinSize());
    background->setBackgroundColor(Color3B::hex(0x7FB4DA));
    scene->addChild(background);
    Director::In().replaceScene(scene);
    return scene;
}

void steps(int count) {
    while (count-- > 0) Director::In().step();
}

// Captures what the last step drew, so steps() has to run before it. The path is printed only once
// the file is written.
void save(const std::string& name) {
    const std::string file = std::string(PICTURES_DIR) + "/" + name + ".png";
    if (Window::In()->capture().savePng(file)) std::puts(file.c_str());
}

// A side of -1 makes the horizontal scale negative, which mirrors the figure. The scale is set on
// the skeleton and not on the figure's node, so the position of the feet is not affected.
RefPtr<PlayerAnimate> addFigure(Node& parent, Vec2 feet, int side) {
    const RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
    figure->getSkeleton()->setScale(figureScale * float(side), figureScale);
    figure->setPosition(feet);
    parent.addChild(figure);
    return figure;
}

// Draws a kind of stroke all over its hit area, at the moment of contact or some frames later.
void drawStrokes(const std::string& name, Kind kind, Rect area, int side, int frames, int later = 0) {
    const RefPtr<Scene> scene = newScene();
    constexpr int columns = 7, rows = 3;
    const Size window = Director::In().getWinSize();
    const Size cell = {window.width / columns, window.height / rows};
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // Columns run from the left to the right edge of the area, rows from its top down. For
            // the high stroke, the seven contacts go from x = -105 to 125, and the rows lie at
            // 250, 190 and 130. The side mirrors x along with the figure.
            const Vec2 contact = {(area.left() + area.size.width * float(column) / (columns - 1)) * float(side),
                                  area.top() - area.size.height * float(row) / (rows - 1)};
            // Taking off half of the contact's x centres the span between feet and shuttle in the
            // cell, instead of the feet. With a contact at x = 100, the feet are 50 left of the
            // middle and the shuttle 50 right of it.
            const Vec2 feet = {(float(column) + 0.5f) * cell.width - contact.x / 2,
                               window.height - float(row + 1) * cell.height + 20};
            const RefPtr<PlayerAnimate> figure = addFigure(*scene, feet, side);
            figure->displayAnimation(Kind::Stand, true);
            figure->displayAnimation(kind, false);
            figure->meetShuttle(contact, frames);
            const RefPtr<Sprite> shuttle = Sprite::create("Riruvudur/Birdie.png");
            shuttle->setScale(0.6f);
            shuttle->setPosition(feet + contact);
            scene->addChild(shuttle);
        }
    }
    // All 21 strokes were started before this, so a single run brings them to their contacts
    // together.
    steps(frames + later);
    save(name);
}

// The areas are relative to the feet, given as lower left corner and size for side 1;
// drawStrokes() mirrors them for side -1. The last number is how many steps after its start a
// stroke meets the shuttle.
void drawAllStrokes(int side) {
    const std::string suffix = side > 0 ? "-left" : "-right";
    drawStrokes("high" + suffix, Kind::HighHit, {{-105, 130}, {230, 120}}, side, 4);
    drawStrokes("low" + suffix, Kind::LowHit, {{-105, 25}, {230, 105}}, side, 4);
    drawStrokes("smash" + suffix, Kind::Smash, {{-120, 145}, {220, 125}}, side, 21);
    drawStrokes("drive-high-forward" + suffix, Kind::HighDriveForward, {{0, 160}, {145, 90}}, side, 8);
    drawStrokes("drive-high-back" + suffix, Kind::HighDriveBack, {{-125, 160}, {125, 90}}, side, 8);
    drawStrokes("drive-low-forward" + suffix, Kind::LowDriveForward, {{0, 25}, {145, 135}}, side, 8);
    drawStrokes("drive-low-back" + suffix, Kind::LowDriveBack, {{-125, 25}, {125, 135}}, side, 8);
    // This area has no width, so all seven columns show the same x of 70, and only the height
    // differs between rows.
    drawStrokes("serve" + suffix, Kind::Serve, {{70, 85}, {0, 45}}, side, 4);
}

// One stroke, frame by frame.
void drawFilmStrip(const std::string& name, Kind kind, Vec2 contact, int frames) {
    const RefPtr<Scene> scene = newScene();
    constexpr int columns = 10, rows = 3;
    for (int i = 0; i < columns * rows; ++i) {
        const Vec2 feet = {190 * float(i % columns) + 80, 1080 - 350 * float(i / columns + 1) + 30};
        const RefPtr<PlayerAnimate> figure = addFigure(*scene, feet, 1);
        Skeleton& skeleton = *figure->getSkeleton();
        // From here on only run() moves this skeleton. If the engine still updated it, the step
        // before save() would advance each figure beyond its intended frame.
        skeleton.unscheduleUpdate();
        const auto run = [&](int count) {
            while (count-- > 0) skeleton.update(Director::stepSeconds);
        };
        figure->displayAnimation(Kind::Stand, true);
        // Every figure stands for the same 30 steps first, so that all strokes begin from the same
        // pose.
        run(30);
        figure->displayAnimation(kind, false);
        figure->meetShuttle(contact, frames);
        // Figure i is i steps into the stroke, read from left to right and top to bottom. With a
        // contact after 6 frames, the hit is the seventh picture of the top row; with 21, it is
        // the second of the bottom row.
        run(i);
    }
    steps(1);
    save(name);
}

// ---- Matches between two bots, with a picture of each hit

class Rally : public Match {
public:
    Rally(const MatchSettings& settings, Node& court) : Match(settings), shuttle(BirdieNode::create(&court)) {
        court.addChild(shuttle, 4);
    }

    bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) override {
        // Copied before the base class handles the hit, which may change the shuttle's state. A
        // refused hit leaves hitPosition and isJumpSmash as they were.
        const Vec2 before = birdie;
        if (!Match::hitBirdie(control, distance, act, line)) return false;
        hitPosition = before;
        isJumpSmash = act == ActType::JumpSmash;
        return true;
    }
    void play() {
        // Cleared before the match steps, so that after play() it holds a value only if a hit was
        // accepted during this call. drawContacts() relies on that to count each hit once.
        hitPosition.reset();
        step();
        shuttle->setPosition(birdie);
        for (PlayerControl* bot : {getPlayer(), getOpponent()}) think(*bot);
        if (rallyState == RallyState::Landed && ++pause > 40) serve();
    }
    // Needs setPlayers() first, because it dereferences both players. The parity of the frame
    // count picks the bot that the round is started with.
    void serve() {
        pause = 0;
        roundStartInit(frameCount % 2 ? *getPlayer() : *getOpponent());
    }

    std::optional<Vec2> hitPosition;  // the shuttle's position in the step of the hit
    bool isJumpSmash = false;

private:
    void BeginContact(bool) override {}

    // Gives the bot at most one action per call, and none if it is not the hitter or is still
    // busy. The checks go from serving and the end of a rally over smashes and ordinary hits to
    // running, which is the fallback.
    void think(PlayerControl& bot) {
        if (getHitter() != &bot || bot.isBusy()) return;
        const ActType hit = std::rand() % 2 ? ActType::LongHit : ActType::ShortHit;
        // Only steps in which the bot is free are counted. Starting from zero, it stops forty
        // times and serves on the forty-first.
        if (rallyState == RallyState::Waiting) return bot.pushNextAction(++pause > 40 ? hit : ActType::Stop);
        if (rallyState == RallyState::Landed) return bot.pushNextAction(ActType::Stop);
        // Only one frame in three may begin a smash, which leaves some high shuttles to the
        // ordinary hits below. The look ahead is 23 here and just 7 for those.
        if (frameCount % 3 == 0 && bot.checkSmashRect(preGetBirdiePos(23), bot.getPosition())) {
            return bot.pushNextAction(ActType::JumpSmash);
        }
        const Vec2 soon = preGetBirdiePos(7);
        for (HitRectType zone : {LowZone, HighZone, DriveZone}) {
            const Rect area = bot.rectTransform(bot.getHitRect(zone), bot.getPosition());
            // Each zone that contains the shuttle gives a chance of one in four, so hits come at
            // varied moments and heights. Where two zones overlap, the chance in that step is
            // 7/16.
            if (area.contains(soon) && std::rand() % 4 == 0) return bot.pushNextAction(hit);
        }
        // Aims 12 points before the end of the predicted path. With 60 points and an index of 10,
        // it looks 38 ahead. Without a path, the near prediction has to do.
        const Vec2 landing =
            getTracePoint().empty() ? soon : preGetBirdiePos(int(getTracePoint().size()) - getTraceIndex() - 12);
        // The bot heads for a spot 30 away from the shuttle, on the side given by its sign. Within
        // 12 of that spot it stops, or it would keep turning back and forth around it.
        const float distance = landing.x - bot.getPosition().x - float(bot.side) * 30;
        bot.pushNextAction(std::abs(distance) < 12 ? ActType::Stop
                           : distance > 0          ? ActType::MoveRight
                                                   : ActType::MoveLeft);
    }

    RefPtr<BirdieNode> shuttle;
    // Shared by think() while waiting for the serve and by play() after the landing; only serve()
    // sets it back.
    int pause = 0;
};

// The middle is in scene coordinates, while picture rows count from the top, hence the flip of y.
// Near an edge the part is shifted, not cut: 318 by 268 around (100, 900) of a 1920 by 1080
// picture starts at column 0 instead of -59, and at row 46. The picture must be at least as large
// as the part, as std::clamp needs ordered limits.
Pixels crop(const Pixels& from, Vec2 middle, int width, int height) {
    Pixels part = Pixels::blank(width, height);
    const int left = std::clamp(int(middle.x) - width / 2, 0, from.width - width);
    const int top = std::clamp(from.height - int(middle.y) - height / 2, 0, from.height - height);
    part.paste(0, 0, from, left, top, width, height);
    return part;
}

// Draws the first 48 hits, each in the last frame before the shuttle changes its direction.
void drawContacts(int matchesPlayed) {
    const RefPtr<Scene> scene = newScene();
    MatchSettings settings;
    settings.matchesPlayed = matchesPlayed;
    settings.leagueLevel = 3;
    Rally rally(settings, *scene);
    RefPtr<PlayerControl> players[2];
    for (int i = 0; i < 2; ++i) {
        const RefPtr<CharacterData> record = new CharacterData;
        record->initSelfData();
        players[i] = new PlayerControl(i ? RightSide : LeftSide, record, rally);
        players[i]->setPosition({courtCentre() - float(players[i]->side) * 300, playerGround});
        scene->addChild(players[i]->avatar);
    }
    rally.setPlayers(players[0], players[1]);
    rally.serve();
    // The callback refers to the local rally, so this scene must not be stepped after the function
    // returns. The next drawing meets this by calling newScene() before its first step.
    scene->schedule([&](float) { rally.play(); }, "match");

    // The last two numbers are the size of the crops below and have to change together with them.
    Sheets sheets(PICTURES_DIR, {6, 4, 318, 268});
    Pixels before;
    // The limit on steps ends the loop even if the bots never reach 48 hits.
    for (int hits = 0, step = 0; hits < 48 && step < 20000; ++step) {
        steps(1);
        for (const RefPtr<PlayerControl>& player : players) player->costEndurance(-100, false);
        Pixels now = Window::In()->capture();
        // There is no earlier frame in the first step, so a hit there would not be counted.
        if (rally.hitPosition && before) {
            ++hits;
            // After a jump, the shuttle changes its direction one frame later.
            sheets.add(crop(rally.isJumpSmash ? now : before, *rally.hitPosition, 318, 268));
        }
        before = std::move(now);
    }
}

// ---- Effects around players and shuttles

// Draws all trails on the same curved flight, shortly before its end.
void drawTrails() {
    const RefPtr<Scene> scene = newScene();
    std::vector<RefPtr<BirdieNode>> birdies;
    for (int type = 0; type < int(TrailType::None); ++type) {
        if (type == 7 || type == 8) continue;  // no trail has these numbers
        const RefPtr<BirdieNode> birdie = BirdieNode::create(scene);
        birdie->setTrailType(TrailType(type));
        // Cycles through six shuttle types by the number of shuttles so far, so the skipped trail
        // numbers leave no gap in the cycle or in the grid.
        birdie->setBirdieType(BirdieType(birdies.size() % 6));
        scene->addChild(birdie);
        birdies.push_back(birdie);
    }
    for (int frame = 0; frame < 40; ++frame) {
        for (size_t i = 0; i < birdies.size(); ++i) {
            const Vec2 start = {float(i % 3) * 640 + 40, 1080 - float(i / 3) * 250 - 220};
            // The height follows 9f - 0.16f², which peaks around frame 28 at about 127 and is down
            // to about 108 in frame 39. A step after each move lets the trail see every point of
            // the curve.
            birdies[i]->setPosition(start + Vec2{float(frame) * 13, float(frame) * 9 - float(frame * frame) * 0.16f});
        }
        steps(1);
    }
    save("trails");
}

void drawEffects() {
    const RefPtr<Scene> scene = newScene();
    // Shows one effect on a figure and, below it, on its mirror image. The racket effect is a
    // pointer to a member function and may be null; a speed other than zero makes the figure run.
    const auto show = [&](int column, Skill skill, void (PlayerAnimate::*racket)(), float speed) {
        for (int side : {1, -1}) {
            const RefPtr<PlayerAnimate> figure =
                addFigure(*scene, {140 + float(column) * 235, side > 0 ? 700.0f : 120.0f}, side);
            figure->displayAnimation(speed == 0 ? Kind::Stand : Kind::RunForward, true);
            if (racket) (figure->*racket)();
            figure->addSkillEffect(skill);
            if (speed != 0) {
                // Captures a plain pointer, because the figure itself keeps this callback: a
                // RefPtr in it would make the figure own itself and never be freed. The side in
                // the step makes the mirrored figure run the other way.
                figure->schedule([figure = figure.get(), step = speed * float(side)](
                                     float) { figure->setPositionX(figure->getPosition().x + step); },
                                 "run");
            }
        }
    };
    show(0, Skill::Agility, nullptr, 4);
    show(1, Skill::StrongSmash, nullptr, 0);
    show(2, Skill::Multi, nullptr, 0);
    show(3, Skill::Technic, nullptr, 0);
    show(4, Skill::None, &PlayerAnimate::createSharkRacketEffect, 0);
    show(5, Skill::None, &PlayerAnimate::create9900Effect, 0);
    show(6, Skill::None, &PlayerAnimate::createViolinEffect, 0);
    steps(40);
    save("effects");
}

// Draws the screen of a match with both state bars and all emotes.
void drawMatchScreen() {
    const RefPtr<Scene> scene = newScene();
    const RefPtr<Node> ui = SceneFile::load("Riruvudur/GameUI/GameUI.csb");
    scene->addChild(ui);
    std::vector<std::unique_ptr<PlayerStateBar>> bars;
    const RefPtr<CharacterData> record = new CharacterData;
    record->initSelfData();
    for (const char* name : {"eduNodeLeft", "eduNodeRight"}) {
        bars.push_back(std::make_unique<PlayerStateBar>(record));
        bars.back()->initNode(BaseNode::getNodeByName(ui, name));
    }
    bars[0]->refreshStateBar(50);
    bars[0]->setSkillProgress(Skill::None, 60);
    bars[0]->setEnduranceBar(0.5f, true);
    bars[1]->setEnduranceBar(0.15f, false);
    bars[1]->setSkillProgress(Skill::Technic, 100);
    for (int type = 1; type <= 6; ++type) {
        const RefPtr<Skeleton> emote = Expression::createSkeleton(ExpressionType(type));
        emote->setPosition({float(type) * 170, 300});
        Expression::playAnimation(emote, ExpressionType(type));
        scene->addChild(emote);
    }
    // The scene file has to contain this node as an ExpressionNode, since the result of the cast
    // is used unchecked.
    auto* picker = dynamic_cast<ExpressionNode*>(BaseNode::getNodeByName(ui, "ExpressionNode"));
    picker->addExpressionOnGameScene(true, ExpressionType::Cry);
    picker->addExpressionOnGameScene(false, ExpressionType::Fabulous);
    // Pictures are taken after 14, 28 and 42 steps, to show the bars and emotes in motion. The
    // last one follows 90 steps later, without further changes to the bars.
    for (int i = 1; i <= 3; ++i) {
        for (int frame = 0; frame < 14; ++frame) {
            bars[0]->ajustEnduranceBar(EnduranceState::Fresh);
            bars[1]->ajustEnduranceBar(EnduranceState::Exhausted);
            steps(1);
        }
        save("display-" + std::to_string(i));
    }
    steps(90);
    save("display-4");
}

// ---- Clothes

struct Outfit {
    std::string name;
    // Runs after the default body and head are set, so it needs to set only what differs from
    // them.
    std::function<void(Skeleton*, bool male)> apply;
};

// Every outfit takes two neighbouring cells, the man first and the mirrored woman second. Figure
// 13 is the woman of outfit 6, in the second cell of the second row, with white skin. Twelve
// columns and five rows of 216 hold 30 outfits in one picture.
void drawOutfits(const std::string& name, const std::vector<Outfit>& outfits, Kind kind) {
    const RefPtr<Scene> scene = newScene();
    constexpr int columns = 12;
    constexpr Size cell = {160, 216};
    for (size_t i = 0; i < 2 * outfits.size(); ++i) {
        const bool male = i % 2 == 0;
        const Vec2 corner = {cell.width * float(i % columns), 1080 - cell.height * float(i / columns + 1)};
        const RefPtr<PlayerAnimate> figure = addFigure(*scene, corner + Vec2{80, 24}, male ? 1 : -1);
        figure->addShadow();
        Skeleton* skeleton = figure->getSkeleton();
        // Replaces the scale from addFigure() with a smaller one that suits these cells, and so
        // has to repeat the mirroring.
        skeleton->setScale(male ? 0.42f : -0.42f, 0.42f);
        constexpr const char* skins[] = {"white", "brown", "black"};
        DressUp::setBody(skeleton, skins[i / 2 % 3], male);
        DressUp::setHeadFile(skeleton, "Basic", male, "black");
        outfits[i / 2].apply(skeleton, male);
        figure->displayAnimation(kind, true);
        const RefPtr<ui::Text> title = ui::Text::create(outfits[i / 2].name, "", 18);
        title->setPosition(corner + Vec2{80, 10});
        scene->addChild(title);
    }
    steps(10);
    save(name);
}

// The names of all equipment of one kind, with which the names of its pictures begin.
std::vector<std::string> findEquipment(EN_EQUIP_TYPE type) {
    std::vector<std::string> names;
    SqliteRows rows = GameDataBaseManager::getInstance()->getQuery(
        "select sName from EquipInfo where EquipType = ? order by iID", {int64_t(type)});
    for (; !rows.atEnd(); rows.next()) {
        const std::string name = rows.getText("sName");
        // A name without an underscore stays whole, since find() then returns npos. Rows that
        // share a beginning give repeated entries.
        names.push_back(name.substr(0, name.find('_')));
    }
    return names;
}

void drawAllClothes() {
    std::vector<Outfit> suits, pieces, heads;
    for (const std::string& name : findEquipment(EQUIP_SUIT)) {
        // The name is captured by value, as these functions run in drawOutfits(), long after the
        // loop and its list are gone.
        suits.push_back({name, [name](Skeleton* skeleton, bool male) {
                             DressUp::setSkin(skeleton, name, male, "Basic", "black");
                         }});
    }
    for (const std::string& name : findEquipment(EQUIP_BODY)) {
        pieces.push_back({name, [name](Skeleton* skeleton, bool male) {
                              DressUp::setShirtFile(skeleton, name, male);
                              // Passes true for "Basic" for women too, so both wear the same basic
                              // trousers.
                              DressUp::setPantsFile(skeleton, name, male || name == "Basic");
                              DressUp::setShoesFile(skeleton, name);
                              DressUp::setSocksFile(skeleton, name);
                          }});
    }
    for (const std::string& name : findEquipment(EQUIP_RACKET)) {
        pieces.push_back({name, [name](Skeleton* skeleton, bool) { DressUp::setRacketFile(skeleton, name); }});
    }
    const char* colours[] = {"black", "yellow", "orange"};
    for (const std::string& name : findEquipment(EQUIP_HEAD)) {
        // Three colours for two figures each make six cells, so a row of twelve holds two heads.
        for (const std::string colour : colours) {
            heads.push_back({name, [name, colour](Skeleton* skeleton, bool male) {
                                 DressUp::setHeadFile(skeleton, name, male, colour);
                             }});
        }
    }
    drawOutfits("suits", suits, Kind::Stand);
    drawOutfits("suits-run", suits, Kind::RunForward);
    drawOutfits("pieces", pieces, Kind::Stand);
    drawOutfits("heads", heads, Kind::MenuStand);
}

}  // namespace

int main(int count, char** arguments) {
    // Has to be set before the window is created, because SDL reads it when it starts its video
    // driver.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Files::setPackageRoot(PACKAGE_DIR);
    Files::setSearchPaths({"ResourcesV300", "Riruvudur"});
    std::filesystem::create_directories(PICTURES_DIR);
    if (!Window::create("", 1920, 1080)) return EXIT_FAILURE;
    Director::In().setDesignResolution({1920, 1080});
    GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("Riruvudur/riruvudur.db"));
    PlayerAnimate::initAnimationData();
    JsonConfig::initParams();
    Global::initLanguage();

    // Without an argument, everything is drawn. An unknown subject draws nothing and still returns
    // success.
    const std::string subject = count > 1 ? arguments[1] : "";
    if (subject.empty() || subject == "strokes") {
        for (int side : {1, -1}) drawAllStrokes(side);
        drawFilmStrip("film-high", Kind::HighHit, {-60, 200}, 6);
        drawFilmStrip("film-low", Kind::LowHit, {-20, 90}, 6);
        drawFilmStrip("film-smash", Kind::Smash, {30, 250}, 21);
    }
    if (subject.empty() || subject == "clothes") drawAllClothes();
    if (subject.empty() || subject == "contacts") drawContacts(20);
    if (subject.empty() || subject == "effects") {
        // Comes before drawMatchScreen(), which loads the game's interface from a scene file and
        // looks for an ExpressionNode in it.
        CsbNodeRegistMgr::registCsbNodes();
        drawTrails();
        drawEffects();
        drawMatchScreen();
    }
    return EXIT_SUCCESS;
}
