#include "battle/buff/kind/MiscBuffs.h"
#include "tests/battle/BattleFixture.h"
#include "tests/battle/FightOptions.h"

// Battles of everybody against everybody, watched for who rises, who strikes, who is struck and who answers.

namespace {

/// Sits in a unit and hears what its passives are asked and told.
struct Ear final : qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    void action(Cast&) override { deathsHeard += hero->isDie() ? 1 : 0; }
    void onBeaten() override {
        isUncalledFor |=
            strikers.empty() && !std::exchange(isOneDue, false) && !hero->is(EStatus::AnswersControl);
        isUnsureWho = strikers.size() > 1;
        if (!strikers.empty()) strikers.erase(strikers.begin());
        blowSince = kNever;
    }
    void onUltimateEnded(const qyHero& caster) override {
        if (hears_) hears_(caster);
    }

    std::function<void(const qyHero& caster)> hears_;
    /// Since it last died.
    int deathsHeard = 0;
    bool isUncalledFor = false;
    /// The casts that have hit it. Each asks once.
    std::set<const qyBaseSkill*> strikers;
    /// The last to ask was one of several: who strikes again may be that one, and then another is still due.
    bool isUnsureWho = false;
    bool isOneDue = false;
    /// One that did damage, and must be answered.
    BattleTime blowSince = kNever;
};

/// What one unit is in the middle of.
struct Notes {
    Ear* ear = nullptr;
    BattleTime diedAt = kNever;
    /// Its missiles land then, and may do something a moment later.
    std::vector<BattleTime> landings;
    BattleTime paidAt = kNever;
    int ultimatesBegun = 0;
    /// Those that other skills turned into. They may count, too.
    int ultimatesForNothing = 0;
    int ultimatesEnded = 0;
    int ultimatesCast = 0;
    /// So many points bring it one for nothing.
    bool buysUltimates = false;
    /// How many it had cast when its points were last enough for a free one; nothing while they aren't.
    std::optional<int> castWhenFull;
    /// By slot, the first blows of its cast.
    struct Aim {
        BattleTime at = kNever;
        bool isAtTheLiving = false;
        bool isAnybodyLeft = false;
        bool isAtComboTarget = false;
    };
    std::array<Aim, 5> aims;
    /// Whom the combo has struck that it goes on with, or that has just ended with it.
    const qyHero* comboTarget = nullptr;
    bool isHeldByCombo = false;
    bool hasFallen = false;
    /// It lies dead, and nobody else may call it back. Who rises has lost that state already.
    bool isGoneForGood = false;
};

struct Referee final : BattleView {
    Battle* battle = nullptr;
    std::map<const qyHero*, Notes> notes;

    void breach(const qyHero& hero, std::string_view what) const {
        ADD_FAILURE() << fmt::format("{:.2f} s: {} {}", toSeconds(hero.battle.clock.now()), hero.describe(),
                                     what);
    }

    void waveEntered(ForceType side, int) override {
        for (qyHero* hero : battle->getHeros(side)) {
            auto ear = std::make_unique<Ear>();
            qySkillSystem::teach(*hero, *ear, hero->getTemplateId() * 10);
            notes[hero].ear = ear.get();
            notes[hero].buysUltimates = std::ranges::any_of(hero->skillList, [](const auto& skill) {
                const std::string& words = skill->skillRecord->descBase.text;
                return words.find("满") != std::string::npos &&
                       words.find("无需怒气追加大招") != std::string::npos;
            });
            hero->skillList.push_back(std::move(ear));
        }
        // One is enough to hear of everybody.
        for (auto& [hero, each] : notes) {
            if (!each.ear) continue;
            each.ear->hears_ = {};
            // What is still to be settled goes with the wave.
            each.ear->blowSince = kNever;
        }
        notes.at(battle->getAllHeros().first()).ear->hears_ = [this](const qyHero& caster) {
            Notes& its = notes.at(&caster);
            if (++its.ultimatesEnded > its.ultimatesBegun + its.ultimatesForNothing)
                breach(caster, "ends an ultimate twice");
        };
    }
    void turnBegan(const qyHero& hero) override {
        const auto answers = [&](EPassiveTriggerType trigger) {
            return std::ranges::any_of(hero.skillList, [&](const auto& skill) {
                return skill->passiveTriggerType == trigger && skill->isActioning();
            });
        };
        if (answers(EPassiveTriggerType::DeathAttack))
            breach(hero, "cuts its answer to its death off by its own turn");
        if (hero.casting.busy() && answers(EPassiveTriggerType::Beattacked))
            breach(hero, "cuts its answer to a blow off by its own turn");
        if (!battle->options.isPvP() && battle->leftPlayer.legend.isCanExec())
            battle->order(BattleOrder::Kind::Legend);
    }

    // Who rises.
    void hpChanged(const qyHero& hero, double, const HpShow&) override {
        Notes& its = notes[&hero];
        if (!hero.isDie() && its.ear) its.ear->deathsHeard = 0;
        its.diedAt = hero.isDie() ? std::min(its.diedAt, hero.battle.clock.now()) : kNever;
    }
    void died(const qyHero& hero) override { notes.at(&hero).hasFallen = true; }
    void revived(const qyHero& hero) override {
        notes.at(&hero).hasFallen = false;
        const auto promises = [](const qyHero* unit) {
            return std::ranges::any_of(unit->skillList, [](const auto& skill) {
                const std::string& words = skill->skillRecord->descBase.text;
                return words.find("复活") != std::string::npos || words.find("阵亡") != std::string::npos;
            });
        };
        const auto mayCall = [&](const qyHero* ally) {
            return ally == &hero ||
                   (!notes[&hero].isGoneForGood && ally->casting.lastStep() == battle->clock.now());
        };
        const bool isCalled = std::ranges::any_of(battle->getHeros(hero.forceType), [&](const qyHero* ally) {
            return promises(ally) && mayCall(ally);
        });
        if (!isCalled && !hero.has(BUFF_TYPE_MISC_FENGMING)) breach(hero, "rises, and nobody called it back");
        if (std::ranges::any_of(hero.buffList, [&](const qyBaseBuff* buff) {
                return buff->kind->removeWhenDied && hero.has(buff->buffId());
            }))
            breach(hero, "rises with a state that its death ends");
    }
    void buffAdded(const qyBaseBuff& buff) override {
        if (buff.kind->removeWhenDied && buff.hero->isDie())
            breach(*buff.hero, "is given a state as it falls");
    }

    // Who strikes, and whom.
    void mpChanged(const qyHero& hero, double change) override {
        // All that it has, between casts: enemies may take the same away while an ultimate goes on.
        const bool isActing = hero.curSkill && hero.curSkill->isActioning();
        if (change < 0 && hero.curMp == 0 && !isActing) notes[&hero].paidAt = hero.battle.clock.now();
    }
    void ringShown(const qyHero&, const qyHero&, BattleTime closes) override {
        battle->later(closes * 2 / 3, [this] { battle->order(BattleOrder::Kind::Tap); });
    }
    void skillBegan(const qyBaseSkill& skill) override {
        Notes& its = notes.at(skill.hero);
        its.aims = {};
        const qyHero* comboTarget = battle->qte.getTargetOf(*skill.hero);
        its.isHeldByCombo =
            comboTarget && skill.isQteRedoing() && skill.hero->getTemplateId() != kStrikesAnySlot;
        if (comboTarget || !skill.srcSkill->isQteRedoing()) its.comboTarget = comboTarget;
        its.ultimatesCast += skill.isUltimate();
        // One that goes on in its own turn is the same, but for those who buy a second.
        const bool isAnother = skill.srcSkill != &skill || its.buysUltimates;
        if (skill.isUltimate() && isAnother && its.paidAt != battle->clock.now()) {
            ++its.ultimatesForNothing;
            if (skill.hero->isKeptFromUltimate())
                breach(*skill.hero, "casts an ultimate that it is kept from");
        }
        if (skill.srcSkill->isUltimate() && std::exchange(its.paidAt, kNever) == battle->clock.now()) {
            if (its.ultimatesEnded < its.ultimatesBegun) breach(*skill.hero, "never ended its last ultimate");
            ++its.ultimatesBegun;
        }
    }
    void missile(const qyHero&, const qyHero& to, const qyBaseSkill& skill, BattleTime flight) override {
        land(skill, flight);
        aim(skill, to);
    }
    void missileAt(const qyBaseSkill& skill, CombatPos, CombatPos, BattleTime flight) override {
        land(skill, flight);
    }
    void land(const qyBaseSkill& skill, BattleTime flight) {
        notes.at(skill.hero).landings.push_back(battle->clock.now() + flight);
    }
    void struck(const Hit& hit) override {
        Notes& its = notes.at(&hit.attacker);
        const BattleTime now = battle->clock.now();
        const bool isAnswerToDeath =
            hit.skill.srcSkill->passiveTriggerType == EPassiveTriggerType::DeathAttack;
        const bool lands = std::ranges::any_of(its.landings, [&](BattleTime landing) {
            return now == landing || now == landing + FIGHT_RANGEWAIT_TIME;
        });
        if (its.diedAt < now && !hit.isBurn && !lands && !isAnswerToDeath)
            breach(hit.attacker, "strikes, though it is dead");
        if (!hit.isBurn && !lands) aim(hit.skill, hit.target);
        if (hit.isBurn) return;
        Ear& ear = *notes.at(&hit.target).ear;
        if (!ear.strikers.insert(hit.skill.srcSkill).second) ear.isOneDue |= ear.isUnsureWho;
        // Nobody answers a combo, nor what its unit had thrown before.
        const qyBaseSkill* doing = hit.attacker.curSkill;
        const bool isOfCombo = hit.skill.srcSkill->isQteRedoing() || (doing && doing->isQteRedoing());
        if (hit.damage > hit.absorbed && !isOfCombo) ear.blowSince = std::min(ear.blowSince, now);
    }
    /// The first blows of a cast fall together, or in one sweep.
    void aim(const qyBaseSkill& skill, const qyHero& target) {
        Notes& its = notes.at(skill.hero);
        Notes::Aim& first = its.aims[static_cast<std::size_t>(skill.skillSeqIndex)];
        const BattleTime now = battle->clock.now();
        first.at = std::min(first.at, now);
        if (now - first.at > kSweep) return;
        if (now == first.at)
            first.isAnybodyLeft |= std::ranges::any_of(
                battle->getLivedHeros(target.forceType),
                [&](const qyHero* each) { return each != skill.hero && !each->is(EStatus::Linghun); });
        // A combo holds its own blows to its target, dead or not.
        first.isAtTheLiving |= notes.at(&target).diedAt >= first.at ||
                               (skill.isQteRedoing() && battle->qte.getTargetOf(*skill.hero) == &target);
        first.isAtComboTarget |= &target == its.comboTarget;
    }
    static constexpr BattleTime kSweep = 0.6_s;
    /// CaopiSP, whose stones fall where there is room for them.
    static constexpr int kStrikesAnySlot = 1106;

    /// Points that are good for a free ultimate go only for one.
    void countPoints(const qyHero& hero, Notes& its) const {
        if (!its.buysUltimates) return;
        const bool isForNothing = its.castWhenFull == its.ultimatesCast && hero.energy.getCount() == 0;
        if (isForNothing && !hero.isDie() &&
            !battle->getCombatPlayer(getFlipForceType(hero.forceType)).isAllDied())
            breach(hero, "spends its points on an ultimate that doesn't come");
        its.castWhenFull = hero.energy.isFull() ? std::optional(its.ultimatesCast) : std::nullopt;
    }
    /// After every tick.
    void look() {
        const BattleTime now = battle->clock.tick();
        for (const qyHero* hero : battle->getAllHeros()) {
            Notes& its = notes.at(hero);
            if (its.ear->isUncalledFor) breach(*hero, "answers, though nobody struck it");
            if (its.ear->deathsHeard > 1) breach(*hero, "answers one death twice");
            // Whoever struck it asks when that cast is over.
            BattleTime& blowSince = its.ear->blowSince;
            const bool isBusy = battle->isStruck(*hero) || battle->qte.isRunning();
            if (blowSince != kNever && (hero->isDie() || isBusy)) blowSince = now;
            if (blowSince != kNever && now - blowSince > 1_s) breach(*hero, "never answered a blow");
            countPoints(*hero, its);
            its.isGoneForGood = hero->isDie() && hero->is(EStatus::Yanmie);
            for (const Notes::Aim& first : its.aims) {
                if (first.at == kNever || now - first.at <= kSweep) continue;
                if (its.isHeldByCombo && &first == its.aims.data() && !first.isAtComboTarget)
                    breach(*hero, "goes on with its combo against somebody else");
                if (its.comboTarget) continue;
                if (first.isAnybodyLeft && !first.isAtTheLiving) breach(*hero, "strikes only the dead");
            }
        }
    }
    /// Whoever lies dead in the end was asked for its answer, but for those whom a combo killed.
    void judgeEnd() const {
        const bool isOutOfTime = battle->round.isTimeOver() || (battle->state.hasTimeLimit() &&
                                                                battle->state.getTimeLeft() == BattleTime{});
        for (const qyHero* hero : battle->getAllHeros()) {
            const Notes& its = notes.at(hero);
            if (its.ultimatesBegun > its.ultimatesEnded + 1) breach(*hero, "never ended an ultimate");
            if (hero->isDie() && !its.hasFallen) breach(*hero, "is dead, and still stands in the end");
            if (!hero->isRealDied || isOutOfTime) continue;
            if (its.ear->deathsHeard == 0 && !hero->isDeathAnswered) breach(*hero, "died without an answer");
            if (hero->dueDeathSkill()) breach(*hero, "should have risen");
        }
    }
};

void watch(const BattleInfo& record, std::int64_t seed) {
    Referee referee;
    Battle battle(record, randomOptions(seed), referee);
    referee.battle = &battle;
    while (!battle.isFinished() && !testing::Test::HasFailure()) {
        battle.advance();
        referee.look();
    }
    referee.judgeEnd();
}

/// RANDOM_BATTLES=100000 for a thorough look.
std::int64_t wantedBattles(int usually) {
    const char* wanted = std::getenv("RANDOM_BATTLES");
    return wanted ? std::atoi(wanted) : usually;
}

}  // namespace

TEST(Rules, HoldInBattlesOfAllKinds) {
    const std::int64_t first = 1 + std::int64_t{GTEST_FLAG_GET(random_seed)} * 1'000'000;
    for (std::int64_t seed = first; seed < first + wantedBattles(300); ++seed) {
        SCOPED_TRACE(seed);
        watch(randomRecord(seed), seed);
        ASSERT_FALSE(HasFailure());
    }
}

/// Units that seldom meet, and put a rule to the test when they do.
TEST(Rules, HoldWhereTheyAreHardestToKeep) {
    constexpr int kSimayiSP = 1105, kGanfurenSP = 2111, kPangtongSP = 2116, kZhangzhaoSP = 3112,
                  kXushuSP = 2108, kHuatuo = 4010, kSunquanSP = 3114, kWeiyanSP = 2112, kZhangjiao = 4017,
                  kXushengSP = 3108, kLuxunSP = 3103, kHanxiandiSP = 4107, kDongbaiSP = 4101;
    const struct {
        std::string_view rule;
        std::vector<int> left, right;
    } meetings[] = {
        {"whom SimayiSP has killed nobody calls back", {kSimayiSP}, {kGanfurenSP, kHuatuo}},
        {"who is kept from ultimates has none for nothing",
         {kZhangzhaoSP, kXushuSP},
         {kZhangzhaoSP, kSunquanSP}},
        {"who rises by the phoenix is free of all states", {kPangtongSP}, {kSunquanSP, kZhangjiao}},
        {"a combo goes on against whom it has struck", std::vector(5, kWeiyanSP), {}},
        {"who is struck answers before its own turn", {kXushengSP, kLuxunSP}, {kHanxiandiSP, kDongbaiSP}},
    };
    const std::int64_t first = 1 + std::int64_t{GTEST_FLAG_GET(random_seed)} * 1'000'000;
    for (const auto& [rule, left, right] : meetings) {
        for (std::int64_t seed = first; seed < first + wantedBattles(60); ++seed) {
            SCOPED_TRACE(fmt::format("{}, {}", rule, seed));
            watch(randomRecord(seed, left, right), seed);
            ASSERT_FALSE(HasFailure());
        }
    }
}
