#pragma once
#include <string>

#include "platform/Log.h"

namespace platform {

/// While it lives, what is logged also stands in FOLDER/log.txt, and so does the stack when the program
/// crashes. The file before it is log.1.txt: one is turned over at the start, and when it has grown to a
/// megabyte. The program then goes on where nobody can read stderr any more. There can be one at a time.
class LogFile {
public:
    explicit LogFile(const std::string& folder);
    ~LogFile();
    LogFile(const LogFile&) = delete;
    LogFile& operator=(const LogFile&) = delete;

private:
    void turnOver();
    void write(LogLevel level, std::string_view line);

    const std::string folder_;
    std::size_t size_ = 0;
    LogSink before_;
};

}  // namespace platform
