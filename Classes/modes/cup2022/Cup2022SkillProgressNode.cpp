/*
 * Lays a partly revealed colour icon over the gray one, with the percentage as text, capped at
 * 100.
 */
#include "modes/cup2022/Cup2022SkillProgressNode.h"

#include <algorithm>

#include "engine/tree/ProgressTimer.h"
#include "engine/ui/Text.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<Cup2022SkillProgressNode> cup2022SkillProgressNode("Cup2022SkillProgressNode");

}  // namespace

void Cup2022SkillProgressNode::setPercent(const cfg::Skill2022Item& skill, int percent) {
    find<Node>("gray")->setPicture(skill.grayIcon);
    find<ui::Text>("percent")->setString(std::to_string(std::min(percent, 100)) + "%");

    Node* const mask = find<Node>("mask");
    // Removes the bar of an earlier call, or they would pile up.
    mask->removeAllChildren();
    const RefPtr<ProgressTimer> colour = ProgressTimer::create(Picture::find(skill.icon));
    if (!colour) return;
    // Grows from the bottom edge and in height only: 40 percent reveals the lowest 40 percent of
    // the icon.
    colour->setMidpoint({0, 0});
    colour->setBarChangeRate({0, 1});
    colour->setPercentage(float(percent));
    mask->addChild(colour);
}
