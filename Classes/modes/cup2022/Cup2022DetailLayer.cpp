/*
 * Builds the map of one chapter and starts its next match. init looks the chapter up and notes its
 * id in the cup singleton; initData then draws the progress, the path and the player's figure.
 * While an opponent remains, it also shows the prize and hands that opponent to setNextOpponent.
 * The start button spends a ticket, and only a successful payment sets the play position and the
 * game mode and opens the mode's animation.
 */
#include "modes/cup2022/Cup2022DetailLayer.h"

#include "core/tables/Tables.h"
#include "economy/equip/DressUp.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/tree/DrawNode.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "match/Opponents.h"
#include "match/hud/GameModeAni.h"
#include "modes/cup2022/Cup2022SkillProgressNode.h"
#include "modes/cup2022/Cup2022TicketTipLayer.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/cup2022/CupRules.h"
#include "simulation/Global.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr Color4B passedColour = {145, 214, 60, 255}, remainingColour = {30, 21, 16, 255};

Cup2022DataSingleton& cup() { return *Cup2022DataSingleton::getInstance(); }

// Draws whole dashes only, and leaves the rest of the line blank. A length of 50 gives dashes at 0
// to 15 and 20 to 35; a third would end at 55 and is dropped. Two equal points give length 0, so
// the loop ends before dividing by it.
void drawDottedLine(DrawNode& path, Vec2 from, Vec2 to, Color4B colour) {
    constexpr float dash = 15, gap = 5;
    const float length = from.distance(to);
    for (float x = 0; x + dash <= length; x += dash + gap) {
        path.drawLine(from + (to - from) * (x / length), from + (to - from) * ((x + dash) / length), colour);
    }
}

}  // namespace

bool Cup2022DetailLayer::init(int itemId) {
    if (!BaseLayer::init()) return false;
    Inst = this;
    initRootNode("2022Cup/2022cupDetail.csb", true);
    const auto chapter = cfg::Tables::In().cup2022Items.find(itemId);
    // The skill holds the list of opponents, so a chapter without one has no path to show. The
    // code after this dereferences it unchecked.
    if (!chapter || !chapter->skill) return false;
    // pkBtnCallBack reads the id back from here, as the layer keeps no copy.
    cup().curItemId = itemId;
    initData(*chapter);
    return true;
}

void Cup2022DetailLayer::initData(const cfg::Cup2022Item& chapter) {
    // The count of beaten opponents is also the index of the next one, since they are numbered
    // from 0.
    const int passed = cup().GetPlayPosByItem(chapter.id);
    cup().startSkillPercent = Cup2022DataSingleton::GetSkillPercent(chapter.id, passed);
    find<Node>("backgroundSp")->setPicture(chapter.map);
    find<Node>("Mapbg")->setPicture(chapter.routeMap);
    find<Cup2022SkillProgressNode>("Node_Target1")->setPercent(*chapter.skill, cup().startSkillPercent);
    showPath(chapter, passed);
    EquipDataManager::wearSelf(placeFigure("Node_Player")->getSkeleton());

    // Null once no opponent is left. The start button is then hidden, and the prize and the
    // opponent's figure are skipped.
    const auto next = getOpponent(cfg::Tables::In(), chapter, passed);
    auto* const start = find<ui::Button>("ButtonPk");
    start->setVisible(next != nullptr);
    onTap(*start, [this] { pkBtnCallBack(); });
    find<ui::Text>(start, "cnt")->setString("-" + std::to_string(Cup2022DataSingleton::GetConsumeTicketByConfig()));
    if (!next) return;
    showPrize(*chapter.skill, *next);
    initOppo(*next);
}

// ---- The path

void Cup2022DetailLayer::showPath(const cfg::Cup2022Item& chapter, int passed) {
    const RefPtr<DrawNode> path = DrawNode::create();
    path->setLineWidth(8);
    // The lines keep the default order, so that the stands, at 1 and 2, cover their ends.
    find<Node>("Mapbg")->addChild(path);
    Vec2 last;
    for (int i = 0; i < int(chapter.skill->oppoIds.size()); ++i) {
        const cfg::Cup2022Oppo& stop = cfg::Tables::In().cup2022Oppos.get(chapter.skill->oppoIds[size_t(i)]);
        const Vec2 position = {stop.posX, stop.posY};
        // The colour belongs to the stretch that leads to stop i. With 2 passed, the stretches to
        // stops 1 and 2 are green, so the green line reaches the next opponent.
        if (i > 0) drawDottedLine(*path, last, position, i <= passed ? passedColour : remainingColour);
        last = position;
        // The list of stops also holds the goal: an entry for which getOpponent gives nothing is
        // drawn as the flag.
        if (getOpponent(cfg::Tables::In(), chapter, i)) {
            showOpponentOnPath(stop, i == passed);
        } else {
            showGoal(chapter, position);
        }
    }
}

void Cup2022DetailLayer::showOpponentOnPath(const cfg::Cup2022Oppo& opponent, bool isNext) {
    const RefPtr<Node> stand = load(isNext ? "2022Cup/map/MapPlayerPosNode.csb" : "2022Cup/map/MapOppoNode.csb");
    stand->setPosition({opponent.posX, opponent.posY});
    // The next opponent stands above its neighbours, as its larger head may overlap them.
    find<Node>("Mapbg")->addChild(stand, isNext ? 2 : 1);
    const RefPtr<Sprite> head = DressUp::getHeadSprite(opponent.suitId, opponent.headId);
    const float size = isNext ? 0.8f : 0.5f;
    head->setScale(-size, size);  // mirrored, to face the player
    head->setPosition({0, isNext ? 70.0f : 10.0f});
    stand->addChild(head);
}

void Cup2022DetailLayer::showGoal(const cfg::Cup2022Item& chapter, Vec2 position) {
    // The goal's node is already in the layout and is only moved to the stop.
    Node* const goal = find<Node>("Node_Target2");
    goal->setPosition(position);
    goal->setLocalZOrder(1);
    const RefPtr<LoadEffect> light = LoadEffect::createEffect("VFX_Light.csb");
    light->setScale(0.28f);
    light->playLoop("Loop");
    goal->addChild(light);
    find<Node>(goal, "Icon")->setPicture(chapter.flagIcon);
    // Lifts the flag above the light, which was added with the default order.
    find<Node>(goal, "Icon")->setLocalZOrder(1);
}

// ---- The next match

void Cup2022DetailLayer::showPrize(const cfg::Skill2022Item& skill, const cfg::Cup2022Oppo& opponent) {
    constexpr const char* icons[] = {"coin", "diamond", "sp"};  // kinds of rewards, from 1 on
    float x = 172;                                              // of the rightmost icon
    for (int kind = 1; kind <= int(std::size(icons)); ++kind) {
        Node* const icon = find<Node>(find<Node>("Node_bottom"), icons[kind - 1]);
        icon->setVisible(countReward(opponent, kind) > 0);
        // Icons are packed from the right, and a hidden one takes no room. With coins and sp but
        // no diamonds, the coin goes to 172 and sp to 112.
        icon->setPositionX(x);
        if (icon->isVisible()) x -= 60;
    }
    // Skill points stay out of the packed row: they have a node of their own, with the picture of
    // this chapter's skill and the amount.
    const int points = countReward(opponent, skillPoints);
    Node* const icon = find<Node>(find<Node>("Node_bottom"), "skill");
    icon->setVisible(points > 0);
    icon->setPicture(skill.icon);
    find<ui::Text>(icon, "Text_1")->setString("X" + std::to_string(points));
}

void Cup2022DetailLayer::initOppo(const cfg::Cup2022Oppo& opponent) {
    const Equip_abstract* suit = ResourceItemDataFactory::getEquipModel(opponent.suitId);
    // A suit id without a model falls back to suit 0. The name and the index below are taken from
    // the suit found, so they follow the fallback.
    if (!suit) suit = EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, 0);
    setNextOpponent({.nick = suit->getDisplayName(),
                     .rank = opponent.aiRank,
                     .index = opponent.aiIndex,
                     .head = opponent.headId,
                     .suit = suit->index});
    const RefPtr<PlayerAnimate> figure = placeFigure("Node_Oppo");
    // placeFigure gives both figures the same stance, so the opponent is mirrored here.
    figure->setScaleX(-1);
    DressUp::setRole(figure->getSkeleton(), Global::In().opponentCharacter->role);
}

// The parent node keeps the figure; the returned pointer is for the caller to dress or turn it.
RefPtr<PlayerAnimate> Cup2022DetailLayer::placeFigure(const char* node) {
    RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
    figure->addShadow();
    figure->displayAnimation(GameAnimationType::MenuStand, true);
    find<Node>(node)->addChild(figure);
    return figure;
}

void Cup2022DetailLayer::pkBtnCallBack() {
    if (!cup().HasTicket()) return void(openPopUp(Cup2022TicketTipLayer::create()));
    // Blocks a second tap while the payment is under way, which could spend another ticket.
    find<ui::Button>("ButtonPk")->setEnabled(false);
    cup().UseTicket(ifAlive(this, [this](bool isPaid) {
        // A failed payment gives the button back. After a successful one it stays disabled, as the
        // match is about to start.
        find<ui::Button>("ButtonPk")->setEnabled(!isPaid);
        if (!isPaid) return;
        Cup2022DataSingleton::RefreshTicket();
        // The position and the mode are set before the animation opens, so that they are in place
        // for whatever follows it.
        cup().curPlayPos = cup().GetPlayPosByItem(cup().curItemId);
        Global::In().gameMode = GameMode::Cup2022;
        openPopUp(GameModeAni::create());
    }));
}
