/*
 * Shows what the player's point yields and how much has gathered there. refresh keeps a copy of
 * the mine data it is given and sets the fixed texts, while the store and the time until it is
 * full are worked out from that copy every second.
 */
#include "base/text/TimeText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/mine/Events.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/MineWar.h"
#include "tables/mine/qyMinenodeTable.h"

namespace {

enum Text { FullIn = 10856 };

/// What has gathered at the player's point.
class qyMineCrossResOutWnd : public qyBaseWnd {
public:
    qyMineCrossResOutWnd() : qyBaseWnd("mine/output") {}

    void refresh(const Value& mine) {
        own_ = readAs<MineWarBaseInfo>(mine);
        const auto* point = g_MinenodeTable.getRecord(own_.OccupyPointId);
        // A point without a record leaves the texts as they were.
        if (!point) return;
        setText("lbTitle", point->name.text);
        setText("lbDesc", point->desc.text);
        part<qyItem>("output").refreshAward(point->resOut, {.name = false, .count = false});
        setText("lbOutput", formatText(texts::OutputAnHour, point->resOut.awardCount));
        showStore();
    }

private:
    void build() override {
        // Who has lost the point gathers nothing there.
        onWhileShown(qyGameEvent::Event_MineCrossData_Ack, [this] {
            // own_ is the copy from the last refresh and the handler has the latest data. Only a
            // different point closes the window.
            const MineWarBaseInfo* own = g_Self->kMineCrossHandler->own();
            if (own && own->OccupyPointId != own_.OccupyPointId) hide();
        });
    }

    void onSecond() override { showStore(); }

    void showStore() {
        const qyMinenodeRecord& point = g_MinenodeTable.getOrEmpty(own_.OccupyPointId);
        // The amount follows from the time since ResCollectTm, so it grows without new data.
        const double gathered = point.gatheredIn(serverNow() - static_cast<double>(own_.ResCollectTm));
        // Rounded down first, as the format alone would show 12.7 as 13, more than has gathered.
        setText("lbStore", fmt::format("{:.0f}/{}", std::floor(gathered), point.maxOut));
        const double left = secondsUntil(static_cast<double>(own_.ResFullTm));
        // Once the store is full only the label is left, without a time.
        setText("lbTime", getStringTable(FullIn) + (left > 0 ? qyUtil::SprintfHHMMSS(left) : ""));
    }

    MineWarBaseInfo own_;
};

const RegisterWnd<qyMineCrossResOutWnd> registered(showMineCrossResOutWnd);

}  // namespace
