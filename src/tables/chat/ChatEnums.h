/*
 * Numbers the kinds of chat from 1 to 4, leaving 0 unused.
 */
#pragma once

enum class EChatType { EWorld = 1, ELegion, EPrivate, ESystem };
