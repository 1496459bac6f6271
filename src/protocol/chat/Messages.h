/*
 * Names the messages for chat, horns, reports and fights between players. WS_Chat_Send keeps the
 * sender's details in the second of its two lists, apart from the record in the first.
 */
#pragma once
#include "protocol/Messages.h"

COMPLETED(WS_Chat_Send, (record),
          (ChatType, ChatMsg, SenderId, SenderName, SenderLevel, SenderHeadId, SenderHeadBorderId,
           SenderVipLevel, SenderOfficeId, SenderOfficeQuality, ChatTm, IsHorn, TargetId, LinkList));
NOTICE(WS_Chat);
NOTICE(WS_ChatRecord);
NOTICE(WS_Scroll);
MESSAGE(WS_Common_BuyHorn, Count);
MESSAGE(WS_Common_FightStart, PlayerId, arenaCommon);
SIGNED(WS_Common_FightResult, (PlayerId, RandomSeed, Result), (Energy));
COMPLETED(WS_Chat_TipOff, (player, Content),
          (AreaId, GroupId, ChannelId, LRoleId, LRole, LLevel, LVip, RRoleId, RRole, RLevel, RVip, Time));
