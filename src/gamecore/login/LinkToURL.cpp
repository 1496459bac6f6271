#include "gamecore/login/LinkToURL.h"

#include "base/util/qyUtil.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/qyLogin.h"

void qyUtil::LinkToURL(std::string_view link) {
    g_GlobalUtil->GameCallSDKFunction("openurl", linkAddress(link, g_Login ? g_Login->Guid : ""));
}
