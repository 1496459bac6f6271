/*
 * Presents the holder of a level with their heroes and leads on to the line-up screen. refresh
 * keeps the opponent and the level, since the fight button passes both on later.
 */
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/showLineUp.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/PlayerLineUp.h"

namespace {

/// Who holds a level of the expedition, and with which heroes.
class qyYuanzhengPlayerWnd : public qyBaseWnd {
public:
    qyYuanzhengPlayerWnd() : qyBaseWnd("expedition/opponent") {}

    void refresh(PlayerLineUp opponent, int level) {
        opponent_ = std::move(opponent);
        level_ = level;
        showPlayer(part("player"), opponent_.PlayerTipsInfo.told);
        showLineUp(*this, opponent_.HeroList);
        arrange(root());
    }

private:
    void build() override {
        onTap("btnFight", [this] {
            hide();
            // The battle's result request takes its level from the handler, so this must match the
            // opponent shown here.
            g_Self->kYuanzhengHandler->currBtnIndex = level_;
            showEmbattleYuanzheng(opponent_, level_);
        });
    }

    PlayerLineUp opponent_;
    int level_ = 0;
};

const RegisterWnd<qyYuanzhengPlayerWnd> registered(showYuanzhengPlayerWnd);

}  // namespace
