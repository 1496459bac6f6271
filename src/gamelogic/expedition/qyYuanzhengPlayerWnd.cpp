#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

constexpr int kHeroes = 5;

/// Who holds a level of the expedition, and with which heroes.
class qyYuanzhengPlayerWnd : public qyBaseWnd {
public:
    qyYuanzhengPlayerWnd() : qyBaseWnd("expedition/opponent") {}

    void refresh(Value opponent, int level) {
        opponent_ = std::move(opponent);
        level_ = level;
        showPlayer(part("player"), opponent_["PlayerTipsInfo"]);
        for (int place = 0; place < kHeroes; ++place) {
            const Value& hero = opponent_["HeroList"][place];
            auto& icon = part<qyItem>(fmt::format("hero.{}", place + 1));
            icon.setVisible(hero.isRecord());
            if (hero.isRecord()) icon.refreshHero(readAs<HeroEntry::Base>(hero));
        }
        arrange(root());
    }

private:
    void build() override {
        onTap("btnFight", [this] {
            hide();
            g_Self->kYuanzhengHandler->currBtnIndex = level_;
            showEmbattleYuanzheng(opponent_, level_);
        });
    }

    Value opponent_;
    int level_ = 0;
};

const RegisterWnd<qyYuanzhengPlayerWnd> registered(showYuanzhengPlayerWnd);

}  // namespace
