/*
 * Turns CSV tables of texts into XML property lists. The public methods prepare the keys, either
 * the numbers from 1 or the names of equipment from the database, and `convert` pairs them with
 * the first column of the table by position. Tables are read from the writable folder, and the
 * results go there too.
 */
#include "dormant/developers/CsvToXml.h"

#include <regex>
#include <vector>

#include "dormant/developers/CppCSV.h"
#include "economy/GameDataBaseManager.h"
#include "kit/Files.h"

namespace {

// Some tables contain entities such as "&lt;" already: these stay.
std::string escape(const std::string& text) {
    // An ampersand is bare unless an entity follows, named or numeric: "A & B &lt; C" becomes "A
    // &amp; B &lt; C".
    static const std::regex bareAnd(R"(&(?!#?\w+;))"), less("<");
    return std::regex_replace(std::regex_replace(text, bareAnd, "&amp;"), less, "&lt;");
}

void convert(const std::string& table, const std::string& dictionary, const std::vector<std::string>& keys) {
    CppCSV texts;
    // Without the table nothing is written, so an earlier result stays as it is.
    if (!texts.LoadCSV((table + ".csv").c_str())) return;
    std::string xml = "<?xml version = \"1.0\" encoding = \"UTF - 8\"?>\n<plist version = \"1.0\">\n<dict>\n";
    unsigned row = 0;
    for (const std::string& key : keys) {
        // The row is raised before the access, so row 0 is skipped and the first key takes row 1.
        // A key without a row still gets an entry, with an empty string.
        const std::string* const text = texts.GetStringValue(++row, 0);
        xml += "<key>" + escape(key) + "</key>\n<string>" + (text ? escape(*text) : "") + "</string>\n";
    }
    Files::write(Files::writableFolder() + dictionary + ".xml", xml + "</dict>\n</plist>\n");
}

}  // namespace

void CsvToXml::hanelAllLanuguae() {
    for (const char* language : {"cn", "en", "fr", "sp", "ge", "jp", "id", "kr"})
        handelFile(std::string("language_") + language, 568);
}

void CsvToXml::handelFile(const std::string& name, int count) {
    std::vector<std::string> numbers;
    for (int i = 1; i <= count; ++i) numbers.push_back(std::to_string(i));
    // The folder has to exist before `convert` writes into it.
    Files::createFolder(Files::writableFolder() + "ResourcesV300");
    convert(name, "ResourcesV300/" + name, numbers);
}

void CsvToXml::handelEquipNameFile(const std::string& name, int count) {
    std::vector<std::string> names;
    SqliteRows rows = GameDataBaseManager::getInstance()->getQuery("SELECT * FROM equip");
    // Stops at `count` or at the end of the table, whichever comes first. The CSV rows must follow
    // the order of this query, since keys and texts are matched by position alone.
    for (; !rows.atEnd() && int(names.size()) < count; rows.next())
        names.push_back(rows.getText("type") + rows.getText("name"));
    convert(name, name, names);
}
