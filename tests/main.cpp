#include <gmock/gmock.h>
#include <unistd.h>

#include <cstdio>

#include "platform/Complaints.h"
#include "tests/Warnings.h"

namespace {

/// What the running test logs, told only if it fails. The copies of itself that a test makes write here, too.
struct Diary {
    Diary() {
        std::setvbuf(file, nullptr, _IONBF, 0);
        platform::setLogSink([this](platform::LogLevel level, std::string_view line) {
            const bool isWatched = testing::UnitTest::GetInstance()->test_to_run_count() == 1;
            std::fputs(platform::logLine(level, line).c_str(), isWatched ? stderr : file);
        });
    }
    void tell() const {
        std::rewind(file);
        std::array<char, 4096> part;
        while (const std::size_t size = std::fread(part.data(), 1, part.size(), file))
            std::fwrite(part.data(), 1, size, stderr);
    }
    void clear() const {
        std::rewind(file);
        if (ftruncate(fileno(file), 0) != 0) std::perror("What tests log stays");
    }

    std::FILE* const file = std::tmpfile();
} diary;

std::vector<std::string> expected, allowed;
/// Listens from before main, so that the first test answers for what registrations complain of.
std::optional<platform::Complaints> complaints(std::in_place);

bool mentions(const std::string& line, const std::string& part) { return line.find(part) != line.npos; }

bool isDeclared(const std::string& line) {
    const auto fits = [&](const std::string& part) { return mentions(line, part); };
    return std::ranges::any_of(expected, fits) || std::ranges::any_of(allowed, fits);
}

class WarningsFail : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo& test) override {
        const std::vector<std::string> logged = complaints->take();
        const auto fail = [&](std::string_view why, const std::string& what) {
            ADD_FAILURE_AT(test.file(), test.line()) << why << " (tests/Warnings.h): " << what;
        };
        for (const std::string& line : std::set(logged.begin(), logged.end()))
            if (!isDeclared(line)) fail("Undeclared warning", line);
        for (const std::string& part : expected)
            if (std::ranges::none_of(logged, [&](const auto& line) { return mentions(line, part); }))
                fail("Missing warning", part);
        if (test.result()->Failed()) diary.tell();
        diary.clear();
        expected.clear();
        allowed.clear();
        // The test may have left another sink behind.
        complaints.emplace();
    }
};

}  // namespace

void expectWarning(std::string part) { expected.push_back(std::move(part)); }

void allowWarnings(std::string part) { allowed.push_back(std::move(part)); }

/// There only under sanitizers, which end the program without asking anybody.
extern "C" [[gnu::weak]] void __sanitizer_set_death_callback(void (*callback)());

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    if (__sanitizer_set_death_callback) __sanitizer_set_death_callback([] { diary.tell(); });
    testing::UnitTest::GetInstance()->listeners().Append(new WarningsFail);
    return RUN_ALL_TESTS();
}
