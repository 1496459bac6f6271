/*
 * Declares the messages that set a player's name, portrait, portrait border, sex and signature,
 * with their fields.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Common_SetFirst, AvatarId, RoleName);
MESSAGE(WS_Common_SetRoleName, RoleName);
MESSAGE(WS_Common_SetHeadId, HeadId);
MESSAGE(WS_Common_SetHeadBorderId, HeadBorderId);
MESSAGE(WS_Common_ActHeadBorderId, HeadBorderId);
MESSAGE(WS_Common_SetSex);
MESSAGE(WS_Common_SetSignature, Signature);
