/*
 * Celebrates a new best arena rank by setting out the old and new rank, the awards just gained and
 * the change in the daily award. refresh takes its figures from the arena handler, so the fight's
 * result must be stored there before the window opens. It fills the panels first and then lets
 * playEffect reveal them one after another.
 */
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/common/smallIcon.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/arena/qyArenaDailyAwardTable.h"

namespace {

constexpr std::string_view kFanfare = "audio/sound/ui_herostar.mp3";
constexpr int kPointers = 3;
constexpr double kBetweenPanels = 0.25;

/// What a rank gets every day. Below the last band that is none of what the band gives.
qyArenaDailyAwardRecord dailyAwardOf(int rank) {
    if (const auto* band = g_ArenaDailyAwardTable.getRecord(rank)) return *band;
    const auto& bands = g_ArenaDailyAwardTable.records();
    // Copying the last band keeps its gift's type and id while both amounts become 0, so showDaily
    // can still compare the kinds and show 0 as the old amount. With an empty table a default
    // record is used.
    qyArenaDailyAwardRecord none = bands.empty() ? qyArenaDailyAwardRecord{} : bands.back();
    none.giftCard.awardCount = none.rankMoney = 0;
    return none;
}

bool isSameKind(const Award& one, const Award& other) {
    return one.awardType == other.awardType && one.awardId == other.awardId;
}

/// The player stands higher in the arena than ever: what that brings now, and what every day.
class qyArenaHistoryBestWnd : public qyBaseWnd {
public:
    qyArenaHistoryBestWnd() : qyBaseWnd("arena/arena_best_rank") {}

    void refresh() {
        const qyArenaHandler& arena = *g_Self->kArenaHandler;
        if (!arena.ArenaBaseInfo) return;
        g_Audio.playSound(kFanfare);
        // IsBestRank is the number of places gained: a best of 120 with 30 gained gives an old
        // best of 150.
        const int newBest = arena.ArenaBaseInfo->BestRank, oldBest = newBest + arena.IsBestRank;
        showNumber("dgOldRank", oldBest);
        showNumber("dgNewRank", newBest);
        const auto before = dailyAwardOf(oldBest), now = dailyAwardOf(newBest);
        showDaily(before, now);
        showGain(readAwards(arena.AwardList));
        playEffect(before.rankMoney != now.rankMoney || before.giftCard != now.giftCard);
    }

private:
    void build() override {
        for (int pointer = 1; pointer <= kPointers; ++pointer)
            pointAhead(part(fmt::format("pointer.{}.spPointer", pointer)));
    }

    static void pointAhead(Node& arrow) {
        constexpr float kSwing = 3;
        constexpr double kSeconds = 1.1;
        // Starts the arrow 3 to the left and hands the action an offset of 6, so that the swing
        // centres on the laid-out position.
        arrow.setPosition(arrow.position() - Vec2{kSwing, 0});
        qyUIEffect::createArrowMoveAction(arrow, {2 * kSwing, 0}, kSeconds);
    }

    void showNumber(std::string_view digits, int number) { setDigits(digits, number); }

    void showDaily(const qyArenaDailyAwardRecord& before, const qyArenaDailyAwardRecord& now) {
        const Award coins{ECommonAwardType::Arena, 0, now.rankMoney};
        showSmallIcon(part<Sprite>("coins.spIcon"), coins);
        showNumber("coins.dgOld", before.rankMoney);
        showNumber("coins.dgNew", now.rankMoney);
        showSmallIcon(part<Sprite>("gifts.spIcon"), now.giftCard);
        // Amounts of different gifts cannot be compared, so a gift of another kind counts as 0
        // before.
        showNumber("gifts.dgOld", isSameKind(before.giftCard, now.giftCard) ? before.giftCard.awardCount : 0);
        showNumber("gifts.dgNew", now.giftCard.awardCount);
    }

    void showGain(const std::vector<Award>& awards) {
        fillPlaces("award.", awards, [](Parts& pair, const Award& award) {
            showSmallIcon(pair.part<Sprite>("spAward"), award);
            pair.setText("lbCount", fmt::format("×{}", award.awardCount));
        });
    }

    void playEffect(bool raisesDaily) {
        double after = 0;
        for (const char* panel : {"rank", "gain", "daily"}) {
            Node& each = part(panel);
            // Stops a reveal still pending from an earlier refresh before the panel is hidden
            // again.
            each.stopActions();
            each.setVisible(false);
            // An unchanged daily award leaves its panel hidden. Otherwise the three panels appear
            // after 0, 0.25 and 0.5 seconds.
            if (&each == &part("daily") && !raisesDaily) continue;
            each.run(sequence(engine::wait(after), engine::showNode()));
            after += kBetweenPanels;
        }
    }
};

const RegisterWnd<qyArenaHistoryBestWnd> registered(showArenaHistoryBestWnd);

}  // namespace
