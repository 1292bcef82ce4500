#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/tables/ByteBuf.h"

// The rows of the config tables. Fields are in the order of the file; a row that wasn't read is all zeros.

namespace bright {

struct CfgBean {
    virtual ~CfgBean() = default;
    // False if the data ends too early; the row is invalid then.
    virtual bool deserialize(serialization::ByteBuf& buf) = 0;
};

}  // namespace bright

namespace cfg {

using bright::CfgBean;
using bright::serialization::ByteBuf;

class Tables;

namespace cup {

struct Reward : CfgBean {
    int type = 0;  // 1 coins, 2 diamonds, 5 points for the chapter's skill
    int unused = 0;
    int count = 0;

    bool deserialize(ByteBuf& buf) override { return buf.read(type, unused, count); }
};

}  // namespace cup

namespace gift2023 {

struct Reward : CfgBean {
    int rid = 0;
    int count = 0;

    bool deserialize(ByteBuf& buf) override { return buf.read(rid, count); }
};

struct Ai : CfgBean {
    int rank = 0;
    int aiid = 0;
    int skin = 0;  // resource id of the suit

    bool deserialize(ByteBuf& buf) override { return buf.read(rank, aiid, skin); }
};

}  // namespace gift2023

namespace bd {

struct randnum : CfgBean {
    int min = 0;
    int max = 0;

    bool deserialize(ByteBuf& buf) override { return buf.read(min, max); }
};

// A possible reward for the time that the player was offline.
struct offlineitem : CfgBean {
    int itemType = 0;  // 1 coins, 2 diamonds, 3 pieces of equipment, 12 coins by rank times min ÷ max
    int quality = 0;
    int rate = 0;
    std::shared_ptr<randnum> range = std::make_shared<randnum>();
    int costSeconds = 0;
    int group = 0;

    bool deserialize(ByteBuf& buf) override { return buf.read(itemType, quality, rate, range, costSeconds, group); }
};

struct goods : CfgBean {
    int type = 0;
    int unused = 0;
    int rid = 0;
    int count = 0;
    float iconScale = 0;

    bool deserialize(ByteBuf& buf) override { return buf.read(type, unused, rid, count, iconScale); }
};

}  // namespace bd

struct Skill2022Item : CfgBean {
    int id = 0;
    int nameTextId = 0;
    int descTextId = 0;
    int needPoints = 0;
    std::string icon;
    std::string grayIcon;
    std::vector<int> oppoIds;  // the opponents on the path to this skill; the last one is the goal

    bool deserialize(ByteBuf& buf) override {
        return buf.read(id, nameTextId, descTextId, needPoints, icon, grayIcon, oppoIds);
    }
};

// A chapter of the cup.
struct Cup2022Item : CfgBean {
    int id = 0;
    int nameTextId = 0;
    int skillId = 0;
    int needCups = 0;
    std::string flagIcon;
    std::string unlockBg;  // empty for a chapter that isn't released yet
    std::string lockBg;
    std::string routeMap;
    std::string map;
    std::string mapInMatch;

    std::shared_ptr<Skill2022Item> skill;  // the row of skillId, or null

    bool deserialize(ByteBuf& buf) override {
        return buf.read(id, nameTextId, skillId, needCups, flagIcon, unlockBg, lockBg, routeMap, map, mapInMatch);
    }
    void resolve(const Tables& tables);
};

struct Cup2022Oppo : CfgBean {
    int id = 0;
    int kind = 0;  // 1 normal, 2 elite, 3 boss
    std::string unusedText;
    float posX = 0;
    float posY = 0;
    int aiRank = 0;
    int aiIndex = 0;
    int suitId = 0;
    int headId = 0;
    int sixthEquipId = 0;
    int unused = 0;
    std::vector<std::shared_ptr<cup::Reward>> winRewards;
    std::vector<std::shared_ptr<cup::Reward>> loseRewards;

    bool deserialize(ByteBuf& buf) override {
        return buf.read(id, kind, unusedText, posX, posY, aiRank, aiIndex, suitId, headId, sixthEquipId, unused,
                        winRewards, loseRewards);
    }
};

struct Cup2022Config : CfgBean {
    int id = 0;
    int value = 0;

    bool deserialize(ByteBuf& buf) override { return buf.read(id, value); }
};

// The pass previews the rewards of these levels while its track is scrolled to this range, in percent.
struct LevelPass2022Config : CfgBean {
    int id = 0;
    float scrollFrom = 0;
    float scrollTo = 0;
    int freeLevel = 0;
    int higherTierLevel = 0;

    bool deserialize(ByteBuf& buf) override { return buf.read(id, scrollFrom, scrollTo, freeLevel, higherTierLevel); }
};

// A skin event: a suit and a racket to try, with a reward and an opponent for each of its levels.
struct MaxGift2023Config : CfgBean {
    int id = 0;
    int nameId = 0;
    int unused = 0;
    int skinId = 0;
    int racketId = 0;
    std::vector<std::shared_ptr<gift2023::Reward>> rewards;
    std::vector<std::shared_ptr<gift2023::Ai>> ais;
    std::string unusedText1;
    std::string unusedText2;

    bool deserialize(ByteBuf& buf) override {
        return buf.read(id, nameId, unused, skinId, racketId, rewards, ais, unusedText1, unusedText2);
    }
};

struct CommConfig : CfgBean {
    int bombDailyCount = 0;
    int bombPointsPerSet = 0;
    float bombEnduranceFactor = 0;
    int bombPkScoreWon = 0;
    int bombPkScoreLost = 0;
    int pkScoreOneGame = 0;
    int pkScoreThreeGames = 0;
    int pkDailyMax = 0;
    int offlineMaxSeconds = 0;
    int offlineMaxKinds = 0;
    int offlineQuickDailyMax = 0;
    int offlineQuickSeconds = 0;
    std::vector<std::shared_ptr<bd::offlineitem>> offlineItems;
    int turntableFreeDailyMax = 0;
    int turntableAdDailyMax = 0;
    int turntableWaitSeconds = 0;
    int turntableOneSpinGems = 0;
    int turntableFiveSpinGems = 0;
    int worldCupPkScoreWon = 0;
    int worldCupPkScoreLost = 0;

    bool deserialize(ByteBuf& buf) override {
        return buf.read(bombDailyCount, bombPointsPerSet, bombEnduranceFactor, bombPkScoreWon, bombPkScoreLost,
                        pkScoreOneGame, pkScoreThreeGames, pkDailyMax, offlineMaxSeconds, offlineMaxKinds,
                        offlineQuickDailyMax, offlineQuickSeconds, offlineItems, turntableFreeDailyMax,
                        turntableAdDailyMax, turntableWaitSeconds, turntableOneSpinGems, turntableFiveSpinGems,
                        worldCupPkScoreWon, worldCupPkScoreLost);
    }
};

struct LuckTurntable2023 : CfgBean {
    int id = 0;
    int pool = 0;
    int unused1 = 0;
    int prizeType = 0;  // 2: the pool's main prize
    int ownerOnly = 0;
    int unused2 = 0;
    std::vector<std::shared_ptr<bd::goods>> goodsList;

    bool deserialize(ByteBuf& buf) override {
        return buf.read(id, pool, unused1, prizeType, ownerOnly, unused2, goodsList);
    }
};

struct RacketTurntable2023 : CfgBean {
    int id = 0;
    int unused = 0;
    std::shared_ptr<bd::goods> goods = std::make_shared<bd::goods>();

    bool deserialize(ByteBuf& buf) override { return buf.read(id, unused, goods); }
};

struct ShopPkScore2023 : CfgBean {
    int id = 0;
    int unused = 0;
    int dailyLimit = 0;
    int price = 0;
    std::shared_ptr<bd::goods> goods = std::make_shared<bd::goods>();

    bool deserialize(ByteBuf& buf) override { return buf.read(id, unused, dailyLimit, price, goods); }
};

}  // namespace cfg
