#pragma once
#include "gamebase/window/Parts.h"
#include "gamecore/show/qyUIAnimation.h"
#include "protocol/records/LegionWarRecords.h"

/// Somebody on the battlefield of the legions' war: a player under a name plate, or the boss.
class qyLegionWarBattleHero : public Parts {
public:
    enum class Side { Left, Right };  ///< where it looks

    explicit qyLegionWarBattleHero(Node& field);

    void refresh(const LegionWarPointDetail::Player& player, std::string_view sequence, Side looks);
    void refreshBoss(const WarBossInfo& bossInfo, Side looks);
    /// Nobody stands here any more. The place stays for the next.
    void refreshReset();
    /// The seconds for which the player is protected.
    void onSecond();

    ToldId playerId() const { return player_.PlayerId; }
    /// Those who fight don't walk about.
    bool isFighting() const { return isFight_; }
    void setFighting(bool fights);

    /// Goes there and then waits, looking to a side, or fights.
    void goTo(Vec2 place, double seconds, std::string_view gait, std::string_view then, Side looksThen);

private:
    void show(int templateId, std::string_view sequence, Side looks);
    void setAnimation(std::string_view sequence);
    void setRotationY(Side looks);
    void placePlate();

    /// Without an id for a boss, or nobody.
    LegionWarPointDetail::Player player_;
    bool isFight_ = false;
    qyUIAnimation* figure_;
    qyUIAnimation* fightEffect_ = nullptr;  ///< made when it is first needed
};
