#pragma once
#include <bitset>

/// What a unit is in, as the general rules ask for it. Plain switches: when two buffs set the same one, the
/// first to end clears it for both.
enum class EStatus {
    // Control.
    Hunmi,       ///< stunned: no turn, no ultimate, no passives
    Chenmo,      ///< silenced: no ultimate
    Fengyin,     ///< sealed: nothing but the normal attack
    Hunluan,     ///< confused: counts as Qun, may stun itself
    Dianran,     ///< burning: can't be healed
    Zhongshang,  ///< badly wounded: heals count 0.7
    Canfei,      ///< crippled: gains no MP
    Lijie,       ///< exhausted: heals and MP gains are halved
    Jiaoxie,     ///< disarmed: no turn
    Bingdong,    ///< frozen: as stunned, and takes twice the damage
    Qingxing,    ///< wakes from a stun when its turn comes

    // Untouchable.
    ImmunePhysic,
    ImmuneMagic,
    ImmuneControl,
    ImmuneDebuff,
    Wuhun,
    Guwu,
    Dark,     ///< in the dark: nothing touches it
    Yikong,   ///< in the void: neither damage nor MP reaches it
    Liufang,  ///< exiled: the same, and it can't act
    Linghun,  ///< a soul: no damage, no target
    Duijue,   ///< in a duel: only its partner can hurt it

    // Marks that others answer.
    Chuisi,  ///< back for a last struggle
    Zuzhou,
    Wusheng,
    Panshan,         ///< gives no buffs
    Rongjie,         ///< holds no shields
    Yanmie,          ///< can't be called back
    Daocaoren,       ///< a scarecrow: can't act
    GathersWounds,   ///< they fill its `accumulator` instead; it has no turns
    YikongNeedExit,  ///< its time in the void is up: its next skill leads it out
    BeyondHelp,      ///< neither heals nor shields reach it

    // What its own passives make of it.
    ActsWhileControlled,
    AnswersControl,     ///< its passives answer every cast while it is controlled
    KeepsControlBuffs,  ///< no immunity of its own keeps control buffs off
    BreaksControlImmunity,
    ShedsDebuffs,  ///< debuffs bounce off, whatever immunities come and go
    ShedsAllButDisarming,
    KeepsEnergyOnDeath,
    KeepsMpOnDeath,
    DiesAtOnce,

    Count,
};

using StatusSet = std::bitset<static_cast<std::size_t>(EStatus::Count)>;

inline StatusSet& operator|=(StatusSet& set, EStatus more) { return set.set(static_cast<std::size_t>(more)); }
inline StatusSet operator|(EStatus left, EStatus right) {
    return StatusSet{}.set(static_cast<std::size_t>(left)).set(static_cast<std::size_t>(right));
}
