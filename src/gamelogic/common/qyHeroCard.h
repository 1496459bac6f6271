#pragma once
#include "gamebase/window/Widget.h"
#include "protocol/records/HeroEntry.h"

/// A hero at a glance: portrait, quality, rarity, type, country, stars, level and name. In layouts:
/// <herocard name="card" size="150"/>.
///
///     part<qyHeroCard>("card").refresh(hero.HeroBaseInfo);
class qyHeroCard : public Widget {
public:
    static constexpr Size kFullSize{150, 220};
    explicit qyHeroCard(float width = kFullSize.width);

    /// Of a hero without a record it keeps what it showed.
    void refresh(const HeroEntry::Base& hero);
    /// A hero that the player doesn't own, as it would come: without a level.
    void refresh(int templateId);
    /// A picture that tells where the hero stands; "" takes it off, as every refresh does.
    void setBadge(std::string_view picture) { setPicture("spriteState", picture); }
    void onTap(std::function<void()> handler) { Parts::onTap("btnTouch", std::move(handler)); }
};
