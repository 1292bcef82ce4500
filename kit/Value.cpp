#include "kit/Value.h"

#include "kit/Numbers.h"

namespace {

// The fallback is static because the returned reference has to outlive the call.
template <class Wanted, class Data> const Wanted& getOrEmpty(const Data& data) {
    static const Wanted empty;
    const Wanted* found = std::get_if<Wanted>(&data);
    return found ? *found : empty;
}

}  // namespace

int Value::toInt() const {
    if (kind() == Kind::Text) return numbers::clampTo<int>(numbers::parseInteger(std::get<std::string>(data)));
    return numbers::truncateTo<int>(toDouble());
}

unsigned Value::toUnsigned() const {
    if (kind() == Kind::Text) return numbers::clampTo<unsigned>(numbers::parseInteger(std::get<std::string>(data)));
    return numbers::truncateTo<unsigned>(toDouble());
}

double Value::toDouble() const {
    return std::visit(
        [](const auto& value) -> double {
            using T = std::decay_t<decltype(value)>;
            // A bool is arithmetic too, so true gives 1. None, lists and maps end at 0, which
            // makes toBool() false for them.
            if constexpr (std::is_arithmetic_v<T>)
                return value;
            else if constexpr (std::is_same_v<T, std::string>)
                return numbers::parseReal(value);
            else
                return 0;
        },
        data);
}

bool Value::toBool() const {
    if (kind() != Kind::Text) return toDouble() != 0;
    const std::string& text = std::get<std::string>(data);
    // Only these three texts are false: "0.0" and "False" count as true.
    return !text.empty() && text != "0" && text != "false";
}

std::string Value::toText() const {
    switch (kind()) {
        case Kind::Byte: return std::to_string(std::get<unsigned char>(data));
        case Kind::Int: return std::to_string(std::get<int>(data));
        case Kind::Unsigned: return std::to_string(std::get<unsigned>(data));
        case Kind::Float: return numbers::toText(std::get<float>(data), 7);
        case Kind::Double: return numbers::toText(std::get<double>(data), 16);
        case Kind::Bool: return std::get<bool>(data) ? "true" : "false";
        case Kind::Text: return std::get<std::string>(data);
        default: return "";
    }
}

const Value::List& Value::toList() const { return getOrEmpty<List>(data); }
const Value::Map& Value::toMap() const { return getOrEmpty<Map>(data); }

const Value& Value::operator[](std::string_view key) const {
    static const Value none;
    const auto found = toMap().find(key);
    // A Value that isn't a map gives none as well, so lookups can be chained: value["a"]["b"] is
    // none when "a" is missing.
    return found == toMap().end() ? none : found->second;
}
