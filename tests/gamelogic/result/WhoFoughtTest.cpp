/*
 * Checks that boards and advice follow the team that was really fighting when a battle ended. The
 * first two tests send in the player's own team to fall and a comrade's to replace it, and tell
 * the two apart by level, 60 against 33. The last goes through the known kinds of combat and
 * compares the advice with whether the player could have tapped anything there.
 */
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/result/whyLost.h"
#include "tests/gamelogic/combat/InBattle.h"

using testing::ElementsAre, testing::HasSubstr, testing::Not;

// Boards and advice speak of the team that stood on the field, and of what the player could have done there.
namespace {

// Knows the two phrases by which advice asks for a tap. Advice worded in another way would count
// as not asking, so new wording has to be added here.
bool speaksOfTaps(std::string_view advice) {
    return advice.find("点它") != advice.npos || advice.find("点左下角") != advice.npos;
}

class WhoFought : public InBattle {
protected:
    static constexpr std::string_view kOwnTeam = "2001:60,2002:60", kComrades = "2001:33,1001:33";

    /// The player's own team falls at once, and a comrade's comes in for it.
    static BattleInfo withComrade(std::string_view enemies, double comradesLife) {
        BattleInfo record = teams(kOwnTeam, enemies);
        // teams() builds a whole record, of which only the comrades' formation is kept. It goes
        // behind the player's own and so fights second.
        record.SelfFormation.push_back(teams(kComrades, enemies).SelfFormation.front());
        // One number serves as life and as both attacks. With 1 a team falls at the first blow and
        // hurts nobody much; with 1e6 it wins.
        const auto live = [&](std::size_t team, double hp) {
            for (BattleInfo::Hero& hero : record.SelfFormation[team].HeroList)
                hero.HeroAttr = {{EAttrType::HP, EAttrAdditionType::Fixed, hp},
                                 {EAttrType::PhysicAttack, EAttrAdditionType::Fixed, hp},
                                 {EAttrType::MagicAttack, EAttrAdditionType::Fixed, hp}};
        };
        live(0, 1);
        live(1, comradesLife);
        // In the order of the formations: the player first, the comrade second.
        record.SelfBaseInfo = {
            {.PlayerId = g_Self->getPlayerId(), .RoleName = "主公", .Level = 60, .HeadId = 2001},
            {.PlayerId = 7, .RoleName = "盟友", .Level = 33, .HeadId = 2001}};
        record.EnemyBaseInfo = {{.PlayerId = 8, .RoleName = "对手", .Level = 40, .HeadId = 2001}};
        return record;
    }
    void fight(Start kind, const BattleInfo& record, EBattleResult grade) {
        const Value nightmare = Value::record({{"LevelType", 3}, {"ForceId", 1}, {"LevelId", kSecondLevel}});
        start(kind, record, nightmare);
        g_CombatSystem->combatTalkId = 0;
        fightToTheEnd();
        // Makes sure that the second team really came in. Otherwise the tests would speak of the
        // player's own team and prove nothing.
        ASSERT_EQ(battle().leftPlayer.getCurSection(), 2);
        g_CombatSystem->combatData->setBalanceAwards(nightmare, grade, {});
    }
};

TEST_F(WhoFought, TheBoardOfAVictoryShowsTheTeamThatWon) {
    for (const Start kind :
         {&qyCombatSystem::startLegionDisputeCombatBattle, &qyCombatSystem::startLevelBattle}) {
        fight(kind, withComrade("2:40", 1e6), EBattleResult::Win2);
        showBalanceWin(false);
        player.waitForControl("btnReturn");
        std::vector<std::string> levels;
        // Reads the slots that hold a hero. Two levels of 33 mean that both comrades are shown and
        // nobody of the level 60 team.
        for (int slot = 1; slot <= 5; ++slot) {
            const std::string hero = fmt::format("slot.{}/hero", slot);
            if (sees(hero)) levels.push_back(player.read(hero + "/lbLv"));
        }
        EXPECT_THAT(levels, ElementsAre("33", "33")) << g_CombatSystem->combatType;
        if (g_CombatSystem->isPvPCombatType()) {
            player.tap("btnStat");
            player.waitForWindow("qyBalanceWnd");
            EXPECT_EQ(player.read("players/left/lbName"), "盟友");
            player.pressBack();
        }
        // The next kind starts its own battle, so board and battle are cleared away first.
        showBalanceWin.hide();
        g_CombatSystem->finish();
    }
}

TEST_F(WhoFought, AComradesDefeatDoesNotSayHowStrongThePlayerIs) {
    // Nothing else would help.
    g_GameData.BagItemList.clear();
    for (const auto wealth : {ECommonAwardType::Gold, ECommonAwardType::Soul})
        g_GameData.Wealth.set(wealth, 0);
    fight(&qyCombatSystem::startLegionDisputeCombatBattle, withComrade("2:60,2:60", 1), EBattleResult::Fail);
    // Advice about ultimates that were not cast could otherwise hide the one looked for here.
    g_CombatSystem->combatData->forgotUltimates = false;
    EXPECT_THAT(whyLost().advice, Not(HasSubstr("比我方强得多")));
}

TEST_F(WhoFought, AdviceSpeaksOfTapsWhereTheyCount) {
    for (const CombatKind* const* known : CombatKinds::all()) {
        const CombatKind& kind = **known;
        if (kind.resultRequest == MessageId::None) continue;  // nobody hears how it ended
        BattleInfo record = longFight();
        // Full energy from the start, so that the god's skill is ready as well and could have been
        // tapped.
        record.SelfFormation[0].BattleGod = {
            .GodId = 3, .Level = 1, .Energy = 100, .Power = 1, .SkillList = {}};
        g_CombatSystem->start(kind, Value::record({{"BattleInfo", toValue(record)}}));
        g_CombatSystem->combatTalkId = 0;
        g_CombatSystem->setAutoCombat(false);
        waitForRound(1);
        // They fall with all their morale, and so does the treasure.
        battle().leftPlayer.legend.addEnergy(100);
        // Morale has to come before the blow, while they still stand. The damage is far beyond any
        // life they have, so the battle is lost at once.
        for (qyHero* hero : battle().getHeros(ForceType::Left)) {
            hero->addMp(100);
            hero->addHp(nullptr, -1e12);
        }
        fightToTheEnd();
        player.rest(0.1);
        // whyLost() reads the battle that has just ended, so it is asked before finish() lets go
        // of it.
        ASSERT_TRUE(g_CombatSystem->isFighting());
        EXPECT_EQ(speaksOfTaps(whyLost().advice), !isPvPCombatType(kind.type))
            << kind.type << ": " << whyLost().advice;
        g_CombatSystem->finish();
    }
}

}  // namespace
