/*
 * Converts between lines of shots and a JSON array that holds one inner array per line. To save,
 * lines are added with setLineData() and the document is then written; to load, the document is
 * read and getLineData() picks a line by its index. A line is known only by its place in the outer
 * array, so lines must be appended in the order of BirdiePosArray.
 */
#include "dormant/flights/ImpulseMap.h"

#include <rapidjson/document.h>
#include <rapidjson/pointer.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "kit/Files.h"

using rapidjson::Pointer;
using rapidjson::Value;

void createFile(const std::string& name) { writeJsonFile(rapidjson::Document(rapidjson::kArrayType), name); }

void writeJsonFile(const rapidjson::Document& document, const std::string& name) {
    Files::write(Files::writableFolder() + name, showJson(document));
}

void readJsonFromeFile(rapidjson::Document& document, const std::string& name) {
    document.Parse(Files::read(Files::writableFolder() + name).c_str());
    // A failed parse or another type of root becomes an empty array, because Size() and PushBack()
    // need an array.
    if (document.HasParseError() || !document.IsArray()) document.SetArray();
}

void setLineData(rapidjson::Document& document, const ImpulseLine& line) {
    auto& memory = document.GetAllocator();
    Value shots(rapidjson::kArrayType);
    for (const auto& [distance, property] : line) {
        Value shot(rapidjson::kObjectType);
        // Distances and net positions lose their fraction here, while impulses keep it: 412.7 is
        // stored as 412. The paths, with their spelling, must match those in getLineData().
        Pointer("/dis").Set(shot, int(distance), memory);
        Pointer("/impusle/x").Set(shot, property.impulse.x, memory);
        Pointer("/impusle/y").Set(shot, property.impulse.y, memory);
        Pointer("/net1/x").Set(shot, int(property.net1.x), memory);
        Pointer("/net1/y").Set(shot, int(property.net1.y), memory);
        Pointer("/net2/x").Set(shot, int(property.net2.x), memory);
        Pointer("/net2/y").Set(shot, int(property.net2.y), memory);
        // PushBack() moves the shot into the array and leaves `shot` null, so each round builds a
        // new one.
        shots.PushBack(shot, memory);
    }
    document.PushBack(shots, memory);
}

ImpulseLine getLineData(const rapidjson::Document& document, int index) {
    ImpulseLine line;
    if (index >= int(document.Size()) || !document[index].IsArray()) return line;
    for (const Value& shot : document[index].GetArray()) {
        const auto number = [&shot](const char* path) {
            const Value* const found = Pointer(path).Get(shot);
            // A missing field, or one that isn't a number, counts as 0.
            return found && found->IsNumber() ? found->GetFloat() : 0;
        };
        const LineProperty property = {{number("/impusle/x"), number("/impusle/y")},
                                       {number("/net1/x"), number("/net1/y")},
                                       {number("/net2/x"), number("/net2/y")}};
        // If two shots have the same distance, emplace() keeps the first.
        line.emplace(number("/dis"), property);
    }
    return line;
}

std::string showJson(const rapidjson::Document& document) {
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> writer(text);
    document.Accept(writer);
    return text.GetString();
}
