#pragma once
#include "battle/BattleTime.h"
#include "tables/hero/HeroEnums.h"

// What every part of a battle shares: sides, outcomes, kinds of battle, timings and names of animations.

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

enum ECombatType {
    COMBAT_TYPE_UNKNOWN,
    COMBAT_TYPE_LEVEL,
    COMBAT_TYPE_TRIAL,
    COMBAT_TYPE_ARENA,
    COMBAT_TYPE_ARENARECORD,
    COMBAT_TYPE_PATA,
    COMBAT_TYPE_YUANZHENG,
    COMBAT_TYPE_FRIEND,
    COMBAT_TYPE_FRIENDBOSS,
    COMBAT_TYPE_LEGIONBOSS,
    COMBAT_TYPE_LEGIONBATTLE,
    COMBAT_TYPE_LEGIONWARBOSS,
    COMBAT_TYPE_WORLDBOSS,
    COMBAT_TYPE_GMTIMEFORCE,
    COMBAT_TYPE_CHAT,
    COMBAT_TYPE_LOCALTEST,
    COMBAT_TYPE_OCCUPY_PLAYER,
    COMBAT_TYPE_OCCUPY_CITY,
    COMBAT_TYPE_MINEWAR,
    COMBAT_TYPE_RANDROB,
    COMBAT_TYPE_CSMATCH,
    COMBAT_TYPE_CSCOMBAT,
    COMBAT_TYPE_CSDANRACE,
    COMBAT_TYPE_CSLADDER,
    COMBAT_TYPE_CSCOMMON,
    COMBAT_TYPE_CSCOMMONWOR,
    COMBAT_TYPE_LEGIONDISPUTE,
    COMBAT_TYPE_ARENACOMMONWOR,
    COMBAT_TYPE_FOFKING,
};

/// Against another player's team.
constexpr bool isPvPCombatType(ECombatType type) {
    switch (type) {
        case COMBAT_TYPE_ARENA:
        case COMBAT_TYPE_ARENARECORD:
        case COMBAT_TYPE_FRIEND:
        case COMBAT_TYPE_LEGIONBATTLE:
        case COMBAT_TYPE_CHAT:
        case COMBAT_TYPE_OCCUPY_PLAYER:
        case COMBAT_TYPE_OCCUPY_CITY:
        case COMBAT_TYPE_MINEWAR:
        case COMBAT_TYPE_RANDROB:
        case COMBAT_TYPE_CSMATCH:
        case COMBAT_TYPE_CSCOMBAT:
        case COMBAT_TYPE_CSDANRACE:
        case COMBAT_TYPE_CSLADDER:
        case COMBAT_TYPE_CSCOMMON:
        case COMBAT_TYPE_CSCOMMONWOR:
        case COMBAT_TYPE_LEGIONDISPUTE:
        case COMBAT_TYPE_ARENACOMMONWOR:
        case COMBAT_TYPE_FOFKING:
            return true;
        default:
            return false;
    }
}

/// Every unit of the right side is a big boss.
constexpr bool isBossCombatType(ECombatType type) {
    return type == COMBAT_TYPE_FRIENDBOSS || type == COMBAT_TYPE_LEGIONBOSS ||
           type == COMBAT_TYPE_LEGIONWARBOSS || type == COMBAT_TYPE_WORLDBOSS ||
           type == COMBAT_TYPE_GMTIMEFORCE;
}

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
