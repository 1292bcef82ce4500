/*
 * Handles files by name inside the player's writable folder, and saves screenshots there. Names
 * are relative, and pathOf() puts the folder before them.
 */
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "dormant/gameutils/GameUtils.h"
#include "dormant/gameutils/SpareHelpers.h"
#include "engine/loop/Window.h"
#include "kit/Files.h"

namespace {

std::string pathOf(const std::string& name) { return Files::writableFolder() + name; }

}  // namespace

bool GameUtils::isExistFile(const char* name) { return name && isFileExist(name); }

// Without the `::`, the name would find this method itself and recurse.
void GameUtils::copyFile(const char* source, const char* target) { ::copyFile(source, target); }

void GameUtils::deleteFile(const char* name) {
    if (isExistFile(name)) Files::remove(pathOf(name));
}

void GameUtils::renameFile(const std::string& from, const std::string& to) {
    std::error_code error;
    // With `error` passed, a failed rename is ignored instead of throwing.
    if (isFileExist(from)) std::filesystem::rename(pathOf(from), pathOf(to), error);
}

std::string GameUtils::getFileByName(const std::string& name) { return Files::read(pathOf(name)); }

int GameUtils::saveFile(const char* text, const char* name) {
    // Text is appended: saving "ab" twice leaves "abab".
    std::ofstream file(pathOf(name), std::ios::binary | std::ios::app);
    // Flushing first lets the stream's state below include write errors.
    file << text << std::flush;
    return file ? 0 : -1;
}

void GameUtils::screenSnapshot() {
    static int count = 0;
    char name[32];
    // Numbers restart at 00 with each run of the program.
    std::snprintf(name, sizeof name, "screenshot%02d.png", count++);
    if (Window* const window = Window::In()) window->capture().savePng(pathOf(name));
}
