/*
 * Numbers the difficulties of a trial from 1, with MaxCount equal to the last one.
 */
#pragma once

enum class ETrialLevel { Easy = 1, Normal, Difficult, Master, Abyss, Dead, MaxCount = Dead };
