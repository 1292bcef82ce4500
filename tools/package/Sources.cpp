/*
 * Reads the assets into memory and lets the steps divide them up. The list is filled and sorted
 * once in the constructor and must not change afterwards, because take() and find() hand out
 * pointers into it and find() relies on the order.
 */
#include "tools/package/Sources.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace fs = std::filesystem;

std::string readFile(const fs::path& path) {
    std::string text(fs::file_size(path), '\0');
    std::ifstream file(path, std::ios::binary);
    // Binary mode keeps the number of bytes equal to the file size; a shorter read throws.
    if (!file.read(text.data(), std::streamsize(text.size()))) throw std::runtime_error("cannot read " + path.string());
    return text;
}

// The pieces are views into the text, which must outlive them. Empty pieces are kept: "a,b," gives
// "a", "b" and "".
std::vector<std::string_view> split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        pieces.push_back(text.substr(0, end));
    pieces.push_back(text);
    return pieces;
}

std::string Source::withEnding(std::string_view ending) const { return name.substr(0, name.rfind('.')).append(ending); }

int Source::lineOf(std::string_view searched) const {
    const size_t position = text.find(searched);
    return position == text.npos ? 1 : 1 + int(std::count(text.begin(), text.begin() + long(position), '\n'));
}

Sources::Sources(const fs::path& folder) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file() || entry.path().filename().string().starts_with('.')) continue;
        files.push_back({entry.path().lexically_relative(folder), entry.path(), readFile(entry.path())});
    }
    // Sorting also makes the fingerprint independent of the order in which the directory is
    // listed.
    std::ranges::sort(files, {}, &Source::name);
    taken.resize(files.size());
}

std::vector<const Source*> Sources::take(const std::function<bool(const Source&)>& matches) {
    std::vector<const Source*> found;
    for (size_t i = 0; i < files.size(); i++) {
        if (taken[i] || !matches(files[i])) continue;
        taken[i] = true;
        found.push_back(&files[i]);
    }
    return found;
}

// Finds files that a step has already taken, too, so later steps can still check references to
// them.
const Source* Sources::find(std::string_view name) const {
    const auto found = std::ranges::lower_bound(files, name, {}, &Source::name);
    return found != files.end() && found->name == name ? &*found : nullptr;
}

bool Sources::willHave(const std::string& name) const {
    constexpr std::pair<std::string_view, std::string_view> builtFrom[] = {{".png", ".svg"}, {".csb", ".json"}};
    // Built files are looked up by their source: "UI/panel.png" needs "UI/panel.svg" in one of the
    // three places, and a PNG among the assets doesn't count.
    std::string source = name;
    for (const auto& [ending, from] : builtFrom)
        if (name.ends_with(ending)) source = name.substr(0, name.size() - ending.size()).append(from);
    // The game's two search folders, then the package itself.
    return find("ResourcesV300/" + source) || find("Riruvudur/" + source) || find(source);
}

std::string Sources::fingerprint() const {
    // Only names count, not contents. Overflow just wraps around, as the type is unsigned.
    size_t all = 0;
    for (const Source& file : files) all = all * 31 + std::hash<std::string>()(file.name);
    return std::to_string(all);
}
