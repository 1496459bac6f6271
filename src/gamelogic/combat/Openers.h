/*
 * Declares the calls that bring up the battle's windows, each tied to its window class, the
 * refresh that takes the arguments, and its flags.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

enum class EBarrageDungeonType;

OPENER(showShowNewBossWnd, qyShowNewBossWnd, refresh, Free30, int bossTemplateId, int section, int round);
OPENER(showCombat, qyCombatWnd, refresh, Covers);
OPENER(showCombatFocus, qyCombatFocusWnd, refresh, Plain);
/* Shares its window class with showCombatFocus. */
OPENER(showCombatQte, qyCombatFocusWnd, refresh, Plain);
OPENER(showCombatPause, qyCombatPauseWnd, refresh, Plain);
OPENER(showBulletScreen, qyBulletScreenWnd, refresh, Reshown | Free30, EBarrageDungeonType dungeonType,
       int levelId, int wave);
OPENER(showCombatTalk, qyCombatTalkWnd, refresh, Plain, int enemyWave, int round);
