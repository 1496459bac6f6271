/*
 * Gives battle tests a player in the game and the means to bring up a battle and follow it. A
 * battle comes either from the local server, by asking for a level, or straight from a record
 * handed to one of the system's start methods. The waiting helpers then let the player's time pass
 * until the battle has come far enough.
 */
#pragma once
#include "battle/Battle.h"
#include "battle/qyCombatTest.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "localserver/campaign/CampaignProgress.h"
#include "protocol/campaign/Messages.h"
#include "tests/gamelogic/InGame.h"

/// A player who has won the campaign's first level, and fights the second or whomever a test puts up.
class InBattle : public InGame {
protected:
    static constexpr int kFirstLevel = 10001, kSecondLevel = 10002;
    using Start = void (qyCombatSystem::*)(const Value&);

    InBattle() {
        // Three stars on the first level mark it as won. A derived fixture can replace this
        // function in its own constructor, which runs later.
        game.switches().prepareRole = [](Role& role) {
            levelProgress(role, {1, kFirstLevel, ELevelType::Normal}).StarCount = 3;
        };
    }

    static Battle& battle() { return *g_CombatSystem->battle(); }

    static void askForLevel(int levelId) {
        g_CombatSystem->combatTalkId = levelId;
        ask::WS_GameLevel_FightStart_Req(1, levelId, ELevelType::Normal, Value::list());
    }
    void startLevel(int levelId = kSecondLevel) {
        askForLevel(levelId);
        player.waitForWindow("qyCombatWnd");
    }

    /// Teams as `./run battle` takes them.
    static BattleInfo teams(std::string_view left, std::string_view right) {
        return qyCombatTest::createRecord(qyCombatTest::readTeam(left), qyCombatTest::readTeam(right), 7);
    }
    /// Nobody can fall within a test's time.
    static BattleInfo longFight() {
        // The strength comes from the billion fixed hit points given below to both sides' first
        // formations; formations added later do not get them.
        BattleInfo record = teams("2001:90,1001:90,2:90", "2:90,2:90");
        for (auto* side : {&record.SelfFormation, &record.EnemyFormation}) {
            for (BattleInfo::Hero& hero : side->front().HeroList)
                hero.HeroAttr = {{EAttrType::HP, EAttrAdditionType::Fixed, 1e9}};
        }
        record.MaxRound = 999;
        return record;
    }
    /// Without asking the server.
    static void start(Start kind, const BattleInfo& record, Value ready = {}) {
        // ready is a copy, so whatever else a caller put in it goes along with the battle.
        ready.set("BattleInfo", toValue(record));
        (*g_CombatSystem.*kind)(ready);
    }

    void waitForRound(int round) {
        player.waitFor("the round", [&] { return battle().round.getAccumRound() >= round; });
    }
    /// To the frame in which the result leaves.
    void fightToTheEnd() {
        g_CombatSystem->setFastResulting(true);
        const auto isOver = [&] {
            // This window can come up during the fight and has to be tapped away for it to go on.
            if (player.seesWindow("qyShowNewBossWnd")) player.tap("btnGoOn");
            return battle().isFinished();
        };
        player.waitFor("the end of the fight", isOver, 120);
    }
    static bool sees(std::string_view control) { return Traveller::find(control) != nullptr; }
};
