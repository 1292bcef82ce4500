/*
 * Fills the static tuning tables from one packaged JSON file. Overloads of read() handle numbers,
 * rectangles, fixed lists and the rank table, and nest: a list reads its items with the overload
 * for their type. Each reports completeness instead of stopping, so initParams() can take whatever
 * is present and log the name of the entry that has gaps.
 */
#include "core/JsonConfig.h"

#include <algorithm>

#include "kit/Files.h"
#include "kit/Json.h"
#include "kit/Log.h"

namespace {

// Each function reads what is there, and returns whether that was complete.

bool read(const Json& json, int& value) {
    value = json.toInt(value);
    return json.isInt();
}

bool readMembers(const Json& json, std::initializer_list<std::pair<const char*, int*>> members) {
    bool complete = true;
    // `&=` does not short-circuit, so the members after a faulty one are still read.
    for (const auto& [name, value] : members) complete &= read(json[name], *value);
    return complete;
}

bool read(const Json& json, Rect& area) {
    // Without an object the area keeps its earlier value; with one, a missing member becomes 0.
    if (!json.isObject()) return false;
    int x = 0, y = 0, width = 0, height = 0;
    const bool complete = readMembers(json, {{"x", &x}, {"y", &y}, {"w", &width}, {"h", &height}});
    area = {{float(x), float(y)}, {float(width), float(height)}};
    return complete;
}

// Surplus items are ignored.
template <class Item, size_t count> bool read(const Json& json, std::array<Item, count>& list) {
    bool complete = json.size() >= count;
    // Bounded by both sizes: with 4 items in the file for a list of 6, the last two keep their
    // values and the result is false.
    for (size_t i = 0; i < std::min(count, json.size()); ++i) complete &= read(json[i], list[i]);
    return complete;
}

bool read(const Json& json, std::vector<RankData>& ranks) {
    bool complete = json.size() > 0;
    for (const Json& row : json.elements()) {
        // The row is added before it is checked, so an incomplete one still takes its place and
        // later ranks keep their index.
        RankData& rank = ranks.emplace_back();
        complete &= readMembers(row, {{"AIRangeMin", &rank.AIRangeMin},
                                      {"AIRangeMax", &rank.AIRangeMax},
                                      {"cupNum", &rank.cupNum},
                                      {"winRank", &rank.winRank}});
    }
    return complete;
}

}  // namespace

void JsonConfig::initParams() {
    const char* const file = "ResourcesV300/easyConfigData.json";
    const Json config = Json::parse(Files::read(file));
    if (!config.isObject()) Log::error("%s is missing or damaged", file);
    const auto take = [&](const char* name, auto& value) {
        const bool complete = read(config[name], value);
        // Silent when the whole file is unusable, as the error above has already reported that
        // once.
        if (!complete && config.isObject()) Log::warning("%s: \"%s\" is missing or incomplete", file, name);
    };

    // Ranks are appended when read, so a second call would double them without this.
    rankDatas.clear();
    // Zeros replace the defaults of the header, so a tutorial distance that the file lacks ends up
    // as 0.
    m_tutorialConfig = {0, 0, 0, 0};
    take("rankData", rankDatas);
    take("shortHitDistance", hitDistanceDatas.shortHit);
    take("longHitDistance", hitDistanceDatas.longHit);
    take("moveTutorialRight", m_tutorialConfig.moveTutorialRight);
    take("moveTutorialLeft", m_tutorialConfig.moveTutorialLeft);
    take("hitTutorialShort", m_tutorialConfig.hitTutorialShort);
    take("hitTutorialLong", m_tutorialConfig.hitTutorialLong);
    take("tmAIRankOtherGroup", m_tournamentConfig.otherGroup);
    take("tmAIRankselfGroup", m_tournamentConfig.selfGroup);
    take("hitRects", m_hitRectConfig.hitRects);
    take("hitRectsNewPlayer", m_hitRectConfig.hitRectsNewPlayer);
    take("hitRectsAI", m_hitRectConfig.hitRectsAI);
}
