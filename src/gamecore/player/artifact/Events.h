/*
 * Declares the artifacts' game events, one EVENT line for each.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_ArtifactWheel_Ack);
EVENT(Event_ArtifactWheelData_Ack);
EVENT(Event_Artifact_Cuilian_Ack);
EVENT(Event_Artifact_Upgrade_Ack);
EVENT(Event_Artifact_UpgradeSet_Ack);
