#pragma once
#include "battle/HeroList.h"
#include "battle/qyCombatResult.h"
#include "gamelogic/combat/CombatScenes.h"
#include "gamelogic/combat/qyCombatData.h"

class Battle;
class CombatReport;
class CombatShow;
class qyCombatLegend;
class qyCombatWnd;
class WatchedBattle;

/// Between the battle rules and the player: turns the server's fight-start answer into a battle on the
/// screen, holds its switches, reports its result and opens the result window.
///
///     g_CombatSystem->combatSceneId = COMBAT_SCENE_ARENA;   // the formation screen
///     g_CombatSystem->start(kArena, answer.data);           // the answer's handler
///     g_CombatSystem->combatData->awardList                 // the result window,
///     g_CombatSystem->finish();                             // and when the player leaves it
class qyCombatSystem {
public:
    qyCombatSystem();
    ~qyCombatSystem();

    /// The next battle's field (config/combat/scene.json) and dialogues (config/combat/combattalk.json).
    int combatSceneId = 1;
    int combatTalkId = 0;

    // --- the present battle, or the last one --------------------------------------------------------------
    ECombatType combatType{};
    bool isPvPCombatType() const { return ::isPvPCombatType(combatType); }
    /// Null before the first battle.
    std::unique_ptr<qyCombatData> combatData;
    /// The client's own grade and what each unit did, from the end of the fight on.
    qyCombatResult combatResult;
    bool isSkiped = false;

    // --- starting and leaving -----------------------------------------------------------------------------
    /// Whether the RetData of a fight-start answer may start a battle: none is on the screen, and its record
    /// bears the server's signature. The player is told of one that doesn't.
    bool accepts(const Value& ready) const;
    void start(const CombatKind& kind, const Value& ready);
    // The same by name. Each stands beside its kind.
    void startLevelBattle(const Value& ready);
    void startTrial(const Value& ready);
    void startPataBattle(const Value& ready);
    void startYuanzhengBattle(const Value& ready);
    void startFriendBossBattle(const Value& ready);
    void startLegionBossBattle(const Value& ready);
    void startLegionWarBossBattle(const Value& ready);
    void startWorldBossBattle(const Value& ready);
    void startTimeForceBattle(const Value& ready);
    void startArenaBattle(const Value& ready);
    void startArenaCommonBattle(const Value& ready);
    void startChatBattle(const Value& ready);
    void startFriendBattle(const Value& ready);
    void startWorldResInfoBattle(const Value& ready);
    void startHorseBattle(const Value& ready);
    void startMineCrossBattle(const Value& ready);
    void startServerMineCrossBattle(const Value& ready);
    void startLegionWarBattle(const Value& ready);
    void startLegionDisputeCombatBattle(const Value& ready);
    void startCSMatchBattle(const Value& ready);
    void startCSCombatBattle(const Value& ready);
    void startCSDanRaceBattle(const Value& ready);
    void startCSLadderBattle(const Value& ready);
    /// Mode 1 is a challenge on the ladder, any other one of a worshipped player.
    void startCSCommonBattle(const Value& ready, int mode);
    void startCombatTest(const Value& ready);
    /// For developers: the battle of `qyCombatTest`, which asks no server and reports to none.
    void playCombatTest();

    /// Ends the battle, whatever its state, and hides its screen. Nothing is reported.
    void finish();
    /// The same, and back to where the player began it.
    void quit();
    /// The battle screen is up, from the start until `finish`.
    bool isFighting() const { return watched_ != nullptr; }

    // --- while it is fought -------------------------------------------------------------------------------
    /// The rules, to read and to give orders to; what they look like; the screen. Null after `finish`.
    Battle* battle() const;
    CombatShow* show() const;
    qyCombatWnd* screen() const;
    /// A side's present wave in slot order, the dead included; empty after `finish`.
    const HeroList& getHeros(ForceType side) const;
    /// The first living enemy that is a boss.
    const qyHero* getBossHero() const;
    /// The player's treasure. Null after `finish`.
    const qyCombatLegend* getLegend() const;

    /// The battle screen's frames drive it; real seconds.
    void update(double seconds);
    /// The closing dialogue is over, or there was none: the result goes to the server.
    void talkOver();
    /// The server has answered it.
    void resultCame();
    /// A fight that can be paused doesn't go on behind the player's back.
    void onEnterBackground();

    // --- switches -----------------------------------------------------------------------------------------
    double getSpeed() const { return speed_; }
    /// For the rules and for all that moves on the screen. Ends a fast result.
    void setSpeed(double factor);
    void setNormalSpeed() { setSpeed(COMBAT_SPEED_10); }
    /// Hurries to the result, whatever the speed, and without combos.
    void setFastResulting(bool fast);
    bool isFastResulting() const { return isFastResulting_; }
    bool isAutoCombat() const { return autoCombat_; }
    void setAutoCombat(bool automatic);
    void pause() { setPaused(true); }
    void resume() { setPaused(false); }
    bool isPaused() const;
    /// The stronger side wins at once; the player can't skip into a defeat.
    void skip();

private:
    void setPaused(bool paused);
    void applyPace();
    void enterFinish();

    std::unique_ptr<WatchedBattle> watched_;
    std::unique_ptr<CombatReport> report_;
    double speed_ = COMBAT_SPEED_10;
    bool isFastResulting_ = false;
    bool autoCombat_ = false;
};

/// Null outside the game.
extern std::unique_ptr<qyCombatSystem> g_CombatSystem;
