/*
 * Finds where the player stands in the chain of gifts and on the way of scores; the pointers
 * handed out lead into the record's own lists and hold only until these change.
 */
#include "protocol/records/InfiniteGift.h"

namespace {

/// The first entry in one of the states, the earlier state first.
template <class Entry, class State>
const Entry* firstIn(const std::vector<Entry>& entries, std::initializer_list<State> states) {
    for (const State state : states) {
        const auto found = std::ranges::find(entries, state, &Entry::State);
        if (found != entries.end()) return &*found;
    }
    return nullptr;
}

}  // namespace

void InfiniteGift::numberGoods() {
    const bool beginsWithTaken = !GoodsList.empty() && GoodsList.front().State == GoodsState::Taken;
    // With BuyCount 4, a list that begins with the taken gift is numbered from 4, any other from
    // 5.
    int place = BuyCount + (beginsWithTaken ? 0 : 1);
    for (Goods& goods : GoodsList) goods.ClientIndex = place++;
}

const InfiniteGift::Goods* InfiniteGift::getCurGood() const {
    return firstIn(GoodsList, {GoodsState::Ready, GoodsState::Ahead});
}

InfiniteGift::Stretch InfiniteGift::getLastCurTarget() const {
    if (TargetList.empty()) return {};
    const ScoreTarget* current = firstIn(TargetList, {ClaimState::Waiting, ClaimState::NotReached});
    const bool areAllTaken = !current;
    // The final stretch stays once all is taken, so current is null only without targets.
    if (areAllTaken) current = &TargetList.back();
    return {current == &TargetList.front() ? nullptr : current - 1, current, areAllTaken};
}
