#pragma once
#include "base/data/Value.h"
#include "gamebase/window/Widget.h"
#include "protocol/records/PlayerInfo.h"
#include "tables/legion/LegionEnums.h"

class qyUIAnimation;

/// A member of the legion on its grounds, with name and office. Walkers wander about and rest in between.
class qyLegionMemberHero : public Widget {
public:
    /// What one takes up with the name above.
    static constexpr Vec2 kRoom{150, 130};

    explicit qyLegionMemberHero(bool bAction);

    void refresh(const PlayerInfo& member, ELegionOffice office);
    /// Sets out on the next walk when one is due, and keeps who stands lower in front.
    void onFrame();
    /// Gives the figure back until the next `refresh`.
    void doDestroy();

private:
    void randMove();
    void onTouch() const;

    const bool bAction_;
    /// Between setting out and the end of the rest.
    bool domove_ = true;
    ToldId playerId_;
    qyUIAnimation* figure_;
};
