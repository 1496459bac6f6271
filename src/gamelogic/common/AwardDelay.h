#pragma once

/// Awards gained meanwhile show that many seconds later: the message handlers set it while the success of
/// what brought them is still being played.
inline double g_AwardShowDelayTime = 0;
