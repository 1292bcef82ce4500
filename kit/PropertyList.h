#pragma once

#include <string>
#include <string_view>

#include "kit/Value.h"

// Property lists: the XML files of language dictionaries, particles and physics shapes. Dictionaries become maps.
class PropertyList {
public:
    // Reads a file, looked up by Files. A damaged file gives its readable entries, a missing one an empty map.
    static Value read(const std::string& name);
    // The name is for the log.
    static Value parse(std::string_view xml, const std::string& name = "a property list");
    static std::string write(const Value& value);
};
