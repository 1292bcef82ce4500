/*
 * Rebuilds only what has changed in a package folder. The constructor locks the folder and loads
 * the results of earlier builds; make() compares them with the hashes of the tasks' inputs and
 * runs the stale tasks on several threads; finish() then prints the errors or deletes what no task
 * of this run has claimed. Each make() waits for its workers, so tasks of a later call can read
 * files of an earlier one. While workers run, the mutex guards the results and errors.
 */
#include "tools/package/Package.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <set>
#include <stdexcept>
#include <thread>

namespace fs = std::filesystem;

namespace {

constexpr char listName[] = ".built/list";

// Hashes are stored and compared by later runs, so equal texts must give equal values in every
// process.
uint64_t hash(std::string_view text) { return std::hash<std::string_view>()(text); }

// In the same folder as the final file, because a rename is atomic only within one file system.
fs::path temporaryPath(const fs::path& path) { return path.string() + "~"; }

void writeAtomically(const fs::path& path, std::string_view contents) {
    std::ofstream file(temporaryPath(path), std::ios::binary);
    file.write(contents.data(), std::streamsize(contents.size()));
    // Closing writes the buffered rest, which can fail too, so the check comes after it. On
    // failure the old file stays untouched.
    file.close();
    if (!file) throw std::runtime_error("cannot write " + path.string());
    fs::rename(temporaryPath(path), path);
}

}  // namespace

Package::Package(const fs::path& folder) : folder(folder) {
    fs::create_directories(folder / ".built");
    // Waits until another builder has finished. The list is read only after this, or it could be
    // out of date.
    lock = open((folder / ".built/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
    if (lock < 0 || flock(lock, LOCK_EX) != 0) throw std::runtime_error("cannot lock " + folder.string());
    // The builder is the same program in every kind of build, so its own bytes tell whether it has changed.
    builderHash = hash(readFile("/proc/self/exe"));

    if (!fs::exists(folder / listName)) return;
    const std::string list = readFile(folder / listName);
    // A line has the task's name, its hash in hexadecimal and its files, separated by tabs, as
    // saveResults() writes it.
    for (std::string_view line : split(list, '\n')) {
        const auto fields = split(line, '\t');
        if (fields.size() < 2) continue;
        results[std::string(fields[0])] = {std::strtoull(fields[1].data(), nullptr, 16),
                                           {fields.begin() + 2, fields.end()}};
    }
}

Package::~Package() { close(lock); }

// The multiplication makes the order of the sources count, and the factor 17 keeps a name from
// being interchangeable with a text. Overflow just wraps.
uint64_t Package::hashOf(const Task& task) const {
    uint64_t all = builderHash ^ hash(task.settings);
    for (const Source* source : task.sources) all = all * 31 + hash(source->name) * 17 + hash(source->text);
    return all;
}

bool Package::isCurrent(const Task& task, uint64_t inputHash) const {
    const auto old = results.find(task.name);
    return old != results.end() && old->second.inputHash == inputHash &&
           std::ranges::all_of(old->second.files, [&](auto& file) { return fs::exists(folder / file); });
}

void Package::make(const std::vector<Task>& tasks) {
    if (!errors.empty()) return;
    std::vector<std::pair<const Task*, uint64_t>> stale;
    for (const Task& task : tasks) {
        // Current tasks are noted too, or finish() would delete their files.
        requested.insert(task.name);
        const uint64_t inputHash = hashOf(task);
        if (isCurrent(task, inputHash)) continue;
        stale.push_back({&task, inputHash});
        // The old file list stays, so that run() can delete the files that the task no longer
        // makes.
        results[task.name].inputHash = 0;
    }
    if (stale.empty()) return;
    saveResults();  // if the builder is interrupted, these tasks run again next time

    // Each increment hands one task to one worker, so a slow task doesn't hold up the others.
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> workers;
    for (size_t i = 0; i < std::min<size_t>(stale.size(), std::thread::hardware_concurrency()); i++)
        workers.emplace_back([&] {
            for (size_t mine; (mine = next++) < stale.size();) run(*stale[mine].first, stale[mine].second);
        });
    // Destroying the jthreads joins them. This must happen before the results are saved and before
    // the variables that they refer to go away.
    workers.clear();
    saveResults();
}

void Package::run(const Task& task, uint64_t inputHash) {
    Output output(*this);
    try {
        // An exception that left the thread would end the program, so it becomes an error at the
        // first source.
        task.make(output);
    } catch (const std::exception& error) {
        output.error(*task.sources.at(0), 1, error.what());
    }

    const std::lock_guard guard(mutex);
    Result& result = results[task.name];
    // After an error the hash stays 0 from make(), so the task runs again next time.
    if (!output.hasErrors) result.inputHash = inputHash;
    // If a group had three pages and now has two, the third file is deleted here.
    for (const std::string& old : result.files)
        if (!std::ranges::count(output.files, old)) fs::remove(folder / old);
    result.files = std::move(output.files);
}

bool Package::finish() {
    // Workers append in varying order; sorting makes the output repeatable.
    std::ranges::sort(errors);
    for (const std::string& error : errors) std::fprintf(stderr, "%s\n", error.c_str());
    if (errors.empty()) removeLeftovers();
    return errors.empty();
}

void Package::removeLeftovers() {
    std::set<std::string> wanted, old;
    for (const auto& [task, result] : results)
        (requested.contains(task) ? wanted : old).insert(result.files.begin(), result.files.end());
    // A file can move from an old task to a requested one, and then it must stay.
    for (const std::string& file : old)
        if (!wanted.contains(file)) fs::remove(folder / file);
    if (std::erase_if(results, [&](const auto& entry) { return !requested.contains(entry.first); })) saveResults();
}

void Package::saveResults() const {
    std::string list;
    for (const auto& [task, result] : results) {
        char hash[20];
        std::snprintf(hash, sizeof hash, "\t%016lx", result.inputHash);
        list.append(task).append(hash);
        for (const std::string& file : result.files) list.append("\t").append(file);
        list.append("\n");
    }
    writeAtomically(folder / listName, list);
}

fs::path Output::addFile(const std::string& name) {
    // Noted before it is written, so that a file of a failed task is still known to later builds.
    files.push_back(name);
    const fs::path path = package.folder / name;
    fs::create_directories(path.parent_path());
    return path;
}

void Output::write(const std::string& name, std::string_view contents) { writeAtomically(addFile(name), contents); }

// Copies under a temporary name first, so an interrupted copy never appears under the final one.
void Output::copy(const std::string& name, const fs::path& from) {
    const fs::path path = addFile(name);
    fs::copy_file(from, temporaryPath(path), fs::copy_options::overwrite_existing);
    fs::rename(temporaryPath(path), path);
}

void Output::error(const Source& source, int line, const std::string& message) {
    hasErrors = true;
    const std::lock_guard guard(package.mutex);
    package.errors.push_back(source.path + ":" + std::to_string(line) + ": " + message);
}
