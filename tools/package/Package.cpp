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

uint64_t hash(std::string_view text) { return std::hash<std::string_view>()(text); }

fs::path beside(const fs::path& path) { return path.string() + "~"; }

void writeWhole(const fs::path& path, std::string_view contents) {
    std::ofstream file(beside(path), std::ios::binary);
    file.write(contents.data(), std::streamsize(contents.size()));
    file.close();
    if (!file) throw std::runtime_error("cannot write " + path.string());
    fs::rename(beside(path), path);
}

}  // namespace

Package::Package(const fs::path& folder) : folder(folder) {
    fs::create_directories(folder / ".built");
    lock = open((folder / ".built/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
    if (lock < 0 || flock(lock, LOCK_EX) != 0) throw std::runtime_error("cannot lock " + folder.string());
    // The builder is the same program in every kind of build, so its own bytes tell whether it has changed.
    builder = hash(readFile("/proc/self/exe"));

    if (!fs::exists(folder / listName)) return;
    const std::string list = readFile(folder / listName);
    for (std::string_view line : split(list, '\n')) {
        const auto words = split(line, '\t');
        if (words.size() < 2) continue;
        made[std::string(words[0])] = {std::strtoull(words[1].data(), nullptr, 16), {words.begin() + 2, words.end()}};
    }
}

Package::~Package() { close(lock); }

uint64_t Package::hashOf(const Task& task) const {
    uint64_t all = builder ^ hash(task.settings);
    for (const Source* source : task.sources) all = all * 31 + hash(source->name) * 17 + hash(source->text);
    return all;
}

bool Package::isCurrent(const Task& task, uint64_t from) const {
    const auto old = made.find(task.name);
    return old != made.end() && old->second.from == from &&
           std::ranges::all_of(old->second.files, [&](auto& file) { return fs::exists(folder / file); });
}

void Package::make(const std::vector<Task>& tasks) {
    if (!faults.empty()) return;
    std::vector<std::pair<const Task*, uint64_t>> stale;
    for (const Task& task : tasks) {
        asked.insert(task.name);
        const uint64_t from = hashOf(task);
        if (isCurrent(task, from)) continue;
        stale.push_back({&task, from});
        made[task.name].from = 0;
    }
    if (stale.empty()) return;
    remember();  // if the builder is interrupted, these tasks run again next time

    std::atomic<size_t> next = 0;
    std::vector<std::jthread> workers;
    for (size_t i = 0; i < std::min<size_t>(stale.size(), std::thread::hardware_concurrency()); i++)
        workers.emplace_back([&] {
            for (size_t mine; (mine = next++) < stale.size();) makeOne(*stale[mine].first, stale[mine].second);
        });
    workers.clear();
    remember();
}

void Package::makeOne(const Task& task, uint64_t from) {
    Output output(*this);
    try {
        task.make(output);
    } catch (const std::exception& error) {
        output.fault(*task.sources.at(0), 1, error.what());
    }

    const std::lock_guard guard(mutex);
    Made& result = made[task.name];
    if (!output.faulty) result.from = from;
    for (const std::string& old : result.files)
        if (!std::ranges::count(output.files, old)) fs::remove(folder / old);
    result.files = std::move(output.files);
}

bool Package::finish() {
    std::ranges::sort(faults);
    for (const std::string& fault : faults) std::fprintf(stderr, "%s\n", fault.c_str());
    if (faults.empty()) removeLeftovers();
    return faults.empty();
}

void Package::removeLeftovers() {
    std::set<std::string> wanted, old;
    for (const auto& [task, result] : made)
        (asked.contains(task) ? wanted : old).insert(result.files.begin(), result.files.end());
    for (const std::string& file : old)
        if (!wanted.contains(file)) fs::remove(folder / file);
    if (std::erase_if(made, [&](const auto& entry) { return !asked.contains(entry.first); })) remember();
}

void Package::remember() const {
    std::string list;
    for (const auto& [task, result] : made) {
        char from[20];
        std::snprintf(from, sizeof from, "\t%016lx", result.from);
        list.append(task).append(from);
        for (const std::string& file : result.files) list.append("\t").append(file);
        list.append("\n");
    }
    writeWhole(folder / listName, list);
}

fs::path Output::place(const std::string& name) {
    files.push_back(name);
    const fs::path path = package.folder / name;
    fs::create_directories(path.parent_path());
    return path;
}

void Output::write(const std::string& name, std::string_view contents) { writeWhole(place(name), contents); }

void Output::copy(const std::string& name, const fs::path& from) {
    const fs::path path = place(name);
    fs::copy_file(from, beside(path), fs::copy_options::overwrite_existing);
    fs::rename(beside(path), path);
}

void Output::fault(const Source& source, int line, const std::string& what) {
    faulty = true;
    const std::lock_guard guard(package.mutex);
    package.faults.push_back(source.path + ":" + std::to_string(line) + ": " + what);
}
