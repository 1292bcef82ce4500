#pragma once

#include "core/tables/Records.h"
#include "ui/base/CsbNode.h"

// A skill's icon as a progress bar: colour fills it from below as its chapter is passed.
class Cup2022SkillProgressNode : public CsbNode_abstract {
public:
    void setPercent(const cfg::Skill2022Item& skill, int percent);
};
