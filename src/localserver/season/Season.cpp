/*
 * Tells the player's season and gives its awards. The daily award brings badges and may draw a
 * surprise, which waits in the note until it is asked for on its own. A new day opens the daily
 * award again, and a new month starts the monthly one afresh. Each successful request is answered
 * with the whole season, built from the note after the change.
 */
#include "localserver/Calendar.h"
#include "localserver/Claims.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/Tell.h"
#include "localserver/Terms.h"
#include "localserver/login/LoginAnswer.h"
#include "protocol/records/SeasonInfo.h"
#include "protocol/season/Messages.h"
#include "tables/season/SeasonSettings.h"

// A season is a month. It brings an award, and one for each of its days, which may surprise.
namespace {

constexpr int kMeritBadge = 2053901;

/// 1 for an award that was taken, as the client is told.
struct SeasonAwards {
    int Month = 0;
    int MonthAwardState = 0;
    int DailyAwardState = 0;
    /// The badges of the surprise that waits; 0 for none.
    int DailyBigAward = 0;
};
BOOST_DESCRIBE_STRUCT(SeasonAwards, (), (Month, MonthAwardState, DailyAwardState, DailyBigAward))
const Note<SeasonAwards> kAwards{"Season"};

/// The first season is the month in which the player came.
SeasonInfo seasonInfo(const Role& role) {
    // Both are running month numbers: a player who came in month 300 is in season 3 in month 302.
    const Month now = monthAt(serverTime()), first = monthAt(role.game["CreateTime"].whole());
    const SeasonAwards& awards = kAwards.of(role);
    return {.Season = now.number - first.number + 1,
            .StartTime = now.begin,
            .EndTime = now.end - 1,
            .MonthAwardState = awards.MonthAwardState,
            .DailyAwardState = awards.DailyAwardState,
            .DailyBigAward = awards.DailyBigAward};
}

const Terms kSeasons{"Season", &SeasonAwards::Month};

void followTheMonth(Role& role) {
    SeasonAwards& awards = kAwards.of(role);
    // A copy, since begin may reset the whole record. The daily state and the waiting surprise
    // belong to no month: the surprise outlives the change of month, and a clock set back doesn't
    // reopen an award already taken.
    const SeasonAwards before = awards;
    kSeasons.begin(role, awards, {.Month = monthAt(serverTime()).number});
    awards.DailyAwardState = before.DailyAwardState;
    awards.DailyBigAward = before.DailyBigAward;
}

void beginDay(Role& role) {
    followTheMonth(role);
    // Only the daily award opens again. A surprise that wasn't taken stays.
    kAwards.of(role).DailyAwardState = 0;
}

int drawSurprise(Dice& dice) {
    const std::vector<int>& surprises = m_kSeasonBasetable.dailySurpriseGiftCard;
    if (!std::bernoulli_distribution(m_kSeasonBasetable.dailySurpriseChance)(dice)) return 0;
    // 0 means no surprise. Testing for an empty list also avoids a remainder by 0.
    return surprises.empty() ? 0 : surprises[dice() % surprises.size()];
}

Reply takeDaily(const Request& request) {
    SeasonAwards& awards = kAwards.of(request.role);
    // Sets the mark and looks at the old one in a single step, so a second request on the same day
    // finds 1.
    if (std::exchange(awards.DailyAwardState, 1) == 1) return EErrorCode::AwardTaken;
    Dice dice = diceFor(request);
    // Both bounds can be drawn, and the smallest must not exceed the largest.
    std::uniform_int_distribution<int> cards(m_kSeasonBasetable.dailyGiftCardMin,
                                             m_kSeasonBasetable.dailyGiftCardMax);
    giveAwards(request.role, {{ECommonAwardType::Item, kMeritBadge, cards(dice)}});
    // Added to what still waits: 5 badges left from before and 3 new ones make 8.
    awards.DailyBigAward += drawSurprise(dice);
    return answerWith(seasonInfo(request.role));
}

Reply takeSurprise(const Request& request) {
    // Emptied as it is read, so asking again finds 0 and is refused.
    const int cards = std::exchange(kAwards.of(request.role).DailyBigAward, 0);
    if (cards == 0) return EErrorCode::NotOffered;
    giveAwards(request.role, {{ECommonAwardType::Item, kMeritBadge, cards}});
    return answerWith(seasonInfo(request.role));
}

Reply takeMonthly(const Request& request) {
    if (std::exchange(kAwards.of(request.role).MonthAwardState, 1) == 1) return EErrorCode::AwardTaken;
    giveAwards(request.role, m_kSeasonBasetable.monthAward);
    return answerWith(seasonInfo(request.role));
}

const OnNewDay newDay{beginDay};
// Not beginDay, which would open the daily award a second time.
const OnSetBack sameSeason{followTheMonth};
const OnLoginAnswer toldAtLogin{tellOf<seasonInfo>};
const RegisterServices<"SeasonInfo"> services{
    {MSG_ID::WS_Season_DailyAward_Req, takeDaily},
    {MSG_ID::WS_Season_DailyBigAward_Req, takeSurprise},
    {MSG_ID::WS_Season_MonthAward_Req, takeMonthly},
};

}  // namespace
