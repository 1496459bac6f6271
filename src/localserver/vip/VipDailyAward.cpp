/*
 * Offers one award a day for each VIP level above 0. On a new day `offer` replaces the stored
 * record with a fresh one in which nothing is claimed, and `claim` then marks a single level in it
 * and gives that level's award. Both take the amounts from `awardsOf`, so what is shown and what
 * is given agree.
 */
#include "base/data/entryWith.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/vip/qyVipTable.h"

// Every VIP level that a player has reached brings a small award a day.
namespace {

constexpr int kSkillBook = 2040201;
constexpr int kGoldPerLevel = 10000;

std::vector<Award> awardsOf(int vip) {
    // Both amounts grow with the level: level 3 brings 30000 gold and 3 of the item.
    return {{ECommonAwardType::Gold, 0, kGoldPerLevel * vip}, {ECommonAwardType::Item, kSkillBook, vip}};
}

const StandingActivity<VipDailyAward> kDaily{"VipAward"};

void offer(Role& role) {
    VipDailyAward daily;
    for (const qyVipRecord& level : g_VipTable.records()) {
        const int vip = level.vipLevel;
        if (vip == 0) continue;
        daily.StateList.push_back({vip, 0});
        daily.ItemList.push_back({vip, awardsOf(vip)});
    }
    kDaily.keep(role, daily);
}

const OnNewDay offered{offer};

Reply claim(const Request& request) {
    Role& role = request.role;
    const int vip = request.body["Vip"].integer();
    VipDailyAward daily = kDaily.of(role);
    auto* level = entryWith(daily.StateList, &VipDailyAward::Level::Vip, vip);
    if (!level) return EErrorCode::NotOffered;
    // The record lists every level of the table, also those not yet reached, so finding the entry
    // isn't enough.
    if (vip > role.game.BaseInfo.VipLevel) return EErrorCode::LevelLocked;
    if (level->State != 0) return EErrorCode::IllegalRequest;
    // `level` points into the local copy; the mark lasts only through the `keep` at the end.
    level->State = 1;
    giveAwards(role, awardsOf(vip));
    return kDaily.keep(role, daily);
}

const RegisterServices<kAlways> services{{MSG_ID::WS_ActivityAct_GetVipDailyAward_Req, claim}};

}  // namespace
