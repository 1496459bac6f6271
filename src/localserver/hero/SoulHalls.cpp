/*
 * Sells souls for the slots of the soul halls and turns them into attributes for heroes. Only the
 * purchases are kept, in the kHalls note; bonusOf works out what a slot adds, both for the answers
 * to the player and for the strength hook that runs when heroes are recounted. The same hallInfo
 * is told on request, after a purchase and at login. The number of souls bought also feeds a
 * ranking.
 */
#include "localserver/Costs.h"
#include "localserver/Note.h"
#include "localserver/Tell.h"
#include "localserver/entryOf.h"
#include "localserver/hero/Recount.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/rank/Ranking.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/SoulHall.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroSoulTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

/// What was bought. What it adds changes with the heroes' stars, and is worked out when asked for.
const Note<std::vector<SoulHall>> kHalls{"SoulHalls"};

SoulHall::Bonus bonusOf(const Role& role, int hallId, const SoulHall::Slot& slot) {
    double points = 0;
    for (const SoulHall::Soul& bought : slot.SoulList)
        points += g_HeroSoulTable.getOrEmpty(bought.HeroSoulId).getAddition(slot.Position);
    if (const HeroEntry* hero = role.game.HeroList.find(g_HeroSoulHallTable.getHeroID(hallId, slot.Position)))
        points *= 1 + qyHeroSoulTable::starBonus(hero->HeroBaseInfo.Star);
    return {slot.Position, qyHeroSoulRecord::attributeAt(slot.Position), std::round(points)};
}

SoulHalls hallInfo(const Role& role) {
    // A copy on purpose: the sorting and the bonuses added below are for the answer and must not
    // get into the saved note.
    std::vector<SoulHall> halls = kHalls.of(role);
    for (SoulHall& hall : halls) {
        std::ranges::sort(hall.HeroSoulList, {}, &SoulHall::Slot::Position);
        for (const SoulHall::Slot& slot : hall.HeroSoulList)
            hall.HeroAddAttrList.push_back(bonusOf(role, hall.HallId, slot));
    }
    return {halls};
}

Reply buy(const Request& request) {
    Role& role = request.role;
    const int position = request.body["Position"].integer();
    const auto* record = g_HeroSoulHallTable.getRecord(request.body["HallId"].integer());
    const auto* soul = g_HeroSoulTable.getRecordUseId(request.body["HeroSoulId"].integer());
    if (!record || !soul) return EErrorCode::IllegalRequest;
    // Hall and soul each have an opening level, and the higher one counts.
    if (role.level() < std::max(record->openLevel, soul->openLevel)) return EErrorCode::LevelLocked;
    // The slot's own hero must be owned before souls can be bought for it.
    if (!role.game.HeroList.find(record->heroId.number(position))) return EErrorCode::NotOwned;

    // A reference into the note, so that the purchase below is saved with it.
    SoulHall& hall = entryOf(kHalls.of(role), &SoulHall::HallId, record->id);
    // Each soul can be bought once for a position; this is checked before payment.
    if (hall.holds(position, soul->id)) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(role, {soul->price})) return *lack;
    entryOf(hall.HeroSoulList, &SoulHall::Slot::Position, position).SoulList.push_back({soul->id});
    return answerWith(hallInfo(role));
}

double soulsOf(const Role& role) {
    std::size_t souls = 0;
    for (const SoulHall& hall : kHalls.of(role)) {
        for (const SoulHall::Slot& slot : hall.HeroSoulList) souls += slot.SoulList.size();
    }
    return static_cast<double>(souls);
}

/// The others have bought two with every level since the halls opened for them.
double soulsOfOther(const GameData& other) {
    // If the halls open at level 30, a player of level 45 counts as having 2 * 15 = 30 souls.
    return 2 * (other.BaseInfo.Level -
                g_HeroSoulHallTable.getOrEmpty(g_HeroSoulHallTable.getMinForceId()).openLevel);
}

/// Every hero of a country has what all slots of its halls add.
void addSouls(const Role& role, const HeroEntry& hero, AttributeGains& gains) {
    const ECountryType country = g_HeroTable.getOrEmpty(hero.id()).country;
    for (const SoulHall& hall : kHalls.of(role)) {
        // Halls of other countries add nothing to this hero. Within its own country's halls it
        // gains from all slots, not only from the one that bears its id.
        if (g_HeroSoulHallTable.getOrEmpty(hall.HallId).country != country) continue;
        for (const SoulHall::Slot& slot : hall.HeroSoulList) {
            const SoulHall::Bonus bonus = bonusOf(role, hall.HallId, slot);
            gains.add(bonus.AttrType, bonus.AttrValue);
        }
    }
}

const HeroStrength strength{addSouls};
const Rankings souls{{ERankType::HeroSoul, soulsOf, soulsOfOther}};
const RegisterServices<EFuncType::HeroSoul> services{
    {MSG_ID::WS_HeroSoul_GetInfo_Req, tellWhenAsked<hallInfo>},
    {MSG_ID::WS_HeroSoul_Buy_Req, buy},
};
const OnLoginAnswer toldAtLogin{tellOf<hallInfo>};

}  // namespace
