/*
 * Presents the player's profile beside a tabbed list of heads. The profile is written from the
 * global player data each time, and a change of that data triggers a full refresh, so the buttons
 * only have to open the window for their kind of change. Switching tabs touches the heads alone.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/formatText.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/experience.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/role/qyChangeHeadList.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

constexpr int kTabs = 2;
constexpr int kMale = 21400, kFemale = 21401, kNoSignature = 21402, kNoLegion = 21403;

/// What each button changes.
constexpr std::pair<std::string_view, EChangeBaseInfoType> kChanges[] = {
    {"btnName", EChangeBaseInfoType::E_NAME},
    {"btnSex", EChangeBaseInfoType::E_SEX},
    {"btnSign", EChangeBaseInfoType::E_SIGN},
    {"btnCode", EChangeBaseInfoType::E_CODE},
};

/// The player's profile, with the heads to choose from.
class qySettingWnd : public qyTabWnd {
public:
    qySettingWnd() : qyTabWnd("role/setting") {}

    // Takes the current tab along, so an update of the player's data doesn't throw the list back
    // to the first tab.
    void refresh() {
        showProfile();
        heads_.refresh(currTab<EHeadTab>());
    }

private:
    void build() override {
        for (const auto& [button, change] : kChanges) onTap(button, [change] { showChangeName(change); });
        onTap("btnDetail", [] { showSetDetailWnd(); });
        on(qyGameEvent::Event_Update_BaseInfo, [this] { refresh(); });
        initTab(kTabs);
    }
    void doSelectTab() override { heads_.refresh(currTab<EHeadTab>()); }

    void showProfile() {
        const BaseInfo& player = g_GameData.BaseInfo;
        // The card is a separate value made from the record, so the fighting value, which comes
        // from g_Self, can be added without touching the player's data.
        Value card = toValue(player);
        card.set("FV", g_Self->getFightValue());
        showPlayer(part("player"), card);

        const auto server = g_Login->getCurServer();
        const std::string legion = g_Self->kLegionHandler->detail().LegionBaseInfo.LegionName;
        setText("lbExp", experienceText());
        setText("lbId", player.PlayerId.text());
        // The server may be null, which leaves the label blank.
        setText("lbServer", server ? server->ServerName : "");
        // An empty legion name counts as having no legion.
        setText("lbLegion", legion.empty() ? getStringTable(kNoLegion) : legion);
        // Only 0 reads as female; every other number gives the male text.
        setText("lbSex", getStringTable(player.Sex == 0 ? kFemale : kMale));
        setText("lbSign", player.Signature.empty() ? getStringTable(kNoSignature) : player.Signature);
    }

    qyChangeHeadList heads_{list()};
};

const RegisterWnd<qySettingWnd> registered(showSettingWnd);

}  // namespace
