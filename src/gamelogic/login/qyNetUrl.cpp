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

/// Paths begin with the slash that an address may end with.
std::string hostOf(std::string address) {
    while (address.ends_with('/')) address.pop_back();
    return address;
}

}  // namespace

qyNetUrl::qyNetUrl()
    : qyNetUrl(accountServer(), clientSetting("loginServer"), clientSetting("areaServer"),
               clientSetting("reportServer")) {}

qyNetUrl::qyNetUrl(const std::string& host) : qyNetUrl(host, host, host, host) {}

qyNetUrl::qyNetUrl(const std::string& account, const std::string& login, const std::string& area,
                   const std::string& report)
    : qy_account_api(hostOf(account)),
      loginServer_url(hostOf(login) + "/api_lite/login?"),
      visitorInit_url(hostOf(login) + clientSetting("visitorInit") + '?'),
      areaReq_url(hostOf(area) + "/api_lite/?data="),
      reportgameData_url(hostOf(report) + "/report_lite/client_report") {}
