#pragma once
#include "gamecore/show/SkeletonPool.h"
#include "tables/combat/qyBuffLookTable.h"

class qyHero;
class qyHeroView;

/// One of the places where a unit wears the effects of its buffs. Several take turns, a second each.
class qyHeroBuff final : public engine::Node {
public:
    qyHeroBuff(const qyHeroView& unit, EBuffSlot slot);
    ~qyHeroBuff() override;

    void showBuffEffect(int buffId, const std::string& effect);
    /// The effect of that buff, if it is worn here, comes forward and plays that once.
    void flare(int buffId, std::string_view sequence);
    /// Once a frame, in real seconds: how long effects take turns doesn't hang on the battle's speed.
    void refresh(double seconds);

private:
    struct Worn {
        int buffId = 0;
        std::string effect;
    };
    bool isHeld(const Worn& worn) const;
    bool isLeaving();
    void takeTurns();
    void show(const Worn& worn);
    void hide();
    engine::Vec2 placeOf(const qyBuffEffectRecord& place) const;

    const qyHeroView& unit_;
    const EBuffSlot slot_;
    std::vector<Worn> worn_;
    Worn shown_;
    /// Of the effect that is shown.
    const qyBuffEffectRecord* place_ = nullptr;
    double shownSince_ = 0;
    bool hasExited_ = false;
    SkeletonPtr skeleton_;
};
