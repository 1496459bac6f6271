#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "tables/vip/qyVipTable.h"

// Every VIP level that a player has reached brings a small award a day.
namespace {

constexpr int kSkillBook = 2040201;
constexpr int kGoldPerLevel = 10000;

std::vector<Award> awardsOf(int vip) {
    return {{ECommonAwardType::Gold, 0, kGoldPerLevel * vip}, {ECommonAwardType::Item, kSkillBook, vip}};
}

void offer(Role& role) {
    Value states = Value::list(), awards = Value::list();
    for (const qyVipRecord& level : g_VipTable.records()) {
        const int vip = level.vipLevel;
        if (vip == 0) continue;
        states.push(Value::record({{"Vip", vip}, {"State", 0}}));
        awards.push(Value::record({{"Vip", vip}, {"AwardList", awardList(awardsOf(vip))}}));
    }
    role.game.store("ActivityAct.VipAward", Value::record({{"StateList", states}, {"ItemList", awards}}));
}

const OnNewDay offered{offer};

Reply claim(const Request& request) {
    Role& role = request.role;
    const int vip = request.body["Vip"].integer();
    Value award = role.game["ActivityAct"]["VipAward"];
    for (Value& level : award.member("StateList").changeItems()) {
        if (level["Vip"].integer() != vip) continue;
        if (vip > role.game.BaseInfo.VipLevel) return EErrorCode::LevelLocked;
        if (level["State"].integer() != 0) return EErrorCode::IllegalRequest;
        level.set("State", 1);
        giveAwards(role, awardsOf(vip));
        role.game.store("ActivityAct.VipAward", award);
        return Value::record({{"VipAward", award}});
    }
    return EErrorCode::NotOffered;
}

const RegisterServices<kAlways> services{{MSG_ID::WS_ActivityAct_GetVipDailyAward_Req, claim}};

}  // namespace
