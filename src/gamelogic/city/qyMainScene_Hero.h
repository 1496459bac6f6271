#pragma once
#include "gamebase/window/Widget.h"
#include "gamelogic/city/qyMainHeroAction.h"
#include "protocol/records/PlayerInfo.h"
#include "tables/formation/FormationEnums.h"

class qyUIAnimation;

struct StrollingPlayer {
    EFormationTip heroType{};  ///< friend or stranger
    PlayerInfo player;

    bool isFriend() const { return heroType == EFormationTip::Friend; }
    ToldId id() const { return player.PlayerId; }
};

/// Another player's figure with the name above it, on its way from one door to another. A tap asks for that
/// player's line-up.
class qyMainScene_Hero : public Widget {
public:
    explicit qyMainScene_Hero(std::vector<Vec2> doors);

    /// Sets out on a walk. The player counts the first time only.
    void refresh(const StrollingPlayer& player);
    /// Is gone at once, and makes room for somebody else.
    void leave();
    const std::optional<StrollingPlayer>& playerDetail() const { return playerDetail_; }
    /// Indoors, between two walks.
    bool isHide() const { return !isVisible(); }
    void onAvatarTouch();
    /// While the tutorial's finger points at the building behind, it is the building that is meant.
    void setTouchable(bool touchable) { setShown("btnATouch", touchable); }

private:
    void dressAs(const StrollingPlayer& player);
    void actionMove(const Walk& walk);
    void standStill();

    std::optional<StrollingPlayer> playerDetail_;
    qyMainHeroAction action_;
    qyUIAnimation* avatarHero_;
};
