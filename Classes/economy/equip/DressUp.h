#pragma once

#include <string>

#include "core/EquipTypes.h"
#include "engine/figure/Skeleton.h"
#include "engine/tree/Sprite.h"

struct S2CRoles;

// Sets the pictures of a figure's skeleton: skin, clothes and racket, by the name of the equipment ("Sport"). A null
// skeleton is ignored.
class DressUp {
public:
    // ---- Body and head
    static void setBody(Skeleton* skeleton, const std::string& colour, bool male);
    static void setHeadFile(Skeleton* skeleton, const std::string& headId, bool male, const std::string& hairColour);
    static std::string getHeadImageFilePath(bool male, const std::string& headId, const std::string& hairColour);

    // ---- Single items
    static void setShirtFile(Skeleton* skeleton, const std::string& id, bool male);
    // Shorts, or else a skirt.
    static void setPantsFile(Skeleton* skeleton, const std::string& id, bool shorts);
    static void setShoesFile(Skeleton* skeleton, const std::string& id);
    static void setSocksFile(Skeleton* skeleton, const std::string& id);
    static void setRacketFile(Skeleton* skeleton, const std::string& id);

    // ---- Whole outfits
    // Puts on a suit, which replaces all other clothes, and the hair if it has a hat. "NONE" changes nothing.
    static void setSkin(Skeleton* skeleton, const std::string& skinId, bool male, const std::string& headId,
                        const std::string& hairColour);
    // Everything that a player wears. Unknown items fall back to the first of their type.
    static void setRole(Skeleton* skeleton, const S2CRoles& role);
    // Restores the plain clothes of the original figure.
    static void reset(Skeleton* skeleton);

    // The name of an item, or of the first of its type if the index is unknown.
    static std::string getEquipName(EN_EQUIP_TYPE type, int index);

    // A head for lists: the hat of the suit with this resource id, or else a face with this headwear.
    static RefPtr<Sprite> getHeadSprite(int suitRid, int headIndex);
};
