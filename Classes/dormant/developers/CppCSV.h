#pragma once

#include <string>
#include <vector>

// A table of texts, separated by commas. A text with a comma in it stands in quotation marks.
class CppCSV {
public:
    // From the player's folder, false when it has no such file. Only what a line feed ends is a row.
    bool LoadCSV(const char* name);
    // To this path, or to where the table was last.
    bool SaveCSV(const char* newPath = nullptr);

    // Rows and columns count from 0. Null, or false with the value as it was, for a cell that isn't there.
    const std::string* GetStringValue(unsigned row, unsigned column) const;
    bool GetIntValue(unsigned row, unsigned column, int& value) const;
    bool GetFloatValue(unsigned row, unsigned column, float& value) const;

    // Adds the pieces, without the empty ones, and tells how many there are now.
    static int GetParamFromString(const std::string& text, std::vector<std::string>& out, char separator);

private:
    std::vector<std::vector<std::string>> rows;
    std::string path;
};
