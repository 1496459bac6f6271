#pragma once

/// Whose units a skill looks at. A skill for the enemy's side is a damage skill.
enum class ESideType { None, Enemy, Self };

/// How a skill picks its main targets.
enum class ETargetType {
    None,
    /// Who faces the unit: the first in its row, else on the lowest slot.
    Default,
    Self,
    Random_1,
    Random_2,
    Random_3,
    Random_4,
    /// Everybody: a side has no more.
    Random_5,
    Random_1_EXCLUDESELF,
    Random_1_Died,
    /// One with a shield, if there is any.
    Random_1_Shield,
    /// One with a shield, or nobody.
    Random_1_ShieldOnly,
    RandomRow,
    Condition_MaxHp,
    Condition_MinHpPercent,
    Condition_UpMinHp,
    Condition_UpMaxHp,
    Condition_MinMp,
    Condition_MaxMp,
    Condition_MinForce,
    Condition_MaxForce,
    Condition_MinIntelligence,
    Condition_MaxIntelligence,
    Condition_MinTili,
    Condition_MaxTili,
    Condition_MinPhyAttack,
    Condition_MaxPhyAttack,
    Condition_MinMagicAttack,
    Condition_MaxMagicAttack,
    Condition_MinPhyDefend,
    Condition_MaxPhyDefend,
    Condition_MinMagicDefend,
    Condition_MaxMagicDefend,
    Condition_MaxFV,
};

/// Whom else each main target brings in.
enum class ESubTargetType {
    None,
    /// Nobody else.
    All,
    Row,
    Column,
    /// Its four neighbours.
    Ten,
};

/// What makes a passive skill run.
enum class EPassiveTriggerType {
    /// Nothing: it serves its siblings.
    Unknown,
    /// Its unit enters the field.
    InitShow,
    /// A cast hit its unit, which lives.
    Beattacked,
    /// A cast hit its unit, which is dead.
    DeathAttack,
    /// Somebody else died.
    NonMyDied,
};

enum class EPathType { Line = 1, Bezier = 2 };
