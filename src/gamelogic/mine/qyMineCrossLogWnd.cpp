#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/RichLabel.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

void showEntry(Row& row, const Value& entry) {
    row.setText("lbLog", RichLabel::plainText(getLanguageServer(entry["Log"])));
    row.setText("lbTime", qyUtil::getPassTime(serverNow() - entry["LogTm"].number()));
}

/// What has happened on the player's mines.
class qyMineCrossLogWnd : public qyBaseWnd {
public:
    qyMineCrossLogWnd() : qyBaseWnd("mine/log") {}
    void refresh() { g_WsMsgHandler->WS_MineWar_GetLogData_Req(); }

private:
    void build() override {
        on(qyGameEvent::Event_MineWarLogData_Ack,
           [this] { list().fill(g_Self->kMineCrossHandler->mineWarLogList.items(), showEntry, false); });
    }
};

const RegisterWnd<qyMineCrossLogWnd> registered(showMineCrossLogWnd);

}  // namespace
