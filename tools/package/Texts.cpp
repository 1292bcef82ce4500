/*
 * Turns tables with tabs between the columns into one property list per language. A task splits
 * its table into rows, checks them, and then writes a file for each language column, with the
 * first column as keys. The rows are views into the text of the table, so nothing is copied before
 * the output is put together.
 */
#include <set>

#include "tools/package/Steps.h"

// texts/texts.tsv and texts/names.tsv have a column for each language, which becomes a dictionary.

namespace {

constexpr std::pair<const char*, const char*> tables[] = {
    {"texts/texts.tsv", "ResourcesV300/language_"},
    {"texts/names.tsv", "ResourcesV300/language_name_"},
};

// Works on single characters, so the '&' of a replacement is never escaped again: "a<b&c" becomes
// "a&lt;b&amp;c".
std::string escaped(std::string_view text) {
    std::string result;
    for (char c : text) {
        if (c == '&')
            result += "&amp;";
        else if (c == '<')
            result += "&lt;";
        else if (c == '>')
            result += "&gt;";
        else
            result += c;
    }
    return result;
}

void makeDictionaries(const Source& table, const std::string& prefix, Output& output) {
    std::vector<std::vector<std::string_view>> rows;
    std::set<std::string_view> keys;
    for (std::string_view line : split(table.text, '\n')) {
        if (line.empty()) continue;
        rows.push_back(split(line, '\t'));
        const int number = int(rows.size());
        // The first row sets the number of columns. A row of another width ends the work before
        // any file is written, because the loops below use the same column index in every row. A
        // duplicate key is only reported, so that one run shows them all.
        if (rows.back().size() != rows[0].size())
            return output.error(table, number, "expected " + std::to_string(rows[0].size()) + " columns");
        if (!keys.insert(rows.back()[0]).second) output.error(table, number, "duplicate key");
    }

    // Column 0 has the keys. A first row of "key", "name", "en" gives just one file, which ends in
    // "en.xml".
    for (size_t column = 1; column < rows[0].size(); column++) {
        if (rows[0][column] == "name") continue;  // constants for code, not a language
        std::string text = "<?xml version = \"1.0\" encoding = \"UTF - 8\"?>\n<plist version = \"1.0\">\n<dict>\n";
        for (size_t row = 1; row < rows.size(); row++)
            text += "<key>" + escaped(rows[row][0]) + "</key>\n<string>" + escaped(rows[row][column]) + "</string>\n";
        output.write(prefix + std::string(rows[0][column]) + ".xml", text + "</dict>\n</plist>\n");
    }
}

}  // namespace

std::vector<Task> dictionaries(Sources& sources) {
    std::vector<Task> tasks;
    for (const auto& [name, prefix] : tables)
        for (const Source* table : sources.take([&](const Source& source) { return source.name == name; }))
            tasks.push_back({name, {table}, "", [table, prefix = std::string(prefix)](Output& output) {
                                 makeDictionaries(*table, prefix, output);
                             }});
    // Has to follow the loop, as it would take the tables as well. The result is dropped, which
    // keeps these files from plainFiles().
    sources.take([](const Source& source) { return source.name.starts_with("texts/"); });  // notes for translators
    return tasks;
}
