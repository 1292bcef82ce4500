/*
 * Fills in a player's role and match properties from one of several sources: the signed-in
 * account, a computer strategy, fixed tutorial values or data sent by another device. For the
 * account and the strategy, the path is the same: attributes are gathered first, then
 * caculateProperty() turns them into properties. The tutorial and sent players get their
 * properties directly, so calling caculateProperty() on them later would replace these values.
 * Each init method overwrites the role, so changes to it belong after the call.
 */
#include "simulation/control/CharacterData.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/senders/SocketSendMsgUtils_basicUserInfo.h"
#include "core/RandomCenter.h"
#include "economy/equip/EquipDataManager.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "simulation/Global.h"

namespace {

constexpr size_t equipKinds = EQUIP_SUIT + 1;
// Covers the range from hit to speed as long as PROPERTY_HIT is 1, since initVsPlayerData() counts
// up from there.
constexpr size_t propertyKinds = PROPERTY_SPEED;
constexpr int maxProperty = 1000;  // above any real value, and safe to calculate with

}  // namespace

float CharacterData::getPropertyFloat(EN_PROPERTY_TYPE type) const {
    const auto found = properties.find(type);
    return found == properties.end() ? 0 : found->second;
}

// Hit is taken as it is. An endurance attribute of 50 gives 50, and one of 100 gives 75. Speed
// grows ever more slowly: 0 gives 1 and 100 gives 10.5. The speed attribute must not be negative
// because of the root.
void CharacterData::caculateProperty() {
    const int speed = attributes[PROPERTY_SPEED];
    properties[PROPERTY_HIT] = float(attributes[PROPERTY_HIT]);
    properties[PROPERTY_ENDURANCE] = float(std::round(attributes[PROPERTY_ENDURANCE] * 0.5 + 25));
    properties[PROPERTY_SPEED] = float(std::sqrt(double(speed)) - 0.005 * speed + 1);
}

RacketLook CharacterData::getRacketLook() const {
    return role.equips.size() > EQUIP_RACKET ? RacketLook(role.equips[EQUIP_RACKET].equipId) : RacketLook::Plain;
}

std::vector<Skill> CharacterData::getSkills(int leagueLevel) const {
    static const std::vector<Skill> byLeague[] = {
        {Skill::Agility},
        {Skill::Agility, Skill::StrongSmash},
        {Skill::Agility, Skill::StrongSmash, Skill::Multi},
        {Skill::Agility, Skill::StrongSmash, Skill::Endurance, Skill::Multi, Skill::Technic},
    };
    // The player's own skills replace those of the league rather than adding to them. Levels
    // outside 0 to 3 use the nearest list.
    if (role.skills.empty()) return byLeague[std::clamp(leagueLevel, 0, 3)];
    std::vector<Skill> own;
    for (const int skill : role.skills) own.push_back(Skill(skill));
    return own;
}

void CharacterData::sumEquipAttributes() {
    for (const EN_PROPERTY_TYPE type : {PROPERTY_HIT, PROPERTY_ENDURANCE, PROPERTY_SPEED})
        attributes[type] = EquipDataManager::getInstance()->getEquipProperty(type, role.equips);
}

void CharacterData::initSelfData() {
    // Replaces the whole role, so the ranking, skills and cup items have to be set after it.
    role = EquipDataManager::getSelf();
    role.ranking = NetDataCenter::getInstance()->getUserInfo().RanksNum;
    sumEquipAttributes();
    caculateProperty();

    const Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    role.skills = cup.GetAllInstallSkill();
    // A 0 left in the list would be offered as a skill, and a list of nothing but zeros would hide
    // the league's skills.
    std::erase(role.skills, 0);
    role.cup2022Items = cup.GetReceiveStr();
}

void CharacterData::saveSet_network(std::function<void(bool)> done) {
    const int sex = role.male ? 1 : 2;
    const std::vector<WPair> looks = {
        {"Sex", sex}, {"BodyColor", role.bodyColor}, {"HairColor", role.hairColor}, {"Name", role.nick}};
    // The role is copied, so the reply stores what was sent, even if the role has changed or this
    // object is gone by then. The local user data change only when the server has accepted.
    const auto onSaved = [sex, saved = role, done](bool succeeded, const NetModelSpace::SetBasicUserInfo&) {
        if (succeeded) {
            NetModelSpace::BasicUserInfo& user = NetDataCenter::getInstance()->getUserInfo();
            user.Sex = sex;
            user.Name = saved.nick;
            user.BodyColor = saved.bodyColor;
            user.HairColor = saved.hairColor;
        }
        if (done) done(succeeded);
    };
    SocketSendMsgUtils_basicUserInfo::sendMsg_setBasicUserInfo("saveSet", looks, onSaved);
}

// `strategy` must be set up beforehand, as setVSAIProperty() at the end reads the attributes from
// it.
void CharacterData::initAIProperty(int playerTrophies) {
    RandomCenter& random = RandomCenter::In();
    role.male = random.getRandOfEvent(0, true) % 2 == 0;
    role.nick = "Guest" + std::to_string(std::rand() % 20000000);
    role.ranking = int(random.getRandO_1(0) * 300 + float(playerTrophies));

    const int body = random.getRandOfEvent(0, true);
    role.bodyColor = body > 19 ? "white" : body >= 10 ? "brown" : "black";
    const int hair = random.getRandOfEvent(0, true);
    role.hairColor = hair > 89 ? "orange" : hair >= 70 ? "yellow" : "black";

    if (const CharacterData* player = Global::In().playerCharacter; player && looksLike(*player)) {
        // The new colour always differs from the old one: black turns orange, orange and yellow
        // turn black. So the opponent can't be mistaken for the player.
        role.hairColor = role.hairColor == "black" ? "orange" : "black";
    }

    role.equips.assign(equipKinds, {0, 1});
    setVSAIProperty();
}

bool CharacterData::looksLike(const CharacterData& other) const {
    return role.male == other.role.male && role.bodyColor == other.role.bodyColor &&
           role.hairColor == other.role.hairColor;
}

void CharacterData::setVSAIProperty() {
    attributes = {{PROPERTY_HIT, strategy.precision},
                  {PROPERTY_ENDURANCE, strategy.endurance},
                  {PROPERTY_SPEED, strategy.moveSpeed}};
    caculateProperty();
}

void CharacterData::initTutorialAI() {
    role.male = true;
    role.nick = "Guest000001";
    role.ranking = 0;
    role.bodyColor = "white";
    role.hairColor = "black";
    role.equips = {{1, 1}, {1, 1}, {1, 1}, {1, 1}, {0, 0}};
    strategy.initWithRank(1, 0);
    // Set directly instead of through caculateProperty(), so they don't depend on the strategy
    // chosen above.
    properties = {{PROPERTY_HIT, 12}, {PROPERTY_ENDURANCE, 50}, {PROPERTY_SPEED, 4}};
}

// The data come from the other device and aren't trusted: equipment and properties are checked.
void CharacterData::initVsPlayerData(const S2CRoles& sent) {
    role = sent;
    // Lists of the wrong length are cut or filled up first, so that the indices below are valid.
    role.equips.resize(equipKinds);
    role.propertyData.resize(propertyKinds);
    std::erase(role.skills, 0);
    for (size_t type = 0; type < equipKinds; ++type) {
        C2SEquipData& worn = role.equips[type];
        const Equip_abstract* equip = EquipDataManager::getInstance()->getEquipPtr(EN_EQUIP_TYPE(type), worn.equipId);
        // An unknown item is replaced by an empty entry; a known one keeps its id, with its level
        // limited to what the item allows. This must happen before the attributes are summed up.
        worn = equip ? C2SEquipData{worn.equipId, std::clamp(worn.equipLvl, 0, equip->getMaxLevel())} : C2SEquipData();
    }
    sumEquipAttributes();
    for (size_t i = 0; i < propertyKinds; ++i) {
        // The properties are those sent, not computed from the equipment: 2500 becomes 1000, and
        // -3 becomes 0.
        properties[EN_PROPERTY_TYPE(PROPERTY_HIT + i)] = float(std::clamp(role.propertyData[i], 0, maxProperty));
    }
}
