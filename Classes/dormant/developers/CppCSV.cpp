/*
 * Keeps a CSV file as rows of text cells. Loading splits the file into lines and these into cells,
 * saving quotes cells where needed and writes them back, and the getters convert a cell only when
 * it is asked for. The path of the last load or save is remembered for a save without one.
 */
#include "dormant/developers/CppCSV.h"

#include <algorithm>

#include "core/Helpers.h"
#include "dormant/helpers/Texts.h"
#include "kit/Files.h"
#include "kit/Numbers.h"

namespace {

// In a quoted cell, two quotation marks stand for one.
std::vector<std::string> cellsOf(const std::string& line) {
    std::vector<std::string> cells;
    // A comma ends a cell, so "a,b," gives two cells and not a third empty one. This fits SaveCSV,
    // which puts a comma after each cell.
    for (size_t at = 0, end; at < line.size(); at = end + 1) {
        std::string cell;
        if (line[at] == '"')
            for (++at; at < line.size() && (line[at] != '"' || line[++at] == '"'); ++at) cell += line[at];
        end = std::min(line.find(',', at), line.size());
        cells.push_back(cell + line.substr(at, end - at));
    }
    return cells;
}

std::string quoted(const std::string& cell) {
    if (cell.find_first_of(",\"") == std::string::npos) return cell;
    std::string text = "\"";
    for (const char c : cell) text.append(c == '"' ? 2 : 1, c);
    return text + '"';
}

}  // namespace

bool CppCSV::LoadCSV(const char* name) {
    const std::string found = Files::writableFolder() + name;
    // Returning before any member changes keeps the old table and path when the file is missing.
    if (!Files::exists(found)) return false;
    path = found;
    std::vector<std::string> lines = split(Files::read(path), "\n");
    // Drops what follows the last line feed, which is empty in a file that SaveCSV wrote.
    lines.pop_back();
    rows.clear();
    for (const std::string& line : lines) rows.push_back(cellsOf(line));
    return true;
}

bool CppCSV::SaveCSV(const char* newPath) {
    // Taken as a full path, whereas LoadCSV puts the writable folder in front of its name.
    if (newPath) path = newPath;
    std::string text;
    for (const auto& row : rows) {
        for (const std::string& cell : row) text += quoted(cell) + ',';
        text += '\n';
    }
    return Files::write(path, text);
}

const std::string* CppCSV::GetStringValue(unsigned row, unsigned column) const {
    return row < rows.size() && column < rows[row].size() ? &rows[row][column] : nullptr;
}

bool CppCSV::GetIntValue(unsigned row, unsigned column, int& value) const {
    const std::string* const text = GetStringValue(row, column);
    // Numbers beyond the range of int are clamped to its limits instead of wrapping around.
    if (text) value = numbers::clampTo<int>(numbers::parseInteger(*text));
    return text;
}

bool CppCSV::GetFloatValue(unsigned row, unsigned column, float& value) const {
    const std::string* const text = GetStringValue(row, column);
    if (text) value = float(numbers::parseReal(*text));
    return text;
}

int CppCSV::GetParamFromString(const std::string& text, std::vector<std::string>& out, char separator) {
    for (std::string& piece : splitWithoutEmpty(text, separator)) out.push_back(std::move(piece));
    return int(out.size());
}
