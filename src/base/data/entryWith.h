#pragma once
#include <algorithm>

/// The first entry of a list whose member is that, or null: `entryWith(shop.GoodsList, &Goods::Index, 3)`.
template <class Entries, class Member, class Wanted>
auto* entryWith(Entries& entries, Member member, const Wanted& wanted) {
    const auto found = std::ranges::find(entries, wanted, member);
    return found == std::end(entries) ? nullptr : &*found;
}
