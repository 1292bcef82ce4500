#include <gtest/gtest.h>

#include "kit/Log.h"
#include "tests/support/Errors.h"

namespace {

int expected = 0;

class ErrorWatch : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        expected = 0;
        before = Log::errorCount();
    }
    void OnTestEnd(const testing::TestInfo&) override {
        EXPECT_EQ(Log::errorCount() - before, expected) << "errors in the log";
    }

    int before = 0;
};

}  // namespace

// The graphics driver stays loaded to the end: what its globals hold would count as leaked once they are gone.
extern "C" int dlclose(void*) { return 0; }

void expectErrors(int count) { expected += count; }

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new ErrorWatch);
    return RUN_ALL_TESTS();
}
