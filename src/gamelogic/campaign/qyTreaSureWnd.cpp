/*
 * Runs the treasure hunt of one chapter: it spends magnifiers on searches, shows progress towards
 * three gift boxes and presents what was found. setChapterIdAndlevel has to come before refresh,
 * which draws from the stored chapter. Taps only send requests; the window changes when the
 * answering event arrives. A search answer redraws the window and, if it is showing, gathers the
 * new finds in finds_ and sends the lens across the ground. When the lens arrives, showFinds
 * empties finds_ into an award window.
 */
#include "base/event/qyGameEvent.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/campaign/qyTreaSureHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/scoreBox.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/campaign/Messages.h"
#include "protocol/records/TreasureInfo.h"
#include "tables/bag/qyItemBoxTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/campaign/qyTreaSureTable.h"
#include "tables/common/ClaimState.h"
#include "tables/common/addAward.h"

namespace {

constexpr int kBoxes = 3;
constexpr std::size_t kManyAwards = 5;

Award magnifiers(int count) { return {ECommonAwardType::Item, kMagnifier, count}; }

/// What lies in its ground, each kind once.
std::vector<Award> findsOf(const qyTreaSureRecord& hunt) {
    std::vector<Award> finds;
    for (const qyItemContent& set : hunt.randAward) {
        for (const auto* find : g_ItemBoxTable.getRecord(set.itemId)) {
            const Award award{find->awardType, find->templateId, find->count};
            // Kinds are compared by awardId alone, and the first one met sets the count: id 7 with
            // count 1, then id 7 with count 5, leaves one entry with count 1.
            if (!std::ranges::count(finds, award.awardId, &Award::awardId)) finds.push_back(award);
        }
    }
    return finds;
}

/// The hunt for a chapter's treasure: every search finds something, and many open the boxes.
class qyTreaSureWnd : public qyBaseWnd {
public:
    qyTreaSureWnd() : qyBaseWnd("campaign/treasure") {}

    void setChapterIdAndlevel(int chapterId, ELevelType levelType) {
        chapterId_ = chapterId;
        levelType_ = levelType;
    }

    void refresh() {
        const qyTreaSureRecord& hunt = g_TreaSureTable.getOrEmpty(chapterId_);
        setPicture("bg0", hunt.scenePath);
        setText("lbChapter", g_ForceTable.getOrEmpty(chapterId_).name.text);
        // A chapter without stored progress is drawn from a default record instead.
        auto chapter =
            g_Self->kTreaSureHandler->getTreaSureInfoById(chapterId_).value_or(TreasureInfo::Chapter());
        // The last box's requirement is the full bar: 30 searches of 120 give 25 percent. The
        // lower bound of 1 prevents a division by zero when the table has no such chapter.
        part<Progress>("barHunts")
            .setPercent(100.0 * chapter.Count / std::max(hunt.boxTimes.number(kBoxes), 1));
        setNumber("lbHunts", chapter.Count);
        for (int number = 1; number <= kBoxes; ++number) showBox(hunt, number, chapter.box(number));
        showAwards(part("finds"), findsOf(hunt));
        part<CostSlot>("held").show(magnifiers(1));
        part<CostSlot>("heldFast").show(magnifiers(kHuntsAtOneTap));
    }

    /// Searches with so many magnifiers at once.
    void doTreaSureType(int count) {
        // Counts below 1 are priced as one search and take the single request below, so 0 is valid
        // input.
        if (!canPayOrOffer({magnifiers(std::max(count, 1))}, this)) return;
        if (count <= 1)
            ask::WS_Treasure_Start_Req(chapterId_, levelType_);
        else
            ask::WS_Treasure_TenStart_Req(chapterId_, levelType_, count);
    }

private:
    void build() override {
        // Remembered before the lens has ever moved; putLensAway returns it here.
        lensPlace_ = part("lens").position();
        onTap("btnGo", [this] { doTreaSureType(1); });
        onTap("btnMany", [this] { chooseCount(); });
        onTap("btnFast", [this] {
            if (canPayOrOffer({magnifiers(kHuntsAtOneTap)}, this))
                ask::WS_Treasure_FastStart_Req(chapterId_, levelType_);
        });
        on(qyGameEvent::Event_TreaSure_Ack, [this] {
            // The numbers are redrawn even while the window is hidden, but the lens and the award
            // window are kept for a player who is looking.
            refresh();
            if (isShow()) search();
        });
        on({qyGameEvent::Event_TreaSureGetBoxAward_Ack, qyGameEvent::Event_NewDay,
            qyGameEvent::Event_Reconnected},
           [this] { refresh(); });
    }

    void onHidden() override {
        putLensAway();
        // Clears only what was waiting to be shown, so that it does not turn up after the next
        // opening.
        finds_.clear();
    }

    void showBox(const qyTreaSureRecord& hunt, int number, int state) {
        Parts box(part(fmt::format("box.{}", number)));
        const bool isReady = state == TreasureInfo::Ready;
        showGiftBox(box, fmt::format("image/common/giftbox{}", number), hunt.boxTimes.number(number),
                    claimState(isReady, state == TreasureInfo::Taken));
        // isReady is copied, so each refresh has to set the handler anew. hunt is held by
        // reference, so the table record must outlive the handler. A box that is not ready, taken
        // ones included, shows its contents instead.
        box.whole<Control>().onTap([this, &hunt, number, isReady] {
            if (isReady)
                ask::WS_Treasure_GetBoxAward_Req(chapterId_, levelType_, number);
            else
                showOnlineAwardWnd(hunt.boxAward.number(number));
        });
    }

    void chooseCount() {
        // Asks for a single magnifier, the least a search costs; the number held is then passed on
        // to the window where the count is chosen.
        if (!canPayOrOffer({magnifiers(1)}, this)) return;
        showMagnifierCountSelcetWnd(g_Self->kBagItemHandler->getItemCountByTemplateId(kMagnifier), chapterId_,
                                    levelType_);
    }

    /// The finds are the player's already; they show when the lens has passed over the ground, together with
    /// those of a search that was still going on.
    void search() {
        for (const Award& find : readAwards(g_Self->kTreaSureHandler->treaSurewardList))
            addAward(finds_, find);
        // Stops a lens still on its way, so its closing call never runs and both searches are
        // shown together. It also resets the position, which matters because the moves below are
        // relative.
        putLensAway();
        Node& lens = part("lens");
        lens.setVisible(true);
        lens.run(
            sequence(engine::moveBy(0.35, {260, 90}), engine::moveBy(0.35, {160, -150}), engine::call([this] {
                         putLensAway();
                         showFinds();
                     })));
    }

    void putLensAway() {
        Node& lens = part("lens");
        lens.stopActions();
        lens.setVisible(false);
        lens.setPosition(lensPlace_);
    }

    void showFinds() {
        // Emptied before the award window opens, so the next search starts a fresh list. Five
        // entries still go to the ordinary window; the sixth brings the larger one.
        const auto finds = std::exchange(finds_, {});
        if (finds.empty()) return;
        finds.size() > kManyAwards ? showAwardMuchWnd(finds) : showAwardWnd(finds);
    }

    Vec2 lensPlace_;
    std::vector<Award> finds_;
    int chapterId_ = 1;
    ELevelType levelType_{};
};

const RegisterWnd<qyTreaSureWnd> registered(showTreasureWnd, searchTreasure);

}  // namespace
