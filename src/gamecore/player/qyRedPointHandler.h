#pragma once
#include "tables/home/HomeEnums.h"

/// The marks that tell the player where something waits. Screens ask whenever they draw: an answer is found
/// once and kept until something changes that it may depend on.
///
/// What lights a mark stands in the table at the top of qyRedPointHandler.cpp.
class qyRedPointHandler {
public:
    qyRedPointHandler();

    bool hasRedPoint(ERedPointType kind) const;
    /// Something changed of which no event tells.
    void refresh(ERedPointType kind);
    void refreshAll() { answers_ = {}; }
    /// Once a second: for the marks that time alone can light.
    void onSecond();
    /// Puts a mark out until the next change: the player is looking at what it is about.
    void close(ERedPointType kind);

private:
    using Answers = std::array<std::optional<bool>, static_cast<std::size_t>(ERedPointType::E_MAX) + 1>;
    mutable Answers answers_;
    std::shared_ptr<int> listener_ = std::make_shared<int>();
};
