/*
 * Picks a newly opened feature, tells the player of it and leads there. There are two ways in:
 * refresh chooses the feature with the help of the queue, while refreshFunRecord takes its number
 * directly. Both end in announce, which fills and opens the window and may start a tutorial step.
 * The link it stores is what the button follows later.
 */
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/city/NewFunctionQueue.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "tables/city/qyFunctionUnlockTable.h"

namespace {

/// The features that the tutorial shows at their opening.
const std::map<EFuncType, GuideStepId> kGuides = {
    {EFuncType::DailyTask, GUIDE_STEP_DAILYTASK}, {EFuncType::Trial, GUIDE_STEP_HEROTRAIL},
    {EFuncType::Tech, GUIDE_STEP_TECH},           {EFuncType::HeroRefresh, GUIDE_STEP_HEROXIULIAN},
    {EFuncType::World, GUIDE_STEP_WORLD},         {EFuncType::Arena, GUIDE_STEP_ARENA},
    {EFuncType::Pata, GUIDE_STEP_PATA},           {EFuncType::Bgz, GUIDE_STEP_TUANSHU},
};

std::optional<qyFunHelper::FoughtLevel> foughtLevel() {
    const auto& battle = g_CombatSystem->combatData;
    // Without battle data there is no fought level, and the lookups get an empty value.
    if (!battle) return {};
    return qyFunHelper::FoughtLevel{battle->getLevelType(), battle->getLevelId()};
}

/// Tells of a feature that has just opened, and leads there.
class qyShowNewFuncWnd : public qyBaseWnd {
public:
    qyShowNewFuncWnd() : qyBaseWnd("city/new_function") {}

    // Both answer whether there is anything to see.
    /// One thing at once; all others wait for the city.
    bool refresh(bool isNewLevel) {
        auto& queue = g_Self->part<NewFunctionQueue>();
        queue.noticeNewLevels();
        const auto* function = qyFunHelper::getCurNewFunction(isNewLevel, foughtLevel());
        // Asked again with false, whatever the caller passed, so that a feature opened by the
        // battle is queued even if another one, or none, is told now.
        if (const auto* byVictory = qyFunHelper::getCurNewFunction(false, foughtLevel()))
            queue.pushHomeFunShow(*byVictory);
        // The null test must come first, as the other two read the record.
        const bool isForNow = function && function->showTime == 0 && !queue.wasTold(*function);
        // What was pushed above stays in the queue when this returns.
        if (!isForNow || g_Guide.isGuiding()) return false;
        // It is told right now, so it must not wait in the queue as well.
        queue.popHomeFunShow(*function);
        return announce(*function);
    }

    bool refreshFunRecord(int functionId) {
        const auto* function = g_FunctionUnlockTable.getRecord(static_cast<EFuncType>(functionId));
        // A number without a record answers false and opens nothing.
        return function && announce(*function);
    }

private:
    void build() override {
        onTap("btnGo", [this] { go(); });
    }

    bool announce(const qyFunctionUnlockRecord& function) {
        link_ = function.linkUrl;
        setPicture("spIcon", function.linkIcon);
        setText("lbName", function.name.text);
        setText("lbDesc", function.functionDesc.text);
        setShown("btnGo", !link_.empty());
        showNewFuncWnd();
        layout()->play("appear", root());
        const auto guide = kGuides.find(function.id);
        // refresh has already ruled out a running tutorial, but refreshFunRecord has not, so the
        // test is needed here too.
        if (guide != kGuides.end() && !g_Guide.isGuiding()) g_Guide.execGuide(guide->second);
        return true;
    }

    void go() {
        hide();
        // The announcement may lie over a victory screen, which is left before the link is
        // followed.
        if (showBalanceWin.isShown()) balanceWinReturn();
        qyLinkHelper::execLink(link_);
    }

    std::string link_;
};

const RegisterWnd<qyShowNewFuncWnd> registered(showNewFuncWnd, announceNewFunction, announceFunction);

}  // namespace
