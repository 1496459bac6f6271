#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RankMark.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/LegionEnums.h"

namespace {

using enum ELegionDisputeType;

enum Text {
    Unranked = 10774,
    ServerRank = 10775,
    ServerDistance = 10776,
    LegionsRank = 10777,
    LegionDistance = 10778,
    OwnRank = 10779,
    OwnDistance = 10780,
    PrestigeOfLegion = 10783,
    ByPrestige = 10804,
    ByDistance = 11320,
    MembersByDistance = 11321,
};

const qyLegionDisputeHandler& dispute() { return *g_Self->kLegionDisputeHandler; }

// --- what sets the lists apart ----------------------------------------------------------------------------

Value ownLegion(const Value& /*ranks*/) { return dispute().selfLegionInfo; }
Value ownServer(const Value& /*ranks*/) { return dispute().forKingMapInfo["SelfServer"]; }
Value legionAmong(const Value& ranks) {
    return ranks.entryWith("LegionId", g_GameData["LegionInfo"]["LegionId"].number());
}
Value playerAmong(const Value& ranks) {
    const auto own = std::ranges::find(ranks.items(), g_GameData.BaseInfo.PlayerId, [](const Value& entry) {
        return entry["PlayerBaseInfo"]["PlayerId"].whole();
    });
    return own == ranks.items().end() ? Value() : *own;
}
Value nobody(const Value& /*ranks*/) { return {}; }

struct Ranking {
    ELegionDisputeType type;
    Text title;
    /// The member by which the entries are ranked.
    const char* score;
    /// Whom a row shows: the part of that name.
    const char* who;
    Text rankCaption, scoreCaption;
    Value (*own)(const Value& ranks);
};
constexpr Ranking kRankings[] = {
    {Prestige, ByPrestige, "Prestige", "legion", LegionsRank, PrestigeOfLegion, ownLegion},
    {Distance, ByDistance, "Distance", "server", ServerRank, ServerDistance, ownServer},
    {LegionRank, ByDistance, "Distance", "legion", LegionsRank, LegionDistance, legionAmong},
    {PlayerRank, ByDistance, "Distance", "player", OwnRank, OwnDistance, playerAmong},
    {LegionPlayerRank, MembersByDistance, "Distance", "player", OwnRank, OwnDistance, nobody},
};

// --- rows -------------------------------------------------------------------------------------------------

std::string serverName(const Value& entry) {
    return entry.has("ServerId") ? fmt::format("S-{}", serverNumber(entry["ServerId"].integer())) : "";
}

void showLegion(Parts who, const Value& legion) {
    who.setPicture("spIcon", qyIconHelper::getLegionIconPath(legion["IconId"].integer()));
    who.setText("lbName", legion["LegionName"].text());
    who.setText("lbLevel", levelText(legion["Level"].integer()));
    who.setText("lbServer", serverName(legion));
}

void showMarcher(Parts who, const Value& entry) {
    if (!entry["PlayerBaseInfo"].isTable()) return who.root().setVisible(false);
    showPlayer(who.root(), entry["PlayerBaseInfo"]);
    const double arrival = entry["Tm"].number() + g_Self->kTimeHandler->getTimeZoneDelt();
    who.setText("lbTime", entry.has("Tm") ? qyUtil::SprintfHHMMSS(arrival) : "");
}

void showRow(Row& row, const Value& entry, const Ranking& ranking) {
    row.part<RankMark>("rank").show(entry["Rank"].integer());
    row.setDigits("dgScore", entry[ranking.score].number());
    Node& who = row.part(ranking.who);
    showAlone(who);
    const Parts parts(who);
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

    void refresh(ELegionDisputeType type, const Value& ranks) {
        const auto* ranking = std::ranges::find(kRankings, type, &Ranking::type);
        if (ranking == std::end(kRankings) || !ranks.isTable()) return;
        setText("lbTitle", getStringTable(ranking->title));
        for (const char* column : {ranking->who, ranking->score})
            showAlone(part(fmt::format("titles.{}", column)));
        showOwn(*ranking, ranking->own(ranks));
        list().fill(ranks.items(),
                    [ranking](Row& row, const Value& entry) { showRow(row, entry, *ranking); });
    }

private:
    void showOwn(const Ranking& ranking, const Value& own) {
        setShown("own", own.isTable());
        if (!own.isTable()) return;
        const int rank = own["Rank"].integer();
        setText("lbRankCaption", getStringTable(ranking.rankCaption));
        setText("lbRank", rank > 0 ? numberText(rank) : getStringTable(Unranked));
        part<Label>("lbRank").setColor(rank > 0 ? FONT_COLOR_WHITE : FONT_COLOR_RED);
        setText("lbScoreCaption", getStringTable(ranking.scoreCaption));
        setNumber("lbScore", own[ranking.score].number());
    }
};

const RegisterWnd<qyLegionDisputeRankWnd> registered(showLegionDisputeRankWnd);

}  // namespace
