#include "base/text/formatText.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
#include "tables/tavern/TavernEnums.h"

namespace {

constexpr int kQuestion = 23201;

/// Asks before ten draws, until the player wants no more of it.
class qyPubTenNotifyWnd : public qyBaseWnd {
public:
    qyPubTenNotifyWnd() : qyBaseWnd("tavern/ask_ten") {}

    void refresh(EBarType pool) {
        pool_ = pool;
        setText("lbQuestion", formatText(kQuestion, awardsText({qyPubHandler::drawPrice(pool, 10)})));
        part<TickBox>("tkNoMore").setTicked(false);
    }

private:
    void build() override {
        onTap("btnSure", [this] {
            hide();
            g_Self->kPubHandler->draw(pool_, 10);
        });
        part<TickBox>("tkNoMore").onChange([this] {
            g_Self->kSetHandler->setChoukaNotifyState(!part<TickBox>("tkNoMore").isTicked());
        });
    }

    EBarType pool_ = EBarType::Normal;
};

const RegisterWnd<qyPubTenNotifyWnd> registered(showPubTenNotifyWnd);

}  // namespace
