/*
 * Checks that log lines reach the file even when the process crashes or has no usable stderr. The
 * crashing and exiting code runs in the child processes of death tests, so this process learns of
 * it from the files they leave. Both tests use the same folder.
 */
#include <fcntl.h>
#include <gmock/gmock.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "platform/Files.h"
#include "platform/LogFile.h"

namespace {

using testing::ContainsRegex;
using testing::HasSubstr;

TEST(LogFile, KeepsLinesWithTheirTimeAndTheStackOfACrash) {
    const std::string folder = testing::TempDir() + "log_file_test";
    std::filesystem::remove_all(folder);
    const auto crash = [&] {
        platform::LogFile log(folder);
        platform::logInfo("the last words");
        std::raise(SIGSEGV);
    };
    // The second argument demands death by the very signal: logging the crash must not turn it
    // into an ordinary exit.
    EXPECT_EXIT(crash(), testing::KilledBySignal(SIGSEGV), "crash");
    const std::string told = platform::readFile(folder + "/log.txt").value_or("");
    EXPECT_THAT(told, ContainsRegex("[0-9]+:[0-9]+:[0-9]+.[0-9]+ info: the last words\n"));
    // Offsets of this form come from the stack, which follows the last line.
    EXPECT_THAT(told, HasSubstr("+0x"));

    // Keeps the bulk of the lines below away from the usual sink, which is put back at the end.
    const auto loud = platform::setLogSink([](platform::LogLevel, std::string_view) {});
    {
        platform::LogFile next(folder);
        // A new log moves the former one aside before it begins.
        EXPECT_EQ(platform::readFile(folder + "/log.1.txt"), told);
        // 12 lines of 100,000 characters make 1.2 million bytes, so a file below one million
        // proves that a new one was begun.
        for (int i = 0; i < 12; ++i) platform::logInfo("{}", std::string(100'000, 'a'));
        EXPECT_LT(std::filesystem::file_size(folder + "/log.txt"), 1'000'000) << "turned over";
    }
    platform::setLogSink(loud);
}

TEST(LogFile, TheProgramOutlivesWhoeverReadStderr) {
    const std::string folder = testing::TempDir() + "log_file_test";
    const auto tellTo = [&](int nobody) {
        platform::setLogSink({});
        nobody < 0 ? close(STDERR_FILENO) : dup2(nobody, STDERR_FILENO);
        const platform::LogFile log(folder);
        platform::logInfo("the first words");
        platform::logInfo("the last words");
        // Leaves without running destructors, so both lines must be in the file already.
        std::_Exit(7);
    };
    std::array<int, 2> pipe{};
    ASSERT_EQ(::pipe(pipe.data()), 0);
    // Without a reader, writing to the other end raises SIGPIPE, which by default kills the
    // process.
    close(pipe[0]);
    const int full = open("/dev/full", O_WRONLY | O_CLOEXEC);
    // A device that is always full, a pipe without a reader, and no stderr at all. Exit code 7
    // shows that the child came through each.
    for (const int nobody : {full, pipe[1], -1}) {
        EXPECT_EXIT(tellTo(nobody), testing::ExitedWithCode(7), "") << nobody;
        const std::string told = platform::readFile(folder + "/log.txt").value_or("");
        EXPECT_EQ(std::ranges::count(told, '\n'), 2) << told;
    }
    close(full);
    close(pipe[1]);
}

}  // namespace
