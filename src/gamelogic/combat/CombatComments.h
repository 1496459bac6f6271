#pragma once
#include <deque>

#include "gamebase/window/Parts.h"
#include "protocol/records/Barrage.h"

class qyBulletScreenContent;

/// The comments in levels and trials, the players' and canned ones, and the two buttons that switch them and
/// lead to writing one. They have a strip of their own beside the rounds, where nothing else is to be read,
/// and each its lane in it: most pass, others stand for a while in the lowest.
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
    /// Real seconds: people read no faster in a fast battle.
    void update(double seconds);

private:
    struct Line {
        qyBulletScreenContent* words;
        std::size_t lane;
        float pointsPerSecond;
        double secondsLeft;
    };

    void switchTo(bool on, bool pull);
    void onSendBulllet();
    /// False while its lane is taken. The player's own doesn't wait for that.
    bool runBulletAction(const Barrage& comment);
    void beginLine(const Barrage& comment, std::size_t lane);
    void endLines(const std::function<bool(const Line&)>& areOver);
    qyBulletScreenContent& freeLine();
    void resetBullet();

    Parts& screen_;
    Node& layer_;
    /// Made when first needed, and used again.
    std::vector<qyBulletScreenContent*> words_;
    std::vector<Line> lines_;
    /// For how many seconds nothing may follow in each lane, from the uppermost.
    std::array<double, 3> lanes_{};
    std::deque<Barrage> coming_;
    double untilNext_ = 0;
    /// None in battles without comments.
    std::optional<BarrageTopic> topic_;
    bool isOn_ = false;
};
