/*
 * Turns names into paths and does the reading, writing and listing of files through error codes
 * instead of exceptions. fullPath(), exists() and read() share find(), which goes through the
 * search paths in order; the writing and folder functions take their path as it is. One mutex
 * guards the three locations, and it is held for a lookup but not while contents are read or
 * written.
 */
#include "kit/Files.h"

#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "kit/Log.h"

namespace fs = std::filesystem;

namespace {

struct Locations {
    fs::path package;
    std::string writable;
    std::vector<std::string> searchPaths;
};

std::mutex mutex;
Locations& locations() {
    static Locations& locations = *new Locations;  // never destroyed: still used at exit
    return locations;
}

bool isFile(const fs::path& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

// Empty when there is no such file.
fs::path find(const fs::path& name) {
    if (name.empty()) return {};
    // An absolute name skips the search paths, and the lock too.
    if (name.is_absolute()) return isFile(name) ? name.lexically_normal() : fs::path();

    const std::lock_guard lock(mutex);
    const auto& [package, writable, searchPaths] = locations();
    for (const std::string& folder : searchPaths) {
        // Joining with an absolute folder drops the package's root, which is how absolute search
        // paths work. The first folder that has the file wins.
        const fs::path path = package / folder / name;
        // Normalising gives one spelling per file: "/p/img/../a.png" becomes "/p/a.png".
        if (isFile(path)) return path.lexically_normal();
    }
    const fs::path path = package / name;
    return isFile(path) ? path.lexically_normal() : fs::path();
}

}  // namespace

void Files::setPackageRoot(const std::string& folder) {
    const std::lock_guard lock(mutex);
    std::error_code error;
    locations().package = fs::absolute(folder, error);
}

std::string Files::packageRoot() {
    const std::lock_guard lock(mutex);
    return locations().package;
}

void Files::setWritableFolder(const std::string& folder) {
    std::string path;
    if (!folder.empty()) {
        std::error_code error;
        path = fs::absolute(folder, error).lexically_normal();
        // Callers append a file name directly, so the slash must be there.
        if (!path.ends_with('/')) path += '/';
        if (!createFolder(path)) Log::error("can't create the writable folder %s", path.c_str());
    }

    const std::lock_guard lock(mutex);
    locations().writable = path;
}

std::string Files::writableFolder() {
    const std::lock_guard lock(mutex);
    return locations().writable;
}

void Files::setSearchPaths(std::vector<std::string> folders) {
    const std::lock_guard lock(mutex);
    locations().searchPaths = std::move(folders);
}

std::vector<std::string> Files::searchPaths() {
    const std::lock_guard lock(mutex);
    return locations().searchPaths;
}

std::string Files::fullPath(const std::string& name) {
    const fs::path path = find(name);
    return path.empty() ? name : path.string();
}

bool Files::exists(const std::string& name) { return !find(name).empty(); }

std::string Files::read(const std::string& name) {
    // For a missing file find() gives an empty path, which fails to open. Opening at the end makes
    // tellg() the file's size.
    std::ifstream file(find(name), std::ios::binary | std::ios::ate);
    if (!file) return "";
    std::string data(file.tellg(), '\0');
    file.seekg(0);
    file.read(data.data(), data.size());
    // Cuts the text to what was really read, in case the file became shorter meanwhile.
    data.resize(file.gcount());
    return data;
}

bool Files::write(const std::string& path, std::string_view data) {
    // Two threads or processes may write the same file, so each writes to a temporary file of its own.
    static std::atomic<int> number = 0;
    // For example "device.json.812-5.part": the process id separates processes, the counter
    // threads. It lies in the target's folder, since a rename can't cross file systems.
    const std::string temporary = path + "." + std::to_string(getpid()) + "-" + std::to_string(++number) + ".part";

    std::ofstream file(temporary, std::ios::binary | std::ios::trunc);
    file.write(data.data(), data.size());
    // Closing flushes the buffer, so a full disk shows up in the check of the stream before the
    // rename.
    file.close();

    std::error_code error;
    if (file) fs::rename(temporary, path, error);
    if (file && !error) return true;
    Log::warning("can't write %s", path.c_str());
    fs::remove(temporary, error);
    return false;
}

bool Files::remove(const std::string& path) {
    std::error_code error;
    // The check keeps this from deleting a folder, even an empty one.
    return isFile(path) && fs::remove(path, error);
}

bool Files::folderExists(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

bool Files::createFolder(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    return folderExists(path);
}

std::vector<std::string> Files::list(const std::string& folder) {
    std::vector<std::string> paths;
    std::error_code error;
    // An error ends the loop; the paths found so far are still returned.
    for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        paths.push_back(entry->path());
    }
    std::sort(paths.begin(), paths.end());
    return paths;
}
