/*
 * Formats each message to a text of its full length, counts it if it is an error, and passes it to
 * the sink or else to the standard error stream. The public functions only collect their arguments
 * for write().
 */
#include "kit/Log.h"

#include <atomic>
#include <cstdarg>
#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <string>

namespace {

std::atomic<int> errors = 0;
std::mutex mutex;
Log::Sink& sink() {
    static Log::Sink& sink = *new Log::Sink;  // never destroyed: still used at exit
    return sink;
}

void write(Log::Level level, const char* format, va_list arguments) {
    va_list copy;
    // The first vsnprintf(), which measures the length, uses up the arguments; the second needs a
    // copy.
    va_copy(copy, arguments);
    std::string text(std::vsnprintf(nullptr, 0, format, arguments), '\0');
    std::vsnprintf(text.data(), text.size() + 1, format, copy);
    va_end(copy);

    if (level == Log::Level::Error) ++errors;
    const std::lock_guard lock(mutex);
    // Called with the lock held, so a sink must not log or call setSink(). The text is valid only
    // during the call.
    if (sink()) return sink()(level, text);
    // Read once, at the first message that gets here without a sink.
    static const bool isVerbose = std::getenv("VERBOSE");
    if (level == Log::Level::Info && !isVerbose) return;
    static const char* const prefixes[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", prefixes[int(level)], text.c_str());
}

}  // namespace

void Log::info(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    write(Level::Info, format, arguments);
    va_end(arguments);
}

void Log::warning(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    write(Level::Warning, format, arguments);
    va_end(arguments);
}

void Log::error(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    write(Level::Error, format, arguments);
    va_end(arguments);
}

bool Log::check(bool condition, std::source_location where) {
    if (!condition) error("check failed: %s, %s, line %u", where.file_name(), where.function_name(), where.line());
    return condition;
}

int Log::errorCount() { return errors; }

void Log::setSink(Sink newSink) {
    const std::lock_guard lock(mutex);
    sink() = std::move(newSink);
}
