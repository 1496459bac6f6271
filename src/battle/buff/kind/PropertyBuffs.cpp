#include "battle/buff/kind/PropertyBuffs.h"

// Plain changes of what a unit deals, takes and loses, good or bad by their sign, and immunity to damage.

namespace {

BuffKind property(int type) { return BuffKind(type).debuff(BuffKind::EDebuff::WhenNegative); }

BuffKind immunity(int type) { return BuffKind(type).shield().again(BuffKind::ESetAgain::EachTurn); }

const BuffKinds kinds{
    property(BUFF_TYPE_PROPERTY_HP_LIUXUE).changesHpEachTurn(),
    property(BUFF_TYPE_PROPERTY_HP_UP).changesHpEachTurn(),
    property(BUFF_TYPE_PROPERTY_HP_DOWN).changesHpEachTurn(),
    property(BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC).dealsMore(EDamageKind::Physic),
    property(BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC).dealsMore(EDamageKind::Magic),
    property(BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC).dealsMore(),
    property(BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC).takesLess(EDamageKind::Physic),
    property(BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_MAGIC).takesLess(EDamageKind::Magic),
    property(BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC).takesLess(),
    // Changes by the turn that records may still name.
    BuffKind(2019).neverMade(),
    BuffKind(2020).neverMade(),
    BuffKind(2022).neverMade(),

    immunity(BUFF_TYPE_IMMUNE_PHYSICDAMAGE).sets(EStatus::ImmunePhysic),
    immunity(BUFF_TYPE_IMMUNE_MAGICDAMAGE).sets(EStatus::ImmuneMagic),
    immunity(BUFF_TYPE_IMMUNE_ALLDAMAGE).rises().sets(EStatus::ImmunePhysic | EStatus::ImmuneMagic),
};

}  // namespace
