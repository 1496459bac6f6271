#pragma once
#include "battle/qyCombatResult.h"
#include "gamebase/window/Parts.h"

struct HeroEntry;

/// One of the player's fighters in the victory window, with what the battle has earned it.
class qyBalanceHero : public Parts {
public:
    explicit qyBalanceHero(Node& slot);

    /// Hidden for a fighter that isn't the player's own.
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

    int heroTemplateId_ = -1;
    Vec2 levelUpPlace_;
};
