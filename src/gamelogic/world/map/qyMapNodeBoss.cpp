/*
 * Shows the place of the world boss with a countdown. refresh settles whether the place is
 * unlocked and whether the boss comes today, and onSecond only moves the time on.
 */
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/map/qyMapNodeBase.h"
#include "tables/world/WorldSettings.h"

namespace {

/// Where the world boss is fought, with the time until that begins or ends.
class qyMapNodeBoss : public qyMapNodeBase {
public:
    explicit qyMapNodeBoss(const qyWorldNodeRecord& place)
        : qyMapNodeBase(place, {"special", {80, 70}, false}) {
        // The base was told that this place cannot hide, so the manager's sweep passes it by and
        // the lock in refresh alone decides.
        resBg.setPicture("image/world/world_boss.png");
        layer.redDot("notice", [] { return g_Self->kWorldHandler->hasNotiFyWorldBossNode(); });
        refresh();
    }

    void refresh(int = 0) override {
        layer.root().setVisible(!qyFunHelper::isLockNoTip(EFuncType::WorldBoss));
        // The day is remembered here and not asked each second, so a change of day shows only
        // after another refresh.
        isOpen_ = qyWorldHandler::isWorldBossDay();
        refreshTime();
    }

    void onClick() override { showWorldBoss(); }

    void onSecond() override {
        if (layer.root().isVisible() && isOpen_) refreshTime();
    }

private:
    void refreshTime() {
        const double now = serverTimeOfDay(), start = m_kWorldBossCfg.startTime.seconds(),
                     end = m_kWorldBossCfg.endTime.seconds();
        std::optional<double> left;
        // With a showing from 11:50, a start at 12:00 and an end at 12:30, 11:55 gives 300 seconds
        // until the start and 12:10 gives 1200 until the end. From 12:30 on, left stays empty and
        // the label goes.
        if (isOpen_ && m_kWorldBossCfg.showStartTime.seconds() <= now && now < end)
            left = (now < start ? start : end) - now;
        showTimeLeft(left);
    }

    bool isOpen_ = false;
};

}  // namespace

std::shared_ptr<qyMapNodeBase> createMapNodeBoss(const qyWorldNodeRecord& record) {
    return make<qyMapNodeBoss>(record);
}
