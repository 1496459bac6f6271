/*
 * Lists the soul columns, with a reader of its own for the price, and gives a soul's bonuses by
 * position and the souls of a quality.
 */
#include "gamecore/table/qyHeroSoulTable.h"

Columns<qyHeroSoulRecord> qyHeroSoulTable::columns() const {
    using R = qyHeroSoulRecord;
    // Stands in the column list at the price's place. For [7, 8, 9] the first element is no list,
    // so the whole is read; for [[7, 8, 9]] the inner list is.
    const auto price = [](std::string_view cell, R& into) {
        Value written;
        const bool sensible = readCell(cell, written);
        // A price is one triple, bare or in a list of its own.
        into.price = readAward(written[0].isList() ? written[0] : written);
        return sensible;
    };
    return {&R::id,
            &R::quality,
            &R::qualityDesc,
            &R::grade,
            &R::gradeDesc,
            &R::openLevel,
            price,
            &R::addAttack,
            &R::addMagic,
            &R::addAttackDefense,
            &R::addMagicDefense,
            &R::addBlood};
}

// Positions 1 to 4 follow the array's order; any other number, 0 included, gives addBlood.
double qyHeroSoulRecord::getAddition(int position) const {
    const std::array additions = {addAttack, addMagic, addAttackDefense, addMagicDefense};
    const bool named = position >= 1 && position <= static_cast<int>(additions.size());
    return named ? additions[static_cast<std::size_t>(position - 1)] : addBlood;
}

std::vector<const qyHeroSoulRecord*> qyHeroSoulTable::getQuality(int quality) const {
    std::vector<const qyHeroSoulRecord*> souls;
    for (const auto& soul : records()) {
        if (soul.quality == quality) souls.push_back(&soul);
    }
    return souls;
}
