#pragma once
#include "battle/BattleView.h"
#include "battle/buff/BuffKind.h"
#include "tables/combat/qyBuffTable.h"

class Battle;

/// One status effect on one unit.
class qyBaseBuff {
public:
    virtual ~qyBaseBuff() = default;

    /// Who gave it, and by which skill; there may be none.
    qyHero* attacker = nullptr;
    const qyBaseSkill* skill = nullptr;
    qyHero* hero = nullptr;
    const qyBuffRecord* buffRecord = nullptr;
    const BuffKind* kind = nullptr;
    double param1 = 0;
    double param2 = 0;
    /// For how many turns it was given.
    int givenTurns = 0;
    /// How much later the words over its unit show.
    BattleTime bubbleDelayTime{};
    /// Ends at the next look.
    bool buffIsEnd = false;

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
    /// After everything that happened in a tick, for kinds that ask for it.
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
    void begin(int rounds);
    void end();
    void setStatuses(bool on);
    void changeDamage(const BuffKind::DamageChange&, bool on);

    bool applies_ = true;
    bool listed_ = true;
    /// It ends only with its turns or its unit.
    bool isPlain_ = false;
    int heroEndActionIndex_ = 0;
};
