#include "gamecore/player/qyDataChange.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/Announcer.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "platform/Log.h"

namespace {

using enum ECommonAwardType;

// --- Changing the lists ---------------------------------------------------------------------------------

/// Whether anything was in the change or left by it.
template <class Entry>
bool change(OwnedList<Entry>& owned, const Value& change, std::string_view thing) {
    for (const Value& entry : change["New"].items()) {
        if (entry.isRecord()) owned.put(readAs<Entry>(entry));
    }
    for (const Value& entry : change["Update"].items()) {
        Entry changed = readAs<Entry>(entry);
        if (owned.find(changed.id())) {
            owned.put(std::move(changed));
        } else {
            platform::logWarning("can not find valid {}: {}", thing, changed.id());
        }
    }
    int removed = 0;
    for (const Value& id : change["Del"].items()) removed += owned.remove(Entry::idIn(id));
    return removed > 0 || !change["New"].empty() || !change["Update"].empty();
}

int templateIdOf(const Value& hero) { return hero["HeroBaseInfo"]["TemplateId"].integer(); }

bool changeHeroes(const Value& changes) {
    for (const Value& hero : changes["New"].items()) {
        const int id = templateIdOf(hero);
        if (g_GameData.HeroList.find(id)) continue;
        g_Self->kHeroHandler->isNewHero.insert(id);
        g_Self->kDataChange->newHeroes.insert(id);
    }
    return change(g_GameData.HeroList, changes, "bagItem");
}

/// The groups of a change, in the order in which the windows hear of them.
struct Group {
    const char* name;
    bool (*apply)(const Value& changes);
    qyGameEvent event;
};
const Group kGroups[] = {
    {"BagItem", [](const Value& changes) { return change(g_GameData.BagItemList, changes, "bagItem"); },
     qyGameEvent::Event_Update_BagItem},
    {"HeroFrag", [](const Value& changes) { return change(g_GameData.HeroFragList, changes, "bagItem"); },
     qyGameEvent::Event_Update_FragHero},
    {"EquipFrag", [](const Value& changes) { return change(g_GameData.EquipFragList, changes, "bagItem"); },
     qyGameEvent::Event_Update_FragEquip},
    {"BagEquip", [](const Value& changes) { return change(g_GameData.BagEquipList, changes, "bagEquip"); },
     qyGameEvent::Event_Update_BagEquip},
    {"Hero", changeHeroes, qyGameEvent::Event_Update_Hero},
};

// --- Showing the gains ----------------------------------------------------------------------------------

bool rose(ECommonAwardType currency, const Wealth& wealth) {
    return g_GameData.Wealth.has(currency) && wealth[currency] > g_GameData.Wealth[currency];
}

class Gains {
public:
    void add(ECommonAwardType type, int id, double count, int quality = 0) {
        const auto isSame = [&](const Award& award) {
            return award.awardType == type && award.awardId == id && award.quality == quality;
        };
        if (count <= 0 || std::ranges::any_of(list, isSame)) return;
        constexpr double kMost = std::numeric_limits<int>::max();
        list.push_back({type, id, static_cast<int>(std::min(count, kMost)), quality});
    }

    template <class Entry>
    void addRisen(ECommonAwardType type, const Value& updated, const OwnedList<Entry>& owned) {
        for (const Value& entry : updated.items()) {
            const auto* before = owned.find(Entry::idIn(entry["TemplateId"]));
            const double held = before ? before->Count : 0;
            add(type, entry["TemplateId"].integer(), entry["Count"].integer() - held);
        }
    }
    void addNew(ECommonAwardType type, const Value& entries) {
        for (const Value& entry : entries.items()) {
            add(type, entry["TemplateId"].integer(), entry["Count"].integer(1), entry["Quality"].integer());
        }
    }
    /// Each piece of equipment is an entry of its own.
    void addPieces(const Value& pieces) {
        std::map<std::pair<int, int>, int> counts;
        for (const Value& piece : pieces.items())
            ++counts[{piece["TemplateId"].integer(), piece["Quality"].integer()}];
        for (const auto& [kind, count] : counts) add(Item, kind.first, count, kind.second);
    }
    void addHeroes(const Value& heroes) {
        for (const Value& hero : heroes.items()) {
            const int id = templateIdOf(hero);
            if (id > 0 && !g_GameData.HeroList.find(id)) add(Hero, id, 1);
        }
    }

    std::vector<Award> list;
};

/// What the player gains by a change that isn't applied yet. Of two alike the first one counts.
std::vector<Award> gainsOf(const Wealth& wealth, const Value& changes) {
    Gains gains;
    gains.addHeroes(changes["Hero"]["New"]);
    for (const Currency& currency : currencies()) {
        if (currency.type == Buckle || !rose(currency.type, wealth)) continue;
        const double gain = wealth[currency.type] - g_GameData.Wealth[currency.type];
        // A single point of stamina has grown by itself.
        if (currency.type != Tili || gain > 1) gains.add(currency.type, -1, gain);
    }
    gains.addRisen(Item, changes["BagItem"]["Update"], g_GameData.BagItemList);
    gains.addRisen(HeroFrag, changes["HeroFrag"]["Update"], g_GameData.HeroFragList);
    gains.addRisen(EquipFrag, changes["EquipFrag"]["Update"], g_GameData.EquipFragList);
    gains.addNew(Item, changes["BagItem"]["New"]);
    gains.addPieces(changes["BagEquip"]["New"]);
    gains.addNew(HeroFrag, changes["HeroFrag"]["New"]);
    gains.addNew(EquipFrag, changes["EquipFrag"]["New"]);
    return gains.list;
}

bool isWorn(const EquipEntry::Id& piece) {
    return std::ranges::any_of(g_GameData.HeroList, [&](const HeroEntry& hero) {
        return std::ranges::count(hero.EquipList, piece,
                                  [](const HeroEntry::Worn& worn) { return worn.Equip.id(); }) > 0;
    });
}

/// Neither in the bag so far nor taken off a hero.
Value newPieces(const Value& bag) {
    Value unknown = Value::list();
    for (const Value& piece : bag.items()) {
        const auto id = EquipEntry::idIn(piece["EquipId"]);
        if (!g_GameData.BagEquipList.find(id) && !isWorn(id)) unknown.push(piece);
    }
    return unknown;
}

std::vector<Award> onlyShown(std::vector<Award> gains, GainsShown shown) {
    if (shown == GainsShown::None) gains.clear();
    if (shown == GainsShown::Heroes)
        std::erase_if(gains, [](const Award& gain) { return gain.awardType != Hero; });
    return gains;
}

void applyChanges(const Value& answer) {
    g_Self->kDataChange->newHeroes.clear();
    std::vector<qyGameEvent> events;
    for (const Group& group : kGroups) {
        if (group.apply(answer["RetData"]["DataChange"][group.name])) events.push_back(group.event);
    }
    g_Self->kWealthHandler->updateWealth(answer["RetData"]["Wealth"]);
    for (const qyGameEvent event : events) g_GameEventMgr->sendEvent(event);
}

}  // namespace

void qyDataChange::update(const Value& answer, GainsShown shown) {
    applyHeld();
    const auto gained = onlyShown(takeGains(answer), shown);
    applyChanges(answer);
    show(gained);
}

std::vector<Award> qyDataChange::take(const Value& answer) {
    applyHeld();
    std::vector<Award> gained = takeGains(answer);
    applyChanges(answer);
    return gained;
}

std::vector<Award> qyDataChange::takeGains(const Value& answer) {
    std::vector<Award> gained = std::exchange(untold_, {});
    const Value& data = answer["RetData"];
    std::ranges::copy(gainsOf(readAs<Wealth>(data["Wealth"]), data["DataChange"]),
                      std::back_inserter(gained));
    return gained;
}

std::vector<Award> qyDataChange::gainsIn(const Value& login) const {
    const auto grown = [&](const char* list) { return Value::record({{"Update", login[list]}}); };
    std::vector<Award> gains =
        gainsOf(readAs<Wealth>(login["Wealth"]),
                Value::record({{"BagItem", grown("BagItemList")},
                               {"HeroFrag", grown("HeroFragList")},
                               {"EquipFrag", grown("EquipFragList")},
                               {"BagEquip", Value::record({{"New", newPieces(login["BagEquipList"])}})}}));
    // It grows by itself.
    std::erase_if(gains, [](const Award& gain) { return gain.awardType == Tili; });
    for (const Value& hero : login["HeroList"].items()) {
        const int id = hero["HeroBaseInfo"]["TemplateId"].integer();
        if (!g_GameData.HeroList.find(id)) gains.push_back({Hero, id, 1});
    }
    return gains;
}

std::shared_ptr<qyDataChange::Held> qyDataChange::holdBack(const Value& answer, GainsShown shown) {
    releaseHeld();
    return held_ = std::make_shared<Held>(answer, onlyShown(takeGains(answer), shown));
}

void qyDataChange::applyHeld() {
    if (const auto held = held_; held && !std::exchange(held->isApplied, true)) applyChanges(held->answer);
}

void qyDataChange::releaseHeld() {
    applyHeld();
    if (held_) show(std::exchange(held_->gains, {}));
}

bool qyDataChange::addToHeld(const Value& wealth) {
    if (!held_ || held_->isApplied || !held_->answer["RetData"]["Wealth"].isRecord()) return false;
    Value data = held_->answer["RetData"];
    data.set("Wealth", wealth);
    held_->answer.set("RetData", std::move(data));
    return true;
}

void qyDataChange::show(const std::vector<Award>& gained) {
    if (!gained.empty()) awardList = gained;
    toShow_.insert(toShow_.end(), gained.begin(), gained.end());
    showNext();
}

void qyDataChange::waitForBattle(bool isFought) {
    isFighting_ = isFought;
    show(std::exchange(untold_, {}));
}

void qyDataChange::showNext() {
    while (!isFighting_ && !isRevealing_ && !toShow_.empty()) {
        const auto hero = std::ranges::find(toShow_, Hero, &Award::awardType);
        if (hero == toShow_.end()) {
            const auto others = std::exchange(toShow_, {});
            for (const Announcer* windows : Announcers::all()) windows->showGains(others);
            return;
        }
        const Award next = *hero;
        toShow_.erase(hero);
        isRevealing_ = reveal(next);
    }
}

bool qyDataChange::reveal(const Award& hero) {
    const std::function<void()> goOn = [] {
        if (!g_Self) return;
        g_Self->kDataChange->isRevealing_ = false;
        g_Self->kDataChange->showNext();
    };
    return std::ranges::any_of(Announcers::all(),
                               [&](const Announcer* windows) { return windows->presentHero(hero, goOn); });
}
