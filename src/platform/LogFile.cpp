#include "platform/LogFile.h"

#include <execinfo.h>
#include <fcntl.h>
#include <unistd.h>

#include <array>
#include <csignal>
#include <cstring>
#include <filesystem>

namespace platform {

namespace {

constexpr std::size_t kLargest = 1 << 20;
constexpr std::array kCrashes = {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT};

/// The open file, for the handler below, which may use little more than this.
volatile std::sig_atomic_t g_file = -1;

void writeStack(int signal) {
    std::array<void*, 64> frames;
    const int count = backtrace(frames.data(), static_cast<int>(frames.size()));
    for (const int file : {static_cast<int>(g_file), STDERR_FILENO}) {
        if (file < 0) continue;
        constexpr std::string_view kHeading = "crash; addr2line -Cfpe PROGRAM +0x… names the lines:\n";
        if (::write(file, kHeading.data(), kHeading.size()) > 0)
            backtrace_symbols_fd(frames.data(), count, file);
    }
    raise(signal);  // The handler has been taken away, so this ends the program as ever.
}

/// A stack that has overflowed has no room for the handler.
void handleCrashes() {
    static std::array<char, 64 * 1024> spare;
    stack_t stack{};
    stack.ss_sp = spare.data();
    stack.ss_size = spare.size();
    sigaltstack(&stack, nullptr);
    // The first call loads a library, which can't be done after a crash.
    std::array<void*, 1> frame;
    backtrace(frame.data(), 1);

    struct sigaction action{};
    action.sa_handler = writeStack;
    action.sa_flags = static_cast<int>(SA_RESETHAND) | SA_ONSTACK | SA_NODEFER;
    for (const int signal : kCrashes) sigaction(signal, &action, nullptr);
}

/// Whoever read what the program tells may go, by closing a terminal or ending `less`. That ends nothing.
void outliveReaders() {
    // A handler, since what is ignored stays so in programs that this one starts.
    for (const int signal : {SIGPIPE, SIGXFSZ}) std::signal(signal, [](int) {});
    // Started without them, the next file or socket would stand in their place and get all that is told.
    int file = 0;
    while (file >= 0 && file <= STDERR_FILENO) file = open("/dev/null", O_RDWR);
    if (file >= 0) close(file);
}

}  // namespace

LogFile::LogFile(const std::string& folder) : folder_(folder) {
    outliveReaders();
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    turnOver();
    handleCrashes();
    before_ = setLogSink([this](LogLevel level, std::string_view line) {
        write(level, line);
        before_(level, line);
    });
}

LogFile::~LogFile() {
    setLogSink(before_);
    for (const int signal : kCrashes) std::signal(signal, SIG_DFL);
    if (g_file >= 0) close(g_file);
    g_file = -1;
}

void LogFile::turnOver() {
    if (g_file >= 0) close(g_file);
    const std::string path = folder_ + "/log.txt";
    std::error_code error;
    std::filesystem::rename(path, folder_ + "/log.1.txt", error);
    g_file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    size_ = 0;
}

void LogFile::write(LogLevel level, std::string_view line) {
    if (size_ > kLargest) turnOver();
    const std::string entry = logLine(level, line);
    if (g_file >= 0 && ::write(g_file, entry.data(), entry.size()) > 0) size_ += entry.size();
}

}  // namespace platform
