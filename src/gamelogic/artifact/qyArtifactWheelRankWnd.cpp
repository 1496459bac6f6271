#include "gamebase/widget/RankMark.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/artifact/qyActArtifactWheelRankTable.h"
#include "tables/rank/RankEnums.h"

namespace {

enum Text { Unranked = 10774, OwnRank = 10779, Spins = 11592 };

constexpr int kPlaces = 50;

std::string spinsText(const Value& entry) {
    return getStringTable(Spins) + numberText(entry["RunCount"].number());
}

void showPlace(Row& row, const Value& entry) {
    const int place = row.index() + 1;
    row.part<RankMark>("rank").show(place);
    showAwards(row.part("awards"), g_ActArtifactWheelRankTable.getRankAward(place));
    row.setShown("lbNobody", !entry.isRecord());
    row.setShown("player", entry.isRecord());
    if (!entry.isRecord()) return;
    const Value& player = entry["PlayerBaseInfo"];
    row.setText("lbCount", spinsText(entry));
    for (const auto* known : {"head", "lbName", "lbLevel", "lbFightValue"})
        row.setShown(known, player.isRecord());
    showPlayer(row.part("player"), player);
    row.setText("lbName", nameWithServer(player, entry["ServerId"]));
}

/// The players of all servers who have spun most, with what every place gives.
class qyArtifactWheelRankWnd : public qyBaseWnd {
public:
    qyArtifactWheelRankWnd() : qyBaseWnd("artifact/artifact_wheel_rank") {}

    void refresh(const Value& ranks) {
        std::vector<Value> places(kPlaces);
        for (const Value& entry : ranks["RankList"].items()) {
            const int place = entry["Rank"].integer();
            if (place >= 1 && place <= kPlaces) places[static_cast<std::size_t>(place - 1)] = entry;
        }
        list().fill(places, showPlace, false);
        showOwn(ranks["SelfRank"]);
    }

private:
    void build() override {
        onTap("btnRankAward", [] { showRankAwardWnd(ERankAwardType::ArtifactWheel); });
    }

    void showOwn(const Value& own) {
        const int rank = own["Rank"].integer();
        setText("lbRank",
                getStringTable(OwnRank) + (own.isRecord() ? std::to_string(rank) : getStringTable(Unranked)));
        setText("lbCount", own.isRecord() ? spinsText(own) : "");
        showAwards(part("awards"), g_ActArtifactWheelRankTable.getRankAward(rank));
        setShown("lbNoAward", !own.isRecord());
    }
};

const RegisterWnd<qyArtifactWheelRankWnd> registered(showArtifactWheelRankWnd);

}  // namespace
