/*
 * Plain data holders for old equipment and skills, converted to JSON through the fields that
 * JSON_FIELDS lists. State comes in two shapes: records with named fields, which also carry an
 * operation type, and whole tables of bare number rows. AllUserEquipModel bundles the seven
 * equipment tables; skills have no table in it.
 */
#pragma once

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// Legacy equipment and skills of old accounts, with one table for each kind.

enum class EN_EQUIP_AND_SKILL_OPERATION_TYPE : unsigned { AnyField, OwnState, UseState, Level };

namespace NetModelSpace {

struct RequestNameModel : NetModel_abstract {
    std::string req_name;  // table name
    JSON_FIELDS(req_name)
};

struct EquipCommonUserModel : NetModel_abstract {
    EN_EQUIP_AND_SKILL_OPERATION_TYPE opt_type = EN_EQUIP_AND_SKILL_OPERATION_TYPE::AnyField;
    int ID = 0;
    int Level = 0;
    int UseState = 0;
    int ActiveState = 0;
    int OwnState = 0;
    int UnlockState = 0;
    int BuyState = 0;
    JSON_FIELDS(opt_type, ID, Level, UseState, ActiveState, OwnState, UnlockState, BuyState)
};

// The list has the same name as in Data_userSkillInfoModels, so the name alone does not tell which
// kind it holds; the reader has to pick the type.
struct Data_equipCommonUserModels : NetModel_abstract {
    std::vector<EquipCommonUserModel> userInfoModels;
    JSON_FIELDS(userInfoModels)
};

// Repeats the fields of EquipCommonUserModel and adds SkillPoints. The two share no such fields
// through a base, so a field that both need has to be added twice.
struct UserSkillInfoModel : NetModel_abstract {
    EN_EQUIP_AND_SKILL_OPERATION_TYPE opt_type = EN_EQUIP_AND_SKILL_OPERATION_TYPE::AnyField;
    int ID = 0;
    int Level = 0;
    int UseState = 0;
    int ActiveState = 0;
    int OwnState = 0;
    int UnlockState = 0;
    int BuyState = 0;
    int SkillPoints = 0;
    JSON_FIELDS(opt_type, ID, Level, UseState, ActiveState, OwnState, UnlockState, BuyState, SkillPoints)
};

struct Data_userSkillInfoModels : NetModel_abstract {
    std::vector<UserSkillInfoModel> userInfoModels;
    JSON_FIELDS(userInfoModels)
};

// Rows of [ID, Level, UseState, ActiveState, OwnState, UnlockState, BuyState]; skins have no level.
struct OldEquipTable : NetModel_abstract {
    // Not a row count: rows with the IDs 0, 1 and 4 give 5, though ms then has three.
    int sz = 0;  // the highest ID + 1
    std::vector<std::vector<int>> ms;
    JSON_FIELDS(sz, ms)
};

// These seven types add nothing to OldEquipTable, but being separate types they let templates and
// overloads tell the kinds of equipment apart.
struct UserHeadInfoModels : OldEquipTable {};
struct UserPantsInfoModels : OldEquipTable {};
struct UserRacketInfoModels : OldEquipTable {};
struct UserShirtInfoModels : OldEquipTable {};
struct UserShoesInfoModels : OldEquipTable {};
struct UserSkinInfoModels : OldEquipTable {};
struct UserSocksInfoModels : OldEquipTable {};

struct AllUserEquipModel : NetModel_abstract {
    UserHeadInfoModels userHeadInfoModels;
    UserPantsInfoModels userPantsInfoModels;
    UserRacketInfoModels userRacketInfoModels;
    UserShirtInfoModels userShirtInfoModels;
    UserShoesInfoModels userShoesInfoModels;
    UserSkinInfoModels userSkinInfoModels;
    UserSocksInfoModels userSocksInfoModels;
    JSON_FIELDS(userHeadInfoModels, userPantsInfoModels, userRacketInfoModels, userShirtInfoModels, userShoesInfoModels,
                userSkinInfoModels, userSocksInfoModels)
};

}  // namespace NetModelSpace
