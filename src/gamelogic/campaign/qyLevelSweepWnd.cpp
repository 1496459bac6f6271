#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/campaign/CampaignLevel.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/SweepAwardWnd.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/records/LevelSweep.h"
#include "tables/vip/VipLevels.h"

namespace {

constexpr int kBatch = 10;
/// The VIP level from which the player sees the automatic sweep.
constexpr int kVipSeesAuto = 5;

enum Text {
    AutoNeedsVip = 10284,
    SweepNumber = 10847,
    StartAuto = 11197,
    StopAuto = 11198,
    ExtraAwards = 18105
};

/// What sweeping a level brought, one sweep after another. From here the player sweeps on, by hand or, when
/// after a certain thing, until there is enough of it.
class qyLevelSweepWnd : public SweepAwardWnd {
public:
    qyLevelSweepWnd() : SweepAwardWnd("campaign/level_sweep", kManySweeps) {}

    void refresh(const Value& swept, Value sweepTarget) {
        swept_ = readAs<LevelSweep>(swept);
        level_ = {swept_.LevelType, swept_.ForceId, swept_.LevelId};
        sweepTarget_ = std::move(sweepTarget);
        if (needNum_ <= 0) needNum_ = target().awardCount;
        setShown("roleExp", swept_.RoleExp > 0);
        setText("lbRoleExp", fmt::format("+{}", swept_.RoleExp));
        showTarget();
        reveal(sweepsAndExtras());
        updateSweep();
    }

private:
    void build() override {
        onTap("btnContinue", [this] { goOn(1); });
        onTap("btnContinueTen", [this] { goOn(kBatch); });
        onTapSend(part<Button>("btnReset"), [this] { return level_.reset(); });
        onTapUnless(
            part<Button>("btnAuto"),
            [] { return tellIf(g_Self->getVipLevel() < kAutoSweepVip, AutoNeedsVip); },
            [this] { onAutoSweep(); });
        onTap("btnChange", [this] { onChange(); });
        // A new day brings fights too.
        onWhileShown({qyGameEvent::Event_ResetEliteLevel_Ack, qyGameEvent::Event_Update_ForceDetail},
                     [this] { updateSweep(); });
    }

    void onHidden() override {
        SweepAwardWnd::onHidden();
        needNum_ = 0;
        autoSweep_ = false;
        g_MainScene->checkShowLevelUpWnd();
        haveNewBoss();
    }

    // --- the awards: a row for each sweep, and one for what the batch gave on top -------------------------

    int sweeps() const { return static_cast<int>(swept_.LevelAwardList.size()); }

    std::vector<Sweep> sweepsAndExtras() const {
        std::vector<Sweep> rows;
        for (const std::vector<Award>& awards : swept_.LevelAwardList) {
            const int number = static_cast<int>(rows.size()) + 1;
            rows.push_back({formatText(sweeps() == 1 ? texts::SweepAwards : SweepNumber, number), awards});
        }
        if (!swept_.ExtraAwardList.empty())
            rows.push_back({getStringTable(ExtraAwards), swept_.ExtraAwardList});
        return rows;
    }

    void afterReveal() override {
        updateSweep();
        g_MainScene->checkShowLevelUpWnd();
        sweepOn();
    }

    /// While a sweep is under way no tap counts, so there is time to stop before the next. It also waits for
    /// as long as something lies over the window, which its result would cover.
    void sweepOn() {
        constexpr double kTimeToStop = 0.6;
        if (!autoSweep_) return;
        if (held() >= needNum_) return setAutoSweep(false);
        list().run(sequence(engine::wait(kTimeToStop), engine::call([this] {
                                if (!autoSweep_) return;
                                if (isCovered() || held() >= needNum_) return sweepOn();
                                // What is missing for it is offered, and the player decides whether to stop.
                                level_.sweep(1, sweepTarget_);
                            })));
    }

    bool isCovered() const {
        const auto above = std::ranges::find(visibleWindows(), this);
        return std::any_of(above, visibleWindows().end(),
                           [this](const qyBaseWnd* wnd) { return wnd != this && wnd->isTouchBarrier(); });
    }

    void updateSweep() {
        const bool isIdle = isRevealed() && !autoSweep_;
        offer("btnContinue", "priceOne", 1,
              isIdle && !level_.isUsedUp() && (sweeps() <= 1 || level_.isLimited()));
        offer("btnContinueTen", "priceTen", kBatch, isIdle && sweeps() >= kBatch && !level_.isLimited());
        setShown("btnReset", isIdle && level_.isUsedUp());
        setShown("btnAuto", isRevealed() || autoSweep_);
        setShown("btnClose", isRevealed());
        part<Button>("btnAuto").setTitle(getStringTable(autoSweep_ ? StopAuto : StartAuto));
        arrange(root());
    }

    void offer(const char* button, const char* price, int count, bool isOffered) {
        setShown(button, isOffered);
        setShown(price, isOffered);
        part<CostSlot>(price).show({ECommonAwardType::Tili, 0, level_.getNeedTili() * count});
    }

    /// A boss that a sweep has found comes first.
    void goOn(int count) {
        if (haveNewBoss()) return hide();
        level_.sweep(count, sweepTarget_);
    }

    // --- sweeping for one thing -------------------------------------------------------------------------

    Award target() const { return readAward(sweepTarget_["item"]); }
    double held() const { return g_Self->kWealthHandler->getOwnedCount(target()); }

    void showTarget() {
        const bool hasTarget = sweepTarget_.has("item") && !level_.isLimited();
        setShown("auto", hasTarget && g_Self->getVipLevel() >= kVipSeesAuto);
        if (!hasTarget) return;
        part<qyItem>("target").refreshAward(target(), {.name = false, .count = false, .tip = false});
        setText("lbCounter", fmt::format("{}/{}", held(), needNum_));
    }

    void onAutoSweep() { setAutoSweep(!autoSweep_ && level_.sweep(1, sweepTarget_)); }

    void setAutoSweep(bool automatic) {
        autoSweep_ = automatic;
        updateSweep();
        if (!automatic) passOverSecondTap();  // one that is meant to stop it would find 继续扫荡
    }

    void onChange() {
        showCountSelcetWnd(needNum_, [this](const Value& count) {
            needNum_ = count.integer();
            showTarget();
        });
    }

    CampaignLevel level_;
    LevelSweep swept_;
    Value sweepTarget_;
    int needNum_ = 0;
    bool autoSweep_ = false;
};

const RegisterWnd<qyLevelSweepWnd> registered(showLevelSweep);

}  // namespace
