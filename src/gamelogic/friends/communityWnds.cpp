#include "base/util/ClientSettings.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

// Windows that lead out of the game, to where its players meet.
namespace {

void openPage(std::string_view setting) {
    g_GlobalUtil->GameCallSDKFunction("openurl", clientSetting(setting));
}

/// Recommends the game's companion and the players' community.
class qyInviteAppWnd : public qyBaseWnd {
public:
    qyInviteAppWnd() : qyBaseWnd("friends/invite_app") {}
    void refresh() { part<ScrollView>("scroll").scrollToTop(); }

private:
    void build() override {
        onTap("btnGoto", [] {
            openPage(g_GlobalUtil->getTargetPlatform() == "ios" ? "invitedAppPageIos" : "invitedAppPage");
        });
        onTap("btnDiscord", [] { openPage("communityPage"); });
    }
};

/// Invites the player to follow the game's official page.
class qyFacebookWnd : public qyBaseWnd {
public:
    qyFacebookWnd() : qyBaseWnd("friends/official_page") {}

private:
    void build() override {
        onTap("btnFacebook", [] {
            openPage("officialPage");
            g_Self->kSetHandler->setFacebookFirstFollow(true);
        });
        onTap("btnRule", [] { openPage("privacyPage"); });
    }
};

/// Takes in what the player has achieved.
class qyGpAchieveSub : public qyBaseWnd {
public:
    qyGpAchieveSub() : qyBaseWnd("friends/achievement") {}

private:
    void build() override {
        constexpr int kSubmitted = 11724;
        onTap("btnSub", [] { g_Bubble.bubbleInfo(kSubmitted); });
    }
};

const RegisterWnd<qyInviteAppWnd> appRegistered(showInviteAppWnd);
const RegisterWnd<qyFacebookWnd> pageRegistered(showFacebookWnd);
const RegisterWnd<qyGpAchieveSub> achievementRegistered(showGpAchieveSubWnd);

}  // namespace
