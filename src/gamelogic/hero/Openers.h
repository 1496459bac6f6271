#pragma once
#include "gamelogic/scene/Opener.h"

enum class ECountryType;
enum class EFateType;
enum class EHeroDetailTab;
enum class EHeroTabType;
struct Award;
struct TempleRoom;

OPENER(showHeroListWnd, qyHeroListWnd, refresh, Modal | Back | Fade | Covers);
WND_CALL(selectHeroListTab, qyHeroListWnd, selectTab, void, int tab);
OPENER(showHeroDetailWnd, qyHeroDetailWnd, refresh, Modal | Back | Fade | Covers, int templateId,
       OrNone<std::vector<int>> heroList, OrNone<EHeroTabType> listKind, OrNone<EHeroDetailTab> tab);
OPENER(showHeroSelectWnd, qyHeroSelectWnd, nothing, Modal | Back);
OPENER(selectHeroToSwapEquip, qyHeroSelectWnd, refreshSwapEquip, Modal | Back, int templateId);
OPENER(selectHeroAsPartner, qyHeroSelectWnd, refreshPartner, Modal | Back, int partnerIndex,
       int masterTemplateId);
OPENER(selectHeroToReset, qyHeroSelectWnd, refreshHeroSelCallback, Modal | Back,
       std::function<void(int templateId)> callback);
OPENER(selectHeroToInherit, qyHeroSelectWnd, refreshHeroChuangongCallback, Modal | Back,
       std::function<void(int templateId)> callback, OrNone<std::vector<int>> cannotSelList);
OPENER(showHeroSwapWnd, qyHeroSwapWnd, refresh, Modal | Back | Fade | Covers, int chosenTemplateId,
       int currentTemplateId);
OPENER(showHeroAwakeWnd, qyHeroAwakeWnd, refresh, Modal | Back | Free30, int templateId);
OPENER(showHeroDetailAddExpWnd, qyHeroDetailWnd_AddExp, refresh, Modal | Back | Free30, int templateId);
WND_CALL(redrawHeroLevelUp, qyHeroDetailWnd_AddExp, refreshAct, void);
WND_CALL(redrawHeroDetail, qyHeroDetailWnd, refreshUpdate, void);
WND_CALL(previewHeroLevel, qyHeroDetailWnd, previewLevel, void, int level, double expPercent);
WND_CALL(touchHeroDetailTab, qyHeroDetailWnd, onTouch, void, EHeroDetailTab tab);
WND_CALL(showNextHeroInDetail, qyHeroDetailWnd, onRight, void);
OPENER(showUniversalFragWnd, qyUniversalFragWnd, refresh, Modal | Back | Free30, int templateId);
OPENER(showHeroTagWnd, qyHeroTagWnd, refresh, Modal | Back | Free30);
OPENER(showHeroTagDetailWnd, qyHeroTagDetailWnd, refresh, Modal | Back | Free30, int tagId);
OPENER(showHeroTagTipWnd, qyHeroTagTipWnd, refresh, Modal | Back | Free30, OrNone<bool> ownSideOnly);
OPENER(showEquipFateListWnd, qyHeroDetailWnd_EquipFate, refresh, Modal | Back | Free30, int heroTemplateId,
       EFateType fateType);
OPENER(showAwakeSuccessWnd, qyShowHeroAwakeWnd, refresh, Modal | Back | Free30);
OPENER(showHeroStarUpWnd, qyShowHeroStarUpWnd, refresh, Modal | Back | Free30, EHeroDetailTab tab);
OPENER(showHeroGetWay, qyGetWayNewHeroWnd, refresh, Modal | Back | Free30, int templateId,
       OrNone<Award> need);
OPENER(showSkillDescTips, qySkillDescTipsWnd, refresh, Modal | Back, int heroTemplateId, int skillId,
       int level, int slot);
OPENER(showHeroPreview, qyHeroPreviewWnd, refresh, Modal | Back | Free30 | Covers, ECountryType country,
       OrNone<int> heroId);
OPENER(showHeroFateWnd, qyHeroFateWnd, refresh, Modal | Back | Free30, int templateId);
OPENER(showHeroCommentWnd, qyHeroCommentWnd, refresh, Modal | Back | Fade);
OPENER(showHeroHandbookWnd, qyHeroHandbookWnd, refresh, Modal | Back | Fade | Covers);
OPENER(showHandBookListWnd, qyHandBookListWnd, nothing, Modal | Back | Free30);
OPENER(showHeroFasionTipWnd, qyHeroFationTipWnd, refresh, Modal | Back | Fade, int templateId);
OPENER(showHeroAtlasWnd, qyHeroAtlasWnd, refresh, Back | Free30 | Covers);
OPENER(showHeroAtlasDetailWnd, qyHeroAtlasDetailWnd, refresh, Modal | Back | Free30, int atlasId);
OPENER(showHeroTempleWnd, qyHeroTempleWnd, refresh, Modal | Back | Free30 | Covers, int roomTab);
OPENER(showHeroTempleSelectWnd, qyHeroTempleSelectWnd, refresh, Modal | Back | Free30, int roomTab,
       TempleRoom room);
OPENER(showHeroSoulHall, qyHeroSoulHallWnd, refresh, Modal | Back | Fade | Covers);
OPENER(showHeroSoulView, qyHeroSoulViewWnd, refresh, Modal | Back | Free30 | Covers, int hallId);
OPENER(showHeroSoulList, qyHeroSoulListWnd, refresh, Modal | Back | Free30 | Covers, int hallId,
       int position);
OPENER(showHeroSoulDetail, qyHeroSoulDetailWnd, refresh, Modal | Back | Free30, int hallId, int position);
OPENER(showHeroSoulRank, qyHeroSoulRankWnd, refreshDetail, Modal | Back | Free30);
