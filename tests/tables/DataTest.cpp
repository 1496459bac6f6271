#include <gmock/gmock.h>

#include "gamecore/table/qyBuffTable.h"
#include "gamecore/table/qyDataConfig.h"
#include "gamecore/table/qyHeroSkillTable.h"
#include "gamecore/table/qyHeroTable.h"
#include "platform/Log.h"

namespace {

TEST(Data, HoldsEveryFighterWithItsSkills) {
    std::vector<std::string> complaints;
    const auto before =
        platform::setLogSink([&](auto, std::string_view line) { complaints.emplace_back(line); });
    const qyDataConfig config;
    platform::setLogSink(before);

    EXPECT_THAT(complaints, testing::IsEmpty());
    EXPECT_EQ(g_HeroTable.records().size(), 238u);
    EXPECT_EQ(g_HeroSkillTable.records().size(), 881u);
    EXPECT_EQ(g_BuffTable.getRecord(1001)->round, 1);
}

}  // namespace
