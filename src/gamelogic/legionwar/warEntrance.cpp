/*
 * Turns the present state of the war into a title with the time left, and into the request that
 * fits it. Both functions read the state from the player's war handler.
 */
#include "gamelogic/legionwar/warEntrance.h"

#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "protocol/legionwar/Messages.h"

namespace {

using enum ELegionWarState;

enum Text { SignUp = 11532, Preparing = 11533, War = 11534, Battle = 11535 };

const qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

WarSign titled(int title, double seconds) {
    return {getStringTable(title), qyUtil::TimeMainBtn(seconds), seconds};
}

}  // namespace

WarSign warSign() {
    const double left = std::ceil(war().getTimeLeftByState(war().getState()));
    switch (war().getState()) {
        case Apply:  // the fighting begins an hour after the last application
            // Whoever has applied waits for the fighting, not for the end of the applications:
            // with 600 seconds left to apply, the sign counts from 4200.
            return war().isLegionWarApplied() ? titled(Preparing, left + kHour) : titled(SignUp, left);
        case BeforeWar:
            return titled(Preparing, left);
        case Fighting:
            return titled(Battle, left);
        case EndWar:
            return titled(texts::IsOver, 0);
        default:
            return titled(War, left);
    }
}

void enterLegionWar() {
    const ELegionWarState state = war().getState();
    if (state == Fighting) g_Self->kLegionWarHandler->firstFight = true;
    // During the fighting the request depends on whether the legion applied: the detail if so,
    // otherwise just the map. Apply and BeforeWar lead to the list of applications.
    if (state == Normal || state == EndWar)
        ask::WS_LegionWar_ResultInfo_Req();
    else if (state != Fighting)
        ask::WS_LegionWar_ApplyList_Req();
    else if (war().isLegionWarApplied())
        ask::WS_LegionWar_GetDetail_Req(true);
    else
        ask::WS_LegionWar_MapInfo_Req(true);
}
