/*
 * Answers who stands on a side by filtering the lists of its units. Look-ups that return a pointer
 * give null when nobody fits, and the first match when several do. Some ask among the living only,
 * others among all that `getHeros` lists.
 */
#include "battle/Battle.h"
#include "battle/buff/kind/LabelBuffs.h"
#include "battle/skill/qyTargetHandler.h"

// Who stands on the field.

HeroList Battle::getLiveHerosRandomSort(ForceType side) {
    HeroList living = getLivedHeros(side);
    qyTargetHandler::randomTargetList(*this, living);
    return living;
}

qyHero* Battle::getHeroOnSlot(ForceType side, int slot) const {
    return getHeros(side).where([=](const qyHero& hero) { return hero.getFormationIndex() == slot; }).first();
}

// If the first unit found on the slot is dead, the answer is null; no other is looked for.
qyHero* Battle::getLiveHeroByFormationIndex(ForceType side, int slot) const {
    qyHero* hero = getHeroOnSlot(side, slot);
    return hero && !hero->isDie() ? hero : nullptr;
}

qyHero* Battle::getHeroByTemplateId(ForceType side, int templateId) const {
    return getHeros(side)
        .where([=](const qyHero& hero) { return hero.getTemplateId() == templateId; })
        .first();
}

// Compares hit points, not their share of the maximum: 400 of 400 comes before 500 of 5000. On a
// tie the earlier one wins, and a unit without living allies gets itself back.
qyHero& Battle::getFriendMinHpHero(qyHero& hero) const {
    const HeroList friends =
        getLivedHeros(hero.forceType).where([&](const qyHero& ally) { return &ally != &hero; });
    return friends.empty() ? hero : **std::ranges::min_element(friends, {}, &qyHero::curHp);
}

qyHero* Battle::getBossHero() const {
    return getLivedHeros(ForceType::Right).where(std::mem_fn(&qyHero::hasBossHalo)).first();
}

int Battle::getLiveCountryCount(ForceType side, ECountryType country) const {
    return static_cast<int>(std::ranges::count(getLivedHeros(side), country, &qyHero::getCountry));
}

// A tie, or an empty side, is false.
bool Battle::isMorePhysicHero(ForceType side) const {
    const HeroList living = getLivedHeros(side);
    return std::ranges::count_if(living, &qyHero::isPhysic) > std::ranges::count_if(living, &qyHero::isMagic);
}

int Battle::getHeroLabelCount(ForceType side, int label) const {
    const auto bearers = [&](int wanted) {
        return static_cast<int>(
            std::ranges::count_if(getHeros(side), [=](auto* hero) { return hero->hasLabel(wanted); }));
    };
    // Bearers of BAIBIAN add one together, however many they are: two with the label and three
    // with BAIBIAN make 3. Asked for BAIBIAN itself, it is the plain count.
    return bearers(label) + (label != BUFF_TYPE_LABEL_BAIBIAN && bearers(BUFF_TYPE_LABEL_BAIBIAN) > 0);
}
