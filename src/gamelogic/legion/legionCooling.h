#pragma once

/// What `showLegionJoinCdClearWnd` is about: to join a legion after leaving one, to rename the legion once
/// more, and to leave it.
enum ELegionCooling { CoolingToJoin = 1, CoolingToRename, Leaving };
