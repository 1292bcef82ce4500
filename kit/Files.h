#pragma once

#include <string>
#include <string_view>
#include <vector>

// The files of the game: the package, which is only read, and the player's writable folder. Safe from any thread.
//
// A name to be read is an absolute path, or is looked for in each search path and at last in the package's root.
// Nothing here throws: what can't be read is empty, what can't be written answers false.
class Files {
public:
    // Both are given by whoever starts the game; the writable folder belongs to one player's profile. "" is none.
    static void setPackageRoot(const std::string& folder);
    static std::string packageRoot();
    static void setWritableFolder(const std::string& folder);
    // Ends in "/". Empty as long as nobody has given one.
    static std::string writableFolder();

    // Folders below the package's root, or absolute ones.
    static void setSearchPaths(std::vector<std::string> folders);
    static std::vector<std::string> searchPaths();

    // The same text for one file however it is named, so caches use it as their key. A missing file keeps its name.
    static std::string fullPath(const std::string& name);
    static bool exists(const std::string& name);
    // The whole file, text or bytes.
    static std::string read(const std::string& name);

    // All of the file or nothing: the old one stays until the new one is complete.
    static bool write(const std::string& path, std::string_view data);
    static bool remove(const std::string& path);

    static bool folderExists(const std::string& path);
    // With its parents; true when it is there afterwards.
    static bool createFolder(const std::string& path);
    // Full paths of all that lies in a folder, sorted.
    static std::vector<std::string> list(const std::string& folder);
};
