/*
 * Puts the next opponent into Global, either a given challenger or a random one near the player's
 * league rank. Both functions finish the character first and store it last, replacing the previous
 * opponent.
 */
#include "match/Opponents.h"

#include <cstdlib>

#include "economy/league/League2021Layer.h"
#include "match/CaculateTools.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"

namespace {

constexpr int randomPieces = 9, randomLevels = 5;

// The piece is fixed by the caller, but its level is drawn from 0 to 4.
C2SEquipData createEquip(int index) { return {index, std::rand() % randomLevels}; }
C2SEquipData createRandomEquip() { return createEquip(std::rand() % randomPieces); }

}  // namespace

void setNextOpponent(const Challenger& challenger) {
    S2CRoles role;
    // Numbers the challengers of all ranks in one row from 1; this stays unique as long as index
    // is below opponentsPerRank.
    role.id = challenger.rank * Challenger::opponentsPerRank + challenger.index + 1;
    role.male = challenger.male;
    role.nick = challenger.nick;
    role.bodyColor = "white";
    role.hairColor = "black";
    role.ranking = CaculateTools::getLvlRank(challenger.rank);
    role.equips = {createEquip(challenger.head), createRandomEquip(), createRandomEquip(), createRandomEquip(),
                   createEquip(challenger.suit)};

    const RefPtr<CharacterData> opponent = make<CharacterData>();
    opponent->initVsPlayerData(role);
    opponent->strategy.initWithRank(challenger.rank, challenger.index);
    opponent->setVSAIProperty();
    Global::In().opponentCharacter = opponent;
}

void setRandomOpponent() {
    const RefPtr<CharacterData> opponent = make<CharacterData>();
    opponent->strategy.initWithRank(League2021Layer::getRankLevel() + 1, -1);
    opponent->initAIProperty(League2021Layer::getTotalCup());
    // The first piece is drawn from 0 to 9, the middle three from 0 to 8, and the last is always
    // 0.
    opponent->role.equips = {createEquip(std::rand() % 10), createRandomEquip(), createRandomEquip(),
                             createRandomEquip(), createEquip(0)};
    Global::In().opponentCharacter = opponent;
}
