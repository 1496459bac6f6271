/*
 * Keeps the line-up in one array, cells first and supporters after them, and derives the
 * formation's tech from the cells that are filled. Edits end in matchShape, so techId follows
 * them, while restoreSaved takes techId from the server's record instead. save sends both out;
 * updateServerFormation stores the server's record in g_GameData and loads the slots from it
 * again. The rest answers questions about free places, supporters and bonuses. Slots count from 1,
 * the array from 0.
 */
#include "gamecore/player/formation/qyFormation.h"

#include "base/event/qyGameEventMgr.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/util/qyUtil.h"
#include "gamecore/GameData.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "protocol/formation/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/tech/qyTechTable.h"

namespace {

constexpr std::array kPartners = {EParterAttrType::Attack, EParterAttrType::Defend, EParterAttrType::HP};

// A partner's value is its distance from the last cell: 1 gives slot 10. canPartner reckons back
// the same way, so the two must change together.
constexpr int slotOf(EParterAttrType partner) { return qyFormation::kCells + static_cast<int>(partner); }

}  // namespace

// --- Changing it ------------------------------------------------------------------------------------------

void qyFormation::removeHero(int heroId) {
    // Searches cells and supporters alike. The shape is matched anew even if the hero stood
    // nowhere, which can replace a techId taken from the server.
    std::ranges::replace(slots_, heroId, 0);
    matchShape();
}

void qyFormation::replace(int slot, int heroId) {
    // Checked before the hero is taken from its old place; otherwise a wrong slot would drop it
    // from the line-up.
    if (!isSlot(slot)) return;
    std::ranges::replace(slots_, heroId, 0);
    replaceSlots({{slot, heroId}});
}

// Doesn't clear the places where these heroes stood before: the caller does that first, as replace
// does, or names both slots, as exchange does. The shape is matched once, after the last write, so
// no half-made change is judged.
void qyFormation::replaceSlots(const std::map<int, int>& heroes) {
    for (const auto& [slot, heroId] : heroes) {
        if (isSlot(slot)) slots_[slot - 1] = heroId;
    }
    matchShape();
}

void qyFormation::exchange(int from, int to, int heroId) {
    // at(to) is read while the map is built, before either slot is written. With A in 2 and B in
    // 5, exchange(2, 5, A) leaves B in 2 and A in 5.
    if (isSlot(from) && isSlot(to)) replaceSlots({{from, at(to)}, {to, heroId}});
}

// The saved record in g_GameData stays, so restoreSaved can still bring the line-up back.
void qyFormation::reset() { *this = {}; }

void qyFormation::matchShape() {
    techId = 0;
    // Counts only owned heroes in the cells, so supporters don't help to complete a shape.
    if (getWorkingHeroCount() < kFighters) return;
    std::vector<int> taken;
    // Collected in rising order, and the comparison goes place by place: fighters in 1, 3, 5, 7
    // and 9 fit only a shape that lists exactly these cells in this order.
    for (int slot = 1; slot <= kCells; ++slot) {
        if (at(slot) > 0) taken.push_back(slot);
    }
    const auto found = std::ranges::find_if(
        FormationSlots, [&](const FormationShape& shape) { return std::ranges::equal(shape.slots, taken); });
    if (found != FormationSlots.end()) techId = found->techId;
}

void qyFormation::save() const {
    // Empty slots go along as 0, because a hero's place in the list is what tells its slot;
    // restoreSaved reads it back in the same order.
    Value layout = Value::list();
    for (const int hero : slots_) layout.push(hero);
    // Without a name the server may take the treasure away.
    ask::WS_Formation_Save_Req(techId, g_GameData.GodInfo.GodId, layout);
}

void qyFormation::updateServerFormation(const Value& formation, const Value& godInfo) {
    g_GameData.store("Formation", formation);
    // Without a GodId in the answer the known one stays, and save goes on sending it.
    if (godInfo.has("GodId")) g_GameData.GodInfo.GodId = godInfo["GodId"].integer();
    restoreSaved();
}

void qyFormation::restoreSaved() {
    const FormationInfo& saved = g_GameData.Formation;
    // The server's word on the shape counts, whatever stands in the cells.
    techId = saved.TechId;
    // Emptied first, so that a short layout leaves no old heroes behind: with 9 entries the slots
    // 10 to 12 end up empty. A longer layout is cut off at the last slot.
    slots_ = {};
    std::copy_n(saved.Layout.begin(), std::min(saved.Layout.size(), slots_.size()), slots_.begin());
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Formation);
}

// --- Asking it --------------------------------------------------------------------------------------------

std::vector<int> qyFormation::getWorkingHeroIds() const {
    std::vector<int> heroes;
    // Goes upwards, and getFirstHeroId relies on that when it takes the last one.
    for (int slot = 1; slot <= kCells; ++slot) {
        if (g_GameData.HeroList.find(at(slot))) heroes.push_back(at(slot));
    }
    return heroes;
}

// Compares ids without asking whether the player owns the hero. Pass a real id, as 0 matches an
// empty cell.
bool qyFormation::isWorking(int heroId) const {
    return std::find(slots_.begin(), slots_.begin() + kCells, heroId) != slots_.begin() + kCells;
}

bool qyFormation::isPartner(int heroId) const {
    return std::find(slots_.begin() + kCells, slots_.end(), heroId) != slots_.end();
}

int qyFormation::getFirstHeroId() const {
    const std::vector<int> heroes = getWorkingHeroIds();
    return heroes.empty() ? 0 : heroes.back();
}

int qyFormation::getEmptyPosIndex() const {
    // Starts at slot 2. With 2 and 3 filled and 4 empty, the find stops at index 3 and the result
    // is 4. A result of 1 doesn't mean that cell 1 is free.
    const auto found = std::find(slots_.begin() + 1, slots_.begin() + kCells, 0);
    return found == slots_.begin() + kCells ? 1 : static_cast<int>(found - slots_.begin()) + 1;
}

int qyFormation::getEmptyFormationPosIndex(int shapeTechId) const {
    const FormationShape* shape = findFormationShape(shapeTechId);
    if (!shape) return 1;
    const auto found =
        std::ranges::find_if(shape->slots, [this](int slot) { return slot > 1 && at(slot) == 0; });
    return found == shape->slots.end() ? 1 : *found;
}

double qyFormation::getCombatPower() const { return g_Self->getFightValue(); }

// --- The supporters ---------------------------------------------------------------------------------------

bool qyFormation::canPartner(int slot) {
    // The range check comes first, so only the values 1 to 3 reach the cast.
    return slot > kCells && slot <= kSlots &&
           g_Self->kTechHandler->parterEnableByPos(static_cast<EParterAttrType>(slot - kCells));
}

int qyFormation::getEmptyParterCount() const {
    // Locked supporters don't count: with attack and defence open and only attack filled, the
    // result is 1.
    return static_cast<int>(std::ranges::count_if(kPartners, [this](EParterAttrType partner) {
        return canPartner(slotOf(partner)) && at(slotOf(partner)) == 0;
    }));
}

std::string qyFormation::getPartPropertyAdd(EParterAttrType position) const {
    // Each base lies one below its three texts: kind 1 uses 10964, 10967 or 10970. The groups
    // adjoin, so a fourth kind would run into the next one.
    constexpr int kLocked = 10963;
    constexpr int kEmpty = 10966;
    constexpr int kBonus = 10969;
    const int kind = static_cast<int>(position);
    if (!canPartner(slotOf(position))) return getStringTable(kLocked + kind);
    const HeroEntry* hero = g_GameData.HeroList.find(at(slotOf(position)));
    if (!hero) return getStringTable(kEmpty + kind);

    const auto* record = g_HeroTable.getRecord(hero->id());
    const auto* tech = g_TechTable.getParterTechRecord(position);
    if (!record || !tech) return "";
    const int level = g_Self->kTechHandler->getParterTechLevelByPos(position);
    // A hero's FV of 1234 with a bonus of 0.05 gives 61.7, which is shown as 61.
    const double bonus = qyUtil::wholeDown(hero->HeroBaseInfo.FV * tech->bonuses[0].at(level));
    return fmt::format("{}{}  ({})", getStringTable(kBonus + kind), numberText(bonus), record->name.text);
}

// --- Bonuses ----------------------------------------------------------------------------------------------

int qyFormation::getCountryPropertyAdd() const {
    return getCountryPropertyCombat({slots_.begin(), slots_.begin() + kCells});
}

int qyFormation::getCountryPropertyCombat(const std::vector<int>& heroIds) {
    std::map<ECountryType, int> counts;
    for (const int id : heroIds) {
        // Ids without a record in the hero table are left out of the count.
        if (const auto* hero = g_HeroTable.getRecord(id)) ++counts[hero->country];
    }
    std::vector<int> most;
    for (const auto& [country, count] : counts) most.push_back(count);
    std::ranges::sort(most, std::greater());
    // Fills up with 0 when fewer than two countries are present, so both numbers below can be
    // read.
    most.resize(2);
    // Three and two of a country give 2, three with any other rest 1, four give 3, five give 4,
    // and anything else 0.
    if (most[0] == 3) return most[1] == 2 ? 2 : 1;
    return most[0] == 4 || most[0] == 5 ? most[0] - 1 : 0;
}

std::optional<FormationDesc> getFormationDesc(int techId, int level) {
    constexpr int kBonus = 10991;
    constexpr int kNoBonus = 10994;
    const auto* tech = g_TechTable.getRecord(techId);
    if (!tech) return {};
    const auto text = [level](const qyTechRecord::Bonus& bonus, const std::string& otherwise) {
        // attrType 0 stands for no bonus: the first bonus then gets a text that says so, the
        // second stays empty.
        return bonus.attrType == 0 ? otherwise
                                   : formatText(kBonus, bonus.at(level),
                                                getItemPropStr(static_cast<EAttrType>(bonus.attrType)));
    };
    return FormationDesc{tech->name, text(tech->bonuses[0], getStringTable(kNoBonus)),
                         text(tech->bonuses[1], "")};
}
