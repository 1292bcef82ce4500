/*
 * Gives each test its own server in a scratch folder; the constructor sets the package root and
 * clock before starting it, and the destructor stops it before taking the clock away.
 */
#pragma once

#include <gtest/gtest.h>

#include "kit/Clock.h"
#include "kit/Files.h"
#include "tests/server/Player.h"
#include "tests/support/Errors.h"
#include "tests/support/Paths.h"
#include "tests/support/ScratchFolder.h"

// Fixture with a server, an empty database, and a clock that only advanceClock() advances.
class ServerTest : public testing::Test {
protected:
    ServerTest() {
        Files::setPackageRoot(packageFile());
        Clock::replace([this] { return now; });
        restart();
    }
    ~ServerTest() override {
        server.reset();
        // The installed lambda captures this fixture, so it must not outlive it.
        Clock::replace({});
    }

    void restart(bool hasBuiltInPlayers = false) {
        // The old server has to stop before another opens the same folder.
        server.reset();
        server = GameServer::start({.world = {.folder = folder.path, .hasBuiltInPlayers = hasBuiltInPlayers}});
        ASSERT_TRUE(server);
    }
    void advanceClock(double seconds) {
        now += seconds;
        server->poll();
    }

    const ScratchFolder folder;
    double now = 1700000000;
    std::unique_ptr<GameServer> server;
};
