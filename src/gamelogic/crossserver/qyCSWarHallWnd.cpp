/*
 * Runs the hall, whose look depends on the season and on the player's phase: closed, matches and
 * challenges, or a race. An update of the player's detail leads to showContest(), which redraws
 * and then may go on to the ladder, confirm a finished race or open a waiting result. onSecond()
 * renews the times and asks for data when a start or a recovery falls due. Opponents take a
 * separate path: a request, an event, then takeOffer(), which deals them to the cards and locks
 * the button for a while.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/player/crossserver/Events.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/askWhenOver.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/crossserver/ECSRuleTab.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "gamelogic/crossserver/qyCSMatchItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onceMore.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/common/Messages.h"
#include "protocol/crossserver/Messages.h"
#include "tables/crossserver/qyDanGradingTable.h"
#include "tables/rank/RankEnums.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

using namespace qyGameEvent;
using enum ECrossServerFightType;

enum Text {
    DailyRefresh = 10453,
    MatchesLeft = 10603,
    BuyChallenge = 10604,
    OpensIn = 10605,
    OpensNow = 10606,
    SeasonEndsIn = 10607,
    SeasonEnds = 10608,
    Challenge = 10609,
    RaceAhead = 10726,
    RaceOn = 11035,
    MatchComesBack = 11116
};

constexpr int kOffered = 4;
constexpr double kUntilNextOffer = 30;

// Needs g_Self and its handler to exist, as do today() and isSeasonOpen().
qyCrossServerHandler& contest() { return *g_Self->kCrossServerHandler; }
CrossServerDetail::Base today() { return contest().detail().SelfBaseInfo; }
bool isSeasonOpen() { return contest().isSeasonOpen(); }

std::string leftOf(int format, double seconds) { return formatText(format, qyUtil::timeLeftText(seconds)); }

// Every state other than None and Win gets the picture of a lost fight.
const char* pictureOf(ECrossServerDanRaceState fight) {
    return fight == ECrossServerDanRaceState::None  ? "image/crossserver/crossserver_fightbg.png"
           : fight == ECrossServerDanRaceState::Win ? "image/crossserver/crossserver_fightsuccess.png"
                                                    : "image/crossserver/crossserver_fightfail.png";
}

/// The home of the contest between servers until the ladder race begins: matches, challenges, and the race
/// for the next grade.
class qyCSWarHallWnd : public qyBaseWnd {
public:
    qyCSWarHallWnd() : qyBaseWnd("crossserver/war_hall") {}

    void refresh() {
        // Only refresh() lays the cards face down; updates go to showContest() and leave them as
        // they are.
        for (const auto& card : cards_) card->refresh({});
        showContest();
    }

private:
    /// The opponents that the player has asked for stay.
    void showContest() {
        if (!isShow()) return;
        // Decides the matter for a closed season, since showPhase() changes "opponents" only in an
        // open one.
        setShown("opponents", true);
        showPhase();
        showTimes();
        if (!isSeasonOpen() || !contest().crossServerSelfDetail) return;

        const ECrossServerFightType phase = contest().detail().SelfBaseInfo.FightType;
        // Returns before showResult is taken, so a waiting result is not lost on the way to the
        // ladder.
        if (phase == LadderRace) return goToLadder();
        if (phase == DanRaceSuccess || phase == DanRaceFail) ask::WS_CrossServer_DanRaceConfirm_Req();
        // Emptied before the window opens; otherwise the next update would show the same result
        // again.
        const ECSResult result = std::exchange(contest().showResult, ECSResult::None);
        if (result != ECSResult::None) showCSResultWnd(result);
    }

    void build() override {
        for (int number = 1; number <= kOffered; ++number)
            cards_.push_back(std::make_unique<qyCSMatchItem>(part(fmt::format("card.{}", number)), [this] {
                // A tap on a face-down card stands in for btnChallenge and obeys the same limits:
                // nothing is sent while the button is hidden, as in a race, or locked after an
                // offer.
                const auto& challenge = part<Button>("btnChallenge");
                if (challenge.isVisibleInTree() && challenge.isEnabled())
                    ask::WS_CrossServer_CombatPlayerList_Req();
            }));
        on(Event_Update_CrossServerDetail, [this] { showContest(); });
        on(Event_CSFightStart_Ack, [this] { hide(); });
        on(Event_CSCombatStart_Ack, [this] { takeOffer(); });

        onTap("btnFormation", [] { showFormationWnd(); });
        onTap("btnRules", [] { showCSRuleWnd(ECSRuleTab::Base); });
        onTap("btnLog", [] { ask::WS_CrossServer_GetLogData_Req(ECrossServerLogType::DanRace); });
        onTap("btnRecord", [] { ask::WS_Common_RecordList_Req(); });
        onTap("btnFame", [] { showCSWorshipWnd(); });
        redDot("btnFame", mayWorshipContest);
        onTap("btnRankAward", [] { showRankAwardWnd(ERankAwardType::Crossserver); });
        onTapSend(part<Button>("btnChallenge"), [] { return request::WS_CrossServer_CombatPlayerList(); });
        onTapSend(part<Button>("btnBuy"), [] { return request::WS_CrossServer_CombatBuy(); });
        // Without a match left, the player is told so and the search window doesn't open. The race
        // below has no such condition.
        onTapUnless(
            part<Button>("btnMatch"), [] { return tellIf(today().MatchNum <= 0, texts::TooFewFights); },
            [] { showCSMatchWnd(ECSFightType::Match); });
        onTap("btnRace", [] { showCSMatchWnd(ECSFightType::DanRace); });
    }

    static void goToLadder() {
        // The result window is left to be read first; a later showContest() in the same phase
        // comes here again.
        if (showCSResultWnd.isShown()) return;
        ask::WS_CrossServer_GetData_Req();
        showCSLadderWnd();
        showLadderUpWnd();
    }

    // --- how the player stands ----------------------------------------------------------------------------

    void showPhase() {
        const bool isOpen = isSeasonOpen(), isKnown = contest().crossServerSelfDetail.has_value();
        // shown_ keeps the last known detail, so the layout holds even while the handler has none.
        if (isKnown) shown_ = contest().detail();
        // Anything but Match counts as racing, including a race that is over but not yet
        // confirmed.
        const bool isRacing = shown_ && shown_->SelfBaseInfo.FightType != Match;
        setShown("closed", !isOpen);
        setShown("lbSeason", isOpen);
        setShown("offices", isOpen);
        setShown("regular", isOpen && !isRacing);
        setShown("progress", !isRacing);
        setShown("race", isOpen && isRacing);
        if (isOpen) setShown("opponents", !isRacing);
        if (!isKnown) return;

        showStanding(shown_->SelfAchieveInfo);
        setText("lbRace", getStringTable(isRacing ? RaceOn : RaceAhead));
        isRacing ? showRace(shown_->SelfBaseInfo) : showFightsAtHand(shown_->SelfBaseInfo);
    }

    void showStanding(const CrossServerDetail::Achievements& own) {
        showContestOffice(part("standing"), own);
        setNumber("lbScore", own.Score);
        setText("lbBestEver", g_OfficeTable.getOfficeName(own.HistoryBestOfficeId));
        setText("lbBest", g_OfficeTable.getOfficeName(own.BestOfficeId));
        setNumber("lbFights", own.FightCount);
        setNumber("lbWins", own.FightWinCount);
        // Rounds to two decimals: 66.6667 becomes 6667 after the multiplication, then 66.67.
        setText("lbWinRate", winRate(own, [](double percent) { return std::round(percent * 100) / 100; }));

        const qyDanGradingRecord& grade = g_DanGradingTable.getOrEmpty(own.DanGrading);
        // Null when there is no grade above, which the code below takes as having reached the top.
        const qyDanGradingRecord* next = g_DanGradingTable.getRecord(own.DanGrading + 1);
        showNextOffice(own, next);
        // Both are counted from the current grade's score. With grades at 200 and 300 and a score
        // of 250, have is 50 and need is 100, so the bar stands at 50 percent. Two grades with
        // equal scores would give a need of 0, hence the lower bound of 1 in the division.
        const int have = own.Score - grade.score, need = next ? next->score - grade.score : 0;
        part<Progress>("barScore").setPercent(next ? 100.0 * have / std::max(need, 1) : 99);
        setText("lbProgress", next ? fmt::format("{}/{}", have, need) : "MAX");
    }

    void showNextOffice(const CrossServerDetail::Achievements& own, const qyDanGradingRecord* next) {
        // At the top the player's own office takes the place of the next one.
        const int id = next ? next->officeId : own.OfficeId;
        const int quality = next ? static_cast<int>(g_OfficeTable.getQuality(id)) : own.OfficeQuality;
        showContestOffice(part("office"), own);
        showContestOffice(part("nextOffice"), {.OfficeId = id, .OfficeQuality = quality});
        const auto& awards = g_OfficeTable.getOrEmpty(id).bestAward;
        // Offices are compared by id, a higher one counting as better. An office the player has
        // already reached or passed promises no first award.
        const bool isFirstTime = next && id > own.HistoryBestOfficeId && !awards.empty();
        setShown("firstAward", isFirstTime);
        // front() relies on isFirstTime having ruled out an empty list.
        if (isFirstTime) part<qyItem>("firstAwardIcon").refreshAward(awards.front(), {.name = false});
    }

    void showFightsAtHand(const CrossServerDetail::Base& own) {
        setText("lbChallenges", getStringTable(texts::FightsLeftCaption) + numberText(own.challengesLeft()));
        setText("lbMatches",
                fmt::format("{}{}/{}", getStringTable(MatchesLeft), own.MatchNum, own.MatchMaxNum));
        auto& recovery = qyTimeLabel::create(part("lbRecovery"), "", getStringTable(MatchComesBack));
        // 0 means that no match is on its way back, so there is nothing to count down; onSecond()
        // skips the same value.
        if (own.MatchRecoverTm == 0) return recovery.setSpecialString("");
        recovery.start(secondsUntil(own.MatchRecoverTm));
    }

    void showRace(const CrossServerDetail::Base& own) {
        int number = 0;
        for (const ECrossServerDanRaceState fight : own.DanRaceList) {
            // Fights count from 1, like the parts' names. Fights beyond the places in the layout
            // are passed over.
            const std::string place = fmt::format("fight.{}", ++number);
            if (hasPart(place)) setPicture(place, pictureOf(fight));
        }
    }

    // --- the season's times -------------------------------------------------------------------------------

    void onSecond() override {
        showTimes();
        const auto season = contest().season();
        // Once the start has come, new data is needed for the hall to learn that the season is
        // open.
        if (season && !season->isOpen()) askWhenOver(season->StartTm, MSG_ID::WS_CrossServer_GetData_Req);
        // WS_CrossServer_GetSelfDetail_Req would open the hall anew, over what lies on it.
        if (shown_ && shown_->SelfBaseInfo.MatchRecoverTm != 0)
            askWhenOver(shown_->SelfBaseInfo.MatchRecoverTm, MSG_ID::WS_CrossServer_GetData_Req);
    }

    void showTimes() {
        const auto season = contest().season();
        if (!season) return;
        if (!season->isOpen()) {
            // Rounded up, so 0.4 seconds still count as 1 and "now" doesn't appear early.
            const double left = std::ceil(secondsUntil(season->StartTm));
            return setText("lbOpens", left > 0 ? leftOf(OpensIn, left) : getStringTable(OpensNow));
        }
        const double left = std::ceil(secondsUntil(season->EndTm));
        setText("lbSeason", left > 0 ? leftOf(SeasonEndsIn, left) : getStringTable(SeasonEnds));
        setText("lbRefresh", getStringTable(DailyRefresh) + g_Self->kTimeHandler->getRefreshLeftTime());

        // nextOffer_ starts at 0, long past on the server's clock, so the button is open until the
        // first offer.
        const double locked = std::ceil(secondsUntil(nextOffer_));
        auto& challenge = part<Button>("btnChallenge");
        challenge.setEnabled(locked <= 0);
        // The minutes are fixed at 00, so kUntilNextOffer must stay well below 60 for the text to
        // be right.
        challenge.setTitle(locked <= 0 ? getStringTable(Challenge) : fmt::format("00:{:02.0f}", locked));
    }

    // --- what the player does -----------------------------------------------------------------------------

    void takeOffer() {
        // Rounded up to a full second: an offer at 100.2 gives 131, and the button starts at
        // 00:31.
        nextOffer_ = std::ceil(serverNow() + kUntilNextOffer);
        // Every card is dealt anew: with two opponents, cards 3 and 4 turn face down, and
        // opponents beyond the last card are left out.
        for (std::size_t place = 0; place < cards_.size(); ++place)
            cards_[place]->refresh(place < contest().playerList.size()
                                       ? std::optional(contest().playerList[place])
                                       : std::nullopt);
        // Locks the button at once instead of at the next second.
        showTimes();
    }

    std::vector<std::unique_ptr<qyCSMatchItem>> cards_;
    /// What the buttons go by; nothing until the server has told of the player.
    std::optional<CrossServerDetail> shown_;
    /// The server's time from which opponents may be asked for again.
    double nextOffer_ = 0;
};

const RegisterWnd<qyCSWarHallWnd> registered(showCSWarHallWnd);

OnceMore moreFights(const Value&) { return moreChallenges(today(), g_Self->getVipLevel()); }
std::string whyNoChallenge(const Value&) {
    return tellIf(today().challengesLeft() == 0, texts::TooFewFights);
}
// Holds functions rather than figures: it is built at program start, while today() needs a player
// and must be read when a request is made.
const AskFirst terms = {
    {MSG_ID::WS_CrossServer_CombatPlayerList_Req, {.obstacle = whyNoChallenge}},
    {MSG_ID::WS_CrossServer_CombatBuy_Req, onceMore(moreFights, BuyChallenge, texts::NoMoreToBuy)},
};

}  // namespace
