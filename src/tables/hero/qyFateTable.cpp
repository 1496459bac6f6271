/*
 * Answers which bonds a hero has and, the other way round, which heroes have bonds that name a
 * given hero or piece of equipment.
 */
#include "tables/hero/qyFateTable.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "tables/hero/qyHeroTable.h"

qyFateTable::List qyFateTable::getHeroFateRecord(int heroId, EFateType type) const {
    List fates = getRecordTemplateId(heroId);
    std::erase_if(fates, [&](const auto* fate) { return fate->fateType != type; });
    // The id is negated to turn its order round within a level: ids 12 and 30 that both unlock at
    // level 5 come out as 30, 12.
    std::ranges::sort(fates, {}, [](const auto* fate) { return std::pair(fate->unlockLvl, -fate->id); });
    return fates;
}

std::string qyFateTable::getFateName(int templateId) const {
    constexpr int kMostNames = 13;
    std::string names;
    int count = 0;
    for (const auto& fate : records()) {
        const auto* hero = g_HeroTable.getRecord(fate.templateId);
        // Bonds of heroes without a row don't count towards the limit.
        if (!hero || !std::ranges::count(fate.fateCondition, templateId)) continue;
        names += (count ? "," : "") + hero->name.text;
        if (++count == kMostNames) return names + "......";
    }
    return count ? names : getStringTable(texts::None);
}

bool qyFateTable::isFateEquip(int templateId) const {
    return std::ranges::any_of(
        records(), [&](const auto& fate) { return std::ranges::count(fate.fateCondition, templateId) > 0; });
}
