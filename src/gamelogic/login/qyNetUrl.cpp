#include "gamelogic/login/qyNetUrl.h"

#include "base/util/ClientSettings.h"
#include "gamebase/channel/qyGlobalUtil.h"

std::unique_ptr<qyNetUrl> g_NetUrl;

namespace {

/// Apple's devices may have one of their own.
const std::string& accountServer() {
    const std::string& apple = clientSetting("accountServerIos");
    return g_GlobalUtil->getTargetPlatform() == "ios" && !apple.empty() ? apple
                                                                        : clientSetting("accountServer");
}

}  // namespace

qyNetUrl::qyNetUrl()
    : qyNetUrl(accountServer(), clientSetting("loginServer"), clientSetting("areaServer"),
               clientSetting("reportServer")) {}

qyNetUrl::qyNetUrl(const std::string& host) : qyNetUrl(host, host, host, host) {}

qyNetUrl::qyNetUrl(const std::string& account, const std::string& login, const std::string& area,
                   const std::string& report)
    : qy_account_api(account),
      loginServer_url(login + "/api_lite/login?"),
      visitorInit_url(login + clientSetting("visitorInit") + '?'),
      areaReq_url(area + "/api_lite/?data="),
      reportgameData_url(report + "/report_lite/client_report") {}
