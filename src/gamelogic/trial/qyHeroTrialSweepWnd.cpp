/*
 * Shows what a swept trial brought and lets the player sweep the same one again. refresh()
 * remembers the trial and its degree, hides the buttons and starts the reveal; afterReveal()
 * brings the buttons back. The terms at the end tie the sweep request to a check that fights are
 * left.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/common/SweepAwardWnd.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/trial/Openers.h"
#include "protocol/records/TrialInfo.h"
#include "protocol/trial/Messages.h"

namespace {

/// What sweeping a trial brought. From here the player sweeps on, or goes back to the trials.
class qyHeroTrialSweepWnd : public SweepAwardWnd {
public:
    qyHeroTrialSweepWnd() : SweepAwardWnd("campaign/level_sweep", kOneSweep) {}

    void refresh(const Value& told) {
        const auto swept = readAs<TrialSweep>(told);
        trialType_ = swept.TrialType;
        level_ = swept.Level;
        offerButtons(false);
        reveal({{getStringTable(texts::SweepAwards), swept.AwardList}});
    }

private:
    void build() override {
        // The layout is that of the campaign's level sweep, so the parts a trial has no use for
        // are hidden here.
        for (const char* ofLevels : {"btnContinueTen", "priceOne", "priceTen", "btnReset", "auto", "roleExp"})
            setShown(ofLevels, false);
        // The request is put together at the tap, so it names the trial of the latest refresh().
        onTapSend(part<Button>("btnContinue"),
                  [this] { return request::WS_Trial_SaoDang(trialType_, level_); });
    }

    void offerButtons(bool offered) {
        for (const char* button : {"btnContinue", "btnClose"}) setShown(button, offered);
    }

    void afterReveal() override { offerButtons(true); }

    int trialType_ = 0;
    int level_ = 0;
};

const RegisterWnd<qyHeroTrialSweepWnd> registered(showHeroTrialSweepWnd);

std::string whyNoFight(const Value& request) {
    // The trial is read from the request itself, so the check does not depend on which window sent
    // it.
    const int trial = request["TrialType"].integer();
    return tellIf(g_Self->kHeroTrialHandler->getLeftTrialNumByType(trial).left <= 0, texts::NoTrialsLeft);
}
const AskFirst terms = {{MSG_ID::WS_Trial_SaoDang_Req, {.obstacle = whyNoFight}}};

}  // namespace
