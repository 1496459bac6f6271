/*
 * Holds the king road's four pages and the header above them. refresh() only requests the base
 * data; what is on screen is drawn from the handler when an update event arrives or a tab is
 * selected. The header depends on both data and tab, so showHeld() runs in either case.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/kingroad/Events.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/hero/featuredHero.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/kingroad/Messages.h"
#include "tables/kingroad/KingRoadSettings.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"

namespace {

using enum EKingRoadTab;

enum Text { ClaimedLevels = 10722, FinishedTasks = 10723 };

// In seconds, between the last refresh of the ranks and a new request for them.
constexpr double kAskRanksAgainAfter = 10;

qyKingRoadHandler& road() { return *g_Self->kKingRoadHandler; }

/// Who walks the king's track has claimed a level when both of its awards are taken.
std::string claimedLevels(const KingRoadInfo::Awards& info) {
    // With the king's track bought, levels taken up to 12 and 8 count as 8, the lower of the two;
    // without it the 12 stands. The level reached is capped at the table's highest, so the text
    // never promises more levels than exist.
    const int claimed = info.isBought() ? std::min(info.NormalAwardLv, info.KingAwardLv) : info.NormalAwardLv;
    return formatText(ClaimedLevels, claimed, std::min(info.KingLevel, g_KingRoadLevelTable.maxLevel()));
}

bool isAtTheEnd() {
    const auto& info = road().KingRoadAwardInfo;
    // Without data this is false, so the button for buying levels isn't blocked as if the road
    // were complete.
    return info && info->KingLevel >= g_KingRoadLevelTable.maxLevel();
}

std::string finishedTasks() {
    // Before the week is known an empty one stands in, so the header can be drawn with the award
    // data alone.
    const KingRoadInfo::Week week = road().KingRoadWeekTaskInfo.value_or(KingRoadInfo::Week());
    return formatText(FinishedTasks, week.TaskCompleteCount, week.TaskTotalCount);
}

/// The king road of this month.
class qyKingRoadWnd : public qyTabWnd {
public:
    qyKingRoadWnd() : qyTabWnd("kingroad/king_road") {}

    void refresh() {
        road().firstKingRoad = true;
        ask::WS_KingRoad_GetBaseInfo_Req();
    }

private:
    void build() override {
        addPage<KingRoadLevelPage>(Level);
        addPage<KingRoadTaskPage>(Task);
        addPage<KingRoadScorePage>(Score);
        addPage<KingRoadRankPage>(Rank);
        // The numbers in the tabs' names follow EKingRoadTab, which starts at 1. The ranks have
        // nothing to claim and get no dot.
        redDot("tab1", [] { return road().hasKingRoadLevelGift(); });
        redDot("tab2", [] { return road().hasKingRoadTaskGift(); });
        redDot("tab3", [] { return road().hasKingRoadExchangeGift(); });
        onTapUnless(
            part<Button>("btnBuyLevel"), [] { return tellIf(isAtTheEnd(), texts::HighestLevel); },
            [] { showKingRoadLevelUpWnd(); });
        using namespace qyGameEvent;
        on({Event_UpdateKingRoadAwardInfo, Event_UpdateKingRoadWeekTaskInfo, Event_UpdateKingRoadExchangeInfo,
            Event_UpdateKingRoadGetRankList},
           [this] {
               // Any of the four updates redraws header and page together, as both read the same
               // records.
               showHeld();
               refreshPage();
           });
        initTab(Rank);
    }

    void doSelectTab() override {
        const auto tab = currTab<EKingRoadTab>();
        setShown("progress", tab == Level || tab == Task);
        setShown("featured", tab == Level || tab == Score);
        // The line below the level tells of tasks on one tab and of claimed levels on the others,
        // so it must be redrawn even if no data has changed.
        showHeld();
        // Spares the server when the player flips between tabs: ranks refreshed at second 100 are
        // not requested at 105, but are at 111.
        if (tab == Rank && serverNow() - road().lastRefreshTime > kAskRanksAgainAfter)
            ask::WS_KingRoad_GetRankList_Req();
    }

    void showHeld() {
        const auto& info = road().KingRoadAwardInfo;
        if (!info) return;
        const int exp = info->KingExp, needed = m_kKingRoadBaseTable.levelExp;
        setText("lbUpLevel", levelText(info->KingLevel));
        setText("lbUpDesc", currTab<EKingRoadTab>() == Task ? finishedTasks() : claimedLevels(*info));
        // At the highest level the bar is full whatever the experience. Below it, 30 of 120 gives
        // 25; the factor 100.0 keeps the division from dropping the fraction.
        part<Progress>("barExp").setPercent(isAtTheEnd() ? 100 : 100.0 * exp / needed);
        setText("lbProgress",
                isAtTheEnd() ? getStringTable(texts::HighestLevel) : fmt::format("{}/{}", exp, needed));
        showFeaturedHero(Parts(part("featured")), info->HeroId);
    }
};

const RegisterWnd<qyKingRoadWnd> registered(showKingRoadWnd);

}  // namespace
