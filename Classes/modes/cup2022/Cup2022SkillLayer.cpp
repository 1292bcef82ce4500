/*
 * Lets the player choose skills and keeps the choice in memory until the page closes. The states,
 * the items and the skills table share one index, which is also the slot number when saving. A tap
 * changes one state, then refreshItems redraws the rows and the icons of the equipped skills.
 * onExit compares the states with the stored ones and writes the differences.
 */
#include "modes/cup2022/Cup2022SkillLayer.h"

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "core/tables/Tables.h"
#include "engine/ui/ListView.h"
#include "modes/cup2022/Cup2022ListLayer.h"
#include "progress/cup2022/Cup2022DataSingleton.h"

namespace {

// X of the row of equipped skills, indexed by their count, to keep it centred.
constexpr float rowPositions[] = {318, 318, 302, 285, 268, 245};
// The positions cover counts from 0 to 5, so there is room for five icons.
constexpr size_t maxIcons = std::size(rowPositions) - 1;

Cup2022DataSingleton& cup() { return *Cup2022DataSingleton::getInstance(); }
const auto& skills() { return cfg::Tables::In().skill2022Items.rows(); }

}  // namespace

bool Cup2022SkillLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("2022Skill/ui/2022SkillUI.csb", false);
    initListView();
    refreshItems();
    return true;
}

void Cup2022SkillLayer::initListView() {
    const std::vector<int> equipped = cup().GetAllInstallSkill();
    auto* const list = find<ui::ListView>("listView");
    list->setScrollBarEnabled(false);
    for (const auto& skill : skills()) {
        const bool isEquipped = std::ranges::find(equipped, skill->id) != equipped.end();
        // The lock is checked first, so a locked skill is never shown as equipped.
        states.push_back(!cup().IsUnLockSkill(skill->id) ? SkillState::Locked
                         : isEquipped                    ? SkillState::Equipped
                                                         : SkillState::Free);
        // The index is captured before the row is added, so it is the row's own place.
        items.push_back(Cup2022SkillItem::create(*skill, [this, index = items.size()] { onSkillTapped(index); }));
        list->append(items.back());
    }
}

// The last equipped skill can't be removed.
void Cup2022SkillLayer::onSkillTapped(size_t index) {
    SkillState& state = states[index];
    if (state == SkillState::Locked) {
        // A locked skill leads to the chapters instead, unless their list is already open.
        if (!Cup2022ListLayer::Inst) openPopUp(Cup2022ListLayer::create(true));
    } else if (state == SkillState::Free) {
        state = SkillState::Equipped;
    } else if (std::ranges::count(states, SkillState::Equipped) > 1) {
        state = SkillState::Free;
    }
    refreshItems();
}

void Cup2022SkillLayer::refreshItems() {
    for (size_t i = 0; i < items.size(); ++i) items[i]->refresh(states[i]);
    refEquipSkill();
}

void Cup2022SkillLayer::refEquipSkill() {
    Node* const row = find<Node>("iconNode");
    // Hides all icons first, since fewer skills may be equipped than at the last call.
    for (const RefPtr<Node>& icon : row->getChildren()) icon->setVisible(false);
    size_t shown = 0;
    // Equipped skills fill the icons from the left without gaps: slots 1 and 4 use icon1 and
    // icon2, and the row moves to 302. Skills beyond the fifth stay equipped but get no icon.
    for (size_t i = 0; i < states.size() && shown < maxIcons; ++i) {
        if (states[i] != SkillState::Equipped) continue;
        Node* const icon = find<Node>(row, "icon" + std::to_string(++shown));
        icon->setPicture(skills()[i]->icon);
        icon->setVisible(true);
    }
    row->setPositionX(rowPositions[shown]);
}

void Cup2022SkillLayer::onExit() {
    const Batch batch("Cup2022SkillLayer::SkillUpdate");
    for (int slot = 0; slot < int(states.size()); ++slot) {
        const int skill = states[size_t(slot)] == SkillState::Equipped ? skills()[size_t(slot)]->id : 0;
        // A slot holds its skill's id, or 0 when it isn't equipped. Unchanged slots are skipped,
        // so closing the page without a change writes nothing.
        if (skill != cup().GetSkillState(slot)) cup().SetSkillState(slot, skill, nullptr);
    }
    BaseLayer::onExit();
}
