#pragma once

#include <concepts>
#include <initializer_list>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "kit/Json.h"
#include "kit/Numbers.h"

// JSON serialisation of structs. A struct lists its members once, in the order in which they are written; the JSON uses
// the same names:
//
//     struct C2SFrameId {
//         int frameId = 0;
//         JSON_FIELDS(frameId)
//     };
//
// A member is a number, enum, bool, string, another such struct, or a vector or string-keyed map of these. Members that
// aren't listed stay out of the JSON.
//
// Reading: members in any order; unknown ones are skipped, absent ones keep their defaults; a number may be a string.
// Writing: compact; real numbers are rounded to integers, enums are unsigned.
#define JSON_FIELDS(...) JSON_FIELDS_AS(ajson::BoolFormat::Word, __VA_ARGS__)

// The same with bools written as 1 and 0, as the game server expects them.
#define JSON_FIELDS_01(...) JSON_FIELDS_AS(ajson::BoolFormat::Digit, __VA_ARGS__)

#define JSON_FIELDS_AS(boolFormat, ...)                                                               \
    const ajson::Fields& jsonFields() const {                                                         \
        static const ajson::Fields fields(#__VA_ARGS__, boolFormat, this __VA_OPT__(, ) __VA_ARGS__); \
        return fields;                                                                                \
    }

namespace ajson {

// Thrown when JSON can't be read into a struct: "error at line :1 col :9 msg:not a valid string."
class exception : public std::runtime_error {
public:
    exception(int line, int column, const std::string& reason);
    const int line, column;
    const std::string reason;
};

template <class Model> std::string write(const Model& model);

// Throws ajson::exception if the JSON doesn't fit, and saves the JSON in the KeyValueStore as "errorDataString", for
// the error log on the server.
template <class Model> Model read(std::string_view json);

// On failure returns nullopt, with the error in `reason`, instead of throwing, and saves nothing.
template <class Model> std::optional<Model> tryRead(std::string_view json, std::string* reason = nullptr);

// Implementation. Each type of a member has one table of functions, shared by one reader and one writer, so that a
// struct adds hardly any code of its own.

struct Type;

// Destination of a value; without a type, the value is skipped.
struct Destination {
    void* value = nullptr;
    const Type* type = nullptr;
};

// A JSON value other than an array or object.
struct Scalar {
    enum { Null, Bool, Integer, Real, Text } kind = Null;
    int64_t integer = 0;  // also set for a bool
    double real = 0;
    std::string_view text;

    int64_t toInteger() const;
    double toReal() const;
    bool toBool() const;
};

struct Type {
    const char* typeError;  // the error if the JSON has a value of another type
    void (*write)(JsonWriter& writer, const void* value);
    bool (*set)(void* value, const Scalar& scalar) = nullptr;
    // Lists and maps are emptied before they are filled.
    void (*clear)(void* value) = nullptr;
    Destination (*element)(void* list) = nullptr;
    Destination (*member)(void* object, std::string_view name) = nullptr;
};

template <class T> struct TypeOf;  // undefined for types that can't be members

template <class T> inline constexpr const Type* typeOf = &TypeOf<T>::type;

enum class BoolFormat { Word, Digit };
extern const Type boolAsDigit;

// The listed members of one struct, with their types and offsets.
class Fields {
public:
    template <class... T>
    Fields(const char* names, [[maybe_unused]] BoolFormat boolFormat, const void* model, const T&... members)
        : Fields(names, model, {{&members, typeWith<T>(boolFormat)}...}) {}

    void write(JsonWriter& writer, const void* model) const;
    Destination find(void* model, std::string_view name) const;

private:
    struct Member {
        const void* at;
        const Type* type;
    };
    struct Field {
        std::string name;
        size_t offset;
        const Type* type;
    };

    Fields(const char* names, const void* model, std::initializer_list<Member> members);

    template <class T> static constexpr const Type* typeWith(BoolFormat boolFormat) {
        return std::is_same_v<T, bool> && boolFormat == BoolFormat::Digit ? &boolAsDigit : typeOf<T>;
    }

    std::vector<Field> fields;
};

template <> struct TypeOf<bool> { static const Type type; };
template <> struct TypeOf<std::string> { static const Type type; };
template <> struct TypeOf<float> { static const Type type; };
template <> struct TypeOf<double> { static const Type type; };

template <std::integral T> struct TypeOf<T> {
    static void write(JsonWriter& writer, const void* value) { writer.integer(*static_cast<const T*>(value)); }
    static bool set(void* value, const Scalar& scalar) {
        *static_cast<T*>(value) = numbers::clampTo<T>(scalar.toInteger());
        return true;
    }
    static constexpr Type type = {.typeError = "not a valid number.", .write = write, .set = set};
};

template <class T>
requires std::is_enum_v<T>
struct TypeOf<T> {
    using Number = std::make_unsigned_t<std::underlying_type_t<T>>;
    static void write(JsonWriter& writer, const void* value) { writer.integer(Number(*static_cast<const T*>(value))); }
    static bool set(void* value, const Scalar& scalar) {
        *static_cast<T*>(value) = T(Number(scalar.toInteger()));
        return true;
    }
    static constexpr Type type = {.typeError = "not a valid number.", .write = write, .set = set};
};

template <class T>
requires requires(const T& model) { model.jsonFields(); }
struct TypeOf<T> {
    static void write(JsonWriter& writer, const void* model) {
        static_cast<const T*>(model)->jsonFields().write(writer, model);
    }
    static Destination member(void* model, std::string_view name) {
        return static_cast<const T*>(model)->jsonFields().find(model, name);
    }
    static constexpr Type type = {.typeError = "read object must start with {!", .write = write, .member = member};
};

template <class T> struct TypeOf<std::vector<T>> {
    using List = std::vector<T>;
    static void write(JsonWriter& writer, const void* list) {
        writer.startArray();
        for (const T& element : *static_cast<const List*>(list)) typeOf<T>->write(writer, &element);
        writer.endArray();
    }
    static void clear(void* list) { static_cast<List*>(list)->clear(); }
    static Destination element(void* list) { return {&static_cast<List*>(list)->emplace_back(), typeOf<T>}; }
    static constexpr Type type = {
        .typeError = "array must start with [.", .write = write, .clear = clear, .element = element};
};

template <class T> struct TypeOf<std::map<std::string, T>> {
    using Map = std::map<std::string, T>;
    static void write(JsonWriter& writer, const void* map) {
        writer.startObject();
        for (const auto& [key, value] : *static_cast<const Map*>(map)) {
            writer.key(key);
            typeOf<T>->write(writer, &value);
        }
        writer.endObject();
    }
    static void clear(void* map) { static_cast<Map*>(map)->clear(); }
    static Destination member(void* map, std::string_view name) {
        return {&(*static_cast<Map*>(map))[std::string(name)], typeOf<T>};
    }
    static constexpr Type type = {
        .typeError = "read object must start with {!", .write = write, .clear = clear, .member = member};
};

std::string write(const void* value, const Type& type);
void read(std::string_view json, Destination model);
bool tryRead(std::string_view json, Destination model, std::string* reason);

template <class Model> std::string write(const Model& model) { return write(&model, *typeOf<Model>); }

template <class Model> Model read(std::string_view json) {
    Model model;
    read(json, Destination{&model, typeOf<Model>});
    return model;
}

template <class Model> std::optional<Model> tryRead(std::string_view json, std::string* reason) {
    std::optional<Model> model(std::in_place);
    if (!tryRead(json, Destination{&*model, typeOf<Model>}, reason)) model.reset();
    return model;
}

}  // namespace ajson
