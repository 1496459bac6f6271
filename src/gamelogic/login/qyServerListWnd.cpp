#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/window/RowList.h"
#include "gamecore/login/Events.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/login/serverState.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

enum Text { Asking = 13143 };

/// Here the player picks the game server to enter.
class qyServerListWnd : public qyBaseWnd {
public:
    qyServerListWnd() : qyBaseWnd("login/serverlist") {}

    void refresh() {
        part<RowList>("list").setEmptyText(getStringTable(Asking));
        AS_AreaList_Req();
        AS_RoleInfo_Req();
        showServers();
    }

protected:
    void build() override {
        on(qyGameEvent::Event_Refresh_ServerList, [this] {
            part<RowList>("list").setEmptyText(getStringTable(texts::ServerOutOfReach));
            showServers();
        });
        on(qyGameEvent::Event_Server_Role, [this] { part<RowList>("list").refill(); });
    }

private:
    void showServers() {
        if (const auto last = g_Login->getServerById(g_Login->lastServerId)) {
            setText("lbLast", last->ServerName);
            arrange(part("last"));
        }
        part<RowList>("list").fill(readAs<std::vector<GameServerInfo>>(g_Login->areaInfo["ServerList"]),
                                   [this](Row& row, const GameServerInfo& server) { fillRow(row, server); });
    }

    void fillRow(Row& row, const GameServerInfo& server) {
        row.setText("lbName", server.ServerName);
        row.part("lbState").setColor(serverStateColor(server.ServerStatus));
        const Value& role = roleOn(server.ServerId);
        row.setText("lbRole", role["RoleName"].text());
        row.setText("lbLevel", role.isRecord() ? formatText(13140, role["Level"]) : "");
        row.onTap([this, id = server.ServerId] { pick(id); });
    }

    static const Value& roleOn(int serverId) {
        return g_Login->areaRoleInfo["RoleList"].entryWith("ServerId", serverId);
    }

    void pick(int serverId) {
        hide();
        g_Login->selectServerId = serverId;
        g_GameEventMgr->sendEvent(qyGameEvent::Event_Select_Server);
    }
};

const RegisterWnd<qyServerListWnd> registered(showServerList);

}  // namespace
