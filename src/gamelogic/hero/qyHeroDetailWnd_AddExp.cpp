/*
 * Turns food into hero experience. Touching a food's frame opens press_, a repeating action counts
 * up how many pieces are meant, and lifting the finger sends that number in one request; nothing
 * is asked of the server on the way, so the numbers drawn meanwhile are a preview. refreshAct
 * redraws from the stored hero, on refresh and on hero or bag events. The request has to go out
 * before endPress, which wipes the press that it is read from.
 */
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/food.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/qyPopTip.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

constexpr std::size_t kSlots = 5;
constexpr int kHighestLevel = 10198, kAbovePlayer = 10199, kNoMoreItems = 10201;
// Seconds before a touch counts as a hold, and between its steps. The step cap is a double so that
// std::min gets two arguments of one type.
constexpr double kHoldDelay = 0.3, kStepPause = 0.02, kLargestStep = 500;

/// One item at first, then ever more.
int stepSize(int step) { return static_cast<int>(std::min(std::pow(1.05, step) * 0.2 + 0.8, kLargestStep)); }

// A hero may not outgrow the player: at player level 30 a hero of level 30 is refused, one of
// level 29 is not. Once the player is at MAX_ROLE_LEVEL that rule falls away and the end of the
// upgrade table decides. Callers read an empty string as leave to go on.
std::string whyNotRise(const HeroEntry::Base& hero) {
    const bool isHeldBack = g_Self->getLevel() < MAX_ROLE_LEVEL && g_Self->getLevel() <= hero.Level;
    if (isHeldBack) return getStringTable(kAbovePlayer);
    return tellIf(hero.Level >= g_HeroUpgradeTable.maxLevel(), kHighestLevel);
}

/// Feeds a hero experience: one item by a tap, more and more while the finger stays, or all by one button.
class qyHeroDetailWnd_AddExp : public qyBaseWnd {
public:
    qyHeroDetailWnd_AddExp() : qyBaseWnd("hero/hero_level_up") {}

    void refresh(int templateId) {
        templateId_ = templateId;
        refreshAct();
        tellToHold();
    }

    /// Also takes back the preview of a press that came to nothing.
    void refreshAct() {
        const auto hero = findOwnedHero(templateId_);
        if (!hero) return;
        fillPlaces("slot", costItem_, [](Parts& slot, const qyItemRecord* item) {
            slot.setNumber("lbValue", item->virtualValue);
            showFood(slot.part<qyItem>("icon"), item);
        });

        const double need = g_HeroUpgradeTable.getHeroUpgradeNeedExp(hero->base.Level);
        const bool canRise = hero->base.Level < g_HeroUpgradeTable.maxLevel();
        showLevel(hero->base.Level, percentOf(hero->base.Exp, need));
        setText("lbExp", outOf(hero->base.Exp, need));
        for (const auto* name : {"nextStep", "experience"}) setShown(name, canRise);
        setShown("lbMaxLevel", !canRise);
    }

private:
    struct Press {
        std::size_t slot = 0;
        int steps = 0;
        int chosen = 0;
    };

    void build() override {
        for (std::size_t slot = 0; slot < kSlots; ++slot) {
            auto& frame = part<Control>(fmt::format("btnFrame{}", slot + 1));
            frame.on(ControlEvent::Down, [this, slot] { onTouchDown(slot); });
            // Both releases send, also with the finger off the frame. They need the press still
            // open, so End has to come after them.
            frame.on(ControlEvent::ReleaseInside, [this] { onLevelUp(); });
            frame.on(ControlEvent::ReleaseOutside, [this] { onLevelUp(); });
            frame.on(ControlEvent::End, [this] { endPress(); });
        }
        onTapUnless(
            part<Button>("btnAuto"), [this] { return whyNotAuto(); },
            [this] { ask::WS_Hero_FastUpgrade_Req(templateId_); });
        onWhileShown({qyGameEvent::Event_Update_Hero, qyGameEvent::Event_Update_BagItem},
                     [this] { refreshAct(); });
    }

    // A preview may still stand in the detail window, so that is redrawn; press_ has to be tested
    // before endPress empties it.
    void onHidden() override {
        if (press_) redrawHeroDetail();
        endPress();
    }

    /// At the first food that the player has.
    void tellToHold() {
        constexpr float kToTip = 64;  // from the bubble's point to its middle
        const auto held = std::ranges::find_if(costItem_, [](const auto* item) { return heldOf(item) > 0; });
        if (!g_PopTip || held == costItem_.end()) return;
        const Node& frame = part(fmt::format("btnFrame{}", held - costItem_.begin() + 1));
        const Vec2 middle = frame.toWorld({frame.contentSize().width / 2, 0});
        Node& slots = part("slots");
        g_PopTip->show(EPopTip::Hero_Up, slots, {slots.toLocal(middle).x + kToTip, 178});
    }

    qyItem& iconOf(std::size_t slot) { return part<qyItem>(fmt::format("slot{}.icon", slot + 1)); }

    void showLevel(int level, double percent) {
        setDigits("bmCurrLevel", level);
        setDigits("bmNextLevel", std::min(level + 1, g_HeroUpgradeTable.maxLevel()));
        part<Progress>("progressExp").setPercent(percent);
    }

    void onTouchDown(std::size_t slot) {
        using namespace engine;
        endPress();
        const auto hero = findOwnedHero(templateId_);
        if (!hero || heldOf(costItem_.at(slot)) <= 0) return;
        if (const std::string reason = whyNotRise(hero->base); !reason.empty())
            return g_Bubble.bubbleInfo(reason);
        press_ = Press{slot};
        // The action repeats until endPress stops it by the id in hold_; a second one started
        // without that would count beside the first.
        hold_ = run(
            sequence(wait(kHoldDelay), forever(sequence(call([this] { takeStep(); }), wait(kStepPause)))));
    }

    void takeStep() {
        const int left = heldOf(costItem_[press_->slot]) - press_->chosen;
        if (left <= 0) {
            g_Bubble.bubbleInfo(kNoMoreItems);
            onLevelUp();
            return endPress();  // the answer is there when the finger lifts, and the next press counts
        }
        // Steps 1 to 36 add one piece each; step 37 gives 1.05^37 * 0.2 + 0.8, about 2.02, and
        // adds two.
        const int more = stepSize(++press_->steps);
        // A step larger than the rest falls back to one piece, so chosen stays within what is
        // held: with 3 left and a step of 5, the last three go singly.
        press_->chosen += more <= left ? more : 1;
        preview();
    }

    // Reckons from the stored level and experience plus the whole amount chosen so far, not from
    // the last preview, or earlier steps would count twice: 7 pieces worth 100 are 700 on top of
    // the stored experience.
    void preview() {
        const auto hero = findOwnedHero(templateId_);
        if (!hero) return;
        const qyItemRecord* item = costItem_[press_->slot];
        const auto after = g_HeroUpgradeTable.getLevelExpAfterAddExp(
            hero->base.Level, hero->base.Exp, item->virtualValue * press_->chosen, g_Self->getLevel());
        iconOf(press_->slot).setItemNumber(std::to_string(heldOf(item) - press_->chosen));
        showLevel(after.level, percentOf(after.exp, after.levelExp));
        previewHeroLevel(after.level, percentOf(after.exp, after.levelExp));
    }

    // A touch shorter than the hold delay has chosen nothing yet and still feeds one piece. With
    // press_ empty nothing is sent, as when takeStep ran out of food and has sent already.
    void onLevelUp() {
        if (press_ && isRunning())
            ask::WS_Hero_Upgrade_Req(templateId_, costItem_[press_->slot]->id, std::max(press_->chosen, 1));
    }

    void endPress() {
        stopAction(std::exchange(hold_, 0));
        press_.reset();
    }

    std::string whyNotAuto() const {
        const auto hero = findOwnedHero(templateId_);
        const std::string reason = hero ? whyNotRise(hero->base) : "";
        return reason.empty() ? tellIf(std::ranges::none_of(costItem_, heldOf), kNoMoreItems) : reason;
    }

    // Slot numbers index this list, in the frames and in Press alike.
    const qyItemTable::List costItem_ = g_ItemTable.getHeroLevelUpItems();
    int templateId_ = 0;
    std::optional<Press> press_;
    int hold_ = 0;
};

const RegisterWnd<qyHeroDetailWnd_AddExp> registered(showHeroDetailAddExpWnd, redrawHeroLevelUp);

}  // namespace
