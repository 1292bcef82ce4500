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

// A build step of the package. It runs only if its sources, its settings or the builder have changed, or if one of its
// files is missing.
struct Task {
    std::string name;
    std::vector<const Source*> sources;
    std::string settings;  // other inputs of the result
    std::function<void(Output&)> make;
};

// The folder of the built package, with a list of its files and the hashes of their sources. Locked for one builder at
// a time.
class Package {
public:
    explicit Package(const std::filesystem::path& folder);
    ~Package();

    // Runs the outdated tasks on all cores. After a call with errors, the next ones do nothing.
    void make(const std::vector<Task>& tasks);
    // Removes the files that no task makes any more. If there were errors, prints them instead and returns false.
    bool finish();

private:
    friend class Output;

    struct Result {
        uint64_t inputHash = 0;  // 0 if the task has failed
        std::vector<std::string> files;
    };

    uint64_t hashOf(const Task& task) const;
    bool isCurrent(const Task& task, uint64_t inputHash) const;
    void run(const Task& task, uint64_t inputHash);
    void removeLeftovers();
    void saveResults() const;

    std::filesystem::path folder;
    int lock = -1;
    uint64_t builderHash = 0;
    std::map<std::string, Result> results;  // by the task's name
    std::set<std::string> requested;        // names of the tasks of this run
    std::vector<std::string> errors;
    std::mutex mutex;
};

// Lets a task write its files and report errors.
class Output {
public:
    explicit Output(Package& package) : package(package) {}

    // Writes a file of the package atomically. Its name is the path there.
    void write(const std::string& name, std::string_view contents);
    void copy(const std::string& name, const std::filesystem::path& from);
    // Reads a file that an earlier call of Package::make has written.
    std::string read(const std::string& name) const { return readFile(package.folder / name); }

    // Reports an error with its file and line. The build fails.
    void error(const Source& source, int line, const std::string& message);

private:
    friend class Package;

    std::filesystem::path addFile(const std::string& name);

    Package& package;
    std::vector<std::string> files;
    bool hasErrors = false;
};
