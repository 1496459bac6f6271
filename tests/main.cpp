#include <gmock/gmock.h>

#include "platform/Complaints.h"
#include "tests/Warnings.h"

namespace {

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
        expected.clear();
        allowed.clear();
        // The test may have left another sink behind.
        complaints.emplace();
    }
};

}  // namespace

void expectWarning(std::string part) { expected.push_back(std::move(part)); }

void allowWarnings(std::string part) { allowed.push_back(std::move(part)); }

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new WarningsFail);
    return RUN_ALL_TESTS();
}
