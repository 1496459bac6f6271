#pragma once
#include "tables/common/Award.h"

/// Takes what an answer changed about the player's possessions into the game data record, and shows what the
/// player gained by it.
class qyDataChange {
public:
    /// Applies the Wealth and DataChange of the answer's RetData. Answers whose windows show their own
    /// results bring no award window, nor does a caller that doesn't want one.
    void update(const Value& answer, bool showAwards = true);
    /// The same for a caller that shows what it answers, the gains.
    std::vector<Award> take(const Value& answer);
    /// What the player owns by a game login's record, but not by what has been told so far.
    std::vector<Award> gainsIn(const Value& login) const;
    void show(const std::vector<Award>& gained);

    /// The gains of the last answer that had some.
    std::vector<Award> awardList;

    /// An answer whose changes wait for an animation; windows use gamelogic/common/HeldAnswer.h.
    struct Held {
        Value answer;
        std::vector<Award> gains;
        bool isApplied = false;
        bool isAwaited = false;
    };
    /// One that is still held is released first.
    std::shared_ptr<Held> holdBack(const Value& answer, bool showAwards);
    const std::shared_ptr<Held>& held() const { return held_; }
    /// Applies the held answer ahead of its time, because newer possessions arrive that it mustn't undo.
    void applyHeld();
    /// Applies it and shows its gains, each unless it has been done.
    void releaseHeld();

private:
    std::shared_ptr<Held> held_;
};
