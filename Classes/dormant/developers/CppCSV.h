#pragma once

#include <string>
#include <vector>

// A CSV table. Cells with a comma or a quotation mark are quoted.
class CppCSV {
public:
    // Loads a file of the player's folder; false if there is none. A last row without a line feed is ignored.
    bool LoadCSV(const char* name);
    // Saves to this path, or to that of the last load or save.
    bool SaveCSV(const char* newPath = nullptr);

    // Rows and columns count from 0. A missing cell gives null, or false with `value` unchanged.
    const std::string* GetStringValue(unsigned row, unsigned column) const;
    bool GetIntValue(unsigned row, unsigned column, int& value) const;
    bool GetFloatValue(unsigned row, unsigned column, float& value) const;

    // Splits the text, appends the non-empty pieces to `out` and returns its new size.
    static int GetParamFromString(const std::string& text, std::vector<std::string>& out, char separator);

private:
    std::vector<std::vector<std::string>> rows;
    std::string path;
};
