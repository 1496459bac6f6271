/*
 * Makes, watches and ends the buffs of all units in a battle. Every way of giving one leads
 * through make, which refuses it or links it into the lists and begins it; every way of ending one
 * leads through drop. A dropped buff is only marked, and its pointers stay in the lists until the
 * outermost Walk is over; the object itself lives on in buffList_ until a new big round. So code
 * that runs in the middle of a loop may give and end buffs freely. In each tick, update looks only
 * at entries of watched_ that are due.
 */
#include "battle/buff/qyBuffSystem.h"

#include <boost/container/small_vector.hpp>

#include "battle/Battle.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/laojunStatue.h"
#include "platform/Log.h"

namespace {

/// More turns than a battle has.
constexpr int kForGood = 1000;
/// In place of its last turn, for a buff that may end at any time, or never with a turn.
constexpr int kAtAnyTime = -1;
// No turn count gets there, so such a buff falls due through death, a lost state or watchClosely,
// not through time.
constexpr int kInNoTurn = std::numeric_limits<int>::max();
constexpr std::string_view kRiseSound = "audio/sound/rise_normal.mp3";

/// What immunity to control keeps off. Taunts and wounds are none of it.
bool isControlBuffId(int buffId) {
    return buffId == BUFF_TYPE_CONTROL_CHENMO || buffId == BUFF_TYPE_CONTROL_HUNMI ||
           buffId == BUFF_TYPE_CONTROL_FENGYIN || buffId == BUFF_TYPE_MISC_JIAOXIE;
}

/// No kind for an id without a record, nor for a type that does nothing.
std::pair<const qyBuffRecord*, const BuffKind*> lookUp(int buffId) {
    // Two steps: the id finds the record, and the type in the record finds the kind. Callers need
    // to test only the kind, since it is null whenever the record is.
    const qyBuffRecord* record = g_BuffTable.getRecord(buffId);
    if (!record) {
        platform::logWarning("buffid is not exist: {}", buffId);
        return {};
    }
    const BuffKind* kind = BuffKinds::find(record->buffType);
    if (!kind) platform::logWarning("Buff {} is of type {}, which has no kind", buffId, record->buffType);
    return {record, kind && kind->isMade ? kind : nullptr};
}

bool isClearable(const qyBaseBuff& buff) { return buff.buffRecord->canClear; }

}  // namespace

// Held while buffs are visited or their code runs. Walks may nest, and only the end of the
// outermost unlinks what was dropped, so indices and references into the lists of a unit don't
// shift under an outer loop.
class qyBuffSystem::Walk {
public:
    explicit Walk(qyBuffSystem& buffs) : buffs_(buffs) { ++buffs_.walks_; }
    ~Walk() {
        if (--buffs_.walks_ == 0 && !buffs_.ended_.empty()) buffs_.forgetEnded();
    }

private:
    qyBuffSystem& buffs_;
};

// ------------------------------------------------------------------------------------------------ making

qyBaseBuff* qyBuffSystem::createBuff(qyHero* attacker, qyHero& hero, int buffId, BattleTime bubbleDelay) {
    const auto [record, kind] = lookUp(buffId);
    if (!kind) return nullptr;
    // Kinds with usual values bring their own strength and turns, and the params of the record are
    // left aside.
    if (!kind->usual)
        return make(*record, *kind, attacker, hero, record->param1, record->param2, record->round,
                    bubbleDelay);
    if (kind->risesAloud) battle_.view.sound(kRiseSound);
    return make(*record, *kind, attacker, hero, kind->usual->param1, 0, kind->usual->turns, bubbleDelay);
}

qyBaseBuff* qyBuffSystem::createControlBuff(qyHero* attacker, qyHero& hero, int buffId,
                                            BattleTime bubbleDelay) {
    const auto [record, kind] = lookUp(buffId);
    // These two are turned away here and not in make, so the other ways of giving a buff don't
    // apply this test.
    if (!kind || hero.heroRecord.id == kLaojunStatue || hero.is(EStatus::GathersWounds)) return nullptr;
    return make(*record, *kind, attacker, hero, record->param1, record->param2, record->round, bubbleDelay);
}

qyBaseBuff* qyBuffSystem::createShield(qyHero* attacker, qyHero& hero, int buffId, double amount) {
    const auto [record, kind] = lookUp(buffId);
    if (!kind) return nullptr;
    if (kind->risesAloud) battle_.view.sound(kRiseSound);
    // If checkAdd says yes, no further buff is made. The null returned then doesn't mean that the
    // id was unknown.
    if (kind->endsWhenEmpty && hero.shields.checkAdd(kind->type, amount)) return nullptr;
    return make(*record, *kind, attacker, hero, amount, 0, kind->usual ? kind->usual->turns : record->round,
                {});
}

void qyBuffSystem::createLayers(qyHero* attacker, qyHero& hero, int buffId, int layers) {
    // A buff whose layers are used up doesn't count as standing. Giving 3 and then 2 makes one
    // buff with param1 3 and calls addLayers(2) on it; the second giver isn't recorded.
    qyBaseBuff* standing =
        find(hero, [&](const qyBaseBuff& buff) { return buff.buffId() == buffId && buff.getLayers() > 0; });
    if (standing) return standing->addLayers(layers);
    createBuff(attacker, hero, buffId, layers, 0, kForGood);
}

void qyBuffSystem::spendLayers(qyHero& hero, int buffId, int layers) {
    // What the layers do may take their buff off.
    const Walk walk(*this);
    if (qyBaseBuff* buff = getHeroHasBuff(hero, buffId)) buff->spendLayers(layers);
}

qyBaseBuff* qyBuffSystem::createBuff(qyHero* attacker, qyHero& hero, int buffId, double param1, double param2,
                                     int rounds, BattleTime bubbleDelay, const qyBaseSkill* by) {
    const auto [record, kind] = lookUp(buffId);
    return kind ? make(*record, *kind, attacker, hero, param1, param2, rounds, bubbleDelay, by) : nullptr;
}

qyBaseBuff* qyBuffSystem::make(const qyBuffRecord& record, const BuffKind& kind, qyHero* attacker,
                               qyHero& hero, double param1, double param2, int rounds, BattleTime bubbleDelay,
                               const qyBaseSkill* by) {
    // Must come before the removals below, so that a refused buff leaves the earlier one in place.
    if (isRefused(attacker, hero, record, kind)) return nullptr;
    if (record.replaceadd == EBuffStacking::Replace && heroHasBuff(hero, record.id))
        removeHeroBuffById(hero, record.id);
    // Replace clears the id whoever gave it, while this clears only what the same skill gave: two
    // skills can each keep one buff of the same id on the unit. Without a skill, they pile up.
    if (record.replaceadd == EBuffStacking::AddBySkill && by && rounds < kForGood)
        removeIf(hero,
                 [&](const qyBaseBuff& buff) { return buff.buffId() == record.id && buff.skill == by; });

    // The end of the earlier one may have killed it.
    if (kind.removeWhenDied && hero.isDie()) return nullptr;

    // Whoever hears of the buff may take it off again.
    const Walk walk(*this);
    qyBaseBuff& buff = *buffList_.emplace_back(kind.make ? kind.make() : std::make_unique<qyBaseBuff>());
    hero.buffList.push_back(&buff);
    if (kind.hearsRounds) hearingRounds_.push_back(&buff);
    // Kept in ascending order of type, so buffs hear of events by type and not by age. The new one
    // isn't filled in yet, which is why its type is taken from the kind.
    if (kind.listens) {
        const auto typeOf = [](const qyBaseBuff* each) { return each->kind->type; };
        hero.listeningBuffs.insert(std::ranges::lower_bound(hero.listeningBuffs, kind.type, {}, typeOf),
                                   &buff);
    }
    // A label given for good needs no entry, as it never runs out. For others, 2 turns given in
    // turn 3 make 5 the last turn, the same number that begin stores in the buff.
    if (!kind.isLabel || rounds < kForGood) {
        const bool keepsStates = kind.setAgain == BuffKind::ESetAgain::EachTick;
        const int lastTurn = kind.looksEachTick   ? kAtAnyTime
                             : kind.endsWhenEmpty ? kInNoTurn
                                                  : hero.accumRoundCount + rounds;
        watched_.push_back(
            {&buff, &hero, lastTurn, kind.removeWhenDied, keepsStates ? kind.statuses : StatusSet{}});
    }
    buff.attacker = attacker;
    buff.skill = by;
    buff.hero = &hero;
    buff.buffRecord = &record;
    buff.kind = &kind;
    buff.param1 = param1;
    buff.param2 = param2;
    buff.givenTurns = rounds;
    buff.bubbleDelayTime = bubbleDelay;
    // Reads the unit, the kind and the params, so all fields have to be set before.
    buff.begin(rounds);
    // A shield raised with nothing in it would otherwise never fall due, since its last turn is
    // kInNoTurn.
    if (isOver(buff)) watchClosely(buff);
    if (kind.looksEachTick) battle_.clock.stir();
    battle_.view.buffAdded(buff);

    hero.tellSkills(ESkillEvent::BuffReceived, [&](qyBaseSkill& each) { each.onBuffReceived(buff); });
    // Skills have heard of the buff by now and may have ended it; drop does nothing the second
    // time.
    if (isDropped(hero, buff)) drop(buff);
    if (buff.listed_ && kind.isShield && hero.is(EStatus::Rongjie)) removeHeroBuffById(hero, record.id);
    // Null also stands for a buff that began and is already gone, so callers have to test the
    // result.
    return buff.listed_ ? &buff : nullptr;
}

bool qyBuffSystem::isRefused(const qyHero* attacker, const qyHero& hero, const qyBuffRecord& record,
                             const BuffKind& kind) const {
    // What ends with its unit doesn't begin on a falling one.
    if (kind.removeWhenDied && hero.isDie()) return true;
    if (kind.accepts && !kind.accepts(hero)) return true;
    if (record.bossImmune && hero.isBigBoss()) {
        platform::logDebug("bossImmune buff: {}", record.id);
        return true;
    }
    if (attacker && attacker->is(EStatus::Panshan)) return true;
    // Immunity yields in two cases: the unit keeps control buffs anyway, or the giver breaks
    // immunity. Buffs without a giver can't break it.
    if (hero.is(EStatus::ImmuneControl) && !hero.is(EStatus::KeepsControlBuffs) &&
        isControlBuffId(record.id) && !(attacker && attacker->is(EStatus::BreaksControlImmunity)))
        return true;
    if (hero.is(EStatus::GathersWounds) &&
        (record.id == BUFF_TYPE_MISC_BAOFENG || record.id == BUFF_TYPE_MISC_SUODING ||
         record.id == BUFF_TYPE_MISC_ZUZHOU))
        return true;
    // Refused outright, so it never begins. Other debuffs do begin and are then dropped by
    // isDropped.
    return hero.is(EStatus::ImmuneDebuff) && record.id == BUFF_TYPE_MISC_RONGJIE;
}

/// Debuffs bounce off only after they took an earlier one's place.
bool qyBuffSystem::isDropped(const qyHero& hero, const qyBaseBuff& buff) const {
    if (buff.kind->isShield && hero.is(EStatus::BeyondHelp) && !hero.isDie()) return true;
    if (!buff.isDebuff() || (hero.is(EStatus::KeepsControlBuffs) && isControlBuffId(buff.buffId())))
        return false;
    return hero.is(EStatus::ImmuneDebuff) || hero.is(EStatus::ShedsDebuffs) ||
           (hero.is(EStatus::ShedsAllButDisarming) && buff.buffId() != BUFF_TYPE_MISC_JIAOXIE);
}

// ---------------------------------------------------------------------------------------------- removing

template <class Visit>
void qyBuffSystem::walk(const qyHero& hero, Visit visit) {
    const Walk walk(*this);
    // Newest first and by index: buffs given meanwhile are appended behind the start and aren't
    // visited, and growth of the list does no harm.
    for (std::size_t i = hero.buffList.size(); i-- > 0;) {
        qyBaseBuff& buff = *hero.buffList[i];
        if (buff.listed_) visit(buff);
    }
}

template <class Visit>
void qyBuffSystem::walkOldestFirst(const qyHero& hero, Visit visit) {
    const Walk walk(*this);
    // The count is taken beforehand, so buffs given during the walk are left out here too.
    for (std::size_t i = 0, count = hero.buffList.size(); i < count; ++i) {
        qyBaseBuff& buff = *hero.buffList[i];
        if (buff.listed_) visit(buff);
    }
}

void qyBuffSystem::drop(qyBaseBuff& buff) {
    if (!buff.listed_) return;
    const Walk walk(*this);
    // Must be cleared before end, whose hooks may ask for buffs or drop this one again: it is then
    // no longer found, and the second call returns at once.
    buff.listed_ = false;
    ended_.push_back(&buff);
    // Its unit may do now what the state kept it from, or another buff set that state again.
    if (buff.kind->statuses.any()) battle_.clock.stir();
    buff.end();
    // The end set the pool of the whole type to zero, so another buff of that type on the unit may
    // now be empty too.
    if (buff.kind->endsWhenEmpty) shieldsUsed(*buff.hero);
    battle_.view.buffRemoved(buff);
}

template <class Test>
int qyBuffSystem::removeIf(const qyHero& hero, Test test, int atMost) {
    int removed = 0;
    walk(hero, [&](qyBaseBuff& buff) {
        // Since the walk goes from the newest back, a limit of 1 takes the latest match.
        if (removed >= atMost || !test(buff)) return;
        drop(buff);
        ++removed;
    });
    return removed;
}

int qyBuffSystem::removeHeroBuffById(qyHero& hero, int buffId) {
    return removeIf(hero, [&](const qyBaseBuff& buff) { return buff.buffId() == buffId; });
}
// Takes off even what the records say can't be cleared, unlike the removals below that ask
// isClearable.
int qyBuffSystem::removeHeroAllBuff(qyHero& hero) {
    return removeIf(hero, [](const qyBaseBuff&) { return true; });
}
int qyBuffSystem::removeHeroAllDebuff(qyHero& hero) {
    return removeIf(hero, [](const qyBaseBuff& buff) { return isClearable(buff) && buff.isDebuff(); });
}
bool qyBuffSystem::removeHeroOneDebuff(qyHero& hero) {
    return removeIf(hero, [](const qyBaseBuff& buff) { return isClearable(buff) && buff.isDebuff(); }, 1) > 0;
}
bool qyBuffSystem::removeHeroOneOKbuff(qyHero& hero) {
    return removeIf(
               hero, [](const qyBaseBuff& buff) { return isClearable(buff) && !buff.isDebuff(); }, 1) > 0;
}
int qyBuffSystem::clearHeroShield(qyHero& hero) {
    const int removed =
        removeIf(hero, [](const qyBaseBuff& buff) { return isClearable(buff) && buff.kind->isShield; });
    // Empties the pools of shields that stayed as well. These go at the next look and aren't in
    // the returned count.
    hero.shields.clear();
    // One that nothing clears ends empty.
    shieldsUsed(hero);
    return removed;
}
void qyBuffSystem::clearHeroImmuneShield(qyHero& hero) {
    removeIf(hero, [](const qyBaseBuff& buff) {
        // Relies on the three ids following each other, 3001 to 3003.
        return isClearable(buff) && buff.buffId() >= BUFF_TYPE_IMMUNE_PHYSICDAMAGE &&
               buff.buffId() <= BUFF_TYPE_IMMUNE_ALLDAMAGE;
    });
}
void qyBuffSystem::leaveWithTheDead(const qyHero& hero) {
    removeIf(hero, [](const qyBaseBuff& buff) { return buff.kind->removeWhenDied; });
}
void qyBuffSystem::removeAll() {
    const Walk walk(*this);
    for (std::size_t i = buffList_.size(); i-- > 0;) drop(*buffList_[i]);
    // An outer walk still uses the lists by index, so they may not shrink now; its end will tidy
    // up. Otherwise ended_ is emptied here, and the Walk above finds nothing left to do.
    if (walks_ > 1) return;
    // Sooner done than one by one.
    for (const qyBaseBuff* ended : std::exchange(ended_, {})) {
        ended->hero->buffList.clear();
        ended->hero->listeningBuffs.clear();
    }
    watched_.clear();
}

void qyBuffSystem::setBuffIsEnd(const qyHero& hero, int buffId) {
    walk(hero, [&](qyBaseBuff& buff) {
        if (buff.buffId() != buffId) return;
        // Only marks it; the end comes with the next update. For kinds that end when empty, isOver
        // asks the pool and not this mark.
        buff.buffIsEnd = true;
        watchClosely(buff);
    });
}

void qyBuffSystem::shieldsUsed(const qyHero& hero) {
    for (const qyBaseBuff* buff : hero.buffList) {
        if (buff->listed_ && buff->kind->endsWhenEmpty && isOver(*buff)) watchClosely(*buff);
    }
}

/// It ends at the next look, however long it was given for.
void qyBuffSystem::watchClosely(const qyBaseBuff& buff) {
    battle_.clock.stir();
    const auto entry = std::ranges::find(watched_, &buff, &Watched::buff);
    // With kAtAnyTime the entry is due at every look until the buff is gone. Labels given for good
    // have no entry, so for them only the clock is stirred.
    if (entry != watched_.end()) entry->lastTurn = kAtAnyTime;
}

void qyBuffSystem::forgetEnded() {
    for (qyBaseBuff* ended : ended_) {
        // Unlinks the pointers but frees nothing. The entry in hearingRounds_ stays too, until
        // newBigRound.
        std::erase(ended->hero->buffList, ended);
        std::erase(ended->hero->listeningBuffs, ended);
        std::erase_if(watched_, [=](const Watched& entry) { return entry.buff == ended; });
    }
    ended_.clear();
}

// ------------------------------------------------------------------------------------------------ asking

template <class Test>
qyBaseBuff* qyBuffSystem::find(const qyHero& hero, Test test) {
    // Gives the oldest match, whereas removals begin with the newest.
    const auto found = std::ranges::find_if(
        hero.buffList, [&](const qyBaseBuff* buff) { return buff->listed_ && test(*buff); });
    return found == hero.buffList.end() ? nullptr : *found;
}

qyBaseBuff* qyBuffSystem::getHeroHasBuff(const qyHero& hero, int buffId) const {
    return find(hero, [&](const qyBaseBuff& buff) { return buff.buffId() == buffId; });
}
int qyBuffSystem::getLayers(const qyHero& hero, int buffId) const {
    const qyBaseBuff* buff = getHeroHasBuff(hero, buffId);
    // A plain buff counts as 1 layer, so 0 can mean no buff or one with its layers spent.
    return buff ? buff->getLayers() : 0;
}
bool qyBuffSystem::heroHasAttackerBuff(const qyHero& hero, int buffId, const qyHero& attacker) const {
    return find(
        hero, [&](const qyBaseBuff& buff) { return buff.buffId() == buffId && buff.attacker == &attacker; });
}
int qyBuffSystem::heroHasDeBuffNum(const qyHero& hero) const {
    return static_cast<int>(std::ranges::count_if(
        hero.buffList, [](const qyBaseBuff* buff) { return buff->listed_ && buff->isDebuff(); }));
}
bool qyBuffSystem::heroHasDebuffThisRound(const qyHero& hero) const {
    // Only clearable debuffs count, unlike in heroHasDeBuffNum, and no turn is compared.
    return find(hero, [](const qyBaseBuff& buff) { return isClearable(buff) && buff.isDebuff(); });
}
bool qyBuffSystem::hasDebuffThisRound(ForceType side) const {
    return std::ranges::any_of(battle_.getLivedHeros(side),
                               [this](const qyHero* hero) { return heroHasDebuffThisRound(*hero); });
}
bool qyBuffSystem::heroHasShield(const qyHero& hero) const {
    return find(hero, [](const qyBaseBuff& buff) { return buff.kind->isShield; });
}

// ------------------------------------------------------------------------------------------------ ticking

bool qyBuffSystem::isOver(const qyBaseBuff& buff) {
    const qyHero& hero = *buff.hero;
    if (buff.kind->removeWhenDied && hero.isDie()) return true;
    if (buff.kind->endsWhenEmpty) return hero.shields.get(buff.kind->type) <= 0;
    // With 5 as the last turn, only buffIsEnd can end it in turn 4. In turn 5 hasRunOut decides,
    // by default at the end of the turn, and from turn 6 it is over in any case.
    if (hero.accumRoundCount < buff.heroEndActionIndex_) return buff.buffIsEnd;
    return buff.buffIsEnd || hero.accumRoundCount > buff.heroEndActionIndex_ || buff.hasRunOut();
}

/// Nearly none is. Nothing branches on what can't be foreseen.
bool qyBuffSystem::Watched::isDue() const {
    const bool isLastTurn = hero->accumRoundCount >= lastTurn;
    const bool isDead = hero->isDie();
    // Only kinds that set their states again each tick have any in keeps. Losing one makes the
    // entry due, so that update can restore it.
    const bool isSwitchedOff = !hero->isAll(keeps);
    return isLastTurn | (isMortal & isDead) | isSwitchedOff;
}

void qyBuffSystem::update() {
    const Walk walk(*this);
    for (std::size_t i = watched_.size(); i-- > 0;) {
        // This reference may dangle once buff.update() gives new buffs and watched_ grows, so
        // everything needed from the entry is read before that call.
        const Watched& entry = watched_[i];
        if (!entry.isDue()) continue;
        qyBaseBuff& buff = *entry.buff;
        if (!buff.listed_) continue;
        if (entry.keeps.any()) buff.setStatuses(true);
        buff.update();
        if (isOver(buff)) drop(buff);
    }
}

void qyBuffSystem::newHeroRound(qyHero& hero) {
    walk(hero, [&](qyBaseBuff& buff) {
        // Covers every standing buff, watched or not. States are restored before newRound, and the
        // end is tested last, so a buff still acts in the round that finishes it.
        if (buff.kind->setAgain != BuffKind::ESetAgain::Never) buff.setStatuses(true);
        if (buff.kind->hearsTurns) buff.newRound();
        if (isOver(buff)) drop(buff);
    });
}

void qyBuffSystem::newBigRound(int round) {
    const auto isGone = [](const auto& buff) { return !buff->listed_; };
    // Has to go first: these are plain pointers to objects that the next line may destroy.
    std::erase_if(hearingRounds_, isGone);
    if (!walks_) std::erase_if(buffList_, isGone);
    const Walk walk(*this);
    // Buffs that begin during this round's calls first hear of the next round.
    for (std::size_t i = 0, count = hearingRounds_.size(); i < count; ++i) {
        if (qyBaseBuff& buff = *hearingRounds_[i]; buff.listed_) buff.newBigRound(round);
    }
}

void qyBuffSystem::activeLabelBuff(std::span<qyHero* const> heros) {
    for (const qyHero* hero : heros) walkOldestFirst(*hero, [](qyBaseBuff& buff) { buff.active(); });
}

void qyBuffSystem::tellListening(const qyHero& hero, void (qyBaseBuff::*what)()) {
    const Walk walk(*this);
    // Others may join them meanwhile.
    const boost::container::small_vector<qyBaseBuff*, 8> told(hero.listeningBuffs.begin(),
                                                              hero.listeningBuffs.end());
    for (qyBaseBuff* buff : told) {
        // One told earlier may have ended this one; its object still exists, so the flag can be
        // read.
        if (buff->listed_) (buff->*what)();
    }
}
