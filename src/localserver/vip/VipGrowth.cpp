/*
 * Keeps a player's VIP growth and the gift that each level sells for diamonds. `growVip` adds
 * growth, raises the level as far as it reaches and calls `tell`, which writes growth, next
 * threshold and gift states into `VipInfo`. Growth and bought gifts are read back from that same
 * record, so it is more than a display: losing it would forget both.
 */
#include "localserver/vip/VipGrowth.h"

#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/chat/News.h"
#include "protocol/records/VipInfo.h"
#include "protocol/vip/Messages.h"
#include "tables/vip/qyVipTable.h"

namespace {

int growthOf(int level) { return g_VipTable.getOrEmpty(level).growthValue; }

std::vector<VipLevelGift> giftsOf(const Role& role) {
    return readAs<std::vector<VipLevelGift>>(role.game["VipInfo"]["VipGift"]);
}

/// A role may have begun with its VIP level.
double growthOf(const Role& role) {
    const auto told = readAs<VipBaseInfo>(role.game["VipInfo"]["VipBaseInfo"]);
    // The larger of the two counts: a role that was given level 12 with no growth stands at that
    // level's threshold, and not at 0.
    return std::max<double>(told.Exp, growthOf(role.game.BaseInfo.VipLevel));
}

void tell(Role& role, double growth) {
    const int level = role.game.BaseInfo.VipLevel;
    // At the highest level there is no next one, so its own threshold is told.
    const int next = g_VipTable.getRecord(level + 1) ? level + 1 : level;
    role.game.store("VipInfo.VipBaseInfo", toValue(VipBaseInfo{growth, static_cast<double>(growthOf(next))}));

    // Read before the list is written anew below, since this is the only place from which a bought
    // gift is carried over.
    const std::vector<VipLevelGift> before = giftsOf(role);
    std::vector<VipLevelGift> gifts;
    for (const qyVipRecord& record : g_VipTable.records()) {
        if (record.vipLevel == 0) continue;
        const bool isBought = std::ranges::any_of(before, [&](const VipLevelGift& gift) {
            return gift.Level == record.vipLevel && gift.State == ClaimState::Taken;
        });
        gifts.push_back({record.vipLevel, claimState(record.vipLevel <= level, isBought)});
    }
    role.game.store("VipInfo.VipGift", toValue(gifts));
}

const OnNewDay told{[](Role& role) { tell(role, growthOf(role)); }};

Reply buyGift(const Request& request) {
    Role& role = request.role;
    const auto* level = g_VipTable.getRecord(request.body["VipLevel"].integer());
    if (!level || level->vipLevel == 0) return EErrorCode::NotOffered;
    if (level->vipLevel > role.game.BaseInfo.VipLevel) return EErrorCode::LevelLocked;
    // Brings the gift states in line with the present level. It also writes an entry for every
    // level above 0 in the table, which is why the search below finds one and needs no check for
    // the end.
    tell(role, growthOf(role));
    std::vector<VipLevelGift> gifts = giftsOf(role);
    const auto gift = std::ranges::find(gifts, level->vipLevel, &VipLevelGift::Level);
    if (gift->State != ClaimState::Waiting) return EErrorCode::OfferEnded;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, level->vipGiftDiamond}}))
        return *lack;
    giveAwards(role, level->vipGift);
    gift->State = ClaimState::Taken;
    role.game.store("VipInfo.VipGift", toValue(gifts));
    return Value::record({{"VipInfo", role.game["VipInfo"]}});
}

/// Earlier versions told of a limit, though bags never fill up here.
const OnNewDay unlimited{[](Role& role) { role.game.CapacityInfo.Bag = 0; }};
const RegisterServices<kAlways> services{{MSG_ID::WS_Vip_VipGiftBuy_Req, buyGift}};

}  // namespace

void growVip(Role& role, int exp) {
    // A negative `exp` counts as 0, so growth never falls here.
    const double growth = growthOf(role) + std::max(exp, 0);
    int& level = role.game.BaseInfo.VipLevel;
    // `level` refers to the role itself and changes in the loop. With thresholds of 100, 300 and
    // 600, a growth of 350 lifts level 0 to 2, and the news is announced once, for level 2.
    const int before = level;
    while (g_VipTable.getRecord(level + 1) && growth >= growthOf(level + 1)) ++level;
    if (level > before) announce(role, News::RoseInVip, {role.game.BaseInfo.RoleName, level}, Hears::Others);
    tell(role, growth);
}
