#include <gtest/gtest.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <string>

#include "kit/Log.h"
#include "tests/support/Errors.h"

namespace {

int expected = 0;

class ErrorWatch : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        expected = 0;
        before = Log::errorCount();
        lines.clear();
        Log::setSink([this](Log::Level, std::string_view line) { keep(line); });
    }
    // Who looks for the reason of a failure reads what the game has said; nobody reads it otherwise.
    void OnTestEnd(const testing::TestInfo& test) override {
        EXPECT_EQ(Log::errorCount() - before, expected) << "errors in the log";
        Log::setSink(nullptr);
        if (test.result()->Failed()) std::fputs(lines.c_str(), stderr);
    }

    void keep(std::string_view line) {
        const std::lock_guard lock(mutex);
        lines.append(line).append("\n");
    }

    int before = 0;
    std::mutex mutex;
    std::string lines;
};

}  // namespace

// The graphics driver stays loaded to the end: what its globals hold would count as leaked once they are gone.
extern "C" int dlclose(void*) { return 0; }

void expectErrors(int count) { expected += count; }

int main(int argc, char** argv) {
    if (Log::errorCount() > 0) return 1;  // something that registers itself doesn't fit, and has been named
    // SDL would take them for the player's wish to leave, and the tests would go on.
    for (const int request : {SIGINT, SIGTERM}) std::signal(request, std::_Exit);
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new ErrorWatch);
    return RUN_ALL_TESTS();
}
