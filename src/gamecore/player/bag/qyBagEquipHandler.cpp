/*
 * Lists the player's equipment by tab or by slot and hero type, writes out its attributes, and
 * tells which pieces can be improved now. The pieces lie in the shared game data, in the bag or
 * worn by heroes, while the item tables decide their slot and base values. Lists hold pointers
 * into that data, so they must not outlive a change of it. The checks for a whole tab run the
 * check for one piece over the bag's list, which leaves out what heroes wear.
 */
#include "gamecore/player/bag/qyBagEquipHandler.h"

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "platform/Log.h"
#include "tables/bag/EquipAttributes.h"
#include "tables/bag/qyEquipHoleTable.h"
#include "tables/bag/qyEquipQualityUpgradeTable.h"
#include "tables/bag/qyEquipUpStarTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyFvAttrTable.h"

namespace {

// The holes form a ring in isAddition, so this is also the highest number of matching pairs.
constexpr int kHoles = 5;

// Takes null as well, so a failed table lookup can be passed straight in.
bool isEquip(const qyItemRecord* record) { return record && record->type == EItemType::Equip; }

/// The bag's pieces that match, by quality and level from the highest down.
template <class Matches>
qyBagEquipHandler::List bestFirst(Matches matches) {
    qyBagEquipHandler::List found;
    for (const EquipEntry& equip : g_GameData.BagEquipList) {
        const auto* record = g_ItemTable.getRecord(equip.TemplateId);
        // Pieces without a record, or of another item type, are dropped before the caller's test
        // sees them.
        if (isEquip(record) && matches(*record)) found.push_back(&equip);
    }
    // The pair compares quality first and level second: quality 4 at level 10 comes before quality
    // 3 at level 40. Equal pieces keep the bag's order.
    std::ranges::stable_sort(found, std::greater(),
                             [](const EquipEntry* equip) { return std::pair(equip->Quality, equip->Level); });
    return found;
}

bool fits(const qyItemRecord& record, EEquipType slot, EHeroType heroType) {
    // The count serves as a yes or no, so a record with an empty hero type list fits nobody.
    return record.isEquip(slot) && std::ranges::count(record.heroTypeList, heroType);
}

}  // namespace

// --- Lists ------------------------------------------------------------------------------------------------

std::vector<qyBagEquipHandler::Row> qyBagEquipHandler::getEquipList(EEquipTab tab) const {
    // Fragments that can be composed come first, then whole pieces, then the remaining fragments.
    // Both passes use the same test, so each fragment lands in exactly one of them.
    const auto frags = g_Self->kEquipFragHandler->getFragListByType(tab);
    const auto composes = [](const FragEntry* frag) {
        // A fragment with a count of 0 goes to the end, whatever isEnough says.
        return frag->Count > 0 && qyEquipFragHandler::isEnough(*frag);
    };
    std::vector<Row> rows;
    const auto addFrags = [&](bool composing) {
        for (const FragEntry* frag : frags) {
            // A row holds either a piece or a fragment, and the other pointer is null, so readers
            // must check which one is set.
            if (composes(frag) == composing) rows.push_back({nullptr, frag});
        }
    };
    addFrags(true);
    for (const EquipEntry* equip : getEquipFromHeroBagBySubType(tab)) rows.push_back({equip, nullptr});
    addFrags(false);
    return rows;
}

// Reads subType as an equipment slot, which makes sense only for equipment records; bestFirst has
// filtered out the others by then.
bool qyBagEquipHandler::isThisType(const qyItemRecord& record, EEquipTab tab) {
    const auto slot = static_cast<EEquipType>(record.subType);
    switch (tab) {
        case EEquipTab::All:
            return true;
        case EEquipTab::Wuqi:
            return slot == EEquipType::Weapon;
        case EEquipTab::Mapi:
            return slot == EEquipType::Armor;
        case EEquipTab::Taozhuang:
            // This tab takes every slot that is neither weapon nor armor.
            return slot != EEquipType::Weapon && slot != EEquipType::Armor;
        case EEquipTab::Suipian:
            // No whole piece belongs to the fragment tab, so getEquipList shows only fragments
            // there.
            return false;
    }
    return false;
}

qyBagEquipHandler::List qyBagEquipHandler::getEquipFromHeroBagBySubType(EEquipTab tab) const {
    return bestFirst([tab](const qyItemRecord& record) { return isThisType(record, tab); });
}

qyBagEquipHandler::List qyBagEquipHandler::getBagEquipByPos(EEquipType slot, EHeroType heroType) const {
    return bestFirst([&](const qyItemRecord& record) { return fits(record, slot, heroType); });
}

std::optional<EItemQuality> qyBagEquipHandler::getBestQuality(EEquipType slot, EHeroType heroType) const {
    std::optional<EItemQuality> best;
    for (const EquipEntry& equip : g_GameData.BagEquipList) {
        const auto* record = g_ItemTable.getRecord(equip.TemplateId);
        // An empty optional compares lower than any value, so the first fitting piece is always
        // taken and nothing fitting leaves the result empty.
        if (record && fits(*record, slot, heroType)) best = std::max(best, std::optional(equip.Quality));
    }
    return best;
}

// Searches the bag first and then what each hero wears. The pointer leads into one of those shared
// lists; null means that neither has the id.
const EquipEntry* qyBagEquipHandler::getItemFromHeroBagByItemId(const EquipEntry::Id& id) const {
    if (const EquipEntry* equip = g_GameData.BagEquipList.find(id)) return equip;
    for (const HeroEntry& hero : g_GameData.HeroList) {
        for (const HeroEntry::Worn& worn : hero.EquipList) {
            if (worn.Equip.id() == id) return &worn.Equip;
        }
    }
    return nullptr;
}

// Not quite all: only pieces of at least Purple quality and level 40 are taken, so a Purple one at
// level 39 is left out. A hero id of 0 marks a piece in the bag.
std::vector<qyBagEquipHandler::Owned> qyBagEquipHandler::getAllEquip() const {
    std::vector<Owned> all;
    const auto add = [&all](int heroTid, const EquipEntry& equip) {
        if (equip.Quality >= EItemQuality::Purple && equip.Level >= 40) all.push_back({heroTid, &equip});
    };
    for (const EquipEntry& equip : g_GameData.BagEquipList) add(0, equip);
    for (const HeroEntry& hero : g_GameData.HeroList) {
        for (const HeroEntry::Worn& worn : hero.EquipList) add(hero.id(), worn.Equip);
    }
    return all;
}

// Searches the list of getAllEquip, so a piece below its limits of quality and level is never
// reported, even if the fate table names it.
bool qyBagEquipHandler::isFateEquipByEquipId(const EquipEntry::Id& id) const {
    return std::ranges::any_of(getAllEquip(), [&](const Owned& owned) {
        return owned.Equip->id() == id && g_FateTable.isFateEquip(owned.Equip->TemplateId);
    });
}

// --- Attributes -------------------------------------------------------------------------------------------

double qyBagEquipHandler::getFvBagEquip(int templateId) {
    const auto* item = g_ItemTable.getRecord(templateId);
    if (!item) return 0;
    // A gem's worth stands ready in its record; a piece of equipment is added up from its
    // attributes below, and other items are worth 0.
    if (item->type == EItemType::Gem) return item->fv;
    if (!isEquip(item)) return 0;
    double fightValue = 0;
    const auto count = [&](const AttributeBonus& bonus, double value) {
        const auto* weight = g_FvAttrTable.getRecord(bonus.AttrType);
        // A fixed bonus of 200 with a weight of 0.5 adds 100. Percent bonuses and attributes
        // without a weight add nothing.
        if (weight && bonus.AttrAdditionType == EAttrAdditionType::Fixed) fightValue += weight->value * value;
    };
    // As a new piece has it.
    for (const AttributeBonus& bonus : item->mainAttrList)
        count(bonus, equipMainAttribute(*item, bonus, {.quality = item->quality}));
    for (const AttributeBonus& bonus : item->subAttrList) count(bonus, equipSubAttribute(bonus, 0));
    return fightValue;
}

std::vector<std::string> qyBagEquipHandler::getBagEquipMainList(const EquipEntry& equip) {
    constexpr int kGemSetBonus = 11007;
    const auto line = [](const AttributeValue& attribute) {
        return fmt::format("{}: {}{}", getItemPropStr(attribute.type),
                           numberText(qyUtil::wholeUp(attribute.value)),
                           attribute.addition == EAttrAdditionType::Fixed ? "" : "%");
    };
    const double addition = equip.AttrInfo.Addition;
    std::vector<std::string> lines;
    for (const AttributeValue& attribute : equip.AttrInfo.MAttr) {
        lines.push_back(line(attribute));
        // Only main attributes get this suffix. The addition is a fraction, and rounding is needed
        // because 0.29 * 100 comes out just below 29 in floating point.
        if (addition != 0) lines.back() += formatText(kGemSetBonus, std::round(addition * 100));
    }
    for (const AttributeValue& attribute : equip.AttrInfo.SAttr) lines.push_back(line(attribute));
    return lines;
}

// Works the main attributes out from the tables, whereas getBagEquipMainList prints those the
// server sent. An unknown item gives an empty text, and a star without a row adds nothing.
std::string qyBagEquipHandler::getBagEquipMain(const EquipEntry& equip) {
    const auto* item = g_ItemTable.getRecord(equip.TemplateId);
    if (!item) return "";
    const auto* star = g_EquipUpStarTable.getRecord(equip.Star);
    const double starRate = star ? star->addAttrRate : 0;
    const double addition = equip.AttrInfo.Addition;

    std::string text;
    for (const AttributeBonus& bonus : item->mainAttrList) {
        const auto shown = [&](double value) {
            const bool percent = bonus.AttrAdditionType == EAttrAdditionType::Percent;
            // Percent values are stored as fractions and must be scaled before they are made
            // whole: 0.05 shows as 5%.
            return numberText(qyUtil::wholeUp(percent ? value * 100 : value)) + (percent ? "%" : "");
        };
        // Level 1 has the bare base value. With a base of 100, a growth of 10 and level 5, raw is
        // 140, and a star rate of 0.5 makes it 210.
        const double raw = bonus.AttrValue + bonus.AttrValueGrow * (equip.Level - 1);
        text += fmt::format(" {}:{}", getItemPropStr(bonus.AttrType), shown(raw * (1 + starRate)));
        if (addition != 0)
            text += "+" + shown(addition * (bonus.AttrValue + bonus.AttrValueGrow * equip.Level));
    }
    return text;
}

namespace {

// Callers count extras from 1, so 1 is the first entry; 0 and numbers past the end give null. The
// pointer leads into the piece's own list.
const EquipEntry::Extra* extraAt(const std::vector<EquipEntry::Extra>& extras, int i) {
    return i >= 1 && i <= std::ssize(extras) ? &extras[i - 1] : nullptr;
}

std::string extraText(const EquipEntry::Extra* extra) {
    return extra ? fmt::format("{} +{}", getItemPropStr(extra->AttrType), numberText(extra->AttrValue)) : "";
}

}  // namespace

std::string getEquipExtraAttributeStrName(const EquipEntry& equip, int i) {
    const auto* extra = extraAt(equip.ExtraAttribute, i);
    return extra ? getItemPropStr(extra->AttrType) : "";
}
std::string getEquipExtraAttributeStr(const EquipEntry& equip, int i) {
    return extraText(extraAt(equip.ExtraAttribute, i));
}
std::string getEquipExtraAttributeTempStr(const EquipEntry& equip, int i) {
    return extraText(extraAt(equip.ExtraAttributeTemp, i));
}
// Where the other extra texts stay empty for a missing entry, this one gives the word for none.
std::string getEquipBackExtraAttributeStr(const EquipEntry& equip, int i) {
    const auto* extra = extraAt(equip.BackExtraAttribute, i);
    return extra ? extraText(extra) : getStringTable(texts::None);
}

// --- Gems -------------------------------------------------------------------------------------------------

bool qyBagEquipHandler::isEquipGemShapeSame(const EquipEntry& equip) {
    // Five matching pairs around the ring are possible only when all five holes have the same
    // shape.
    return isAddition(equip.GemList) == kHoles;
}

// Counts neighbouring holes of the same shape, whatever gems lie in them. Shapes A, A, B, B, A
// give 3: the first two, the middle two, and the last with the first.
int qyBagEquipHandler::isAddition(const std::vector<EquipEntry::Hole>& holes) {
    int pairs = 0;
    for (std::size_t hole = 0; hole < holes.size(); ++hole) {
        // Only the fifth hole wraps round to the first. With fewer holes the ring stays open and
        // the last one has no next: three alike give 2 pairs, not 3.
        const std::size_t next = hole + 1 == kHoles ? 0 : hole + 1;
        if (next < holes.size() && holes[next].GemShape == holes[hole].GemShape) ++pairs;
    }
    return pairs;
}

int qyBagEquipHandler::exChangeGem(EGemType level) {
    // Whole-number division gives two neighbouring levels the same result: values 3 and 4 both
    // yield 2. Anything outside the eight levels yields 5.
    return level >= EGemType::Level1 && level <= EGemType::Level8 ? (static_cast<int>(level) + 1) / 2 : 5;
}

// --- What can be done now ---------------------------------------------------------------------------------

bool qyBagEquipHandler::getEquipCanEnchant(const EquipEntry& equip) const {
    // True for either of two reasons: a better gem can be set into an open hole, or a further hole
    // can be opened. A locked function rules out both.
    if (qyFunHelper::isLockNoTip(EFuncType::GemSet)) return false;
    const auto& bag = *g_Self->kBagItemHandler;
    for (const EquipEntry::Hole& hole : equip.GemList) {
        const auto gems = bag.getGemsAtType(hole.GemShape);
        // Must come before front(), which is undefined on an empty list.
        if (gems.empty()) continue;
        const auto* inlaid = g_ItemTable.getRecord(hole.TemplateId);
        const auto* best = g_ItemTable.getRecord(gems.front()->TemplateId);
        // The front gem is taken as the best of its shape, so this relies on the order of
        // getGemsAtType. An empty hole takes any gem; a filled one needs a higher subType.
        if (hole.TemplateId == 0 || (inlaid && best->subType > inlaid->subType)) return true;
    }

    if (equip.Quality < EItemQuality::Blue) return false;
    const int tools = bag.getItemCount(EMaterialType::GemOpenHole);
    // Holes are numbered from 1 in the table: with two open, 3 to 5 are tried, and with five the
    // loop doesn't run. The piece's level and the number of opening tools must both suffice.
    for (int index = static_cast<int>(equip.GemList.size()) + 1; index <= kHoles; ++index) {
        const auto* hole = g_EquipHoleTable.getRecord(index);
        if (hole && hole->cost <= tools && hole->lvl <= equip.Level) return true;
    }
    return false;
}

bool qyBagEquipHandler::getEquipCanJueXing(const EquipEntry& equip) const {
    constexpr std::size_t kPrices = 3;
    if (equip.Quality >= EItemQuality::Black) return false;
    const auto* item = g_ItemTable.getRecord(equip.TemplateId);
    // The row depends on the upgrade id and the piece's present quality. An id of 0 means that the
    // item has no upgrade, and is treated like a missing row.
    const auto* upgrade = item && item->qualityUpgradeId != 0
                              ? g_EquipQualityUpgradeTable.getRecord(item->qualityUpgradeId, equip.Quality)
                              : nullptr;
    if (!upgrade) {
        platform::logDebug("qyEquipDetail_Compose:refresh invalidId: {}", equip.TemplateId);
        return false;
    }
    // Only the first three prices are looked at. The min is needed because first() must not ask
    // for more than the list holds.
    const auto prices = std::span(upgrade->item).first(std::min(kPrices, upgrade->item.size()));
    // With no prices listed, the fragments alone decide.
    return std::ranges::all_of(prices,
                               [](const Award& price) { return g_Self->kWealthHandler->canPay(price); }) &&
           g_Self->kEquipFragHandler->getEquipFragCount(equip.TemplateId) >= upgrade->frag;
}

bool qyBagEquipHandler::getEquipCanCuilian(const EquipEntry& equip) const {
    // CLevel must stay below the piece's level: at level 40 a CLevel of 39 can still rise, 40
    // can't. One EquipCuilian item is enough for a yes.
    if (equip.Quality < EItemQuality::Purple || equip.CLevel >= equip.Level) return false;
    return !qyFunHelper::isLockNoTip(EFuncType::Cuilian) &&
           g_Self->kBagItemHandler->getItemCount(EMaterialType::EquipCuilian) > 0;
}

// The fragment tab has no whole pieces, so it always gives no.
bool qyBagEquipHandler::getCanEnchant(EEquipTab tab) const {
    return std::ranges::any_of(getEquipFromHeroBagBySubType(tab),
                               [this](const EquipEntry* equip) { return getEquipCanEnchant(*equip); });
}

// Stops at the first piece that can be raised; until then, each piece below Black without an
// upgrade row writes a debug line.
bool qyBagEquipHandler::getCanJueXing(EEquipTab tab) const {
    return std::ranges::any_of(getEquipFromHeroBagBySubType(tab),
                               [this](const EquipEntry* equip) { return getEquipCanJueXing(*equip); });
}
