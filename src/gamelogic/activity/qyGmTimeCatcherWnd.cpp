/*
 * Runs the claw machine game. onFrame() moves the steered claw, tests for a catch, then moves the
 * belt and the rope, while stage_ says which of these the player may influence. grab() lowers the
 * claw; touching a doll sends the request, and the claw leaves only when it is up and the answer
 * is held. A drop without a doll takes the same way out without an answer. Both ways end in
 * refresh(), which puts everything back to Ready.
 */
#include "base/text/texts.h"
#include "battle/qyCombatDefine.h"
#include "engine/Touch.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/show/qyUIAnimation.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/activity/qyGmTimeCatcherItem.h"
#include "gamelogic/activity/timeCatcherTokens.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/TimeCatcher.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { InsertCoinFirst = 10221, CoinsInserted = 14086, MachineIsFull = 14087 };

// The belt, in points and points a second.
constexpr float kSpacing = 300, kBeltStart = -300, kBeltSpeed = 90, kInSightFrom = -120, kInSightTo = 1600;
constexpr std::size_t kFullBelt = 7, kMostDolls = 30;

// The claw.
constexpr float kClawSpeed = 240, kLeftmost = 30, kRightmost = 1450, kMiddle = 740, kDepth = 270;
// Both lie outside the range from kLeftmost to kRightmost that steering allows.
constexpr float kOutOnTheLeft = -300, kOutOnTheRight = 1780;
constexpr double kDown = 1.2, kHold = 1, kUpWithDoll = 1, kCarry = 3, kBack = 1, kPause = 1, kTokensShow = 2;
/// Longer than all of a catch: it ends when the claw is back.
constexpr double kWholeCatch = 30;

constexpr float kTilt = 22, kStillStick = 20;

const Value& told() { return currentGmActivity("LimitTimeCatcher"); }
// Decoded from the activity's current value at each call, so the labels and requests follow the
// latest data and not a copy kept by the window.
TimeCatcher machine() { return readAs<TimeCatcher>(told()); }
int coins() { return machine().CoinCount; }

/// Hero dolls run by on a belt. The player steers the claw above it, and coins in the machine make a catch
/// worth more.
class qyGmTimeCatcherWnd : public qyBaseWnd {
public:
    qyGmTimeCatcherWnd() : qyBaseWnd("activity/time_catcher") {}

    void refresh() {
        if (!told().isTable()) return hide();
        // While an answer is held the claw is still on its way, and a reset would cut the catch
        // short. The callback given in takeCatch() refreshes when the answer is applied.
        if (isHoldingAnswer(*this)) return;
        stage_ = Stage::Ready;
        steering_ = 0;
        claw().stopActions();
        // rest_ is kept, so the claw hangs where it was last steered.
        claw().setPosition(rest_);
        openClaw();
        lock(false);
        showTime();
        showDolls();
        showCoins();
        showTokens();
    }
    void onSecond() override { showTime(); }

    /// The claw drops what the server doesn't give.
    void loseCatch() {
        // If the answer is already held, refresh() returns early and the catch goes on.
        if (isShow() && stage_ == Stage::Caught) refresh();
    }

    /// While the claw goes down the machine holds the player; the back key always works.
    void requestClose(CloseReason reason) override {
        // Dropping includes the hold at the bottom, so the button is refused for about 1.2 + 1
        // seconds at most.
        if (reason != CloseReason::Button || stage_ != Stage::Dropping) qyBaseWnd::requestClose(reason);
    }

private:
    /// Rising is with nothing caught, and Leaving with or without.
    enum class Stage { Ready, Dropping, Rising, Caught, Leaving };

    void build() override {
        // The layout gives the first resting place; steering changes it later.
        rest_ = claw().position();
        caught_ = addNew<qyUIAnimation>(part("caught"));
        part("stick").setTouchHandler([this](const engine::Touch& touch) { return steer(touch); });
        onTap("btnGrab", [this] { grab(); });
        onTapUnless(
            part<Button>("btnCoin"),
            [] {
                const std::string reason = gmObstacle(told());
                return reason.empty() ? tellIf(coins() >= TimeCatcher::kMostCoins, MachineIsFull) : reason;
            },
            [this] { insertCoin(); });
        onTapSend(part<Button>("btnExchange"),
                  [] { return request::WS_ActivityGm_LimitTimeCatcherAward(machine().ActId); });
        on(qyGameEvent::Event_GmLimitTimeCatcher_GrabAck, [this] { takeCatch(); });
        on(qyGameEvent::Event_GmLimitTimeCatcher_Ack, [this] { showTokens(); });
        on(qyGameEvent::Event_GmActivity_Ack, [this] {
            // In the other stages a refresh would stop the claw in the middle of its way.
            if (isShow() && stage_ == Stage::Ready) refresh();
        });
        on(qyGameEvent::Event_GmLimitTimeCatcherCoin_Ack, [this] {
            showCoins();
            for (const auto& doll : dolls_) doll->shineWithCoin();
        });
        part("arrows").every(0.5, [this] { blink(); });
    }

    void onHidden() override {
        // Frees the figures of a hidden window; moveBelt() brings them back for the dolls in
        // sight.
        for (const auto& doll : dolls_) doll->setInSight(false);
    }

    void onFrame(double seconds) override {
        // The cap keeps a long frame from making things jump: at most 9 points for the belt and 24
        // for the steered claw.
        const auto time = static_cast<float>(std::min(seconds, 0.1));
        moveClaw(time);
        if (stage_ == Stage::Dropping) catchDoll();
        moveBelt(time);
        hangRope();
    }

    Node& claw() { return part("claw"); }

    // --- what it shows

    void showTime() { setText("lbTime", gmTimeText(machine().GmBaseInfo)); }

    void showDolls() {
        const std::vector<int> heroes = machine().HeroList;
        // The size is read after push_back, so the first doll stands at 300 and the third at 900.
        while (dolls_.size() < std::min(heroes.size(), kMostDolls)) {
            dolls_.push_back(make<qyGmTimeCatcherItem>());
            dolls_.back()->setName(fmt::format("doll.{}", dolls_.size()));
            dolls_.back()->setPosition(kSpacing * static_cast<float>(dolls_.size()), 0);
            part("belt").addChild(dolls_.back());
        }
        // Afterwards there are no more dolls than heroes, which keeps heroes[place] below in
        // range.
        while (dolls_.size() > heroes.size()) {
            dolls_.back()->remove();
            dolls_.pop_back();
        }
        for (std::size_t place = 0; place < dolls_.size(); ++place) {
            // Brings back the doll that the last catch took off the belt.
            dolls_[place]->setVisible(true);
            dolls_[place]->refresh(heroes[place], machine().fragments());
        }
    }

    void showCoins() {
        // grab() tests the coins again and answers with a bubble when there are none.
        part("btnGrab").setGrey(coins() <= 0);
        setText("lbCoins", coins() > 0 ? fmt::format("{}X{}", getStringTable(CoinsInserted), coins())
                                       : getStringTable(InsertCoinFirst));
        // Coins change only the fragment count, so the dolls need no full refresh.
        for (const auto& doll : dolls_) doll->setFragments(machine().fragments());
    }

    void showTokens() {
        for (const TimeCatcher::Token& token : machine().TargetList) {
            const std::string name = fmt::format("token.{}", token.Id);
            // Tokens that the layout has no place for are passed over.
            if (!hasPart(name)) continue;
            setPicture(name + ".icon", tokenPicture(token.Id));
            setText(name + ".lbCount", std::to_string(token.Count));
        }
        part<qyItem>("award").refreshAward(firstAward(machine().AwardList), {.name = false});
    }

    void blink() {
        areOddLit_ = !areOddLit_;
        int number = 0;
        // Counting starts at 1: when the odd ones are lit, the first and third get 255 and the
        // second 90.
        for (const NodePtr& arrow : part("arrows").children())
            arrow->setOpacity((++number % 2 == 1) == areOddLit_ ? 255 : 90);
    }

    void lock(bool locked) {
        part<Button>("btnGrab").setEnabled(!locked);
        part("stick").setGrey(locked);
        part("stick").setRotation(0);
    }

    // --- coins

    void insertCoin() {
        if (!canPayOrOffer({{ECommonAwardType::CatcherCoin, 0, 1}})) return;
        // The animation doesn't wait for the server; the coin count and the shine on the dolls
        // follow with the acknowledgement.
        layout()->play("insert", root());
        ask::WS_ActivityGm_LimitTimeCatcherCoin_Req(machine().ActId, 1);
    }

    // --- the claw

    bool steer(const engine::Touch& touch) {
        using enum engine::TouchPhase;
        if (stage_ != Stage::Ready) return false;
        const Vec2 way = root().toLocal(touch.position) - root().toLocal(touch.start);
        const bool isHeld = touch.phase == Began || touch.phase == Moved;
        // Compares squared lengths, so no root is needed. A drag of (12, 12) gives 288, below 400,
        // and counts as still; (30, 0) gives 900 and steers right. A purely vertical drag has no
        // side and steers nowhere.
        const bool isStill = way.x * way.x + way.y * way.y <= kStillStick * kStillStick || way.x == 0;
        steering_ = !isHeld || isStill ? 0 : way.x > 0 ? 1 : -1;
        part("stick").setRotation(kTilt * static_cast<float>(steering_));
        return true;
    }

    /// It stays where the player has steered it, also for the next catch.
    void moveClaw(float seconds) {
        // Only steer() sets a direction, and only in Ready, while grab() clears it. So this never
        // works against the moves that the claw runs during a catch.
        if (steering_ == 0) return;
        if (steering_ > 0 ? rest_.x < kRightmost : rest_.x > kLeftmost)
            rest_.x += static_cast<float>(steering_) * kClawSpeed * seconds;
        claw().setPosition(rest_);
    }

    void hangRope() {
        constexpr float kToRope = 50;
        Node& rope = part("rope");
        const Vec2 hook = claw().position();
        rope.setPosition(hook.x, rope.position().y);
        // Stretches the rope from its fixed top down to 50 points above the hook. With the top at
        // 700, the hook at 450 and a rope 100 high the scale is (700 - 450 - 50) / 100 = 2.
        rope.setScale(1, (rope.position().y - hook.y - kToRope) / rope.contentSize().height);
    }

    void openClaw() {
        part("spClaw").setScale(1.15F, 1);
        setShown("caught", false);
        caught_->free();
    }
    void closeClaw() { part("spClaw").setScale(0.8F, 1); }

    void grab() {
        if (stage_ != Stage::Ready) return;
        if (const std::string reason = gmObstacle(told()); !reason.empty())
            return g_Bubble.bubbleInfo(reason);
        if (coins() <= 0) return g_Bubble.bubbleInfo(InsertCoinFirst);
        stage_ = Stage::Dropping;
        steering_ = 0;
        lock(true);
        claw().stopActions();
        // This is the whole way of a drop that meets no doll. The stage stays Dropping during the
        // hold, so a doll that runs into the closed claw is still caught; from Rising on,
        // onFrame() no longer tests.
        claw().run(sequence(engine::moveTo(kDown, rest_ - Vec2{0, kDepth}),
                            engine::call([this] { closeClaw(); }), engine::wait(kHold),
                            engine::call([this] { stage_ = Stage::Rising; }), engine::moveTo(kDown, rest_),
                            engine::call([this] { carryAway(); })));
    }

    // --- the belt

    void moveBelt(float seconds) {
        // A doll past the start returns at the end. With 7 dolls that is 1800, so the loop is 2100
        // points long, exactly 7 * 300, and the spacing holds. Fewer dolls use the same length and
        // leave a gap, and the end lies beyond kInSightTo, so they don't pop up in view.
        const float end = kSpacing * static_cast<float>(std::max(dolls_.size(), kFullBelt) - 1);
        for (const auto& doll : dolls_) {
            const float x = doll->position().x;
            doll->setPosition(x < kBeltStart ? end : x - kBeltSpeed * seconds, 0);
            doll->setInSight(doll->isVisible() && x > kInSightFrom && x < kInSightTo);
        }
    }

    // --- a catch: the claw comes up while the server answers, and goes away when both are done

    void catchDoll() {
        const Vec2 place = claw().position();
        const auto doll =
            std::ranges::find_if(dolls_, [&](const auto& each) { return each->isCaughtAt(place); });
        if (doll == dolls_.end()) return;
        // Leaving Dropping ends the test in onFrame(), so one drop catches one doll and sends one
        // request.
        stage_ = Stage::Caught;
        isUp_ = false;
        (*doll)->setVisible(false);
        closeClaw();
        showCaught((*doll)->heroTemplateId());
        // Cancels the rest of the empty drop, whose later steps would set Rising and carry the
        // claw away without waiting for the answer.
        claw().stopActions();
        claw().run(sequence(engine::wait(kHold), engine::moveTo(kUpWithDoll, rest_), engine::call([this] {
                                isUp_ = true;
                                carryAwayWhenAnswered();
                            })));
        ask::WS_ActivityGm_LimitTimeCatcherGrab_Req(machine().ActId, (*doll)->heroTemplateId());
    }

    void showCaught(int heroTemplateId) {
        constexpr float kScale = 0.8F, kAcross = 10, kHead = 40;
        const qyHeroRecord* hero = g_HeroTable.getRecord(heroTemplateId);
        const qyAvatarRecord* look = hero ? g_AvatarTable.getRecord(hero->avatarId) : nullptr;
        // Without a look the claw rises with no figure, but the catch itself goes on.
        if (!look) return;
        if (caught_->refreshHeroTemplateId(heroTemplateId))
            caught_->setAnimation(ANIMATION_SEQUENCE_PICKUP, true);
        caught_->setScale(kScale);
        // Taller figures are placed lower, so that the head stays at the claw: an offset of 200
        // gives 40 - 160 = -120.
        caught_->setPosition(kAcross, kHead - kScale * static_cast<float>(look->hudOffsetY()));
        setShown("caught", true);
    }

    /// Whatever ends the wait, closing too, the player gets the catch once.
    void takeCatch() {
        if (!isShow()) return;
        // An answer that comes when no catch is waiting only updates the numbers.
        if (stage_ != Stage::Caught) return showCoins(), showTokens();
        applyHeldAnswerAfter(kWholeCatch, *this, [this] {
            if (isShow()) refresh();
        });
        carryAwayWhenAnswered();
    }

    void carryAwayWhenAnswered() {
        // Called both when the claw is up and when the answer comes; whichever is later gets
        // through.
        if (isUp_ && isHoldingAnswer(*this)) carryAway();
    }

    void carryAway() {
        stage_ = Stage::Leaving;
        // Takes the farther side: from 900 the claw leaves to the left, from 400 to the right.
        const float out = rest_.x > kMiddle ? kOutOnTheLeft : kOutOnTheRight;
        claw().stopActions();
        // The claw opens only when it is out, which also frees the figure, and so it returns
        // empty.
        claw().run(sequence(engine::moveTo(kCarry, {out, rest_.y}), engine::call([this] { openClaw(); }),
                            engine::moveTo(kBack, rest_), engine::wait(kPause),
                            engine::call([this] { handOver(); })));
    }

    void handOver() {
        // Nothing is held after a drop without a doll, so there is nothing to hand over.
        if (!isHoldingAnswer(*this)) return refresh();
        const Value tokens = heldAnswer()["DropList"];
        if (tokens.empty()) return applyHeldAnswer(*this);
        showGmTimeCatcherAwardWnd(tokens);
        // The held answer is applied after the tokens have had their two seconds; that runs the
        // refresh for the next catch.
        claw().run(sequence(engine::wait(kTokensShow), engine::call([this] { applyHeldAnswer(*this); })));
    }

    std::vector<std::shared_ptr<qyGmTimeCatcherItem>> dolls_;
    qyUIAnimation* caught_ = nullptr;
    Stage stage_ = Stage::Ready;
    /// Where the claw hangs between two catches.
    Vec2 rest_;
    /// -1 to the left, 1 to the right.
    int steering_ = 0;
    bool isUp_ = false;
    bool areOddLit_ = false;
};

// Ties an obstacle to the exchange request: the player needs at least one set.
const AskFirst terms = {{MSG_ID::WS_ActivityGm_LimitTimeCatcherAward_Req, {.obstacle = [](const Value&) {
                             return tellIf(machine().sets() < 1, texts::TooFewItems);
                         }}}};

const RegisterWnd<qyGmTimeCatcherWnd> registered(showGmTimeCatcherWnd, loseTimeCatch);

}  // namespace
