#pragma once
#include "battle/HeroList.h"
#include "battle/qyCombatGrid.h"
#include "protocol/records/BattleInfo.h"

class Battle;
class qyCombatLegend;
class qyHero;

/// The fighting part of a battle treasure: its big skill. What it gives to every unit of the battle are rows
/// (`LegendGift`).
class qyBaseLegendSkill {
public:
    virtual ~qyBaseLegendSkill() = default;

    bool isActioning() const { return actioning_; }
    /// Plays the big skill, while the battle waits.
    void cast();

protected:
    /// The effect of its opening, the steps of its own and its length.
    struct Show {
        int openingEffect;
        BattleTime lasts;
    };
    virtual Show getShow() const = 0;
    virtual void action1() = 0;

    // The words in which treasures are written.
    void at(BattleTime sinceStart, std::function<void()> run);
    HeroList allies() const;
    HeroList enemies() const;
    /// The big skill's two values: an amount in points, and a chance or an amount in per cent.
    double points() const;
    double percent() const;
    /// Magic damage; the target shows it, whatever comes of it.
    void strike(qyHero& target, double amount);
    void control(qyHero& target, int buffType, double perMille);
    void effectOnEnemies(int effectId);
    void sound(std::string_view path);
    Battle& battle() const;

private:
    friend class qyCombatLegend;
    qyCombatLegend* legend_ = nullptr;
    bool actioning_ = false;
};

/// What a treasure's passive skill changes on every unit when it enters the battle. Allies gain it, enemies
/// lose it.
struct LegendGift {
    enum Whom { Allies, Enemies };
    /// By the skill's first value, or by ten times its second one.
    enum By { Points, Rate };

    int slot;
    Whom whom;
    void (*change)(qyHero& hero, double amount);
    By by;
};

/// Knows the treasures by their number. Their files add themselves:
///
///     const bool added = qyLegendSkillSystem::add<qyChuanguoyuxi>(1, {{2, Allies, magicAttack, Points},
///     ...});
class qyLegendSkillSystem {
public:
    struct Treasure {
        std::unique_ptr<qyBaseLegendSkill> (*make)() = nullptr;
        std::vector<LegendGift> gifts;
    };

    template <class Skill>
    static bool add(int godId, std::vector<LegendGift> gifts) {
        return add(godId, {[]() -> std::unique_ptr<qyBaseLegendSkill> { return std::make_unique<Skill>(); },
                           std::move(gifts)});
    }
    /// Nothing for a number without one.
    static const Treasure* find(int godId);

private:
    static bool add(int godId, Treasure treasure);
};
