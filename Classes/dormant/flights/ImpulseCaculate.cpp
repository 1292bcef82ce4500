#include "dormant/flights/ImpulseCaculate.h"

#include <rapidjson/document.h>

#include <algorithm>

#include "simulation/physics/Flight.h"

namespace {

constexpr int none = -1;
constexpr float farFromNet = 200;                   // distance from which half of the low shots use the longer lines
constexpr float longSmash = 150;                    // distance from which bad smashes fall short
constexpr float faultImpulsePerPixel = 8 / 250.0f;  // impulse per pixel of distance to the net

// The first line from `first` up that is struck at this height or above.
int getImpusleMapIncrease(int first, int last, float height) {
    for (int line = first; line <= last; ++line)
        if (BirdiePosArray[line].y >= height) return line;
    return none;
}

// The first line from `last` down that is struck at this height or below.
int getImpusleMapDecrease(int last, int first, float height) {
    for (int line = last; line >= first; --line)
        if (BirdiePosArray[line].y <= height) return line;
    return none;
}

}  // namespace

void ImpulseCaculate::initImpulseMap() {
    rapidjson::Document document;
    readJsonFromeFile(document, "gameData.json");
    for (size_t i = 0; i < lines.size(); ++i) lines[i] = getLineData(document, int(i));
    lineEvent = chance.addEvent(0);
    faultEvent = chance.addEvent(0);
}

Vec2 ImpulseCaculate::caculateImpulse(Vec2 hit, float& x, ActType act, HitAreaHeight area, bool isBad) {
    const bool isMirrored = hit.x > netX;  // all shots of the table fly to the right
    if (isMirrored) hit.x = 2 * netX - hit.x, x = 2 * netX - x;
    const Vec2 impulse = isBad ? getBadQualityImpluse(hit, x, act, area) : getImpulse(hit, x, act, area);
    if (!isMirrored) return impulse;
    x = 2 * netX - x;
    return {-impulse.x, impulse.y};
}

// The shortest shot that reaches `x`, preferably one that clears the net; the longest one if none does.
Vec2 ImpulseCaculate::getImpulse(Vec2 hit, float& x, ActType act, HitAreaHeight area) {
    const int line = getImpusleMapInex(hit, act, area);
    if (line == none || lines[line].empty()) return {30, 20};
    const ImpulseLine& shots = lines[line];
    const float net = netX - hit.x + BirdiePosArray[line].x;  // position of the net in the coordinates of the table
    const auto longEnough = shots.lower_bound(x - hit.x);
    auto shot = std::find_if(longEnough, shots.end(), [net](const auto& each) {
        return each.second.net1.x <= net && each.second.net2.x >= net;
    });
    if (shot == shots.end()) shot = longEnough;
    if (shot == shots.end()) --shot;
    x = hit.x + shot->first;
    return shot->second.impulse;
}

Vec2 ImpulseCaculate::getBadQualityImpluse(Vec2 hit, float& x, ActType act, HitAreaHeight area) {
    const float distance = netX - hit.x;
    if (act == ActType::JumpSmash) {
        if (distance > longSmash) return {distance * faultImpulsePerPixel, -7};
    } else if (chance.getRandO_1(faultEvent) < 0.7f) {
        return Vec2{distance, netTop - hit.y} * faultImpulsePerPixel;
    }
    x = netX + distance + 20;
    return getImpulse(hit, x, act, area);
}

// Prefers the line with the nearest contact point below the shuttle: struck higher, its shots clear the net by more.
int ImpulseCaculate::getImpusleMapInex(Vec2 hit, ActType act, HitAreaHeight area) {
    int first = 0, last = 1;
    if (act == ActType::JumpSmash) {
        first = 12, last = 18;
    } else if (area == HitAreaHeight::High) {
        first = 6, last = 11;
    } else if (area == HitAreaHeight::Middle) {
        first = 4, last = 5;
    } else if (netX - hit.x >= farFromNet && chance.getRandO_1(lineEvent) < 0.5f) {
        first = 2, last = 3;
    }
    const int line = getImpusleMapDecrease(last, first, hit.y);
    return line == none ? getImpusleMapIncrease(first, last, hit.y) : line;
}
