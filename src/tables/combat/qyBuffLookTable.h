#pragma once
#include "base/data/CsvTable.h"

/// Where a unit wears the effect of a buff. `Body` is all over its figure, or in its stead.
enum class EBuffSlot { None, Head, Front, Ground, Body };

/// What players see of a buff.
struct qyBuffLookRecord {
    static constexpr int kTreasure = -1;

    int buffType = 0;
    /// Only from an attacker of this look, or from a battle treasure; 0 for everybody.
    int attackerAvatar = 0;
    /// Only with this first parameter; 0 for any, -1 for those below 0.
    int param1 = 0;
    EBuffSlot slot{};
    /// "*" is the side, left or right.
    std::string effect;
    /// The words over the unit, for a first parameter above and below 0.
    std::string bubble;
    std::string bubbleDown;
};

class qyBuffLookTable final : public ListTable<qyBuffLookRecord> {
public:
    /// Nothing for buffs that don't show.
    const qyBuffLookRecord* getLook(int buffType, int attackerAvatar, double param1) const;
};
extern qyBuffLookTable g_BuffLookTable;

/// How an effect sits in its slot, for those that don't sit there as the others do.
struct qyBuffEffectRecord {
    std::string effect;
    /// Towards the enemy, and up; nothing for the usual place.
    std::optional<double> x;
    std::optional<double> y;
    double scale = 1;
    double speed = 1;
    /// On the ground and yet before the unit.
    bool raised = false;
    /// Turned as the unit's side faces.
    bool facing = false;
    /// Before the unit and yet as it is drawn, on either side.
    bool unturned = false;
    /// Of the head's place, but `y` counts from the ground.
    bool fromFeet = false;
    /// It plays "enter", "loop" and "exit" instead of one animation over and over.
    bool comesAndGoes = false;
    /// It follows that bone of the figure, whatever its slot.
    std::string bone;
};

class qyBuffEffectTable final : public ListTable<qyBuffEffectRecord> {
public:
    const qyBuffEffectRecord& getPlace(std::string_view effect) const;
};
extern qyBuffEffectTable g_BuffEffectTable;
