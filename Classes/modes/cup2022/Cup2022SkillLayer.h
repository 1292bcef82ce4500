#pragma once

#include <vector>

#include "modes/cup2022/Cup2022SkillItem.h"
#include "ui/base/BaseLayer.h"

// The skills that the cup gives, a page of the main menu. The player chooses which of them he takes into matches;
// that is saved when he leaves.
class Cup2022SkillLayer : public BaseLayer {
public:
    static RefPtr<Cup2022SkillLayer> create() { return make<Cup2022SkillLayer>(); }
    bool init() override;
    void onExit() override;

private:
    void initListView();
    void tapped(size_t index);
    void refreshItems();
    void refEquipSkill();

    std::vector<SkillState> states;  // in the order of their table, which is that of the slots as well
    std::vector<RefPtr<Cup2022SkillItem>> items;
};
