#pragma once
#include <set>

#include "tables/common/Award.h"

/// Which gains of an answer are shown here; its own windows tell of the others.
enum class GainsShown { All, Heroes, None };

/// Takes what an answer changed about the player's possessions into the game data record, and shows what the
/// player gained by it: first each new hero, then a window with the rest.
class qyDataChange {
public:
    /// Applies the Wealth and DataChange of the answer's RetData.
    void update(const Value& answer, GainsShown shown = GainsShown::All);
    /// The same for a caller that shows what it answers, the gains.
    std::vector<Award> take(const Value& answer);
    /// What the player owns by a game login's record, but not by what has been told so far.
    std::vector<Award> gainsIn(const Value& login) const;
    /// One after another; what comes during a battle waits for its end.
    void show(const std::vector<Award>& gained);
    /// Gains that a battle's result is still to tell, though the player owns them already: they count among
    /// those of the next answer, or show when the battle ends without one.
    void keepForResult(const std::vector<Award>& gained) {
        untold_.insert(untold_.end(), gained.begin(), gained.end());
    }
    /// Shows a gain that is no possession together with those of the change that follows.
    void showWithNext(const Award& gain) { toShow_.push_back(gain); }
    void waitForBattle(bool isFought);

    /// The gains of the last answer that had some.
    std::vector<Award> awardList;
    /// The heroes that the last change brought. Others that a draw names had been there before.
    std::set<int> newHeroes;

    /// An answer whose changes wait for an animation; windows use gamelogic/common/HeldAnswer.h.
    struct Held {
        Value answer;
        std::vector<Award> gains;
        bool isApplied = false;
        bool isAwaited = false;
    };
    /// One that is still held is released first.
    std::shared_ptr<Held> holdBack(const Value& answer, GainsShown shown);
    const std::shared_ptr<Held>& held() const { return held_; }
    /// Applies the held answer ahead of its time, because newer possessions arrive that it mustn't undo.
    void applyHeld();
    /// Newer wealth, which waits with the held answer and arrives with it. False when none is held.
    bool addToHeld(const Value& wealth);
    /// Applies it and shows its gains, each unless it has been done.
    void releaseHeld();

private:
    std::vector<Award> takeGains(const Value& answer);
    void showNext();
    bool reveal(const Award& hero);

    std::shared_ptr<Held> held_;
    std::vector<Award> toShow_, untold_;
    bool isRevealing_ = false;
    bool isFighting_ = false;
};
