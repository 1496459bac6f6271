#pragma once

/// Tells of the feature and the battle treasure that a victory, or the level that came with it, has opened.
void announceNews(bool isNewLevel);
