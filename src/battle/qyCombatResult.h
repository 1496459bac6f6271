#pragma once
#include "battle/qyCombatDefine.h"

class Battle;

/// How a battle ended: its grade, and what each unit did.
class qyCombatResult {
public:
    /// What a unit did, in the order in which the server takes it.
    struct HeroRow {
        int templateId = 0;
        double damage = 0;
        double cure = 0;
        double behit = 0;
        bool mvp = false;
        int kills = 0;
        bool dead = false;
    };

    EBattleResult result = EBattleResult::Fail;
    /// Nobody when no rule decided.
    std::optional<ForceType> winForce;
    /// The left side's units, then the right side's.
    std::array<std::vector<HeroRow>, 2> resultInfo;

    /// What the player's treasure has left.
    double energy = 0;

    bool isWon() const { return result >= EBattleResult::Win1; }
    void calcFightResult(const Battle& battle);
    void calcHeroFightData(const Battle& battle);

private:
    struct Grade {
        std::optional<ForceType> winForce;
        EBattleResult result;
    };
    static Grade grade(const Battle& battle);
    static std::vector<HeroRow> getMvpIndex(const Battle& battle, ForceType side);
};
