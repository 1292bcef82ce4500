#include "engine/loop/Director.h"
#include "kit/Log.h"
#include "tests/journeys/Journey.h"

// Without its package, such as after half a download, the game shows nothing and logs errors, but doesn't crash.
TEST(MissingPackage, GameStartsAndLogsErrors) {
    const ScratchFolder package, profile;
    const int before = Log::errorCount();
    GameOptions options;
    options.packageFolder = package.path;
    options.profileFolder = profile.path;
    options.offscreen = true;
    const LaunchedGame game(options);
    for (int i = 0; i < 100; ++i) Director::In().step();
    EXPECT_TRUE(game);
    EXPECT_GT(Log::errorCount(), before);
    expectErrors(Log::errorCount() - before);
}
