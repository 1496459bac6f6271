#include "base/text/qyLanguage.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/vip/Openers.h"

namespace {

/// Celebrates the player's new VIP level, until a tap.
class qyShowVipLevelUpWnd : public qyBaseWnd {
public:
    qyShowVipLevelUpWnd() : qyBaseWnd("vip/level_up") {}

    void refresh() {
        constexpr int kVipLevel = 13137;
        setText("lbLevel", formatText(kVipLevel, g_Self->getVipLevel()));
        layout()->play("appear", root());
    }

private:
    void build() override {
        onTap("btnPrivileges", [this] {
            hide();
            showVipTequan();
        });
    }
};

const RegisterWnd<qyShowVipLevelUpWnd> registered(showVipLevelUpWnd);

}  // namespace
