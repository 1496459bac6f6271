/*
 * Shows a contestant's card, offices and record of fights. refresh() decides whose they are and
 * show() fills the labels, stopping after the card when no achievements are known.
 */
#include "base/util/qyUtil.h"
#include "gamebase/ui/qyColor.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

/// How somebody has done in the contest between servers: another player, or the player themselves.
class qyCSPlayerWnd : public qyBaseWnd {
public:
    qyCSPlayerWnd() : qyBaseWnd("crossserver/player") {}

    /// Nobody is the player themselves.
    void refresh(const Contestant& contestant) {
        // Only a contestant with neither part counts as nobody; one with base data alone is still
        // shown as given.
        show(contestant.PlayerBaseInfo || contestant.PlayerAchieveInfo ? contestant : ownContestant());
    }

private:
    void show(const Contestant& contestant) {
        showPlayer(root(), baseInfoWithOffice(contestant));
        if (!contestant.PlayerAchieveInfo) return;
        const ContestAchievements& achieved = *contestant.PlayerAchieveInfo;
        part<Label>("lbName").setColor(qyColor::getItemColor(achieved.OfficeQuality));
        setText("lbOfficeName", g_OfficeTable.getOfficeName(achieved.OfficeId));
        setText("lbBest", g_OfficeTable.getOfficeName(achieved.BestOfficeId));
        setText("lbBestEver", g_OfficeTable.getOfficeName(achieved.HistoryBestOfficeId));
        setNumber("lbFights", achieved.FightCount);
        setNumber("lbWins", achieved.FightWinCount);
        // winRate() leaves the rounding to its caller: the hall rounds the same rate to two
        // decimals, while this window passes wholeUp.
        setText("lbWinRate", winRate(achieved, qyUtil::wholeUp));
    }
};

const RegisterWnd<qyCSPlayerWnd> registered(showCSPlayerWnd);

}  // namespace
