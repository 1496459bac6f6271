#include "gamecore/player/arena/canShowArenaInfo.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/showLineUp.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/formation/FormationEnums.h"

namespace {

/// Another player: who they are, whom they field, and what can be done with them.
class qyTipPlayerWnd : public qyBaseWnd {
public:
    qyTipPlayerWnd() : qyBaseWnd("common/tip_player") {}

    /// `kind` tells where the player was met. The other two are for buttons that need more than the player.
    void refresh(const Value& lineUp, EFormationTip kind, const Value& /*parameter*/, bool /*showFriend*/) {
        if (!lineUp["PlayerTipsInfo"].isRecord()) return hide();
        lineUp_ = lineUp;
        const bool isSecret = kind == EFormationTip::Arena && !canShowArenaInfo();
        showPlayer(part("player"), lineUp["PlayerTipsInfo"]);
        if (isSecret) setText("lbLevel", "==");
        showLineUp(*this, lineUp["HeroList"], isSecret);
        for (const Action& action : actions()) setShown(action.button, action.kind == kind);
    }

    void onArenaFight() {
        if (!canChanllenge()) return;
        hide();
        // At once: the way back from the fight shows it anew, and so asks for other opponents.
        showArenaWnd.wnd()->hide(false);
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
