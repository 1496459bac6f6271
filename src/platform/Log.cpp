#include "platform/Log.h"

#include <fmt/chrono.h>

#include <cstdio>
#include <mutex>

namespace platform {
namespace {

constexpr std::array<std::string_view, 4> kNames = {"debug", "info", "warning", "error"};

/// Where it can't be written, nobody reads it.
void writeToStderr(LogLevel level, std::string_view line) {
    std::fputs(logLine(level, line).c_str(), stderr);
}

// Registrations complain before main, so the sink makes itself.
LogSink& currentSink() {
    static LogSink sink = writeToStderr;
    return sink;
}

// Lower it to watch every answer and what the data lacks.
constexpr LogLevel kLeastLevel = LogLevel::Info;

}  // namespace

LogSink setLogSink(LogSink sink) {
    return std::exchange(currentSink(), sink ? std::move(sink) : LogSink(writeToStderr));
}

std::string logLine(LogLevel level, std::string_view line) {
    using namespace std::chrono;
    const auto now = system_clock::now();
    const auto milliseconds = duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count() % 1000;
    return fmt::format("{:%T}.{:03} {}: {}\n", fmt::localtime(system_clock::to_time_t(now)), milliseconds,
                       kNames[static_cast<std::size_t>(level)], line);
}

void writeLog(LogLevel level, std::string_view line) {
    static std::recursive_mutex onlyOne;  // pictures are painted on all cores
    const std::scoped_lock lock(onlyOne);
    if (level >= kLeastLevel) currentSink()(level, line);
}

}  // namespace platform
