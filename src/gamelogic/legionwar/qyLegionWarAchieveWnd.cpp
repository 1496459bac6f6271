#include "base/text/qyLanguage.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/legionwar/qyWarAchieveAwardTable.h"

namespace {

/// What the server says of an achievement.
enum class State { NotYet, Ready, Claimed };

/// A full bar is left to the stamp.
double percentOf(double reached, double target) {
    return target > 0 ? std::clamp(100 * reached / target, 0.0, 99.0) : 0;
}

void showAchievement(Row& row, const Value& entry) {
    const int id = entry["AchieveId"].integer();
    const auto state = static_cast<State>(entry["State"].integer());
    const double reached = entry["Reach"].number(), target = entry["Target"].number();
    const qyWarAchieveAwardRecord& record = g_WarAchieveAwardTable.getOrEmpty(id);
    row.setText("lbAchievement", record.name.text);
    row.setText("lbDesc", record.desc.text);
    row.setShown("award", !record.awardList.empty());
    if (!record.awardList.empty())
        row.part<qyItem>("award").refreshAward(record.awardList.front(), {.name = false});
    row.setText("lbProgress", numberText(reached) + "/" + numberText(target));
    row.part<Progress>("barProgress").setPercent(percentOf(reached, target));
    row.part("ground").setGrey(state == State::Claimed);
    row.setShown("btnClaim", state == State::Ready);
    row.setShown("spStamp", state != State::Ready);
    row.setPicture("spStamp", state == State::Claimed ? "image/activity/activity_ylq.png"
                                                      : getLanguageImagePath("activity_wdc.png"));
    row.onTap("btnClaim", [id] { g_WsMsgHandler->WS_LegionWar_AchieveAward_Req(id); });
}

/// What the player can achieve in a war, and the awards for it.
class qyLegionWarAchieveWnd : public qyBaseWnd {
public:
    qyLegionWarAchieveWnd() : qyBaseWnd("legionwar/achievements") {}
    void refresh() { list().fill(g_Self->kLegionWarHandler->AchieveList.items(), showAchievement); }

private:
    void build() override {
        on(qyGameEvent::Event_NodeDetail_Ack, [this] { refresh(); });
    }
};

const RegisterWnd<qyLegionWarAchieveWnd> registered(showLegionWarAchieveWnd);

}  // namespace
