/*
 * Declares the requests and answers for the artifact wheel and for improving artifacts, singly or
 * by set.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_ActivityAct_ArtifactWheel, Count);
MESSAGE(WS_ActivityAct_ArtifactWheelRefresh);
MESSAGE(WS_ActivityAct_ArtifactWheelScore, Score);
MESSAGE(WS_ActivityAct_ArtifactWheelRank);
MESSAGE(WS_Artifact_Upgrade, Id, Count);
MESSAGE(WS_Artifact_UpgradeSet, SetId, Count);
MESSAGE(WS_Artifact_Cuilian, Id, Count);
