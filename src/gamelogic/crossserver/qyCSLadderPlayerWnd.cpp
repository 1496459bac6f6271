#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

constexpr int kHeroes = 5;
constexpr int kFromTheLadder = 1;

/// Somebody on the ladder, who may be challenged for the fun of it.
class qyCSLadderPlayerWnd : public qyBaseWnd {
public:
    qyCSLadderPlayerWnd() : qyBaseWnd("crossserver/ladder_player") {}

    void refresh(const Value& contestant) {
        contestant_ = contestant;
        const Value& player = contestant_["PlayerBaseInfo"];
        showPlayer(root(), baseInfoWithOffice(contestant_));
        const std::string legion = player["LegionName"].text();
        setShown("legion", !legion.empty());
        setText("lbLegion", legion);
        for (int place = 0; place < kHeroes; ++place) {
            const Value& hero = contestant_["PlayerHeroList"][place];
            auto& icon = part<qyItem>(fmt::format("hero.{}", place + 1));
            icon.setVisible(hero.isRecord());
            if (hero.isRecord()) icon.refreshHero(readAs<HeroEntry::Base>(hero));
        }
    }

private:
    void build() override {
        onTap("btnChallenge", [this] { onChallenge(); });
        onTap("btnDetail", [this] { giveWayTo(showCSPlayerWnd(contestant_)); });
    }

    void onChallenge() {
        const Value& player = contestant_["PlayerBaseInfo"];
        if (!player.isRecord()) return;
        g_WsMsgHandler->WS_CrossServer_CommonFightStart_Req(player["PlayerId"], player["ServerId"],
                                                            kFromTheLadder);
        hide();
    }

    Value contestant_;
};

const RegisterWnd<qyCSLadderPlayerWnd> registered(showCSLadderPlayerWnd);

}  // namespace
