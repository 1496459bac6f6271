/*
 * Names the messages of signing in. HTTP requests and answers are declared apart, so AS_AreaList
 * stands here twice, while the LS_ names and AS_ErrorCode are answers only.
 */
#pragma once
#include "protocol/Messages.h"

HTTP_ANSWER(LS_ErrorCode);
HTTP_ANSWER(LS_Login);
HTTP_ANSWER(LS_VisitorInit);
HTTP_ANSWER(LS_VisitorBind);
HTTP_ANSWER(AS_ErrorCode);
HTTP_REQUEST(AS_AreaList);
HTTP_ANSWER(AS_AreaList);
HTTP_REQUEST(AS_ServerSelect);
HTTP_ANSWER(AS_ServerSelect);
HTTP_REQUEST(AS_RoleInfo);
HTTP_ANSWER(AS_RoleInfo);
HTTP_REQUEST(AS_NoticeList);
HTTP_ANSWER(AS_NoticeList);
HTTP_REQUEST(AS_CommonTranslate);
HTTP_ANSWER(AS_CommonTranslate);
/* The first list is empty but still has to be there; all fields stand in the second. */
COMPLETED(WS_Login_Game, (),
          (ServerId, ChannelId, AccountId, Account, IMEI, Version, Platform, Ticket, Guid, Lang));
MESSAGE(WS_Login_Out);
MESSAGE(WS_Login_GameComplete);
MESSAGE(WS_Common_GetGameEnv);
