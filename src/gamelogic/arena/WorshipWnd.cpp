/*
 * Shows a ranking as a list beside the details of one chosen entry, and leaves the data and the
 * requests to the subclass through virtual methods. The selection is kept as a rank, not as an
 * entry, so it is looked up again in the current ranking whenever the details are drawn. onRankAck
 * fills the list from new data; onWorshipSel moves the selection and redraws.
 */
#include "gamelogic/arena/WorshipWnd.h"

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/PlayerCard.h"

namespace {

enum Text { WorshipCount = 10460, NoLegion = 10463 };
/// The list shows so many without scrolling.
constexpr int kSeenAtOnce = 3;

}  // namespace

void WorshipWnd::build() {
    onTap("btnWorship", [this] { onWorship(); });
    onTap("btnChallenge", [this] {
        // The ranking may hold no entry of the selected rank; then there is no player record and
        // the tap does nothing.
        const Value& player = playerOf(chosen());
        if (player.isRecord()) challenge(player);
    });
    onTap("btnGo", [this] { go(); });
}

void WorshipWnd::onRankAck() {
    if (!isShow()) return;
    list().fill(ranking().items(), [this](Row& row, const Value& entry) {
        showPlayer(row.part("player"), playerOf(entry));
        showRow(row, entry);
        row.whole<Button>().setSelected(entry["Rank"].integer() == selectRank_);
        row.onTap([this, entry] { onCell(entry); });
    });
    // With rank 5 selected and at least 5 entries, this scrolls to 4; ranks 1 to 3 are in view
    // without it.
    if (selectRank_ > kSeenAtOnce && selectRank_ <= list().count()) list().scrollTo(selectRank_ - 1);
    refreshDetail();
}

void WorshipWnd::onWorshipSel(int rank) {
    selectRank_ = rank;
    list().refill();
    refreshDetail();
}

void WorshipWnd::refreshDetail() {
    const Value& entry = chosen();
    setShown("detail", entry.isRecord());
    if (!entry.isRecord()) return;
    showWorship();
    if (playerOf(entry).isRecord()) showChosen(playerOf(entry));
    showExtras(entry);
}

void WorshipWnd::showChosen(const Value& player) {
    setShown("btnChallenge", player["PlayerId"] != g_Self->getPlayerId());
    showPlayer(part("chosen"), player);
    part<Pedestal>("figure").avatar().refreshAvatar(player["HeadId"].integer());
    const std::string legion = player["LegionName"].text();
    setText("lbLegion",
            legion.empty() ? getStringTable(NoLegion) : getStringTable(texts::LegionCaption) + legion);
}

void WorshipWnd::showWorship() {
    setShown("worship", selectRank_ == 1);
    setText("lbWorships", formatText(WorshipCount, worshipCount()));
    part("btnWorship").setGrey(!mayWorship());
}

void WorshipWnd::onWorship() {
    if (!mayWorship()) return g_Bubble.bubbleInfo(alreadyWorshipped());
    // The first of the ranking is worshipped, whichever entry is chosen.
    worship(playerOf(entryAt(1))["PlayerId"]);
}
