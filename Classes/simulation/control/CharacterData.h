#pragma once

#include <functional>
#include <map>

#include "NetSystem/NetModels/S2CRoles.h"
#include "core/EquipTypes.h"
#include "engine/base/Ref.h"
#include "simulation/ai/AIStrategyData.h"
#include "simulation/control/PlayerTypes.h"

// Who plays on one side of a match: looks, equipment, skills, and the three properties that decide how well.
class CharacterData : public Ref {
public:
    // 0 for a property that nobody has set.
    float getPropertyFloat(EN_PROPERTY_TYPE type) const;
    int getPropertyInt(EN_PROPERTY_TYPE type) const { return int(getPropertyFloat(type)); }
    // What the attributes, to which equipment adds up, are worth in a match.
    void caculateProperty();

    // The signed-in player.
    void initSelfData();
    // Keeps his name and looks on the server.
    void saveSet_network(std::function<void(bool)> done);
    // A computer opponent who looks like anybody; his trophies lie a little above the given ones.
    void initAIProperty(int playerTrophies);
    bool looksLike(const CharacterData& other) const;
    // As strong as the strategy says.
    void setVSAIProperty();
    // The opponent of the very first match.
    void initTutorialAI();
    // Somebody whom the game server has sent.
    void initVsPlayerData(const S2CRoles& sent);

    RacketLook getRacketLook() const;
    // A full gauge turns into one of these. Players without any of their own have those that their league knows.
    std::vector<Skill> getSkills(int leagueLevel) const;

    S2CRoles role;
    AIStrategyData strategy;
    std::map<EN_PROPERTY_TYPE, float> properties;
    std::map<EN_PROPERTY_TYPE, int> attributes;

private:
    // The attributes that the role's equipment gives.
    void countEquips();
};
