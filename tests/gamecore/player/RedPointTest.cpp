/*
 * Checks which red marks are lit for a given state of the game. One test signs in with pairs of
 * records that differ in a single value and expects the mark dark for one and lit for the other.
 * Another brings in friends, chat and mail after signing in, where some changes show only once a
 * second has passed. The last sends a chain of answers through the data change handler and
 * compares events, shown awards and marks after each, so its steps depend on their order.
 */
#include "base/event/qyGameEvent.h"
#include "gamebase/window/FrameClock.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/mail/qyMailHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Kind = ERedPointType;

class RedPoints : public PlayerTest {
protected:
    static bool isLit(Kind kind) { return g_Self->kRedPointHandler->hasRedPoint(kind); }
    // Asks for every kind in the order of the enum, so expected lists must be written in that
    // order too.
    static std::vector<Kind> lit() {
        std::vector<Kind> kinds;
        for (int kind = 1; kind <= static_cast<int>(Kind::E_MAX); ++kind) {
            if (isLit(static_cast<Kind>(kind))) kinds.push_back(static_cast<Kind>(kind));
        }
        return kinds;
    }
    // Both calls are needed: the first moves the shared frame clock, the second lets the role do
    // its periodic work.
    static void passASecond() {
        g_FrameClock.advance(1);
        g_Self->update(1);
    }
};

TEST_F(RedPoints, LightAtTheThresholdAndNotBelow) {
    /// The game's record with the first value at # leaves the mark dark, with the second it lights it.
    struct Case {
        Kind kind;
        std::string game;
        std::string dark, lit;
    };
    // Progress in which the last level of force 6 is won with one star. The id comes from the
    // table, so the cases don't break when levels are added.
    const std::string chapter6 = fmt::format(
        R"("ForceSection": [{{"ForceId": 6, "ForceList": [{{"LevelType": 1, "LevelList": [{{"LevelId": {}, "StarCount": 1}}]}}]}}])",
        g_ForceSetTable.getLastLevelId(6));
    // Ends inside the record: each case appends the inner record and closes the outer brace
    // itself.
    const std::string tower = R"("TargetTask": [], "PataInfo": {"BaseInfo": )";
    // Dark isn't always the smaller value: 5 fights used of 5 leave nothing in the arena, while 4
    // leave one. The two items of the first case are needed together, so one of them alone stays
    // dark. In the formation, layout 2001 means that the only hero has his place, and 0 leaves it
    // free for him. With the award for 300 points taken, the tower's next one waits at 500 and not
    // at 499.
    const Case cases[] = {
        {Kind::Bag,
         R"("BagItemList": [{"TemplateId": 3020101, "Count": 1}, {"TemplateId": 3020100, "Count": #}])", "0",
         "1"},
        {Kind::Bag, R"("BagItemList": [{"TemplateId": 2041901, "Count": #}])", "0", "1"},
        {Kind::Equip, R"("EquipFragList": [{"TemplateId": 1040101, "Count": #}])", "39", "40"},
        {Kind::Equip,
         R"("BagEquipList": [{"EquipId": 1, "TemplateId": 1040301, "Quality": 4, "Level": 1}], "BagItemList": [{"TemplateId": 2041501, "Count": #}])",
         "9", "10"},
        {Kind::Hero, R"("HeroFragList": [{"TemplateId": 2001, "Count": #}])", "49", "50"},
        {Kind::Formation,
         R"("HeroList": [{"HeroBaseInfo": {"TemplateId": 2001}}], "Formation": {"Layout": [#]})", "2001",
         "0"},
        {Kind::Task, R"("MainTask": [{"State": 0}, {"State": #}])", "2", "1"},
        {Kind::Task,
         R"("DailyTask": {"WeekTaskInfo": {"AwardList": [{"State": 1}]}}, "BaseInfo": {"Level": #})", "7",
         "8"},
        {Kind::Arena, R"("SelfArenaInfo": {"ArenaCombatInfo": {"CombatCount": #, "MaxCombatCount": 5}})", "5",
         "4"},
        {Kind::Arena,
         R"("SelfArenaInfo": {"ArenaCombatInfo": {"MaxCombatCount": 5}}, "BaseInfo": {"Level": #})", "11",
         "12"},
        {Kind::Tech, R"("TechList": [{"TechId": 1001, "Level": 1}], "Wealth": {"Food": #})", "199", "200"},
        {Kind::Tech,
         R"("TechList": [{"TechId": 1001, "Level": 1}], "Wealth": {"Food": 200}, "BaseInfo": {"Level": #})",
         "13", "14"},
        {Kind::HeroTrial,
         chapter6 + R"(, "TrialInfo": {"TrialList": [{"TrialType": 3, "LimitCount": 3, "FightCount": #}]})",
         "3", "2"},
        {Kind::HeroTrial, chapter6 + R"(, "TrialInfo": {"TrialList": [{"TrialType": #, "LimitCount": 3}]})",
         "4", "3"},
        {Kind::Bgz, tower + R"({"Layer": #}})", "2", "3"},
        {Kind::Bgz, tower + R"({"Layer": 2, "BestLayer": #}})", "1", "2"},
        {Kind::Bgz,
         tower + R"({"Layer": 2, "TotalScore": #}, "ScoreAwardInfo": {"IndexList": [{"Score": 300}]}})",
         "499", "500"},
        {Kind::Bgz, R"("BgzInfo": {"CurLevel": #, "State": 1})", "9", "8"},
        {Kind::Bgz, R"("BgzInfo": {"CurLevel": 9, "TotalScore": #})", "8999", "9000"},
        {Kind::Pub, R"("BarInfo": {"Normal": {"DailyFree": #}})", "0", "1"},
        {Kind::Pub, R"("BarInfo": {"Friend": {"TargetAward": {"Count": #, "Target": 10}}})", "9", "10"},
        {Kind::Wawaji, R"("Wealth": {"DollsMoney": #})", "0", "1"},
        {Kind::GodLevelUp,
         R"("GodInfo": {"Level": 1, "Exp": 999}, "BagItemList": [{"TemplateId": 2022101, "Count": #}])", "1",
         "2"},
        {Kind::GodStarUp,
         R"("GodInfo": {"Level": 1, "Star": 1}, "Wealth": {"Gold": 800000}, "BagItemList": [{"TemplateId": 2042301, "Count": #}])",
         "19", "20"},
        {Kind::GodSkillUp,
         R"("GodInfo": {"Level": #, "SkillList": [{"Level": 20}, {"Level": 0}, {"Level": 5}]}, "Wealth": {"Gold": 20000}, "BagItemList": [{"TemplateId": 2042201, "Count": 2}])",
         "4", "5"},
        {Kind::ArtiFact,
         R"("ArtifactInfo": [{"SetLevel": 2, "ArtifactList": [{"Level": 3}, {"Level": 3}, {"Level": #}]}])",
         "2", "3"},
        {Kind::ArtiFact,
         R"("ArtifactInfo": [{"SetLevel": 1, "ArtifactList": [{"Id": 101, "Level": 1}]}], "BagItemList": [{"TemplateId": 2013701, "Count": 2}], "Wealth": {"ArtifactSoul": #})",
         "9", "10"},
        {Kind::ArtiFact,
         R"("ArtifactInfo": [{"SetLevel": 1, "ArtifactList": [{"Level": 1, "Star": #}]}], "Wealth": {"ArtifactMoney": 1})",
         "25", "24"},
    };
    for (const Case& each : cases) {
        // Each half signs in anew, so nothing remains from the dark half when the lit one is
        // checked.
        for (const bool expected : {false, true}) {
            std::string game = each.game;
            // Only the first # is replaced, so a record must contain exactly one.
            game.replace(game.find('#'), 1, expected ? each.lit : each.dark);
            // Cases that don't set a level get 70, so that no lock on low levels keeps their mark
            // dark. The two searches find a level record at the start or after a comma; the
            // tower's nested BaseInfo starts with Layer and isn't mistaken for it.
            if (game.find(R"("BaseInfo": {"Level")") != 0 &&
                game.find(R"(, "BaseInfo": {"Level")") == game.npos)
                game += R"(, "BaseInfo": {"Level": 70})";
            enter("{" + game + "}");
            EXPECT_EQ(isLit(each.kind), expected) << game;
        }
    }
}

TEST_F(RedPoints, NoticeWhatFriendsAndChatBringWithinASecond) {
    enter(R"({"BaseInfo": {"Level": 7}})");
    // Nothing may be lit beforehand, or the marks below would prove nothing.
    ASSERT_THAT(lit(), IsEmpty());
    g_Self->kFriendHandler->updateFriendinfo(json(R"({"FriendsList": [], "FriendsApplyList": [{}]})"));
    // Set directly, without an update method, so only the passing second can bring it to notice.
    g_Self->kChatHandler->notifyChat_legion = true;
    passASecond();
    EXPECT_THAT(lit(), ElementsAre(Kind::Friend, Kind::Chat));

    // Level 5 puts both marks out at once, with no second passing, although the application and
    // the chat notice are still there.
    g_Self->updateBaseInfo(json(R"({"Level": 5})"));
    EXPECT_THAT(lit(), IsEmpty()) << "both are locked";

    // The mail is read, so its unclaimed award alone lights the mark. This award is written as a
    // plain list instead of a record with names.
    g_Self->kMailHandler->updateMailList(
        json(R"([{"ReadState": 1, "AwardState": 0, "AwardList": [[1, 0, 5]]}])"));
    EXPECT_THAT(lit(), ElementsAre(Kind::Mail));
}

TEST_F(RedPoints, FollowAnAfternoonOfAnswers) {
    using enum ECommonAwardType;
    using namespace qyGameEvent;
    // Everything is just short of a mark: the hero lacks material for his next quality, 45
    // fragments are 5 too few for another hero, and the only hero already stands in the layout.
    enter(R"({"BaseInfo": {"Level": 10}, "Wealth": {"Gold": 900, "Tili": 60},
              "HeroList": [{"HeroBaseInfo": {"TemplateId": 2002, "Level": 10, "Star": 3}}],
              "HeroFragList": [{"TemplateId": 2001, "Count": 45}], "Formation": {"Layout": [2002]}})");
    // Registered after enter(), which clears what was heard, and only once, because each
    // registration would note the event again.
    for (const auto event : {Event_Update_Wealth, Event_Update_BagItem, Event_Update_FragHero,
                             Event_Update_FragEquip, Event_Update_BagEquip, Event_Update_Hero})
        listen(event);
    ASSERT_THAT(lit(), IsEmpty());

    // The lists hold what this one answer must cause, except lit, which is the whole state after
    // it and includes marks from earlier steps.
    struct Step {
        const char* what;
        const char* answer;
        std::vector<GameEvent> events;
        std::vector<Award> awards;
        std::vector<Kind> lit;
    };
    // Awards are differences: gold from 900 to 1000 shows 100, and fragments from 45 to 50 show 5.
    // Losses show nothing, nor does the one point of Tili or the new hero. The piece of equipment
    // is shown as an Item with its quality, 2, as the fourth value. Its update writes the id as
    // text, "7", and must reach the same piece as the number 7, or the later deletion would leave
    // one behind.
    const Step steps[] = {
        {"a gift pays for the hero's next quality",
         R"({"Wealth": {"Gold": 1000, "Tili": 61}, "DataChange": {"BagItem": {"New": [{"TemplateId": 2020601, "Count": 2}]}}})",
         {Event_Update_Wealth, Event_Update_BagItem},
         {{Gold, -1, 100}, {Item, 2020601, 2}},
         {Kind::Hero}},
        {"he rises",
         R"({"Wealth": {"Gold": 0, "Tili": 61}, "DataChange": {"BagItem": {"Del": [2020601]},
             "Hero": {"Update": [{"HeroBaseInfo": {"TemplateId": 2002, "Level": 10, "Star": 3, "Quality": 2}}]}}})",
         {Event_Update_Wealth, Event_Update_BagItem, Event_Update_Hero},
         {},
         {}},
        {"fragments enough for a hero and for a sword",
         R"({"DataChange": {"HeroFrag": {"Update": [{"TemplateId": 2001, "Count": 50}]},
                            "EquipFrag": {"New": [{"TemplateId": 1020101, "Count": 20}]}}})",
         {Event_Update_FragHero, Event_Update_FragEquip},
         {{HeroFrag, 2001, 5}, {EquipFrag, 1020101, 20}},
         {Kind::Hero, Kind::Equip}},
        {"the hero comes and waits for his place",
         R"({"DataChange": {"HeroFrag": {"Del": [2001]}, "Hero": {"New": [{"HeroBaseInfo": {"TemplateId": 2001, "Star": 3}}]}}})",
         {Event_Update_FragHero, Event_Update_Hero},
         {},
         {Kind::Equip, Kind::Formation}},
        {"the sword fits an empty hand",
         R"({"DataChange": {"EquipFrag": {"Del": [1020101]}, "BagEquip": {"New": [{"EquipId": 7, "TemplateId": 1020101, "Quality": 2}]}}})",
         {Event_Update_FragEquip, Event_Update_BagEquip},
         {{Item, 1020101, 1, 2}},
         {Kind::Hero, Kind::Formation}},
        {"it is sharpened",
         R"({"DataChange": {"BagEquip": {"Update": [{"EquipId": "7", "TemplateId": 1020101, "Quality": 2, "Level": 2}]}}})",
         {Event_Update_BagEquip},
         {},
         {Kind::Hero, Kind::Formation}},
        {"sword and newcomer are sold",
         R"({"Wealth": {"Gold": 300, "Tili": 61}, "DataChange": {"BagEquip": {"Del": [7]}, "Hero": {"Del": [2001]}}})",
         {Event_Update_Wealth, Event_Update_BagEquip, Event_Update_Hero},
         {{Gold, -1, 300}},
         {}},
    };
    for (const Step& step : steps) {
        SCOPED_TRACE(step.what);
        // Both lists are cleared, because a step that shows no awards would otherwise be compared
        // with those of the step before.
        heard.clear();
        shownAwards.clear();
        // The changes are read from the RetData part of an answer, so the step's record is wrapped
        // in one.
        g_Self->kDataChange->update(Value::record({{"RetData", json(step.answer)}}));
        // Compares the order as well: wealth is told first, and each event comes once however many
        // entries changed.
        EXPECT_EQ(heard, step.events);
        EXPECT_EQ(shownAwards, step.awards);
        EXPECT_EQ(lit(), step.lit);
    }
    // Stops the test if the list is wrong, since the next line uses the found hero without a
    // check.
    ASSERT_EQ(g_GameData.HeroList.size(), 1u);
    // The second step's update must have changed the stored hero instead of adding another.
    EXPECT_EQ(g_GameData.HeroList.find(2002)->HeroBaseInfo.Quality, 2);
    EXPECT_EQ(g_GameData.Wealth[Gold], 300);
    // Everything that was gained on the way has been used or sold, so an entry left here means
    // that a deletion missed its target.
    EXPECT_TRUE(g_GameData.BagItemList.empty() && g_GameData.BagEquipList.empty() &&
                g_GameData.HeroFragList.empty() && g_GameData.EquipFragList.empty());
}

}  // namespace
