#include <fcntl.h>
#include <getopt.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <sstream>
#include <utility>

#include "kit/Files.h"
#include "kit/Log.h"
#include "server/GameServer.h"

// The program of the game server. Started for another process, it goes to the background as soon as it listens,
// restarts after a crash, and ends when that process has ended and nobody has been connected for a while.
namespace {

constexpr const char* usage = "game-server [--data FOLDER] [--package FOLDER] [--address ADDRESS] [--for PROCESS]\n";
constexpr double idleTimeout = 1;    // after the last connection, for a reconnect
constexpr int maxOpenAttempts = 60;  // twenty a second: the previous server may still be closing its ports

struct CommandLine {
    std::string data = "play-data/server", package = PACKAGE_DIR, address = "127.0.0.1";
    pid_t process = 0;
    bool valid = true;
};

CommandLine read(int count, char** arguments) {
    static const option names[] = {{"data", required_argument, nullptr, 'd'},
                                   {"package", required_argument, nullptr, 'p'},
                                   {"address", required_argument, nullptr, 'a'},
                                   {"for", required_argument, nullptr, 'f'},
                                   {}};
    CommandLine line;
    for (int found; (found = getopt_long(count, arguments, "", names, nullptr)) != -1;) {
        switch (found) {
            case 'd': line.data = optarg; break;
            case 'p': line.package = optarg; break;
            case 'a': line.address = optarg; break;
            case 'f': line.process = std::atoi(optarg); break;
            default: line.valid = false;
        }
    }
    if (optind < count) line.valid = false;
    return line;
}

bool isRunning(pid_t process) { return process > 0 && kill(process, 0) == 0; }

// Locks the data folder for one server at a time. The lock file names the holder.
class DataLock {
public:
    struct Holder {
        pid_t process = 0;
        std::string program, address;  // the program changes with every build
        bool operator==(const Holder& other) const { return program == other.program && address == other.address; }
    };

    explicit DataLock(const std::string& folder)
        : path(folder + "/turn"),
          file(open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)),
          queue(open(folder.c_str(), O_RDONLY | O_CLOEXEC)) {
        if (file < 0) fail();
    }
    ~DataLock() {
        close(file);
        close(queue);
    }

    // False while another server holds it.
    bool tryLock(const Holder& holder) {
        if (flock(file, LOCK_EX | LOCK_NB)) return false;
        const std::string text = std::to_string(holder.process) + " " + holder.program + " " + holder.address;
        if (ftruncate(file, 0) || pwrite(file, text.data(), text.size(), 0) != ssize_t(text.size())) fail();
        return true;
    }
    // Waiting servers share a second lock. While there are any, the holder keeps running, so that there is always a
    // server.
    void joinQueue() const { flock(queue, LOCK_SH); }
    // False if servers are waiting. Otherwise the holder has to end now: new waiters are blocked until it has ended.
    bool closeQueue() const { return !flock(queue, LOCK_EX | LOCK_NB) || errno != EWOULDBLOCK; }
    Holder holder() const {
        char text[256] = "";
        if (pread(file, text, sizeof text - 1, 0) <= 0) return {};
        Holder holder;
        std::istringstream(text) >> holder.process >> holder.program >> holder.address;
        return holder;
    }

private:
    // For example because the disk is full, or the folder read-only.
    [[noreturn]] void fail() const {
        std::fprintf(stderr, "game-server: can't write %s: %s\n", path.c_str(), std::strerror(errno));
        std::exit(1);
    }

    const std::string path;
    const int file, queue;
};

std::string thisProgram() {
    struct stat file {};
    stat("/proc/self/exe", &file);
    return std::to_string(file.st_ino) + "-" + std::to_string(file.st_mtime);
}

volatile std::sig_atomic_t isAskedToQuit = false;  // by another server that wants to take over

// Notifies the process that started this one, through a pipe, that the server is ready.
class ReadySignal {
public:
    explicit ReadySignal(int pipe) : pipe(pipe) {}
    void send() {
        if (pipe >= 0 && write(pipe, "+", 1) == 1) drop();
    }
    void drop() {
        if (pipe >= 0) close(std::exchange(pipe, -1));
    }

private:
    int pipe;
};

// True when this server has the lock, false when it isn't needed any more.
bool waitForLock(DataLock& lock, const CommandLine& line, ReadySignal& ready) {
    const DataLock::Holder self{getpid(), thisProgram(), line.address};
    DataLock::Holder other;
    for (int i = 0; i < 10; ++i, usleep(100000)) {
        if (lock.tryLock(self)) return true;
        other = lock.holder();                // empty or outdated while another server takes the lock
        if (line.process && other == self) {  // the other server is used by both games; this one takes over if it dies
            lock.joinQueue();
            if (lock.tryLock(self)) return true;
            ready.send();
            while (isRunning(line.process)) {
                if (lock.tryLock(self)) return true;
                usleep(200000);
            }
            return false;
        }
        if (other.process > 0) kill(other.process, SIGUSR1);
    }
    std::fprintf(stderr, "game-server: another server, at %s, is using the data in %s: end it first\n",
                 other.address.c_str(), line.data.c_str());
    std::exit(1);
}

int serve(const CommandLine& line, ReadySignal& ready) {
    Files::setPackageRoot(line.package);
    if (!Files::createFolder(line.data))
        return std::fprintf(stderr, "game-server: can't create the folder %s\n", line.data.c_str()), 1;
    DataLock lock(line.data);
    if (!waitForLock(lock, line, ready)) return 0;

    GameServer::Options options{.world = {.folder = line.data}, .address = line.address};
    options.httpPort = options.settings.httpPort;
    options.gamePort = options.settings.gamePort;
    options.matchPort = options.settings.matchPort;
    const auto hasFailed = [before = Log::errorCount()] { return Log::errorCount() > before; };
    std::unique_ptr<GameServer> server = GameServer::start(options);
    for (int i = 0; !server && !hasFailed() && i < maxOpenAttempts; ++i) {
        usleep(50000);
        server = GameServer::start(options);
    }
    if (!server && hasFailed())  // the log has the cause
        return std::fprintf(stderr, "game-server: can't open the data in %s\n", line.data.c_str()), 1;
    if (!server) {
        return std::fprintf(stderr,
                            "game-server: %s is not an address of this machine, or its port %d, %d or %d is taken by "
                            "another program. If that is another game, join it: ./play --server %s\n",
                            line.address.c_str(), options.httpPort, options.gamePort, options.matchPort,
                            line.address.c_str()),
               1;
    }
    ready.send();
    while (!line.process || server->idleSeconds() < idleTimeout || isRunning(line.process) || !lock.closeQueue()) {
        server->poll();
        server->wait(0.25);
        if (line.process && isAskedToQuit && server->isIdle()) return 0;
        isAskedToQuit = false;
    }
    return 0;
}

// Starts the server, and restarts it after a crash.
void runInBackground(const CommandLine& line, ReadySignal ready) {
    setsid();
    for (int status = 0;; sleep(1)) {
        const pid_t child = fork();
        if (child == 0) std::_Exit(serve(line, ready));
        ready.drop();
        waitpid(child, &status, 0);
        if (WIFEXITED(status) || !isRunning(line.process)) return;
    }
}

}  // namespace

int main(int count, char** arguments) {
    const CommandLine line = read(count, arguments);
    if (!line.valid) return std::fputs(usage, stderr), 2;
    umask(077);  // the players' data is private
    std::signal(SIGPIPE, SIG_IGN);
    std::signal(SIGUSR1, [](int) { isAskedToQuit = true; });

    int ends[2];
    if (pipe(ends)) return 1;
    ReadySignal ready(ends[1]);
    if (!line.process) return serve(line, ready);
    if (fork() == 0) {
        close(ends[0]);
        runInBackground(line, ready);
        return 0;
    }
    close(ends[1]);
    char byte;
    return ::read(ends[0], &byte, 1) == 1 ? 0 : 1;
}
