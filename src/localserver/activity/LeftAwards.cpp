#include "localserver/activity/GmActivities.h"
#include "tables/common/ClaimState.h"

// What operators' activities gave for many draws, points or scratched fields, and nobody has taken in their
// time: every row of their lists that holds awards and waits.
namespace {

/// Most lists say by `ClaimState` how a row stands. These have states of their own.
struct OwnStates {
    std::string_view kind, list;
    /// Nothing where rows that were reached have been given at once.
    std::optional<int> waiting;
};
constexpr OwnStates kOwnStates[] = {
    {"CipherBox", "BoxList", {}},
    {"InfiniteGift", "GoodsList", {}},
    {"ItemExchange", "BoxList", 0},
};

std::optional<int> waitingIn(std::string_view kind, std::string_view list) {
    const auto own = std::ranges::find_if(
        kOwnStates, [&](const OwnStates& each) { return each.kind == kind && each.list == list; });
    return own == std::end(kOwnStates) ? static_cast<int>(ClaimState::Waiting) : own->waiting;
}

void collect(std::string_view kind, Value& part, std::vector<Award>& left) {
    for (auto& [name, member] : part.changeMembers()) {
        if (member.isRecord()) collect(kind, member, left);
        const auto waiting = member.isList() ? waitingIn(kind, name) : std::nullopt;
        if (!waiting) continue;
        for (Value& row : member.changeItems()) {
            if (!row["AwardList"].isList() || !row.has("State") || row["State"].integer() != *waiting)
                continue;
            std::ranges::copy(readAwards(row["AwardList"]), std::back_inserter(left));
            row.set("State", *waiting + 1);
        }
    }
}

const OnActivityOver mailed{[](Role&, std::string_view kind, Value& activity, std::vector<Award>& left) {
    collect(kind, activity, left);
}};

}  // namespace
