/*
 * Runs a weekly offer of two heroes with draws, score and a score shop. openOffer computes the
 * offer from the week number and stores it in the role; draw adds score, exchange spends it, and
 * endOffer turns what is left into awards after the week. heroesOf returns a list made from the
 * stored value, so a change lasts only once keep has written it back. endOffer has to see the old
 * heroes before openOffer replaces them.
 */
#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ScoreAwards.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/Terms.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/TimeHero.h"
#include "protocol/tavern/TimeHeroRates.h"

// Two heroes are on offer at a time, for a week. Score that is left then brings gold.
namespace {

using enum ECommonAwardType;

// The week's number modulo 3 picks the pair, so a pair returns after three weeks.
constexpr int kOffers[][2] = {{2007, 3003}, {1003, 3001}, {2005, 3006}};
constexpr std::int64_t kSecondsToFreeDraw = 12 * kHour;
constexpr int kScoreOfDraw = 10;

/// None costs less than the hero's fragments: what can be bought lights the tavern, also for who saves for
/// them.
std::vector<ScoreExchange> exchangesFor(int hero) {
    // Rows 5 and 6 have a LimitNum of 0. endOffer takes the last such row for leftover score, so
    // another one below the gold would change what that score brings.
    return {{1, 100, 1, 0, {{HeroFrag, hero, 10}, {BarMoney, 0, 2}}},
            {2, 50, 3, 0, {{HeroFrag, hero, 3}}},
            {3, 50, 3, 0, {{Diamond, 0, 100}, {Item, 2040301, 8}}},
            {4, 50, 4, 0, {{BarMoney, 0, 3}}},
            {5, 50, 0, 0, {{Item, 2020301, 25}}},
            {6, 50, 0, 0, {{Gold, 0, 100'000}}}};
}

std::vector<TimeHero> offerOf(std::int64_t week) {
    const std::int64_t start = startOfDay(week * 7);
    // The last second of the seventh day, so that one offer ends right before the next starts.
    const std::int64_t end = start + 7 * kSecondsADay - 1;
    const GmBaseInfo base = describeActivity("限时武将", "限时武将登场，机会难得，快去招募吧！", start, end);
    std::vector<TimeHero> heroes;
    for (const int hero : kOffers[week % std::ssize(kOffers)]) {
        // Week 2900 gives 29001 and 29002, so ids differ between heroes and between weeks.
        const int actId = static_cast<int>(week) * 10 + static_cast<int>(heroes.size()) + 1;
        heroes.push_back({{actId, base}, hero, 0, 0, 0, exchangesFor(hero)});
    }
    return heroes;
}

std::vector<TimeHero> heroesOf(const Role& role) {
    return readAs<std::vector<TimeHero>>(role.game["ActivityGm"]["LimitTimeHero"]);
}
void keep(Role& role, const std::vector<TimeHero>& heroes) {
    role.game.store("ActivityGm.LimitTimeHero", toValue(heroes));
}

struct WeeksOffer {
    std::int64_t Week = 0;
    std::vector<TimeHero> Heroes;
};
BOOST_DESCRIBE_STRUCT(WeeksOffer, (), (Week, Heroes))
const Terms kWeeks{"LimitTimeHero", &WeeksOffer::Week};

WeeksOffer presentOffer(const Role& role) {
    const auto heroes = heroesOf(role);
    // The role doesn't store the week; it is worked out from the start time that offerOf set.
    // Without heroes it counts as 0.
    return {heroes.empty() ? 0 : kCalendar.dayOf(heroes.front().GmBaseInfo.ActStartTm) / 7, heroes};
}

void openOffer(Role& role) {
    const std::int64_t week = serverDay() / 7;
    WeeksOffer offer = presentOffer(role);
    kWeeks.begin(role, offer, {week, offerOf(week)});
    keep(role, offer.Heroes);
}

const OnSetBack free{[](Role& role) {
    openOffer(role);
    // Read again, since openOffer may have stored other heroes.
    auto heroes = heroesOf(role);
    for (TimeHero& hero : heroes) endPause(hero.FreeTm, kSecondsToFreeDraw);
    if (!heroes.empty()) keep(role, heroes);
}};

Award drawFrom(const TimeHero& hero, Dice dice) {
    const int fragments = drawByWeight(kTimeHeroRates, &TimeHeroRate::percent, dice).fragments;
    // A rate with 0 fragments stands for the whole hero.
    return fragments > 0 ? Award{HeroFrag, hero.TemplateId, fragments} : Award{Hero, hero.TemplateId, 1};
}

Reply draw(const Request& request) {
    auto heroes = heroesOf(request.role);
    const auto hero = std::ranges::find(heroes, ToldId(request.body["ActId"]), &TimeHero::ActId);
    if (hero == heroes.end()) return EErrorCode::NotOffered;
    // The free draw goes first and starts a wait of 12 hours; otherwise the price is one
    // TigerTally.
    if (hero->isFree(static_cast<double>(serverTime())))
        hero->FreeTm = serverTime() + kSecondsToFreeDraw;
    else if (const auto lack = payCosts(request.role, {{TigerTally, 0, 1}}))
        return *lack;

    const std::vector<Award> drawn = {drawFrom(*hero, diceFor(request))};
    giveAwards(request.role, drawn);
    // TotalScore keeps growing while exchange takes from LeftScore. At 10 a draw, a row that costs
    // 50 needs five draws.
    hero->TotalScore += kScoreOfDraw;
    hero->LeftScore += kScoreOfDraw;
    keep(request.role, heroes);
    reportDeed(request.role, Deed::DrawInTavern);
    return Value::record({{"AwardList", awardList(drawn)}, {"LimitTimeHero", toValue(heroes)}});
}

Reply exchange(const Request& request) {
    auto heroes = heroesOf(request.role);
    const auto hero = std::ranges::find(heroes, ToldId(request.body["ActId"]), &TimeHero::ActId);
    if (hero == heroes.end()) return EErrorCode::NotOffered;
    const auto row =
        std::ranges::find(hero->ScoreList, request.body["Index"].integer(), &ScoreExchange::Index);
    if (row == hero->ScoreList.end() || !row->isLeft() || row->Score > hero->LeftScore)
        return EErrorCode::IllegalRequest;

    hero->LeftScore -= row->Score;
    ++row->ExchangeNum;
    giveAwards(request.role, row->AwardList);
    keep(request.role, heroes);
    return Value::record({{"LimitTimeHero", toValue(heroes)}});
}

void endOffer(Role& role, std::vector<Award>& left) {
    auto [week, heroes] = presentOffer(role);
    // Days also end within the week, when the score is still the player's to spend.
    if (heroes.empty() || week >= serverDay() / 7) return;
    for (TimeHero& hero : heroes) {
        const auto offers = std::views::reverse(hero.ScoreList);
        const auto row = std::ranges::find(offers, 0, &ScoreExchange::LimitNum);
        // Set to 0 as it is handed over, so that a second run finds no score to pay for.
        if (row != offers.end())
            spendLeftScore(std::exchange(hero.LeftScore, 0), row->Score, row->AwardList, left);
    }
    keep(role, heroes);
}

const OnDayOver mailed{"timeHeroes", endOffer};
const OnNewDay newDay{openOffer};
const RegisterServices<"ActivityGm.LimitTimeHero"> services{
    {MSG_ID::WS_ActivityGm_LimitTimeHero_Req, draw},
    {MSG_ID::WS_ActivityGm_LimitTimeScore_Req, exchange},
};

}  // namespace
