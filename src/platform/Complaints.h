#pragma once
#include <string>
#include <utility>
#include <vector>

#include "platform/Log.h"

namespace platform {

/// Keeps the warnings and errors that are logged while it lives; they still go where they went before.
/// Tests and tools fail by them.
class Complaints {
public:
    Complaints()
        : before_(setLogSink([this](LogLevel level, std::string_view line) {
              if (level >= LogLevel::Warning) lines_.emplace_back(line);
              before_(level, line);
          })) {}
    ~Complaints() { setLogSink(before_); }
    Complaints(const Complaints&) = delete;
    Complaints& operator=(const Complaints&) = delete;

    /// Those since the last call.
    std::vector<std::string> take() { return std::exchange(lines_, {}); }

private:
    std::vector<std::string> lines_;
    LogSink before_;
};

}  // namespace platform
