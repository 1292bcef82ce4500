#pragma once

#include <string>

// Makes dictionaries of translators' tables, which lie in the player's folder and whose first column has the texts
// below a heading. A table that isn't there leaves the dictionary as it is. The package makes its own from texts.tsv.
class CsvToXml {
public:
    static void hanelAllLanuguae();
    // Of texts by their numbers, from 1 to the count.
    static void handelFile(const std::string& name, int count);
    // Of the names of equipment, in the order of the config database.
    static void handelEquipNameFile(const std::string& name, int count);
};
