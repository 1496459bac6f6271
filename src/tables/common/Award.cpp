/*
 * Reads awards from the shapes in which they are written and tells how one is shown. All readers
 * end in readAward, which takes lists by position and anything else by field name. For display, an
 * award is a hero, an item or else a currency, and that choice decides which table is asked; an
 * unknown id gets a fallback instead of an error.
 */
#include "tables/common/Award.h"

#include "base/data/CsvTable.h"
#include "base/text/qyLanguage.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/Currency.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroQualityTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

/// The first member that is there.
const Value& anyOf(const Value& record, std::initializer_list<std::string_view> names) {
    // Names are tried in the order given, so an earlier one wins where a record has several. With
    // none present the first is looked up anyway.
    const auto* found = std::find_if(names.begin(), names.end(), [&](auto name) { return record.has(name); });
    return record[found == names.end() ? *names.begin() : *found];
}

/// Operators give thousands of millions of gold: what is too much is as much as can be.
int countIn(const Value& written) {
    constexpr double kMost = std::numeric_limits<int>::max();
    // The clamp must come before the cast, since converting a double outside int's range is
    // undefined: 3000000000 becomes 2147483647.
    return static_cast<int>(std::clamp(written.number(), -kMost, kMost));
}

}  // namespace

std::string Award::name() const {
    if (isHero()) {
        const auto* hero = g_HeroTable.getRecord(awardId);
        return hero ? hero->name.text : "";
    }
    if (isItem()) {
        const auto* item = g_ItemTable.getRecord(awardId);
        return item ? item->name.text : "";
    }
    const Currency* currency = findCurrency(awardType);
    // Materials of the money panel have a name but no award picture, so they get no name here.
    return currency && !currency->awardPicture.empty() ? getStringTable(currency->name) : "";
}

std::string Award::icon() const {
    if (isHero()) return qyIconHelper::getHeroIconPath(awardId);
    if (isItem()) return qyIconHelper::getItemIconPath(awardId);
    const Currency* currency = findCurrency(awardType);
    // An empty Currency has no picture, which makes awardIcon return the one for missing things.
    return (currency ? *currency : Currency{}).awardIcon();
}

int Award::colour() const {
    constexpr int kGolden = static_cast<int>(EItemQuality::Golden);
    if (quality > 0) return quality;
    if (isHero()) {
        const auto* hero = g_HeroTable.getRecord(awardId);
        return hero ? g_HeroQualityTable.exchangeHeroQuality(hero->quality).colour : kGolden;
    }
    const auto* item = isItem() ? g_ItemTable.getRecord(awardId) : nullptr;
    return item ? static_cast<int>(item->quality) : kGolden;
}

void Award::readFrom(const Value& written) { *this = readAward(written); }

Value Award::written() const {
    // Quality and bHave are left out, so an award read back from this has their defaults.
    return Value::record()
        .set("Type", static_cast<int>(awardType))
        .set("Id", awardId)
        .set("Count", awardCount);
}

Award readAward(const Value& written) {
    if (written.isList()) {
        return {static_cast<ECommonAwardType>(written[0].integer()), written[1].integer(),
                countIn(written[2])};
    }
    return {static_cast<ECommonAwardType>(anyOf(written, {"awardType", "Type", "type"}).integer()),
            anyOf(written, {"awardId", "Id", "id"}).integer(),
            countIn(anyOf(written, {"awardCount", "Count", "count", "awardNum"}))};
}

std::vector<Award> readAwards(const Value& written) {
    std::vector<Award> awards;
    for (const Value& award : written.items()) awards.push_back(readAward(award));
    return awards;
}

bool readCell(std::string_view cell, std::vector<Award>& into) {
    Value list;
    const bool sensible = readCell(cell, list);
    into = readAwards(list);
    // Awards with fewer than three fields are still kept in the result; they only turn the return
    // value false.
    return sensible &&
           std::ranges::all_of(list.items(), [](const Value& award) { return award.size() >= 3; });
}

bool readCell(std::string_view cell, Award& into) {
    Value written;
    const bool sensible = readCell(cell, written);
    // Tells [[1, 0, 5]] from [1, 0, 5]; of several nested awards only the first is taken.
    into = readAward(written[0].isList() ? written[0] : written);
    return sensible;
}
