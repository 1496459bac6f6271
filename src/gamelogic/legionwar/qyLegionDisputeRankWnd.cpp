/*
 * Shows any of the dispute's rankings in one window, which a table adapts to the kind of list. For
 * a given type, refresh looks up the table's entry and takes from it the captions, the score to
 * read, the layout part for a row and the function that finds the player's own entry. That own
 * entry goes into the panel, and the list's rows are drawn by showRow with the same table entry.
 * The last line registers the window with its opener.
 */
#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RankMark.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/LegionInfo.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/LegionEnums.h"

namespace {

using enum ELegionDisputeType;

enum Text {
    ServerRank = 10775,
    ServerDistance = 10776,
    LegionsRank = 10777,
    LegionDistance = 10778,
    OwnDistance = 10780,
    ByPrestige = 10804,
    ByDistance = 11320,
    MembersByDistance = 11321
};

const qyLegionDisputeHandler& dispute() { return *g_Self->kLegionDisputeHandler; }

// --- what sets the lists apart ----------------------------------------------------------------------------

using Ranks = std::vector<DisputeRank>;
using Own = std::optional<DisputeRank>;

// Answers a copy of the first match, or nothing when the list holds none.
template <class Test>
Own findAmong(const Ranks& ranks, Test isOwn) {
    const auto own = std::ranges::find_if(ranks, isOwn);
    return own == ranks.end() ? Own() : *own;
}
// The own legion's entry comes from the handler, not from the list, so it is there even if the
// list doesn't contain it. The unused parameter keeps the signature that the table's function
// pointer asks for; ownServer does the same.
Own ownLegion(const Ranks& /*ranks*/) {
    return dispute().selfLegionInfo ? Own({*dispute().selfLegionInfo}) : Own();
}
Own ownServer(const Ranks& /*ranks*/) { return dispute().forKingMapInfo.SelfServer; }
// Here the own legion must be in the list itself; otherwise the own panel stays hidden.
Own legionAmong(const Ranks& ranks) {
    const ToldId id = told(&LegionInfo::LegionId);
    return findAmong(ranks, [id](const DisputeRank& entry) { return entry.LegionId == id; });
}
Own playerAmong(const Ranks& ranks) {
    return findAmong(ranks, [](const DisputeRank& entry) {
        return entry.PlayerBaseInfo && entry.PlayerBaseInfo->PlayerId == g_GameData.BaseInfo.PlayerId;
    });
}
// For the list of a legion's members, which has no own place: the empty answer hides the panel.
Own nobody(const Ranks& /*ranks*/) { return {}; }

// What differs from one ranking to the next. A new kind of list needs an entry in the table below,
// and `who` must name a part that both the rows and the titles have.
struct Ranking {
    ELegionDisputeType type;
    int title;
    /// By which the entries are ranked, and the part that names it.
    int DisputeRank::* score;
    const char* scoreTitle;
    /// Whom a row shows: the part of that name.
    const char* who;
    int rankCaption, scoreCaption;
    // Gets the list at hand, though it may answer from elsewhere.
    Own (*own)(const Ranks& ranks);
};
constexpr int DisputeRank::* kPrestige = &DisputeRank::Prestige;
constexpr int DisputeRank::* kDistance = &DisputeRank::Distance;
constexpr Ranking kRankings[] = {
    {Prestige, ByPrestige, kPrestige, "Prestige", "legion", LegionsRank, texts::LegionPrestige, ownLegion},
    {Distance, ByDistance, kDistance, "Distance", "server", ServerRank, ServerDistance, ownServer},
    {LegionRank, ByDistance, kDistance, "Distance", "legion", LegionsRank, LegionDistance, legionAmong},
    {PlayerRank, ByDistance, kDistance, "Distance", "player", texts::OwnRank, OwnDistance, playerAmong},
    {LegionPlayerRank, MembersByDistance, kDistance, "Distance", "player", texts::OwnRank, OwnDistance,
     nobody},
};

// --- rows -------------------------------------------------------------------------------------------------

std::string serverName(const DisputeRank& entry) {
    // A server id of 0 means there is no server to name, and gives an empty text.
    return entry.ServerId != 0 ? fmt::format("S-{}", serverNumber(entry.ServerId)) : "";
}

void showLegion(Parts who, const DisputeRank& legion) {
    who.setPicture("spIcon", qyIconHelper::getLegionIconPath(legion.IconId));
    who.setText("lbName", legion.LegionName);
    who.setText("lbLevel", levelText(legion.Level));
    who.setText("lbServer", serverName(legion));
}

// An entry without player data hides its part, leaving just rank and score in the row.
void showMarcher(Parts who, const DisputeRank& entry) {
    if (!entry.PlayerBaseInfo) return who.root().setVisible(false);
    showPlayer(who.root(), entry.PlayerBaseInfo->told);
    // The stored time is shifted by the time zone's difference before it is written as a clock
    // time. A time of 0 leaves the label empty.
    const double arrival = static_cast<double>(entry.Tm) + g_Self->kTimeHandler->getTimeZoneDelt();
    who.setText("lbTime", entry.Tm != 0 ? qyUtil::SprintfHHMMSS(arrival) : "");
}

void showRow(Row& row, const DisputeRank& entry, const Ranking& ranking) {
    row.part<RankMark>("rank").show(entry.Rank);
    row.setDigits("dgScore", entry.*ranking.score);
    Node& who = row.part(ranking.who);
    // Comes before the filling, because showMarcher may hide the part again and that has to be the
    // last word.
    showAlone(who);
    const Parts parts(who);
    // Compared as a string_view, so that the text counts and not the address of the literal.
    if (ranking.who == std::string_view("legion"))
        showLegion(parts, entry);
    else if (ranking.who == std::string_view("player"))
        showMarcher(parts, entry);
    else
        row.setText("server.lbServer", serverName(entry));
}

/// One of the dispute's rankings, with the player's own place above it.
class qyLegionDisputeRankWnd : public qyBaseWnd {
public:
    qyLegionDisputeRankWnd() : qyBaseWnd("legionwar/dispute_rank") {}

    void refresh(ELegionDisputeType type, const Ranks& ranks) {
        // A type missing from the table leaves the window as it was.
        const auto* ranking = std::ranges::find(kRankings, type, &Ranking::type);
        if (ranking == std::end(kRankings)) return;
        setText("lbTitle", getStringTable(ranking->title));
        for (const char* column : {ranking->who, ranking->scoreTitle})
            showAlone(part(fmt::format("titles.{}", column)));
        showOwn(*ranking, ranking->own(ranks));
        // The handler keeps a pointer into the constant table, not to a local copy, so it stays
        // valid however long the list uses it.
        list().fill(ranks, [ranking](Row& row, const DisputeRank& entry) { showRow(row, entry, *ranking); });
    }

private:
    void showOwn(const Ranking& ranking, const Own& own) {
        // Set in both cases, so a panel hidden for one ranking comes back for the next that has an
        // own entry.
        setShown("own", own.has_value());
        if (!own) return;
        const int rank = own->Rank;
        setText("lbRankCaption", getStringTable(ranking.rankCaption));
        // A rank of 0 or below counts as unranked: words in red take the place of the number in
        // white.
        setText("lbRank", rank > 0 ? numberText(rank) : getStringTable(texts::Unranked));
        part<Label>("lbRank").setColor(rank > 0 ? FONT_COLOR_WHITE : FONT_COLOR_RED);
        setText("lbScoreCaption", getStringTable(ranking.scoreCaption));
        // Reads the same field as the rows do, so for the prestige list the own score is prestige
        // and for the others distance.
        setNumber("lbScore", (*own).*ranking.score);
    }
};

const RegisterWnd<qyLegionDisputeRankWnd> registered(showLegionDisputeRankWnd);

}  // namespace
