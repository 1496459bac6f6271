#pragma once
#include "base/data/Value.h"

class qyCombatSystem;

/// From the end of the fight to the result window: tells the server how the battle went until it answers,
/// and lets the player go when it never does.
class CombatReport {
public:
    explicit CombatReport(qyCombatSystem& combat) : combat_(combat) {}

    /// Once the closing dialogue is over.
    void begin();
    void answered();
    /// May end the battle, and with it the report.
    void update(double seconds);

private:
    enum class State { Talking, Unanswered, Answered, Shown };

    void send();
    void retry();
    void showBalance();

    qyCombatSystem& combat_;
    State state_ = State::Talking;
    /// Built and signed once: the server knows a repetition by its sameness.
    Value request_;
    double sinceBegin_ = 0;
    double sinceSent_ = 0;
    int retries_ = 0;
    bool wasSignedIn_ = true;
    /// For questions that may outlive it.
    std::shared_ptr<int> battle_ = std::make_shared<int>();
};
