/*
 * Draws a skill's row in one of three looks. init sets the texts, which stay the same, and keeps
 * both icon paths; refresh paints all that depends on the state. init doesn't choose a state, so
 * the owner has to call refresh after creating the row, and again after each change. Taps go
 * straight to the owner's callback.
 */
#include "modes/cup2022/Cup2022SkillItem.h"

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"

namespace {

struct Look {
    const char* background;
    Color3B edge, face;  // of the button
    uint8_t detailOpacity;
    Color3B name;
};

// In the order of SkillState.
constexpr Look looks[] = {
    {"Riruvudur/2022Skill/ui/Skill_Bottom_Gray.png", {107, 94, 77}, {134, 120, 107}, 76, {64, 57, 49}},
    {"Riruvudur/2022Skill/ui/Skill_Bottom_Blue.png", {193, 115, 0}, {255, 169, 1}, 89, {5, 74, 89}},
    {"Riruvudur/2022Skill/ui/Skill_Bottom_Green.png", {113, 166, 47}, {139, 207, 58}, 114, {39, 106, 79}},
};

}  // namespace

bool Cup2022SkillItem::init(const cfg::Skill2022Item& skill, std::function<void()> onTapped) {
    if (!BaseNode::init()) return false;
    icon = skill.icon;
    grayIcon = skill.grayIcon;
    initRootNode("2022Skill/ui/2022SkillItem.csb");
    setTextWithLanguage(find<ui::Text>("skillTxt"), skill.nameTextId);
    setTextWithLanguage(find<ui::Text>("skillDetailTxt"), skill.descTextId);
    onTap("equipBtn", std::move(onTapped));
    return true;
}

void Cup2022SkillItem::refresh(SkillState state) {
    const bool locked = state == SkillState::Locked;
    // The state's number is the index: Equipped is 2 and takes the green entry. A new state needs
    // an entry at the same place, or this reads past the end.
    const Look& look = looks[size_t(state)];
    find<Node>("icon")->setPicture(locked ? grayIcon : icon);
    find<Node>("blue")->setPicture(look.background);
    find<ui::Layout>("equipBtn")->setBackgroundColor(look.edge);
    find<ui::Layout>("PanelCloseUI")->setBackgroundColor(look.face);
    find<ui::Layout>("skillDetailBg")->setBackgroundOpacity(look.detailOpacity);
    find<ui::Text>("skillTxt")->setTextColor(look.name);
    find<Node>("get")->setVisible(locked);
    // Free shows selectBg alone, Equipped shows it together with select.
    find<Node>("selectBg")->setVisible(!locked);
    find<Node>("select")->setVisible(state == SkillState::Equipped);
}
