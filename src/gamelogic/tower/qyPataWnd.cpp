/*
 * Draws the layer on which the player stands and leads on to the fight, the next layer or the
 * sweep. tower_ is a copy of the handler's info, taken by refresh and climb, and the layer is
 * drawn from that copy, so the handler must have the new data before an event is told. A step up
 * runs from onNext through the request and its answer to climb, and the new layer is drawn when
 * the walk has ended. While a sweep runs, its own windows are opened instead.
 */
#include "gamelogic/tower/qyPataWnd.h"

#include "base/event/qyGameEvent.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "battle/ECombatType.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/result/Events.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamecore/player/tower/Events.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/qyEmbattleWnd.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/tower/Openers.h"
#include "protocol/tower/Messages.h"
#include "tables/rank/RankEnums.h"
#include "tables/task/qyTargetTaskTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"

namespace {

enum Text { Won = 10278, Lost = 10279, ThisLayer = 10834, LayerAhead = 10835, Layer = 11342 };

constexpr int kPreviewed = 5;

struct LayerLook {
    const char* picture;
    int caption;
};
constexpr LayerLook kFight{"image/pata/pata_layerFight.png", 11366};
constexpr LayerLook kBuff{"image/pata/pata_layerBuff.png", 11367};
constexpr LayerLook kAward{"image/pata/pata_layerBox.png", 11368};

const LayerLook& lookOf(int layer) {
    const EPataLayerType type = qyPataHandler::getLayerType(layer);
    // Any type other than Buff and Award looks like a fight, which matches the default case in
    // drawLayer.
    return type == EPataLayerType::Buff ? kBuff : type == EPataLayerType::Award ? kAward : kFight;
}

/// The award for clearing a layer for the first time; null once it is taken.
const qyTargetTaskRecord* firstClearOf(int layer) {
    const auto tasks = g_TargetTaskTable.having([layer](const qyTargetTaskRecord& task) {
        return task.type == ETargetTaskType::Pata && task.param2 == layer && !isTargetTaskTaken(task);
    });
    // The result is also null for a layer that has no such task.
    return tasks.empty() ? nullptr : tasks.front();
}

const RegisterWnd<qyPataWnd> registered(showPataWnd);

}  // namespace

qyPataWnd::qyPataWnd()
    : qyBaseWnd("tower/tower"),
      scene_(*this),
      heldBuffs_(*this),
      fight_(*this, scene_),
      buff_(*this),
      award_(*this) {}

void qyPataWnd::build() {
    using namespace qyGameEvent;
    on(Event_PataRefreshAck, [this] { refresh(); });
    on(Event_Pata_FightResult_Ack, [this] { refresh(); });
    // The answer to a step up tells this event and not Event_PataRefreshAck. A refresh would put
    // the player on the new layer at once, without the walk.
    on(Event_Pata_NextLayerAck, [this] { climb(); });
    on(Event_TargetTask_Award, [this] { showFirstClear(); });
    on({Event_NewDay, Event_Reconnected}, [this] { beginDay(); });
    on(Event_BalanceOver_Win, [this] { toastOutcome(Won); });
    on(Event_BalanceOver_Lose, [this] { toastOutcome(Lost); });

    onTapUnless(part<Button>("btnNext"), inTheWayOf([] { return request::WS_Pata_NextLayer(); }),
                [this] { onNext(); });
    onTap("btnSweep", [this] { onSweep(); });
    onTap("btnScore", [] { showPataScoreAwardWnd(); });
    onTap("btnFirstAward", [] { showPataFirstAwardWnd(); });
    onTap("btnRank", [this] {
        if (qyFunHelper::isBuildingLockAndTip(EBuildingType::Rank)) return;
        giveWayTo(showRankListWnd(ERankTab::Pata));
    });
    redDot("btnScore", [] { return g_Self->kPataHandler->getJiFenNotify(); });
    redDot("btnFirstAward", [] { return hasTargetTaskRed(ETargetTaskType::Pata); });
}

void qyPataWnd::refresh() {
    setShown("btnClose", true);
    // A refresh may come in the middle of a climb. Entering the layer stops the walk, and the step
    // at its end that clears the flag is lost, so without this line onNext would send nothing
    // more.
    isClimbing_ = false;
    hideLayer();
    // The old layer is hidden before this check, so without info the window shows no layer instead
    // of an outdated one.
    if (!g_Self->kPataHandler->hasInfo()) return;
    tower_ = g_Self->kPataHandler->info();
    scene_.enter(tower_.BaseInfo.Layer);
    heldBuffs_.refresh(tower_.BaseInfo.BuffList);
    drawLayer();
    showPreview();
    showFirstClear();
}

/// The climb begins at the foot again, and nothing is left of a sweep whose windows may still stand.
void qyPataWnd::beginDay() {
    // This must be read before refresh, which replaces tower_. The sweep's windows are closed only
    // if the old mode was a sweep and the new one is Normal; a sweep that still runs keeps them.
    const bool wasSweeping = tower_.BaseInfo.Mode != EPataStateType::Normal;
    refresh();
    if (!wasSweeping || tower_.BaseInfo.Mode != EPataStateType::Normal) return;
    showPataSaoDangBuyWnd.hide();
    showPataSaoDangAwardWnd.hide();
}

// --- the layer ---------------------------------------------------------------------------------------------

void qyPataWnd::hideLayer() {
    for (const char* part : {"nodeFight", "nodeBuff", "nodeAward", "opponent", "opponentInfo", "btnNext",
                             "heldBuffs", "stopSign"}) {
        setShown(part, false);
        // What was still to appear belongs to the layer before.
        this->part(part).stopActions();
    }
}

void qyPataWnd::drawLayer() {
    const int layer = tower_.BaseInfo.Layer;
    setText("lbLayer", formatText(Layer, layer));
    setDigits("dgDayScore", tower_.BaseInfo.DayScore);
    if (tower_.BaseInfo.Mode != EPataStateType::Normal) {
        fight_.offerOnlySweep();
        // Leaving here keeps the layer's own buffs, box or fight undrawn, and the stop sign as
        // well, as long as the mode is not Normal.
        return followSweep();
    }

    switch (qyPataHandler::getLayerType(layer)) {
        case EPataLayerType::Buff:
            buff_.refresh(tower_);
            // Nothing lies above the last layer: in a tower of 100 the button shows on a buff
            // layer 99 but not on 100, where the stop sign appears below.
            setShown("btnNext", layer < g_PataLayerBaseTable.number());
            break;
        case EPataLayerType::Award:
            award_.refresh(tower_);
            break;
        default:
            fight_.refresh(tower_);
    }
    if (layer >= g_PataLayerBaseTable.number()) scene_.showStopSign();
}

/// The windows of a sweep show whatever step it has reached.
void qyPataWnd::followSweep() const {
    // Answers and events also arrive while the tower is not shown, and must not open a sweep's
    // windows then.
    if (!isShow()) return;
    const PataInfo::Sweep& sweep = tower_.SaoDangInfo.SaoDangInfo;
    // Only the GetAward step goes to the award window, with just its list. Buffs and cards share
    // the other window, which gets the whole sweep and picks its panel by Index.
    if (sweep.Index == EPataSaoDangStateType::GetAward)
        showPataSaoDangAwardWnd(toValue(sweep.AwardList));
    else
        showPataSaoDangBuyWnd(toValue(sweep));
}

void qyPataWnd::showPreview() {
    for (int place = 0; place < kPreviewed; ++place) {
        // Place 0 is the present layer. On layer 98 of 100 the entries show 98, 99 and 100, and
        // the last two get the picture of the top with no number or caption.
        const int layer = tower_.BaseInfo.Layer + place;
        const bool exists = layer <= g_PataLayerBaseTable.number();
        Parts entry(part(fmt::format("ahead.{}", place + 1)));
        entry.setShown("lbAhead", exists);
        entry.setText("lbAhead", formatText(place == 0 ? ThisLayer : LayerAhead, layer));
        entry.part("lbAhead").setColor(styleColor(place == 0 ? "green" : "dim"));
        entry.setPicture("spAhead", exists ? lookOf(layer).picture : "image/pata/pata_layerTop.png");
        entry.setText("lbKind", exists ? getStringTable(lookOf(layer).caption) : "");
    }
}

// Also runs when an award has been claimed: the task then counts as taken, none is found and the
// panel goes away.
void qyPataWnd::showFirstClear() {
    const qyTargetTaskRecord* task = firstClearOf(tower_.BaseInfo.Layer);
    setShown("firstClear", task != nullptr);
    if (task) showAwards(part("firstAwards"), task->award);
}

// --- what the player does ----------------------------------------------------------------------------------

void qyPataWnd::onFight() { fight_.onFight(); }

void qyPataWnd::onNext() {
    // During the walk tower_ already holds the new layer, so another request would leave a layer
    // before it had been drawn.
    if (!isClimbing_) ask::WS_Pata_NextLayer_Req();
}

void qyPataWnd::climb() {
    // The new info is taken first, because climbTo needs the layer to which the player goes. The
    // old layer's parts are then hidden, and the new ones wait for the callback, so the walk shows
    // neither.
    tower_ = g_Self->kPataHandler->info();
    isClimbing_ = true;
    hideLayer();
    scene_.climbTo(tower_.BaseInfo.Layer, [this] {
        isClimbing_ = false;
        drawLayer();
        showPreview();
        showFirstClear();
    });
}

void qyPataWnd::onSweep() {
    // A sweep whose window was closed goes on where it stands.
    if (tower_.BaseInfo.Mode == EPataStateType::Normal) return ask::WS_Pata_StartSaoDang_Req();
    // Nothing is sent for a sweep that already runs; the window for its step is opened from
    // tower_.
    followSweep();
}

void qyPataWnd::toastOutcome(int text) const {
    const auto* embattle = g_MainScene->wnd<qyEmbattleWnd>();
    // The outcome events reach this handler without telling which battle has ended. Both the
    // line-up's mode and the combat type must therefore be the tower's, and without a formation
    // window there is no toast.
    if (embattle && embattle->challenge().battleMode == EMBATTLE_TYPE_PATA &&
        g_CombatSystem->combatType == COMBAT_TYPE_PATA)
        g_Bubble.bubbleInfo(text);
}

void openPata() {
    if (!qyFunHelper::isLockAndTip(EFuncType::Pata)) showPataWnd();
}
