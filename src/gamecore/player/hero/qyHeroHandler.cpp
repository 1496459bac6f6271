/*
 * Answers questions about the heroes in g_GameData.HeroList, which updateHeroList replaces as a
 * whole before it tells the listeners. The lists are made by find, which filters, and mostly by
 * sorted, which orders by a tuple; the questions about the collection go through count and
 * anyEquip. Lists hold pointers to the entries, not copies. The comments about a hero are kept
 * apart from this, in heroCommentList, and are changed in place.
 */
#include "gamecore/player/hero/qyHeroHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "base/text/qyLanguage.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "platform/Log.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroQualityTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr int kFullStar = 8;

// The pointers lead into g_GameData.HeroList, so a result shouldn't be kept beyond the next change
// of that list.
template <class Matches>
qyHeroHandler::List find(Matches matches) {
    qyHeroHandler::List found;
    for (const HeroEntry& hero : g_GameData.HeroList) {
        if (matches(hero)) found.push_back(&hero);
    }
    return found;
}

/// The highest first.
template <class Key>
qyHeroHandler::List sorted(qyHeroHandler::List heroes, Key key) {
    // Being stable, the sort leaves heroes with equal keys in the order they came in. Keys are
    // tuples, so a later member matters only where all earlier ones are equal.
    std::ranges::stable_sort(heroes, std::greater(), [&](const HeroEntry* hero) { return key(*hero); });
    return heroes;
}

template <class Matches>
int count(Matches matches) {
    return static_cast<int>(std::ranges::count_if(g_GameData.HeroList, matches));
}

// Pieces in the bag and pieces worn both count. The projection to Equip lets one condition serve
// for the two.
template <class Matches>
bool anyEquip(Matches matches) {
    return std::ranges::any_of(g_GameData.BagEquipList, matches) ||
           std::ranges::any_of(g_GameData.HeroList, [&](const HeroEntry& hero) {
               return std::ranges::any_of(hero.EquipList, matches, &HeroEntry::Worn::Equip);
           });
}

bool serves(const HeroEntry& hero) { return hero.PartnerInfo.MasterTid != 0; }

// Each awakening level weighs as much as a step of rarity: a rarity value of 4 with AwakeLevel 1
// ranks level with an unawakened 5, and then the fight value decides.
auto byRarity(const HeroEntry& hero) {
    const HeroEntry::Base& base = hero.HeroBaseInfo;
    return std::tuple(g_HeroTable.getHeroRarity(base.TemplateId) + base.AwakeLevel, base.FV, base.Level);
}

}  // namespace

// The list is stored before the event goes out, so listeners already read the new heroes. A value
// that isn't a table sends no event either.
void qyHeroHandler::updateHeroList(const Value& heroes) {
    if (!heroes.isTable()) return;
    g_GameData.store("HeroList", heroes);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Hero);
}

// --- One hero ---------------------------------------------------------------------------------------------

const HeroEntry* qyHeroHandler::getHeroByTemplateId(int templateId) const {
    return g_GameData.HeroList.find(templateId);
}

int qyHeroHandler::getHeroLevel(int templateId) const {
    const HeroEntry* hero = getHeroByTemplateId(templateId);
    return hero ? hero->HeroBaseInfo.Level : 1;
}

int qyHeroHandler::getHeroAvatarId(int templateId) const {
    const HeroEntry* hero = getHeroByTemplateId(templateId);
    return hero ? hero->HeroBaseInfo.AvatarId : 1;
}

const HeroEntry::Worn* qyHeroHandler::getHeroEquipByPos(int templateId, EEquipType slot) const {
    const HeroEntry* hero = getHeroByTemplateId(templateId);
    return hero ? hero->wornAt(slot) : nullptr;
}

// In ascending order of slot, and empty for a hero that isn't owned. The pointers lead into the
// hero's own EquipList.
std::vector<const HeroEntry::Worn*> qyHeroHandler::getHeroEquips(int templateId) const {
    std::vector<const HeroEntry::Worn*> equips;
    if (const HeroEntry* hero = getHeroByTemplateId(templateId)) {
        for (const HeroEntry::Worn& worn : hero->EquipList) equips.push_back(&worn);
    }
    std::ranges::stable_sort(equips, {}, &HeroEntry::Worn::EEquipType);
    return equips;
}

// Slots that come before Mount in the enum are left out, even if their piece is among suitItems.
// Each worn piece counts once, however often its id occurs there.
int qyHeroHandler::getEmboitement(int templateId, const std::vector<const qyItemRecord*>& suitItems) const {
    const HeroEntry* hero = getHeroByTemplateId(templateId);
    if (!hero) return 0;
    return static_cast<int>(std::ranges::count_if(hero->EquipList, [&](const HeroEntry::Worn& worn) {
        return worn.EEquipType >= EEquipType::Mount &&
               std::ranges::count(suitItems, worn.Equip.TemplateId, &qyItemRecord::id);
    }));
}

bool qyHeroHandler::isEntourage(int templateId) const {
    const HeroEntry* hero = getHeroByTemplateId(templateId);
    return hero && serves(*hero);
}

// Star and quality come as arguments, so that a caller can ask about a stage the hero hasn't
// reached. From the hero itself only the template and the awakening are used. Without a record the
// growth is empty and a warning is logged.
HeroGrowth getHeroGrow(const HeroEntry::Base& hero, int star, int quality) {
    const auto* record = g_HeroTable.getRecord(hero.TemplateId);
    if (record) return heroGrowth(*record, quality, star, hero.isAwake());
    platform::logWarning("getHeroGrow hero template id: {}", hero.TemplateId);
    return {};
}

// A hero without a record has an empty name, which still gets the awakened prefix and the plus. A
// plus of 0 is left out.
std::string getHeroName(const HeroEntry::Base& hero) {
    constexpr int kAwakened = 10347;
    const auto* record = g_HeroTable.getRecord(hero.TemplateId);
    std::string name = record ? record->name.text : "";
    if (hero.isAwake()) name.insert(0, getStringTable(kAwakened));
    const int plus = g_HeroQualityTable.exchangeHeroQuality(hero.Quality).plus;
    return plus ? fmt::format("{}+{}", name, plus) : name;
}

// --- Lists ------------------------------------------------------------------------------------------------

qyHeroHandler::List qyHeroHandler::getWorkHeros() const {
    const qyFormation& formation = *g_Self->kFormation;
    // The key starts with "not a partner", and true sorts before false here. So fighters come
    // before partners, even before a partner with a higher fight value.
    return sorted(find([&](const HeroEntry& hero) { return formation.isInFormation(hero.id()); }),
                  [&](const HeroEntry& hero) {
                      return std::tuple(!formation.isPartner(hero.id()), hero.HeroBaseInfo.FV,
                                        hero.HeroBaseInfo.Level);
                  });
}

qyHeroHandler::List qyHeroHandler::getEntourageHeros() const { return sorted(find(serves), byRarity); }

qyHeroHandler::List qyHeroHandler::getNoUseHeros() const {
    const qyFormation& formation = *g_Self->kFormation;
    return sorted(
        find([&](const HeroEntry& hero) { return !serves(hero) && !formation.isInFormation(hero.id()); }),
        byRarity);
}

// Unlike byRarity, this puts the fight value first and leaves rarity out; quality and level only
// settle ties.
qyHeroHandler::List qyHeroHandler::getSortedHeros() const {
    return sorted(find([](const HeroEntry& hero) { return !serves(hero); }), [](const HeroEntry& hero) {
        const HeroEntry::Base& base = hero.HeroBaseInfo;
        return std::tuple(base.FV, base.Quality, base.Level);
    });
}

// These stay in the order of HeroList. The tab for all takes in heroes without a record too, while
// the type tabs drop them because their type is unknown. A tab that isn't in the map gives an
// empty list.
qyHeroHandler::List qyHeroHandler::getHeroByTabType(EHeroTab tab) const {
    if (tab == EHeroTab::All) return find([](const HeroEntry&) { return true; });
    static const std::map<EHeroTab, EHeroType> types = {{EHeroTab::Force, EHeroType::Force},
                                                        {EHeroTab::Intelligence, EHeroType::Intelligence},
                                                        {EHeroTab::Tili, EHeroType::Tili}};
    const auto type = types.find(tab);
    if (type == types.end()) return {};
    return find([&](const HeroEntry& hero) {
        const auto* record = g_HeroTable.getRecord(hero.id());
        return record && record->heroType == type->second;
    });
}

// --- The collection ---------------------------------------------------------------------------------------

int qyHeroHandler::getHeroCount() const { return static_cast<int>(g_GameData.HeroList.size()); }

// Only heroes that the table marks for the hero book count, so the sum over the countries can be
// less than getHeroCount.
int qyHeroHandler::getHasCountryNum(ECountryType country) const {
    return count([country](const HeroEntry& hero) {
        const auto* record = g_HeroTable.getRecord(hero.id());
        return record && record->country == country && record->heroBookShow == 1;
    });
}

// Gives the number of such heroes, not a yes or no.
int qyHeroHandler::hasHeroCountFullStar() const {
    return count([](const HeroEntry& hero) { return hero.HeroBaseInfo.Star >= kFullStar; });
}

// Looks at the level in WashInfo, not at the hero's own level. As in the questions below, a count
// above zero turns into true.
bool qyHeroHandler::hasHeroToLevel(int trainingStage) const {
    return count([=](const HeroEntry& hero) { return hero.WashInfo.Level >= trainingStage; });
}
bool qyHeroHandler::hasHeroToStar(int star) const {
    return count([=](const HeroEntry& hero) { return hero.HeroBaseInfo.Star >= star; });
}
bool qyHeroHandler::hasHeroAwake() const {
    return count([](const HeroEntry& hero) { return hero.HeroBaseInfo.isAwake(); });
}
// Quality is split into a colour and a plus, and only the colour is compared; a higher plus within
// a lower colour doesn't help.
bool qyHeroHandler::hasHeroQuality(int colour) const {
    return count([=](const HeroEntry& hero) {
        return g_HeroQualityTable.exchangeHeroQuality(hero.HeroBaseInfo.Quality).colour >= colour;
    });
}

bool qyHeroHandler::hasEquipToLevel(int level) const {
    return anyEquip([=](const EquipEntry& equip) { return equip.Level >= level; });
}
bool qyHeroHandler::hasEquipToCLevel(int refineLevel) const {
    return anyEquip([=](const EquipEntry& equip) { return equip.CLevel >= refineLevel; });
}
bool qyHeroHandler::hasEquipToStar(int star) const {
    return anyEquip([=](const EquipEntry& equip) { return equip.Star >= star; });
}
bool qyHeroHandler::hasEquipToAttr() const { return anyEquip(qyBagEquipHandler::isEquipGemShapeSame); }

// Keeps the order of the given fashions, and any repeats among them.
std::vector<int> qyHeroHandler::getExitFasionList(const std::vector<int>& fashions) const {
    std::vector<int> owned;
    std::ranges::copy_if(fashions, std::back_inserter(owned), [](int fashion) {
        return count(
            [=](const HeroEntry& hero) { return std::ranges::count(hero.FashionList, fashion) > 0; });
    });
    return owned;
}

// At 50 comments the last one is dropped first, so the list doesn't grow past that. The new one
// goes to index 3, or to the end of a shorter list: with 2 comments it lands at index 2.
void qyHeroHandler::addHeroCommentToList(const Value& comment) {
    constexpr std::size_t kBest = 3;
    constexpr std::size_t kMost = 50;
    // The server's empty list may come as an empty record.
    if (!heroCommentList.isTable()) return;
    Value::List& comments = heroCommentList.changeItems();
    if (comments.size() >= kMost) comments.pop_back();
    comments.insert(comments.begin() + static_cast<std::ptrdiff_t>(std::min(kBest, comments.size())),
                    comment);
}

// A comment that is already in the wanted state is passed over, so repeating a call can't shift
// the count again. With hasThumb 0 and ThumbCnt 7, giving makes them 1 and 8; giving once more
// returns false and leaves 8.
bool qyHeroHandler::setCommentThumb(const ToldId& uuid, bool given) {
    if (!heroCommentList.isList()) return false;
    for (Value& comment : heroCommentList.changeItems()) {
        if (comment["UUID"] != uuid || (comment["hasThumb"].integer() == 1) == given) continue;
        comment.set("hasThumb", given ? 1 : 0);
        comment.set("ThumbCnt", comment["ThumbCnt"].integer() + (given ? 1 : -1));
        return true;
    }
    return false;
}
