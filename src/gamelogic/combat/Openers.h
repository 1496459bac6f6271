#pragma once
#include "gamelogic/scene/Opener.h"

enum class EBarrageDungeonType;

OPENER(showShowNewBossWnd, qyShowNewBossWnd, refresh, Modal | Back | Free30, int bossTemplateId, int section,
       int round);
OPENER(showCombat, qyCombatWnd, refresh, Modal | Back | Covers);
OPENER(showCombatFocus, qyCombatFocusWnd, refresh, Modal | Back);
OPENER(showCombatQte, qyCombatFocusWnd, refresh, Modal | Back);
OPENER(showCombatPause, qyCombatPauseWnd, refresh, Modal | Back);
OPENER(showBulletScreen, qyBulletScreenWnd, refresh, Modal | Back | Reshown | Free30,
       EBarrageDungeonType dungeonType, int levelId, int wave);
OPENER(startCombatTalk, qyCombatTalkWnd, start, Modal | Back, int section);
OPENER(showCombatTalk, qyCombatTalkWnd, nothing, Modal | Back);

WND_CALL(newRoundOfTalk, qyCombatTalkWnd, talk, bool, int enemyWave, int round);
WND_CALL(finishTalk, qyCombatTalkWnd, finish, void);
