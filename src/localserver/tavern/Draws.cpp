/*
 * Handles paid and free draws from the three tavern pools. draw takes the payment, then draws one
 * award at a time by weight, with the player's lifetime count for that pool choosing the set of
 * rows. The awards are announced, given and counted towards the pool's target, which Pools.cpp
 * pays out. The order matters: news of a new hero depends on the hero list as it was before the
 * awards.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/chat/News.h"
#include "localserver/tavern/Pools.h"
#include "protocol/tavern/Messages.h"
#include "protocol/tavern/drawPrice.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/tavern/qyBarPoolTable.h"

namespace {

using enum ECommonAwardType;

/// What a player has ever drawn.
struct DrawCounts {
    int Normal = 0;
    int Friend = 0;
    int Country = 0;
};
BOOST_DESCRIBE_STRUCT(DrawCounts, (), (Normal, Friend, Country))
const Note<DrawCounts> kDraws{"BarDraws"};

int& drawsFrom(Role& role, EBarType pool) {
    DrawCounts& counts = kDraws.of(role);
    // Whatever isn't Normal or Friend falls to Country; draw has ruled out unknown pools with
    // findPool before.
    return pool == EBarType::Normal   ? counts.Normal
           : pool == EBarType::Friend ? counts.Friend
                                      : counts.Country;
}

/// The free draw comes first.
std::optional<EErrorCode> pay(Role& role, EBarType type, BarPool& pool, int count) {
    // The free draw covers a single draw; ten at once are paid for and leave it unused.
    if (count == 1 && pool.DailyFree == 1) {
        pool.DailyFree = 0;
        return std::nullopt;
    }
    return payCosts(role, {drawPrice(role.game.Wealth, type, pool, count)});
}

EBarPoolType setOfDraw(int draw) {
    if (draw == 1) return EBarPoolType::FirstDraw;
    return draw == kDrawsToSureHero ? EBarPoolType::FirstSureHero : EBarPoolType::Usual;
}

bool isGoodHero(const qyBarPoolRecord& row) {
    return row.type == Hero && g_HeroTable.getHeroRarity(row.id) >= static_cast<int>(ERarityType::A);
}

/// `draw` counts all of the player's draws from that pool.
std::optional<Award> drawOne(const Role& role, EBarType pool, ECountryType country, int draw, Dice& dice) {
    // Multiples of kDrawsToSureHero are sure draws. The first of them uses the FirstSureHero set,
    // later ones the Usual set, and both are narrowed to heroes of rarity A or higher.
    const bool isSure = draw % kDrawsToSureHero == 0;
    const auto rows = barPool(pool).having([&](const qyBarPoolRecord& row) {
        return row.poolType == setOfDraw(draw) && row.vipLimit <= role.game.BaseInfo.VipLevel &&
               row.isOf(country) && (!isSure || isGoodHero(row));
    });
    if (rows.empty()) return std::nullopt;
    return drawByWeight(rows, &qyBarPoolRecord::weight, dice)->award();
}

/// Others hear of a new hero of the highest rarity.
void tellOfNewHeroes(const Role& role, const std::vector<Award>& awards) {
    for (const Award& award : awards) {
        const qyHeroRecord* hero = award.awardType == Hero ? g_HeroTable.getRecord(award.awardId) : nullptr;
        if (hero && hero->rarity == ERarityType::S && !role.game.HeroList.find(hero->id))
            announce(role, News::Recruited, {role.game.BaseInfo.RoleName, kColorOfNews, hero->name.text},
                     Hears::Others);
    }
}

Reply draw(const Request& request) {
    Role& role = request.role;
    const auto type = readAs<EBarType>(request.body["BarType"]);
    const int count = request.body["Count"].integer();
    BarPool* pool = findPool(role, type);
    if (!pool || (count != 1 && count != 10)) return EErrorCode::IllegalRequest;
    if (const auto lack = pay(role, type, *pool, count)) return *lack;

    Dice dice = diceFor(request);
    std::vector<Award> awards;
    for (int drawn = 0; drawn < count; ++drawn) {
        // Counted up before use, so the first draw ever is number 1, which setOfDraw expects. The
        // count goes on across requests.
        const auto award = drawOne(role, type, pool->Country, ++drawsFrom(role, type), dice);
        if (!award) return EErrorCode::NotOffered;
        awards.push_back(*award);
    }
    // Must come before giveAwards: afterwards the hero would be in HeroList and no longer count as
    // new.
    tellOfNewHeroes(role, awards);
    giveAwards(role, awards);
    pool->TargetAward.Count += count;
    reportDeed(role, Deed::DrawInTavern, count);
    if (type == EBarType::Normal) reportDeed(role, Deed::DrawNormal, count);
    if (type == EBarType::Country) reportDeed(role, Deed::DrawInCountry, count);
    return Value::record({{"AwardList", awardList(awards)}, {"BarInfo", toValue(kBarInfo.of(role))}});
}

const RegisterServices<kAlways> services{{MSG_ID::WS_Bar_Draw_Req, draw}};

}  // namespace
