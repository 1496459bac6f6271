/*
 * Lists the awards for cleared chapters and lets the player claim those that are due. Opening
 * fills the list and scrolls to the place that matters most; a tap sends the claim, and the
 * answer's event fills the list again with the new states. A record's fid serves both as its key
 * and as the number of its chapter.
 */
#include "base/text/texts.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tavern/Events.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/showIconClaim.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/welfare/Messages.h"
#include "tables/campaign/levelId.h"
#include "tables/welfare/qyActForceAwardTable.h"

namespace {

enum Text { ClearChapter = 11720, NotCleared = 11721 };

constexpr int kHostess = 4001;
constexpr int kCellsInView = 5;

const qyActivityHandler& activities() { return *g_Self->kActivityHandler; }

// Taken and uncleared records both give false; where the difference matters, isBar50Getted has to
// be asked as well.
bool isDue(const qyActForceAwardRecord& record) {
    return !activities().isBar50Getted(record.fid) && g_Self->kWarPathHandler->bForcePassed(record.fid);
}

void onAward(const qyActForceAwardRecord& record) {
    // Taken comes first: isDue is false for a taken award too, and the player would be told that
    // the chapter is not cleared.
    if (activities().isBar50Getted(record.fid)) return g_Bubble.bubbleInfo(texts::AwardIsTaken);
    if (!isDue(record)) return g_Bubble.bubbleInfo(formatText(NotCleared, record.fid));
    ask::WS_ActivityAct_ForceAward_Req(record.fid);
}

void showRecord(Row& cell, const qyActForceAwardRecord* record) {
    const Award award = firstAward(record->awardList);
    const bool isPurple = award.awardType == ECommonAwardType::PurpleDiamond;
    cell.setPicture("spriteAward", isPurple ? "ui/image/bar/bar_50_z.png" : "ui/image/bar/bar_50.png");
    cell.setText("lbText", fmt::format("{}x{}", award.name(), award.awardCount));
    cell.setText("lbPass", formatText(ClearChapter, record->fid));

    const bool isTaken = activities().isBar50Getted(record->fid);
    showClaimWord(cell, claimState(isDue(*record), isTaken));
    cell.part("spriteAward").setGrey(isTaken);
    cell.setShown("effect", isDue(*record));
    cell.setPicture("spriteText", isDue(*record) ? "image/bar/bar_50_txt1.png" : "image/bar/bar_50_txt.png");
    // The pointer to the table's record is kept for the tap, and the state is asked again then,
    // not remembered from the drawing.
    cell.onTap("btnAward", [record] { onAward(*record); });
}

/// The first due award, or else the player's own chapter, comes first; what the first screen shows stays
/// there.
int firstCell(int chapter) {
    const auto& records = g_ActForceAwardTable.records();
    const auto due = std::ranges::find_if(records, isDue);
    // The first fid not below the chapter is the nearest one only while the table is sorted by
    // fid.
    const auto shown = due != records.end() ? due : std::ranges::find_if(records, [&](const auto& record) {
        return record.fid >= chapter;
    });
    // With 20 records the last start is 20 - 5 = 15: a due award at 18 gives 15, one at 7 gives 7,
    // and one at 3 gives 0. When nothing is found the place is 20, which also becomes 15. A table
    // of fewer than five records gives a negative number and so 0.
    const int cell =
        std::min(static_cast<int>(shown - records.begin()), static_cast<int>(records.size()) - kCellsInView);
    return cell < kCellsInView ? 0 : cell;
}

/// An award for each chapter that the player has cleared.
class qyBar50Wnd : public qyBaseWnd {
public:
    qyBar50Wnd() : qyBaseWnd("tavern/bar_50") {}

    void refresh() {
        g_Audio.playSound(AudioDefine::UI_NEWHERO);
        playHeroVoice(kHostess);
        const int level = g_Self->kWarPathHandler->getCurLevelId();
        setText("lbCurLevel", fmt::format("{}-{}", chapterOf(level), numberInChapter(level)));
        // The list must be filled before it is scrolled to a cell. Later answers call onBar50Ack
        // alone and so do not scroll.
        onBar50Ack();
        list().scrollTo(firstCell(chapterOf(level)));
    }

private:
    void build() override {
        on({qyGameEvent::Event_Activity_Bar50_Ack, qyGameEvent::Event_Activity_Ack},
           [this] { onBar50Ack(); });
    }

    void onBar50Ack() {
        list().fill(g_ActForceAwardTable.having([](const auto&) { return true; }), showRecord);
    }
};

const RegisterWnd<qyBar50Wnd> registered(showBar50Wnd);

}  // namespace
