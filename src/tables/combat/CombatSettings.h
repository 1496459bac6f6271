#pragma once
#include "base/data/Value.h"

/// Scenery layers stand "behind" or in "front" of the fighters.
extern Value kSceneTable;
extern Value m_kCombatTalkTable;

inline bool isValidSceneId(int sceneId) { return kSceneTable.entryWith("id", sceneId).isRecord(); }
/// The conversations of a battle; nothing for an unknown one.
inline const Value& getCombatTalk(int id) { return m_kCombatTalkTable.entryWith("id", id)["talk"]; }
