#pragma once
#include "gamelogic/scene/Opener.h"

struct ArtifactEntry;

OPENER(showArtifactWnd, qyArtifactWnd, refresh, Modal | Back | Free30);
OPENER(showArtifactUpWnd, qyArtifactUpWnd, refresh, Modal | Back | Free30, ArtifactEntry artifact, int setId);
OPENER(showArtifactUpAckWnd, qyArtifactUpAckWnd, refresh, Modal | Back | Free30, ArtifactEntry artifact);
OPENER(showArtifactSetUpWnd, qyArtifactSetUpWnd, refresh, Modal | Back | Free30, int setId);
OPENER(showArtifactStarUpWnd, qyArtifactStarUpWnd, refresh, Modal | Back | Free30, int setId,
       ArtifactEntry artifact);
OPENER(showArtifactStarUpTipWnd, qyArtifactStarUpTipWnd, refresh, Modal | Back);
OPENER(showArtifactWheelWnd, qyArtifactWheelWnd, refresh, Modal | Back | Free30);
OPENER(showArtifactWheelRankWnd, qyArtifactWheelRankWnd, refresh, Modal | Back | Free30, Value ranks);
