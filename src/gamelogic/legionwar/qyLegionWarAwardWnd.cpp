/*
 * Shows the awards for the end of a war in five tabs that share two lists. The two tabs for a
 * force's victory or defeat go by office, the others by place. Selecting a tab runs doSelectTab(),
 * which picks the list, fills it from the matching table and scrolls it back to the top. Opening
 * the window starts at the tab for the players of the winning side.
 */
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/legionwar/WarBalanceTables.h"

namespace {

enum Text { Places = 11557, PlacesFrom = 11558, Member = 11499 };

enum class EWarAwardTab { PlayerWin = 1, PlayerFail, ForceWin, ForceFail, Legion };

constexpr std::size_t kMostAwards = 4;

// --- by place --------------------------------------------------------------------------------------------

/// A row holds for the places up to the next row's.
std::string placesText(int rank, int nextRank) {
    // A row for rank 4 followed by one for rank 11 reads as 4 to 10. Ranks 3 and 4 differ by only
    // 1, so the row names place 3 alone.
    return nextRank - rank > 1 ? formatText(Places, rank, nextRank - 1) : rankText(rank);
}

void showAwardsOf(Row& row, std::vector<Award> awards) {
    // awards is the function's own copy, so cutting it to four leaves the table's record whole.
    awards.resize(std::min(awards.size(), kMostAwards));
    showAwards(row.part("awards"), awards);
}

void showMedal(Row& row, int rank) {
    constexpr std::string_view kMedals[] = {"0mvp", "2nd", "3rd"};
    // Guards the index below: rank 2 takes kMedals[1], and from rank 4 on the number is shown
    // instead of a picture.
    const bool hasMedal = rank >= 1 && rank <= std::ssize(kMedals);
    row.setShown("spMedal", hasMedal);
    row.setShown("lbRank", !hasMedal);
    if (hasMedal) row.setPicture("spMedal", fmt::format("image/common/{}.png", kMedals[rank - 1]));
}

// The pointer to a member picks the award list, so one function serves winners, losers and
// legions. With endsOpen the last row holds for its rank and all places after it.
template <class Record>
void showPlaces(RowList& list, const WarBalanceTable<Record>& table, std::vector<Award> Record::* awards,
                bool endsOpen) {
    list.set(static_cast<int>(table.records().size()), [&table, awards, endsOpen](Row& row, int index) {
        // Rows count from 0 and records from 1. The result is used without a check, so the table's
        // keys have to run from 1 to its size without a gap.
        const Record& record = *table.getRecord(index + 1);
        const Record* next = table.getRecord(index + 2);
        // Stands in for the missing next rank in the last row. The difference is then 1, and
        // placesText() names a single place.
        const int usualNext = record.rank + 1;
        showMedal(row, record.rank);
        row.setText("lbRank", !next && endsOpen ? formatText(PlacesFrom, record.rank)
                                                : placesText(record.rank, next ? next->rank : usualNext));
        showAwardsOf(row, record.*awards);
    });
}

// --- by office -------------------------------------------------------------------------------------------

struct Office {
    ELegionOffice office;
    int name;
    Color top, bottom;
};
// name holds a text id, not a text, so the language is looked up only when a row is drawn.
constexpr Office kOffices[] = {
    {ELegionOffice::Leader, texts::Leader, LABEL_COLOR_DEFAULT_TOP, LABEL_COLOR_DEFAULT_BOTTOM},
    {ELegionOffice::Adviser, texts::Deputy, LABEL_COLOR_SKYEY_TOP, LABEL_COLOR_SKYEY_BOTTOM},
    {ELegionOffice::Member, Member, LABEL_COLOR_GREEN_TOP, LABEL_COLOR_GREEN_BOTTOM},
};

void showOffices(RowList& list, const qyWarForceWinAwardRecord* force) {
    // Without a record the list is emptied, so it can't go on showing the other force tab's rows.
    if (!force) return list.set(0, {});
    list.fill(kOffices, [force](Row& row, const Office& office) {
        row.setShown("spMedal", false);
        row.setText("lbRank", getStringTable(office.name));
        row.part<Label>("lbRank").setGradient(office.top, office.bottom);
        showAwardsOf(row, force->awardOf(office.office));
    });
}

/// What the war between the legions pays out at its end.
class qyLegionWarAwardWnd : public qyTabWnd {
public:
    qyLegionWarAwardWnd() : qyTabWnd("legionwar/awards") {}
    void refresh() { selectTab(EWarAwardTab::PlayerWin); }

private:
    void build() override { initTab(EWarAwardTab::Legion); }

    void doSelectTab() override {
        using enum EWarAwardTab;
        using Player = qyWarPlayerScoreAwardRecord;
        const auto tab = currTab<EWarAwardTab>();
        const bool isByOffice = tab == ForceWin || tab == ForceFail;
        showAlone(part(isByOffice ? "offices" : "places"));
        RowList& rows = list(isByOffice ? "listOffices" : "listPlaces");
        // Record 1 of the force table holds the awards for a victory, record 2 those for a defeat.
        if (isByOffice)
            showOffices(rows, g_WarForceWinAwardTable.getRecord(tab == ForceWin ? 1 : 2));
        else if (tab == Legion)
            showPlaces(rows, g_WarLegionScoreAwardTable, &qyWarLegionScoreAwardRecord::awardList, false);
        else
            showPlaces(rows, g_WarPlayerScoreAwardTable,
                       tab == PlayerWin ? &Player::awardList : &Player::failAwardList, true);
        // Three tabs share the list of places and two the list of offices, so a new tab would
        // otherwise open where the last one was scrolled to.
        rows.scrollTo(0);
    }
};

const RegisterWnd<qyLegionWarAwardWnd> registered(showLegionWarAwardWnd);

}  // namespace
