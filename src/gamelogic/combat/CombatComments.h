#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/Barrage.h"

class qyBulletScreenContent;

/// The comments that cross the battle screen in levels and trials, the players' and canned ones, and the two
/// buttons that switch them and lead to writing one.
class CombatComments {
public:
    explicit CombatComments(Parts& screen);

    /// For a new battle.
    void refresh();
    /// The display comes back: the player's choice holds, and the server is asked again.
    void showUI();
    /// The server has told the players' comments.
    void refreshBarrage();
    /// The server has taken the player's own.
    void refreshSelfBarrage();

private:
    void switchTo(bool on, bool pull);
    void onSendBulllet();
    void runBulletAction(const Barrage& comment);
    qyBulletScreenContent& freeLine();
    float nextLane();
    void resetBullet();

    Parts& screen_;
    Node& layer_;
    /// Made when first needed, and used again.
    std::vector<qyBulletScreenContent*> lines_;
    /// Heights in steps of 25, those last taken at the end.
    std::array<int, 6> lanes_{22, 23, 24, 25, 26, 27};
    /// None in battles without comments.
    std::optional<BarrageTopic> topic_;
    bool isOn_ = false;
};
