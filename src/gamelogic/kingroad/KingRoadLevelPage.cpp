#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "gamelogic/kingroad/Openers.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"

namespace {

enum Text { LevelTooLow = 10223, LevelNumber = 10725 };

constexpr int kMilestone = 10, kShownFromStart = 5;

/// What has become of one of a level's awards.
enum class TrackState { OutOfReach, Waiting, Taken };

struct Road {
    int level = 0, normalTaken = 0, kingTaken = 0;
    bool isKing = false;

    static Road now() {
        const Value& info = g_Self->kKingRoadHandler->KingRoadAwardInfo;
        return {info["KingLevel"].integer(), info["NormalAwardLv"].integer(), info["KingAwardLv"].integer(),
                info["KingState"].integer() == 1};
    }
    TrackState stateOf(int rung, int taken) const {
        if (rung > level) return TrackState::OutOfReach;
        return rung <= taken ? TrackState::Taken : TrackState::Waiting;
    }
};

void showAward(Parts& rung, std::string_view name, const std::vector<Award>& awards, std::size_t index,
               TrackState state, std::function<void()> claim) {
    rung.setShown(name, index < awards.size());
    if (index >= awards.size()) return;
    Parts place(rung.part(name).shared_from_this(), "prize");
    auto& icon = place.part<qyItem>("icon");
    icon.refreshAward(awards[index], {.name = false, .glow = state == TrackState::Waiting});
    icon.setGrey(state == TrackState::OutOfReach);
    icon.onTap(state == TrackState::Taken ? std::function<void()>() : std::move(claim));
    place.setShown("lbTaken", state == TrackState::Taken);
}

/// The server gives what both tracks have up to that level.
void claim(int level) {
    if (level > Road::now().level) return g_Bubble.bubbleInfo(LevelTooLow);
    g_WsMsgHandler->WS_KingRoad_GetLevelAward_Req(level);
}

void claimAsKing(int level) {
    if (!Road::now().isKing) return showKingRoadActiveWnd(), void();
    claim(level);
}

void showRung(Parts& rung, const qyKingRoadLevelRecord& level, const Road& road) {
    using enum TrackState;
    rung.setText("lbLevel", formatText(getStringTable(LevelNumber), level.level));
    showAward(rung, "normal", level.awardLow, 0, road.stateOf(level.level, road.normalTaken),
              [level = level.level] { claim(level); });
    const TrackState king = road.isKing ? road.stateOf(level.level, road.kingTaken) : OutOfReach;
    for (const std::size_t index : {0u, 1u})
        showAward(rung, fmt::format("king.{}", index + 1), level.awardHigh, index, king,
                  [level = level.level] { claimAsKing(level); });
}

}  // namespace

void KingRoadLevelPage::build() {
    onTap("btnActive", [] {
        const Value& info = g_Self->kKingRoadHandler->KingRoadAwardInfo;
        if (info.isRecord() && !Road::now().isKing) showKingRoadActiveWnd();
    });
}

void KingRoadLevelPage::refresh() {
    if (!g_Self->kKingRoadHandler->KingRoadAwardInfo.isRecord()) return;
    list().fill(g_KingRoadLevelTable.records(), [road = Road::now()](Row& row, const auto& level) {
        showRung(row, level, road);
    });
    const int level = Road::now().level;
    list().scrollTo(std::max(level - kShownFromStart, 0));
    shownMilestone_ = 0;
}

int KingRoadLevelPage::milestone() {
    int lastSeen = 0;
    for (int index = 0; index < list().count(); ++index) {
        if (list().rowOf(index)) lastSeen = index + 1;
    }
    return std::min((lastSeen / kMilestone + 1) * kMilestone, g_KingRoadLevelTable.maxLevel());
}

void KingRoadLevelPage::onFrame(double) {
    const int next = milestone();
    if (list().count() == 0 || std::exchange(shownMilestone_, next) == next) return;
    Parts rung(part("milestone").shared_from_this(), "rung");
    showRung(rung, g_KingRoadLevelTable.getOrEmpty(next), Road::now());
}
