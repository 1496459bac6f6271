#include "base/text/TimeText.h"
#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// The date by the device's calendar, the time of day by the server's clock.
std::string timeOf(const Value& moment) {
    if (moment.isText()) return ' ' + moment.text();
    const double server = moment.number() + g_Self->kTimeHandler->getTimeZoneDelt();
    return qyUtil::SprintfYYYYMMDD(moment.number()) + ' ' + qyUtil::SprintfHHMM(server);
}

/// What the player's fights against other servers have led to.
class qyCSLogWnd : public qyBaseWnd {
public:
    qyCSLogWnd() : qyBaseWnd("crossserver/log") {}

    void refresh(const Value& entries) {
        list().fill(
            entries.items(),
            [](Row& row, const Value& entry) {
                row.setShown("line", row.index() > 0);
                row.setText("lbTime", timeOf(entry["LogTm"]));
                row.setText("lbLog", RichLabel::plainText(getLanguageServer(entry["Log"])));
            },
            false);
    }
};

const RegisterWnd<qyCSLogWnd> registered(showCSLogWnd);

}  // namespace
