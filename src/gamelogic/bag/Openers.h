/*
 * Declares the functions through which other code opens the windows for the bag, equipment and
 * decomposing, without including the window classes. Each OPENER names the function, the window
 * class, the method that takes the arguments and the display flags, followed by the parameters.
 * Each WND_CALL reaches a further method of a class that an OPENER here also names. Parameters
 * marked OrNone stand last in their lists.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

// A scoped enum declared without a type has int beneath it. The full definitions must keep int as
// well, or they conflict with these declarations.
enum class EBagItemOption;
enum class EBatchType;
enum class EDecomposeTab;
enum class EEquipForgeTab;
enum class EEquipType;
enum class EHoleOperation;
enum class ELevelType;
enum class ELinkType;
// Incomplete types are enough to declare a function that takes them by value, but whoever calls it
// with one needs the full definition and must include it.
struct Award;
struct EquipEntry;
struct FragEntry;
struct ItemEntry;
struct Pick;
struct qyItemRecord;

OPENER(showStuffConvertWnd, qyStuffConvertWnd, nothing, Free30);
OPENER(showFragComposeWnd, qyFragComposeWnd, refresh, Free30, FragEntry fragment, OrNone<ELinkType> linkType);
OPENER(showEquipSelectWnd, qyEquipSelectWnd, refresh, Free30, int heroTemplateId, EEquipType place);
WND_CALL(wearSelectedEquip, qyEquipSelectWnd, onEquipUp, void);
OPENER(showEquipDetailWnd, qyEquipDetailWnd, refresh, Fade | Covers, EquipEntry equip,
       OrNone<int> wearerTemplateId, OrNone<EEquipForgeTab> tab);
// Also called when WS_Equip_Cuilian_Ack reports a failure.
WND_CALL(redrawEquipDetail, qyEquipDetailWnd, refreshCurEquip, void);
// Called with the id of the piece once a reroll has given it holes of one shape.
WND_CALL(lockEquipXilian, qyEquipDetailWnd, lockXilian, void, ToldId equipId);
OPENER(showEquipGemTip, qyEquipDetail_GemTip, refresh, Free30, Value gemSlot, int heroTemplateId,
       EquipEntry equip, int holeIndex);
OPENER(showGemsSelect, qyEquipDetail_GemsSelectWnd, refresh, Free30, Value gemSlot, int heroTemplateId,
       EquipEntry equip, int holeIndex);
OPENER(showEquipCuilianSelect, qyEquipDetail_CuilianSelectWnd, setSelectdList, Free30, Value selected,
       int startIndex);
OPENER(showXilianYesWnd, qyEquipDetail_XilianYesWnd, refresh, Free30, EHoleOperation operation,
       EquipEntry equip, int heroTemplateId, OrNone<int> holeIndex);
/// The subject is one piece with its record, or without one the selection as WS_Equip_Decompose takes it.
OPENER(showEquipResolveWnd, qyEquipResolveWnd, refresh, Fade, Value subject,
       OrNone<const qyItemRecord*> ofSinglePiece);
OPENER(showEquipTipsWnd, qyEquipTipsWnd, refreshEquip, Free30, EquipEntry equip, OrNone<int> heroTemplateId,
       OrNone<EEquipType> place);
OPENER(showBagWnd, qyBagWnd, refresh, Fade | RefreshFirst | Covers);
OPENER(showBagTimeLimitWnd, qyBagTimeLimitWnd, refresh, Fade | RefreshFirst);
OPENER(showBagBatchWnd, qyBagBatchWnd, refresh, Fade | RefreshFirst);
OPENER(showBagItemInfoWnd, qyBagItemInfoWnd, nothing, Free30, Value item, OrNone<Value> second,
       OrNone<Value> third);
// This and the next two openers share one window class and differ in the method that fills it, so
// a change to the window touches all three uses.
OPENER(showItemCountSelcetWnd, qyItemCountSelectWnd, refresh, Free30, ItemEntry item, EBagItemOption option);
OPENER(showOtherCountSelcetWnd, qyItemCountSelectWnd, refreshOther, Free30, int maxCount);
OPENER(showMagnifierCountSelcetWnd, qyItemCountSelectWnd, refreshMagnifier, Free30, int count, int chapterId,
       ELevelType levelType);
OPENER(showItemBatchWnd, qyItemBatchWnd, refresh, Free30, EBatchType batchType, Value data,
       OrNone<int> maxCount, OrNone<Value> activityId, OrNone<Value> extra);
OPENER(showItemBatchConfirmWnd, qyItemBatchConfirmWnd, refresh, Free30, EBatchType batchType, Value data,
       Value activityId, int count);
// Opened from the answer to a box preview, with the awards to choose from and the item that was
// asked about. The answer to opening the box closes it when nothing is left to open.
OPENER(showItemCanSelcetWnd, qyItemCanSelectWnd, refresh, Free30, std::vector<Award> awards, ItemEntry item);
OPENER(showDecomposeList, qyDecomposeListWnd, refresh, Covers, OrNone<EDecomposeTab> tab);
// Hands over the awards from the answer to WS_Hero_CalcReset_Req, which is only a preview; the
// reset itself has its own answer.
WND_CALL(showResetReturns, qyDecomposeListWnd, refreshResetItems, void, std::vector<Award> returns);
// The current picks go in by value and the new ones come back through onChosen, so the caller's
// own list changes only if its callback does so. The equipment and hero selections below have the
// same shape.
OPENER(showGemsDecomposeSelect, qyGemsDecomposeSelectWnd, setSelectdList, Free30, std::vector<Pick> selected,
       std::function<void(const std::vector<Pick>&)> onChosen);
OPENER(showGemsDecomposeSet, qyGemsDecomposeSetWnd, refresh, Free30);
OPENER(showEquipChuangonSelect, qyEquipChuangongSelectWnd, refresh, Free30, std::vector<ToldId> cannotSelList,
       std::function<void(const EquipEntry&)> onChosen);
OPENER(showEquipDecomposeSelect, qyEquipDecomposeSelectWnd, setSelectdList, Free30,
       std::vector<Pick> selected, std::function<void(const std::vector<Pick>&)> onChosen);
OPENER(showEquipDecomposeSet, qyEquipDecomposeSetWnd, refresh, Free30);
// Takes the held stack and hands back a bare number, so the callback has to know which stack was
// meant.
OPENER(showDecomposeCountSelcetWnd, qyDecomposeCountSelectWnd, refresh, Free30, FragEntry held,
       std::function<void(int)> onChosen);
OPENER(showHeroDecomposeHeroSelect, qyHeroDecomposeHeroSelectWnd, setSelectdList, Free30,
       std::vector<Pick> selected, std::function<void(const std::vector<Pick>&)> onChosen);
OPENER(showDecomposeHeroCountSelcetWnd, qyDecomposeHeroCountSelectWnd, refresh, Free30, FragEntry held,
       std::function<void(int)> onChosen);
OPENER(showBoxPreViewWnd, qyBoxPreViewWnd, refresh, Free30, const qyItemRecord* box);
OPENER(showComposeWnd, qyComposeWnd, refresh, Fade, int templateId, OrNone<qyBaseWnd*> from,
       OrNone<int> neededCount);
OPENER(showGetWayWnd, qyGetWayWnd, refresh, Plain, int templateId, OrNone<qyBaseWnd*> from,
       OrNone<Award> need);
OPENER(showEquipXilianYesNoWnd, qyEquipXilianYesNoWnd, refresh, Free30, std::function<void()> onYes);

/// Shows the ways to an item, or composes it. `from` is the window that asks, `need` what it lacks.
void openGetWay(int templateId, qyBaseWnd* from = nullptr);
// Has no default arguments, so a call with one or two arguments always means the overload above.
void openGetWay(int templateId, qyBaseWnd* from, const Award& need);
