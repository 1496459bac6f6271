/*
 * Shows the rankings of a newly opened server, one a tab, each counting down to its own end. The
 * rankings are copied when the window is built, while their entries stay in the open-server
 * handler. Selecting a tab shows what is held and asks for more if that is too old; the answer's
 * event redraws the tab through showHeld. onSecond runs the countdowns and, when a ranking ends,
 * asks for the activity again, whose answer brings a fresh window.
 */
#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "gamebase/widget/RankMark.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/login/isOnAndroid.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/Events.h"
#include "gamecore/player/rank/qyOsRankHandler.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/askWhenOver.h"
#include "gamelogic/common/momentText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/rank/RankedPlayer.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/rank/Messages.h"
#include "protocol/records/LegionPeople.h"
#include "tables/common/qyIconHelper.h"
#include "tables/rank/qyOpenSerTable.h"

namespace {

enum Text {
    ResultTime = 10433,
    DataTime = 10434,
    UntilResult = 10454,
    NotInAwards = 25100,
    NotRanked = 25101
};

// In seconds. Going back to a tab sooner than this shows the held list without a new request.
constexpr double kAskAgainAfter = 10;

/// The tab's title, and the headings of its list: whose, the value, and what else is told.
struct Ranking {
    // Rows of the table that give only three values take the defaults below: players, with the
    // time they reached the value.
    ERankType type;
    int title;
    int value;
    int whose = texts::Player;
    int extra = texts::ReachedAt;
};
constexpr Ranking kRankings[] = {
    {ERankType::FV, 11027, 10438, texts::Player, 10439},
    {ERankType::Legion, 11028, 10441, 10440, 10442},
    {ERankType::Level, 11029, 10443},
    {ERankType::PataLevel, 11025, 10444},
    {ERankType::GameLevel, 11030, 10445},
    {ERankType::Consume, 11031, 10446},
    {ERankType::Recharge, 11032, 10715},
};

const Ranking* findRanking(ERankType type) {
    // Gives null for a type without headings, which build uses to drop such rankings.
    const auto* found = std::ranges::find(kRankings, type, &Ranking::type);
    return found == std::end(kRankings) ? nullptr : found;
}

/// "12月29日 24:00"
std::string writtenOut(std::int64_t stamp) {
    // endText must contain a space: the date before it is rewritten, and the rest, space included,
    // is appended as it is. With no space, find would give npos and substr would throw.
    const std::string end = endText(static_cast<double>(stamp));
    return qyUtil::SprintfMMDDCh(end) + end.substr(end.find(' '));
}

/// Never less than a minute.
std::string timeLeft(double seconds) {
    constexpr double kLeast = 62;
    // More than a day is written by getPassTime2, anything up to a day as hours and minutes. With
    // 30 seconds left, max gives 62, so the text doesn't drop to zero minutes.
    return seconds > kDay ? qyUtil::getPassTime2(seconds) : qyUtil::SprintfHHMM(std::max(seconds, kLeast));
}

// --- rows ------------------------------------------------------------------------------------------------

struct RankRow {
    ERankType type{};
    /// Nothing for a player who isn't ranked.
    std::optional<RankPlace> place;
    PlayerInfo player;
    bool isOwn = false;
    bool isSettled = false;
};

std::string valueText(ERankType type, const RankPlace& place) {
    // Campaign progress packs chapter and level into one number, so it needs a text of its own.
    return type == ERankType::GameLevel ? chapterLevelText(place) : amountText(place.RankValue);
}

std::string extraText(ERankType type, const RankPlace& place) {
    // ExtraValue is an amount for FV but a moment in time for the other types of player rankings.
    return type == ERankType::FV ? amountText(place.ExtraValue) : dayAndTimeText(place.ExtraValue);
}

void showPlace(Row& row, int place, ERankType type) {
    // A place of 0 means not ranked. A place past kLastPlaceWithAward still shows its rank, but
    // with the note that it brings no award.
    const bool isRanked = place > 0, hasAward = isRanked && place <= kLastPlaceWithAward;
    row.setShown("rank", isRanked);
    if (isRanked) row.part<RankMark>("rank").show(place);
    row.setShown("lbNoAward", !hasAward);
    row.setText("lbNoAward", getStringTable(isRanked ? NotInAwards : NotRanked));
    // An empty list is passed on too, instead of skipping the call, so that a row doesn't keep
    // awards it showed before.
    showAwards(row.part("awards"),
               hasAward ? g_OpenSerTable.getAwardByRank(place, type) : std::vector<Award>());
}

// Legions and players share one row template, so this and showRankedPlayer both set the three
// parts own, player and legion.
void showLegion(Row& row, const ListedLegion& legion) {
    row.setShown("own", false);
    row.setShown("player", false);
    row.setShown("legion", true);
    row.setPicture("spIcon", qyIconHelper::getLegionIconPath(legion.IconId));
    row.setText("lbLegionName", legion.LegionName);
    row.setText("lbLegionLevel", formatText(texts::LevelNumber, legion.Level));
    row.setText("lbData", amountText(legion.FV));
    row.setText("lbTime", fmt::format("{}/{}", legion.MemberCount, legion.MaxMemberCount));
    // Passing 0 hides the change, which legions aren't given here.
    showRankChange(row, 0);
    // Clears the handler that the row may have had while it showed a player.
    row.onTap({});
    showPlace(row, legion.Rank, ERankType::Legion);
}

void showRankedPlayer(Row& row, const RankRow& ranked) {
    // A player who isn't ranked gets a default place, so that the calls below need no case of
    // their own; the texts stay empty instead of showing its values.
    const RankPlace place = ranked.place.value_or(RankPlace());
    row.setShown("own", ranked.isOwn);
    row.setShown("player", true);
    row.setShown("legion", false);
    showPlayer(row.root(), ranked.player.told);
    row.setText("lbData", ranked.place ? valueText(ranked.type, place) : "");
    row.setText("lbTime", ranked.place ? extraText(ranked.type, place) : "");
    // In a settled ranking the change is hidden.
    showRankChange(row, ranked.isSettled ? 0 : place.RankChange);
    if (ranked.isOwn)
        row.onTap({});
    else
        row.onTap([id = ranked.player.PlayerId] { lookAtPlayer(id); });
    showPlace(row, place.Rank, ranked.type);
}

// --- the window ------------------------------------------------------------------------------------------

/// The rankings of a newly opened server, each with an end of its own.
class qyOsRankWnd : public qyTabWnd {
public:
    qyOsRankWnd() : qyTabWnd("rank/open_server") {}
    void refresh() {}

private:
    void build() override {
        rankings_ = told(&OpenServerRankings::RankActList);
        // Drops types without headings, and recharge on Android. This has to come before anything
        // else uses the list, as the later calls of findRanking are dereferenced without a test.
        std::erase_if(rankings_, [](const OpenServerRanking& ranking) {
            return !findRanking(ranking.RankType) ||
                   (ranking.RankType == ERankType::Recharge && isOnAndroid());
        });
        on(qyGameEvent::Event_UpdateOsRankAck, [this] { showHeld(); });
        for (std::size_t index = 0; index < rankings_.size(); ++index)
            tab(index).setText("lbTitle", getStringTable(findRanking(rankings_[index].RankType)->title));
        setShown("ranked", !rankings_.empty());
        // The tab count must match the trimmed list, since a tab's number is its index there plus
        // one.
        initTab(static_cast<int>(rankings_.size()));
    }

    // Tabs count from 1 and the vector from 0, so tab 3 reads rankings_[2]. There must be at least
    // one ranking.
    const OpenServerRanking& ranking() const { return rankings_[static_cast<std::size_t>(currTab() - 1)]; }
    Parts tab(std::size_t index) { return Parts(part(fmt::format("tab{}", index + 1))); }

    void doSelectTab() override {
        const ERankType type = ranking().RankType;
        // Shows the held data first, so the player has something to see while the request is under
        // way.
        showHeld();
        list().scrollTo(0);
        onSecond();
        // A ranking that was never told has a negative time, so the difference is large and it is
        // asked for at once.
        if (serverNow() - g_Self->kOsRankHandler->lastOsRefreshTm(type) > kAskAgainAfter)
            ask::WS_ActivityOpenSer_GetRank_Req(type);
    }

    void showHeld() {
        // ranking() below needs an entry to return.
        if (rankings_.empty()) return;
        const auto held = readAs<RankingTold>(g_Self->kOsRankHandler->getOsRankData(ranking().RankType));
        showHeadings(*findRanking(ranking().RankType), held);
        setShown("ranked", !held.RankList.empty());
        // Before the first answer an empty list means nothing yet, so the notice that nobody is
        // ranked waits until the data has been told.
        const bool isTold = g_Self->kOsRankHandler->lastOsRefreshTm(ranking().RankType) >= 0;
        setShown("lbNoList", isTold && held.RankList.empty());
        // Entries of the legion ranking have a shape of their own, so they are read and drawn by
        // other functions.
        if (ranking().RankType == ERankType::Legion)
            list().fill(readAs<std::vector<ListedLegion>>(held.RankList), showLegion);
        else
            list().fill(rowsOf(held), showRankedPlayer);
    }

    void showHeadings(const Ranking& shown, const RankingTold& held) {
        setText("lbResultTime", getStringTable(ResultTime) + writtenOut(ranking().EndTm));
        if (!held.RankTime.empty()) setText("lbLastTime", getStringTable(DataTime) + held.RankTime);
        setShown("lbLastTime", !ranking().isSettled());
        // Hidden for legions and once the ranking is settled; the rows leave out their rise or
        // fall in the same two cases.
        setShown("lbTitle2", shown.type != ERankType::Legion && !ranking().isSettled());
        setText("lbTitle3", getStringTable(shown.whose));
        setText("lbRankValue", getStringTable(shown.value));
        setText("lbExtraValue", getStringTable(shown.extra));
    }

    /// The player's own place comes first, for as long as it may change.
    std::vector<RankRow> rowsOf(const RankingTold& held) const {
        const ERankType type = ranking().RankType;
        std::vector<RankRow> rows;
        // SelfRankInfo may be empty, and the row then says that the player isn't ranked. From
        // ownRank just the player's card is taken, which is the same for any tab.
        if (!held.isSettled()) rows.push_back({type, held.SelfRankInfo, ownRank(ERankTab::FV).player, true});
        for (const auto& entry : readAs<std::vector<RankedEntry>>(held.RankList))
            rows.push_back({type, entry.RankInfo, entry.PlayerBaseInfo, false, held.isSettled()});
        return rows;
    }

    void onSecond() override {
        const bool isInFront = !visibleWindows().empty() && visibleWindows().back() == this;
        for (std::size_t index = 0; index < rankings_.size(); ++index) {
            // Goes through all tabs and not just the open one, as each has its own end.
            const bool settled = rankings_[index].isSettled();
            const double left = secondsUntil(rankings_[index].EndTm);
            // The answer brings the window anew, over whatever lies on it.
            if (!settled && isInFront)
                askWhenOver(rankings_[index].EndTm, MSG_ID::WS_ActivityOpenSer_GetData_Req);
            // The time is also left empty between a ranking's end, when left falls below 0, and
            // the answer that settles it.
            const std::string time = settled || left < 0 ? "" : timeLeft(left);
            tab(index).setShown("spSettled", settled);
            tab(index).setText("lbLeftTime", time);
            // index counts from 0 and currTab from 1. The selected tab's time is repeated in the
            // window, and with no time the words before it go too.
            if (static_cast<int>(index) + 1 == currTab())
                setText("lbRefreshTime", time.empty() ? time : getStringTable(UntilResult) + time);
        }
    }

    // A copy made in build, so a ranking's change to settled is seen only after the window is
    // built again.
    std::vector<OpenServerRanking> rankings_;
};

const RegisterWnd<qyOsRankWnd> registered(showOsRankWnd);

}  // namespace
