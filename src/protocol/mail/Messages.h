/*
 * Names the mail messages; reading and claiming take one MailId, deleting takes DelList.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Mail_GetList);
MESSAGE(WS_Mail_Read, MailId);
MESSAGE(WS_Mail_GetAward, MailId);
MESSAGE(WS_Mail_GetAllAward);
MESSAGE(WS_Mail_Delete, DelList);
