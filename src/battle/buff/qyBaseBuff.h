#pragma once
#include "battle/BattleView.h"
#include "battle/Inherits.h"
#include "battle/Recycled.h"
#include "battle/buff/BuffKind.h"
#include "tables/combat/qyBuffTable.h"

class Battle;

/// One status effect on one unit.
class qyBaseBuff : public Recycled {
public:
    virtual ~qyBaseBuff() = default;

    // What the rules ask all the time stands first, side by side.
    qyHero* hero = nullptr;
    const BuffKind* kind = nullptr;
    const qyBuffRecord* buffRecord = nullptr;
    /// Who gave it, and by which skill; there may be none.
    qyHero* attacker = nullptr;
    const qyBaseSkill* skill = nullptr;

private:
    int heroEndActionIndex_ = 0;
    bool listed_ = true;
    bool applies_ = true;

public:
    /// Ends at the next look.
    bool buffIsEnd = false;
    double param1 = 0;
    double param2 = 0;
    /// For how many turns it was given.
    int givenTurns = 0;
    /// How much later the words over its unit show.
    BattleTime bubbleDelayTime{};

    int buffId() const { return buffRecord->id; }
    bool isDebuff() const;
    /// For buffs that grow when they are given again.
    virtual int getLayers() const { return 1; }

protected:
    /// The last of its turns is over.
    virtual bool hasRunOut() const;
    /// What it does beyond its row, once the row is applied, and once that is taken back.
    virtual void initMy() {}
    virtual void free() {}
    /// After everything that happened in a tick: in its last turn, or always for kinds that ask for it.
    virtual void update() {}
    /// It is given again while it stands (`createLayers`).
    virtual void addLayers(int /*layers*/) {}
    /// A skill sets off so many of them (`spendLayers`).
    virtual void spendLayers(int /*layers*/) {}
    /// A turn of its unit: before anything else; between the turn's hit points and its MP, for the living;
    /// when the buffs count it; and once the unit has acted.
    virtual void turnBegins() {}
    virtual void newMyRound() {}
    virtual void newRound() {}
    virtual void turnEnds() {}
    virtual void newBigRound(int /*round*/) {}
    /// Its unit begins a cast.
    virtual void castBegins() {}
    /// The labels of a side take effect.
    virtual void active() {}
    /// A cast that hit its unit is over.
    virtual void carrierStruck() {}

    Battle& battle() const;
    void bubble(const qyHero& over, ECombatBubble) const;

private:
    friend class qyBuffSystem;
    friend struct BuffKind;
    void begin(int rounds);
    void end();
    void setStatuses(bool on);
    void changeDamage(const BuffKind::DamageChange&, bool on);
};

template <class Buff>
BuffKind& BuffKind::by() {
    make = []() -> std::unique_ptr<qyBaseBuff> { return std::make_unique<Buff>(); };
    listens = !INHERITS(Buff, qyBaseBuff, turnBegins) || !INHERITS(Buff, qyBaseBuff, newMyRound) ||
              !INHERITS(Buff, qyBaseBuff, turnEnds) || !INHERITS(Buff, qyBaseBuff, castBegins) ||
              !INHERITS(Buff, qyBaseBuff, carrierStruck);
    hearsTurns = !INHERITS(Buff, qyBaseBuff, newRound);
    hearsRounds = !INHERITS(Buff, qyBaseBuff, newBigRound);
    return *this;
}
