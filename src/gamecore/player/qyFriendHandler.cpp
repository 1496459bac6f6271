/*
 * Opens the friends window at once, or requests the friends and opens it when updateFriendinfo
 * delivers them.
 */
#include "gamecore/player/qyFriendHandler.h"

#include "gamebase/window/WindowHost.h"
#include "gamecore/net/qyWsMsgHandler.h"

void qyFriendHandler::openFriend() {
    bfriendinfoReq_ = frienddata.isNothing();
    if (bfriendinfoReq_) return g_WsMsgHandler->WS_Friends_GetData_Req();
    WindowHost::current().open("showFriendWnd", WndArgs());
}

void qyFriendHandler::updateFriendinfo(const Value& data) {
    frienddata = data;
    // An answer of nothing must not reach openFriend, which would send the request again.
    if (bfriendinfoReq_ && !data.isNothing()) openFriend();
}
