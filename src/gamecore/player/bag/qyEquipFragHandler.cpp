/*
 * Tells how many fragments the player holds and whether they suffice to compose a piece. Counts
 * come from g_GameData.EquipFragList, while the cost follows from the piece's quality in the item
 * table. The checks for a composable piece and for a notification both rest on isEnough, so they
 * agree on what is enough.
 */
#include "gamecore/player/bag/qyEquipFragHandler.h"

#include "gamecore/GameData.h"
#include "tables/bag/qyEquipQualityTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"
#include "tables/hero/qyHeroTable.h"

int qyEquipFragHandler::getEquipFragCount(int templateId) const {
    const FragEntry* frag = getEquipFragData(templateId);
    return frag ? frag->Count : 0;
}

const FragEntry* qyEquipFragHandler::getEquipFragData(int templateId) const {
    return g_GameData.EquipFragList.find(templateId);
}

// Takes two lookups: the item row gives the quality, and the quality's row gives the fragments and
// gold.
qyEquipFragHandler::Needs qyEquipFragHandler::getEquipComposeNeeds(int templateId) {
    const auto& quality = g_EquipQualityTable.getOrEmpty(g_ItemTable.getOrEmpty(templateId).quality);
    return {quality.composeFragNum, quality.composeGold};
}

// Compares fragments only; the gold that composing costs is not part of the answer.
bool qyEquipFragHandler::isEnough(const FragEntry& frag) {
    return frag.Count >= getEquipComposeNeeds(frag.TemplateId).frags;
}

int qyEquipFragHandler::getEquipFragCanComposeId() const {
    const auto& frags = g_GameData.EquipFragList;
    const auto found = std::ranges::find_if(
        frags, [](const FragEntry& frag) { return g_ItemTable.isEquip(frag.TemplateId) && isEnough(frag); });
    return found == frags.end() ? 0 : found->TemplateId;
}

std::vector<const FragEntry*> qyEquipFragHandler::getFragListByType(EEquipTab tab) const {
    // Other tabs get an empty list, which also keeps hasFragNotify false for them.
    if (tab != EEquipTab::Suipian && tab != EEquipTab::All) return {};
    std::vector<const FragEntry*> frags;
    for (const FragEntry& frag : g_GameData.EquipFragList) {
        if (g_ItemTable.getRecord(frag.TemplateId)) frags.push_back(&frag);
    }
    std::ranges::stable_sort(frags, std::greater(), &FragEntry::Count);
    return frags;
}

bool qyEquipFragHandler::hasFragNotify(EEquipTab tab) const {
    return std::ranges::any_of(getFragListByType(tab), [](const FragEntry* frag) { return isEnough(*frag); });
}

int qyEquipFragHandler::getFragExchangeSoulNum(int heroTemplateId) {
    const auto* hero = g_HeroTable.getRecord(heroTemplateId);
    if (!hero) return -1;
    // Qualities count from 1 and steps from 0, so a hero of quality 3 uses the step at index 2.
    return stepAt(qyDataConfig::m_kCommonCfg.heroExchangeSoul.qualityList, hero->quality - 1).soulNum;
}
