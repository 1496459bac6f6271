#pragma once

/// Opens the screen that the last battle's kind has of its own. False where it has none: then the formation
/// screen knows the way back.
bool returnToOwnScreen();
