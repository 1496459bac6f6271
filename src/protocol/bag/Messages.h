/*
 * Names the messages about bag items, equipment, gems, decomposing, resetting heroes and passing
 * growth on, each with its fields. Those that raise a piece or change its holes and gems point to
 * it by SrcSlot, whereas WS_Equip_ConfirmResolve takes an EquipId. The Chuangong pair names source
 * before destination. COMPLETED entries have two field lists, MESSAGE entries one.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Bag_SaleItem, ItemList);
MESSAGE(WS_Bag_OpenBox, TemplateId, Count);
MESSAGE(WS_Bag_ItemCompose, TemplateId, Count);
COMPLETED(WS_Bag_SelectableBoxPreView, (bagItem), (TemplateId));
MESSAGE(WS_Bag_SelectableBoxOpen, TemplateId, Count, Index);
MESSAGE(WS_Bag_SaleLimit);
MESSAGE(WS_Bag_OpenGiftCard, Count);
MESSAGE(WS_Equip_ConfirmResolve, EquipId);
MESSAGE(WS_Equip_Upgrade, SrcSlot, ToLevel);
MESSAGE(WS_Equip_Cuilian, SrcSlot, ItemTid, Count);
MESSAGE(WS_Equip_Compose, TemplateId);
MESSAGE(WS_Equip_OpenHole, SrcSlot);
MESSAGE(WS_Equip_RefreshHole, SrcSlot, equipment);
MESSAGE(WS_Equip_GemSet, SrcSlot, Index, GemTid);
MESSAGE(WS_Equip_GemRemove, SrcSlot, Index);
MESSAGE(WS_Equip_UpStar, SrcSlot);
MESSAGE(WS_Equip_QualityUpgrade, SrcSlot);
MESSAGE(WS_Bag_GemCompose, ItemList);
MESSAGE(WS_Bag_FastGemCompose, ToLevel);
COMPLETED(WS_Equip_Decompose, (selection), (EquipList, FragList));
COMPLETED(WS_HeroFrag_Decompose, (selection), (FragList));
MESSAGE(WS_Hero_CalcReset, TemplateId, Diamond);
MESSAGE(WS_Hero_ConfirmReset, TemplateId, Diamond);
MESSAGE(WS_Hero_Chuangong, SrcHero, DstHero);
MESSAGE(WS_Equip_Chuangong, SrcSlot, DstSlot);
