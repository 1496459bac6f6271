#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "base/util/Durations.h"
#include "gamebase/widget/RankMark.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamecore/login/isOnAndroid.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyOsRankHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/momentText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/rank/RankedPlayer.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/qyIconHelper.h"
#include "tables/rank/qyOpenSerTable.h"

namespace {

enum Text {
    ResultTime = 10433,
    DataTime = 10434,
    Player = 10435,
    ReachedAt = 10437,
    UntilResult = 10454,
    LegionLevel = 11350,
    NotInAwards = 25100,
    NotRanked = 25101,
};

constexpr double kAskAgainAfter = 10;

/// The tab's title, and the headings of its list: whose, the value, and what else is told.
struct Ranking {
    ERankType type;
    int title;
    int value;
    int whose = Player;
    int extra = ReachedAt;
};
constexpr Ranking kRankings[] = {
    {ERankType::FV, 11027, 10438, Player, 10439},
    {ERankType::Legion, 11028, 10441, 10440, 10442},
    {ERankType::Level, 11029, 10443},
    {ERankType::PataLevel, 11025, 10444},
    {ERankType::GameLevel, 11030, 10445},
    {ERankType::Consume, 11031, 10446},
    {ERankType::Recharge, 11032, 10715},
};

const Ranking* findRanking(ERankType type) {
    const auto* found = std::ranges::find(kRankings, type, &Ranking::type);
    return found == std::end(kRankings) ? nullptr : found;
}

bool isSettled(const Value& ranking) { return equals(ranking["State"], 1); }

/// "12月29日 19:30"
std::string writtenOut(double stamp) {
    const std::string moment = momentText(stamp);
    return qyUtil::SprintfMMDDCh(moment) + moment.substr(moment.find(' '));
}

/// Never less than a minute.
std::string timeLeft(double seconds) {
    constexpr double kLeast = 62;
    return seconds > kDay ? qyUtil::getPassTime2(seconds) : qyUtil::SprintfHHMM(std::max(seconds, kLeast));
}

// --- rows ------------------------------------------------------------------------------------------------

struct RankRow {
    ERankType type{};
    Value entry;
    bool isOwn = false;
    bool isSettled = false;
};

std::string valueText(const RankRow& row, const Value& place) {
    return row.type == ERankType::GameLevel ? chapterLevelText(place)
                                            : amountText(place["RankValue"].number());
}

std::string extraText(const RankRow& row, const Value& place) {
    return row.type == ERankType::FV ? amountText(place["ExtraValue"].number())
                                     : dayAndTimeText(place["ExtraValue"].number());
}

void showPlace(Row& row, int place, ERankType type) {
    const bool isRanked = place > 0, hasAward = isRanked && place <= kLastPlaceWithAward;
    row.setShown("rank", isRanked);
    if (isRanked) row.part<RankMark>("rank").show(place);
    row.setShown("lbNoAward", !hasAward);
    row.setText("lbNoAward", getStringTable(isRanked ? NotInAwards : NotRanked));
    showAwards(row.part("awards"),
               hasAward ? g_OpenSerTable.getAwardByRank(place, type) : std::vector<Award>());
}

void showLegion(Row& row, const Value& legion) {
    row.setPicture("spIcon", qyIconHelper::getLegionIconPath(legion["IconId"].integer()));
    row.setText("lbLegionName", legion["LegionName"].text());
    row.setText("lbLegionLevel", formatText(LegionLevel, legion["Level"].integer()));
    row.setText("lbData", amountText(legion["FV"].number()));
    row.setText("lbTime",
                fmt::format("{}/{}", legion["MemberCount"].integer(), legion["MaxMemberCount"].integer()));
    showRankChange(row, {});
    row.onTap({});
}

void showRankedPlayer(Row& row, const RankRow& ranked) {
    const Value player = ranked.isOwn ? ownRank(ERankTab::FV).player : ranked.entry["PlayerBaseInfo"];
    const Value& place = ranked.isOwn ? ranked.entry : ranked.entry["RankInfo"];
    showPlayer(row.root(), player);
    row.setText("lbData", place.isTable() ? valueText(ranked, place) : "");
    row.setText("lbTime", place.isTable() ? extraText(ranked, place) : "");
    showRankChange(row, ranked.isSettled ? Value() : place["RankChange"]);
    if (ranked.isOwn)
        row.onTap({});
    else
        row.onTap([id = player["PlayerId"].whole()] { lookAtPlayer(id); });
}

void showRow(Row& row, const RankRow& ranked) {
    const bool isLegion = ranked.type == ERankType::Legion;
    row.setShown("own", ranked.isOwn);
    row.setShown("player", !isLegion);
    row.setShown("legion", isLegion);
    if (isLegion)
        showLegion(row, ranked.entry);
    else
        showRankedPlayer(row, ranked);
    const Value& place = isLegion || ranked.isOwn ? ranked.entry : ranked.entry["RankInfo"];
    showPlace(row, place["Rank"].integer(), ranked.type);
}

// --- the window ------------------------------------------------------------------------------------------

/// The rankings of a newly opened server, each with an end of its own.
class qyOsRankWnd : public qyTabWnd {
public:
    qyOsRankWnd() : qyTabWnd("rank/open_server") {}
    void refresh() {}

private:
    void build() override {
        rankings_ = g_GameData["ActivityOp"]["RankActList"].items();
        std::erase_if(rankings_, [](const Value& ranking) {
            return !findRanking(typeOf(ranking)) || (typeOf(ranking) == ERankType::Recharge && isOnAndroid());
        });
        on(qyGameEvent::Event_UpdateOsRankAck, [this] { showHeld(); });
        for (std::size_t index = 0; index < rankings_.size(); ++index)
            tab(index).whole<Button>().setTitle(getStringTable(findRanking(typeOf(rankings_[index]))->title));
        setShown("ranked", !rankings_.empty());
        initTab(static_cast<int>(rankings_.size()));
    }

    static ERankType typeOf(const Value& ranking) { return readAs<ERankType>(ranking["RankType"]); }
    const Value& ranking() const { return rankings_[static_cast<std::size_t>(currTab() - 1)]; }
    Parts tab(std::size_t index) { return Parts(part(fmt::format("tab{}", index + 1))); }

    void doSelectTab() override {
        const ERankType type = typeOf(ranking());
        showHeld();
        list().scrollTo(0);
        onSecond();
        if (serverNow() - g_Self->kOsRankHandler->lastOsRefreshTm(type) > kAskAgainAfter)
            g_WsMsgHandler->WS_ActivityOpenSer_GetRank_Req(type);
    }

    void showHeld() {
        if (rankings_.empty()) return;
        const Value& held = g_Self->kOsRankHandler->getOsRankData(typeOf(ranking()));
        showHeadings(*findRanking(typeOf(ranking())), held);
        setShown("ranked", !held["RankList"].empty());
        setShown("lbNoList", held["RankList"].empty());
        list().fill(rowsOf(held), showRow);
    }

    void showHeadings(const Ranking& shown, const Value& held) {
        setText("lbResultTime", getStringTable(ResultTime) + writtenOut(ranking()["EndTm"].number()));
        if (held.isTable()) setText("lbLastTime", getStringTable(DataTime) + held["RankTime"].text());
        setShown("lbLastTime", !isSettled(ranking()));
        setShown("lbTitle2", shown.type != ERankType::Legion && !isSettled(ranking()));
        setText("lbTitle3", getStringTable(shown.whose));
        setText("lbRankValue", getStringTable(shown.value));
        setText("lbExtraValue", getStringTable(shown.extra));
    }

    /// The player's own place comes first, for as long as it may change.
    std::vector<RankRow> rowsOf(const Value& held) const {
        const ERankType type = typeOf(ranking());
        std::vector<RankRow> rows;
        if (type != ERankType::Legion && !isSettled(held)) rows.push_back({type, held["SelfRankInfo"], true});
        for (const Value& entry : held["RankList"].items())
            rows.push_back({type, entry, false, isSettled(held)});
        return rows;
    }

    void onSecond() override {
        bool hasEnded = false;
        for (std::size_t index = 0; index < rankings_.size(); ++index) {
            const bool settled = isSettled(rankings_[index]);
            const double left = secondsUntil(rankings_[index]["EndTm"]);
            hasEnded |= !settled && left < 0;
            const std::string time = settled || left < 0 ? "" : timeLeft(left);
            tab(index).setShown("spSettled", settled);
            tab(index).setText("lbLeftTime", time);
            if (static_cast<int>(index) + 1 == currTab())
                setText("lbRefreshTime", time.empty() ? time : getStringTable(UntilResult) + time);
        }
        // The answer brings the window anew.
        if (hasEnded) g_WsMsgHandler->WS_ActivityOpenSer_GetData_Req();
    }

    Value::List rankings_;
};

const RegisterWnd<qyOsRankWnd> registered(showOsRankWnd);

}  // namespace
