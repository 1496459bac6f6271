/*
 * Counts down to the start of a season and closes itself when it is reached. It then asks for the
 * king road's data, provided the player's level is high enough.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/kingroad/Messages.h"

namespace {

/// Announces the next season.
class qyKingRoadSubjectWnd : public qyBaseWnd {
public:
    qyKingRoadSubjectWnd() : qyBaseWnd("kingroad/king_road_subject") {}
    void refresh() { showTimeLeft(); }

private:
    void build() override {
        onTap("btnKnow", [this] { hide(); });
    }

    void onSecond() override {
        // At exactly 0 seconds the season has begun, so the countdown never shows a negative time.
        if (secondsUntil(startTm_) > 0) return showTimeLeft();
        hide();
        // The limit itself suffices. A player below it sees the window close without a request.
        if (g_Self->getLevel() >= g_Self->kKingRoadHandler->getLevelLimit())
            ask::WS_KingRoad_GetBaseInfo_Req();
    }

    void showTimeLeft() {
        setText("lbLeftTime", getStringTable(texts::BeginsIn) + qyUtil::TimeMainBtn(secondsUntil(startTm_)));
    }

    // Read once when the window is built; a start the handler learns later doesn't move this
    // countdown.
    const double startTm_ = g_Self->kKingRoadHandler->getKingRoadStartTmAndEndTm().start;
};

const RegisterWnd<qyKingRoadSubjectWnd> registered(showKingRoadSubjectWnd);

}  // namespace
