/*
 * Feeds items to the battle treasures while a finger holds a slot, and works out the result
 * locally as it goes. onTouchDown() starts a hold, onFrame() feeds one item after each pause
 * through onAddExp(), and onTouchEnd() sends the item and the count in a single request. Meanwhile
 * preview_ runs ahead of GodInfo and fed_ counts items that the bag still holds, until refresh()
 * starts again from the real values.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/food.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/qyPopTip.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/god/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

enum Text { LacksMaterials = 10193, ExpCaption = 10660, HoldOn = 11476, HighestForPlayer = 23306 };

constexpr std::size_t kSlots = 4;
constexpr double kFirstPause = 0.2, kShortestPause = 0.02, kPauseStep = 0.01;

const GodInfo& gods() { return g_GameData.GodInfo; }

// Tells a player at the top level that nothing higher exists, and any other that the player's own
// level is the limit.
int whyHighest() {
    return g_Self->getLevel() >= MAX_ROLE_LEVEL ? texts::HighestLevel : int{HighestForPlayer};
}

/// Feeds the battle treasures experience, item by item while a finger holds a slot. What they become shows at
/// once; the server hears of it when the finger lifts, or nothing more can be fed.
class qyGodLevelUpWnd : public qyBaseWnd {
public:
    qyGodLevelUpWnd() : qyBaseWnd("god/god_level_up") {}

    /// Also takes back the preview of a hold that came to nothing.
    void refresh() {
        if (gods().Level == 0) return;
        const int cap = g_Self->kGodHandler->getGodMaxLevel();
        const bool canRise = gods().Level < cap;
        for (const char* name : {"growing", "slots"}) setShown(name, canRise);
        setShown("highest", !canRise);
        setText("lbHighest", getStringTable(whyHighest()));

        // Must be set before showExp(), which draws from the preview and not from GodInfo.
        preview_ = {gods().Level, gods().Exp};
        // At the cap the next level is the cap itself: with a cap of 30, level 30 shows 30 and not
        // 31.
        showLevels(gods().Level, std::min(gods().Level + 1, cap));
        showPowers(std::min(gods().Level + 1, cap));
        showExp();
        setDigits("dgTopLevel", gods().Level);
        setDigits("dgTopPower", gods().Power);
        fillPlaces("slot", costItem_, [](Parts& slot, const qyItemRecord* item) {
            slot.setText("lbExpAdd", getStringTable(ExpCaption) + numberText(item->virtualValue));
            showFood(slot.part<qyItem>("icon"), item);
        });
    }

private:
    struct Preview {
        int level = 0;
        /// Within the level.
        double exp = 0;
    };

    void build() override {
        for (std::size_t slot = 0; slot < kSlots; ++slot) {
            auto& frame = part<Control>(fmt::format("btnFrame{}", slot + 1));
            frame.on(ControlEvent::Down, [this, slot] { onTouchDown(slot); });
            frame.on(ControlEvent::End, [this, slot] { onTouchEnd(slot); });
        }
        onTapUnless(
            part<Button>("btnAuto"),
            [this] {
                // The cap is checked before the items, so a player who can't rise isn't told to
                // find materials.
                if (gods().Level >= g_Self->kGodHandler->getGodMaxLevel())
                    return getStringTable(whyHighest());
                return tellIf(std::ranges::none_of(costItem_, heldOf), LacksMaterials);
            },
            [] { ask::WS_God_FastUpgrade_Req(); });
        on(qyGameEvent::Event_Update_GodInfo, [this] { refresh(); });
        on(qyGameEvent::Event_Update_BagItem, [this] {
            // A refresh during a hold would set the preview back while fed_ went on counting the
            // items already fed.
            if (!held_) refresh();
        });
    }

    void onShown() override {
        beginFeeding();
        if (g_PopTip) g_PopTip->show(EPopTip::God_Up, part("slots"), {150, 180}, 1, getStringTable(HoldOn));
    }
    void onHidden() override { beginFeeding(); }

    // Ends any hold and returns to the slow starting pace. It sends nothing, so onTouchEnd() has
    // to copy the count before calling it.
    void beginFeeding() {
        held_.reset();
        fed_ = 0;
        sinceFeed_ = 0;
        pause_ = kFirstPause;
    }

    // --- what it shows

    qyItem& iconOf(std::size_t slot) { return part<qyItem>(fmt::format("slot{}.icon", slot + 1)); }

    void showLevels(int level, int next) {
        setDigits("dgLevel", level);
        setDigits("dgNextLevel", next);
    }

    void showPowers(int nextLevel) {
        setDigits("dgPower", gods().Power);
        setDigits("dgNextPower", std::ceil(qyGodHandler::getGodPower(nextLevel, gods().Star)));
    }

    void showExp() {
        const double need = qyGodHandler::getCurLevelMaxExp(preview_.level);
        setText("lbExp", outOf(preview_.exp, need));
        part<Progress>("barExp").setPercent(percentOf(preview_.exp, need));
    }

    // --- feeding

    void onTouchDown(std::size_t slot) {
        // There can be fewer kinds of food than slots, and a slot without one ignores the touch.
        if (slot >= costItem_.size()) return;
        if (gods().Level >= g_Self->kGodHandler->getGodMaxLevel()) return g_Bubble.bubbleInfo(whyHighest());
        if (heldOf(costItem_[slot]) == 0) {
            // With none of the item in the bag, the touch offers ways to get more and starts no
            // hold.
            offerMore({ECommonAwardType::Item, costItem_[slot]->id, 0}, this);
            return;
        }
        held_ = slot;
    }

    /// The pauses grow shorter with time, whether anything is fed or not.
    void onFrame(double seconds) override {
        sinceFeed_ += seconds;
        if (sinceFeed_ < pause_) return;
        sinceFeed_ = 0;
        // The pause shrinks from 0.2 by 0.01 at each beat, so it reaches 0.02 after 18 beats and
        // stays there.
        pause_ = std::max(pause_ - kPauseStep, kShortestPause);
        if (!held_) return;
        // The bag loses nothing until the server answers, so its count is compared with what was
        // fed: with 5 in the bag, the beat after the fifth item ends the hold.
        if (fed_ >= heldOf(costItem_[*held_]))
            onTouchEnd(*held_);
        else
            onAddExp(*held_);
    }

    void onAddExp(std::size_t slot) {
        const int cap = g_Self->kGodHandler->getGodMaxLevel();
        // Checked before the item is counted, so none is spent on a level beyond the cap. What was
        // fed until then is still sent.
        if (preview_.level >= cap) {
            showLevels(cap, cap);
            g_Bubble.bubbleInfo(whyHighest());
            return onTouchEnd(slot);
        }
        showLevels(preview_.level, preview_.level + 1);
        ++fed_;
        // Takes the fed items off the number shown, since the bag still counts them.
        iconOf(slot).setItemNumber(numberText(heldOf(costItem_[slot]) - fed_));
        addToPreview(costItem_[slot]->virtualValue);
        showExp();
    }

    void addToPreview(double exp) {
        // Goes through the total experience, so that one item can lift several levels. If level 3
        // starts at 500 and level 4 at 800, then 250 within level 3 and an item of 100 make 850,
        // which is level 4 with 50.
        const double all = qyGodHandler::getCurLevelAllExp(preview_.level) + preview_.exp + exp;
        const int level = g_Self->kGodHandler->getLevelByexp(all);
        if (level > preview_.level) showPowers(level);
        preview_ = {level, all - qyGodHandler::getCurLevelAllExp(level)};
    }

    void onTouchEnd(std::size_t slot) {
        held_.reset();
        // Reached after a touch too short to feed anything, and also when the finger lifts after a
        // hold that already ended by itself. In both cases there is nothing to send, so a hold
        // isn't sent twice.
        if (fed_ == 0) return;
        // Cuts off what the level can't take, so the bar and the text don't go past full.
        preview_.exp = std::min(preview_.exp, qyGodHandler::getCurLevelMaxExp(preview_.level));
        showExp();
        const int count = fed_;
        beginFeeding();
        ask::WS_God_Upgrade_Req(costItem_[slot]->id, count);
    }

    // A slot's number is the index into this list, which stays the same for the life of the
    // window.
    const qyItemTable::List costItem_ = g_ItemTable.getGodLevelUpItems();
    Preview preview_;
    // Empty while no slot is held; onFrame() then keeps time but feeds nothing.
    std::optional<std::size_t> held_;
    /// Items of the present hold.
    int fed_ = 0;
    double pause_ = kFirstPause;
    double sinceFeed_ = 0;
};

const RegisterWnd<qyGodLevelUpWnd> registered(showGodLevelUpWnd, redrawGodLevelUp);

}  // namespace
