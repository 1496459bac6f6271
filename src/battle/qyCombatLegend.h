#pragma once
#include "battle/legend/qyBaseLegendSkill.h"

struct qyGodSkillRecord;

/// The battle treasure of a side, which may have none. Its energy grows with the rounds and with what fallen
/// units leave; a full treasure strikes.
class qyCombatLegend {
public:
    qyCombatLegend(Battle& battle, ForceType side, const BattleInfo::God& god);

    Battle& battle;
    const ForceType forceType;

    /// 0 without a treasure.
    int getId() const { return god_.GodId; }
    bool isEmpty() const { return !legender_; }
    /// 0 to 100.
    double getEnergy() const { return energy_; }
    bool isExecBigSkilling() const { return legender_ && legender_->isActioning(); }
    /// Whether it would strike now; against other players it does so by itself.
    bool isCanExec() const;
    bool execBigSkill();
    bool checkAutoExecBigSkill();

    void addEnergy(double amount);
    void newRound(int round);
    /// What its passive skills do to a unit that enters the battle.
    void execInitPassiveSkill(qyHero& hero);
    /// The passive skills that it has learnt.
    std::vector<std::string> popPassiveBubble() const;

    struct SkillValue {
        double points = 0;
        double percent = 0;
        const qyGodSkillRecord* record = nullptr;
    };
    /// Slot 1 is the big skill.
    SkillValue getSkillValue(int slot) const;

private:
    void workOutGifts();

    const BattleInfo::God& god_;
    const qyLegendSkillSystem::Treasure* treasure_;
    std::unique_ptr<qyBaseLegendSkill> legender_;
    double energy_ = 0;
    /// What its passive skills give to a unit that enters, worked out for the first.
    struct Gift {
        void (*change)(qyHero& hero, double amount);
        double amount;
        bool isForAllies;
    };
    std::optional<std::vector<Gift>> gifts_;
};
