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

    void refresh(const Value& contestant) { show(contestant.isRecord() ? contestant : ownContestant()); }

private:
    void show(const Value& contestant) {
        showPlayer(root(), baseInfoWithOffice(contestant));
        const Value& achieved = contestant["PlayerAchieveInfo"];
        if (!achieved.isRecord()) return;
        part<Label>("lbName").setColor(qyColor::getItemColor(achieved["OfficeQuality"].integer()));
        setText("lbOfficeName", officeIn(achieved, "OfficeId"));
        setText("lbBest", officeIn(achieved, "BestOfficeId"));
        setText("lbBestEver", officeIn(achieved, "HistoryBestOfficeId"));
        setNumber("lbFights", achieved["FightCount"].number());
        setNumber("lbWins", achieved["FightWinCount"].number());
        setText("lbWinRate", winRate(achieved, qyUtil::wholeUp));
    }

    static std::string officeIn(const Value& achieved, std::string_view field) {
        return g_OfficeTable.getOfficeName(achieved[field].integer());
    }
};

const RegisterWnd<qyCSPlayerWnd> registered(showCSPlayerWnd);

}  // namespace
