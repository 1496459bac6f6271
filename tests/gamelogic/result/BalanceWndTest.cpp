/*
 * Checks the board of battle statistics from three sources: a stored record fetched from the
 * server, the numbers of a battle still on the field, and lists handed in as JSON. Two of the
 * tests start a small battle through standIn(), which leaves it paused, and then open the board
 * over it. Rows are read by control names that count from 1, while own() counts heroes from 0.
 */
#include "base/data/Json.h"
#include "battle/ECombatType.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/result/Openers.h"
#include "protocol/Frame.h"
#include "protocol/common/Messages.h"
#include "protocol/records/BattleStatistics.h"
#include "tables/combat/CombatEnums.h"
#include "tests/gamelogic/combat/InBattle.h"

namespace {

class BalanceWnd : public InBattle {
protected:
    // Neither the lookup nor the cast is checked, so the name has to be that of a Progress now on
    // screen.
    static double bar(std::string_view name) {
        return static_cast<Progress*>(Traveller::find(name))->percent();
    }
    // Three against one, run for a moment so that the heroes are on the field, then paused so that
    // figures written into them by hand stay as they are.
    void standIn(Start kind) {
        BattleInfo record = teams("2:30,2:30,2:30", "2:40");
        record.EnemyBaseInfo = {{.RoleName = "对手", .Level = 40, .HeadId = 2001}};
        record.SelfBaseInfo = {{.RoleName = "主公", .Level = 30, .HeadId = 1001}};
        start(kind, record);
        player.rest(0.2);
        g_CombatSystem->pause();
    }
    static qyHero& own(std::size_t place) { return *battle().getHeros(ForceType::Left)[place]; }
};

TEST_F(BalanceWnd, AStoredArenaBattleGrowsItsBarsAtOneSpeedAndKeepsLevelsSecret) {
    BattleStatistics stored;
    stored.Result = 2;
    stored.SelfBaseInfo.HeadId = 1001;
    stored.EnemyBaseInfo = {.RoleName = "对手", .Level = 40, .HeadId = 2001};
    const HeroEntry::Base hero{.TemplateId = 2001, .Level = 33};
    stored.SelfResultList = {{hero, 5000, 0, 0, 1, 0}, {hero, 2500, 0, 0, 0, 1}};
    stored.EnemyResultList.assign(7, {hero, 10, 20, 0, 0, 0});
    // While this activity runs, the enemy's levels read "==" and only the player's own row shows
    // its 33. The last test empties the same entry and reads the enemy's 40.
    g_GameData.store("ActivityOp", Value::record({{"EndTm", serverNow() + 7 * 24 * 60 * 60}}));
    // Has to be set before the request below, whose answer it replaces.
    game.switches().replaceNext =
        writeFrame(MSG_ID::WS_Common_RecordInfo_Ack,
                   Value::record({{"RetData", Value::record({{"ResultInfo", toValue(stored)}})}}));
    ask::WS_Common_RecordInfo_Req("7", EBattleType::Arena);
    player.waitFor("the statistics", [] { return sees("own.1"); });

    player.rest(0.8);
    // 2500 is half of 5000, so this bar stops at 50. At one common speed the longer bar is then
    // only a little further, between 54 and 70.
    EXPECT_EQ(bar("own.2/damage/bar"), 50);
    EXPECT_NEAR(bar("own.1/damage/bar"), 62, 8);
    player.rest(0.6);
    EXPECT_EQ(player.read("own.1/damage/number"), "5000");
    EXPECT_EQ(bar("own.1/damage/bar"), 99);
    EXPECT_EQ(player.read("own.1/cure/number"), "0");
    EXPECT_TRUE(sees("own.1/spMvp") && sees("enemy.5") && Traveller::find("own.2/head")->isGrey());
    EXPECT_FALSE(sees("own.2/spMvp") || sees("own.3") || sees("tab2"));
    EXPECT_EQ(player.read("right/lbLevel"), "==");
    EXPECT_EQ(player.read("enemy.1/lbLv"), "==");
    EXPECT_EQ(player.read("own.1/lbLv"), "33");
}

TEST_F(BalanceWnd, TheFirstOfEqualsIsTheBestAndBossesHaveNoLevel) {
    standIn(&qyCombatSystem::startWorldBossBattle);
    // Place 1 is row own.2. Its 150 dealt weigh as much as the 100 taken by place 2, and the
    // earlier row gets the mark.
    own(1).damageStat = 150;
    own(2).behitStat = 100;
    own(0).maxHp = 2345678;
    own(0).physicAttack = {999.9, 0};
    own(0).magicAttack = {1000, 0};
    showBalanceData({}, COMBAT_TYPE_WORLDBOSS, true);
    EXPECT_TRUE(sees("own.2/spMvp"));
    EXPECT_FALSE(sees("own.3/spMvp") || sees("enemy.1/spMvp") || sees("players"));
    EXPECT_EQ(player.read("enemy.1/lbLv"), "");
    player.tap("tab2");
    // Cut off, not rounded: 2345678 is 234.5678万, which rounding would turn into 234.6万. In the
    // same way 999.9 reads 999.
    EXPECT_EQ(player.read("own.1/lbHp"), "234.5万");
    EXPECT_EQ(player.read("own.1/lbPhysicAttack"), "999");
    EXPECT_EQ(player.read("own.1/lbMagicAttack"), "1000");
}

TEST_F(BalanceWnd, ReportedListsAreFilledUpFromTheBattleAndNonsenseShowsNobody) {
    g_GameData.store("ActivityOp", {});
    standIn(&qyCombatSystem::startArenaBattle);
    // One list of rows for each side. The rows carry no level or player name, so the 40 and the
    // "对手" below come from the battle.
    showBalanceData(*readJson("[[[2, 700, 30, 90, 1, 0, 0]], [[2, 5, 0, 0, 0, 0, 1]]]"), COMBAT_TYPE_ARENA,
                    true);
    player.rest(1.5);
    EXPECT_EQ(player.read("own.1/cure/number"), "30");
    EXPECT_EQ(player.read("own.1/behit/number"), "90");
    EXPECT_EQ(player.read("enemy.1/lbLv"), "40");
    EXPECT_EQ(player.read("players/right/lbName"), "对手");

    g_CombatSystem->finish();
    player.tap("tab2");
    showBalanceData("?", COMBAT_TYPE_ARENA, true);
    EXPECT_FALSE(sees("own.1") || sees("players"));
}

}  // namespace
