#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/common/SweepAwardWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/trial/Openers.h"
#include "protocol/records/TrialInfo.h"

namespace {

enum Text { NoFightsLeft = 10218, SweepAwards = 10846 };

/// What sweeping a trial brought. From here the player sweeps on, or goes back to the trials.
class qyHeroTrialSweepWnd : public SweepAwardWnd {
public:
    qyHeroTrialSweepWnd() : SweepAwardWnd("campaign/level_sweep", kOneSweep) {}

    void refresh(const Value& told) {
        const auto swept = readAs<TrialSweep>(told);
        trialType_ = swept.TrialType;
        level_ = swept.Level;
        offerButtons(false);
        reveal({{getStringTable(SweepAwards), swept.AwardList}});
    }

private:
    void build() override {
        for (const char* ofLevels : {"btnContinueTen", "priceOne", "priceTen", "btnReset", "auto", "roleExp"})
            setShown(ofLevels, false);
        onTap("btnContinue", [this] { onContinueSweep(); });
    }

    void offerButtons(bool offered) {
        for (const char* button : {"btnContinue", "btnClose"}) setShown(button, offered);
    }

    void afterReveal() override { offerButtons(true); }

    void onContinueSweep() const {
        if (g_Self->kHeroTrialHandler->getLeftTrialNumByType(trialType_).left <= 0)
            return g_Bubble.bubbleInfo(NoFightsLeft);
        g_WsMsgHandler->WS_Trial_SaoDang_Req(trialType_, level_);
    }

    int trialType_ = 0;
    int level_ = 0;
};

const RegisterWnd<qyHeroTrialSweepWnd> registered(showHeroTrialSweepWnd);

}  // namespace
