#pragma once
#include <set>

#include "gamelogic/legionwar/field/qyLegionWarBattleHero.h"

/// The players at a point of the legions' war, as figures: the red force on the left half, the blue one on
/// the right. Duels stand in rows in the middle; whoever is idle walks about.
class WarField {
public:
    /// Its middle is the ground's origin.
    explicit WarField(Node& ground);

    /// Everybody takes their place anew.
    void show(const LegionWarPointDetail& point);
    /// The player and the opponent run at each other, and `clash` follows. False, and nothing happens, when
    /// one of them isn't to be seen.
    bool charge(const ToldId& opponentId, std::function<void()> clash);

    /// What stands lower on the screen covers what stands behind it.
    void onFrame();
    void onSecond();

private:
    using Hero = qyLegionWarBattleHero;
    using Player = LegionWarPointDetail::Player;
    static constexpr int kSlots = 20;

    Hero& slot(bool red, int number);
    Hero* find(const ToldId& playerId, bool red);
    const Player* playerOf(const ToldId& id) const;

    // Each takes the slots from a number on, and answers the next free one.
    int showDuels(const std::vector<LegionWarPointDetail::Duel>& duels);
    int showBoss(const WarBossInfo& boss, const std::vector<ToldId>& fighters, int next);
    void showIdle(int next);

    float freeHeight(std::initializer_list<const Hero*> running) const;
    void wander();
    void wander(Hero& hero, bool red);

    Node& ground_;
    /// The left half's, then the right half's.
    std::vector<Hero> heroes_;
    Hero boss_;
    std::vector<Player> players_;
    std::set<ToldId> placed_;
};
