/*
 * Builds the column of one level from csb files and two reward nodes. The level is fixed in init;
 * refresh compares it with the level of the given pass to set bar, lock and buy button.
 */
#include "modes/pass/PassColumn.h"

#include "engine/ui/ImageView.h"
#include "engine/ui/Text.h"

namespace {

constexpr Size wholeBar = {181, 20}, endOfBar = {157, 19};

}  // namespace

bool PassColumn::init(const LevelPassItem& item) {
    if (!BaseNode::init()) return false;
    level = item.iID;
    initRootNode("2021LevelsPass/levelspassitem.csb");
    free = PassRewardNode::create(item, PassReward::Free);
    paid = PassRewardNode::create(item, PassReward::Paid);
    find<Node>("FNode")->addChild(free);
    find<Node>("PNode")->addChild(paid);
    find<Node>("LNode")->addChild(load("2021LevelsPass/levelspasslevelitem.csb"));
    find<ui::Text>("level")->setString(std::to_string(level));
    find<ui::Text>("gemnum")->setString(std::to_string(item.gems));
    return true;
}

void PassColumn::refresh(const LevelPass& pass) {
    free->refresh(pass);
    paid->refresh(pass);
    find<Node>("ImageBarH")->setVisible(level < pass.level);
    find<Node>("lockpicl")->setVisible(level >= pass.level);
    // The current level gets the shorter bar, except at level 1.
    find<Node>("ImageBar")->setContentSize(pass.level > 1 && pass.level == level ? endOfBar : wholeBar);
    // At level 5 the button shows in column 4 only, and at the top level nowhere.
    find<Node>("buyGem")->setVisible(pass.level == level + 1 && pass.level < LevelPass::topLevel);
}
