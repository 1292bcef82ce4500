#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A file below assets/.
struct Source {
    std::string name;  // its path there: "Riruvudur/UI/panel.svg"
    std::string path;  // as messages show it
    std::string text;

    bool endsWith(std::string_view ending) const { return name.ends_with(ending); }
    std::string withEnding(std::string_view ending) const;
    // The line on which a word stands for the first time; 1 when it is nowhere.
    int lineOf(std::string_view word) const;
};

// All files below assets/, read once. Each step takes those that are its business.
class Sources {
public:
    explicit Sources(const std::filesystem::path& folder);

    std::vector<const Source*> take(const std::function<bool(const Source&)>& wanted);
    const Source* find(std::string_view name) const;
    // Whether the game will find a file of this name, "Riruvudur/UI/panel.png".
    bool willHave(const std::string& name) const;
    // Changes when a file comes or goes.
    std::string fingerprint() const;

private:
    std::vector<Source> files;  // sorted by name
    std::vector<bool> taken;
};

std::string readFile(const std::filesystem::path& path);
std::vector<std::string_view> split(std::string_view text, char separator);
