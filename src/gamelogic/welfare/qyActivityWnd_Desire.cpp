/*
 * Shows a wheel of awards and turns its pointer to the one that was won. run() checks the terms
 * and sends the request; when the answer comes, its new state is stored, the rest is held back,
 * and the event starts turn(). Once the time is up the held answer is applied and the page
 * refreshes. The page draws from wheel_, a copy taken by refresh(), so counts and won marks stay
 * as they were during the turn. As long as an answer is held, the page counts as turning.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/prizeWheel.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/rateOf.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "protocol/welfare/Messages.h"
#include "protocol/welfare/wheelRates.h"
#include "tables/common/highGrade.h"

namespace {

enum Text { Title = 10008, NoRunsLeft = 10072, AllWon = 10073, ADay = 10368 };

const Award kTicket{ECommonAwardType::WishTicket, 0, 1};

// A cost of 0 passes without a look at the player's tickets; any other cost stands for one ticket.
bool hasTicketsOrOffer(int cost) { return cost == 0 || canPayOrOffer({kTicket}); }

/// A wheel with eight awards. Tickets turn it, and fill it anew.
class qyActivityWnd_Desire : public WelfarePage {
public:
    explicit qyActivityWnd_Desire(qyBaseWnd& window) : WelfarePage(window, "wishes", "welfare/draws") {}

    /// News from elsewhere ends a turn early.
    void refresh() override {
        if (isTurning()) return applyHeldAnswer(root());
        const auto wheel = standing<WishTurntable>("WishTurntable");
        if (!wheel || wheel->SlotList.empty()) return;
        wheel_ = *wheel;
        showTerms();
        showSlots();
        // A turn that was cut short leaves the pointer anywhere. angle_ already holds the target,
        // so the pointer is put straight onto the slot that was won.
        Node& pointer = part("spPointer");
        pointer.stopActions();
        pointer.setRotation(static_cast<float>(angle_));
        part<TickBox>("tkEffect").setTicked(g_Self->kSetHandler->getDesireEffectState());
    }

    bool isTurning() const override { return isHoldingAnswer(root()); }

    void onFrame(double) override {
        // The light follows the pointer's angle in this frame, so it needs no steps of its own.
        if (isTurning()) prizeWheel::light(*this, prizeWheel::placeAt(part("spPointer").rotation()));
    }

private:
    void build() override {
        for (const char* price : {"runPrice", "refreshPrice"}) part<CostSlot>(price).show(kTicket);
        onTap("btnRun", [this] { run(); });
        onTap("btnRefresh", [this] { askToRefresh(); });
        onTap("btnRate", [this] { showRates(); });
        part<TickBox>("tkEffect").onChange([this] {
            g_Self->kSetHandler->setDesireEffectState(part<TickBox>("tkEffect").isTicked());
        });
        wnd.on(qyGameEvent::Event_WishTurntable_Ack, [this] { turn(); });
    }

    // --- what it shows

    void showTerms() {
        const int runs = wheel_.runsLeft(), refreshes = wheel_.refreshesLeft();
        showCount("lbRuns", runs);
        showCount("lbRefreshes", refreshes);
        setText("lbRunMax", formatText(ADay, wheel_.RunMax));
        setText("lbRefreshMax", formatText(ADay, wheel_.RefreshMax));
        // A refresh of the wheel also needs a run left, the same rule that askToRefresh() checks.
        showButton("btnRun", runs > 0, "runPrice", "lbRunFree", wheel_.RunCost);
        showButton("btnRefresh", runs > 0 && refreshes > 0, "refreshPrice", "lbRefreshFree",
                   wheel_.RefreshCost);
    }

    void showCount(const char* label, int left) {
        setNumber(label, left);
        part<Label>(label).setColor(styleColor(left > 0 ? "green" : "red"));
    }

    // An open button shows either its price or that it is free; a closed one shows neither.
    void showButton(const char* name, bool isOpen, const char* price, const char* free, int cost) {
        part<Button>(name).setEnabled(isOpen);
        setShown(price, isOpen && cost != 0);
        setShown(free, isOpen && cost == 0);
    }

    void showSlots() {
        fillPlaces("slot", wheel_.SlotList, [](Parts& slot, const WishTurntable::Slot& held) {
            slot.part<qyItem>("icon").refreshAward(held.AwardItem,
                                                   {.name = false, .glow = isHighGrade(held.AwardItem)});
            slot.setShown("spWon", held.isWon());
        });
        prizeWheel::light(*this, -1);
    }

    void showRates() const {
        Value rates = Value::list();
        // The shares go by the order of SlotList, and there mustn't be more of them than slots,
        // because the loop counts the shares.
        const std::vector<double> shares = wheelRates(wheel_);
        for (std::size_t slot = 0; slot < shares.size(); ++slot)
            rates.push(rateOf(wheel_.SlotList[slot].AwardItem, shares[slot]));
        showRateWnd(rates);
    }

    // --- wishes

    void run() const {
        // Without slots there is nothing to tell. Further down even an empty wheel would bring a
        // bubble, as all_of holds for an empty list.
        if (wheel_.SlotList.empty()) return;
        if (wheel_.runsLeft() <= 0) return g_Bubble.bubbleInfo(NoRunsLeft);
        if (std::ranges::all_of(wheel_.SlotList, &WishTurntable::Slot::isWon))
            return g_Bubble.bubbleInfo(AllWon);
        // Tickets are looked at last, so they aren't offered for a wheel that has no runs or
        // awards left.
        if (hasTicketsOrOffer(wheel_.RunCost)) ask::WS_ActivityAct_WishTabRun_Req();
    }

    void askToRefresh() const {
        if (wheel_.SlotList.empty()) return;
        if (wheel_.runsLeft() <= 0) return g_Bubble.bubbleInfo(NoRunsLeft);
        if (!hasTicketsOrOffer(wheel_.RefreshCost)) return;
        g_MessageBox.showYesNo(prizeWheel::askForNewAwards(wheel_.RefreshCost == 0 ? Award() : kTicket),
                               onTheseTerms(request::WS_ActivityAct_WishTabRefresh()));
    }

    /// Eight whole turns, and on to the slot that was won.
    void turn() {
        constexpr float kWholeTurns = 8 * 360;
        // With the effect switched off the same steps run in no time, so the held answer is
        // applied on the same path.
        const double seconds = g_Self->kSetHandler->getDesireEffectState() ? 5 : 0;
        const auto wheel = standing<WishTurntable>("WishTurntable").value_or(WishTurntable());
        const int won = prizeWheel::placeOf(wheel.SlotList, heldAnswer()["Index"].integer());
        // The turn is reckoned from the old resting place. From 30 to 120 it is 2880 + 90 = 2970
        // degrees; from 120 to 30 it is 2880 - 90 = 2790, still forward and ending at 30.
        const double before = std::exchange(angle_, prizeWheel::anywhereIn(won));
        lock(true);
        part("spPointer")
            .run(easeInOut(engine::rotateBy(seconds, kWholeTurns + static_cast<float>(angle_ - before)), 2));
        // Unlocking comes before refresh(), which then sets the buttons by the runs that are left.
        // The other way round, a button without runs would end up enabled.
        applyHeldAnswerAfter(seconds, root(), [this] {
            lock(false);
            refresh();
        });
    }

    void lock(bool locked) {
        for (const char* button : {"btnRun", "btnRefresh"}) part<Button>(button).setEnabled(!locked);
    }

    // The state of the last complete refresh. turn() reads the stored wheel instead, which already
    // knows of the new run.
    WishTurntable wheel_;
    /// Where the pointer rests.
    double angle_ = 0;
};

const WelfareTabs registered = {
    {EActivityType::Desire, Title, &qyGiftHandler::hasDesireGift, welfarePage<qyActivityWnd_Desire>}};

// Goes by the stored wheel, as it belongs to no page. A free refresh and a wheel that isn't told
// both give an empty price.
std::vector<Award> refreshPrice(const Value&) {
    const auto wheel = standing<WishTurntable>("WishTurntable");
    return wheel && wheel->RefreshCost != 0 ? std::vector{kTicket} : std::vector<Award>();
}
const AskFirst terms = {{MSG_ID::WS_ActivityAct_WishTabRefresh_Req, {.price = refreshPrice}}};

}  // namespace
