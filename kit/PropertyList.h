#pragma once

#include <string>
#include <string_view>

#include "kit/Value.h"

// Property lists: the XML files of language dictionaries, particles and physics shapes.
// Dictionaries become maps; lists, texts, whole and real numbers and truth values keep their kind.
class PropertyList {
public:
    // From a file, found as Files finds it. An empty map when it is missing or none at all; of a damaged one, what can
    // still be read.
    static Value read(const std::string& name);
    // The name is for the log.
    static Value parse(std::string_view xml, const std::string& name = "a property list");
    static std::string write(const Value& value);
};
