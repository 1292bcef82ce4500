/*
 * Starts the launcher through the shell, as a user would, and compares everything it prints, with
 * its exit code attached, to one expected string. One test covers the options passed on to a
 * stubbed game, with and without a host; the other covers the lock that limits a profile to one
 * running game.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>

#include "tests/support/ScratchFolder.h"

namespace {

// What the program prints, and its exit code.
std::string run(const std::string& arguments) {
    const std::string command = "LC_ALL=C \"" PROGRAM "\" --game \"" GAME_STUB "\" " + arguments + " 2>&1";
    FILE* output = popen(command.c_str(), "r");
    std::string text;
    for (int c; (c = std::fgetc(output)) != EOF;) text += char(c);
    // The code follows the text without a separator: a printed line and exit code 7 give "...\n7",
    // so back() is enough to read a one-digit code.
    return text + std::to_string(WEXITSTATUS(pclose(output)));
}

}  // namespace

TEST(LauncherTest, RunsTheGameWithAndWithoutAHost) {
    const ScratchFolder folder;
    const std::string profile = folder.path + "下载";
    const std::string options = "--package assets --profile " + profile + " --server ws://localhost:1 --offscreen";
    const std::string expected = "assets " + profile + " ws://localhost:1 offscreen";
    EXPECT_EQ(run(options), expected + " with a host\n0");
    EXPECT_EQ(run(options + " --no-host"), expected + " without a host\n7");
}

TEST(LauncherTest, RunsOncePerProfile) {
    const ScratchFolder bo, mei;
    // A read-only descriptor is enough for flock, even on a folder. O_CLOEXEC keeps the launched
    // program from inheriting it, and with it the lock.
    const int lock = open(bo.path.c_str(), O_RDONLY | O_CLOEXEC);
    ASSERT_EQ(flock(lock, LOCK_EX), 0);
    const auto start = [](const ScratchFolder& player) {
        return run("--no-host --offscreen --profile " + player.path);
    };
    EXPECT_EQ(start(bo), "The game is already running with this profile. For another player, add --profile FOLDER.\n1");
    EXPECT_EQ(start(mei).back(), '7');
    close(lock);
    EXPECT_EQ(start(bo).back(), '7');
}
