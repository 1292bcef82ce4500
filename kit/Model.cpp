/*
 * Turns JSON into structs and back through tables of functions, one table for each type of member.
 * On reading, RapidJSON's events drive a handler that keeps a stack of open containers, gets the
 * destination of each value from the innermost one and lets the destination's table store it. On
 * writing, the tables call each other recursively and share one JsonWriter. Reading stops at the
 * first error, when the model may already be partly filled.
 */
#include "kit/Model.h"

#include <rapidjson/error/en.h>
#include <strings.h>

#include "kit/JsonReader.h"
#include "kit/KeyValueStore.h"

namespace ajson {

namespace {

// Needed because the member list "a, b" leaves a blank before b once it is split at the comma.
std::string trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(' ');
    return first == text.npos ? "" : std::string(text.substr(first, text.find_last_not_of(' ') - first + 1));
}

// The size is checked first, as the view needn't end in a zero byte. "TRUE" matches, "true "
// doesn't.
bool isTrue(std::string_view word) { return word.size() == 4 && strncasecmp(word.data(), "true", 4) == 0; }

// SAX handler for RapidJSON that writes each value straight into the model.
class ModelReader {
public:
    explicit ModelReader(Destination root) : next(root) {}

    const char* error = nullptr;

    bool Null() { return put({}); }
    // Fills both numbers, so that toInteger() and toReal() needn't treat a bool as a special case.
    bool Bool(bool value) { return put({.kind = Scalar::Bool, .integer = value, .real = double(value)}); }
    bool Int(int value) { return Int64(value); }
    bool Uint(unsigned value) { return Int64(value); }
    bool Int64(int64_t value) { return put({.kind = Scalar::Integer, .integer = value, .real = double(value)}); }
    // Goes through double, so that a value beyond int64_t clamps to its maximum instead of
    // wrapping to a negative number.
    bool Uint64(uint64_t value) { return Double(double(value)); }
    bool Double(double value) {
        return put({.kind = Scalar::Real, .integer = numbers::truncateTo<int64_t>(value), .real = value});
    }
    bool RawNumber(const char* text, unsigned length, bool) { return passNumber(*this, {text, length}); }
    bool String(const char* text, unsigned length, bool) { return put({.kind = Scalar::Text, .text = {text, length}}); }

    // Looks the member up now, as its value comes with a later event. An unknown name, or any name
    // in a skipped object, gives a destination without a type, so the value is skipped with all it
    // contains.
    bool Key(const char* text, unsigned length, bool) {
        const Destination& object = open.back();
        next = object.type ? object.type->member(object.value, {text, length}) : Destination();
        return true;
    }

    // Passes the table entry that a type must have to accept this kind of container.
    bool StartObject() { return start(&Type::member); }
    bool StartArray() { return start(&Type::element); }
    bool EndObject(unsigned) { return open.pop_back(), true; }
    bool EndArray(unsigned) { return open.pop_back(), true; }

private:
    // Has a side effect: in an array it appends the element it returns, so put() and start() call
    // it exactly once per value.
    Destination destination() const {
        if (open.empty()) return next;
        const auto& [value, type] = open.back();
        if (!type) return {};
        return type->element ? type->element(value) : next;
    }

    bool put(const Scalar& scalar) {
        const auto [value, type] = destination();
        // Skipping counts as success. Lists, maps and structs have no set function, so a scalar
        // meant for them fails, even null.
        return !type || (type->set && type->set(value, scalar)) || fail(type->typeError);
    }

    template <class Operation> bool start(Operation Type::*needed) {
        const auto [value, type] = destination();
        // Skipped containers are on the stack too and count towards the limit: the 101st open one
        // fails.
        if (open.size() == 100) return fail("nested too deep.");
        if (type && !(type->*needed)) return fail(type->typeError);
        // Defaults in a list or map are replaced, not extended. If a name occurs twice, the last
        // list wins.
        if (type && type->clear) type->clear(value);
        open.push_back({value, type});
        return true;
    }

    // Returning false makes RapidJSON stop; parse() then prefers this text to RapidJSON's own.
    bool fail(const char* what) { return error = what, false; }

    // The pointers survive the growth of a list, because it grows only when its previous element
    // is finished and no longer on the stack.
    std::vector<Destination> open;  // unfinished arrays and objects, the innermost last
    Destination next;               // destination of the next value: the whole model, later the member named last
};

exception errorAt(std::string_view json, size_t offset, const std::string& reason) {
    const std::string_view before = json.substr(0, offset);
    const int line = 1 + int(std::count(before.begin(), before.end(), '\n'));
    return exception(line, int(before.size() - (before.rfind('\n') + 1)) + 1, reason);
}

// Returns the error instead of throwing it, so that read() and tryRead() differ only in what they
// do with it.
std::optional<exception> parse(Destination model, std::string_view json) {
    ModelReader reader(model);
    const rapidjson::ParseResult result = readJson(json, reader);
    if (!result.IsError()) return {};
    return errorAt(json, result.Offset(), reader.error ? reader.error : rapidjson::GetParseError_En(result.Code()));
}

void writeBoolAsWord(JsonWriter& writer, const void* value) { writer.boolean(*static_cast<const bool*>(value)); }
void writeBoolAsDigit(JsonWriter& writer, const void* value) { writer.integer(*static_cast<const bool*>(value)); }
bool setBool(void* value, const Scalar& scalar) {
    *static_cast<bool*>(value) = scalar.toBool();
    return true;
}

void writeText(JsonWriter& writer, const void* value) { writer.text(*static_cast<const std::string*>(value)); }
// Stricter than the other setters, which convert any scalar: a number or null is an error for a
// string.
bool setText(void* value, const Scalar& scalar) {
    if (scalar.kind != Scalar::Text) return false;
    *static_cast<std::string*>(value) = scalar.text;
    return true;
}

// Zero decimals round rather than truncate: 2.7 is written as 3. NaN and infinity, which JSON
// can't express, become 0.
template <class Real> void writeReal(JsonWriter& writer, const void* value) {
    writer.raw(numbers::toText(*static_cast<const Real*>(value), 0));
}
template <class Real> bool setReal(void* value, const Scalar& scalar) {
    *static_cast<Real*>(value) = Real(scalar.toReal());
    return true;
}

}  // namespace

exception::exception(int line, int column, const std::string& reason)
    : std::runtime_error("error at line :" + std::to_string(line) + " col :" + std::to_string(column) +
                         " msg:" + reason),
      line(line),
      column(column),
      reason(reason) {}

// A null gives 0, a real its truncated value, a text the number at its start: "12abc" gives 12.
int64_t Scalar::toInteger() const {
    if (kind != Text) return integer;
    return isTrue(text) ? 1 : numbers::parseInteger(text);
}

double Scalar::toReal() const { return kind == Text ? numbers::parseReal(text) : real; }
bool Scalar::toBool() const { return kind == Text ? isTrue(text) : real != 0; }

const Type TypeOf<bool>::type = {.typeError = "not a valid bool.", .write = writeBoolAsWord, .set = setBool};
// Differs from the usual table for bools only in writing; both read the same input.
const Type boolAsDigit = {.typeError = "not a valid bool.", .write = writeBoolAsDigit, .set = setBool};
const Type TypeOf<std::string>::type = {.typeError = "not a valid string.", .write = writeText, .set = setText};
const Type TypeOf<float>::type = {.typeError = "not a valid number.", .write = writeReal<float>, .set = setReal<float>};
const Type TypeOf<double>::type = {
    .typeError = "not a valid number.", .write = writeReal<double>, .set = setReal<double>};

// Pairs names and members by position, so both must be in the same order.
Fields::Fields(const char* names, const void* model, std::initializer_list<Member> members) {
    std::string_view rest = names;
    for (const auto& [at, type] : members) {
        const size_t comma = std::min(rest.find(','), rest.size());
        // An offset holds for every instance of the struct, so the fields collected from one
        // instance serve all others.
        const size_t offset = static_cast<const char*>(at) - static_cast<const char*>(model);
        fields.push_back({trimmed(rest.substr(0, comma)), offset, type});
        // The last name has no comma after it; the minimum keeps the removal within the text.
        rest.remove_prefix(std::min(comma + 1, rest.size()));
    }
}

void Fields::write(JsonWriter& writer, const void* model) const {
    writer.startObject();
    for (const auto& [name, offset, type] : fields) {
        writer.key(name);
        type->write(writer, static_cast<const char*>(model) + offset);
    }
    writer.endObject();
}

Destination Fields::find(void* model, std::string_view name) const {
    for (const Field& field : fields) {
        if (field.name == name) return {static_cast<char*>(model) + field.offset, field.type};
    }
    return {};
}

std::string write(const void* value, const Type& type) {
    JsonWriter writer;
    type.write(writer, value);
    return writer.result();
}

// Saves the JSON before throwing, so that it is in place when the exception is caught.
void read(std::string_view json, Destination model) {
    const auto failure = parse(model, json);
    if (!failure) return;
    KeyValueStore::set("errorDataString", std::string(json));
    throw *failure;
}

bool tryRead(std::string_view json, Destination model, std::string* reason) {
    const auto failure = parse(model, json);
    if (failure && reason) *reason = failure->what();
    return !failure;
}

}  // namespace ajson
