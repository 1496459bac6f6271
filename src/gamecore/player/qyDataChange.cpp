/*
 * Applies the server's changes to the player's possessions and shows what was gained. Gains come
 * from comparing an answer with what is still held, so they are worked out before the answer is
 * applied. An answer can also be held back and applied later; update() and take() apply a held one
 * before their own. Gains to be shown wait in one queue, which rests during a battle and while a
 * hero is presented.
 */
#include "gamecore/player/qyDataChange.h"

#include "base/data/readIfTold.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/Announcer.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "platform/Log.h"
#include "protocol/records/DataChange.h"

namespace {

using enum ECommonAwardType;

// --- Changing the lists ---------------------------------------------------------------------------------

/// Whether anything was in the change or left by it.
template <class Entry>
bool change(OwnedList<Entry>& owned, const ListChange& change, std::string_view thing) {
    for (const Value& entry : change.New) {
        if (entry.isRecord()) owned.put(readAs<Entry>(entry));
    }
    for (const Value& entry : change.Update) {
        Entry changed = readAs<Entry>(entry);
        // An update for something that isn't owned is logged and dropped, not added.
        if (owned.find(changed.id())) {
            owned.put(std::move(changed));
        } else {
            platform::logWarning("can not find valid {}: {}", thing, changed.id());
        }
    }
    int removed = 0;
    for (const Value& id : change.Del) removed += owned.remove(Entry::idIn(id));
    // Entries that were refused count as well, so the event may go out without a change. Only
    // deletions that hit nothing leave the result false.
    return removed > 0 || !change.New.empty() || !change.Update.empty();
}

int templateIdOf(const Value& hero) {
    return readAs<HeroEntry::Base>(memberOf(hero, &HeroEntry::HeroBaseInfo)).TemplateId;
}

bool changeHeroes(const ListChange& changes) {
    for (const Value& hero : changes.New) {
        const int id = templateIdOf(hero);
        // This has to be asked before change() puts the heroes into the list, or none would look
        // new. A hero sent as new though already owned isn't marked.
        if (g_GameData.HeroList.find(id)) continue;
        g_Self->kHeroHandler->isNewHero.insert(id);
        g_Self->kDataChange->newHeroes.insert(id);
    }
    return change(g_GameData.HeroList, changes, "bagItem");
}

/// The groups of a change, in the order in which the windows hear of them.
struct Group {
    ListChange DataChange::* list;
    bool (*apply)(const ListChange& changes);
    GameEvent event;
};
const Group kGroups[] = {
    {&DataChange::BagItem,
     [](const ListChange& changes) { return change(g_GameData.BagItemList, changes, "bagItem"); },
     qyGameEvent::Event_Update_BagItem},
    {&DataChange::HeroFrag,
     [](const ListChange& changes) { return change(g_GameData.HeroFragList, changes, "bagItem"); },
     qyGameEvent::Event_Update_FragHero},
    {&DataChange::EquipFrag,
     [](const ListChange& changes) { return change(g_GameData.EquipFragList, changes, "bagItem"); },
     qyGameEvent::Event_Update_FragEquip},
    {&DataChange::BagEquip,
     [](const ListChange& changes) { return change(g_GameData.BagEquipList, changes, "bagEquip"); },
     qyGameEvent::Event_Update_BagEquip},
    {&DataChange::Hero, changeHeroes, qyGameEvent::Event_Update_Hero},
};

// --- Showing the gains ----------------------------------------------------------------------------------

bool rose(ECommonAwardType currency, const Wealth& wealth) {
    // A currency that isn't held yet doesn't count as risen; otherwise its first amount would be
    // shown as a gain.
    return g_GameData.Wealth.has(currency) && wealth[currency] > g_GameData.Wealth[currency];
}

/// What there is more of: pieces of equipment tell no count.
struct Thing {
    Value TemplateId;
    Value Count;
    int Quality = 0;

    int id() const { return TemplateId.integer(); }
};
BOOST_DESCRIBE_STRUCT(Thing, (), (TemplateId, Count, Quality))

class Gains {
public:
    void add(ECommonAwardType type, int id, double count, int quality = 0) {
        const auto isSame = [&](const Award& award) {
            return award.awardType == type && award.awardId == id && award.quality == quality;
        };
        // Losses end here too, as callers pass plain differences that may be below 0.
        if (count <= 0 || std::ranges::any_of(list, isSame)) return;
        constexpr double kMost = std::numeric_limits<int>::max();
        // Capped before the cast, because converting a double beyond the range of int is
        // undefined.
        list.push_back({type, id, static_cast<int>(std::min(count, kMost)), quality});
    }

    template <class Entry>
    void addRisen(ECommonAwardType type, const std::vector<Value>& updated, const OwnedList<Entry>& owned) {
        for (const Value& entry : updated) {
            const auto thing = readAs<Thing>(entry);
            const auto* before = owned.find(Entry::idIn(thing.TemplateId));
            // An update tells the new total: 5 told with 3 held is a gain of 2. Something not held
            // counts from 0.
            const double held = before ? before->Count : 0;
            add(type, thing.id(), thing.Count.integer() - held);
        }
    }
    void addNew(ECommonAwardType type, const std::vector<Value>& entries) {
        for (const Value& entry : entries) {
            const auto thing = readAs<Thing>(entry);
            add(type, thing.id(), thing.Count.integer(1), thing.Quality);
        }
    }
    /// Each piece of equipment is an entry of its own.
    void addPieces(const std::vector<Value>& pieces) {
        // Alike pieces are counted first, since add() ignores a second entry of the same type, id
        // and quality. Three pieces of id 12 and quality 2 thus become one award of 3.
        std::map<std::pair<int, int>, int> counts;
        for (const Value& piece : pieces) {
            const auto thing = readAs<Thing>(piece);
            ++counts[{thing.id(), thing.Quality}];
        }
        for (const auto& [kind, count] : counts) add(Item, kind.first, count, kind.second);
    }
    void addHeroes(const std::vector<Value>& heroes) {
        for (const Value& hero : heroes) {
            const int id = templateIdOf(hero);
            if (id > 0 && !g_GameData.HeroList.find(id)) add(Hero, id, 1);
        }
    }

    std::vector<Award> list;
};

/// What the player gains by a change that isn't applied yet. Of two alike the first one counts.
std::vector<Award> gainsOf(const Wealth& wealth, const DataChange& changes) {
    Gains gains;
    gains.addHeroes(changes.Hero.New);
    for (const Currency& currency : currencies()) {
        if (currency.type == Buckle || !rose(currency.type, wealth)) continue;
        // Both amounts are totals, and the held one is still the old one here.
        const double gain = wealth[currency.type] - g_GameData.Wealth[currency.type];
        // A single point of stamina has grown by itself.
        if (currency.type != Tili || gain > 1) gains.add(currency.type, -1, gain);
    }
    // Updates come before new entries, so if an item is in both, the gain from its update is the
    // one that stays.
    gains.addRisen(Item, changes.BagItem.Update, g_GameData.BagItemList);
    gains.addRisen(HeroFrag, changes.HeroFrag.Update, g_GameData.HeroFragList);
    gains.addRisen(EquipFrag, changes.EquipFrag.Update, g_GameData.EquipFragList);
    gains.addNew(Item, changes.BagItem.New);
    gains.addPieces(changes.BagEquip.New);
    gains.addNew(HeroFrag, changes.HeroFrag.New);
    gains.addNew(EquipFrag, changes.EquipFrag.New);
    return gains.list;
}

bool isWorn(const EquipEntry::Id& piece) {
    return std::ranges::any_of(g_GameData.HeroList, [&](const HeroEntry& hero) {
        return std::ranges::count(hero.EquipList, piece,
                                  [](const HeroEntry::Worn& worn) { return worn.Equip.id(); }) > 0;
    });
}

/// Neither in the bag so far nor taken off a hero.
std::vector<Value> newPieces(std::vector<Value> bag) {
    std::erase_if(bag, [](const Value& piece) {
        // A login lists the whole bag, so a piece counts as new only if its id is known neither
        // from the bag nor from a hero's equipment.
        const auto id = readAs<EquipEntry>(piece).id();
        return g_GameData.BagEquipList.find(id) || isWorn(id);
    });
    return bag;
}

/// All that a game login tells of possessions.
struct Owned {
    ::Wealth Wealth;
    std::vector<Value> HeroList, BagItemList, BagEquipList, HeroFragList, EquipFragList;
};
BOOST_DESCRIBE_STRUCT(Owned, (), (Wealth, HeroList, BagItemList, BagEquipList, HeroFragList, EquipFragList))

std::vector<Award> onlyShown(std::vector<Award> gains, GainsShown shown) {
    if (shown == GainsShown::None) gains.clear();
    if (shown == GainsShown::Heroes)
        std::erase_if(gains, [](const Award& gain) { return gain.awardType != Hero; });
    return gains;
}

void applyChanges(const Value& answer) {
    // After this the set holds only the heroes that this answer brings.
    g_Self->kDataChange->newHeroes.clear();
    const auto change = readAs<PossessionChange>(answer["RetData"]);
    // The events wait until every group and the wealth are in place, so a listener to one of them
    // doesn't find the other lists half changed.
    std::vector<GameEvent> events;
    for (const Group& group : kGroups) {
        if (group.apply(change.DataChange.*group.list)) events.push_back(group.event);
    }
    g_Self->kWealthHandler->updateWealth(change.Wealth);
    for (const GameEvent event : events) g_GameEventMgr->sendEvent(event);
}

}  // namespace

void qyDataChange::update(const Value& answer, GainsShown shown) {
    // The held answer came earlier, so it goes first; the new gains are then measured against
    // possessions that already include it.
    applyHeld();
    // Once applyChanges() has run, the old amounts are gone and the differences would vanish.
    const auto gained = onlyShown(takeGains(answer), shown);
    applyChanges(answer);
    show(gained);
}

// Like update(), but the gains go to the caller and don't enter the queue.
std::vector<Award> qyDataChange::take(const Value& answer) {
    applyHeld();
    std::vector<Award> gained = takeGains(answer);
    applyChanges(answer);
    return gained;
}

std::vector<Award> qyDataChange::takeGains(const Value& answer) {
    // Gains left over from before are put in front and handed out once.
    std::vector<Award> gained = std::exchange(untold_, {});
    const auto change = readAs<PossessionChange>(answer["RetData"]);
    std::ranges::copy(gainsOf(readAs<Wealth>(change.Wealth), change.DataChange), std::back_inserter(gained));
    return gained;
}

std::vector<Award> qyDataChange::gainsIn(const Value& login) const {
    const auto game = readAs<Owned>(login);
    // The lists of a login hold totals, so they are passed as updates: 5 told with 3 held shows 2,
    // where passing them as new would show 5. This only works while the game data still holds the
    // state before the login.
    std::vector<Award> gains = gainsOf(game.Wealth, {.BagItem = {.Update = game.BagItemList},
                                                     .HeroFrag = {.Update = game.HeroFragList},
                                                     .EquipFrag = {.Update = game.EquipFragList},
                                                     .BagEquip = {.New = newPieces(game.BagEquipList)}});
    // It grows by itself.
    std::erase_if(gains, [](const Award& gain) { return gain.awardType == Tili; });
    for (const Value& hero : game.HeroList) {
        const int id = templateIdOf(hero);
        if (!g_GameData.HeroList.find(id)) gains.push_back({Hero, id, 1});
    }
    return gains;
}

std::shared_ptr<qyDataChange::Held> qyDataChange::holdBack(const Value& answer, GainsShown shown) {
    // Only one answer is held at a time; the earlier one is applied and shown before this one's
    // gains are measured.
    releaseHeld();
    return held_ = std::make_shared<Held>(answer, onlyShown(takeGains(answer), shown));
}

void qyDataChange::applyHeld() {
    // The mark is set before applying, so a listener that gets back here doesn't apply the answer
    // twice. The local pointer keeps the answer alive should a listener hold back another one
    // meanwhile.
    if (const auto held = held_; held && !std::exchange(held->isApplied, true)) applyChanges(held->answer);
}

void qyDataChange::releaseHeld() {
    applyHeld();
    // Taking the gains out lets a second release show nothing again.
    if (held_) show(std::exchange(held_->gains, {}));
}

bool qyDataChange::addToHeld(const Value& wealth) {
    // False tells the caller that the wealth wasn't taken over. Otherwise it replaces the one in
    // the held answer, which would else bring back older amounts when it is applied.
    if (!held_ || held_->isApplied) return false;
    Value data = held_->answer["RetData"];
    if (!memberOf(data, &PossessionChange::Wealth).isRecord()) return false;
    data.set(nameOf(&PossessionChange::Wealth), wealth);
    held_->answer.set("RetData", std::move(data));
    return true;
}

void qyDataChange::show(const std::vector<Award>& gained) {
    // An empty gain leaves the last awards readable.
    if (!gained.empty()) awardList = gained;
    toShow_.insert(toShow_.end(), gained.begin(), gained.end());
    // Called even without new gains, since the queue may be free to go on.
    showNext();
}

void qyDataChange::waitForBattle(bool isFought) {
    isFighting_ = isFought;
    // This also restarts the queue after a battle, as show() ends in showNext(); when a battle
    // begins, the gains just queue up.
    show(std::exchange(untold_, {}));
}

void qyDataChange::showNext() {
    while (!isFighting_ && !isRevealing_ && !toShow_.empty()) {
        // Heroes go first and one by one, the rest together at the end: a queue of item, hero A,
        // currency, hero B shows A, then B, then item and currency at once.
        const auto hero = std::ranges::find(toShow_, Hero, &Award::awardType);
        if (hero == toShow_.end()) {
            // The queue is emptied before the windows are called, so a call back into showNext()
            // can't show the same gains again.
            const auto others = std::exchange(toShow_, {});
            for (const Announcer* windows : Announcers::all()) windows->showGains(others);
            return;
        }
        const Award next = *hero;
        toShow_.erase(hero);
        // If no window presents the hero, the loop goes on with the next; otherwise it stops until
        // the window calls back.
        isRevealing_ = reveal(next);
    }
}

bool qyDataChange::reveal(const Award& hero) {
    const std::function<void()> goOn = [] {
        // The callback may run after the player's data is gone, so it looks them up anew instead
        // of keeping a pointer to this object.
        if (!g_Self) return;
        g_Self->kDataChange->isRevealing_ = false;
        g_Self->kDataChange->showNext();
    };
    // The search stops at the first window that takes the hero, so no second one presents it.
    return std::ranges::any_of(Announcers::all(),
                               [&](const Announcer* windows) { return windows->presentHero(hero, goOn); });
}
