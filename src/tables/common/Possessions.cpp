/*
 * Compares what players are given with what is asked of them. Checks elsewhere fill two sets
 * through noteGiven() and noteAsked(). checkPossessions() adds the operators' activities and the
 * currencies, then reports what is asked for without a way to it and items given without a use.
 * The sets are never emptied and know nothing of amounts, so the comparison holds only once all
 * notes are in.
 */
#include "tables/common/Possessions.h"

#include <set>

#include "base/data/Json.h"
#include "platform/Files.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/Currency.h"
#include "tables/common/Rows.h"

namespace {

using Thing = std::pair<ECommonAwardType, int>;
std::set<Thing> given, asked;

/// Money has no id, and fragments are as good as what they make.
Thing thingOf(const Award& award) {
    if (award.isHero()) return {ECommonAwardType::Hero, award.awardId};
    if (award.isItem()) return {ECommonAwardType::Item, award.awardId};
    // Money may be written with id 0 or -1; both must become the same entry, or gold given as -1
    // wouldn't answer gold asked as 0.
    return {award.awardType, 0};
}

bool isShortAward(const Value& list) {
    // Three numbers may also be three ids, so the list counts as an award only if its kind and id
    // exist.
    return list.size() == 3 && std::ranges::all_of(list.items(), &Value::isNumber) &&
           faultOf(readAward(list)).empty();
}

/// The local server's files write awards short. Under these names stands what an exchange takes.
void noteIn(const Value& written, bool isPrice) {
    // Must come before the lines below, which would take each number of a short price for an item
    // id.
    if (written.isList() && isShortAward(written))
        return isPrice ? noteAsked(readAward(written)) : noteGiven(readAward(written));
    // A bare number counts only under a price name: `"TemplateId": 500` asks for item 500, and the
    // amount doesn't matter.
    if (written.isNumber() && isPrice) return noteAsked({ECommonAwardType::Item, written.integer(), 1});
    for (const Value& item : written.items()) noteIn(item, isPrice);
    // Lists pass `isPrice` on, but each member of a record is judged by its own name, so a record
    // within a price starts anew.
    for (const auto& [name, member] : written.members())
        noteIn(member, name == "TemplateId" || name == "TemplateList");
}

void noteOperatorsActivities() {
    noteIn(readJson(platform::readFile("config/localserver/activities.json").value_or("")).value_or(Value()),
           false);
}

bool canBeHad(const Thing& thing) {
    const Currency* money = findCurrency(thing.first);
    // Id 0 marks money, which has no entry among item sources.
    return given.contains(thing) || (money && money->sale) || (thing.second != 0 && hasSource(thing.second));
}

/// Materials that serve by their kind alone; all others must be asked for somewhere.
bool servesByKind(const qyItemRecord& item) {
    constexpr int kUniversalFragments = 24, kHeadBorder = 38;
    using enum EMaterialType;
    for (const auto kind :
         {HeroSkillBook, HeroExpPill, HeroXilian, HeroTupo, HeroReset, Sweep, EquipCuilian, GemOpenHole,
          Magnifier, UpStarStone, GiftCard, ScratchTicket, GodLevel, GodSkill, GodStar, Artifact})
        if (item.isMaterial(kind)) return true;
    return item.subType == kUniversalFragments || item.subType == kHeadBorder;
}

bool isGoodForSomething(const qyItemRecord& item) {
    // Must stand first, as the next line passes whatever isn't a material.
    if (item.type == EItemType::Fashion) return false;  // nobody can wear them
    if (item.type != EItemType::Material || servesByKind(item)) return true;
    // A price alone isn't enough: the item table must also allow the sale.
    return asked.contains({ECommonAwardType::Item, item.id}) ||
           (item.sellPrice > 0 && g_ItemTable.isItemCanSell(item.id));
}

}  // namespace

void noteGiven(const Award& award) { given.insert(thingOf(award)); }
void noteAsked(const Award& price) { asked.insert(thingOf(price)); }

std::vector<std::string> checkPossessions() {
    noteOperatorsActivities();
    // All money pays for something, but for one kind that no window names. Horns are sold in their own.
    for (const Currency& money : currencies()) {
        const bool isNamed = !money.wealth.empty() && money.name != 0 && money.type != ECommonAwardType::Bgz;
        if (isNamed && money.type != ECommonAwardType::Horn) noteAsked({money.type, 0, 1});
    }
    std::vector<std::string> faults;
    for (const Thing& thing : asked) {
        const Award award{thing.first, thing.second, 1};
        if (!canBeHad(thing))
            faults.push_back(fmt::format("no way to {} ({}, {})", award.name(), static_cast<int>(thing.first),
                                         thing.second));
    }
    for (const auto& [type, id] : given) {
        // Only items are judged by their use. Heroes, money and ids without a record are passed
        // over.
        const qyItemRecord* item = type == ECommonAwardType::Item ? g_ItemTable.getRecord(id) : nullptr;
        if (item && !isGoodForSomething(*item))
            faults.push_back(fmt::format("{} ({}) is given and good for nothing", item->name.text, id));
    }
    return faults;
}
