#pragma once

class qyDataConfig;

/// Fills `g_GetWayItemTable` from the loaded tables and settings. Whoever adds a table that hands out awards
/// adds a line there.
void registerItemWays(const qyDataConfig& config);
