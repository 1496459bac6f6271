#pragma once
#include "protocol/activity/prizeRates.h"
#include "protocol/records/GmDraw.h"

class qyGmActivityHandler;
class qySetHandler;
struct UnsentRequest;
enum class GameEvent : std::uint64_t;

/// One of the operators' draws on a ring of fourteen prizes. They share their windows and differ in this.
struct PrizeDraw {
    std::string_view activity;
    /// It costs coins of its own, for one prize or for several at once.
    ECommonAwardType coin{};
    int GmDraw::* severalPrice = nullptr;
    /// Interface texts of the buttons that draw again.
    int againOnce = 0, againSeveral = 0;
    /// The rate of each slot in percent.
    PrizeRates rates{};
    bool hasRateNote = false;
    /// The total of draws; 0 for the bare number.
    int totalText = 0;

    GameEvent drawn{}, boxOpened{};
    /// The numbers beside the ring have changed already, while the light still runs.
    std::optional<GameEvent> counted;

    std::vector<GmDraw::Prize> qyGmActivityHandler::* result = nullptr;
    bool (qySetHandler::*isAnimated)() const = nullptr;
    void (qySetHandler::*setAnimated)(bool) = nullptr;

    UnsentRequest (*request)(const Value& actId, bool several) = nullptr;
    void (*askForBox)(const Value& actId, const Value& index) = nullptr;
    void (*showResult)() = nullptr;
    void (*showBox)(int index) = nullptr;

    /// What the server tells of it; nothing while it isn't on.
    std::optional<GmDraw> told() const;
    int price(bool several) const;
    /// What the last draw brought.
    const std::vector<GmDraw::Prize>& prizes() const;
    bool canPay(bool several) const;
    UnsentRequest next(bool several) const;
    /// Asks for it, says why it can't be had now, or leads to more coins.
    void draw(bool several) const;
};

extern const PrizeDraw kPrivilegeDraw, kRobberDraw;
