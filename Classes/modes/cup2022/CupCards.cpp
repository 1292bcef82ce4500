/*
 * Builds a chapter's card from its table row and the player's progress. An unreleased chapter gets
 * a plain placeholder; others get the full card, with a lock if the player has too few cups.
 * showPath adds a step for each opponent and the flag behind the last. The list uses isOpen too,
 * so a card's look and its reaction to taps agree.
 */
#include "modes/cup2022/CupCards.h"

#include "core/MultiLanguageUtils.h"
#include "core/tables/Tables.h"
#include "economy/league/League2021Layer.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"
#include "modes/cup2022/Cup2022SkillProgressNode.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/cup2022/CupRules.h"
#include "ui/base/BaseNode.h"

namespace {

constexpr Color3B green = {0, 199, 7}, black = {0, 0, 0};
constexpr float stepWidth = 24, stepHeight = 18;
constexpr Vec2 goalOffset = {23, 23};

template <class T> T* find(Node* card, const char* name) { return BaseNode::find<T>(card, name); }

// Kind 1 has no mark, 2 is elite, and 3 or more is a boss. The comparison serves as the index:
// kind 2 gives picture 0, kind 3 gives picture 1.
void markStrength(Node* mark, int kind) {
    constexpr const char* pictures[] = {"Riruvudur/2022Cup/res1/Elite_status.png",
                                        "Riruvudur/2022Cup/res1/Boss_status.png"};
    mark->setVisible(kind > 1);
    if (kind > 1) mark->setPicture(pictures[kind > 2]);
}

// With 2 passed in an open chapter, steps 0 and 1 are green with green lines, step 2 is green with
// the white mark and a black line, and the rest are black. A locked chapter has no next step.
RefPtr<Node> makeStep(int index, int passed, bool isOpen, int kind) {
    const bool isNext = index == passed && isOpen;
    const RefPtr<Node> step = BaseNode::load("2022Cup/LevelNode.csb");
    find<ui::Text>(step, "level")->setString(std::to_string(index + 1));
    find<Node>(step, "white")->setVisible(isNext);
    find<Node>(step, "green")->setColor(index < passed || isNext ? green : black);
    find<Node>(step, "line")->setColor(index < passed ? green : black);
    markStrength(find<Node>(step, "dot"), kind);
    // The half centres a step in its width: step 0 is at 12, step 1 at 36.
    step->setPosition({stepWidth * (float(index) + 0.5f), stepHeight});
    return step;
}

void addSprite(Node& parent, const std::string& picture, Vec2 at, float scale, Color3B tint = {}) {
    const RefPtr<Sprite> sprite = Sprite::create(picture);
    sprite->setPosition(at);
    sprite->setScale(scale);
    sprite->setColor(tint);
    parent.addChild(sprite);
}

// The opponents one after another, and the flag at the end.
void showPath(Node& path, const cfg::Cup2022Item& chapter, int passed) {
    int index = 0;
    while (const auto opponent = getOpponent(cfg::Tables::In(), chapter, index)) {
        path.addChild(makeStep(index, passed, cupCards::isOpen(chapter), opponent->kind));
        ++index;
    }
    // After the loop, index is the number of opponents, so the flag follows the last step: 7
    // opponents put it at 23 + 168 = 191.
    const Vec2 goal = goalOffset + Vec2{stepWidth * float(index), 0};
    // Added before the flag to lie behind it, and green only when every opponent is beaten.
    addSprite(path, "Riruvudur/2022Skill/Skill_mask.png", goal, 0.45f, passed < index ? black : green);
    addSprite(path, chapter.flagIcon, goal, 0.65f);
}

}  // namespace

bool cupCards::isUnreleased(const cfg::Cup2022Item& chapter) { return chapter.unlockBg.empty() || !chapter.skill; }
bool cupCards::isOpen(const cfg::Cup2022Item& chapter) {
    // Having exactly the needed number of cups is enough.
    return !isUnreleased(chapter) && League2021Layer::getTotalCup() >= chapter.needCups;
}

RefPtr<Node> cupCards::make(const cfg::Cup2022Item& chapter) {
    // Has to come first, as the code below dereferences the skill, which an unreleased chapter may
    // lack.
    if (isUnreleased(chapter)) return BaseNode::load("2022Cup/2022cupUnOpenitem.csb");
    const RefPtr<Node> card = BaseNode::load("2022Cup/2022cupUnLockitem.csb");
    const int passed = Cup2022DataSingleton::getInstance()->GetPlayPosByItem(chapter.id);
    const bool open = isOpen(chapter);
    find<Node>(card, "Bg")->setPicture(open ? chapter.unlockBg : chapter.lockBg);
    find<Node>(card, "NodeLock")->setVisible(!open);
    find<Node>(card, "PassSprite")->setVisible(isChapterPassed(chapter, passed));
    find<ui::Text>(card, "NameText")->setString(open ? getStringWithId(chapter.nameTextId) : "");
    find<ui::Text>(card, "TextLockCnt")->setString(std::to_string(chapter.needCups));
    setTextWithLanguage(find<ui::Text>(card, "RewardText"), chapter.skill->nameTextId);
    // A locked chapter shows 0 percent, whatever progress is stored.
    find<Cup2022SkillProgressNode>(card, "NodeReward")
        ->setPercent(*chapter.skill, open ? Cup2022DataSingleton::GetSkillPercent(chapter.id, passed) : 0);
    showPath(*find<Node>(card, "levels"), chapter, passed);
    return card;
}
