#pragma once
#include "battle/qyCombatResult.h"
#include "gamebase/window/Parts.h"

struct HeroEntry;

/// One who has fought for the player, in the victory window. The player's own show what they have earned; a
/// comrade's earn nothing here.
class qyBalanceHero : public Parts {
public:
    explicit qyBalanceHero(Node& slot);

    /// Hidden for one of the player's team whom the player doesn't own.
    void refresh(const qyCombatResult::HeroRow& fighter);
    /// What is revealed; the slot around it keeps its room meanwhile.
    Node& panel() { return part("hero"); }
    void hide();
    double calcExpAdd() const;
    void animHeroExpUp();
    void animSkillExpUp();

private:
    const HeroEntry* now() const;
    const HeroEntry* before() const;
    double skillPointsAdded() const;

    static constexpr int kNobody = -1;
    /// The player's own hero.
    int heroTemplateId_ = kNobody;
    Vec2 levelUpPlace_;
};
