#include "base/event/qyGameEvent.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/result/returnToOwnScreen.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/tech/Openers.h"

namespace {

/// Where the player can grow stronger.
struct Advice {
    const char* button;
    void (*follow)();
};
constexpr Advice kAdvice[] = {
    {"btnTech", [] { showTechWnd(); }},        {"btnFormation", [] { showFormationWnd(); }},
    {"btnPartner", [] { showHeroListWnd(); }}, {"btnSkill", [] { showHeroListWnd(); }},
    {"btnEquip", [] { showBagWnd(); }},
};

/// From these the player came to the battle; who follows an advice doesn't come back to them.
constexpr const char* kPlacesOfBattles[] = {"qyWarForceWnd", "qyWarPathWnd",   "qyHeroTrialWnd",
                                            "qyPataWnd",     "qyYuanZhengWnd", "qyWorld"};

/// After a lost battle: advice, and another try.
class qyBalanceLoseWnd : public ResultWnd {
public:
    qyBalanceLoseWnd() : ResultWnd("result/balance_lose") {}

    void refreshResultData() {
        showGains(*g_CombatSystem->combatData);
        // The line-up helps whoever can't study yet.
        const bool canStudy = !qyFunHelper::isBuildingLockNoTip(EBuildingType::Tech);
        for (const Advice& advice : kAdvice) setShown(advice.button, true);
        setShown(canStudy ? "btnFormation" : "btnTech", false);
        offer("btnRetry", g_CombatSystem->combatType == COMBAT_TYPE_LEVEL);
        layout()->play("appear", root());

        ResultReveal reveal(part("buttons"));
        reveal.add(part("gains"));
        for (const Advice& advice : kAdvice) reveal.add(part(advice.button));
        for (const char* button : {"btnStat", "btnReturn"}) setShown(button, true);
        for (const char* button : {"btnStat", "btnRetry", "btnReturn"}) reveal.add(part(button));
    }

    void onReturn() override {
        leave();
        if (returnToOwnScreen()) return;
        returnThroughFormation();
        g_GameEventMgr->sendEvent(qyGameEvent::Event_BalanceOver_Lose);
    }

private:
    void build() override {
        ResultWnd::build();
        onTap("btnRetry", [this] { onRetry(); });
        for (const Advice& advice : kAdvice) onTap(advice.button, [this, &advice] { follow(advice); });
    }

    void showGains(const qyCombatData& data) {
        const bool isArena = data.awardRank > 0;
        setShown("award", isArena);
        setText("lbAward", fmt::format("+{:.0f}", data.awardRank));
        showAwards(part("awards"), isArena ? std::vector<Award>() : readAwards(data.awardList));
        setShown("lbOutcome", !data.outcome.empty());
        setText("lbOutcome", data.outcome);
        setShown("gains", true);
        arrange(part("gains"));
    }

    void onRetry() {
        leave();
        returnThroughFormation();
        const qyCombatData& lost = *g_CombatSystem->combatData;
        showLevelDialog(lost.getLevelType(), lost.getForceId(), lost.getLevelId());
    }

    void follow(const Advice& advice) {
        leave();
        for (const char* place : kPlacesOfBattles) g_MainScene->hideWnd(place);
        advice.follow();
    }
};

const RegisterWnd<qyBalanceLoseWnd> registered(showBalanceLose);

}  // namespace
