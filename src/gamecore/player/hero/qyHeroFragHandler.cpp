/*
 * Compares the fragments held in g_GameData with the hero tables to tell which heroes can be
 * composed, raised a star or offered to the temple. getHeroComposeNeeds picks the star whose price
 * counts, and both isEnough and the sorted list build on it. getHeroCanStarUp takes its price from
 * starCosts instead, and turns to the temple check when the hero isn't owned or has no star left
 * to gain. Nothing is stored here, so each answer follows the game data as it stands at the call.
 */
#include "gamecore/player/hero/qyHeroFragHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/hero/HeroSettings.h"
#include "tables/hero/qyHeroStarUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyTempleTable.h"

namespace {

int soulForStar(int star) { return g_HeroStarUpgradeTable.getOrEmpty(star).gold; }

// The room's present record holds the player level that the next step asks for. At the last level
// there is no following record, so the room can't rise.
bool canRise(const TempleRoom& room) {
    const auto* level = g_TempleTable.getRecord(room.Level);
    return level && g_TempleTable.getRecord(room.Level + 1) && level->requireLvl <= g_Self->getLevel();
}

}  // namespace

int qyHeroFragHandler::getHeroFragCount(int templateId) const {
    const FragEntry* frag = getHeroFragData(templateId);
    return frag ? frag->Count : 0;
}

const FragEntry* qyHeroFragHandler::getHeroFragData(int templateId) const {
    return g_GameData.HeroFragList.find(templateId);
}

// An owned hero is priced at its next star, but never beyond startMax: with a startMax of 8, star
// 5 asks for row 6 and star 8 stays at row 8. One that isn't owned is priced at the star its
// record starts with.
qyHeroFragHandler::Needs qyHeroFragHandler::getHeroComposeNeeds(int templateId) const {
    const auto* record = g_HeroTable.getRecord(templateId);
    const HeroEntry* hero = g_GameData.HeroList.find(templateId);
    int star = 1;
    if (hero) {
        const int last = record ? record->startMax : 0;
        star = std::max(
            hero->HeroBaseInfo.Star < last ? hero->HeroBaseInfo.Star + 1 : hero->HeroBaseInfo.Star, 1);
    } else if (record) {
        star = record->star;
    }
    return {g_HeroTable.getHeroStarUpNeedFrag(templateId, star), soulForStar(star)};
}

bool qyHeroFragHandler::isEnough(const FragEntry& frag) const {
    const double needed = getHeroComposeNeeds(frag.TemplateId).needFrag;
    // A need of 0 means that there is nothing to collect for; without this test any entry would
    // pass.
    return needed > 0 && frag.Count >= needed;
}

bool qyHeroFragHandler::getHeroCanStarUp(int templateId) const {
    const auto* record = g_HeroTable.getRecord(templateId);
    if (!record) return false;
    const HeroEntry* hero = g_GameData.HeroList.find(templateId);
    // Lesser heroes have no way into the temple from their page.
    if (!hero || hero->HeroBaseInfo.Star >= record->startMax)
        return record->rarity >= ERarityType::S &&
               getHeroCanTemple(static_cast<ETempleRoomType>(record->heroType));
    return g_Self->kWealthHandler->canPay(starCosts(hero->HeroBaseInfo));
}

bool qyHeroFragHandler::getHeroCanTemple(std::optional<ETempleRoomType> room) const {
    const double cost = m_kTempleBasetable.templeCost;
    if (!g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Soul, cost)) return false;

    const bool hasRoom = std::ranges::any_of(g_GameData.TempleInfo, [&](const TempleRoom& each) {
        return (!room || each.RoomType == *room) && canRise(each);
    });
    return hasRoom && std::ranges::any_of(g_GameData.HeroList, [&](const HeroEntry& hero) {
               const auto* record = g_HeroTable.getRecord(hero.id());
               return record && hero.HeroBaseInfo.Star >= qyTempleTable::kOfferStar &&
                      record->rarity >= ERarityType::S &&
                      (!room || static_cast<ETempleRoomType>(record->heroType) == *room) &&
                      getHeroFragCount(hero.id()) > 0;
           });
}

std::vector<FragEntry> qyHeroFragHandler::getSortedHeroFragsByType() const {
    auto shownBefore = g_HeroTable.getNeedShowList();
    std::vector<FragEntry> frags;
    for (const FragEntry& frag : g_GameData.HeroFragList) {
        // What is left in shownBefore afterwards has no entry in the bag, so no hero is listed
        // twice.
        shownBefore.erase(frag.TemplateId);
        if (!g_GameData.HeroList.find(frag.TemplateId)) frags.push_back(frag);
    }
    for (const auto& [templateId, type] : shownBefore) {
        if (!g_GameData.HeroList.find(templateId)) frags.push_back({templateId, 0});
    }

    // Compared from the top member down: 30 of 40 fragments make 0.75 and go before 10 of 20,
    // whatever the quality.
    struct Place {
        double collected = 0;
        int quality = 0;
        int star = 0;
        auto operator<=>(const Place&) const = default;
    };
    // Worked out once for each hero, because the sort asks for a place at many comparisons.
    std::unordered_map<int, Place> places;
    for (const FragEntry& frag : frags) {
        const double needed = getHeroComposeNeeds(frag.TemplateId).needFrag;
        const auto* record = g_HeroTable.getRecord(frag.TemplateId);
        places[frag.TemplateId] = {needed > 0 ? frag.Count / needed : 0, record ? record->quality : 0,
                                   record ? record->star : 0};
    }
    std::ranges::stable_sort(frags, std::greater(),
                             [&](const FragEntry& frag) { return places[frag.TemplateId]; });
    return frags;
}
