#pragma once

#include <concepts>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// A variant type: an entry of a property list, of the KeyValueStore, of an analytics event. Scalars convert to each
// other ("3" to 3, 0 to false); what can't be converted is 0, false or "".
class Value {
public:
    enum class Kind { None, Byte, Int, Unsigned, Float, Double, Bool, Text, List, Map };
    using List = std::vector<Value>;
    using Map = std::map<std::string, Value, std::less<>>;

    Value() = default;
    Value(unsigned char value) : data(value) {}
    Value(int value) : data(value) {}
    Value(unsigned value) : data(value) {}
    Value(float value) : data(value) {}
    Value(double value) : data(value) {}
    Value(std::same_as<bool> auto value) : data(value) {}  // keeps pointers from converting to bool
    Value(const char* value) : data(std::string(value)) {}
    Value(std::string value) : data(std::move(value)) {}
    Value(List value) : data(std::move(value)) {}
    Value(Map value) : data(std::move(value)) {}

    Kind kind() const { return Kind(data.index()); }
    bool isNone() const { return kind() == Kind::None; }

    int toInt() const;
    unsigned toUnsigned() const;
    float toFloat() const { return float(toDouble()); }
    double toDouble() const;
    bool toBool() const;
    // Floats have 7 decimals, doubles 16; bools are "true" or "false".
    std::string toText() const;

    // Empty for other kinds.
    const List& toList() const;
    const Map& toMap() const;
    // An entry of a map; none when it is missing.
    const Value& operator[](std::string_view key) const;

    bool operator==(const Value&) const = default;

private:
    // In the order of Kind.
    std::variant<std::monostate, unsigned char, int, unsigned, float, double, bool, std::string, List, Map> data;
};
