/*
 * Declares the functions through which other code opens the hero windows or reaches into one, so
 * that callers need no window class. An OPENER names the function, the window class, the method
 * that gets the arguments, the display flags and the parameters; a WND_CALL has a return type in
 * place of the flags. The window's source file ties its class to these functions with a
 * RegisterWnd object. So showHeroAtlasDetailWnd(id) ends in qyHeroAtlasDetailWnd::refresh(id), and
 * the two parameter lists have to match.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

/* A scoped enum declared without a base has int beneath it, so these can be passed by value with
   no further include. The structs below stay incomplete: whoever passes one by value needs its
   definition. */
enum class ECountryType;
enum class EFateType;
enum class EHeroDetailTab;
enum class EHeroTabType;
struct Award;
struct TempleRoom;

OPENER(showHeroListWnd, qyHeroListWnd, refresh, Fade | Covers);
WND_CALL(selectHeroListTab, qyHeroListWnd, selectTab, void, int tab);
/* The window's refresh gets the last three as plain values and reads EHeroDetailTab{} as "no tab
   asked for", so a tab whose value is zero couldn't be requested here. */
OPENER(showHeroDetailWnd, qyHeroDetailWnd, refresh, Fade | Covers, int templateId,
       OrNone<std::vector<int>> heroList, OrNone<EHeroTabType> listKind, OrNone<EHeroDetailTab> tab);
OPENER(showHeroSelectWnd, qyHeroSelectWnd, nothing, Plain);
/* This and the next openers lead to the same window class as showHeroSelectWnd, each through a
   method of its own, which is what tells the window the purpose of the choice. */
OPENER(selectHeroToSwapEquip, qyHeroSelectWnd, refreshSwapEquip, Plain, int templateId);
OPENER(selectHeroAsPartner, qyHeroSelectWnd, refreshPartner, Plain, int partnerIndex, int masterTemplateId);
OPENER(selectHeroToReset, qyHeroSelectWnd, refreshHeroSelCallback, Plain,
       std::function<void(int templateId)> callback);
OPENER(selectHeroToInherit, qyHeroSelectWnd, refreshHeroChuangongCallback, Plain,
       std::function<void(int templateId)> callback, OrNone<std::vector<int>> cannotSelList);
OPENER(showHeroSwapWnd, qyHeroSwapWnd, refresh, Fade | Covers, int chosenTemplateId, int currentTemplateId);
OPENER(showHeroAwakeWnd, qyHeroAwakeWnd, refresh, Free30, int templateId);
OPENER(showHeroDetailAddExpWnd, qyHeroDetailWnd_AddExp, refresh, Free30, int templateId);
WND_CALL(redrawHeroLevelUp, qyHeroDetailWnd_AddExp, refreshAct, void);
WND_CALL(redrawHeroDetail, qyHeroDetailWnd, refreshUpdate, void);
WND_CALL(previewHeroLevel, qyHeroDetailWnd, previewLevel, void, int level, double expPercent);
/* Takes the same path as a tap on the tab's button, so a tab whose function is still locked isn't
   selected. */
WND_CALL(touchHeroDetailTab, qyHeroDetailWnd, onTouch, void, EHeroDetailTab tab);
WND_CALL(showNextHeroInDetail, qyHeroDetailWnd, onRight, void);
/* Follows the pager, so it may differ from the id the window was opened with. It is 0 before the
   first refresh. */
WND_CALL(heroInDetail, qyHeroDetailWnd, templateId, int);
OPENER(showUniversalFragWnd, qyUniversalFragWnd, refresh, Free30, int templateId);
OPENER(showHeroTagWnd, qyHeroTagWnd, refresh, Free30);
OPENER(showHeroTagDetailWnd, qyHeroTagDetailWnd, refresh, Free30, int tagId);
OPENER(showHeroTagTipWnd, qyHeroTagTipWnd, refresh, Free30, OrNone<bool> ownSideOnly);
OPENER(showEquipFateListWnd, qyHeroDetailWnd_EquipFate, refresh, Free30, int heroTemplateId,
       EFateType fateType);
OPENER(showAwakeSuccessWnd, qyShowHeroAwakeWnd, refresh, Free30);
OPENER(showHeroStarUpWnd, qyShowHeroStarUpWnd, refresh, Free30, EHeroDetailTab tab);
OPENER(showHeroGetWay, qyGetWayNewHeroWnd, refresh, Free30, int templateId, OrNone<Award> need);
OPENER(showSkillDescTips, qySkillDescTipsWnd, refresh, Plain, int heroTemplateId, int skillId, int level,
       int slot);
OPENER(showHeroPreview, qyHeroPreviewWnd, refresh, Free30 | Covers, ECountryType country, OrNone<int> heroId);
OPENER(showHeroFateWnd, qyHeroFateWnd, refresh, Free30, int templateId);
OPENER(showHeroCommentWnd, qyHeroCommentWnd, refresh, Fade);
OPENER(showHeroHandbookWnd, qyHeroHandbookWnd, refresh, Fade | Covers);
OPENER(showHandBookListWnd, qyHandBookListWnd, nothing, Free30);
OPENER(showHeroFasionTipWnd, qyHeroFationTipWnd, refresh, Fade, int templateId);
OPENER(showHeroAtlasWnd, qyHeroAtlasWnd, refresh, TouchesBeneath | Free30 | Covers);
OPENER(showHeroAtlasDetailWnd, qyHeroAtlasDetailWnd, refresh, Free30, int atlasId);
OPENER(showHeroTempleWnd, qyHeroTempleWnd, refresh, Free30 | Covers, int roomTab);
OPENER(showHeroTempleSelectWnd, qyHeroTempleSelectWnd, refresh, Free30, int roomTab, TempleRoom room);
OPENER(showHeroSoulHall, qyHeroSoulHallWnd, open, Fade | Covers);
OPENER(showHeroSoulView, qyHeroSoulViewWnd, refresh, Free30 | Covers, int hallId);
OPENER(showHeroSoulList, qyHeroSoulListWnd, refresh, Free30 | Covers, int hallId, int position);
OPENER(showHeroSoulDetail, qyHeroSoulDetailWnd, refresh, Free30, int hallId, int position);
OPENER(showHeroSoulRank, qyHeroSoulRankWnd, refreshDetail, Free30);
