/*
 * Lets the player pick one reward, choose how many boxes to open for it, and confirm. startOver
 * sets the window to its first state, both on refresh and whenever the bag changes. Choosing a
 * reward marks its cell and narrows the counter's limit, and onConfirm checks boxes and keys again
 * before it asks and sends the request.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Counter.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemTable.h"

namespace {

enum Text { AskOpen = 11079, MostAtOnce = 11708 };

// Per opening, by kind of reward. Fragments are tested first; equipment and heroes share the
// lowest cap.
int mostAtOnce(const Award& reward) {
    constexpr int kFragments = 80, kPieces = 10, kOthers = 20;
    if (reward.isFragment()) return kFragments;
    const bool isEquip = reward.awardType == ECommonAwardType::Item && g_ItemTable.isEquip(reward.awardId);
    return isEquip || reward.isHero() ? kPieces : kOthers;
}

/// Opens boxes that give one reward of the player's choice.
class qyItemCanSelectWnd : public qyBaseWnd {
public:
    qyItemCanSelectWnd() : qyBaseWnd("bag/box_choice") {}

    void refresh(std::vector<Award> rewards, ItemEntry boxes) {
        rewards_ = std::move(rewards);
        boxId_ = boxes.TemplateId;
        startOver();
    }

private:
    void build() override {
        // Goes to the next multiple of ten: 1 becomes 10, 17 becomes 20, and 20 becomes 30.
        onTap("btnPlus10", [this] { counter().setValue(count() / 10 * 10 + 10); });
        onTapUnless(
            part<Button>("btnSure"), [this] { return tellIf(selectIndex_ == 0, texts::ChooseItemsFirst); },
            [this] { onConfirm(); });
        // Opening boxes changes the bag too, so the window returns to no choice, or closes with
        // the last box.
        on({qyGameEvent::Event_Update_BagItem, qyGameEvent::Event_Update_BagEquip}, [this] { startOver(); });
    }

    void startOver() {
        // Nothing to open, or an unknown box, closes the window before the list is touched.
        if (!g_ItemTable.getRecord(boxId_) || boxesHeld() == 0) return hide();
        // Must precede the fill, as showReward compares each place with it to draw the mark.
        selectIndex_ = 0;
        list().fill(rewards_, [this](Row& cell, const Award& reward) { showReward(cell, reward); });
        setLimit(boxesHeld());
        counter().setValue(1);
    }

    void showReward(Row& cell, const Award& reward) {
        // Rows count from 0 and places from 1, which leaves 0 free for no choice.
        const int place = cell.index() + 1;
        cell.setShown("selected", place == selectIndex_);
        auto& icon = cell.part<qyItem>("icon");
        icon.refreshAward(reward);
        icon.onTap([this, place] { refreshSelect(place); });
        auto& frame = icon.part<Button>("btnFrame");
        frame.on(ControlEvent::Down, [reward] { showAwardTip(reward.awardType, reward.awardId); });
        frame.on(ControlEvent::End, [] { g_MainScene->hideCommonTip(); });
    }

    void refreshSelect(int place) {
        selectIndex_ = place;
        // Redraws the cells, so that the mark also leaves the reward chosen before.
        list().refill();
        // The smallest of keys, boxes and cap may win: 30 keys for a fragment reward capped at 80
        // allow 30.
        setLimit(std::min(numAll(), mostAtOnce(chosen())));
    }

    void setLimit(int limit) {
        counter().setRange(1, limit);
        setText("lbLimit", getStringTable(MostAtOnce) + std::to_string(limit));
    }

    void onConfirm() {
        const int boxes = count();
        // Boxes are checked before keys, so a player short of both is told about the boxes.
        if (boxes > boxesHeld()) return g_Bubble.bubbleInfo(texts::MoreThanOwned);
        if (boxes > numAll()) return tellLackOfKeys(g_ItemTable.getOrEmpty(boxId_));
        // Copies the values, so a bag update that resets the choice while the question is open
        // doesn't alter the request.
        const auto open = [box = boxId_, opened = boxes, place = selectIndex_] {
            ask::WS_Bag_SelectableBoxOpen_Req(box, opened, place);
        };
        g_MessageBox.showYesNo(formatText(AskOpen, boxes, chosen().name()), open, {}, true);
    }

    // Needs a choice. With 0 the index wraps to a huge number and at() throws, which is why the
    // confirm button is guarded in build.
    const Award& chosen() const { return rewards_.at(static_cast<std::size_t>(selectIndex_ - 1)); }
    int boxesHeld() const { return g_Self->kBagItemHandler->getItemCountByTemplateId(boxId_); }
    // Where keysHeldFor gives no number, the boxes themselves are the limit.
    int numAll() const { return keysHeldFor(g_ItemTable.getOrEmpty(boxId_)).value_or(boxesHeld()); }
    Counter& counter() { return part<Counter>("count"); }
    int count() { return counter().value(); }

    std::vector<Award> rewards_;
    int boxId_ = 0;
    /// From 1; 0 while nothing is chosen.
    int selectIndex_ = 0;
};

const RegisterWnd<qyItemCanSelectWnd> registered(showItemCanSelcetWnd);

}  // namespace
