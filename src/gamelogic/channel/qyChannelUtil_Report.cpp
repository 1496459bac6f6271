/*
 * Tells the operator's server that something worth counting has happened on this device, as a
 * signed form built from the sign-in data. A lasting configuration value remembers whether the
 * game was started here before, and so decides which kind of start is reported.
 */
#include "gamelogic/channel/qyChannelUtil_Report.h"

#include "base/util/ClientSettings.h"
#include "base/util/ConfigKey.h"
#include "base/util/ServerEnum.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/qyNetUrl.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "protocol/SignedForm.h"

void qyChannelUtil_Report::reportGameData(EReport what) {
    const platform::Form fields = {{"channelid", std::to_string(toServer(g_Login->channel))},
                                   {"device", g_Login->device},
                                   {"deviceid", g_Login->device_uuid},
                                   {"log_type", Value(what).text()},
                                   {"os", g_Login->os},
                                   {"osvers", g_Login->os_vers}};
    g_HttpMsgHandler->sendPostMsg(g_NetUrl->reportgameData_url,
                                  signForm(fields, clientSetting("reportSalt"), SignedValues::Plain),
                                  E_QY_REPORT);
}

bool qyChannelUtil_Report::reportStart() {
    qyGameCore& core = qyGameCore::Instance();
    // Must be read before the next line writes it. The first start finds it empty and reports
    // FirstStart; later ones find "false", which isn't empty, and report Start.
    const bool isFirst = core.getConfigValue(CONFIG_KEY_FIRST_START_GAME).empty();
    core.setConfigValue(CONFIG_KEY_FIRST_START_GAME, "false");
    reportGameData(isFirst ? EReport::FirstStart : EReport::Start);
    return isFirst;
}
