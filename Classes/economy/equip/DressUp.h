#pragma once

#include <string>

#include "core/EquipTypes.h"
#include "engine/figure/Skeleton.h"
#include "engine/tree/Sprite.h"

struct S2CRoles;

// Puts clothes, skin and rackets on a figure, by the names of the equipment ("Sport"). A figure without a skeleton
// stays as it is.
class DressUp {
public:
    // ---- The player's own body
    static void setBody(Skeleton* skeleton, const std::string& colour, bool male);
    static void setHeadFile(Skeleton* skeleton, const std::string& headId, bool male, const std::string& hairColour);
    static std::string getHeadImageFilePath(bool male, const std::string& headId, const std::string& hairColour);

    // ---- Piece by piece
    static void setShirtFile(Skeleton* skeleton, const std::string& id, bool male);
    // Shorts, or else a skirt.
    static void setPantsFile(Skeleton* skeleton, const std::string& id, bool shorts);
    static void setShoesFile(Skeleton* skeleton, const std::string& id);
    static void setSocksFile(Skeleton* skeleton, const std::string& id);
    static void setRacketFile(Skeleton* skeleton, const std::string& id);

    // ---- From head to foot
    // A costume goes over everything; where it has no hat, the player's own head shows. "NONE" changes nothing.
    static void setSkin(Skeleton* skeleton, const std::string& skinId, bool male, const std::string& headId,
                        const std::string& hairColour);
    // Everything that somebody wears. Unknown pieces count as the first of their kind.
    static void setRole(Skeleton* skeleton, const S2CRoles& role);
    // The plain clothes that the figure was drawn in.
    static void reset(Skeleton* skeleton);

    // The name of a piece, by its place in the list of its kind.
    static std::string getEquipName(EN_EQUIP_TYPE type, int index);

    // A head for lists: the hat of the suit that the reward stands for, or else a player with this headwear.
    static RefPtr<Sprite> getHeadSprite(int rewardId, int headIndex);
};
