#pragma once
#include "gamebase/Ui.h"

/// How much a call presses: first what ends soonest, then awards that lie ready, to be taken with a tap, then
/// what lasts. What is merely news, where nothing can be taken, waits for all others.
struct Urgency {
    enum Rank { Ends, Ready, Lasts, OnlyNews };
    Rank rank = Lasts;
    double secondsLeft = 0;  ///< only where it ends
    /// What lasts longer than a week doesn't press.
    static Urgency endingIn(double seconds);
    auto operator<=>(const Urgency&) const = default;
};

/// The pulsing mark at the upper right of a control behind which something new waits. Where something can
/// only be raised it is a green arrow, and of all that a window offers so the first one in sight, as one
/// reads, bears it alone: the next step. From the chosen tab it goes on into the page.
/// Looks once a second, and when its window comes back, whether it is still wanted.
/// The tabs of a window, and what else takes turns, show one dot: the next place to go to, which is where
/// something presses most. Who has been at a tab sees none there until the window comes up again.
class RedDot : public Sprite {
public:
    using IsWanted = std::function<bool()>;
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
    /// presses most, else the first.
    void takeTurns(std::string_view among);
    void setUrgency(std::function<Urgency()> urgency);
    /// Whether something new waits there, though it may be another's turn.
    bool calls() const { return news_.isYes && !isVisited_; }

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
    void lookAnew();
    bool isItsTurn() const;
    bool isNextStep() const;

    Answer news_, growth_;
    std::string turns_;
    std::function<Urgency()> askUrgency_;
    Urgency urgency_;
    bool isVisited_ = false;
    bool hasComeBack_ = false, hasLooked_ = false, wasChosen_ = false;
};
