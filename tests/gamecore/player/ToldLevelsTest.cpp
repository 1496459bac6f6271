/*
 * Passes answers through tidy and compares the bodies, showing that levels beyond the tables are
 * cut to the highest one.
 */
#include "base/data/Json.h"
#include "protocol/Frame.h"
#include "protocol/hero/Messages.h"
#include "tests/gamecore/DesignData.h"

namespace {

using ToldLevels = DesignData;

/// The game counts up to them.
TEST_F(ToldLevels, EndWhereTheirTablesDo) {
    // Limits depend on where a level stands: 500 becomes 120 for a hero and 111 for equipment, but
    // stays 500 in Tower. Numbers in text are cut too.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"BaseInfo": {"Level": 99999999, "VipLevel": "1e300", "Exp": 99999999}})",
         R"({"BaseInfo": {"Level": 110, "VipLevel": 20, "Exp": 99999999}})"},
        {R"({"List": [{"HeroBaseInfo": {"Level": 500}, "EquipList": [{"Equip": {"EquipId": 7, "Level": 500}}]}]})",
         R"({"List": [{"HeroBaseInfo": {"Level": 120}, "EquipList": [{"Equip": {"EquipId": 7, "Level": 111}}]}]})"},
        {R"({"BaseInfo": {"Level": 12}, "Tower": {"Level": 500}})",
         R"({"BaseInfo": {"Level": 12}, "Tower": {"Level": 500}})"},
    };
    for (const auto& [told, held] : cases) {
        Frame answer{MSG_ID::WS_Hero_Upgrade_Ack, Value::record({{"RetData", *readJson(told)}})};
        tidy(answer);
        EXPECT_EQ(answer.body["RetData"], *readJson(held)) << told;
    }
}

}  // namespace
