#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/edgeArrows.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/qyAwardPreviewPop.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/ClaimState.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/qyLegionBossTable.h"

namespace {

enum Text {
    NoFightsLeft = 10096,
    BeatOneBefore = 10229,
    IsLocked = 10230,
    CanClaim = 10450,
    Claimed = 10451,
    NotEarned = 10452,
    NumberOfBoss = 11149,
    FightBoss = 11150
};

constexpr std::size_t kAwardsShown = 3;
constexpr double kSecondsPerTurn = 5;

const Value& bosses() { return g_Self->kLegionHandler->legionDetail["BossInfoList"]; }
LegionInfo::BossFights fights() { return g_Self->kLegionHandler->bossFights(); }

const qyLegionBossRecord& design(const Value& boss) {
    return g_LegionBossTable.getOrEmpty(boss["BossId"].integer());
}

/// What keeps a boss from being fought; 0 for nothing.
int obstacle(ELegionBossState state) {
    if (state == ELegionBossState::PreLevelNotPass) return BeatOneBefore;
    return state == ELegionBossState::Locked ? IsLocked : 0;
}

int groundOf(ELegionBossState state) {
    return state == ELegionBossState::Fighting ? 1 : state == ELegionBossState::Locked ? 3 : 2;
}

void showLife(Row& row, double percent) {
    percent = std::clamp(percent, 0.0, 100.0);
    row.part<Progress>("barHp").setPercent(percent);
    row.setText("lbHp", percentLeftText(percent));
}

/// The chain of bosses that the legion beats together.
class qyLegionBossWnd : public qyBaseWnd {
public:
    qyLegionBossWnd() : qyBaseWnd("legion/boss"), preview_(make<qyAwardPreviewPop>()) {}

    void refresh() {
        preview_->setVisible(false);
        if (!g_Self->kLegionHandler->legionDetail.isRecord()) return;
        if (!bosses().isList()) return g_WsMsgHandler->WS_LegionBoss_GetInfo_Req();
        refreshDetail();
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
        onTap("btnFight", [this] { fight(); });
        onTap("btnRankAward", [] { showLegionBossAwardRank(); });
        showEdgeArrows(list(), part("moreLeft"), part("moreRight"));
        on({qyGameEvent::Event_LegionBoss_GetInfo_Ack, qyGameEvent::Event_LegionDetailAck},
           [this] { refreshDetail(); });
        on(qyGameEvent::Event_LegionTickOutAck, [this] { hide(); });
    }

    void refreshDetail() {
        setText("lbFights", fmt::format("{}/{}", fights().left(), fights().FightMax));
        list().fill(bosses().items(), [this](Row& row, const Value& boss) { showBoss(row, boss); });
        const auto& chain = bosses().items();
        const auto fighting = std::ranges::find(chain, g_Self->kLegionHandler->getFightingLegionBoss());
        if (fighting == chain.end()) return;
        current_ = static_cast<int>(fighting - chain.begin());
        part<Button>("btnFight").setTitle(formatText(FightBoss, current_ + 1));
        centreOn(current_);
    }

    /// As far as the chain goes.
    void centreOn(int place) {
        if (list().count() == 0) return;
        const float width = list().container()->contentSize().width / static_cast<float>(list().count());
        const float middle = width * (static_cast<float>(place) + 0.5F);
        list().setContentOffset({list().contentSize().width / 2 - middle, 0});
    }

    void showBoss(Row& row, const Value& boss) {
        const auto state = readAs<ELegionBossState>(boss["State"]);
        const bool isCurrent = state == ELegionBossState::Fighting,
                   isBeaten = state == ELegionBossState::Pass, isLocked = state == ELegionBossState::Locked;
        row.setPicture("spGround", fmt::format("image/legion/boss/boss_bg{}.png", groundOf(state)));
        row.setText("lbNumber", formatText(NumberOfBoss, row.index() + 1));
        row.setPicture("spBoss", qyIconHelper::getHeroCardIconPath(design(boss).teampId));
        row.part("spBoss").setGrey(isBeaten);
        row.setShown("lbLocked", isLocked);
        row.setShown("lbNumber", !isLocked);
        row.setShown("spBoss", !isLocked);
        row.setShown("fighting", isCurrent);
        row.setShown("beaten", isBeaten);
        row.setShown("btnRank", isCurrent || isBeaten);
        row.setShown("spFirstKill", boss["FirstKillTm"].truth());
        row.setText("lbBest", boss["BestHurtInfo"]["PlayerInfo"]["RoleName"].text());
        showLife(row, boss["LeftHp"].number());
        if (isCurrent) row.countDown("lbReset", secondsUntil(fights().ResetTm));
        showBox(row, boss);

        row.onTap([state] {
            if (const int text = obstacle(state)) g_Bubble.bubbleInfo(text);
        });
        row.onTap("btnRank", [id = boss["BossId"].integer()] { showLegionBossDamageRank(id); });
    }

    void showBox(Row& row, const Value& boss) {
        const auto award = readAs<ClaimState>(boss["AwardState"]);
        const bool waits = award == ClaimState::Waiting, isTaken = award == ClaimState::Taken;
        row.setPicture("spBox", fmt::format("image/warpath/forcedetail/giftbox{}.png", waits     ? 32
                                                                                       : isTaken ? 33
                                                                                                 : 31));
        row.setText("lbAward", getStringTable(waits ? CanClaim : isTaken ? Claimed : NotEarned));
        auto& box = row.part<Button>("btnBox");
        RedDot::on(box).setWanted(waits);
        Node& light = row.part("spLight");
        light.setVisible(waits);
        light.stopActions();
        if (waits) light.run(engine::forever(engine::rotateBy(kSecondsPerTurn, 360)));

        box.on(ControlEvent::Down, [this, &box, award, boss] {
            if (award == ClaimState::NotReached) showPreview(box, design(boss).passAward);
        });
        box.on(ControlEvent::End, [this] { preview_->setVisible(false); });
        box.onTap([award, boss] {
            if (award == ClaimState::Waiting) g_WsMsgHandler->WS_LegionBoss_GetAward_Req(boss["BossId"]);
        });
    }

    /// Above the box, for as long as a finger lies on it.
    void showPreview(const Node& box, std::vector<Award> awards) {
        awards.resize(std::min(awards.size(), kAwardsShown));
        preview_->showBeside(box, qyAwardPreviewPop::Side::Above, awards);
    }

    void fight() {
        const Value& current = g_Self->kLegionHandler->getFightingLegionBoss();
        const Value& boss = current.isNothing() ? bosses()[0] : current;
        if (boss.isNothing()) return;
        if (fights().left() == 0) return g_Bubble.bubbleInfo(NoFightsLeft);
        const auto state = readAs<ELegionBossState>(boss["State"]);
        if (const int text = obstacle(state)) return g_Bubble.bubbleInfo(text);
        if (state == ELegionBossState::Pass) return;
        g_Self->kLegionHandler->fightBossInfo = boss;
        showLegionBossHalo();
    }

    std::shared_ptr<qyAwardPreviewPop> preview_;
    /// The place of the boss that was fought last.
    int current_ = 0;
};

const RegisterWnd<qyLegionBossWnd> registered(showLegionBoss);

}  // namespace
