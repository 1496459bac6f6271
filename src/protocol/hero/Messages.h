/*
 * Names the messages about heroes and the fields each is declared with, from growth, skills and
 * equipment to partners, comments, souls and the atlas. The macros come from protocol/Messages.h.
 * MESSAGE takes its fields as one open list, which may be empty.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_SyncData_HeroList);
MESSAGE(WS_HeroFrag_Compose, TemplateId);
MESSAGE(WS_Hero_Upgrade, HeroTid, ItemTid, Count);
MESSAGE(WS_Hero_FastUpgrade, HeroTid);
MESSAGE(WS_Hero_UpgradeSatisfy, DessertTemplateId, HeroTemplateId, ActionType);
MESSAGE(WS_Hero_UpgradeQuality, TemplateId);
MESSAGE(WS_Hero_UpgradeStar, TemplateId);
MESSAGE(WS_Hero_AwakeUpgrade, TemplateId);
MESSAGE(WS_Hero_UpgradeSkill, TemplateId, Index, ToLevel);
MESSAGE(WS_Hero_Xilian, TemplateId, Type, Count);
MESSAGE(WS_Hero_Tupo, TemplateId);
MESSAGE(WS_Hero_ExchangeFate, TemplateId, FateIdRes, FateIdDes);
MESSAGE(WS_Hero_WearEquip, SrcSlot, DstSlot);
MESSAGE(WS_Hero_SwapEquip, SrcHero, DstHero);
MESSAGE(WS_Hero_FastUpgradeEquip, TemplateId);
MESSAGE(WS_Hero_UniversalFragExchange, TemplateId, Count);
MESSAGE(WS_Hero_PutOnPartner, Index, HeroTemplateId, PartnerTemplateId);
MESSAGE(WS_Hero_PutDownPartner, Index, HeroTemplateId);
MESSAGE(WS_HeroComment_AddComment, HeroTemplateId, Content);
MESSAGE(WS_HeroComment_Thumb, HeroTemplateId, UUID);
/* Unlike its neighbours this one takes two bracketed lists, so a field has to be added to the
   right one: HeroTemplateId stands in the first, LastRecordTm in the second. */
COMPLETED(WS_HeroComment_PullComment, (HeroTemplateId), (LastRecordTm));
MESSAGE(WS_Temple_Upgrade, RoomType, FragList);
MESSAGE(WS_HeroSoul_Buy, HallId, Position, HeroSoulId);
MESSAGE(WS_HeroSoul_GetInfo);
MESSAGE(WS_HeroAtlas_Active, Id);
MESSAGE(WS_HeroAtlas_RelationActive, Id);
