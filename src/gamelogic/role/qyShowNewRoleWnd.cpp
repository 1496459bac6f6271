#include "gamecore/GameData.h"
#include "gamecore/show/qyUIAnimation.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// The figure and the name that the player has chosen. The story goes on when it closes.
class qyShowNewRoleWnd : public qyBaseWnd {
public:
    qyShowNewRoleWnd() : qyBaseWnd("role/new_role") {}

    void refresh(int avatarId) {
        setText("lbName", g_GameData.BaseInfo.RoleName);
        avatar_->refreshAvatarId(avatarId);
        avatar_->playAnimationOnce("win", "idle");
        layout()->play("appear", root());
    }

private:
    void build() override {
        avatar_ = addNew<qyUIAnimation>(part("figure"));
        onTap("btnGoOn", [this] { requestClose(CloseReason::Button); });
    }
    void onHidden() override { showGuideXianziWnd(); }

    qyUIAnimation* avatar_ = nullptr;
};

const RegisterWnd<qyShowNewRoleWnd> registered(showNewRoleWnd);

}  // namespace
