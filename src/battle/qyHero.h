#pragma once
#include <boost/container/small_vector.hpp>

#include "battle/BattleView.h"
#include "battle/HeroList.h"
#include "battle/HeroLook.h"
#include "battle/HeroShields.h"
#include "battle/HeroStatus.h"
#include "battle/Recycled.h"
#include "battle/Timeline.h"
#include "battle/qyHeroEnergy.h"
#include "battle/skill/qyBaseSkill.h"
#include "protocol/records/BattleInfo.h"
#include "tables/hero/qyHeroTable.h"

class Battle;

/// One of the ten combat attributes: what the unit brought and what the battle added. Never below 0.
struct HeroAttribute {
    double base = 0;
    double bonus = 0;

    operator double() const { return std::max(base + bonus, 0.0); }
    void operator+=(double change) { bonus += change; }
};

/// A guard that takes a share and a flat amount off a hit, by a chance from 0 to 1.
struct ChanceReduce {
    double rate = 0;
    double ratio = 0;
    double abs = 0;
    /// The skill whose name shows when the guard holds.
    const qyBaseSkill* skill = nullptr;
};

/// What changes a unit's hits and those it takes, for physical and for magic attackers apart.
struct DamageModifier {
    /// Added share and flat amount of the damage it deals.
    double ratio = 0;
    double abs = 0;
    /// Factor on and flat amount off the damage it takes.
    double defendRatio = 1;
    double defendAbs = 0;
    ChanceReduce reduce;
};

/// A shield that takes a part off every hit while it is on.
struct RoundReduce {
    bool enable = false;
    double ratio = 0;
    double abs = 0;
};

/// Something that a unit's own skills fill up. Its bar shows while anything is in it.
struct HeroGauge {
    double value = 0;
    double max = 1;

    void add(double amount) { value = std::min(value + amount, max); }
    double percent() const { return value > 0 ? std::min(std::ceil(value * 100 / max), 100.0) : 0; }
};

/// What a change of hit points does to the dead and the dying.
enum class HpRule {
    /// Heals pass the dead by.
    Usual,
    /// And nobody dies of it.
    KeepsOne,
    /// Heals call the dead back.
    Resurrects,
};

enum class HeroState { None, Enter, Show, Fight, Die, Revive, Win };

/// One unit on its slot, from its wave's entrance to the end of the battle.
class qyHero : public Recycled {
public:
    /// Nothing for a unit that the tables don't know.
    static std::unique_ptr<qyHero> create(Battle&, ForceType, const BattleInfo::Hero&, double factor);

    qyHero(const qyHero&) = delete;
    ~qyHero();

    // What the rules ask all the time stands first, side by side.
    double curHp = 0;
    double maxHp = 0;
    double curMp = 0;
    double maxMp = 100;
    /// What it does with its turn.
    qyBaseSkill* curSkill = nullptr;
    /// Turns begun in the battle; buffs count their length in them.
    int accumRoundCount = 0;
    HeroState state = HeroState::None;
    bool isReadyFight = false;
    /// Dead and done with it.
    bool isRealDied = false;

private:
    bool roundEnded_ = false;
    StatusSet statuses_;
    BattleTime deadSince_ = kNever;
    BattleTime mpFullSince_ = kNever;

public:
    // Who it is.
    Battle& battle;
    const ForceType forceType;
    const BattleInfo::Hero& heroBattleData;
    const qyHeroRecord& heroRecord;
    const int avatarId;
    /// The player's whole fight value and VIP level.
    double fv = 0;
    int vip = 0;

    int getTemplateId() const { return heroBattleData.HeroBaseInfo.TemplateId; }
    int getFormationIndex() const { return heroBattleData.HeroBaseInfo.Index; }
    int getLevel() const { return heroBattleData.HeroBaseInfo.Level; }
    bool isAwake() const { return heroBattleData.HeroBaseInfo.AwakeLevel > 0; }
    EAttackType attackType() const { return heroRecord.attackType; }
    bool isPhysic() const { return attackType() == EAttackType::Physic; }
    bool isMagic() const { return attackType() == EAttackType::Magic; }
    bool isForceHero() const { return heroRecord.heroType == EHeroType::Force; }
    bool isIntelligenceHero() const { return heroRecord.heroType == EHeroType::Intelligence; }
    bool isTiliHero() const { return heroRecord.heroType == EHeroType::Tili; }
    /// The confused count as Qun.
    ECountryType getCountry() const { return is(EStatus::Hunluan) ? ECountryType::Qun : heroRecord.country; }
    bool isCountryWei() const { return getCountry() == ECountryType::Wei; }
    bool isCountryShu() const { return getCountry() == ECountryType::Shu; }
    bool isCountryWu() const { return getCountry() == ECountryType::Wu; }
    bool isCountryQun() const { return getCountry() == ECountryType::Qun; }
    bool isSameSide(const qyHero& other) const { return forceType == other.forceType; }
    BattleTime getAnimDuration(std::string_view sequence) const;
    /// "left 5 Caocao", for logs.
    std::string describe() const;

    // Where it is.
    CombatPos getFixPosition() const { return getCombatHeroPos(forceType, getFormationIndex()); }
    /// Where it stands, or runs to.
    CombatPos position;
    /// At once when the time is 0.
    void moveTo(CombatPos to, BattleTime duration);
    /// The same without breaking off its animation.
    void lungeTo(CombatPos to, BattleTime duration);
    /// For a unit whose cast was cut off on the way.
    void returnHome();
    /// Where it is struck from with the skill of that slot.
    CombatPos getBeattackPosition(const qyHero& attacker, int slot) const;

    // Bosses.
    bool hasBossHalo() const { return isBigBoss() || heroBattleData.HeroBaseInfo.Boss == 1; }
    bool isBigBoss() const;
    bool isLegionBoss() const;
    double getBigBossDamagePercent() const;

    // Attributes.
    double force = 0;
    double intelligence = 0;
    double tili = 0;
    HeroAttribute physicAttack, physicDefend, magicAttack, magicDefend;
    HeroAttribute hit, dodge, violent, tough, pierceDamage, block;
    /// The one bonus that never goes below 0.
    void addBlock(double change) { block.bonus = std::max(block.bonus + change, 0.0); }

    DamageModifier& damageOf(EAttackType type) {
        return type == EAttackType::Physic ? physicDamage_ : magicDamage_;
    }
    /// More damage dealt by physical and magic attacks; take back with the negative.
    void addExtraDamage(double ratio, double abs = 0);
    /// Less damage taken by both.
    void addExtraDamageDefend(double ratio, double abs = 0);
    /// Added share and flat amount of its hits on the stunned, silenced and sealed.
    double targetDebuffDamageAddRatio = 0;
    double targetDebuffDamageAddAbs = 0;
    /// Against attackers of both kinds.
    ChanceReduce pmReduce;
    RoundReduce roundReduce;
    /// Against physical attackers only, and one that covers a whole side.
    RoundReduce physicRoundReduce, sideRoundReduce;
    double extraViolentPercent = 0;
    double extraViolentAbs = 0;
    /// Its next cast lands nothing but critical hits.
    bool nextMustViolent = false;
    /// How much more heals do for it.
    double cureExtraPercent = 0;

    // Hit points and morale.
    /// What buffs give or take at each of its turns.
    double buffRoundHpAdd = 0;
    HeroShields shields;
    qyHeroEnergy energy;
    /// A count of its own make, if its skills keep one.
    HeroCounter* counter = nullptr;
    /// The damage or morale that it saves up.
    HeroGauge accumulator;

    /// The maximum that it brought.
    double baseMaxHp() const { return baseMaxHp_; }
    bool isDie() const { return curHp <= 0; }
    double getHpPercent() const { return std::min(std::ceil(curHp * 100 / maxHp), 100.0); }
    double getMpPercent() const { return std::min(std::ceil(curMp * 100 / maxMp), 100.0); }
    /// Every change of hit points passes here. The source is credited with it; there may be none.
    void addHp(qyHero* source, double change, HpShow show = {}, HpRule rule = HpRule::Usual);
    /// Heals, with the sound of it.
    void cure(qyHero* source, double amount, HpShow show = {});
    /// The same, and the dead rise by it.
    void resurrect(qyHero* source, double amount, HpShow show = {});
    void addMp(double change);
    /// Changes morale and says so over the unit.
    void addMpAndTell(double change);
    /// A share of the maximum it brought; the unit is healed by the gain.
    void addBuffMaxHp(qyHero* source, double fraction, HpShow show = {});
    /// In points, gained or lost, without a word.
    void addBuffMaxHpPoint(double points);
    void reduceBuffMaxHp(double fraction);

    /// Its buffs, oldest first, with some that have just ended. Only `qyBuffSystem` goes through them.
    std::vector<qyBaseBuff*> buffList;
    /// Those that may do something with its turns and casts, in the order of their types.
    std::vector<qyBaseBuff*> listeningBuffs;

    // States.
    bool is(EStatus status) const { return statuses_[static_cast<std::size_t>(status)]; }
    bool isAny(const StatusSet& which) const { return (statuses_ & which).any(); }
    bool isAll(const StatusSet& which) const { return (statuses_ & which) == which; }
    void set(EStatus status, bool on = true) { statuses_.set(static_cast<std::size_t>(status), on); }
    void set(const StatusSet& which, bool on) { statuses_ = on ? statuses_ | which : statuses_ & ~which; }
    /// A buff of that type is on it.
    bool has(int buffType) const;
    /// No hit does anything to it.
    bool isUntouchable() const;
    bool isChaofeng() const { return chaofengSrc != nullptr; }
    /// Who taunts it.
    qyHero* chaofengSrc = nullptr;
    /// The two of a duel: who opened it holds the other as target.
    qyHero* sourceDuijue = nullptr;
    qyHero* targetDuijue = nullptr;
    qyHero* lastAttacker = nullptr;
    void setLabel(int label) { labels_.push_back(label); }
    bool hasLabel(int label) const { return std::ranges::find(labels_, label) != labels_.end(); }

    // Skills.
    std::vector<std::unique_ptr<qyBaseSkill>> skillList;
    qyBaseSkill* bigSkill = nullptr;
    /// What any of them has an answer to.
    SkillEvents hears;
    template <class Tell>
    void tellSkills(ESkillEvent event, Tell tell) const {
        if (!hasAnswerTo(event)) return;
        for (const auto& each : skillList) {
            if (each->hears[static_cast<std::size_t>(event)]) tell(*each);
        }
    }
    bool hasAnswerTo(ESkillEvent event) const { return hears[static_cast<std::size_t>(event)]; }
    int getSkillLevel(int skillId) const;
    /// The skill of that slot, if it has learnt it.
    qyBaseSkill* skill(int slot) const;
    void execPassiveSkill(EPassiveTriggerType);

    // Turns.
    void clearRoundFlag();
    void roundBegin();
    void roundBeginQteNormal();
    bool isRoundEnd() const { return roundEnded_; }
    /// It lives, and hasn't acted to the end in this round.
    bool isTurnDue() const { return !isDie() & !roundEnded_; }
    /// It has the morale for its ultimate, somebody to strike, and nothing that keeps it from it. A treasure
    /// that strikes only delays it.
    bool isReadyForUltimate() const;
    /// The ultimate, if it may cast it now. Its morale is spent by that.
    bool checkAndExecBigSkill();
    /// Stunned, silenced, exiled and the like: it keeps its morale until that is over.
    bool isKeptFromUltimate() const;
    bool checkAutoBigSkill();
    /// It was when it last looked.
    bool isMpFull() const { return mpFullSince_ != kNever; }
    /// For how long its morale must have been full.
    static constexpr BattleTime kBeforeUltimate = 1_s;
    /// Some skills keep their unit from combos.
    bool canExecQte = true;
    static constexpr int kNoRound = -100;
    /// The rounds in which it last began a combo, and in which it was last the target of one.
    int lastQteLeftRound = kNoRound;
    int lastQteRightRound = kNoRound;
    /// The round in which it was killed.
    int dieRound = 0;

    // Life on the field.
    /// Its passives have been asked about this death, or mustn't be.
    bool isDeathAnswered = false;
    /// The skill that it has still to run, lying dead, if any.
    qyBaseSkill* dueDeathSkill() const {
        return isDie() && hasAnswerTo(ESkillEvent::DeathActionDue) ? findDueDeathSkill() : nullptr;
    }
    /// It lies dead, but whoever struck it hasn't asked its passives yet, or one of them is due.
    bool mayRise() const;
    /// What it plays when it enters, and when it rises again: nothing for a return of half a second.
    std::string_view showSequence = ANIMATION_SEQUENCE_SHOW;
    std::string_view reviveSequence = ANIMATION_SEQUENCE_IDLE;
    /// How it rests and how it takes a blow; a stance has its own.
    std::string_view idleSequence = ANIMATION_SEQUENCE_IDLE;
    std::string_view behitSequence = ANIMATION_SEQUENCE_BEHIT;
    HeroLook look;
    void setCurrState(HeroState next);
    /// How long a death-triggered skill waits for the fall.
    BattleTime getDiedDeltaTime() const;
    /// Something may have begun or ended for it since it last looked: for most units, most of the time,
    /// nothing has.
    bool isRestless() const {
        const bool isDead = isDie();
        const bool isUnsettled = state != (isDead ? HeroState::Die : HeroState::Fight);
        const bool hasDied = isDead != (deadSince_ != kNever);
        const bool hasFilled = (curMp < maxMp) != (mpFullSince_ == kNever);
        const bool acts = !roundEnded_ & (curSkill != nullptr);
        return isUnsettled | hasDied | hasFilled | acts;
    }
    void update();

    /// What its skills do, step by step, and what becomes of its body. An ultimate freezes both.
    Timeline casting;
    Timeline body;
    /// Plays the steps of a cast, in the turn of the skill that it acts for.
    void cast(qyBaseSkill& skill, std::vector<Timeline::Step>& steps);
    void pause();
    void resume() {
        if (isFrozen_) thaw();
    }
    /// For how long it has stood still in this battle.
    BattleTime getFrozenTime() const;

    double damageStat = 0;
    double cureStat = 0;
    double behitStat = 0;
    int killStat = 0;

private:
    qyHero(Battle&, ForceType, const BattleInfo::Hero&, const qyHeroRecord&);
    void takeAttributes(double factor);
    void takeBossHp();
    void loadSkill();
    void takeMaxHp();

    bool isTurnLost() const;
    void newMyRound();
    bool act();
    bool actDead();
    qyBaseSkill* nextSequenceSkill();
    void endTurn();

    void thaw();
    void cutCast();
    void endCutCast();
    bool isFallDue() const;
    void enterState(HeroState);
    void leaveState();
    void enterField();
    void createLabelBuffs();
    void die();
    void answerDeath();
    qyBaseSkill* findDueDeathSkill() const;
    void endDying();
    void revive();

    DamageModifier physicDamage_;
    DamageModifier magicDamage_;
    double baseMaxHp_ = 0;
    double buffMaxHpAdd_ = 0;
    double bigBossInitHp_ = 0;
    boost::container::small_vector<int, 4> labels_;

    boost::container::small_vector<int, 6> mySkillSequence_;
    int curSkillSequenceIndex_ = -1;
    bool isFrozen_ = false;
    BattleTime frozenSince_{};
    BattleTime frozenFor_{};
    qyBaseSkill* castingFor_ = nullptr;
    bool isCastCut_ = false;

    BattleTime stateSince_{};
    BattleTime stateDuration_{};
    qyHero* killer_ = nullptr;
    bool diedEnded_ = true;
};

/// A skill of the unit by its class; nothing while it isn't learnt.
template <class Skill>
Skill* siblingOf(const qyHero& hero) {
    for (const auto& skill : hero.skillList) {
        // One program knows each class once, so there is no need to compare their names.
        if (auto& learnt = *skill; &typeid(learnt) == &typeid(Skill)) return static_cast<Skill*>(&learnt);
    }
    return nullptr;
}
