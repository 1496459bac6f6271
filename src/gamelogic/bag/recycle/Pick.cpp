/*
 * Works out what can be said of picks without a window: what they yield, whether two are the same,
 * how their icon looks and what is best among them. A pick with a piece is treated as that one
 * piece of equipment, and any other by its award alone.
 */
#include "gamelogic/bag/recycle/Pick.h"

#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/bag/recycle/FurnaceYield.h"

Pick Pick::of(const EquipEntry& piece) { return {{ECommonAwardType::Item, piece.TemplateId, 1}, piece}; }

std::vector<Award> Pick::yield() const {
    return piece ? yieldOfPiece(*piece) : std::vector{yieldOfFragments(award)};
}

// Two pieces are compared by their own ids, as two of the same template are still different
// things. Otherwise type and template decide and the count is ignored, so 12 fragments equal an
// offer of 40.
bool Pick::isSame(const Pick& other) const {
    if (piece && other.piece) return piece->id() == other.piece->id();
    return award.awardType == other.award.awardType && award.awardId == other.award.awardId;
}

void Pick::showIn(qyItem& icon, bool counted) const {
    if (piece) return icon.refreshEquip(*piece);
    icon.refreshAward(award, {.name = false, .count = counted && award.isFragment()});
}

// Each maximum is taken by itself, so the result may fit no single pick: one with 5 stars and
// another refined to 3 give 5 and 3 together.
Value bestOf(const Picks& picks) {
    int quality = 0, stars = 0, refined = 0, pairs = 0;
    for (const Pick& pick : picks) {
        quality = std::max(quality, pick.award.colour());
        // Fragments and gems count towards the quality alone.
        if (!pick.piece) continue;
        stars = std::max(stars, pick.piece->Star);
        refined = std::max(refined, pick.piece->CLevel);
        pairs = std::max(pairs, qyBagEquipHandler::isAddition(pick.piece->GemList));
    }
    Value best = Value::record({{"quality", quality}, {"stars", stars}, {"pairs", pairs}});
    // Players have agreed for good before refining was named, and go on to melt what has none.
    if (refined > 0) best.set("refined", refined);
    return best;
}

// Each matching pick counts as one gem, whatever its award's count: 6 in the bag and 2 among the
// picks leave 4.
int gemsLeft(int templateId, const Picks& picks) {
    const auto taken =
        std::ranges::count(picks, templateId, [](const Pick& pick) { return pick.award.awardId; });
    return g_Self->kBagItemHandler->getItemCountByTemplateId(templateId) - static_cast<int>(taken);
}
