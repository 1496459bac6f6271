/*
 * Fills a window with the rewards of one of three rankings and, for the arena and the cross-server
 * ranking, with the player's own standing and reward. A call to refresh picks the ranking, sets
 * the captions, blanks the player's own line and then fills the list from the tables. The kind
 * asked for is kept, so that events can take the same path again while the window is shown.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/RankMark.h"
#include "gamebase/window/childrenOf.h"
#include "gamecore/player/arena/Events.h"
#include "gamecore/player/rank/Events.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/rank/RankedPlayer.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/OfficeInfo.h"
#include "tables/arena/qyArenaDailyAwardTable.h"
#include "tables/artifact/qyActArtifactWheelRankTable.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

enum Text {
    OfficesFromTo = 10894,
    DailyAward = 11384,
    OwnOffice = 11385,
    SeasonAward = 11386,
    ForRanks = 11387,
    ForOffices = 11388,
    OneOffice = 11389
};

/// A medal for the first three places, and words for what follows.
void showBracket(Row& row, int rank, std::string_view words, const std::vector<Award>& awards) {
    // RankMark is handed a rank of 3 or less only. A bracket that starts at 4 hides the mark and
    // shows its words in lbBracket instead.
    const bool hasMedal = rank <= 3;
    // Both row fillers work on the same list, so each sets both flags and does not rely on what
    // the other left.
    row.setShown("place", true);
    row.setShown("lbOffice", false);
    row.setShown("rank", hasMedal);
    row.setShown("lbBracket", !hasMedal);
    if (hasMedal) row.part<RankMark>("rank").show(rank);
    row.setText("lbBracket", words);
    showAwards(row.part("awards"), awards);
}

/// The highest offices have a row each; below them every rank has one, named after its lowest grade and its
/// highest.
constexpr int kListedOffices[] = {1062, 1061, 1060, 1059, 1058, 1057, 1056, 1055, 1054,
                                  1053, 1052, 1051, 1050, 1041, 1031, 1021, 1011, 1001};

std::string officesFrom(const qyOfficeRecord& lowest) {
    if (lowest.officeId >= 1050) return formatText(OneOffice, lowest.name.text);
    // A grouped row runs from its lowest id to the last of its rank: 1001 + 9 = 1010 and 1031 + 9
    // = 1040, but 1041 + 8 = 1049, since 1050 already has a row of its own.
    const int highest = lowest.officeId + (lowest.officeId < 1040 ? 9 : 8);
    return formatText(OfficesFromTo, lowest.name.text, g_OfficeTable.getOfficeName(highest));
}

void showOffices(Row& row, int officeId) {
    const qyOfficeRecord& office = g_OfficeTable.getOrEmpty(officeId);
    row.setShown("place", false);
    row.setShown("lbOffice", true);
    row.setText("lbOffice", officesFrom(office));
    showAwards(row.part("awards"), office.award);
}

/// What the places of a ranking give, and what the player's own does.
class qyRankAwardWnd : public qyBaseWnd {
public:
    qyRankAwardWnd() : qyBaseWnd("rank/rank_award") {}

    void refresh(ERankAwardType kind) {
        kind_ = kind;
        switch (kind) {
            case ERankAwardType::Arena:
                // The captions must come before the filler: setCaptions also blanks the player's
                // line, and would wipe out what refreshArena has just written there.
                setCaptions(ForRanks, texts::OwnRank, DailyAward);
                return refreshArena();
            case ERankAwardType::Crossserver:
                setCaptions(ForOffices, OwnOffice, SeasonAward);
                return refreshCrossServer();
            case ERankAwardType::ArtifactWheel:
                setCaptions(ForRanks);
                return refreshArtifactWheel();
        }
    }

private:
    void build() override {
        for (qyItem* icon : childrenOf<qyItem>(part("awards"))) icon->setSupportTouchTip(true);
        // The window beneath asks anew when the ranks of the day count.
        onWhileShown({qyGameEvent::Event_Update_Arena, qyGameEvent::Event_Office_Ack},
                     [this] { refresh(kind_); });
    }

    /// Also empties what was told of the player for another ranking.
    void setCaptions(int title, std::optional<int> rank = {}, std::optional<int> award = {}) {
        setText("lbTitle", getStringTable(title));
        setText("lbRankCaption", rank ? getStringTable(*rank) : "");
        setText("lbAwardCaption", award ? getStringTable(*award) : "");
        // The artifact wheel never writes this line itself, so the blank left here is what its
        // players see.
        showOwn("", {});
    }

    void showOwn(std::string_view place, const std::vector<Award>& awards) {
        setText("lbRank", place);
        showAwards(part("awards"), awards);
    }

    void refreshArena() {
        list().fill(g_ArenaDailyAwardTable.records(), [](Row& row, const qyArenaDailyAwardRecord& band) {
            showBracket(row, band.rank, band.desc, g_ArenaDailyAwardTable.getRankAwards(band.rank));
        });
        // A rank of zero or below reads as unranked; the table is still asked for its awards with
        // that same number.
        const int rank = ownRank(ERankTab::Arena).rank;
        showOwn(rank > 0 ? std::to_string(rank) : getStringTable(texts::Unranked),
                g_ArenaDailyAwardTable.getRankAwards(rank));
    }

    void refreshCrossServer() {
        list().fill(kListedOffices, showOffices);
        // Until the office is known the line keeps the blank from setCaptions, while the list
        // above is complete already. An Event_Office_Ack runs the whole refresh again.
        if (!isTold<OfficeInfo>()) return;
        const qyOfficeRecord& office = g_OfficeTable.getOrEmpty(told(&OfficeInfo::OfficeId));
        showOwn(office.name.text, office.award);
    }

    void refreshArtifactWheel() {
        list().fill(
            g_ActArtifactWheelRankTable.records(), [](Row& row, const qyActArtifactWheelRankRecord& band) {
                showBracket(row, band.rank, band.desc, g_ActArtifactWheelRankTable.getRankAward(band.rank));
            });
    }

    ERankAwardType kind_{};
};

const RegisterWnd<qyRankAwardWnd> registered(showRankAwardWnd);

}  // namespace
