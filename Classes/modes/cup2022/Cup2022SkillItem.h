#pragma once

#include "core/tables/Records.h"
#include "ui/base/BaseNode.h"

// Free is unlocked, but not equipped.
enum class SkillState { Locked, Free, Equipped };

// A row of the skills screen.
class Cup2022SkillItem : public BaseNode {
public:
    static RefPtr<Cup2022SkillItem> create(const cfg::Skill2022Item& skill, std::function<void()> onTapped) {
        return make<Cup2022SkillItem>(skill, std::move(onTapped));
    }
    using BaseNode::init;
    bool init(const cfg::Skill2022Item& skill, std::function<void()> onTapped);

    void refresh(SkillState state);

private:
    std::string icon, grayIcon;
};
