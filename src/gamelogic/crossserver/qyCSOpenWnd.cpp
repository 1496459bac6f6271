/*
 * Counts down to the opening of the contest, working the time out afresh each second, and gives
 * way to a link when none is left.
 */
#include "base/text/TimeText.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyLinkHelper.h"

namespace {

/// Announces the contest between servers until it begins for the first time.
class qyCSOpenWnd : public qyBaseWnd {
public:
    qyCSOpenWnd() : qyBaseWnd("crossserver/open_notice") {}

    void refresh() {
        const double left = qyCrossServerHandler::secondsUntilOpening();
        if (left > 0) return setText("lbTime", qyUtil::timeLeftText(left));
        // A refresh() after the opening comes straight here, so callers needn't check the time
        // first.
        hide();
        qyLinkHelper::execLink("kuafuzhan");
    }

private:
    void build() override { setPicture("bg0", getLanguageImagePath("cs_open.jpg")); }
    void onSecond() override { refresh(); }
};

const RegisterWnd<qyCSOpenWnd> registered(showCSOpenWnd);

}  // namespace
