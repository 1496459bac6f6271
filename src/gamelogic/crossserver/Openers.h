#pragma once
#include "gamelogic/scene/Opener.h"

enum class ECSRuleTab;
enum class ECSFightType;
enum class ECSResult;

OPENER(showLadderUpWnd, qyShowLadderUpWnd, refresh, Modal | Back | Free30);
OPENER(showCrossServerList, qyCrossServerListWnd, refresh, Modal | Back);
OPENER(showCSWarHallWnd, qyCSWarHallWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showCSLadderWnd, qyCSLadderWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showCSOpenWnd, qyCSOpenWnd, refresh, Modal | Back | Free30);
OPENER(showCSWorshipWnd, qyCSWorshipWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showCSPastWnd, qyCSPastWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showCSLogWnd, qyCSLogWnd, refresh, Modal | Back | Free30, Value logs);
OPENER(showCSMatchWnd, qyCSMatchWnd, refresh, Modal | Back | Free30, ECSFightType wanted);
OPENER(showCSPlayerWnd, qyCSPlayerWnd, refresh, Modal | Back | Free30, OrNone<Value> player);
OPENER(showCSLadderPlayerWnd, qyCSLadderPlayerWnd, refresh, Modal | Back | Free30, Value player);
OPENER(showCSResultWnd, qyCSResultWnd, refresh, Modal | Back | Free30, ECSResult kind);
OPENER(showCSYesNoWnd, qyCSYesNoWnd, refresh, Modal | Back | Free30, Value grading);
OPENER(showCSRuleWnd, qyCSRuleWnd, refresh, Modal | Back | Free30, OrNone<ECSRuleTab> tab);
