#include "core/JsonConfig.h"

#include <algorithm>

#include "kit/Files.h"
#include "kit/Json.h"
#include "kit/Log.h"

namespace {

void read(const Json& json, int& value) { value = json.toInt(value); }

void read(const Json& json, Rect& area) {
    if (!json.isObject()) return;
    area = {{float(json["x"].toInt()), float(json["y"].toInt())}, {float(json["w"].toInt()), float(json["h"].toInt())}};
}

// Fills what the list reaches, and leaves out what it has too much.
template <class Item, size_t count> void read(const Json& json, std::array<Item, count>& list) {
    for (size_t i = 0; i < std::min(count, json.size()); ++i) read(json[i], list[i]);
}

RankData readRank(const Json& json) {
    return {json["AIRangeMin"].toInt(), json["AIRangeMax"].toInt(), json["cupNum"].toInt(), json["winRank"].toInt()};
}

}  // namespace

void JsonConfig::initParams() {
    const char* const file = "ResourcesV300/easyConfigData.json";
    const Json config = Json::parse(Files::read(file));
    if (!config.isObject()) Log::error("%s is missing or damaged", file);

    rankDatas.clear();
    for (const Json& rank : config["rankData"].elements()) rankDatas.push_back(readRank(rank));

    read(config["shortHitDistance"], hitDistanceDatas.shortHit);
    read(config["longHitDistance"], hitDistanceDatas.longHit);
    m_tutorialConfig = {config["moveTutorialRight"].toInt(), config["moveTutorialLeft"].toInt(),
                        config["hitTutorialShort"].toInt(), config["hitTutorialLong"].toInt()};
    read(config["tmAIRankOtherGroup"], m_tournamentConfig.otherGroup);
    read(config["tmAIRankselfGroup"], m_tournamentConfig.selfGroup);

    read(config["hitRects"], m_hitRectConfig.hitRects);
    read(config["hitRectsNewPlayer"], m_hitRectConfig.hitRectsNewPlayer);
    read(config["hitRectsAI"], m_hitRectConfig.hitRectsAI);
}
