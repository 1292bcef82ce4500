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

// Something to make for the package. It is made anew only when its sources, its settings or the builder have changed.
struct Task {
    std::string name;
    std::vector<const Source*> sources;
    std::string settings;  // whatever else the result depends on
    std::function<void(Output&)> make;
};

// The folder of the built package, and the list of what was made there from what. One builder at a time works on it.
class Package {
public:
    explicit Package(const std::filesystem::path& folder);
    ~Package();

    // Makes what is out of date, on all cores. Once a fault was found, nothing more is begun.
    void make(const std::vector<Task>& tasks);
    // Removes what no task makes any more and lists the faults. False when there are any.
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

// What a task makes.
class Output {
public:
    explicit Output(Package& package) : package(package) {}

    // A file of the package, by its path there. It appears whole or not at all.
    void write(const std::string& name, std::string_view contents);
    void copy(const std::string& name, const std::filesystem::path& from);
    // Something that an earlier call of Package::make made.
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
