/*
 * Draws a player's endurance as a coloured bar with a white one trailing behind it, and the skill
 * gauge as a glass filling with liquid. initNode() looks up the bars and builds the gauge; after
 * that, the match feeds in values through the setters. The nodes are held weakly, so the setters
 * check them first and do nothing once the nodes are gone. The current endurance is stored nowhere
 * but in the horizontal scale of the coloured bar, which both the white bar and the explosions
 * read.
 */
#include "simulation/avatar/PlayerStateBar.h"

#include "core/SoundControl.h"
#include "engine/tree/Actions.h"
#include "engine/tree/ClippingNode.h"
#include "engine/tree/DrawNode.h"
#include "engine/ui/Layout.h"
#include "progress/cup2022/CupFlags.h"
#include "simulation/avatar/Frames.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/BaseNode.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr float frameTime = 1 / 30.0f;
constexpr float barHeight = 24;
constexpr Vec2 skillPlace = {10, -60};
constexpr Vec2 flagsPlace = {80, -64};

// Indexed by EnduranceState, so the order must match that enum.
constexpr Color3B stateColours[] = {{138, 207, 58}, {251, 155, 33}, {235, 61, 62}};

// The names must follow the order of the enum from Agility on, because the index is the distance
// from it. A skill outside that range, such as None, gives an empty string.
std::string iconOf(Skill skill) {
    constexpr const char* names[] = {"Agility", "StrongSmash", "Endurance", "Multi", "Technic"};
    const int index = int(skill) - int(Skill::Agility);
    if (index < 0 || index >= int(std::size(names))) return {};
    return std::string("Riruvudur/2022Skill/Skill-") + names[index] + ".png";
}

RefPtr<Sprite> addSprite(Node& parent, const std::string& picture, uint8_t opacity) {
    const RefPtr<Sprite> sprite = Sprite::create(picture);
    sprite->setOpacity(opacity);
    parent.addChild(sprite);
    return sprite;
}

}  // namespace

PlayerStateBar::PlayerStateBar(CharacterData* record) : record(record) {}

void PlayerStateBar::initNode(Node* newRoot) {
    background = BaseNode::find<Node>(newRoot, "eduBg");
    bar = BaseNode::find<Node>(newRoot, "eduBar");
    whiteBar = BaseNode::find<Node>(newRoot, "eduBarWhite");
    // The width comes from the record's properties, so these must be computed before initNode() is
    // called.
    refreshStateBar(record->getPropertyInt(PROPERTY_ENDURANCE));

    const RefPtr<Node> skill = Node::create();
    skill->setPosition(skillPlace);
    skill->setScale(0.8f);
    newRoot->addChild(skill);
    skillNode = skill;

    const RefPtr<LoadEffect> ready = LoadEffect::create("Riruvudur/VFX/VFX/VFX_ActiveButton.csb");
    ready->setPosition(skillPlace);
    ready->setVisible(false);
    newRoot->addChild(ready);
    readyEffect = ready;
    // A gauge of 0 builds the button, so this must come after skillNode is set.
    setSkillProgress(Skill::None, 0);
    addCupFlags(*newRoot, record->role.cup2022Items, flagsPlace);
}

// ---- Endurance

// One mark for every six points.
void PlayerStateBar::refreshStateBar(int maxEndurance) {
    if (!background || !bar || !whiteBar) return;
    // A point is 8 wide, or 4 when the bar would exceed 400. So 50 points give 400, and 60 give
    // 240 with marks 24 apart.
    const bool dense = 8 * maxEndurance > 400;
    const float width = float(maxEndurance) * (dense ? 4 : 8);
    for (Node* part : {background.get(), bar.get(), whiteBar.get()}) part->setContentSize({width, barHeight});

    Node* marks = BaseNode::find<Node>(background->getParent(), "gapSpNode");
    marks->removeAllChildren();
    const float distance = dense ? 24 : 48;
    // Marks are set from the right end, so a section of less than six points ends up on the left.
    // With 40 points the width is 320 and the marks stand at 272, 224, 176, 128, 80 and 32.
    for (float x = width - distance; x > 0; x -= distance) {
        const RefPtr<ui::Layout> mark = ui::Layout::create();
        mark->setBackgroundColor({0, 0, 0}, 120);
        mark->setContentSize({3, barHeight});
        mark->setPosition({x, -30});
        marks->addChild(mark);
    }
}

void PlayerStateBar::ajustEnduranceBar(EnduranceState state) {
    if (!bar || !whiteBar) return;
    bar->setColor(stateColours[int(state)]);
    const float now = bar->getScaleX(), shown = whiteBar->getScaleX();
    // Each call closes 6% of the gap: with the bar at 0.5, the white one goes from 1 to 0.97, then
    // to about 0.942. When endurance rises, the white bar jumps to it at once.
    whiteBar->setScaleX(shown > now ? shown + (now - shown) * 0.06f : now);
}

void PlayerStateBar::setEnduranceBar(float ratio, bool withBombs) {
    if (!bar) return;
    // Read before the scale changes, since the explosions start at the old end of the bar. From
    // 0.8 to 0.4 with a width of 320, they appear at 256, 192 and 128 from the bar's position, 0.2
    // seconds apart.
    const float from = bar->getScaleX(), left = bar->getPosition().x, width = bar->getContentSize().width;
    bar->setScaleX(ratio);
    if (!withBombs) return;

    const auto bombAt = [&](float share) {
        // The later explosions run after this method has returned, so the parent is held weakly
        // and checked again.
        return act::call([place = weak(bar->getParent()), at = Vec2{left + width * share, -15}] {
            if (!place) return;
            const RefPtr<Sprite> bomb = createBombSp();
            bomb->setPosition(at);
            place->addChild(bomb);
            SoundControl::sharedCenter()->myPlayEffect("boom");
        });
    };
    bar->runAction(
        act::sequence({bombAt(from), act::delay(0.2f), bombAt((from + ratio) / 2), act::delay(0.2f), bombAt(ratio)}));
}

RefPtr<Sprite> PlayerStateBar::createBombSp() {
    const RefPtr<Sprite> bomb = Sprite::create();
    const auto frames = findFrames("SmashMode/bombB/b%02d.png", 1, 9);
    if (!frames.empty()) bomb->setPicture(frames.front().get());
    bomb->runAction(act::sequence({act::animate(frames, frameTime), act::removeSelf()}));
    return bomb;
}

// ---- Skill

void PlayerStateBar::setSkillProgress(Skill skill, int gauge) {
    if (!skillNode) return;
    // Rebuilding also takes away the icon and flash of a previous full gauge, as they are children
    // of skillNode.
    if (gauge == 0) rebuildSkillButton();
    if (!wave) return;
    // Without this, the wave and rise of earlier calls would go on alongside the new ones and pull
    // the liquid to old levels.
    wave->stopAllActions();
    wave->runAction(act::animate(findFrames("Riruvudur/GameUI/SkillWave/nengliang-2_%04d.png", 0, 29), frameTime));
    // Moves the liquid's top edge: -20 at 0, 23 at 50, 66 at 100. The glass has a radius of 36, so
    // it looks full from about 66 on.
    wave->runAction(act::moveTo(0.3f, {0, float(gauge) * 0.86f - 20}));
    if (gauge > 99) showSkillReady(skill);
}

Vec2 PlayerStateBar::getSkillPlace() const { return skillNode ? skillNode->convertToWorldSpace({}) : Vec2(); }

// The gauge: a round glass that fills from below.
void PlayerStateBar::rebuildSkillButton() {
    // Children are drawn in the order they are added: ring, liquid, cover. The glass owns the new
    // liquid, and `wave` only refers to it weakly.
    skillNode->removeAllChildren();
    addSprite(*skillNode, "Riruvudur/GameUI/Images/Skill_ring.png", 190);

    const RefPtr<DrawNode> circle = DrawNode::create();
    circle->drawDot({}, 36, {255, 255, 255});
    const RefPtr<ClippingNode> glass = ClippingNode::create(circle);
    const RefPtr<Sprite> liquid = addSprite(*glass, "Riruvudur/GameUI/SkillWave/nengliang-2_0000.png", 220);
    skillNode->addChild(glass);
    liquid->setAnchorPoint({0.5f, 1});
    liquid->setPosition({0, -20});
    wave = liquid;
    addSprite(*skillNode, "Riruvudur/GameUI/Images/Skill_Cover.png", 255);
}

void PlayerStateBar::showSkillReady(Skill skill) {
    const auto frames = findFrames("Riruvudur/GameUI/SkillOn/nengliang-3_%04d.png", 0, 16);
    const RefPtr<Sprite> flash = Sprite::create();
    if (!frames.empty()) flash->setPicture(frames.front().get());
    flash->setBlend(Blend::Screen);
    skillNode->addChild(flash);
    // Runs when the flash has ended, by which time the button may have been rebuilt or removed;
    // the captured references are weak, so both are checked. The liquid sinks to -30, almost out
    // of the glass, to make room for the icon.
    const auto showIcon = [node = skillNode, liquid = wave, skill] {
        if (liquid) liquid->setPositionY(-30);
        if (node) addSprite(*node, iconOf(skill), 190);
    };
    flash->runAction(act::sequence({act::animate(frames, 0.1f), act::call(showIcon), act::removeSelf()}));

    SoundControl::sharedCenter()->myPlayEffect("SkillReady");
    if (!readyEffect) return;
    readyEffect->setVisible(true);
    readyEffect->play("Start");
}
