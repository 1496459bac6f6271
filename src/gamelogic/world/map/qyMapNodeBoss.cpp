#include "base/text/TimeText.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/map/qyMapNodeBase.h"
#include "tables/world/WorldSettings.h"

namespace {

std::string hour(const char* name) { return m_kWorldBossCfg[name]["time"].text(); }

/// Where the world boss is fought, with the time until that begins or ends.
class qyMapNodeBoss : public qyMapNodeBase {
public:
    explicit qyMapNodeBoss(const qyWorldNodeRecord& place)
        : qyMapNodeBase(place, {"special", {80, 70}, false}) {
        resBg.setPicture("image/world/world_boss.png");
        layer.redDot("notice", [] { return g_Self->kWorldHandler->hasNotiFyWorldBossNode(); });
        refresh();
    }

    void refresh(int = 0) override {
        layer.root().setVisible(!qyFunHelper::isLockNoTip(EFuncType::WorldBoss));
        isOpen_ = qyWorldHandler::isWorldBossDay();
        refreshTime();
    }

    void onClick() override { showWorldBoss(); }

    void onSecond() override {
        if (layer.root().isVisible() && isOpen_) refreshTime();
    }

private:
    void refreshTime() {
        const std::string now = g_Self->kTimeHandler->getTimeOfDay();
        const auto until = [&](const std::string& end) {
            return qyUtil::GetTimeByStr(end) - qyUtil::GetTimeByStr(now);
        };
        std::optional<double> left;
        if (isOpen_ && hour("showStartTime") <= now && now < hour("startTime"))
            left = until(hour("startTime"));
        else if (isOpen_ && hour("startTime") <= now && now < hour("endTime"))
            left = until(hour("endTime"));
        showTimeLeft(left);
    }

    bool isOpen_ = false;
};

}  // namespace

std::shared_ptr<qyMapNodeBase> createMapNodeBoss(const qyWorldNodeRecord& record) {
    return make<qyMapNodeBoss>(record);
}
