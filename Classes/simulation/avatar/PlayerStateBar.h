#pragma once

#include "engine/tree/Sprite.h"
#include "simulation/control/PlayerTypes.h"

class CharacterData;
class LoadEffect;

// A player's endurance bar and skill gauge in the corner of the screen. Does nothing until initNode() has given it its
// nodes, which it doesn't own.
class PlayerStateBar {
public:
    explicit PlayerStateBar(CharacterData* record);

    // The root must contain the nodes "eduBg", "eduBar", "eduBarWhite" and "gapSpNode".
    void initNode(Node* newRoot);
    void refreshStateBar(int maxEndurance);
    // Call it every frame: colours the bar, and lets the white one behind it follow slowly.
    void ajustEnduranceBar(EnduranceState state);
    // `ratio` goes from 0 to 1. With bombs, explosions run over the lost part.
    void setEnduranceBar(float ratio, bool withBombs);
    // The gauge runs from 0 to 100.
    void setSkillProgress(Skill skill, int gauge);
    Vec2 getSkillPlace() const;  // in window coordinates

    // An explosion that removes itself.
    static RefPtr<Sprite> createBombSp();

private:
    void rebuildSkillButton();
    void showSkillReady(Skill skill);

    RefPtr<CharacterData> record;
    WeakPtr<Node> background, bar, whiteBar;
    WeakPtr<Node> skillNode;
    WeakPtr<Sprite> wave;
    WeakPtr<LoadEffect> readyEffect;
};
