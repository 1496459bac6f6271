/*
 * Shows the award that waits for the player after the world boss and lets him claim it. Each news
 * of the boss refreshes the window, and once no award waits any more it hides itself, which is how
 * it closes after the claim.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/records/WorldBoss.h"
#include "protocol/world/Messages.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { ForTheKill = 24435, ForTakingPart };

/// What the world boss's ranking has brought the player. The answer to the claim closes it.
class qyWorldBossAwardWnd : public qyBaseWnd {
public:
    qyWorldBossAwardWnd() : qyBaseWnd("world/boss_award") {}

    void refresh() {
        const auto self = g_Self->kWorldHandler->worldBossSelfInfo.value_or(WorldBoss::Self());
        if (self.AwardState == EWorldBossAwardState::None) return hide();
        // Only this state speaks of the kill; every other one that gets here is told as taking
        // part.
        const bool isBeaten = self.AwardState == EWorldBossAwardState::DeadAndPartInAward;
        setText("lbSay", getStringTable(isBeaten ? ForTheKill : ForTakingPart));
        setShown("awards", !self.AwardList.empty());  // not every server says what they are
        list().fill(self.AwardList, [](Row& row, const Award& award) {
            row.part<qyItem>("icon").refreshAward(award, {.name = false});
        });
    }

private:
    void build() override {
        // Set once and not in refresh, since the window stays open only while an award waits.
        setClaim("btnGet", ClaimState::Waiting);
        onTap("btnGet", [] { ask::WS_WorldBoss_GetAward_Req(); });
        on(qyGameEvent::Event_WorldBoss_GetInfo_Ack, [this] { refresh(); });
    }
};

const RegisterWnd<qyWorldBossAwardWnd> registered(showWorldBossAward);

}  // namespace
