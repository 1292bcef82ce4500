#pragma once

#include "engine/tree/Sprite.h"
#include "simulation/control/PlayerTypes.h"

class CharacterData;
class LoadEffect;

// A player's endurance and skill in the corner of the screen. Shows nothing until the match has given it a place there,
// and owns none of what it shows.
class PlayerStateBar {
public:
    explicit PlayerStateBar(CharacterData* record);

    // The place has the nodes "eduBg", "eduBar", "eduBarWhite" and "gapSpNode".
    void initNode(Node* newRoot);
    void refreshStateBar(int maxEndurance);
    // Called every frame: the white bar behind follows slowly.
    void ajustEnduranceBar(EnduranceState state);
    // The ratio is a share of the maximum. With bombs, what is lost blows up.
    void setEnduranceBar(float ratio, bool withBombs);
    // The gauge runs from 0 to 100.
    void setSkillProgress(Skill skill, int gauge);
    Vec2 getSkillPlace() const;  // in the window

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
