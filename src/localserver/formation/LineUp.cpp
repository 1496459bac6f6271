/*
 * Checks and stores whom a player fields, and adds to a battle wave what the studied formation and
 * the supporters give. A layout has kLineUpSlots hero ids, with 0 for an empty place, and its last
 * three slots belong to the supporters. The same lookup of those slots serves both sides: saving
 * refuses a supporter whose tech isn't studied, and the battle takes the bonus from that tech's
 * level. Helpers join a battle as further waves behind the player's own.
 */
#include "localserver/formation/LineUp.h"

#include <set>

#include "base/util/qyUtil.h"
#include "localserver/Cast.h"
#include "localserver/Served.h"
#include "localserver/combat/BattleBonus.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/friends/Friendships.h"
#include "localserver/god/Gods.h"
#include "localserver/hero/Heroes.h"
#include "localserver/tech/TechStrength.h"
#include "protocol/formation/Messages.h"
#include "protocol/hero/Strength.h"
#include "tables/tech/qyTechTable.h"

namespace {

constexpr int kMostFighters = 5;
constexpr std::size_t kMostHelpers = 2;

// The kind finds the tech that unlocks the slot and sets its share; each listed attribute is
// raised by the full amount.
struct Support {
    EParterAttrType kind;
    std::vector<EAttrType> raises;
};
/// In the order of their slots.
const Support kSupports[] = {
    {EParterAttrType::Attack, {EAttrType::PhysicAttack, EAttrType::MagicAttack}},
    {EParterAttrType::Defend, {EAttrType::PhysicDefend, EAttrType::MagicDefend}},
    {EParterAttrType::HP, {EAttrType::HP}},
};

// 0 stands both for a tech that doesn't exist and for one not studied yet, so callers needn't
// check for null first.
int studiedLevel(const GameData& game, const qyTechRecord* tech) {
    if (!tech) return 0;
    const auto found = std::ranges::find(game.TechList, tech->id, &TechEntry::TechId);
    return found == game.TechList.end() ? 0 : found->Level;
}

// The slot follows from the entry's place in kSupports, so the argument must be a reference into
// that array, never a copy. If a layout had 9 slots, the defender's would be 9 - 3 + 1 = 7. A
// layout that is too short gives null.
const HeroEntry* supporter(const GameData& game, const Support& support) {
    const std::size_t index = kLineUpSlots - std::size(kSupports) + (&support - kSupports);
    const std::vector<int>& layout = game.Formation.Layout;
    return index < layout.size() ? game.HeroList.find(layout[index]) : nullptr;
}

// An empty slot doesn't count, however little has been studied.
bool usesLockedSlot(const GameData& game) {
    return std::ranges::any_of(kSupports, [&](const Support& support) {
        return supporter(game, support) &&
               studiedLevel(game, g_TechTable.getParterTechRecord(support.kind)) == 0;
    });
}

// Raises the attribute for every hero of the wave, adding it where a hero lacks it, and returns
// the gain so that the caller can list it.
AttributeValue raise(BattleInfo::Wave& wave, EAttrType type, double amount) {
    for (BattleInfo::Hero& hero : wave.HeroList) {
        const auto found = std::ranges::find(hero.HeroAttr, type, &AttributeValue::type);
        if (found == hero.HeroAttr.end())
            hero.HeroAttr.push_back({.type = type, .value = amount});
        else
            found->value += amount;
        // Only the worth of this one gain is added, so several calls add up without counting
        // anything twice.
        hero.HeroBaseInfo.FV += fightValueOf({{.type = type, .value = amount}}, hero.HeroBaseInfo.TemplateId);
    }
    return {.type = type, .value = amount};
}

/// Every hero stands there once and belongs to the player.
bool isLineUp(const GameData& game, const std::vector<int>& layout) {
    std::set<int> placed;
    // An insert that finds the id already there returns false, which rejects a hero placed twice.
    // 0 is let through before that, as many places may be empty.
    return layout.size() == kLineUpSlots && std::ranges::all_of(layout, [&](int hero) {
               return hero == 0 || (game.HeroList.find(hero) && placed.insert(hero).second);
           });
}

// False for an empty place or an unknown id too; isLineUp has to deal with those.
bool servesAnother(const GameData& game, int hero) {
    const HeroEntry* owned = game.HeroList.find(hero);
    return owned && owned->PartnerInfo.MasterTid != 0;
}

Value toldOf(const GameData& game) {
    return Value::record({{"Formation", toValue(game.Formation)}, {"GodInfo", toValue(game.GodInfo)}});
}
Reply current(const Request& request) { return toldOf(request.role.game); }

Reply save(const Request& request) {
    GameData& game = request.role.game;
    const auto saved = readAs<FormationInfo>(request.body);
    const int god = request.body["GodId"].integer();
    if (!isLineUp(game, saved.Layout)) return EErrorCode::NotOwned;
    if (std::ranges::any_of(saved.Layout, [&](int hero) { return servesAnother(game, hero); }))
        return EErrorCode::HeroServes;
    if (god != 0 && std::ranges::find(game.GodInfo.GodList, god) == game.GodInfo.GodList.end())
        return EErrorCode::NotOwned;
    game.Formation.Layout = saved.Layout;
    // The automatic line-up names no battle treasure.
    if (god != 0) placeGod(game.GodInfo, god);
    if (fighters(game).size() > kMostFighters || usesLockedSlot(game)) return EErrorCode::IllegalRequest;
    // Has to come before the answer, which tells the formation as it is stored.
    recountLineUp(game);
    return current(request);
}

/// The player's strength stands in many places: it comes with the answer that has changed it, not with a
/// question of its own.
const OnServed grown{[](const Role& before, Role& role, const Value& answer) {
    if (role.game.Formation.FV != before.game.Formation.FV && !answer.has("Formation"))
        role.notices.emplace_back(answerOf(MSG_ID::WS_SyncData_Formation_Req), toldOf(role.game));
}};

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Formation_Save_Req, save},
    {MSG_ID::WS_SyncData_Formation_Req, current},
};

}  // namespace

// Only the formation's and the supporters' gains are applied to the heroes here; what
// teamTechGains returns is just listed along with them.
void addLineUpBonuses(BattleInfo::Wave& wave, const GameData& game) {
    const qyTechRecord* shape = g_TechTable.getRecord(game.Formation.TechId);
    wave.TechDetail.Level = studiedLevel(game, shape);
    std::vector<AttributeValue> ofFormation, ofTechs = teamTechGains(game);
    // A level above 0 also proves that shape isn't null, as studiedLevel gives 0 for a missing
    // record.
    if (wave.TechDetail.Level > 0) {
        for (const qyTechRecord::Bonus& bonus : shape->bonuses) {
            if (bonus.attrType != 0)
                ofFormation.push_back(
                    raise(wave, static_cast<EAttrType>(bonus.attrType), bonus.at(wave.TechDetail.Level)));
        }
    }
    for (const Support& support : kSupports) {
        const HeroEntry* hero = supporter(game, support);
        const qyTechRecord* tech = g_TechTable.getParterTechRecord(support.kind);
        // The amount comes from the supporter's own stored strength, so the formation's bonus
        // doesn't enlarge it. With a strength of 5,000 and a share of 0.03 an attacker adds 150 to
        // physical and 150 to magic attack.
        if (!hero || !tech) continue;
        const double amount =
            qyUtil::wholeDown(hero->HeroBaseInfo.FV * tech->bonuses[0].at(studiedLevel(game, tech)));
        for (const EAttrType type : support.raises) ofTechs.push_back(raise(wave, type, amount));
    }
    listBonus(wave, BattleBonus::Techs, ofTechs);
    listBonus(wave, BattleBonus::Formation, ofFormation);
}

// Cards and waves are appended together, in the order of the list, so they stay in step. An empty
// list is fine. After false the battle may already hold some helpers, so the caller must not go on
// with it.
bool addHelpers(BattleInfo& battle, Players& players, const Value& teamList,
                const std::function<bool(const ToldId& playerId)>& mayHelp) {
    std::set<ToldId> named;
    for (const Value& id : teamList.items()) {
        const GameData* helper = mayHelp(id.whole()) ? findGame(players, id.whole()) : nullptr;
        if (!helper || !named.insert(id.whole()).second) return false;
        battle.SelfBaseInfo.push_back(playerCard(*helper));
        battle.SelfFormation.push_back(waveOf(*helper));
    }
    return named.size() <= kMostHelpers;
}
