#pragma once

/// Tells the stand-in art whom and what the game's pictures show. Once, when the tables are loaded and before
/// anything is drawn.
void nameStandIns();
