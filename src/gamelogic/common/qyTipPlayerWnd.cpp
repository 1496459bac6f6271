#include "gamecore/player/arena/canShowArenaInfo.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/formation/FormationEnums.h"

namespace {

constexpr std::size_t kHeroes = 5;

/// Another player: who they are, whom they field, and what can be done with them.
class qyTipPlayerWnd : public qyBaseWnd {
public:
    qyTipPlayerWnd() : qyBaseWnd("common/tip_player") {}

    /// `kind` tells where the player was met. The other two are for buttons that need more than the player.
    void refresh(const Value& lineUp, EFormationTip kind, const Value& /*parameter*/, bool /*showFriend*/) {
        lineUp_ = lineUp;
        const bool isSecret = kind == EFormationTip::Arena && !canShowArenaInfo();
        showPlayer(part("player"), lineUp["PlayerTipsInfo"]);
        if (isSecret) setText("lbLevel", "==");
        showHeroes(isSecret);
        for (const Action& action : actions()) setShown(action.button, action.kind == kind);
    }

    void onArenaFight() {
        if (!canChanllenge()) return;
        hide();
        // The way back from the fight opens it anew.
        showArenaWnd.hide();
        showEmbattleArena(lineUp_);
    }

private:
    /// A button of the layout, for players who were met in that way.
    struct Action {
        EFormationTip kind;
        std::string_view button;
        void (qyTipPlayerWnd::*run)();
    };
    static std::span<const Action> actions();

    void build() override {
        for (const Action& action : actions())
            onTap(action.button, [this, run = action.run] { (this->*run)(); });
    }

    void showHeroes(bool isSecret) {
        const Value& heroes = lineUp_["HeroList"];
        for (std::size_t place = 0; place < kHeroes; ++place) {
            auto& icon = part<qyItem>(fmt::format("hero.{}", place + 1));
            icon.root().setVisible(place < heroes.size());
            if (place >= heroes.size()) continue;
            icon.refreshHero(readAs<HeroEntry::Base>(heroes[place]));
            if (isSecret) icon.setItemLevel("==");
        }
    }

    Value lineUp_;
};

std::span<const qyTipPlayerWnd::Action> qyTipPlayerWnd::actions() {
    static constexpr Action kActions[] = {
        {EFormationTip::Arena, "btnArenaFight", &qyTipPlayerWnd::onArenaFight},
    };
    return kActions;
}

const RegisterWnd<qyTipPlayerWnd> registered(showTipPlayerWnd);

}  // namespace
