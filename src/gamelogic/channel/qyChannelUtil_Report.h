#pragma once
/// What the operator counts, device by device.
enum class EReport { FirstStart = 1, Start, FirstSignIn };

namespace qyChannelUtil_Report {

void reportGameData(EReport what);
/// That the game was started on this device. Answers whether it was the first time.
bool reportStart();

}  // namespace qyChannelUtil_Report
