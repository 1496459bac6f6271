/*
 * Keeps the terms that a player has left, newest first, in one list for all features.
 */
#include "localserver/Terms.h"

const Note<std::vector<EarlierTerm>> kEarlierTerms{"EarlierTerms"};

std::optional<Value> changeTerm(Role& role, std::string_view of, std::int64_t present, const Value& record,
                                std::int64_t next) {
    // One that was left by accident, and the one that was entered so.
    constexpr int kKept = 2;
    std::vector<EarlierTerm>& earlier = kEarlierTerms.of(role);
    const auto isIt = [=](const EarlierTerm& term) { return term.Of == of && term.Number == next; };
    std::optional<Value> known;
    if (const auto found = std::ranges::find_if(earlier, isIt); found != earlier.end()) {
        known = found->Record;
        // Taken out because it becomes the present one again, and is put away anew when it is
        // left.
        earlier.erase(found);
    }
    // Number 0 stands for no term yet, so there is nothing to keep.
    if (present != 0) earlier.insert(earlier.begin(), {std::string(of), present, record});
    int kept = 0;
    // Counts only this feature's terms. Going from 5 to 6 with 4 and 3 put away keeps 5 and 4 and
    // drops 3.
    std::erase_if(earlier, [&](const EarlierTerm& term) { return term.Of == of && ++kept > kKept; });
    return known;
}
