#pragma once

#include <rapidjson/fwd.h>

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A parsed JSON text, or a value inside it. Reading never fails: a missing member is a null value, and a value of
// another type gives the fallback. Cheap to copy.
class Json {
public:
    Json() = default;
    // Null when the text isn't JSON, or is nested deeper than 100.
    static Json parse(std::string_view text);

    explicit operator bool() const { return !isNull(); }
    bool isNull() const;
    bool isObject() const;
    bool isArray() const;
    bool isText() const;
    bool isNumber() const;
    bool isInt() const;  // a 32-bit integer
    bool isBool() const;

    // The first member of that name.
    Json operator[](std::string_view member) const;
    Json operator[](size_t index) const;
    // Members of an object or elements of an array, in their order.
    size_t size() const;
    std::vector<Json> elements() const;
    std::vector<std::pair<std::string, Json>> members() const;

    // Numbers beyond the range are clamped, fractions cut.
    int toInt(int fallback = 0) const;
    int64_t toInt64(int64_t fallback = 0) const;
    double toDouble(double fallback = 0) const;
    bool toBool(bool fallback = false) const;
    std::string toText(const std::string& fallback = "") const;

    // Compact JSON; the request checksum is made from exactly this text.
    std::string write() const;

private:
    explicit Json(std::shared_ptr<const rapidjson::Value> value) : value(std::move(value)) {}
    Json child(const rapidjson::Value& part) const { return Json({value, &part}); }
    const rapidjson::Value& raw() const;  // null where there is none

    std::shared_ptr<const rapidjson::Value> value;  // keeps the whole document
};

// Writes compact JSON, and adds the commas and colons.
class JsonWriter {
public:
    JsonWriter();
    ~JsonWriter();

    JsonWriter& startObject();
    JsonWriter& endObject();
    JsonWriter& startArray();
    JsonWriter& endArray();
    JsonWriter& key(std::string_view name);

    JsonWriter& text(std::string_view value);
    JsonWriter& integer(int64_t value);
    JsonWriter& number(double value);
    JsonWriter& boolean(bool value);
    // A value that is JSON already.
    JsonWriter& raw(std::string_view json);

    std::string result() const;

private:
    struct Output;
    std::unique_ptr<Output> output;
};
