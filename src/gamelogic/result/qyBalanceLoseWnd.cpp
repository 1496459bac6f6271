#include "base/event/qyGameEvent.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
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
    std::optional<EBuildingType> needs{};
};
constexpr Advice kAdvice[] = {
    {"btnTech", [] { showTechWnd(); }, EBuildingType::Tech},
    {"btnPartner", [] { showHeroListWnd(); }},
    {"btnSkill", [] { showHeroListWnd(); }},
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
        // Levels that follow each other by themselves end with the first defeat.
        g_Self->kHeroHandler->bAutoNext = false;
        const double award = g_CombatSystem->combatData->awardRank;
        setShown("award", award > 0);
        setText("lbAward", fmt::format("+{:.0f}", award));
        offer("btnRetry", g_CombatSystem->combatType == COMBAT_TYPE_LEVEL);
        layout()->play("appear", root());

        ResultReveal reveal(part("buttons"));
        const auto always = [&](const char* name) {
            setShown(name, true);
            reveal.add(part(name));
        };
        reveal.add(part("award"));
        for (const Advice& advice : kAdvice) always(advice.button);
        always("btnStat");
        reveal.add(part("btnRetry"));
        always("btnReturn");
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

    void onRetry() {
        leave();
        returnThroughFormation();
        const qyCombatData& lost = *g_CombatSystem->combatData;
        showLevelDialog(lost.getLevelType(), lost.getForceId(), lost.getLevelId());
    }

    void follow(const Advice& advice) {
        if (advice.needs && qyFunHelper::isBuildingLockAndTip(*advice.needs)) return;
        leave();
        for (const char* place : kPlacesOfBattles) g_MainScene->hideWnd(place);
        advice.follow();
    }
};

const RegisterWnd<qyBalanceLoseWnd> registered(showBalanceLose);

}  // namespace
