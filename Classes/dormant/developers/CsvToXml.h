#pragma once

#include <string>

// Converts translation tables (CSV) to dictionaries (property lists), both in the player's folder. The texts are in the
// first column, below a heading. Missing tables are skipped. The game's own dictionaries come from texts.tsv.
class CsvToXml {
public:
    static void hanelAllLanuguae();
    // The keys are the text numbers from 1 to `count`.
    static void handelFile(const std::string& name, int count);
    // The keys are the names of equipment, in the order of the config database.
    static void handelEquipNameFile(const std::string& name, int count);
};
