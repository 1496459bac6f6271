/*
 * Declares the functions that open the artifact windows, each with its window class, its refresh
 * method and the arguments passed on to it.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

struct ArtifactEntry;

OPENER(showArtifactWnd, qyArtifactWnd, refresh, Free30);
OPENER(showArtifactUpWnd, qyArtifactUpWnd, refresh, Free30, ArtifactEntry artifact, int setId);
OPENER(showArtifactUpAckWnd, qyArtifactUpAckWnd, refresh, Free30, ArtifactEntry artifact);
OPENER(showArtifactSetUpWnd, qyArtifactSetUpWnd, refresh, Free30, int setId);
/* Takes the set first, while showArtifactUpWnd takes the artifact first. */
OPENER(showArtifactStarUpWnd, qyArtifactStarUpWnd, refresh, Free30, int setId, ArtifactEntry artifact);
OPENER(showArtifactStarUpTipWnd, qyArtifactStarUpTipWnd, refresh, Plain);
OPENER(showArtifactWheelWnd, qyArtifactWheelWnd, refresh, Free30);
OPENER(showArtifactWheelRankWnd, qyArtifactWheelRankWnd, refresh, Free30, Value ranks);
