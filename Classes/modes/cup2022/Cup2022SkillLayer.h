#pragma once

#include <vector>

#include "modes/cup2022/Cup2022SkillItem.h"
#include "ui/base/BaseLayer.h"

// The skills page of the main menu, where the player equips the cup's skills for matches. The choice is saved when the
// page closes.
class Cup2022SkillLayer : public BaseLayer {
public:
    static RefPtr<Cup2022SkillLayer> create() { return make<Cup2022SkillLayer>(); }
    bool init() override;
    void onExit() override;

private:
    void initListView();
    void onSkillTapped(size_t index);
    void refreshItems();
    void refEquipSkill();

    std::vector<SkillState> states;  // by slot, in the order of the skills table
    std::vector<RefPtr<Cup2022SkillItem>> items;
};
