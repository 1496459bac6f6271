/*
 * Ranks the legions, and the players in four ways, with one tab for each. The table kRankings
 * tells for each tab which rows to show, which list of the handler to read and how to ask for it.
 * Choosing a tab shows the held list at once and then asks the server, unless an answer came just
 * before; the rank event fills the list again. toldAt_ links the two, as it knows when a tab was
 * last answered.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/RankMark.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Clock.h"
#include "protocol/legionwar/Messages.h"

namespace {

enum Text { UpdatedNowAndThen = 11693, Attacks = 11690, Beaten = 11691, Defences = 11692 };

// Starts at 1 and has the order of kRankings, since ranking() subtracts 1 to find the entry. A new
// tab needs its place in both.
enum class EWarRankTab { Legion = 1, DKP, Attack, Kills, Defend };

/// What a tab ranks, and how the server is asked for it.
struct Ranking {
    // Name of the part that is shown alone for this tab, "legions" or "players".
    const char* row;
    int scoreCaption;
    /// Null for the legions.
    std::vector<WarPlayerRank> qyLegionWarHandler::* players;
    void (*ask)();
};

// The type is a template argument, so each instance is a plain function without arguments and fits
// the pointer in Ranking.
template <ELegionWarRankType type>
void askPersonal() {
    ask::WS_LegionWar_SelfRank_Req(static_cast<int>(type));
}

/// In the order of the tabs.
const Ranking kRankings[] = {
    {"legions", texts::Merit, nullptr, [] { ask::WS_LegionWar_LegionRank_Req(); }},
    {"players", texts::Merit, &qyLegionWarHandler::DKPRank, askPersonal<ELegionWarRankType::DKP>},
    {"players", Attacks, &qyLegionWarHandler::AttackRank, askPersonal<ELegionWarRankType::Attack>},
    {"players", Beaten, &qyLegionWarHandler::KillsRank, askPersonal<ELegionWarRankType::Kills>},
    {"players", Defences, &qyLegionWarHandler::DefendRank, askPersonal<ELegionWarRankType::Defend>},
};

// The part common to both kinds of rows. Any force but red gets the second picture.
void showForce(Row& row, const WarRank& entry) {
    const bool isRed = entry.ForceId == kRedForce;
    row.setPicture("spForce",
                   getLanguageImagePath(isRed ? "legionwar_force01.png" : "legionwar_force02.png"));
    row.part<RankMark>("rank").show(entry.Rank);
}

void showLegion(Row& row, const WarLegionRank& entry) {
    showForce(row, entry);
    row.setText("lbLegion", entry.LegionName);
    row.setDigits("dgScore", entry.LegionDKP);
}

void showPlayerOfWar(Row& row, const WarPlayerRank& entry) {
    showForce(row, entry);
    row.setText("lbName", entry.PlayerBaseInfo.RoleName);
    row.setText("lbLegion", entry.LegionName);
    row.setDigits("dgScore", entry.RankValue);
}

/// Who has done most in the present war: the legions, and the players in four ways.
class qyLegionWarRankWnd : public qyTabWnd {
public:
    qyLegionWarRankWnd() : qyTabWnd("legionwar/ranks") {}
    void refresh(int /*forceId*/) { selectTab(EWarRankTab::Legion); }

private:
    static constexpr double kStaysFresh = 1;

    void build() override {
        setText("lbNote", getStringTable(UpdatedNowAndThen));
        on(qyGameEvent::Event_Update_LegionWarRank, [this] {
            // Noted before showHeld, which looks here to learn whether an empty list may be shown
            // as empty.
            toldAt_[currTab()] = os_timenow();
            showHeld();
        });
        initTab(static_cast<int>(std::size(kRankings)));
    }

    // Tab 3, Attack, reads kRankings[2]. The current tab must lie between 1 and the size of the
    // table.
    const Ranking& ranking() const { return kRankings[currTab() - 1]; }

    void doSelectTab() override {
        if (!isShow()) return;
        showHeld();
        for (const char* rows : {"listPlayers", "listLegions"}) list(rows).scrollTo(0);
        const auto told = toldAt_.find(currTab());
        // Keeps quick changes between tabs from sending a request each: an answer 0.4 seconds old
        // is used as it is, one of 1.5 seconds is asked for anew.
        if (told != toldAt_.end() && os_timenow() - told->second < kStaysFresh) return;
        // While the new answer is awaited the tab counts as untold, so a list without entries is
        // hidden instead of claiming that there are none.
        toldAt_.erase(currTab());
        ranking().ask();
    }

    /// Until the answer comes the list stands as it was last told.
    void showHeld() {
        const qyLegionWarHandler& war = *g_Self->kLegionWarHandler;
        showAlone(part(ranking().row));
        setText("lbScore", getStringTable(ranking().scoreCaption));
        // players points to a member of the handler, so one line serves the four personal lists;
        // null leads to the legions.
        if (const auto players = ranking().players)
            list("listPlayers").fill(war.*players, showPlayerOfWar);
        else
            list("listLegions").fill(war.LegionRank, showLegion);
        // An empty one says so, which nobody knows before the first answer.
        for (const char* rows : {"listPlayers", "listLegions"})
            list(rows).setVisible(list(rows).count() > 0 || toldAt_.contains(currTab()));
    }

    /// By tab; the clock time of the latest answer.
    std::map<int, double> toldAt_;
};

const RegisterWnd<qyLegionWarRankWnd> registered(showLegionWarRankWnd);

}  // namespace
