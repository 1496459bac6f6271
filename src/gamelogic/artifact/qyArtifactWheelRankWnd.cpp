/*
 * Shows the ranking of the artifact wheel: fifty places with their awards, and the player's own
 * rank and spins. refresh reads the ranking from the value it is given, puts the entries into a
 * list with one element for each place, and has showPlace draw it. The window listens to no
 * events, so it shows the ranking that it was opened with.
 */
#include "base/text/texts.h"
#include "gamebase/widget/RankMark.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/ArtifactWheel.h"
#include "tables/artifact/qyActArtifactWheelRankTable.h"
#include "tables/rank/RankEnums.h"

namespace {

constexpr int kPlaces = 50;

using Spinner = ArtifactWheelRanking::Spinner;

std::string spinsText(double spins) { return getStringTable(texts::Spins) + numberText(spins); }

/// Without a rank where nobody is.
void showPlace(Row& row, const Spinner& entry) {
    // The place comes from the row and not from the entry, since an empty place has no rank of its
    // own. Its award is shown either way.
    const int place = row.index() + 1;
    row.part<RankMark>("rank").show(place);
    showAwards(row.part("awards"), g_ActArtifactWheelRankTable.getRankAward(place));
    row.setShown("lbNobody", entry.Rank == 0);
    row.setShown("player", entry.Rank > 0);
    if (entry.Rank == 0) return;
    const Value& player = entry.PlayerBaseInfo.told;
    row.setText("lbCount", spinsText(entry.RunCount));
    // Without a player record these controls are hidden, but the count of spins still shows.
    for (const auto* known : {"head", "lbName", "lbLevel", "lbFightValue"})
        row.setShown(known, player.isRecord());
    showPlayer(row.part("player"), player);
    // Set after showPlayer, so the name with its server is what stays in the label.
    row.setText("lbName", nameWithServer(player, entry.ServerId));
}

/// The players of all servers who have spun most, with what every place gives.
class qyArtifactWheelRankWnd : public qyBaseWnd {
public:
    qyArtifactWheelRankWnd() : qyBaseWnd("artifact/artifact_wheel_rank") {}

    void refresh(const Value& told) {
        const auto ranking = readAs<ArtifactWheelRanking>(told);
        // Places that the ranking leaves out keep a default entry, which showPlace tells by its
        // Rank of 0. With ranks 1 and 3 given, elements 0 and 2 are filled and element 1 stays
        // empty.
        std::vector<Spinner> places(kPlaces);
        for (const Spinner& entry : ranking.RankList) {
            // Other ranks would index outside the list, so they are dropped. If two entries share
            // a rank, the later one stays.
            if (entry.Rank >= 1 && entry.Rank <= kPlaces)
                places[static_cast<std::size_t>(entry.Rank - 1)] = entry;
        }
        list().fill(places, showPlace);
        showOwn(ranking.SelfRank);
    }

private:
    void build() override {
        onTap("btnRankAward", [] { showRankAwardWnd(ERankAwardType::ArtifactWheel); });
    }

    void showOwn(const std::optional<ArtifactWheelRanking::Own>& own) {
        // 0 stands for having no rank, and the award is then looked up for 0.
        const int rank = own ? own->Rank : 0;
        setText("lbRank", getStringTable(texts::OwnRank) +
                              (own ? std::to_string(rank) : getStringTable(texts::Unranked)));
        setText("lbCount", own ? spinsText(own->RunCount) : "");
        showAwards(part("awards"), g_ActArtifactWheelRankTable.getRankAward(rank));
        setShown("lbNoAward", !own);
    }
};

const RegisterWnd<qyArtifactWheelRankWnd> registered(showArtifactWheelRankWnd);

}  // namespace
