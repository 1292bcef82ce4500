#pragma once

#include <functional>
#include <source_location>
#include <string_view>

// Thread-safe, printf-style log for texts of any length. Data is an argument, never the format. Errors are counted, and
// an unexpected one fails a test run. The terminal shows infos only if the environment variable VERBOSE is set.
class Log {
public:
    enum class Level { Info, Warning, Error };
    using Sink = std::function<void(Level, std::string_view)>;

    [[gnu::format(printf, 1, 2)]] static void info(const char* format, ...);
    [[gnu::format(printf, 1, 2)]] static void warning(const char* format, ...);
    [[gnu::format(printf, 1, 2)]] static void error(const char* format, ...);

    // Soft assertion: returns the condition and, if it is false, logs an error with the location.
    static bool check(bool condition, std::source_location where = std::source_location::current());

    static int errorCount();
    // Redirects the log from the standard error stream; an empty function restores that.
    static void setSink(Sink sink);
};
