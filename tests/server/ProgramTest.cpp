#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>

#include "NetSystem/NetModels/Settings.h"
#include "kit/Files.h"
#include "tests/support/Paths.h"
#include "tests/support/ScratchFolder.h"

// The server's program, which runs in the background as long as a game does.
namespace {

// A process that stands for a running game.
struct Game {
    Game() : process(fork()) {
        if (process != 0) return;
        alarm(60);  // in case the test dies
        while (true) pause();
    }
    ~Game() { close(); }
    void close() {
        if (process > 0 && kill(process, SIGKILL) == 0) waitpid(process, nullptr, 0);
        process = 0;
    }
    pid_t process;
};

// Each test process has its own loopback address, so that parallel runs don't share ports.
struct Program {
    bool startFor(const Game& game) const {
        const std::string command = "\"" GAME_SERVER "\" --data \"" + data.path + "\" --address " + address +
                                    " --for " + std::to_string(game.process);
        return std::system(command.c_str()) == 0;
    }
    bool isListening(int port = Settings::In().httpPort) const {
        const sockaddr_in endpoint{
            .sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {inet_addr(address.c_str())}};
        const int connection = socket(AF_INET, SOCK_STREAM, 0);
        const bool answered = connect(connection, reinterpret_cast<const sockaddr*>(&endpoint), sizeof endpoint) == 0;
        close(connection);
        return answered;
    }

    const ScratchFolder data;
    const std::string address =
        "127.1." + std::to_string(getpid() / 250 % 250) + "." + std::to_string(getpid() % 250 + 1);
};

}  // namespace

TEST(ServerProgram, KeepsRunningWhenOneGameFollowsAnother) {
    Files::setPackageRoot(packageFile());
    const Program server;
    for (const int port : {Settings::In().httpPort, Settings::In().gamePort, Settings::In().matchPort})
        if (server.isListening(port)) GTEST_SKIP() << "another program has port " << port << " on all addresses";
    Game first, second;
    ASSERT_TRUE(server.startFor(first));
    first.close();
    usleep(700000);  // by now the server is about to end
    ASSERT_TRUE(server.startFor(second));
    for (int i = 0; i < 200; ++i, usleep(5000)) ASSERT_TRUE(server.isListening()) << i;
    second.close();
    for (int i = 0; i < 100 && server.isListening(); ++i) usleep(50000);
    EXPECT_FALSE(server.isListening()) << "the server ends with the last game";
}
