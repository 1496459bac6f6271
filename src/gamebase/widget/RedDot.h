#pragma once
#include "gamebase/Ui.h"

/// The pulsing mark at the upper right of a control behind which something new waits. Where something can
/// only be raised it is a green arrow, and of all that a window offers so the first one in sight, as one
/// reads, bears it alone: the next step. Looks once a second, and when its window comes back, whether it is
/// still wanted.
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
    bool isNextStep() const;

    Answer news_, growth_;
    bool hasComeBack_ = false, hasLooked_ = false;
};
