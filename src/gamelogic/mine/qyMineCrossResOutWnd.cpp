#include "base/text/TimeText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/MineWar.h"
#include "tables/mine/qyMinenodeTable.h"

namespace {

enum Text { OutputAnHour = 10853, FullIn = 10856 };

/// What has gathered at the player's point.
class qyMineCrossResOutWnd : public qyBaseWnd {
public:
    qyMineCrossResOutWnd() : qyBaseWnd("mine/output") {}

    void refresh(const Value& mine) {
        const auto own = readAs<MineWarBaseInfo>(mine);
        const auto* point = g_MinenodeTable.getRecord(own.OccupyPointId);
        if (!point) return;
        setText("lbTitle", point->name.text);
        setText("lbDesc", point->desc.text);
        part<qyItem>("output").refreshAward(point->resOut, {.name = false, .count = false});
        setText("lbOutput", formatText(OutputAnHour, point->resOut.awardCount));
        const double gathered = point->gatheredIn(serverNow() - static_cast<double>(own.ResCollectTm));
        setText("lbStore", fmt::format("{:.2f}/{}", gathered, point->maxOut));
        fullAt_ = static_cast<double>(own.ResFullTm);
        showTimeLeft();
    }

private:
    void onSecond() override { showTimeLeft(); }

    void showTimeLeft() {
        const double left = secondsUntil(fullAt_);
        setText("lbTime", getStringTable(FullIn) + (left > 0 ? qyUtil::SprintfHHMMSS(left) : ""));
    }

    double fullAt_ = 0;
};

const RegisterWnd<qyMineCrossResOutWnd> registered(showMineCrossResOutWnd);

}  // namespace
