/*
 * Shows somebody of the ladder with office, legion and heroes, and offers a challenge or a closer
 * look. refresh keeps the contestant for the two buttons. The challenge goes out as the common
 * fight request, and its answer is taken up by startChallenge in ContestFight.cpp.
 */
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/crossserver/Messages.h"

namespace {

// startChallenge compares the kind with 1 to choose kOnLadder. Any other number would lead to the
// battle that returns to the worship window.
constexpr int kFromTheLadder = 1;

/// Somebody on the ladder, who may be challenged for the fun of it.
class qyCSLadderPlayerWnd : public qyBaseWnd {
public:
    qyCSLadderPlayerWnd() : qyBaseWnd("crossserver/ladder_player") {}

    void refresh(const Contestant& contestant) {
        contestant_ = contestant;
        showPlayer(root(), baseInfoWithOffice(contestant_));
        // Missing player data counts as having no legion, so the legion of the contestant shown
        // before doesn't stay behind.
        const std::string legion = contestant_.PlayerBaseInfo.value_or(PlayerInfo()).LegionName;
        setShown("legion", !legion.empty());
        setText("lbLegion", legion);
        fillPlaces<qyItem>("hero.", contestant_.PlayerHeroList,
                           [](qyItem& icon, const HeroEntry::Base& hero) { icon.refreshHero(hero); });
    }

private:
    void build() override {
        onTap("btnChallenge", [this] { onChallenge(); });
        onTap("btnDetail", [this] { giveWayTo(showCSPlayerWnd(contestant_)); });
    }

    void onChallenge() {
        const auto& player = contestant_.PlayerBaseInfo;
        if (!player) return;
        ask::WS_CrossServer_CommonFightStart_Req(player->PlayerId, player->ServerId, kFromTheLadder);
        // Closes without waiting for the answer, which begins the battle by itself.
        hide();
    }

    Contestant contestant_;
};

const RegisterWnd<qyCSLadderPlayerWnd> registered(showCSLadderPlayerWnd);

}  // namespace
