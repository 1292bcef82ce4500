// package-builder ASSETS PACKAGE: builds the game's package from the sources in the first folder. Only rebuilds what
// has changed. Prints errors with their file and line.

#include <cstdio>
#include <exception>

#include "tools/package/Steps.h"

namespace {

bool build(const char* assets, const char* folder) {
    Package package(folder);
    Sources sources(assets);

    const std::vector<Task> drawn = pictures(sources);
    std::vector<Task> tasks = drawn;
    for (auto step : {fonts, dictionaries, skeletons, scenes, emitters, plainFiles})
        for (Task& task : step(sources)) tasks.push_back(std::move(task));
    package.make(tasks);
    package.make({pictureIndex(drawn)});
    return package.finish();
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) return std::fputs("usage: package-builder ASSETS PACKAGE\n", stderr), 2;
    try {
        return build(arguments[1], arguments[2]) ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "package-builder: %s\n", error.what());
        return 1;
    }
}
