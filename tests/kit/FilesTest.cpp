/*
 * Checks file lookup, writing and removal on real files in scratch folders. The lookup test sets
 * the package root and search paths, which are static settings of Files, while the other two pass
 * full paths.
 */
#include "kit/Files.h"

#include <gtest/gtest.h>

#include "tests/support/ScratchFolder.h"

TEST(Files, SearchPathsComeBeforeThePackageRoot) {
    const ScratchFolder package;
    // Each file contains its own relative path, so the text that is read tells which file was
    // found. "both/a" is there to create a folder named "both".
    for (const char* name : {"both/a", "first/both.txt", "second/both.txt", "second/only here.txt", "root.txt"}) {
        const std::string path = package.path + name;
        ASSERT_TRUE(Files::createFolder(path.substr(0, path.rfind('/'))));
        ASSERT_TRUE(Files::write(path, name));
    }
    Files::setPackageRoot(package.path);
    // A search path works with or without the slash at its end.
    Files::setSearchPaths({"first", "second/"});

    // An empty `found` means that the lookup fails: read gives an empty text and fullPath returns
    // the name unchanged. "Root.txt" shows that case matters.
    const struct {
        const char *name, *found;
    } cases[] = {
        {"both.txt", "first/both.txt"},
        {"only here.txt", "second/only here.txt"},
        {"second/both.txt", "second/both.txt"},
        {"root.txt", "root.txt"},
        {"Root.txt", ""},
        {"both", ""},  // a folder
        {"", ""},
    };
    for (const auto& [name, found] : cases) {
        EXPECT_EQ(Files::read(name), found) << name;
        EXPECT_EQ(Files::exists(name), *found != 0) << name;
        EXPECT_EQ(Files::fullPath(name), *found ? package.path + found : name) << name;
    }
    // Full paths are accepted too, and the doubled slash is reduced to one.
    EXPECT_EQ(Files::fullPath(package.path + "second//both.txt"), Files::fullPath("second/both.txt"));

    Files::setSearchPaths({});
    EXPECT_FALSE(Files::exists("both.txt"));
}

TEST(Files, WritesAtomically) {
    const ScratchFolder folder;
    // The length is given because the text starts with a zero byte, where a plain C string would
    // end.
    const std::string bytes("\0\xff\r\n", 4), path = folder.path + "data", blocked = folder.path + "blocked";
    EXPECT_TRUE(Files::write(path, "a longer text"));
    // Shorter than the text before it, so anything left of the old content would show.
    EXPECT_TRUE(Files::write(path, bytes));
    EXPECT_EQ(Files::read(path), bytes);

    EXPECT_TRUE(Files::createFolder(blocked + "/inside"));
    // A folder that isn't empty can't be replaced by a file.
    EXPECT_FALSE(Files::write(blocked, "text"));
    EXPECT_FALSE(Files::write(folder.path + "missing/data", "text"));
    EXPECT_EQ(Files::list(folder.path), (std::vector{blocked, path})) << "a temporary file was left behind";
}

TEST(Files, RemovesFilesButNotFolders) {
    const ScratchFolder folder;
    const std::string path = folder.path + "data", inside = folder.path + "inside";
    ASSERT_TRUE(Files::write(path, "text") && Files::createFolder(inside));
    EXPECT_TRUE(Files::remove(path));
    EXPECT_FALSE(Files::remove(path));
    EXPECT_FALSE(Files::remove(inside));
    // Listing a path that no longer exists gives an empty list.
    EXPECT_TRUE(Files::list(path).empty());
}
