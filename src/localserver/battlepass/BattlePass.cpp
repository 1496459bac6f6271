/*
 * Keeps the four tracks of the battle pass, pays their steps and tells the client how they stand.
 * Scores aren't stored here: reachOf reads them from the counted deeds, and the note holds only
 * what was paid and bought. A purchase marks its track as bought, which opens the high awards to
 * later claims. The state goes out at login, on request, with each claim and whenever a request
 * reaches a new step.
 */
#include "protocol/records/BattlePass.h"

#include "base/data/entryWith.h"
#include "localserver/Claims.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/Served.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/vip/Purchase.h"
#include "protocol/battlepass/Messages.h"
#include "tables/battlepass/BattlePassSettings.h"
#include "tables/battlepass/qyZhanlingTable.h"

// The battle pass. What a player does raises four scores, whose steps pay once: a low award for everybody, a
// high one for whoever has bought the track.
namespace {

struct Track {
    std::string Key;
    /// The highest steps that were paid.
    int LowAward = 0;
    // Kept apart from LowAward, since a track can be bought after low awards were paid.
    int HighAward = 0;
    bool Bought = false;
};
BOOST_DESCRIBE_STRUCT(Track, (), (Key, LowAward, HighAward, Bought))
const Note<std::vector<Track>> kTracks{"BattlePass"};

std::int64_t reachOf(const Role& role, std::string_view track) {
    static const std::map<std::string_view, Deed> counted = {{"BarMoney", Deed::DrawInTavern},
                                                             {"Gold", Deed::SpendGold},
                                                             {"HeroUpgrade", Deed::RaiseHeroLevel},
                                                             {"HeroXilian", Deed::TrainHero}};
    // at throws for an unknown key, so a track added to the settings needs its deed in this map
    // too.
    return deedsEver(role, counted.at(track));
}

// Reads without changing the note; a track with no entry yet counts as unpaid and not bought.
Track keptOf(const Role& role, const std::string& key) {
    const Track* kept = entryWith(kTracks.of(role), &Track::Key, key);
    return kept ? *kept : Track{key};
}

Value passOf(const Role& role) {
    Value pass = Value::record();
    for (const auto& [key, name, goodsId] : kZhanLingBase.tracks) {
        const Track kept = keptOf(role, key);
        pass.set(key,
                 toValue(BattlePassTrack{reachOf(role, key), kept.LowAward, kept.HighAward, kept.Bought}));
    }
    return pass;
}

template <const char* key>
Reply claim(const Request& request) {
    Role& role = request.role;
    const int score = request.body["Score"].integer();
    const qyZhanlingTable& steps = battlePassSteps(key);
    // The score must be exactly that of a step, not just any number within reach.
    if (!steps.getRecord(score)) return EErrorCode::NotOffered;
    if (reachOf(role, key) < score) return EErrorCode::TaskNotDone;
    Track& track = entryOf(kTracks.of(role), &Track::Key, std::string(key));
    std::vector<Award> awards;
    // One claim pays all unpaid steps up to the score. With steps at 10, 20 and 30 and LowAward at
    // 10, claiming 30 pays the low awards of 20 and 30.
    for (const qyZhanlingRecord& step : steps.records()) {
        if (step.score > score) continue;
        if (step.score > track.LowAward)
            awards.insert(awards.end(), step.lowAward.begin(), step.lowAward.end());
        // After a late purchase HighAward is still 0, so claiming 30 again pays the high awards of
        // all three steps, though the low ones are gone.
        if (track.Bought && step.score > track.HighAward)
            awards.insert(awards.end(), step.highAward.begin(), step.highAward.end());
    }
    if (awards.empty()) return EErrorCode::AwardTaken;
    // The maximum keeps a claim for a lower step from moving the mark back, which would let later
    // steps pay twice.
    track.LowAward = std::max(track.LowAward, score);
    // Without the track the high mark must stay, or high awards that were never paid would be lost
    // to a later buyer.
    if (track.Bought) track.HighAward = std::max(track.HighAward, score);
    giveAwards(role, awards);
    return Value::record({{"ActivityZhanLing", passOf(role)}});
}

const BattlePassSettings::Track* trackSoldAs(int goodsId) {
    return entryWith(kZhanLingBase.tracks, &BattlePassSettings::Track::goodsId, goodsId);
}

// Goods that belong to no track pass without a refusal.
const OnSale onlyOnce{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    const auto* track = trackSoldAs(goods.id);
    if (track && keptOf(role, track->key).Bought) refusal = EErrorCode::OfferEnded;
}};
const OnPurchase bought{[](Role& role, Purchase& purchase) {
    if (const auto* track = trackSoldAs(purchase.goods.id))
        entryOf(kTracks.of(role), &Track::Key, track->key).Bought = true;
}};

// Named arrays, because claim takes its key as a template argument and a string literal can't be
// one.
constexpr char kBarMoney[] = "BarMoney", kGold[] = "Gold", kHeroUpgrade[] = "HeroUpgrade",
               kHeroXilian[] = "HeroXilian";

void tell(const Role& role, Value& answer) { answer.set("ActivityZhanLing", passOf(role)); }

// Steps are summed over all tracks, whether claimed or not, so the number depends on deeds alone.
std::size_t stepsReached(const Role& role) {
    std::size_t reached = 0;
    for (const char* track : {kBarMoney, kGold, kHeroUpgrade, kHeroXilian}) {
        const std::int64_t score = reachOf(role, track);
        reached += std::ranges::count_if(battlePassSteps(track).records(),
                                         [score](const auto& step) { return step.score <= score; });
    }
    return reached;
}

// Compares the role before and after a request, so the client hears of a new step once, when it is
// reached, and not of every small gain in score.
const OnServed newStep{[](const Role& before, Role& role, const Value&) {
    if (stepsReached(role) > stepsReached(before))
        role.notices.emplace_back(MSG_ID::WS_ActivityZhanLing_GetData_Ack, passOf(role));
}};
const OnLoginAnswer toldAtLogin{tell};
const OnGameComplete toldOnceIn{tell};
const RegisterServices<kBattlePassLevel> services{
    {MSG_ID::WS_ActivityZhanLing_GetData_Req,
     [](const Request& request) -> Reply { return passOf(request.role); }},
    {MSG_ID::WS_ActivityZhanLing_BarMoney_Req, claim<kBarMoney>},
    {MSG_ID::WS_ActivityZhanLing_Gold_Req, claim<kGold>},
    {MSG_ID::WS_ActivityZhanLing_HeroUpgrade_Req, claim<kHeroUpgrade>},
    {MSG_ID::WS_ActivityZhanLing_HeroXilian_Req, claim<kHeroXilian>},
};

}  // namespace
