/*
 * Dresses a skeleton by putting pictures into its named slots; body and suit pictures are filed
 * under the slot names. setRole() does a whole figure: it resets the clothes, puts on body, head
 * and single items, and then lays the suit over them. Trousers and skirt use different slots, and
 * showLegs() decides which are visible. With a null skeleton nothing is changed.
 */
#include "economy/equip/DressUp.h"

#include <algorithm>

#include "NetSystem/NetModels/S2CRoles.h"
#include "economy/equip/EquipDataManager.h"

namespace {

constexpr const char* bodySlots[] = {
    "body",      "face",          "left_backarm",  "left_forearm",     "left_hand",  "left_leg_thigh",
    "left_leg",  "right_backarm", "right_forearm", "right_hand_Close", "right_hand", "right_leg_thigh",
    "right_leg",
};
// Every slot that a suit or reset() replaces. The racket isn't among them, so both leave it as it
// is.
constexpr const char* clothesSlots[] = {
    "body_female_skirt",   "body_pelvis",         "body_shirt",          "hair",
    "left_backarm_shirt",  "left_backleg_short",  "left_forearm_shirt",  "left_foreleg_short",
    "left_shoe",           "left_socks",          "right_backarm_shirt", "right_backleg_short",
    "right_forearm_shirt", "right_foreleg_short", "right_shoe",          "right_socks",
};

std::string pathOf(const std::string& name) { return "equips/" + name + ".png"; }

void wear(Skeleton* skeleton, const std::string& slot, const std::string& name) {
    if (skeleton) skeleton->setSlotPicture(slot, Picture::find(pathOf(name)));
}

// Switches visibility only: hidden slots keep their pictures, and body_pelvis and the foreleg
// slots aren't affected.
void showLegs(Skeleton* skeleton, bool skirt, bool shorts) {
    if (!skeleton) return;
    skeleton->setSlotVisible("body_female_skirt", skirt);
    skeleton->setSlotVisible("left_backleg_short", shorts);
    skeleton->setSlotVisible("right_backleg_short", shorts);
}

// Unknown items fall back to the first of their type.
const EquipStatic& getItem(EN_EQUIP_TYPE type, int index) {
    const EquipsCollection& all = *EquipDataManager::getInstance()->getEquipsCollection(type);
    const Equip_abstract* piece = all.getEquip(index);
    return (piece ? piece : all.getDefaultInit())->info;
}

// The colour may come from another device: an unknown one falls back to the first.
std::string getKnownColour(const std::string& wanted, std::initializer_list<const char*> known) {
    // The first colour of a list is its fallback, so the order matters: "green" hair becomes
    // "black". The comparison is case-sensitive.
    return std::ranges::find(known, wanted) == known.end() ? *known.begin() : wanted;
}

std::string getHairColour(const std::string& colour) { return getKnownColour(colour, {"black", "yellow", "orange"}); }
std::string getSkinColour(const std::string& colour) { return getKnownColour(colour, {"white", "brown", "black"}); }

}  // namespace

// ---- Body and head

void DressUp::setBody(Skeleton* skeleton, const std::string& colour, bool male) {
    // Held as a string so that == compares the text and not the address.
    for (const std::string slot : bodySlots) {
        const bool hasVariants = slot == "body" || slot == "face";
        // White and male gives equips/white/bodyM.png for the body, and equips/white/left_hand.png
        // for a hand.
        wear(skeleton, slot, colour + "/" + slot + (!hasVariants ? "" : male ? "M" : "F"));
    }
}

void DressUp::setHeadFile(Skeleton* skeleton, const std::string& headId, bool male, const std::string& hairColour) {
    if (skeleton) skeleton->setSlotPicture("hair", Picture::find(getHeadImageFilePath(male, headId, hairColour)));
}

// Returns a full path, which must not go through pathOf() or wear() again. For a man with yellow
// hair and headId 3 it is equips/Heads/M-yellow-3.png.
std::string DressUp::getHeadImageFilePath(bool male, const std::string& headId, const std::string& hairColour) {
    const std::string sex = male ? "Heads/M-" : "Heads/F-";
    // These two heads have one picture for each sex, so hairColour is ignored.
    if (headId == "Snowman") return pathOf(sex + "snowman");
    if (headId == "Halloween") return pathOf(sex + "black-Halloween");
    return pathOf(sex + hairColour + "-" + headId);
}

// ---- Single items

void DressUp::setShirtFile(Skeleton* skeleton, const std::string& id, bool male) {
    // Only the basic shirt has a separate name for women. Just body_shirt changes here: sleeves
    // left by a suit stay until reset().
    wear(skeleton, "body_shirt", "Shirts/Shirt-" + (id == "Basic" && !male ? "Woman-Basic" : id));
}

void DressUp::setPantsFile(Skeleton* skeleton, const std::string& id, bool shorts) {
    if (shorts) {
        wear(skeleton, "left_backleg_short", "Pants/Short-" + id + "-L");
        wear(skeleton, "right_backleg_short", "Pants/Short-" + id + "-R");
        wear(skeleton, "body_pelvis", "Pants/Short-" + id + "-M");
    } else {
        wear(skeleton, "body_female_skirt", "Pants/Skirt-" + id);
    }
    // The other kind's pictures stay in their slots, so they have to be hidden.
    showLegs(skeleton, !shorts, shorts);
}

void DressUp::setShoesFile(Skeleton* skeleton, const std::string& id) {
    wear(skeleton, "left_shoe", "Shoes/Shoes-" + id + "-L");
    wear(skeleton, "right_shoe", "Shoes/Shoes-" + id + "-R");
}

void DressUp::setSocksFile(Skeleton* skeleton, const std::string& id) {
    wear(skeleton, "left_socks", "Socks/Socks-" + id + "-L");
    wear(skeleton, "right_socks", "Socks/Socks-" + id + "-R");
}

void DressUp::setRacketFile(Skeleton* skeleton, const std::string& id) {
    wear(skeleton, "racket", "Rackets/Racket-" + id);
}

// ---- Whole outfits

void DressUp::setSkin(Skeleton* skeleton, const std::string& skinId, bool male, const std::string& headId,
                      const std::string& hairColour) {
    // Without a suit, the single items put on before remain visible.
    if (skinId == "NONE" || !skeleton) return;
    bool skirt = false;
    for (const std::string slot : clothesSlots) {
        const RefPtr<Picture> picture = Picture::findOptional(pathOf(skinId + "/" + slot));
        // Set even when the suit has no picture for the slot, so that the former clothes don't
        // show beside the suit.
        skeleton->setSlotPicture(slot, picture);
        // The suit has no headgear, and the line above has replaced the hair, so the head is put
        // back.
        if (slot == "hair" && !picture) setHeadFile(skeleton, headId, male, hairColour);
        if (slot == "body_female_skirt" && picture) skirt = true;
    }
    // These suits have trousers as well as a part in the skirt's slot.
    const bool both = skinId == "Samurai" || skinId == "Dragon";
    // A suit with a skirt picture shows the skirt alone, one without it the trousers alone, and
    // these two show both.
    showLegs(skeleton, skirt || both, !skirt || both);
}

void DressUp::setRole(Skeleton* skeleton, const S2CRoles& role) {
    const auto worn = [&](EN_EQUIP_TYPE type) -> const EquipStatic& {
        return getItem(type, size_t(type) < role.equips.size() ? role.equips[size_t(type)].equipId : 0);
    };
    reset(skeleton);  // removes a suit's sleeves and trousers, which other clothes don't replace
    const EquipStatic &body = worn(EQUIP_BODY), &foot = worn(EQUIP_FOOT);
    const std::string &head = worn(EQUIP_HEAD).modelName, hair = getHairColour(role.hairColor);
    setBody(skeleton, getSkinColour(role.bodyColor), role.male);
    setHeadFile(skeleton, head, role.male, hair);
    setShirtFile(skeleton, body.getPart(0, role.male).name, role.male);
    // Part 0 of the body item is the shirt, part 1 the trousers or skirt; of the foot item, part 0
    // is the shoes and part 1 the socks.
    const EquipNameWithSex pants = body.getPart(1, role.male);
    setPantsFile(skeleton, pants.name, !pants.isForWomen);
    setShoesFile(skeleton, foot.getPart(0, role.male).name);
    setSocksFile(skeleton, foot.getPart(1, role.male).name);
    // Must follow the single items, since the suit overwrites their slots. It takes head and hair
    // to restore them when it has no headgear.
    setSkin(skeleton, worn(EQUIP_SUIT).modelName, role.male, head, hair);
    setRacketFile(skeleton, worn(EQUIP_RACKET).modelName);
}

void DressUp::reset(Skeleton* skeleton) {
    for (const std::string slot : clothesSlots) wear(skeleton, slot, "Original/" + slot);
}

std::string DressUp::getEquipName(EN_EQUIP_TYPE type, int index) { return getItem(type, index).modelName; }

RefPtr<Sprite> DressUp::getHeadSprite(int suitRid, int headIndex) {
    const std::vector<const Equip_abstract*> suits =
        EquipDataManager::getInstance()->getEquipsCollection(EQUIP_SUIT)->getDisplayList();
    // suitRid is a resource id, unlike headIndex, which getItem() looks up in its collection.
    const auto suit =
        std::ranges::find(suits, suitRid, [](const Equip_abstract* each) { return each->info.resourceId; });
    const std::string name = suit == suits.end() ? "" : (*suit)->info.modelName;
    if (const RefPtr<Picture> hat = Picture::findOptional(pathOf(name + "/hair"))) return Sprite::create(hat.get());

    // Face and hair colour are fixed: the sprite shows the head item, not the player's own looks.
    const RefPtr<Sprite> face = Sprite::create(pathOf("white/faceM"));
    const std::string head = getEquipName(EQUIP_HEAD, headIndex);
    const RefPtr<Sprite> hair = Sprite::create(getHeadImageFilePath(true, head, "black"));
    // The hair is centred on the face, as on the figure.
    hair->setPosition({face->getContentSize().width / 2, face->getContentSize().height / 2});
    face->addChild(hair);
    return face;
}
