#pragma once

#include <string>
#include <string_view>
#include <vector>

// The files of the game: the read-only package and the player's writable folder. Thread-safe.
//
// Relative names are looked up in each search path, then in the package's root. Nothing here throws: on failure,
// reading returns an empty text and writing returns false.
class Files {
public:
    // Both are set at the start of the game; the writable folder belongs to one player's profile. "" is none.
    static void setPackageRoot(const std::string& folder);
    static std::string packageRoot();
    static void setWritableFolder(const std::string& folder);
    // Ends in "/"; empty if none is set.
    static std::string writableFolder();

    // Folders below the package's root, or absolute ones.
    static void setSearchPaths(std::vector<std::string> folders);
    static std::vector<std::string> searchPaths();

    // The full, normalised path of a file, which caches use as key. A missing file keeps its name.
    static std::string fullPath(const std::string& name);
    static bool exists(const std::string& name);
    // The whole file, text or bytes.
    static std::string read(const std::string& name);

    // Atomic: the old file stays until the new one is complete.
    static bool write(const std::string& path, std::string_view data);
    static bool remove(const std::string& path);

    static bool folderExists(const std::string& path);
    // Creates parents too. True if the folder exists afterwards.
    static bool createFolder(const std::string& path);
    // Paths of the files and folders directly inside, sorted.
    static std::vector<std::string> list(const std::string& folder);
};
