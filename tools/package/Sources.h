#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A file in assets/.
struct Source {
    std::string name;  // its path there: "Riruvudur/UI/panel.svg"
    std::string path;  // as messages show it
    std::string text;

    bool endsWith(std::string_view ending) const { return name.ends_with(ending); }
    std::string withEnding(std::string_view ending) const;
    // The line with the first occurrence of a text; 1 if there is none.
    int lineOf(std::string_view searched) const;
};

// All files in assets/, read once. Each step takes those that it handles, so that no other step gets them.
class Sources {
public:
    explicit Sources(const std::filesystem::path& folder);

    std::vector<const Source*> take(const std::function<bool(const Source&)>& matches);
    const Source* find(std::string_view name) const;
    // Whether the game will find a file of this name in the package, such as "UI/panel.png".
    bool willHave(const std::string& name) const;
    // A hash of all file names: changes when a file is added or removed.
    std::string fingerprint() const;

private:
    std::vector<Source> files;  // sorted by name
    std::vector<bool> taken;
};

std::string readFile(const std::filesystem::path& path);
std::vector<std::string_view> split(std::string_view text, char separator);
