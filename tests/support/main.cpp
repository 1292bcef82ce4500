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

class LogListener : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        expected = 0;
        before = Log::errorCount();
        lines.clear();
        Log::setSink([this](Log::Level, std::string_view line) { keep(line); });
    }
    // Prints the game's log only if the test has failed.
    void OnTestEnd(const testing::TestInfo& test) override {
        EXPECT_EQ(Log::errorCount() - before, expected) << "number of errors in the game's log";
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

// Keeps the graphics driver loaded: without its globals, the leak check would report the memory that they point to.
extern "C" int dlclose(void*) { return 0; }

void expectErrors(int count) { expected += count; }

int main(int argc, char** argv) {
    if (Log::errorCount() > 0) return 1;  // a registration at program start has failed; the log says which
    // SDL would turn these signals into quit events, and the tests would continue.
    for (const int request : {SIGINT, SIGTERM}) std::signal(request, std::_Exit);
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new LogListener);
    return RUN_ALL_TESTS();
}
