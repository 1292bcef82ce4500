#include "simulation/avatar/PlayerStateBar.h"

#include "simulation/control/CharacterData.h"

PlayerStateBar::PlayerStateBar(CharacterData* record) : record(record) {}

void PlayerStateBar::initNode(Node* newRoot) { root = newRoot; }

void PlayerStateBar::refreshStateBar(int) {}

void PlayerStateBar::ajustEnduranceBar(EnduranceState) {}

void PlayerStateBar::setEnduranceBar(float, bool) {}

void PlayerStateBar::setSkillProgress(Skill, int) {}
