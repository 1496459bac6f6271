/*
 * Shows the rankings on tabs, where one entry of kRankings gives each tab its page, the held
 * answer to read, the request to send and the values of a plain row. Choosing a tab draws at once
 * what the rank handler holds, then asks the server again if that is too old. The answer comes
 * back as an event and draws once more. Both ways go through showHeld, which passes the entries on
 * to the podium and player rows, the legion rows or the plain rows.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/RankMark.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/Events.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/momentText.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/rank/RankedPlayer.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/rank/Messages.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { Layers = 10444, ChapterLevel = 10448, RefreshedAtOnce = 10888, RefreshedDaily = 10889 };

constexpr int kPodium = 3;
// Counted in the unit of serverNow. A list told at 100 is not asked for again when its tab is
// chosen at 110, but is at 111.
constexpr double kAskAgainAfter = 10;

// Makes a function of its own for each type, because Ranking::ask is a plain pointer that can
// carry no argument.
template <ERankType type>
void askCommon() {
    ask::WS_Rank_Comm_Req(type);
}

// --- what sets the lists apart ---------------------------------------------------------------------------

/// The two values of a row in the lists that have no podium.
struct Column {
    int caption;
    std::string (*value)(const RankPlace& place);
};

std::string rankValue(const RankPlace& place) { return numberText(place.RankValue); }
std::string extraValue(const RankPlace& place) { return amountText(place.ExtraValue); }

// In some rankings ExtraValue is a moment and in others an amount, so a column has to name the
// reader that fits its list.
std::string timeReached(const RankPlace& place) { return dayAndTimeText(place.ExtraValue); }

struct Ranking {
    ERankTab tab;
    std::string_view page;
    // Names a member and not a value, so the table can stay constant while entries() reads the
    // handler afresh on each call.
    Value qyRankHandler::* answer;
    void (*ask)();
    // Left empty for players and legions. A ranking on the "common" page must fill both, since
    // showCommonRow calls each value pointer without checking it.
    std::array<Column, 2> columns{};

    bool hasPodium() const { return page == "players"; }
    bool hasOwnRow() const { return tab == ERankTab::Arena || tab == ERankTab::FV; }
    /// Nothing until the server has told it.
    const Value& entries() const {
        const Value& held = (*g_Self->kRankHandler).*answer;
        // Some answers are a record with the list under RankList, others are the list itself;
        // callers get the list either way. The reference points into what the handler holds.
        return held.isRecord() ? held["RankList"] : held;
    }
};

// clang-format off
const Ranking kRankings[] = {
    {ERankTab::Arena, "players", &qyRankHandler::ArenaRankList, [] { ask::WS_Rank_Arena_Req(true); }},
    {ERankTab::FV, "players", &qyRankHandler::FVRankData, askCommon<ERankType::FV>},
    {ERankTab::HeroBestFV, "players", &qyRankHandler::HeroRankData, [] { ask::WS_Rank_Hero_Req(); }},
    {ERankTab::Bgz, "common", &qyRankHandler::BgzRankData, askCommon<ERankType::Bgz>,
     {{{texts::Points, rankValue}, {Layers, extraValue}}}},
    {ERankTab::Pata, "common", &qyRankHandler::PataRankData, askCommon<ERankType::PataLevel>,
     {{{Layers, rankValue}, {texts::ReachedAt, timeReached}}}},
    {ERankTab::Legion, "legions", &qyRankHandler::LegionRankData, [] { ask::WS_Rank_Legion_Req(); }},
    {ERankTab::Level, "common", &qyRankHandler::LevelRankData, askCommon<ERankType::Level>,
     {{{texts::Level, rankValue}, {texts::ReachedAt, timeReached}}}},
    {ERankTab::GameLevel, "common", &qyRankHandler::GameLevelRankData, askCommon<ERankType::GameLevel>,
     {{{ChapterLevel, chapterLevelText}, {texts::ReachedAt, timeReached}}}},
};
// clang-format on

// --- rows ------------------------------------------------------------------------------------------------

/// In the list of heroes it is the hero's, who is named beside it.
std::string levelOf(const RankedPlayer& ranked) {
    const std::string level = levelText(ranked.level);
    if (!ranked.hero.isRecord()) return level;
    return g_HeroTable.getOrEmpty(ranked.heroBase().TemplateId).name.text + " " + level;
}

/// What the podium and the rows of players have in common.
void showRanked(Parts& place, const RankedPlayer& ranked) {
    showPlayer(place.root(), ranked.player.told);
    place.part<RankMark>("rank").show(ranked.rank);
    place.setText("lbLevel", levelOf(ranked));
    place.setDigits("dgPower", ranked.power);
    showRankChange(place, ranked.change);
}

void showRow(Row& row, const RankedPlayer& ranked, bool isOwn) {
    row.setShown("own", isOwn);
    showRanked(row, ranked);
    row.part<PlayerHead>("head").show(ranked.headId, ranked.player.HeadBorderId);
    const std::string legion = ranked.legion.value_or("");
    // A missing legion and an empty name are treated alike: the caption goes too, so that it does
    // not stand alone.
    row.setText("lbLegion", legion.empty() ? "" : getStringTable(texts::LegionCaption) + legion);
    // The handler keeps its own copy of the player, because the vector that filled the list is
    // gone by the time of a tap.
    row.onTap([ranked, isOwn] { isOwn ? g_Self->tipTouchSelf() : lookAtRanked(ranked); });
}

void showWinner(Parts place, const RankedPlayer& ranked) {
    showRanked(place, ranked);
    const std::string legion = ranked.hero.isRecord() ? "" : ranked.legion.value_or("");
    place.setShown("lbLegion", !legion.empty());
    place.setText("lbLegion", legion);
    auto& figure = place.part<Pedestal>("figure");
    if (ranked.hero.isRecord())
        figure.show(ranked.heroBase().TemplateId, ranked.heroBase().isAwake());
    else
        figure.avatar().refreshAvatar(ranked.headId);
    figure.onTap([ranked] { lookAtRanked(ranked); });
}

void showCommonRow(Row& row, const RankedEntry& entry, const Ranking& ranking) {
    const RankPlace& place = entry.RankInfo;
    showPlayer(row.root(), entry.PlayerBaseInfo.told);
    row.part<RankMark>("rank").show(place.Rank);
    // Column 0 goes to lbCaption1 and lbValue1, column 1 to the second pair. On the Level tab
    // these are the level and when it was reached.
    for (std::size_t column = 0; column < ranking.columns.size(); ++column) {
        row.setText(fmt::format("lbCaption{}", column + 1), getStringTable(ranking.columns[column].caption));
        row.setText(fmt::format("lbValue{}", column + 1), ranking.columns[column].value(place));
    }
    showRankChange(row, place.RankChange);
    row.onTap([id = entry.PlayerBaseInfo.PlayerId] { lookAtPlayer(id); });
}

void showLegion(Row& row, const ListedLegion& legion) {
    qyLegionHelp::showListed(row, legion);
    row.setDigits("dgPower", legion.FV);
}

/// The server's rankings, one a tab. Those of players put the first three on a podium.
class qyRankListWnd : public qyTabWnd {
public:
    qyRankListWnd() : qyTabWnd("rank/rank_list") {}
    // Tabs count from 1, so an opener that passes 0 lands on the first ranking.
    void refresh(ERankTab tab) { selectTab(std::max(static_cast<int>(tab), 1)); }
    ERankTab rankingOnShow() const { return currTab<ERankTab>(); }

private:
    void build() override {
        using namespace qyGameEvent;
        // Whichever list an answer was for, the tab on show is redrawn. The other lists are read
        // from the handler once their tab is chosen.
        on({Event_UpdateArenaRankAck, Event_UpdateCommonRankAck, Event_UpdateLegionRankAck,
            Event_UpdateHeroRankAck},
           [this] { showHeld(); });
        onWhileShown({Event_NewDay, Event_Reconnected}, [this] { ranking().ask(); });
        // Scrolling brings change marks into sight or out of it. The legion list is left out
        // because explainChanges does not look at it.
        for (const char* rows : {"listPlayers", "listCommon"})
            list(rows).onScroll([this] { explainChanges(); });
        initTab(static_cast<int>(std::size(kRankings)));
    }

    void onHidden() override {
        for (int place = 1; place <= kPodium; ++place) winner(place).part<Pedestal>("figure").avatar().free();
    }

    // Tab 1 is kRankings[0]. As refresh turns an ERankTab straight into a tab number, the entries
    // must stand in the order of that enum's values.
    const Ranking& ranking() const { return kRankings[currTab() - 1]; }
    Parts winner(int place) { return Parts(part(fmt::format("winner.{}", place))); }

    void doSelectTab() override {
        if (!isShow()) return;
        const double told = g_Self->kRankHandler->lastRefreshTime[ranking().tab];
        showHeld();
        // Done here and not in showHeld, so that an answer arriving later does not ask for a jump
        // back to the top.
        for (const char* rows : {"listPlayers", "listCommon", "listLegions"}) list(rows).scrollTo(0);
        if (serverNow() - told > kAskAgainAfter) ranking().ask();
    }

    void showHeld() {
        const Value& entries = ranking().entries();
        showAlone(part(ranking().page));
        setShown("podium", ranking().hasPodium());
        // A negative time means the server has not answered yet. Without this test the "no rank"
        // text would show while the first answer is still on its way.
        const bool isTold = g_Self->kRankHandler->lastRefreshTime[ranking().tab] >= 0;
        setShown(fmt::format("{}.lbNoRank", ranking().page), entries.empty() && isTold);
        const bool isArena = ranking().tab == ERankTab::Arena;
        setText("lbRefresh", getStringTable(isArena ? RefreshedAtOnce : RefreshedDaily));
        if (ranking().hasPodium())
            showPlayers(entries);
        else if (ranking().tab == ERankTab::Legion)
            list("listLegions").fill(readAs<std::vector<ListedLegion>>(entries), showLegion);
        else
            list("listCommon").fill(entries.items(), [ranking = &ranking()](Row& row, const Value& entry) {
                // The pointer leads into the static kRankings, so it holds after this call and
                // still names the right ranking if the tab changes.
                showCommonRow(row, readAs<RankedEntry>(entry), *ranking);
            });
        // Comes last, as it checks which marks are visible, and the page and fills above have just
        // changed that.
        explainChanges();
    }

    /// Only while one is in sight.
    void explainChanges() {
        const auto isIn = [](Parts& place) {
            return place.root().isVisible() && place.part("change").isVisible();
        };
        // The arena's note stands even with no mark in sight; the other rankings need at least one
        // visible mark.
        bool isSeen = ranking().tab == ERankTab::Arena;
        for (int place = 1; place <= kPodium && ranking().hasPodium(); ++place) {
            Parts ranked = winner(place);
            isSeen |= isIn(ranked);
        }
        for (const char* name : {"listPlayers", "listCommon"}) {
            RowList& rows = list(name);
            // A list on a page that is put away counts for nothing, and an index for which rowOf
            // gives null is passed over.
            for (int index = 0; index < rows.count() && rows.isVisibleInTree(); ++index)
                if (Row* row = rows.rowOf(index)) isSeen |= isIn(*row);
        }
        setShown("lbRefresh", isSeen);
    }

    void showPlayers(const Value& entries) {
        // All three places are hidden first, so that a shorter list leaves no winner of the
        // previous ranking standing.
        for (int place = 1; place <= kPodium; ++place) winner(place).root().setVisible(false);
        const bool hasOwnRow = ranking().hasOwnRow();
        std::vector<RankedPlayer> rows;
        // Must be pushed before the others: the row at index 0 is the one drawn as the player's
        // own.
        if (hasOwnRow) rows.push_back(ownRank(ranking().tab));
        for (const Value& entry : entries.items()) {
            const RankedPlayer ranked = readRanked(entry, ranking().tab);
            // Rank 5 goes to the list and rank 2 to the second podium place, while rank 0 goes to
            // neither. A podium entry without a player record leaves its place hidden.
            if (ranked.rank > kPodium) rows.push_back(ranked);
            if (ranked.rank < 1 || ranked.rank > kPodium || !ranked.player.told.isRecord()) continue;
            winner(ranked.rank).root().setVisible(true);
            showWinner(winner(ranked.rank), ranked);
        }
        list("listPlayers").fill(rows, [hasOwnRow](Row& row, const RankedPlayer& ranked) {
            showRow(row, ranked, hasOwnRow && row.index() == 0);
        });
    }
};

const RegisterWnd<qyRankListWnd> registered(showRankListWnd, rankingOnShow);

}  // namespace
