/*
 * Runs the package builder as a separate process on a small folder of sources, and checks which
 * files it writes, renews and removes, and how it reports mistakes. The fixture writes valid
 * sources before each test. A test changes some of them, calls build(), and then looks at the
 * messages, at the contents through read(), or at the names and write times through built().
 */
#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <set>

#include "tests/support/ScratchFolder.h"

namespace fs = std::filesystem;

namespace {

const char* const picture = R"(<svg width="20" height="10"><rect width="20" height="10"/></svg>)";
const char* const scene = R"({
  "root": { "children": [
    { "name": "Picture", "kind": "Sprite", "picture": "UI/square.png" },
    { "name": "Title", "kind": "Text", "label": { "text": "Hello", "id": 7, "font": "title.ttf" } },
    { "name": "Fire", "kind": "Particles", "file": "fire.plist" },
    { "name": "Row", "kind": "File", "file": "Row.csb" }
  ] },
  "clips": [{ "name": "Open", "from": 0, "to": 9 }],
  "tracks": [{ "node": "Title", "what": "Scale", "keys": [{ "frame": 3, "x": 1, "y": 1 }] }]
})";

// Fixture with a small, valid folder of sources, and the package built from it.
class PackageTest : public testing::Test {
protected:
    const ScratchFolder folder;
    // The valid texts stay here unchanged. The error test copies one, spoils the copy on disk, and
    // restores the file from here.
    const std::map<std::string, std::string> sources = {
        {"fonts.txt", "title.ttf\tLeague Spartan Bold\n"},
        {"texts/texts.tsv", "key\tname\ten\tcn\n7\tus\tYou & me\t你我\n"},
        {"Riruvudur/UI/square.svg", picture},
        {"Riruvudur/fire.plist", "<dict>\n<key>texture</key><string>UI/square.png</string>\n</dict>"},
        {"Riruvudur/Row.json", R"({ "root": {} })"},
        {"Riruvudur/Screen.json", scene},
        {"Riruvudur/sounds/tap.mp3", "sound"},
    };

    void SetUp() override {
        for (const auto& [name, text] : sources) write(name, text);
    }

    void write(const std::string& name, const std::string& text) {
        const fs::path path = folder.path + "assets/" + name;
        fs::create_directories(path.parent_path());
        // The temporary stream is closed at the end of this statement, so the whole text is in the
        // file before the builder starts.
        std::ofstream(path) << text;
    }

    // Runs the package builder and returns its output.
    std::string build() {
        const std::string command = "\"" PACKAGE_BUILDER "\" " + folder.path + "assets " + folder.path + "package 2>&1";
        std::string messages;
        FILE* output = popen(command.c_str(), "r");
        // An int keeps EOF apart from a byte of 255. Reading to the end comes before pclose, so
        // the builder can't get stuck on a full pipe.
        for (int c; (c = std::fgetc(output)) != EOF;) messages += char(c);
        // The exit status and the messages have to agree: a silent failure is an error here, and
        // so is a success that prints something.
        EXPECT_EQ(pclose(output) == 0, messages.empty()) << messages;
        return messages;
    }

    std::string read(const std::string& name) {
        std::ifstream file(folder.path + "package/" + name);
        // A missing file gives an empty string.
        return {std::istreambuf_iterator<char>(file), {}};
    }

    // The files of the package, without the builder's cache.
    std::map<std::string, fs::file_time_type> built() {
        std::map<std::string, fs::file_time_type> files;
        const fs::path package = folder.path + "package";
        // Throws if there is no package folder, so build() must have run before.
        for (const auto& entry : fs::recursive_directory_iterator(package)) {
            const std::string name = entry.path().lexically_relative(package);
            if (entry.is_regular_file() && !name.starts_with('.')) files[name] = entry.last_write_time();
        }
        return files;
    }
};

}  // namespace

TEST_F(PackageTest, RebuildsOnlyWhatHasChanged) {
    EXPECT_EQ(build(), "");
    const auto first = built();
    for (const char* name : {"pictures.idx", "pages/Riruvudur/UI-0.page", "fonts.txt", "Riruvudur/Screen.csb",
                             "Riruvudur/fire.plist", "Riruvudur/sounds/tap.mp3"})
        EXPECT_TRUE(first.contains(name)) << name;
    EXPECT_NE(read("ResourcesV300/language_en.xml").find("<key>7</key>\n<string>You &amp; me</string>\n"),
              std::string::npos);
    EXPECT_FALSE(first.contains("ResourcesV300/language_name.xml"))
        << "the column with names for code isn't a language";

    // Without a change, the second run must leave the same files with the same write times.
    EXPECT_EQ(build(), "");
    EXPECT_EQ(built(), first);

    write("Riruvudur/sounds/tap.mp3", "louder");
    // The added newline changes the bytes but not the drawing, and the page must be renewed all
    // the same.
    write("Riruvudur/UI/square.svg", std::string(picture) + "\n");
    fs::remove(folder.path + "package/Riruvudur/Row.csb");
    EXPECT_EQ(build(), "");
    std::set<std::string> renewed;
    // A file that wasn't in the first package makes at() throw, which fails the test.
    for (const auto& [name, time] : built())
        if (time != first.at(name)) renewed.insert(name);
    EXPECT_EQ(renewed, (std::set<std::string>{"Riruvudur/Row.csb", "Riruvudur/sounds/tap.mp3",
                                              "pages/Riruvudur/UI-0.page", "pictures.idx"}));
    EXPECT_EQ(read("Riruvudur/sounds/tap.mp3"), "louder");

    fs::remove(folder.path + "assets/Riruvudur/sounds/tap.mp3");
    EXPECT_EQ(build(), "");
    EXPECT_FALSE(built().contains("Riruvudur/sounds/tap.mp3"));
}

TEST_F(PackageTest, ReportsFileAndLineOfErrors) {
    const struct {
        // The message is appended directly to the path of the file, so it begins with a colon and
        // the line number.
        const char *file, *from, *to, *message;
    } cases[] = {
        {"Riruvudur/Screen.json", "\"kind\": \"Sprite\"", "\"knd\": \"Sprite\"", ":3: unknown field: knd"},
        {"Riruvudur/Screen.json", "square.png", "sqare.png",
         ":3: \"UI/sqare.png\" is missing: the package has no such picture"},
        {"Riruvudur/Screen.json", "title.ttf", "tilte.ttf",
         ":4: \"tilte.ttf\" is missing: the package has no such font"},
        {"Riruvudur/Screen.json", "\"id\": 7", "\"id\": 77", ":4: texts.tsv has no text 77"},
        {"Riruvudur/Screen.json", "fire.plist", "fir.plist",
         ":5: \"fir.plist\" is missing: the package has no such emitter"},
        {"Riruvudur/Screen.json", "Row.csb", "Rows.csb", ":6: \"Rows.csb\" is missing: the package has no such scene"},
        {"Riruvudur/Screen.json", "\"node\": \"Title\"", "\"node\": \"Titel\"",
         ":9: \"Titel\" is animated, but the scene has no such node"},
        {"Riruvudur/Screen.json", "\"frame\": 3", "\"frame\": 10", ":8: \"Open\" has no keyframe"},
        {"Riruvudur/fire.plist", "square", "round", ":2: \"UI/round.png\" is missing: the package has no such picture"},
        {"Riruvudur/UI/square.svg", "/></svg>", "\n></svg>", ":2: "},
        {"texts/texts.tsv", "\t你我", "", ":2: expected 4 columns"},
        {"fonts.txt", "Spartan Bold", "Spartan Bald", ":1: the font \"League Spartan Bald\" isn't installed"},
        {"fonts.txt", "Bold", "Bold\tcomon", ":1: the subset must be \"common\" or \"texts\""},
    };
    for (const auto& [file, from, to, message] : cases) {
        std::string text = sources.at(file);
        // Replaces the first match only. If from doesn't occur, replace throws, so a case can't
        // pass by leaving its file as it was.
        text.replace(text.find(from), std::string(from).size(), to);
        write(file, text);
        const std::string start = folder.path + "assets/" + file + message;
        // Compares only the beginning, as more text may follow; the case of the broken SVG expects
        // just the line number.
        EXPECT_EQ(build().substr(0, start.size()), start);
        write(file, sources.at(file));
    }
    // The failed builds must leave nothing behind that spoils a build from restored sources.
    EXPECT_EQ(build(), "");
}
