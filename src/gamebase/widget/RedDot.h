#pragma once
#include "gamebase/Ui.h"

/// The pulsing mark at the upper right of a control behind which something new waits. Where something can
/// only be raised it is a green arrow, and of all that a window offers so the first one in sight, as one
/// reads, bears it alone: the next step. Looks once a second, and when its window comes back, whether it is
/// still wanted.
/// The tabs of a window, and what else takes turns, show one dot: the next place to go to, which is where
/// something ends soonest. Who has been at a tab sees none there until the window comes up again.
class RedDot : public Sprite {
public:
    using IsWanted = std::function<bool()>;
    using SecondsLeft = std::function<double()>;
    /// What lasts longer than a week doesn't press.
    static constexpr double kLasting = 7 * 24 * 3600;
    /// Awards lie ready, to be taken with a tap: they go before what lasts as long, but leads further.
    static constexpr double kReady = kLasting - 1;
    /// Nothing can be taken there: it is merely news, and waits for all others.
    static constexpr double kOnlyNews = std::numeric_limits<double>::infinity();
    RedDot();
    ~RedDot() override;
    /// The control's mark, made when it has none yet.
    static RedDot& on(Node& control);
    void setWanted(IsWanted isWanted);
    void setWanted(bool wanted);
    /// The arrow, for what costs something; a dot at the same place goes before it.
    void setGrowth(IsWanted canGrow);
    void setGrowth(bool canGrow);
    /// Of the marks of a window that take turns under this name, one in sight calls alone: the one whose call
    /// ends soonest, else the first.
    void takeTurns(std::string_view among);
    /// Until what it calls for is over.
    void setEnd(SecondsLeft left);

protected:
    void onEnter() override { hasComeBack_ = true; }
    void update(double seconds) override;

private:
    /// What is known of a question, and the question where it is to be asked again.
    struct Answer {
        IsWanted ask;
        bool isYes = false;
    };
    void learn(Answer& answer, IsWanted ask, bool isYes);
    void show();
    bool calls() const { return news_.isYes && !isVisited_; }
    void lookAnew();
    bool isItsTurn() const;
    bool isNextStep() const;

    Answer news_, growth_;
    std::string turns_;
    SecondsLeft left_;
    double ending_ = kLasting;
    bool isVisited_ = false;
    bool hasComeBack_ = false, hasLooked_ = false;
};
