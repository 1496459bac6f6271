#include "base/event/qyGameEvent.h"
#include "gamecore/net/GameConnection.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/qyDataChange.h"
#include "protocol/Messages.h"
#include "tests/Warnings.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum ECommonAwardType;

// It reports itself open and keeps each text in sent instead of passing it on.
struct NoConnection : GameConnection {
    void connect(const std::string&) override {}
    bool isOpen() const override { return true; }
    void send(std::string text) override { sent.push_back(std::move(text)); }
    void close() override {}
    std::vector<std::string> sent;
};

class DataChange : public PlayerTest {
protected:
    DataChange() {
        enter(R"({"Wealth": {"Gold": 100, "Tili": 50, "BarMoney": 1, "Soul": 5},
                  "BagItemList": [{"TemplateId": 7, "Count": 3}, {"TemplateId": 8, "Count": 10}],
                  "HeroFragList": [{"TemplateId": 2001, "Count": 2}],
                  "BagEquipList": [{"EquipId": 41, "TemplateId": 9, "Level": 1}],
                  "HeroList": [{"HeroBaseInfo": {"TemplateId": 2001}}, {"HeroBaseInfo": {"TemplateId": 2002}}]})");
        auto connection = std::make_unique<NoConnection>();
        // The plain pointer has to be taken before the connection is moved into the handler, which
        // owns it from then on. It is valid only while g_WsMsgHandler lives.
        line = connection.get();
        g_WsMsgHandler = std::make_unique<qyWsMsgHandler>(std::move(connection));
        // connect does nothing here, so the handler must be told by hand that the line is open.
        line->events.opened();
    }
    // This runs before the base fixture is torn down, so the handler is gone before the player is.
    ~DataChange() override { g_WsMsgHandler.reset(); }

    void answer(std::string_view retData, GainsShown shown = GainsShown::All) {
        g_Self->kDataChange->update(Value::record({{"RetData", json(retData)}}), shown);
    }

    NoConnection* line = nullptr;
};

TEST_F(DataChange, ChangesThePossessionsThenTells) {
    expectWarning("bagItem: 4444");
    for (const auto event : {qyGameEvent::Event_Update_Wealth, qyGameEvent::Event_Update_BagItem,
                             qyGameEvent::Event_Update_BagEquip, qyGameEvent::Event_Update_FragHero,
                             qyGameEvent::Event_Update_Hero}) {
        listen(event);
    }
    answer(R"({"Wealth": {"Gold": 90},
               "DataChange": {"BagItem": {"New": [{"TemplateId": 9, "Count": 1}], "Del": [8, 99]},
                              "BagEquip": {"New": [], "Del": ["nobody's"]},
                              "Hero": {"Update": [{"HeroBaseInfo": {"TemplateId": 2001, "Level": 9}},
                                                  {"HeroBaseInfo": {"TemplateId": 4444}}]}}})");

    EXPECT_EQ(g_GameData.Wealth[Gold], 90);
    // Two items, less 8, plus 9, make two. Deleting 99, which isn't owned, does no harm.
    EXPECT_EQ(g_GameData.BagItemList.size(), 2u);
    EXPECT_FALSE(g_GameData.BagItemList.find(8));
    EXPECT_EQ(g_GameData.HeroList.find(2001)->HeroBaseInfo.Level, 9);
    EXPECT_EQ((--g_GameData.HeroList.end())->id(), 2001) << "what changed moves to the end";
    EXPECT_FALSE(g_GameData.HeroList.find(4444)) << "an update of what isn't owned is dropped";
    // Each changed group is told once. Equipment had an empty New and an unknown Del, so nothing
    // changed and its event must stay out. Hero fragments weren't mentioned.
    EXPECT_THAT(heard, ElementsAre(qyGameEvent::Event_Update_Wealth, qyGameEvent::Event_Update_BagItem,
                                   qyGameEvent::Event_Update_Hero));
}

TEST_F(DataChange, TakesTheSameAnswerTwice) {
    // The count is a total, so the second answer leaves item 9 at 4 and doesn't make it 8.
    // Equipment ids may be numbers or texts, as 41 and a1 show.
    const char* gift = R"({"DataChange": {"BagItem": {"New": [{"TemplateId": 9, "Count": 4}]},
                                          "BagEquip": {"New": [{"EquipId": "a1", "TemplateId": 5}], "Del": [41]}}})";
    answer(gift);
    answer(gift);

    EXPECT_EQ(g_GameData.BagItemList.find(9)->Count, 4);
    EXPECT_EQ(g_GameData.BagItemList.size(), 3u);
    EXPECT_EQ(g_GameData.BagEquipList.size(), 1u);
}

TEST_F(DataChange, ShowsWhatWasGained) {
    answer(R"({"Wealth": {"Gold": 150, "Tili": 51, "BarMoney": 1, "Soul": 4, "GoldenKey": 3},
               "DataChange": {"BagItem": {"Update": [{"TemplateId": 7, "Count": 10}, {"TemplateId": 8, "Count": 3}]},
                              "HeroFrag": {"Update": [{"TemplateId": 2001, "Count": 5}],
                                           "New": [{"TemplateId": 2001, "Count": 9}]},
                              "BagEquip": {"New": [{"EquipId": 1, "TemplateId": 5, "Count": 1, "Quality": 4},
                                                   {"EquipId": 2, "TemplateId": 5, "Count": 1, "Quality": 4},
                                                   {"EquipId": 3, "TemplateId": 5, "Count": 1, "Quality": 5}]}}})");

    // Gold grows by 150 - 100 = 50, item 7 by 10 - 3 = 7 and the fragment by 5 - 2 = 3. Losses and
    // equal amounts are left out. Equipment is added up by template and quality, so two of quality
    // 4 become one award and the one of quality 5 stands apart.
    EXPECT_THAT(shownAwards, ElementsAre(Award{Gold, -1, 50}, Award{Item, 7, 7}, Award{HeroFrag, 2001, 3},
                                         Award{Item, 5, 2, 4}, Award{Item, 5, 1, 5}))
        << "one point of stamina has grown by itself, and golden keys weren't known before";
    EXPECT_EQ(g_Self->kDataChange->awardList, shownAwards);

    answer(R"({"Wealth": {"Gold": 151, "Tili": 53, "BarMoney": 2, "Soul": 5, "GoldenKey": 4},
               "DataChange": {"BagItem": {"New": [{"TemplateId": 11, "Count": 1}]}}})");
    // Now six gains show. Stamina rises by two points, not one, and the golden key has a known
    // amount of 3 to compare with 4.
    EXPECT_EQ(shownAwards.size(), 6u);
}

TEST_F(DataChange, LeavesSomeGainsToOtherWindows) {
    const auto gain = [](int gold, int hero) {
        // Doubled braces are fmt's way to print one; the two single pairs take the numbers.
        return fmt::format(R"({{"Wealth": {{"Gold": {}}},
                               "DataChange": {{"Hero": {{"New": [{{"HeroBaseInfo": {{"TemplateId": {}}}}}]}}}}}})",
                           gold, hero);
    };
    answer(gain(1000, 3001), GainsShown::None);
    EXPECT_THAT(shownAwards, IsEmpty());
    EXPECT_THAT(g_Self->kDataChange->awardList, IsEmpty());
    answer(gain(2000, 3002), GainsShown::Heroes);
    // The choice affects the list of awards, not the possessions: the gold isn't shown but is
    // still stored. The hero of the first answer doesn't turn up late either.
    EXPECT_THAT(g_Self->kDataChange->awardList, ElementsAre(Award{Hero, 3002, 1}));
    EXPECT_EQ(g_GameData.Wealth[Gold], 2000);
}

TEST_F(DataChange, SkipsWhatAnAnswerLacks) {
    listen(qyGameEvent::Event_Update_Wealth);
    // The texts go from no data at all to the right names with values of the wrong kind. None of
    // them may change a possession or raise the wealth event.
    for (const char* data : {"null", "{}", "7", R"({"Wealth": 5, "DataChange": []})",
                             R"({"DataChange": {"BagItem": 3, "Hero": {"New": {}, "Del": 2001}}})"}) {
        answer(data);
    }
    EXPECT_EQ(g_GameData.Wealth[Gold], 100);
    EXPECT_EQ(g_GameData.HeroList.size(), 2u);
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(DataChange, ASenselessCountIsNoGain) {
    // The count is the smallest 32-bit number. Taking the owned 3 from it doesn't fit into 32 bits
    // and could wrap round to a huge gain.
    answer(R"({"DataChange": {"BagItem": {"Update": [{"TemplateId": 7, "Count": -2147483648}]}}})");
    EXPECT_THAT(shownAwards, IsEmpty());
}

TEST_F(DataChange, AsksTheServerWhenStaminaGrowsAgain) {
    g_Self->updateCapacityInfo(json(R"({"Tili": 120, "Bag": 50})"));
    // The cap is 120. From 130 to 110 crosses it and sends one request. Staying at 110 or rising
    // to 120 sends none, nor does the last fall, because it starts at the cap and not above it.
    for (const int stamina : {130, 110, 110, 120, 110}) {
        answer(fmt::format(R"({{"Wealth": {{"Tili": {}}}}})", stamina));
    }
    EXPECT_EQ(line->sent.size(), 1u) << "only the fall from above the cap to below it counts";
}

}  // namespace
