#pragma once

#include <functional>
#include <map>

#include "NetSystem/NetModels/S2CRoles.h"
#include "core/EquipTypes.h"
#include "engine/base/Ref.h"
#include "simulation/ai/AIStrategyData.h"
#include "simulation/control/PlayerTypes.h"

// A player of a match, human or computer: looks, equipment, skills, and the properties hit, endurance and speed.
class CharacterData : public Ref {
public:
    // 0 if the property isn't set.
    float getPropertyFloat(EN_PROPERTY_TYPE type) const;
    int getPropertyInt(EN_PROPERTY_TYPE type) const { return int(getPropertyFloat(type)); }
    // Computes the properties for a match from `attributes`.
    void caculateProperty();

    // Loads the signed-in player.
    void initSelfData();
    // Saves the player's name and looks on the server.
    void saveSet_network(std::function<void(bool)> done);
    // Makes a computer opponent with random looks and up to 300 trophies more than the player.
    void initAIProperty(int playerTrophies);
    bool looksLike(const CharacterData& other) const;
    // Computes attributes and properties from `strategy`.
    void setVSAIProperty();
    // The opponent of the tutorial.
    void initTutorialAI();
    // Takes over a player who may come from another device: checks equipment and properties.
    void initVsPlayerData(const S2CRoles& sent);

    RacketLook getRacketLook() const;
    // The skills that a full gauge can trigger. Without any of his own, a player has those of his league.
    std::vector<Skill> getSkills(int leagueLevel) const;

    S2CRoles role;
    AIStrategyData strategy;
    std::map<EN_PROPERTY_TYPE, float> properties;
    std::map<EN_PROPERTY_TYPE, int> attributes;

private:
    // Sums up the attributes of the role's equipment.
    void sumEquipAttributes();
};
