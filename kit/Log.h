#pragma once

#include <functional>
#include <source_location>
#include <string_view>

// The log: printf-style, from any thread, texts of any length. Data is an argument, never the format.
// Errors are counted, and a test run that ends with one it did not expect fails. What merely goes on is an info, which
// the terminal shows only where the environment has VERBOSE.
class Log {
public:
    enum class Level { Info, Warning, Error };
    using Sink = std::function<void(Level, std::string_view)>;

    [[gnu::format(printf, 1, 2)]] static void info(const char* format, ...);
    [[gnu::format(printf, 1, 2)]] static void warning(const char* format, ...);
    [[gnu::format(printf, 1, 2)]] static void error(const char* format, ...);

    // For what the code counts on: answers the condition, and logs as an error where it failed. The program goes on.
    static bool check(bool condition, std::source_location where = std::source_location::current());

    static int errorCount();
    // Sends every line elsewhere instead of to the standard error stream; an empty function restores that.
    static void setSink(Sink sink);
};
