#pragma once
#include "battle/BattleTime.h"
#include "tables/hero/HeroEnums.h"

// What every part of a battle shares: sides, outcomes, timings and names of animations.

/// The player's side is always the left one.
enum class ForceType { Left = 1, Right = 2 };

constexpr ForceType getFlipForceType(ForceType side) {
    return side == ForceType::Left ? ForceType::Right : ForceType::Left;
}

/// How well a battle went, in stars.
enum class EBattleResult { Fail, Win1, Win2, Win3 };

/// What became of one hit. Violent is a critical hit.
enum class EDamageResult { Hit, Violent, Immune, Unhit };

/// How well the player tapped the ring of a combo.
enum class EQTEEval { Bad = 0, Good = 1, Great = 3, Perfect = 4 };

/// Hero trials; 0 is no trial.
enum class ETrialType {
    LimitRoundKill = 1,
    LimitRoundSurvival,
    ImageFight,
    NarrowMeet,
    GoldCopy,
    MaxCount = GoldCopy,
};

/// The kind of battle. Its values stand in battle/ECombatType.h, so that a new one builds few files anew.
enum ECombatType : int;
/// Against another player's team.
bool isPvPCombatType(ECombatType type);
/// Every unit of the right side is a big boss.
bool isBossCombatType(ECombatType type);

constexpr int FIGHT_TOTAL_ROUND = 20;

constexpr BattleTime FIGHT_CHARGE_TIME = 0.2_s;
constexpr BattleTime FIGHT_RETREAT_TIME = 0.2_s;
/// Closing waits of a cast.
constexpr BattleTime FIGHT_NORMAL_WAIT_TIME = 0.1_s;
constexpr BattleTime FIGHT_MISSILE_WAIT_TIME = 0.1_s;
/// From a missile's hit to its report.
constexpr BattleTime FIGHT_RANGEWAIT_TIME = 0.1_s;
/// An ultimate's splash; its cast begins a third of a second before the end.
constexpr BattleTime FX_DAZHAO_SCREEN_DURATION = 1.2_s;
constexpr BattleTime COMBAT_DEATHATTACK_HITFRAME = 20_f;
constexpr BattleTime COMBAT_DEATHATTACK_EFFECT_TIME = 40_f;
constexpr int COMBAT_DEATHATTACK_EFFECT = 2002;
constexpr std::string_view COMBAT_DEATHATTACK_SOUND = "audio/sound/deathattack.mp3";

constexpr double COMBAT_SPEED_10 = 1;
constexpr double COMBAT_SPEED_20 = 2;

constexpr std::string_view ANIMATION_SEQUENCE_IDLE = "idle";
constexpr std::string_view ANIMATION_SEQUENCE_IDLE1 = "idle1";
constexpr std::string_view ANIMATION_SEQUENCE_IDLE2 = "idle2";
constexpr std::string_view ANIMATION_SEQUENCE_MOVE = "move";
constexpr std::string_view ANIMATION_SEQUENCE_RUN = "run";
constexpr std::string_view ANIMATION_SEQUENCE_PICKUP = "pickup";
constexpr std::string_view ANIMATION_SEQUENCE_SHOW = "show";
constexpr std::string_view ANIMATION_SEQUENCE_PHYATTACK = "phyattack";
constexpr std::string_view ANIMATION_SEQUENCE_SKILL1 = "skill1";
constexpr std::string_view ANIMATION_SEQUENCE_SKILL2 = "skill2";
constexpr std::string_view ANIMATION_SEQUENCE_SKILL3 = "skill3";
constexpr std::string_view ANIMATION_SEQUENCE_SKILL4 = "skill4";
constexpr std::string_view ANIMATION_SEQUENCE_BLOCK = "block";
constexpr std::string_view ANIMATION_SEQUENCE_DODGE = "dodge";
constexpr std::string_view ANIMATION_SEQUENCE_WEAK = "weak";
constexpr std::string_view ANIMATION_SEQUENCE_WIN = "win";
constexpr std::string_view ANIMATION_SEQUENCE_DIE = "die";
constexpr std::string_view ANIMATION_SEQUENCE_BEHIT = "behit";

/// Bones to which effects and displays attach.
constexpr std::string_view ANIMATION_FXDUMMY_HEADHUD = "fxdummy_headhud";
constexpr std::string_view ANIMATION_FXDUMMY_HEADBUFF = "fxdummy_headbuff";
constexpr std::string_view ANIMATION_FXDUMMY_ATTACK = "fxdummy_attack";
constexpr std::string_view ANIMATION_FXDUMMY_BEHIT = "fxdummy_behit";
