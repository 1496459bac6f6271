/*
 * Serves the requests that place the battle treasures and raise their level, stars and skills.
 * Each handler runs inside forGods, which turns away a role without treasures and, after a
 * success, recounts them and adds the whole GodInfo to the answer. The handlers change the role's
 * own GodInfo in place. Their checks come before payCosts, so a refused request costs nothing.
 */
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Services.h"
#include "localserver/god/Gods.h"
#include "protocol/god/GodRules.h"
#include "protocol/god/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/god/qyGodSkillUpgradeTable.h"
#include "tables/god/qyGodStarTable.h"

namespace {

/// Serves a request about the battle treasures, whose answer tells how they are now.
template <Reply (*work)(const Request&, GodInfo&)>
Reply forGods(const Request& request) {
    GodInfo& gods = request.role.game.GodInfo;
    // Level 0 is taken to mean that the role has no treasures yet.
    if (gods.Level == 0) return EErrorCode::NotOwned;
    Reply reply = work(request, gods);
    // A refusal skips the recount, so a handler that has already changed something must answer
    // with success.
    if (reply.refusal) return reply;
    recountGods(gods);
    reply.data.set("GodInfo", toValue(gods));
    return reply;
}

Reply change(const Request& request, GodInfo& gods) {
    const int god = request.body["GodId"].integer();
    if (!std::ranges::count(gods.GodList, god)) return EErrorCode::NotOwned;
    placeGod(gods, god);
    return Value::record();
}

// --- Levels -----------------------------------------------------------------------------------------------

void addExp(GodInfo& gods, double exp, int cap) {
    // Counts in total experience: all that lies below the present level, what is gathered within
    // it, and what is new. The level follows from the total, and whatever exceeds a full level at
    // the cap is cut off.
    const double all = godExpBelow(gods.Level) + gods.Exp + exp;
    gods.Level = godLevelAt(all, cap);
    gods.Exp = std::min(all - godExpBelow(gods.Level), godExpOf(gods.Level));
}

/// Takes no more items than bring the treasures to their cap.
Reply feed(Role& role, const qyItemRecord& item, int count) {
    GodInfo& gods = role.game.GodInfo;
    const int cap = godLevelCap(role.level());
    if (gods.Level >= cap) return EErrorCode::HeroAtItsHeight;
    const std::vector<Award> one = {{ECommonAwardType::Item, item.id, 1}};
    // The role must hold the whole count it names, even if fewer items are used in the end.
    if (const auto lack = lackOf(role, one, count)) return *lack;
    const double missing = godExpBelow(cap) - godExpBelow(gods.Level) - gods.Exp;
    // With 250 points missing and 100 per item this gives floor(2.5) + 1 = 3 items. They bring
    // 300, and addExp cuts the surplus.
    const double useful = std::floor(missing / item.virtualValue) + 1;
    // The clamp works on doubles before the cast, so a very large quotient can't overflow the int.
    const int used = static_cast<int>(std::clamp<double>(useful, 1, count));
    if (const auto lack = payCosts(role, one, used)) return *lack;
    addExp(gods, used * item.virtualValue, cap);
    return Value::record();
}

Reply upgrade(const Request& request, GodInfo&) {
    const qyItemRecord* item = g_ItemTable.getRecord(request.body["ItemTid"].integer());
    if (!item || !item->isMaterial(EMaterialType::GodLevel)) return EErrorCode::IllegalRequest;
    return feed(request.role, *item, request.body["Count"].integer());
}

/// The weakest materials first, until the treasures are at their cap or nothing is left.
Reply fastUpgrade(const Request& request, GodInfo&) {
    // Stays the answer if the role holds none of the materials.
    Reply first = EErrorCode::NotEnoughItems;
    for (const qyItemRecord* item : g_ItemTable.getGodLevelUpItems()) {
        const ItemEntry* held = request.role.game.BagItemList.find(item->id);
        if (!held) continue;
        const Reply fed = feed(request.role, *item, held->Count);
        // Once a feeding has succeeded, its answer is kept. A later refusal, such as the cap being
        // reached, ends the loop but doesn't hide the success, and forGods still recounts.
        if (first.refusal) first = fed;
        if (fed.refusal) break;
    }
    return first;
}

// --- Stars and skills -------------------------------------------------------------------------------------

Reply raiseStar(const Request& request, GodInfo& gods) {
    if (gods.Star >= g_GodStarTable.highest(&qyGodStarRecord::id, 1)) return EErrorCode::HeroAtItsHeight;
    // The price is that of the present star, so it must be paid before the star goes up.
    if (const auto lack = payCosts(request.role, godStarCosts(gods.Star))) return *lack;
    ++gods.Star;
    return Value::record();
}

/// Failures gather blessing, and a full blessing makes the next attempt sure.
Reply trySkill(const Request& request, GodInfo& gods) {
    const auto skill =
        std::ranges::find(gods.SkillList, request.body["Index"].integer(), &GodInfo::Skill::Index);
    // Level 0 is a skill whose star hasn't been reached; recountGods is what lifts it to 1.
    if (skill == gods.SkillList.end() || skill->Level < 1) return EErrorCode::IllegalRequest;
    const qyGodSkillUpgradeRecord* step = g_GodSkillUpgradeTable.getRecord(skill->Level);
    // The row of the present level holds the odds and the blessing for this attempt. If the next
    // level has no row, the skill can't rise further.
    if (!step || !g_GodSkillUpgradeTable.getRecord(skill->Level + 1)) return EErrorCode::HeroAtItsHeight;
    if (gods.Level < g_GodSkillUpgradeTable.getSkillUpNeedLv(skill->Level + 1))
        return EErrorCode::GodLevelTooLow;
    if (const auto lack = payCosts(request.role, godSkillCosts(skill->Level))) return *lack;

    Dice dice = diceFor(request);
    // A full blessing decides without a roll. The roll lies from 0 up to but not including 1, so a
    // rate of 1 can't fail and a rate of 0 can't succeed.
    const bool rises =
        skill->Bless >= kFullBlessing || std::uniform_real_distribution()(dice) < step->successrate;
    skill->Level += rises;
    // Any success empties the blessing, a lucky one too. A failure adds the row's share, up to the
    // full blessing.
    skill->Bless = rises ? 0 : std::min(skill->Bless + step->bless, kFullBlessing);
    return Value::record({{"UpgradeState", rises ? 1 : 0}});
}

const RegisterServices<EFuncType::God> services{
    {MSG_ID::WS_God_Change_Req, forGods<change>},
    {MSG_ID::WS_God_Upgrade_Req, forGods<upgrade>},
    {MSG_ID::WS_God_FastUpgrade_Req, forGods<fastUpgrade>},
    {MSG_ID::WS_God_UpgradeStar_Req, forGods<raiseStar>},
    {MSG_ID::WS_God_UpgradeSkill_Req, forGods<trySkill>},
};

}  // namespace
