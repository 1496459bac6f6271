#pragma once
#include <fmt/core.h>

#include <functional>
#include <string>
#include <string_view>

// One line per event. Functions that can't do their work answer with a neutral value and say why here.
namespace platform {

enum class LogLevel { Debug, Info, Warning, Error };

using LogSink = std::function<void(LogLevel, std::string_view line)>;

/// Replaces where lines go (stderr at first) and answers the sink that stood there; tests listen in with it.
LogSink setLogSink(LogSink sink);
void writeLog(LogLevel level, std::string_view line);
/// As it stands on stderr and in files: with the time of day, and ended.
std::string logLine(LogLevel level, std::string_view line);

template <class... Args>
void logDebug(fmt::format_string<Args...> format, Args&&... args) {
    writeLog(LogLevel::Debug, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void logInfo(fmt::format_string<Args...> format, Args&&... args) {
    writeLog(LogLevel::Info, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void logWarning(fmt::format_string<Args...> format, Args&&... args) {
    writeLog(LogLevel::Warning, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void logError(fmt::format_string<Args...> format, Args&&... args) {
    writeLog(LogLevel::Error, fmt::format(format, std::forward<Args>(args)...));
}

}  // namespace platform
