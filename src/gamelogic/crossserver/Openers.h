/*
 * Declares the functions that open the contest's windows, so that callers needn't know the window
 * classes. Each line names the opener, the window class, its method refresh, the flags and the
 * arguments; the window's own source binds the class to the opener through RegisterWnd.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

/* Scoped enums declared this way have int beneath them and can already be passed. Contestant stays
   incomplete, so a caller that passes one needs its full definition. */
enum class ECSRuleTab;
enum class ECSFightType;
enum class ECSResult;
struct Contestant;

OPENER(showLadderUpWnd, qyShowLadderUpWnd, refresh, Free30);
OPENER(showCrossServerList, qyCrossServerListWnd, refresh, Plain);
OPENER(showCSWarHallWnd, qyCSWarHallWnd, refresh, Free30 | Covers);
OPENER(showCSLadderWnd, qyCSLadderWnd, refresh, Free30 | Covers);
OPENER(showCSOpenWnd, qyCSOpenWnd, refresh, Free30);
OPENER(showCSWorshipWnd, qyCSWorshipWnd, refresh, Free30 | Covers);
OPENER(showCSPastWnd, qyCSPastWnd, refresh, Free30 | Covers);
OPENER(showCSLogWnd, qyCSLogWnd, refresh, Free30, Value logs);
OPENER(showCSMatchWnd, qyCSMatchWnd, refresh, Free30, ECSFightType wanted);
OPENER(showCSPlayerWnd, qyCSPlayerWnd, refresh, Free30, OrNone<Contestant> player);
OPENER(showCSLadderPlayerWnd, qyCSLadderPlayerWnd, refresh, Free30, Contestant player);
OPENER(showCSResultWnd, qyCSResultWnd, refresh, Free30, ECSResult kind);
OPENER(showCSYesNoWnd, qyCSYesNoWnd, refresh, Free30, Value grading);
OPENER(showCSRuleWnd, qyCSRuleWnd, refresh, Free30, OrNone<ECSRuleTab> tab);
