/*
 * Takes offers of hero fragments into the temple's three rooms and turns what the rooms have
 * reached into strength for heroes. An offer is checked, paid pair by pair into the room's
 * experience, and then raised to levels all at once, after which nameBuffs works out which buff is
 * in force. The rooms lie in the player's TempleInfo, which both the strength of heroes and the
 * buffs of a wave read. A room's SkillId follows from its level, so nameBuffs has to run after a
 * level changes.
 */
#include "localserver/hero/Temple.h"

#include "localserver/Costs.h"
#include "localserver/Services.h"
#include "localserver/combat/BattleBonus.h"
#include "localserver/entryOf.h"
#include "localserver/hero/Recount.h"
#include "localserver/role/NewRole.h"
#include "protocol/hero/Messages.h"
#include "tables/combat/qyBuffTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyTempleTable.h"

namespace {

constexpr std::array kRooms = {ETempleRoomType::Force, ETempleRoomType::Intelligence, ETempleRoomType::Tili};

// By reference, so that what callers write to the room stays in TempleInfo.
TempleRoom& roomOf(Role& role, ETempleRoomType type) {
    return entryOf(role.game.TempleInfo, &TempleRoom::RoomType, type);
}

// The numbers of hero types and room types have to agree, as one is cast to the other here and in
// roomGains.
bool suits(int heroId, ETempleRoomType room) {
    const qyHeroRecord& hero = g_HeroTable.getOrEmpty(heroId);
    return hero.rarity >= ERarityType::S && static_cast<ETempleRoomType>(hero.heroType) == room;
}

// Walks the levels upwards, so the records must be in rising order. The last buff up to the room's
// level stays in SkillId, and the first different one above it is the next. If levels 1 to 5 name
// buff 7 and level 6 names 8, a room of level 3 gets 7, then 8 with unlock level 6. Past the last
// change both next fields stay 0.
void nameBuffs(TempleRoom& room) {
    room.SkillId = room.NextSkillId = room.NextSkillUnlockLevel = 0;
    for (const qyTempleRecord& level : g_TempleTable.records()) {
        const int buff = level.skillId.number(static_cast<int>(room.RoomType));
        // A level that repeats the buff in force isn't a next buff; 0 stands for no buff.
        if (buff == 0 || buff == room.SkillId) continue;
        if (level.lvl > room.Level) {
            room.NextSkillId = buff;
            room.NextSkillUnlockLevel = level.lvl;
            return;
        }
        room.SkillId = buff;
    }
}

std::optional<EErrorCode> takeFragments(Role& role, ETempleRoomType room, int heroId, int count) {
    const HeroEntry* hero = role.game.HeroList.find(heroId);
    if (!hero) return EErrorCode::NotOwned;
    if (count <= 0 || !suits(heroId, room) || hero->HeroBaseInfo.Star < qyTempleTable::kOfferStar)
        return EErrorCode::IllegalRequest;
    // Both costs are for a single fragment, and the count multiplies them.
    const Award jade{ECommonAwardType::Soul, 0, static_cast<int>(qyTempleTable::costOf(1))};
    return payCosts(role, {{ECommonAwardType::HeroFrag, heroId, 1}, jade}, count);
}

Reply offer(const Request& request) {
    Role& role = request.role;
    const auto type = static_cast<ETempleRoomType>(request.body["RoomType"].integer());
    const Value::List& offered = request.body["FragList"].items();
    if (!std::ranges::count(kRooms, type) || offered.empty() || offered.size() > qyTempleTable::kMostOffered)
        return EErrorCode::IllegalRequest;
    TempleRoom& room = roomOf(role, type);
    // Judged by the level the room has before the offer.
    if (room.Level >= g_TempleTable.maxLevel() ||
        role.level() < g_TempleTable.getOrEmpty(room.Level).requireLvl)
        return EErrorCode::NotOffered;

    // Each pair is a hero's id and a count. The level stays as it was during the loop and only Exp
    // grows, so each pair is measured against what those before it have brought.
    for (const Value& pair : offered) {
        const int taken = g_TempleTable.taken({room.Level, room.Exp}, pair[1].integer());
        // A count of 0 or less doesn't end the loop here, so that takeFragments gets to refuse it.
        if (taken == 0 && pair[1].integer() > 0) break;  // those before were enough
        if (const auto lack = takeFragments(role, type, pair[0].integer(), taken)) return *lack;
        room.Exp += qyTempleTable::expOf(taken);
    }
    // The player's level goes in as well, since it limits how far a room may rise.
    const auto risen = g_TempleTable.rise({room.Level, room.Exp}, role.level());
    room.Level = risen.level;
    room.Exp = risen.exp;
    nameBuffs(room);
    return Value::record({{"TempleInfo", toValue(role.game.TempleInfo)}});
}

void openRooms(Role& role) {
    for (const ETempleRoomType type : kRooms) nameBuffs(roomOf(role, type));
}

/// For each room two heroes outside the line-up have stars enough.
void raiseDonors(Role& role) {
    // Gathers copies first and puts them back afterwards, so HeroList isn't changed while it is
    // being walked.
    for (const ETempleRoomType room : kRooms) {
        std::vector<HeroEntry> donors;
        for (const HeroEntry& hero : role.game.HeroList) {
            if (donors.size() < 2 && suits(hero.id(), room) &&
                !std::ranges::count(role.game.Formation.Layout, hero.id()))
                donors.push_back(hero);
        }
        for (HeroEntry& donor : donors) {
            donor.HeroBaseInfo.Star = qyTempleTable::kOfferStar;
            role.game.HeroList.put(std::move(donor));
        }
    }
}

/// A room strengthens the heroes of its type.
std::vector<AttributeValue> roomGains(int heroId, const GameData& game) {
    std::vector<AttributeValue> gains;
    const int type = static_cast<int>(g_HeroTable.getOrEmpty(heroId).heroType);
    for (const TempleRoom& room : game.TempleInfo) {
        if (static_cast<int>(room.RoomType) != type) continue;
        // The table holds growth by room type, as a list of pairs of attribute and value.
        const Value& growth = g_TempleTable.getOrEmpty(room.Level).growth.number(type);
        for (const Value& pair : growth.items())
            gains.push_back({.type = static_cast<EAttrType>(pair[0].integer()), .value = pair[1].number()});
    }
    return gains;
}

/// The most that any fighter has of each, since one line of the tip speaks for all of them.
std::vector<AttributeValue> mostGained(const BattleInfo::Wave& wave, const GameData& game) {
    std::vector<AttributeValue> most;
    for (const BattleInfo::Hero& fighter : wave.HeroList) {
        for (const AttributeValue& gain : roomGains(fighter.HeroBaseInfo.TemplateId, game)) {
            // The greatest counts and not the sum: fighters with 50 and 80 of one attribute make
            // 80.
            AttributeValue& known = entryOf(most, &AttributeValue::type, gain.type);
            known.value = std::max(known.value, gain.value);
        }
    }
    return most;
}

const HeroStrength strength{[](const Role& role, const HeroEntry& hero, AttributeGains& gains) {
    gains.add(roomGains(hero.id(), role.game));
}};
const RegisterServices<EFuncType::Temple> services{{MSG_ID::WS_Temple_Upgrade_Req, offer}};
const OnNewRole rooms{openRooms};
// Comes last because the heroes that it raises are gathered, with stars of their own, in an
// earlier turn.
const VeteranShare share{raiseDonors, Turn::Last};

}  // namespace

void addTempleBuffs(BattleInfo::Wave& wave, const GameData& game) {
    // Not in `BuffList`, which the tower shows as what was bought there.
    for (const TempleRoom& room : game.TempleInfo) {
        // A room whose SkillId has no record adds nothing to the wave.
        if (const qyBuffRecord* buff = g_BuffTable.getRecord(room.SkillId))
            wave.ParamsBuffList.push_back({static_cast<double>(buff->id), buff->param1, buff->param2});
    }
    listBonus(wave, BattleBonus::Temple, mostGained(wave, game));
}
