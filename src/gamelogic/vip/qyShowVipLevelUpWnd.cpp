/*
 * Shows the player's present VIP level with an animation and offers a way to the privileges. The
 * level is read from the player at each refresh, so it must have been updated before the window is
 * opened.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/vip/Openers.h"

namespace {

/// Celebrates the player's new VIP level, until a tap.
class qyShowVipLevelUpWnd : public qyBaseWnd {
public:
    qyShowVipLevelUpWnd() : qyBaseWnd("vip/level_up") {}

    void refresh() {
        setText("lbLevel", formatText(texts::VipNumber, g_Self->getVipLevel()));
        layout()->play("appear", root());
    }

private:
    void build() override {
        onTap("btnPrivileges", [this] {
            // This window goes first, then the VIP window opens on its privileges tab.
            hide();
            showVipTequan();
        });
    }
};

const RegisterWnd<qyShowVipLevelUpWnd> registered(showVipLevelUpWnd);

}  // namespace
