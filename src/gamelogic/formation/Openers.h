/*
 * Declares the calls by which other code opens the formation windows and talks to them, without
 * including the window classes. An OPENER ties a function to a window class and to the method that
 * receives its arguments; a WND_CALL does the same for a method of a window that has been opened.
 * The embattle openers that describe a battle all end in qyEmbattleWnd::prepare, most of them
 * through a small method in qyEmbattleWnd.cpp that builds the Challenge.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

// Forward declarations are enough to declare the openers. Code that passes one of these structs by
// value must include its full definition itself.
enum class ELevelType;
enum class ETrialType;
struct Challenge;
struct FriendBoss;
struct PlayerLineUp;
struct qyTechRecord;

OPENER(showFormationWnd, qyFormationWnd, refresh, Covers);
OPENER(showFormationTip, qyFormationTipWnd, refresh, TouchesBeneath | Free30, const qyTechRecord* formation);
OPENER(createEmbattleWnd, qyEmbattleWnd, nothing, Covers);
// Redraws both grids for the challenge that the screen already holds. Scene, helpers and buttons
// stay as the last prepare left them.
OPENER(showEmbattleAndRefreshItems, qyEmbattleWnd, refreshItems, Covers);
/// For any kind of battle; the others below know theirs.
OPENER(showEmbattle, qyEmbattleWnd, prepare, Covers, Challenge challenge);
// forceId decides the player level that the fight asks for, and levelId becomes the combat's talk
// id.
OPENER(showEmbattleLevel, qyEmbattleWnd, refreshLevel, Covers, ELevelType levelType, int forceId,
       int levelId);
OPENER(showEmbattleArena, qyEmbattleWnd, refreshArena, Covers, PlayerLineUp opponent);
// Chat and friend are the two openers here that take a way back from the caller.
OPENER(showEmbattleChat, qyEmbattleWnd, refreshChat, Covers, PlayerLineUp opponent,
       OrNone<std::function<void()>> wayBack);
OPENER(showEmbattleFriend, qyEmbattleWnd, refreshFriend, Covers, PlayerLineUp opponent,
       OrNone<std::function<void()>> wayBack);
OPENER(showEmbattleFriendBoss, qyEmbattleWnd, refreshFriendBoss, Covers, FriendBoss boss);
OPENER(showEmbattleLegionBoss, qyEmbattleWnd, refreshLegionBoss, Covers, int bossId);
OPENER(showEmbattleLegionMem, qyEmbattleWnd, refreshLegionMem, Covers, PlayerLineUp opponent);
OPENER(showEmbattlePata, qyEmbattleWnd, refreshPata, Covers, PlayerLineUp opponent, int layer);
OPENER(showEmbattleYuanzheng, qyEmbattleWnd, refreshYuanzheng, Covers, PlayerLineUp opponent,
       int buttonIndex);
OPENER(showEmbattleTrial, qyEmbattleWnd, refreshTrial, Covers, ETrialType trialType, int level);
OPENER(showEmbattleWorldRes, qyEmbattleWnd, refreshWorldRes, Covers, int nodeId);
OPENER(showEmbattleWorldHorse, qyEmbattleWnd, refreshWorldHorse, Covers, int nodeId, PlayerLineUp opponent);
OPENER(showEmbattleWorldBoss, qyEmbattleWnd, refreshWorldBoss, Covers, int bossId, OrNone<bool> hasHint);
OPENER(showTeamForce, qyTeamForceWnd, refresh, Free30);
OPENER(showFightPowerUpWnd, qyFightPowerUpWnd, refresh, TouchesBeneath | NoBackKey | Free30);

// Shows the windows beneath again and runs the mode's way back, but does not hide the screen as
// requestClose does.
WND_CALL(leaveEmbattle, qyEmbattleWnd, gotoPrevWnd, void);
// Has to follow the opener, since prepare empties the team.
WND_CALL(setEmbattleTeam, qyEmbattleWnd, setTeam, void, Value helpers);
WND_CALL(getEmbattleTeam, qyEmbattleWnd, team, Value);
WND_CALL(runAutoFormation, qyFormationWnd, onAutoFormation, void);
WND_CALL(setFormEmbattleWnd, qyFormationWnd, setFormEmbattleWnd, void, bool fromEmbattle);
