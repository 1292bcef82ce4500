/*
 * Writes samples from the package into a scratch folder, whole and damaged in several ways, loads
 * them and draws a frame with the result. The table pairs a sample with the function that uses it.
 * write() stores bytes under a fresh name; collectLog() runs the function on that name, leaves the
 * outcome in isLoaded and returns the logged lines. So name has to be set, by write() or by hand,
 * before collectLog().
 */
#include <random>

#include "engine/figure/Skeleton.h"
#include "engine/loop/Director.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/Timeline.h"
#include "engine/sound/Sound.h"
#include "engine/tree/ParticleEmitter.h"
#include "kit/Files.h"
#include "kit/Log.h"
#include "kit/PropertyList.h"
#include "kit/Sqlite.h"
#include "tests/drawing/PixelTest.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"

namespace {

bool show(Node* node) {
    Director::In().getRunningScene()->addChild(node);
    return node;
}

// A sample of each file type, and a function that loads and shows it; false on failure.
const struct {
    const char* sample;
    bool (*use)(const std::string& file);
} fileTypes[] = {
    {"Riruvudur/PopUpConfirm.csb",
     [](const std::string& file) {
         const RefPtr<Node> tree = SceneFile::load(file);
         if (!tree) return false;
         const RefPtr<Timeline> timeline = Timeline::load(file);
         tree->runAction(timeline);
         timeline->playFrom(0, true);
         return show(tree);
     }},
    {"Riruvudur/Expression/Cry/Expression_Cry_Big.json",
     [](const std::string& file) {
         return show(Skeleton::create(file, "Riruvudur/Expression/Cry/Expression_Cry_Big.atlas"));
     }},
    {"Riruvudur/Fire/huoyan-2.plist", [](const std::string& file) { return show(ParticleEmitter::create(file)); }},
    {"Riruvudur/Physics.plist", [](const std::string& file) { return !PropertyList::read(file).toMap().empty(); }},
    {"Residents/1000001.png", [](const std::string& file) { return bool(Picture::find(file)); }},
    {"pages/Riruvudur/RacketEffect-0.page", [](const std::string& file) { return bool(Pixels::load(file)); }},
    {"ResourcesV300/sounds/button.mp3", [](const std::string& file) { return Sound::In().playEffect(file) != 0; }},
    {"Riruvudur/riruvudur.db",
     [](const std::string& file) {
         Sqlite database;
         // SQLite can open a file before it has read its contents, so success also needs a first
         // row from the query.
         return database.open(file) && !database.query("SELECT * FROM equip").atEnd();
     }},
};

}  // namespace

// Missing and unreadable files aren't loaded, and one line in the log names each. Partly damaged ones may load; they
// mustn't crash the game.
class DamagedFilesTest : public PixelTest {
protected:
    DamagedFilesTest() { setenv("SDL_AUDIODRIVER", "dummy", 1); }

    void write(const std::string& bytes) {
        // A new number gives the bytes a path of their own, so nothing kept under an earlier path
        // can answer for them.
        name = std::to_string(++files) + ending;
        Files::write(folder.path + name, bytes);
    }
    // The warnings and errors logged while a file is used and drawn.
    template <class Use> std::vector<std::string> collectLog(const Use& use) {
        std::vector<std::string> lines;
        const int before = Log::errorCount();
        Log::setSink([&](Log::Level level, std::string_view line) {
            if (level != Log::Level::Info) lines.emplace_back(line);
        });
        isLoaded = use(folder.path + name);
        steps(1);
        at(0, 0);
        clear();
        // The sink refers to the local lines, so it has to be removed before they are returned.
        Log::setSink({});
        expectErrors(Log::errorCount() - before);
        return lines;
    }

    const ScratchFolder folder;
    std::string name, ending;
    int files = 0;
    bool isLoaded = false;
};

TEST_F(DamagedFilesTest, AreLoggedAndDontCrashTheGame) {
    // The default seed gives the same noise in each run, so a failure can be repeated.
    std::minstd_rand random;
    for (const auto& [sample, use] : fileTypes) {
        SCOPED_TRACE(sample);
        const std::string whole = Files::read(sample);
        ending = std::string(sample).substr(std::string(sample).rfind('.'));
        write(whole);
        collectLog(use);
        EXPECT_TRUE(isLoaded);

        std::string noise = whole;
        for (char& byte : noise) byte = char(random());
        name = "missing" + ending;
        // The bytes are written at the end of a round and used in the next: the rounds test the
        // missing, the empty and the noisy file. The half file is left for the weaker check after
        // the loop.
        for (const std::string& bytes : {std::string(), noise, whole.substr(0, whole.size() / 2)}) {
            const std::vector<std::string> lines = collectLog(use);
            EXPECT_FALSE(isLoaded) << name;
            ASSERT_EQ(lines.size(), 1) << name;
            EXPECT_NE(lines[0].find(name), std::string::npos) << lines[0];
            write(bytes);
        }
        const std::vector<std::string> lines = collectLog(use);
        // Half of a sound still plays.
        EXPECT_TRUE(isLoaded || !lines.empty()) << "a truncated file was neither loaded nor logged";

        for (int i = 0; i < 40; ++i) {
            std::string corrupted = whole;
            // Odd rounds change one of the first 1000 bytes, even ones a byte anywhere in the
            // file; min keeps the index inside a shorter file.
            corrupted[random() % std::min<size_t>(corrupted.size(), i % 2 ? 1000 : corrupted.size())] = char(random());
            write(corrupted);
            collectLog(use);
        }
    }
}
