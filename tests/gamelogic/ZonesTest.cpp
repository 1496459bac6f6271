/*
 * Takes each chosen walk through the game twice, with the process in two time zones, and expects
 * the same texts with dates both times. For each run datesIn sets the zone, sends a fresh
 * DateReader along and returns its set, so neither order nor repetition counts.
 */
#include <cstdlib>
#include <ctime>
#include <regex>

#include "engine/Stage.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"

// Dates are the server's, wherever the phone is.
namespace {

/// Collects the dates, weekdays and times of day that a player sees on a walk, by window.
class DateReader : public Sightseer {
public:
    std::set<std::string> read;

private:
    void onSight(const std::string& name) override { look(engine::Stage::instance().scene(), name); }
    void look(const Node* node, const std::string& where) {
        // A clock time counts only at the end of a text: "10:30" is kept, "10:30 open" is not.
        static const std::regex date{R"(\d-\d|\d/\d\d/|月\d|\d日|星期|\d\d:\d\d$)"};
        if (!node || !node->isVisible()) return;
        if (const std::string text = Traveller::textOf(node); std::regex_search(text, date))
            read.insert(where + ": " + text);
        for (const auto& child : node->children()) look(child.get(), where);
    }
};

std::set<std::string> datesIn(const char* zone, const Walk& walk) {
    // TZ holds for the whole process, so it is removed again after the walk.
    setenv("TZ", zone, 1);
    tzset();
    DateReader reader;
    walk.take(reader);
    unsetenv("TZ");
    tzset();
    return reader.read;
}

/// ZONES=1 takes all walks.
std::vector<Walk> walksThatTellDates() {
    constexpr std::string_view kAlways[] = {"mail_take", "gift_packs", "activity_operators",
                                            "legionwar_result", "rank_open_server"};
    std::vector<Walk> chosen;
    // ZONES counts as soon as it is set, whatever its value; walks from an icon stay out even
    // then.
    std::ranges::copy_if(walks(), std::back_inserter(chosen), [&](const Walk& walk) {
        return walk.from != Walk::From::Icon &&
               (std::getenv("ZONES") || std::ranges::count(kAlways, walk.name));
    });
    return chosen;
}

using Zones = testing::TestWithParam<Walk>;

// POSIX signs run westward: CST-8 is eight hours ahead of UTC and PST8 eight behind, sixteen hours
// apart.
TEST_P(Zones, TellTheSameDates) { EXPECT_EQ(datesIn("CST-8", GetParam()), datesIn("PST8", GetParam())); }

INSTANTIATE_TEST_SUITE_P(Every, Zones, testing::ValuesIn(walksThatTellDates()),
                         testing::PrintToStringParamName());

}  // namespace
