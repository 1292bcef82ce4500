#pragma once

#include <rapidjson/fwd.h>

#include <map>
#include <string>

#include "engine/base/Geometry.h"

// An alternative impulse table, which matches don't use: lines of simulated shots, one for each kind of stroke.

struct LineProperty {
    Vec2 impulse;     // kg m/s
    Vec2 net1, net2;  // where the shuttle crosses the net's height (plus a clearance), rising and falling
};
using ImpulseLine = std::map<float, LineProperty>;  // by the distance from the hit to the landing

// Contact point of each line.
inline constexpr Vec2 BirdiePosArray[] = {{10, 215}, {10, 265}, {10, 215}, {10, 265}, {10, 345}, {10, 380}, {10, 410},
                                          {10, 440}, {10, 470}, {10, 500}, {10, 500}, {10, 500}, {10, 420}, {10, 450},
                                          {10, 480}, {10, 510}, {10, 540}, {10, 570}, {10, 600}};

// JSON files in the player's folder. A missing or invalid file reads as an empty table.
void createFile(const std::string& name);
void writeJsonFile(const rapidjson::Document& document, const std::string& name);
void readJsonFromeFile(rapidjson::Document& document, const std::string& name);

// Appends a line.
void setLineData(rapidjson::Document& document, const ImpulseLine& line);
// Empty if there is no such line.
ImpulseLine getLineData(const rapidjson::Document& document, int index);
std::string showJson(const rapidjson::Document& document);
