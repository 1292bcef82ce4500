#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Node.h"
#include "simulation/control/PlayerTypes.h"

class CharacterData;

// A player's endurance and skill in the corner of the screen. Shows nothing until the match has given it a place.
class PlayerStateBar {
public:
    explicit PlayerStateBar(CharacterData* record);

    void initNode(Node* newRoot);
    void refreshStateBar(int maxEndurance);
    // Called every frame: the white bar behind follows slowly.
    void ajustEnduranceBar(EnduranceState state);
    // The ratio is a share of the maximum. With bombs, what is lost blows up.
    void setEnduranceBar(float ratio, bool withBombs);
    // The gauge runs from 0 to 100.
    void setSkillProgress(Skill skill, int gauge);

private:
    RefPtr<CharacterData> record;
    WeakPtr<Node> root;
};
