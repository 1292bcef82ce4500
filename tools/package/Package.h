#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "tools/package/Sources.h"

class Output;

// A build step of the package. It runs only if its sources, its settings or the builder have changed.
struct Task {
    std::string name;
    std::vector<const Source*> sources;
    std::string settings;  // other inputs of the result
    std::function<void(Output&)> make;
};

// The folder of the built package, with a cache of which files were made from what. Locked for one builder at a time.
class Package {
public:
    explicit Package(const std::filesystem::path& folder);
    ~Package();

    // Runs the outdated tasks on all cores. After the first fault, no further task starts.
    void make(const std::vector<Task>& tasks);
    // Removes the files that no task makes any more, and prints the faults. False if there are any.
    bool finish();

private:
    friend class Output;

    struct Made {
        uint64_t from = 0;
        std::vector<std::string> files;
    };

    uint64_t hashOf(const Task& task) const;
    bool isCurrent(const Task& task, uint64_t from) const;
    void makeOne(const Task& task, uint64_t from);
    void removeLeftovers();
    void remember() const;

    std::filesystem::path folder;
    int lock = -1;
    uint64_t builder = 0;
    std::map<std::string, Made> made;  // by the task's name
    std::set<std::string> asked;       // the tasks of this run
    std::vector<std::string> faults;
    std::mutex mutex;
};

// Lets a task write its files and report faults.
class Output {
public:
    explicit Output(Package& package) : package(package) {}

    // Writes a file of the package atomically. Its name is the path there.
    void write(const std::string& name, std::string_view contents);
    void copy(const std::string& name, const std::filesystem::path& from);
    // Reads a file that an earlier call of Package::make made.
    std::string read(const std::string& name) const { return readFile(package.folder / name); }

    // Stops the build with the file and line of the mistake.
    void fault(const Source& source, int line, const std::string& what);

private:
    friend class Package;

    std::filesystem::path place(const std::string& name);

    Package& package;
    std::vector<std::string> files;
    bool faulty = false;
};
