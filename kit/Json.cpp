/*
 * Wraps RapidJSON for reading and writing. Json::parse() feeds the text through readJson() and
 * LimitedDepth into a document; each Json is a pointer into that document which also shares its
 * ownership, so a value stays valid after the Json it came from is gone. The reading methods go
 * through raw(), or check the type before they touch the pointer, so a Json without a value acts
 * like null. JsonWriter is independent of this and streams its output into a buffer.
 */
#include "kit/Json.h"

#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "kit/JsonReader.h"

namespace {

// SAX handler that builds the document and rejects deep nesting: writing or traversing such a document would overflow
// the stack.
class LimitedDepth {
public:
    explicit LimitedDepth(rapidjson::Document& document) : document(document) {}

    bool Null() { return document.Null(); }
    bool Bool(bool value) { return document.Bool(value); }
    bool Int(int value) { return document.Int(value); }
    bool Uint(unsigned value) { return document.Uint(value); }
    bool Int64(int64_t value) { return document.Int64(value); }
    bool Uint64(uint64_t value) { return document.Uint64(value); }
    bool Double(double value) { return document.Double(value); }
    // Numbers arrive here as text. passNumber() calls back one of the handlers above: "5" ends in
    // Int64(5), "1.5" in Double(1.5).
    bool RawNumber(const char* text, unsigned length, bool) { return passNumber(*this, {text, length}); }
    bool String(const char* text, unsigned length, bool copy) { return document.String(text, length, copy); }
    bool Key(const char* text, unsigned length, bool copy) { return document.Key(text, length, copy); }
    // The 100th level is accepted; at the 101st the false return stops the parser. Objects and
    // arrays count together.
    bool StartObject() { return ++depth <= 100 && document.StartObject(); }
    bool EndObject(unsigned members) { return --depth, document.EndObject(members); }
    bool StartArray() { return ++depth <= 100 && document.StartArray(); }
    bool EndArray(unsigned elements) { return --depth, document.EndArray(elements); }

private:
    rapidjson::Document& document;
    int depth = 0;
};

const rapidjson::Value null;

}  // namespace

Json Json::parse(std::string_view text) {
    auto document = std::make_shared<rapidjson::Document>();
    auto read = [text](rapidjson::Document& target) {
        // Populate() takes the built value over only if this returns true; otherwise the document
        // stays null.
        LimitedDepth handler(target);
        return !readJson(text, handler).IsError();
    };
    document->Populate(read);
    return Json(document);
}

const rapidjson::Value& Json::raw() const { return value ? *value : null; }

bool Json::isNull() const { return raw().IsNull(); }
bool Json::isObject() const { return raw().IsObject(); }
bool Json::isArray() const { return raw().IsArray(); }
bool Json::isText() const { return raw().IsString(); }
bool Json::isNumber() const { return raw().IsNumber(); }
bool Json::isInt() const { return raw().IsInt(); }
bool Json::isBool() const { return raw().IsBool(); }

Json Json::operator[](std::string_view member) const {
    if (!isObject()) return {};
    // StringRef only points at the caller's characters, so the lookup copies no name.
    const auto found = value->FindMember(rapidjson::Value(rapidjson::StringRef(member.data(), member.size())));
    return found == value->MemberEnd() ? Json() : child(found->value);
}

// The index is checked first because RapidJSON only asserts it.
Json Json::operator[](size_t index) const { return isArray() && index < size() ? child((*value)[index]) : Json(); }

size_t Json::size() const { return isArray() ? value->Size() : isObject() ? value->MemberCount() : 0; }

std::vector<Json> Json::elements() const {
    std::vector<Json> all;
    if (!isArray()) return all;
    for (const auto& element : value->GetArray()) all.push_back(child(element));
    return all;
}

std::vector<std::pair<std::string, Json>> Json::members() const {
    std::vector<std::pair<std::string, Json>> all;
    if (!isObject()) return all;
    for (const auto& [name, member] : value->GetObject()) {
        all.emplace_back(std::string(name.GetString(), name.GetStringLength()), child(member));
    }
    return all;
}

// Goes through 64 bits and then clamps: 3000000000 gives 2147483647, and 2.9 gives 2.
int Json::toInt(int fallback) const { return numbers::clampTo<int>(toInt64(fallback)); }

int64_t Json::toInt64(int64_t fallback) const {
    // Integers are read directly, since a double is exact only up to 2^53. Fractions and integers
    // above the signed range take the way through double.
    if (raw().IsInt64()) return raw().GetInt64();
    return raw().IsNumber() ? numbers::truncateTo<int64_t>(raw().GetDouble()) : fallback;
}

double Json::toDouble(double fallback) const { return raw().IsNumber() ? raw().GetDouble() : fallback; }
bool Json::toBool(bool fallback) const { return raw().IsBool() ? raw().GetBool() : fallback; }

std::string Json::toText(const std::string& fallback) const {
    // With the explicit length, a text that contains a null character isn't cut there.
    return raw().IsString() ? std::string(raw().GetString(), raw().GetStringLength()) : fallback;
}

std::string Json::write() const {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer writer(buffer);
    raw().Accept(writer);
    return {buffer.GetString(), buffer.GetSize()};
}

struct JsonWriter::Output {
    // Must be declared before the writer, which is constructed with it and keeps a pointer to it.
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer{buffer};
};

JsonWriter::JsonWriter() : output(std::make_unique<Output>()) {}
// Defined here because the header only declares Output, and unique_ptr needs the full type to
// delete it.
JsonWriter::~JsonWriter() = default;

JsonWriter& JsonWriter::startObject() { return output->writer.StartObject(), *this; }
JsonWriter& JsonWriter::endObject() { return output->writer.EndObject(), *this; }
JsonWriter& JsonWriter::startArray() { return output->writer.StartArray(), *this; }
JsonWriter& JsonWriter::endArray() { return output->writer.EndArray(), *this; }
JsonWriter& JsonWriter::key(std::string_view name) { return output->writer.Key(name.data(), name.size()), *this; }
JsonWriter& JsonWriter::text(std::string_view value) {
    return output->writer.String(value.data(), value.size()), *this;
}
JsonWriter& JsonWriter::integer(int64_t value) { return output->writer.Int64(value), *this; }
// JSON has no infinity or NaN. RapidJSON would write nothing for them, leaving a key without a
// value, so they become 0.
JsonWriter& JsonWriter::number(double value) { return output->writer.Double(std::isfinite(value) ? value : 0), *this; }
JsonWriter& JsonWriter::boolean(bool value) { return output->writer.Bool(value), *this; }

JsonWriter& JsonWriter::raw(std::string_view json) {
    // The text is copied without a check that it is JSON; only the comma or colon before it is
    // added.
    return output->writer.RawValue(json.data(), json.size(), rapidjson::kObjectType), *this;
}

std::string JsonWriter::result() const { return {output->buffer.GetString(), output->buffer.GetSize()}; }
