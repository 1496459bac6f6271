/*
 * Draws the legion's bosses as a sideways list and leads on to a fight, a reward or a damage
 * ranking. The bosses live in the legion handler and the helper functions read them anew on each
 * call; the window itself keeps just the reward preview and the place to centre on. With no bosses
 * yet, refresh sends a request, and the acknowledgement draws through refreshDetail. The fight
 * button asks whyNoFight first; fight then notes the boss in the handler and opens the buff
 * window.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/edgeArrows.h"
#include "gamebase/widget/heldTip.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/qyAwardPreviewPop.h"
#include "gamelogic/common/scoreBox.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/legion/qyLegionBossTable.h"

namespace {

enum Text {
    BeatOneBefore = 10229,
    IsLocked = 10230,
    NumberOfBoss = 11149,
    FightBoss = 11150,
    AllAreBeaten = 26366
};

constexpr std::size_t kAwardsShown = 3;
constexpr double kSecondsPerTurn = 5;

using Boss = LegionDetail::Boss;

const std::vector<Boss>& bosses() { return g_Self->kLegionHandler->detail().BossInfoList; }
LegionInfo::BossFights fights() { return g_Self->kLegionHandler->bossFights(); }

const qyLegionBossRecord& design(const Boss& boss) { return g_LegionBossTable.getOrEmpty(boss.BossId); }

/// The one that the legion fights now, or the first that still stands.
const Boss& nextBoss() {
    // The list must not be empty, because front() is the last resort; whyNoFight and fight both
    // check that first. With three bosses, the first beaten and none being fought, the second is
    // returned. The result refers into the handler's own data, so use it at once and don't store
    // it.
    const Boss* fighting = g_Self->kLegionHandler->getFightingLegionBoss();
    const auto standing = std::ranges::find_if_not(bosses(), &Boss::isBeaten);
    return fighting ? *fighting : standing != bosses().end() ? *standing : bosses().front();
}

/// Until the legion has been told, it has none.
bool areAllBeaten() { return !bosses().empty() && std::ranges::all_of(bosses(), &Boss::isBeaten); }

/// What keeps a boss from being fought; 0 for nothing.
int obstacle(ELegionBossState state) {
    if (state == ELegionBossState::PreLevelNotPass) return BeatOneBefore;
    return state == ELegionBossState::Locked ? IsLocked : 0;
}

std::string whyNoFight() {
    // An empty text means that nothing stands in the way. The order matters: nextBoss may be
    // called only once the list is known to have a boss, and the reasons that concern the whole
    // chain come before the state of a single boss. An empty list passes as no obstacle, and fight
    // then returns by itself.
    if (bosses().empty()) return "";
    if (areAllBeaten()) return getStringTable(AllAreBeaten);
    if (fights().left() == 0) return getStringTable(texts::NoFightsLeft);
    const int text = obstacle(nextBoss().State);
    return tellIf(text != 0, text);
}

int groundOf(ELegionBossState state) {
    // Picks the number in the picture's name. Beaten bosses and those that wait for the one before
    // share picture 2.
    return state == ELegionBossState::Fighting ? 1 : state == ELegionBossState::Locked ? 3 : 2;
}

void showLife(Row& row, double percent) {
    // Clamped once for both controls, so that bar and label agree: 103.5 becomes 100 and -2
    // becomes 0.
    percent = std::clamp(percent, 0.0, 100.0);
    row.part<Progress>("barHp").setPercent(percent);
    row.setText("lbHp", percentLeftText(percent));
}

/// The chain of bosses that the legion beats together.
class qyLegionBossWnd : public qyBaseWnd {
public:
    qyLegionBossWnd() : qyBaseWnd("legion/boss"), preview_(make<qyAwardPreviewPop>()) {}

    void refresh() {
        // Comes before the early returns, so a preview left open is gone on those paths too.
        preview_->setVisible(false);
        // Who was expelled during the fight comes back to no legion.
        if (!g_Self->kLegionHandler->legionDetail) return hide();
        // The answer raises an event that build has tied to refreshDetail, so drawing goes on
        // there and not here.
        if (bosses().empty()) return ask::WS_LegionBoss_GetInfo_Req();
        refreshDetail();
        // refreshDetail centres only when a boss is being fought. This call covers the other case
        // and goes back to the last known place, which is 0 at first.
        centreOn(current_);
    }

    /// Back to the legion's grounds.
    void requestClose(CloseReason) override {
        hide();
        showLegionSceneWnd();
    }

private:
    void build() override {
        preview_->setName("preview");
        addChild(preview_, ZORDER_TOP);
        onTapUnless(part<Button>("btnFight"), whyNoFight, fight);
        onTap("btnRankAward", [] { showLegionBossAwardRank(); });
        showEdgeArrows(list(), part("moreLeft"), part("moreRight"));
        on({qyGameEvent::Event_LegionBoss_GetInfo_Ack, qyGameEvent::Event_LegionDetailAck},
           [this] { refreshDetail(); });
    }

    void refreshDetail() {
        setText("lbFights", fmt::format("{}/{}", fights().left(), fights().FightMax));
        list().fill(bosses(), [this](Row& row, const Boss& boss) { showBoss(row, boss); });
        if (areAllBeaten()) part<Button>("btnFight").setTitle(getStringTable(AllAreBeaten));
        const Boss* fighting = g_Self->kLegionHandler->getFightingLegionBoss();
        // With no fight going on, current_ keeps its place, so the list stays near the boss fought
        // last.
        if (!fighting) return;
        // The subtraction gives an index only because the handler's pointer is an element of the
        // vector that bosses() returns; a pointer to a copy would break it. The third boss gives
        // 2, and the button's title counts from 1 and says 3.
        current_ = static_cast<int>(fighting - bosses().data());
        part<Button>("btnFight").setTitle(formatText(FightBoss, current_ + 1));
        centreOn(current_);
    }

    /// As far as the chain goes.
    void centreOn(int place) {
        // Without rows, the width below would be divided by zero.
        if (list().count() == 0) return;
        const float width = list().container()->contentSize().width / static_cast<float>(list().count());
        // The centre of the row, measured from the start of the content. With five rows on a
        // content of 1000, each is 200 wide and place 2 has its centre at 500. A view 600 wide
        // then gets the offset 300 - 500 = -200, which moves the content left.
        const float middle = width * (static_cast<float>(place) + 0.5F);
        list().setContentOffset({list().contentSize().width / 2 - middle, 0});
    }

    void showBoss(Row& row, const Boss& boss) {
        const ELegionBossState state = boss.State;
        const bool isCurrent = state == ELegionBossState::Fighting, isBeaten = boss.isBeaten(),
                   isLocked = state == ELegionBossState::Locked;
        row.setPicture("spGround", fmt::format("image/legion/boss/boss_bg{}.png", groundOf(state)));
        row.setText("lbNumber", formatText(NumberOfBoss, row.index() + 1) + "·" +
                                    g_HeroTable.getOrEmpty(design(boss).teampId).name.text);
        row.setPicture("spBoss", qyIconHelper::getHeroCardIconPath(design(boss).teampId));
        row.part("spBoss").setGrey(isBeaten);
        row.setShown("lbLocked", isLocked);
        row.setShown("lbNumber", !isLocked);
        row.setShown("spBoss", !isLocked);
        row.setShown("fighting", isCurrent);
        row.setShown("beaten", isBeaten);
        row.setShown("btnRank", isCurrent || isBeaten);
        row.setShown("spFirstKill", boss.FirstKillTm != 0);
        row.setText("lbBest", boss.BestHurtInfo ? boss.BestHurtInfo->PlayerInfo.RoleName : "");
        showLife(row, boss.LeftHp);
        if (isCurrent) row.countDown("lbReset", secondsUntil(fights().ResetTm));
        showBox(row, boss);

        row.onTap([state] {
            // A result of 0 counts as false, so a tap on a boss that is being fought or is beaten
            // shows no bubble.
            if (const int text = obstacle(state)) g_Bubble.bubbleInfo(text);
        });
        // The id is captured by value, so the handler doesn't depend on the boss reference
        // outlasting this call.
        row.onTap("btnRank", [id = boss.BossId] { showLegionBossDamageRank(id); });
    }

    void showBox(Row& row, const Boss& boss) {
        // Three cases follow from the claim state. While the target is not reached, holding the
        // box shows the preview and the claim button explains itself in a bubble. While a reward
        // waits, box and button both send the request. In other states the shared claim does
        // nothing, because it tests waits itself.
        const ClaimState award = boss.AwardState;
        const bool waits = award == ClaimState::Waiting;
        row.setPicture("spBox", scoreBoxPicture(award));
        row.setClaim("btnClaim", award);
        auto& box = row.part<Button>("btnBox");
        Node& light = row.part("spLight");
        light.setVisible(waits);
        // This runs again each time the list is filled. Without the stop, a further endless turn
        // would be put on top of one already running on the same light.
        light.stopActions();
        if (waits) light.run(engine::forever(engine::rotateBy(kSecondsPerTurn, 360)));

        // Holds a copy of the boss, because it runs at a later press, when the handler's list may
        // have been replaced.
        const auto preview = [this, &box, award, boss] {
            if (award == ClaimState::NotReached) showPreview(box, design(boss).passAward);
        };
        showWhileHeld(box, preview, [this] { preview_->setVisible(false); });
        const auto claim = [waits, id = boss.BossId] {
            if (waits) ask::WS_LegionBoss_GetAward_Req(id);
        };
        box.onTap(claim);
        row.onTap("btnClaim", [award, claim] {
            award == ClaimState::NotReached ? g_Bubble.bubbleInfo(texts::TargetNotReached) : claim();
        });
    }

    /// Above the box, for as long as a finger lies on it.
    void showPreview(const Node& box, std::vector<Award> awards) {
        // resize can lengthen as well as cut, hence the minimum: five awards become three, but two
        // stay two and get no blank third. The list is taken by value, so the table's record keeps
        // its full length.
        awards.resize(std::min(awards.size(), kAwardsShown));
        preview_->showBeside(box, qyAwardPreviewPop::Side::Above, awards);
    }

    static void fight() {
        // whyNoFight lets an empty list through, and nextBoss below can't take one.
        if (bosses().empty()) return;
        // Noted before the next window opens, so that the choice already stands in the handler
        // when that window needs it.
        g_Self->kLegionHandler->fightBossId = nextBoss().BossId;
        showLegionBossHalo();
    }

    std::shared_ptr<qyAwardPreviewPop> preview_;
    /// The place of the boss that was fought last.
    int current_ = 0;
};

const RegisterWnd<qyLegionBossWnd> registered(showLegionBoss);

}  // namespace
