/*
 * Runs a wheel on which coins win one or several slots at once, with boxes that open at certain
 * numbers of spins. refresh copies the stored wheel into wheel_, from which slots, boxes and time
 * are drawn. A spin only sends a request; when its answer comes, toTurn reads the won slots from
 * it, locks the buttons and turns the pointers, and endTurn later unlocks them and shows the
 * gains. While an answer is held back, refresh leaves the window alone, so the result isn't shown
 * before the pointers stop.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/GameData.h"
#include "gamecore/player/artifact/Events.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/percentOfStretches.h"
#include "gamelogic/common/prizeWheel.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/rateOf.h"
#include "gamelogic/common/scoreBox.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/artifact/Messages.h"
#include "protocol/welfare/wheelRates.h"
#include "tables/artifact/qyActArtifactWheelScoreTable.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { SpinAll = 11620 };

using prizeWheel::kSector, prizeWheel::kSlots, prizeWheel::slotName;

constexpr int kBoxes = 5;
constexpr double kSpinSeconds = 5;
constexpr std::size_t kManyAwards = 5;
constexpr std::string_view kSpinSound = "audio/sound/ui_wawajikaishi.mp3";

/// Which way a pointer came to rest, and how it goes on from there.
struct Pointer {
    int turns;
    double seconds;
    double angle = 1;

    void turn(Node& node, double target) {
        // The last turn left whole rounds in the node's rotation. Setting it back to the plain
        // angle drops them, so the relative turn below ends where it should.
        node.setRotation(static_cast<float>(angle));
        // From angle 90 to target 30 with 8 turns, the way is 2880 + 30 - 90 = 2820 degrees. It
        // ends at 2910, which is 30 after eight full rounds.
        node.run(easeInOut(engine::rotateBy(seconds, static_cast<float>(360 * turns + target - angle)), 2));
        // Noted when the turn starts, so that rest can put the node at its goal even if the action
        // is cut short.
        angle = target;
    }
    void rest(Node& node) const {
        // A turn that still runs would otherwise go on from the angle set below.
        node.stopActions();
        node.setRotation(static_cast<float>(angle));
    }
};

std::string boxName(int place) { return fmt::format("box{}", place + 1); }

double scorePercent(int spins) {
    constexpr double kFull = 99.9;
    std::vector<int> scores;
    for (const auto& box : g_ActArtifactWheelScoreTable.records()) scores.push_back(box.score);
    // Stays just short of full, however many spins there are.
    return std::min(percentOfStretches(spins, scores), kFull);
}

std::string timeText(const ArtifactWheel& wheel) {
    const double now = serverNow();
    const auto until = [now](int caption, std::int64_t then) {
        return getStringTable(caption) + qyUtil::timeLeftText(static_cast<double>(then) - now);
    };
    // StartTm itself already belongs to the event, while EndTm no longer does.
    if (now < static_cast<double>(wheel.StartTm)) return until(texts::BeginsIn, wheel.StartTm);
    if (now < static_cast<double>(wheel.EndTm)) return until(texts::EventEndsIn, wheel.EndTm);
    return getStringTable(texts::EventIsOver);
}

double coins() { return g_GameData.Wealth[ECommonAwardType::ArtifactWheelCoin]; }

/// True when the player has so many coins; else it offers those that lack.
bool hasCoinsOrOffers(int count) {
    // A count of 0 still asks for one coin. With 8 wanted and 5 held, the window offers 3.
    if (coins() >= std::max(count, 1)) return true;
    showItemBatchWnd(EBatchType::E_ARTIFACTWHEELCOIN, std::max(count - static_cast<int>(coins()), 1));
    return false;
}

/// Eight artifacts to win with coins, and boxes for many spins.
class qyArtifactWheelWnd : public qyBaseWnd {
public:
    qyArtifactWheelWnd() : qyBaseWnd("artifact/artifact_wheel") {
        // The first pointer makes eight rounds in five seconds. The others make as many rounds as
        // their number at half a second each, so number 3 takes 1.5 seconds and those below 10
        // stop before the first one.
        pointers_[0] = {.turns = 8, .seconds = kSpinSeconds};
        for (int more = 1; more < kSlots; ++more)
            pointers_[static_cast<std::size_t>(more)] = {.turns = more, .seconds = 0.5 * more};
    }

    void refresh() {
        const Value& told = standingTold("ArtifactWheel");
        // Without a stored wheel there is nothing to show, so the window closes.
        if (!told.isRecord()) return hide();
        // Must come before wheel_ is read: the new wheel is stored before its answer is held back,
        // and toTurn still needs the old slots. Going on would also stop the pointers in the
        // middle of their turn.
        if (isHoldingAnswer(*this)) return;
        wheel_ = readAs<ArtifactWheel>(told);
        showSlots();
        showBoxes();
        setText("lbTime", timeText(wheel_));
        for (int number = 0; number < kSlots; ++number) pointer(number).rest(pointerNode(number));
    }

private:
    void build() override {
        part<Button>("btnEight").setTitle(getStringTable(SpinAll));
        part<CostSlot>("refreshPrice").show(artifactWheelPrice());
        onTap("btnOne", [this] { spin(1); });
        // Reads left_ at the tap, so it asks for as many spins as there are open slots.
        onTap("btnEight", [this] { spin(left_); });
        onTap("btnRefresh", [] { onRefresh(); });
        onTap("btnRank", [] { ask::WS_ActivityAct_ArtifactWheelRank_Req(); });
        onTap("btnRate", [this] { onRate(); });
        for (int place = 0; place < kBoxes; ++place) {
            onTap(boxName(place) + ".btnBox", [this, place] { onBox(place); });
            part(boxName(place) + ".spGlow").run(forever(engine::rotateBy(5, 360)));
        }
        on(qyGameEvent::Event_ArtifactWheel_Ack, [this] { toTurn(); });
        // A new day may open the next wheel.
        on({qyGameEvent::Event_ArtifactWheelData_Ack, qyGameEvent::Event_Update_Wealth,
            qyGameEvent::Event_Activity_Ack},
           [this] { refresh(); });
    }

    // --- what it shows

    void showSlots() {
        // With 3 of 8 slots won, 5 are left. It is counted before the slots are filled, because
        // each of them looks at it.
        left_ =
            kSlots - static_cast<int>(std::ranges::count_if(wheel_.SlotList, &ArtifactWheel::Slot::isWon));
        fillPlaces("slot", wheel_.SlotList, [this](Parts& slot, const ArtifactWheel::Slot& held) {
            // Once every slot is won none is greyed, and the whole wheel looks open again.
            const bool isGone = held.isWon() && left_ > 0;
            slot.part<qyItem>("icon").refreshAward(held.AwardItem, {.name = false});
            slot.part<qyItem>("icon").setSupportTouchTip(true);
            slot.part("icon").setGrey(isGone);
            slot.setShown("spWon", isGone);
        });
        prizeWheel::light(*this, -1);
        setText("lbCount", fmt::format("X{}", left_));
    }

    ClaimState stateOf(const qyActArtifactWheelScoreRecord& box) const {
        return claimState(wheel_.RunCount >= box.score, wheel_.hasOpened(box.score));
    }

    void showBoxes() {
        fillPlaces("box", g_ActArtifactWheelScoreTable.records(),
                   [this](Parts& box, const auto& step) { showScoreBox(box, step.score, stateOf(step)); });
        part<Progress>("barScore").setPercent(scorePercent(wheel_.RunCount));
        setText("lbScore", getStringTable(texts::Spins) + std::to_string(wheel_.RunCount));
    }

    void onSecond() override { setText("lbTime", timeText(wheel_)); }

    /// The plate ticks on by a sector, faster while the pointers turn.
    void onFrame(double) override {
        const bool isTurning = isHoldingAnswer(*this);
        // Counts frames and not seconds: at 60 frames a second the plate ticks 15 times a second
        // while turning and 5 times otherwise.
        if (++framesSinceTick_ >= (isTurning ? 4 : 12)) {
            framesSinceTick_ = 0;
            Node& plate = part("spPlate");
            // Dropping full rounds keeps the angle small, so a float stays exact enough however
            // long the window is open.
            plate.setRotation(std::fmod(plate.rotation(), 360.0F) + kSector);
        }
        // The light follows the first pointer alone, even when several turn.
        if (isTurning) prizeWheel::light(*this, prizeWheel::placeAt(pointerNode(0).rotation()));
    }

    // --- buttons

    void spin(int count) {
        // Nothing turns yet; the pointers start when Event_ArtifactWheel_Ack brings the answer.
        if (hasCoinsOrOffers(count)) ask::WS_ActivityAct_ArtifactWheel_Req(count);
    }

    static void onRefresh() {
        // Checked before the question, so only a player with at least one coin is asked to
        // confirm.
        if (!hasCoinsOrOffers(1)) return;
        g_MessageBox.showYesNo(prizeWheel::askForNewAwards(artifactWheelPrice()),
                               onTheseTerms(request::WS_ActivityAct_ArtifactWheelRefresh()));
    }

    void onBox(int place) {
        // place counts from 0 in the order of the table's records, the same order in which
        // showBoxes fills the boxes.
        const auto& box = g_ActArtifactWheelScoreTable.records()[static_cast<std::size_t>(place)];
        tapScoreBox(
            stateOf(box), [&] { ask::WS_ActivityAct_ArtifactWheelScore_Req(box.score); },
            [&] { showOnlineAwardWnd(box.awardList); });
    }

    void onRate() const {
        Value rates = Value::list();
        const std::vector<double> shares = wheelRates(wheel_);
        // Shares and slots are matched by position: shares[slot] belongs to SlotList[slot].
        for (std::size_t slot = 0; slot < shares.size(); ++slot)
            rates.push(rateOf(wheel_.SlotList[slot].AwardItem, shares[slot]));
        showRateWnd(rates);
    }

    // --- the turn

    Pointer& pointer(int number) { return pointers_[static_cast<std::size_t>(number)]; }
    Node& pointerNode(int number) {
        return number == 0 ? part("spPointer") : part(fmt::format("more.{}", number));
    }

    /// A pointer for each slot that was won; the gains come when the first one stands still.
    void toTurn() {
        // Entry n of this list supplies both awards[n] and the goal of pointer n, so the two must
        // keep the same order.
        const Value won = heldAnswer()["ItemList"];
        std::vector<Award> awards;
        for (const Value& entry : won.items()) awards.push_back(readAward(entry["Item"]));
        // An answer without gains turns nothing and goes straight to refresh.
        if (awards.empty()) return refresh();

        setShown("morePointers", awards.size() > 1);
        for (int number = 0; number < kSlots; ++number) {
            const bool turns = number < std::ssize(awards);
            // Done for the unused pointers too, so that none is still turning when it is hidden.
            pointer(number).rest(pointerNode(number));
            pointerNode(number).setVisible(turns);
            // wheel_ still holds the slots from before the answer, and the entry's Index is looked
            // up among them to find the place to stop at.
            if (turns)
                pointer(number).turn(pointerNode(number),
                                     prizeWheel::anywhereIn(prizeWheel::placeOf(
                                         wheel_.SlotList, won[number]["Index"].integer())));
        }
        // Stays until endTurn, so that no second spin, new wheel or closing by the button comes in
        // between.
        lock(true);
        sound_ = g_Audio.playSound(kSpinSound);
        // The same length as the first pointer's turn, so the gains come as it stops. The awards
        // are copied into the callback, because the local list is gone by then.
        applyHeldAnswerAfter(kSpinSeconds, *this, [this, awards] { endTurn(awards); });
    }

    void endTurn(const std::vector<Award>& awards) {
        g_Audio.stopSound(sound_);
        lock(false);
        refresh();
        // Five awards still go to the ordinary window; from six on they go to the one for many.
        awards.size() > kManyAwards ? showAwardMuchWnd(awards) : showAwardWnd(awards);
    }

    // btnClose is switched off with the rest, so each lock(true) needs a lock(false) after it.
    // btnRank and btnRate stay usable.
    void lock(bool locked) {
        for (const auto* button : {"btnOne", "btnEight", "btnRefresh", "btnRule", "btnClose"})
            part<Button>(button).setEnabled(!locked);
        for (int place = 0; place < kBoxes; ++place)
            part<Button>(boxName(place) + ".btnBox").setEnabled(!locked);
    }

    ArtifactWheel wheel_;
    std::array<Pointer, kSlots> pointers_{};
    /// Slots that can still be won.
    int left_ = kSlots;
    int framesSinceTick_ = 0;
    // What playSound returned for the latest spin, kept so that endTurn can stop that sound.
    int sound_ = -1;
};

const RegisterWnd<qyArtifactWheelWnd> registered(showArtifactWheelWnd);

}  // namespace
