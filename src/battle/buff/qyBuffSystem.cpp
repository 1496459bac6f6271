#include "battle/buff/qyBuffSystem.h"

#include <boost/container/small_vector.hpp>

#include "battle/Battle.h"
#include "battle/laojunStatue.h"
#include "platform/Log.h"

namespace {

/// More turns than a battle has.
constexpr int kForGood = 1000;
constexpr std::string_view kRiseSound = "audio/sound/rise_normal.mp3";

/// What immunity to control keeps off. Taunts and wounds are none of it.
bool isControlBuffId(int buffId) {
    return buffId == BUFF_TYPE_CONTROL_CHENMO || buffId == BUFF_TYPE_CONTROL_HUNMI ||
           buffId == BUFF_TYPE_CONTROL_FENGYIN || buffId == BUFF_TYPE_MISC_JIAOXIE;
}

/// No kind for an id without a record, nor for a type that does nothing.
std::pair<const qyBuffRecord*, const BuffKind*> lookUp(int buffId) {
    const qyBuffRecord* record = g_BuffTable.getRecord(buffId);
    if (!record) {
        platform::logWarning("buffid is not exist: {}", buffId);
        return {};
    }
    const BuffKind* kind = BuffKinds::find(record->buffType);
    if (!kind) platform::logWarning("Buff {} is of type {}, which has no kind", buffId, record->buffType);
    return {record, kind && kind->isMade ? kind : nullptr};
}

/// Whether it is one that may be taken off that unit.
bool isClearable(const qyBaseBuff& buff, const qyHero& hero) {
    return buff.hero == &hero && buff.buffRecord->canClear;
}

}  // namespace

class qyBuffSystem::Walk {
public:
    explicit Walk(qyBuffSystem& buffs) : buffs_(buffs) { ++buffs_.walks_; }
    ~Walk() {
        if (--buffs_.walks_ || !buffs_.hasEnded_) return;
        const auto hasEnded = [](const auto& buff) { return !buff->listed_; };
        std::erase_if(buffs_.watched_, hasEnded);
        std::erase_if(buffs_.buffList_, hasEnded);
        buffs_.hasEnded_ = false;
    }

private:
    qyBuffSystem& buffs_;
};

// ------------------------------------------------------------------------------------------------ making

qyBaseBuff* qyBuffSystem::createBuff(qyHero* attacker, qyHero& hero, int buffId, BattleTime bubbleDelay) {
    const auto [record, kind] = lookUp(buffId);
    if (!kind) return nullptr;
    if (!kind->usual)
        return createBuff(attacker, hero, buffId, record->param1, record->param2, record->round, bubbleDelay);
    if (kind->risesAloud) battle_.view.sound(kRiseSound);
    return createBuff(attacker, hero, buffId, kind->usual->param1, 0, kind->usual->turns, bubbleDelay);
}

qyBaseBuff* qyBuffSystem::createControlBuff(qyHero* attacker, qyHero& hero, int buffId,
                                            BattleTime bubbleDelay) {
    const auto [record, kind] = lookUp(buffId);
    if (!kind || hero.heroRecord.id == kLaojunStatue || hero.is(EStatus::GathersWounds)) return nullptr;
    return createBuff(attacker, hero, buffId, record->param1, record->param2, record->round, bubbleDelay);
}

qyBaseBuff* qyBuffSystem::createShield(qyHero* attacker, qyHero& hero, int buffId, double amount) {
    const auto [record, kind] = lookUp(buffId);
    if (!kind) return nullptr;
    if (kind->risesAloud) battle_.view.sound(kRiseSound);
    if (kind->endsWhenEmpty && hero.shields.checkAdd(kind->type, amount)) return nullptr;
    return createBuff(attacker, hero, buffId, amount, 0, kind->usual ? kind->usual->turns : record->round);
}

void qyBuffSystem::createLayers(qyHero* attacker, qyHero& hero, int buffId, int layers) {
    qyBaseBuff* standing = find([&](const qyBaseBuff& buff) {
        return buff.hero == &hero && buff.buffId() == buffId && buff.getLayers() > 0;
    });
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
    if (!kind || isRefused(attacker, hero, *record) || (kind->accepts && !kind->accepts(hero)))
        return nullptr;
    if (record->replaceadd == EBuffStacking::Replace) removeHeroBuffById(hero, buffId);
    if (record->replaceadd == EBuffStacking::AddBySkill && by && rounds < kForGood) {
        removeIf([&](const qyBaseBuff& buff) {
            return buff.hero == &hero && buff.buffId() == buffId && buff.skill == by;
        });
    }

    // Whoever hears of the buff may take it off again.
    const Walk walk(*this);
    qyBaseBuff& buff = *buffList_.emplace_back(kind->make ? kind->make() : std::make_unique<qyBaseBuff>());
    if (!kind->isLabel || rounds < kForGood) {
        watched_.push_back(&buff);
        battle_.clock.stir();
    }
    buff.attacker = attacker;
    buff.skill = by;
    buff.hero = &hero;
    buff.buffRecord = record;
    buff.kind = kind;
    buff.param1 = param1;
    buff.param2 = param2;
    buff.givenTurns = rounds;
    buff.bubbleDelayTime = bubbleDelay;
    buff.begin(rounds);
    battle_.view.buffAdded(buff);

    for (const auto& skill : hero.skillList) skill->onBuffReceived(buff);
    if (isDropped(hero, buff)) drop(buff);
    if (buff.listed_ && kind->isShield && hero.is(EStatus::Rongjie)) removeHeroBuffById(hero, buffId);
    return buff.listed_ ? &buff : nullptr;
}

bool qyBuffSystem::isRefused(const qyHero* attacker, const qyHero& hero, const qyBuffRecord& record) const {
    if (record.bossImmune && hero.isBigBoss()) {
        platform::logDebug("bossImmune buff: {}", record.id);
        return true;
    }
    if (attacker && attacker->is(EStatus::Panshan)) return true;
    if (hero.is(EStatus::ImmuneControl) && !hero.is(EStatus::KeepsControlBuffs) &&
        isControlBuffId(record.id) && !(attacker && attacker->is(EStatus::BreaksControlImmunity)))
        return true;
    if (hero.is(EStatus::GathersWounds) &&
        (record.id == BUFF_TYPE_MISC_BAOFENG || record.id == BUFF_TYPE_MISC_SUODING ||
         record.id == BUFF_TYPE_MISC_ZUZHOU))
        return true;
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
void qyBuffSystem::walk(Visit visit) {
    const Walk walk(*this);
    for (std::size_t i = buffList_.size(); i-- > 0;) {
        qyBaseBuff& buff = *buffList_[i];
        if (buff.listed_) visit(buff);
    }
}

template <class Visit>
void qyBuffSystem::walkOldestFirst(Visit visit) {
    const Walk walk(*this);
    for (std::size_t i = 0, count = buffList_.size(); i < count; ++i) {
        qyBaseBuff& buff = *buffList_[i];
        if (buff.listed_) visit(buff);
    }
}

void qyBuffSystem::drop(qyBaseBuff& buff) {
    if (!buff.listed_) return;
    const Walk walk(*this);
    buff.listed_ = false;
    hasEnded_ = true;
    battle_.clock.stir();
    buff.end();
    battle_.view.buffRemoved(buff);
}

template <class Test>
int qyBuffSystem::removeIf(Test test, int atMost) {
    int removed = 0;
    walk([&](qyBaseBuff& buff) {
        if (removed >= atMost || !test(buff)) return;
        drop(buff);
        ++removed;
    });
    return removed;
}

int qyBuffSystem::removeHeroBuffById(qyHero& hero, int buffId) {
    return removeIf([&](const qyBaseBuff& buff) { return buff.hero == &hero && buff.buffId() == buffId; });
}
int qyBuffSystem::removeHeroAllBuff(qyHero& hero) {
    return removeIf([&](const qyBaseBuff& buff) { return buff.hero == &hero; });
}
int qyBuffSystem::removeHeroAllDebuff(qyHero& hero) {
    return removeIf([&](const qyBaseBuff& buff) { return isClearable(buff, hero) && buff.isDebuff(); });
}
bool qyBuffSystem::removeHeroOneDebuff(qyHero& hero) {
    const auto fits = [&](const qyBaseBuff& buff) { return isClearable(buff, hero) && buff.isDebuff(); };
    return removeIf(fits, 1) > 0;
}
bool qyBuffSystem::removeHeroOneOKbuff(qyHero& hero) {
    const auto fits = [&](const qyBaseBuff& buff) { return isClearable(buff, hero) && !buff.isDebuff(); };
    return removeIf(fits, 1) > 0;
}
int qyBuffSystem::clearHeroShield(qyHero& hero) {
    const int removed =
        removeIf([&](const qyBaseBuff& buff) { return isClearable(buff, hero) && buff.kind->isShield; });
    hero.shields.clear();
    return removed;
}
void qyBuffSystem::clearHeroImmuneShield(qyHero& hero) {
    removeIf([&](const qyBaseBuff& buff) {
        return isClearable(buff, hero) && buff.buffId() >= BUFF_TYPE_IMMUNE_PHYSICDAMAGE &&
               buff.buffId() <= BUFF_TYPE_IMMUNE_ALLDAMAGE;
    });
}
void qyBuffSystem::removeAll() {
    walk([this](qyBaseBuff& buff) { drop(buff); });
}

void qyBuffSystem::setBuffIsEnd(const qyHero& hero, int buffId) {
    battle_.clock.stir();
    walk([&](qyBaseBuff& buff) { buff.buffIsEnd |= buff.hero == &hero && buff.buffId() == buffId; });
}

// ------------------------------------------------------------------------------------------------ asking

template <class Test>
qyBaseBuff* qyBuffSystem::find(Test test) const {
    const auto found = std::find_if(buffList_.begin(), buffList_.end(),
                                    [&](const auto& buff) { return buff->listed_ && test(*buff); });
    return found == buffList_.end() ? nullptr : found->get();
}

qyBaseBuff* qyBuffSystem::getHeroHasBuff(const qyHero& hero, int buffId) const {
    return find([&](const qyBaseBuff& buff) { return buff.hero == &hero && buff.buffId() == buffId; });
}
int qyBuffSystem::getLayers(const qyHero& hero, int buffId) const {
    const qyBaseBuff* buff = getHeroHasBuff(hero, buffId);
    return buff ? buff->getLayers() : 0;
}
bool qyBuffSystem::heroHasAttackerBuff(const qyHero& hero, int buffId, const qyHero& attacker) const {
    return find([&](const qyBaseBuff& buff) {
        return buff.hero == &hero && buff.buffId() == buffId && buff.attacker == &attacker;
    });
}
int qyBuffSystem::heroHasDeBuffNum(const qyHero& hero) const {
    return static_cast<int>(std::count_if(buffList_.begin(), buffList_.end(), [&](const auto& buff) {
        return buff->listed_ && buff->hero == &hero && buff->isDebuff();
    }));
}
bool qyBuffSystem::heroHasDebuffThisRound(const qyHero& hero) const {
    return find([&](const qyBaseBuff& buff) { return isClearable(buff, hero) && buff.isDebuff(); });
}
bool qyBuffSystem::hasDebuffThisRound(ForceType side) const {
    return std::ranges::any_of(battle_.getLivedHeros(side),
                               [this](const qyHero* hero) { return heroHasDebuffThisRound(*hero); });
}
bool qyBuffSystem::heroHasShield(const qyHero& hero) const {
    return find([&](const qyBaseBuff& buff) { return buff.hero == &hero && buff.kind->isShield; });
}

// ------------------------------------------------------------------------------------------------ ticking

void qyBuffSystem::update() {
    const Walk walk(*this);
    for (std::size_t i = watched_.size(); i-- > 0;) {
        qyBaseBuff& buff = *watched_[i];
        if (!buff.listed_) continue;
        if (buff.kind->setAgain == BuffKind::ESetAgain::EachTick) buff.setStatuses(true);
        if (buff.kind->looksEachTick) buff.update();
        if (buff.isEnd()) drop(buff);
    }
}

void qyBuffSystem::newHeroRound(qyHero& hero) {
    walk([&](qyBaseBuff& buff) {
        if (buff.hero != &hero) return;
        if (buff.kind->setAgain != BuffKind::ESetAgain::Never) buff.setStatuses(true);
        buff.newRound();
        if (buff.isEnd()) drop(buff);
    });
}

void qyBuffSystem::newBigRound(int round) {
    walkOldestFirst([&](qyBaseBuff& buff) { buff.newBigRound(round); });
}

void qyBuffSystem::activeLabelBuff(std::span<qyHero* const> heros) {
    for (const qyHero* hero : heros) {
        walkOldestFirst([&](qyBaseBuff& buff) {
            if (buff.hero == hero) buff.active();
        });
    }
}

void qyBuffSystem::tell(const qyHero& hero, void (qyBaseBuff::*what)()) {
    const Walk walk(*this);
    boost::container::small_vector<qyBaseBuff*, 16> own;
    for (qyBaseBuff* buff : watched_) {
        if (buff->hero != &hero || !buff->kind->make) continue;
        const auto typeOf = [](const qyBaseBuff* each) { return each->kind->type; };
        own.insert(std::ranges::lower_bound(own, buff->kind->type, {}, typeOf), buff);
    }
    for (qyBaseBuff* buff : own) {
        if (buff->listed_) (buff->*what)();
    }
}

void qyBuffSystem::castBegins(qyHero& hero) { tell(hero, &qyBaseBuff::castBegins); }
void qyBuffSystem::turnBegins(qyHero& hero) { tell(hero, &qyBaseBuff::turnBegins); }
void qyBuffSystem::newMyRound(qyHero& hero) { tell(hero, &qyBaseBuff::newMyRound); }
void qyBuffSystem::turnEnds(qyHero& hero) { tell(hero, &qyBaseBuff::turnEnds); }
void qyBuffSystem::carrierStruck(qyHero& hero) { tell(hero, &qyBaseBuff::carrierStruck); }
