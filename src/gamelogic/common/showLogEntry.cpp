/*
 * Writes a log entry into its row; secondsUntil is negative for a past moment, so the minus turns
 * it into an age.
 */
#include "gamelogic/common/showLogEntry.h"

#include "base/text/TimeText.h"
#include "gamebase/widget/serverWords.h"
#include "gamecore/player/serverNow.h"

void showLogEntry(Row& row, const ServerLogEntry& entry) {
    row.setText("lbLog", wordsOf(entry.Log));
    row.setText("lbTime", qyUtil::getPassTime(-secondsUntil(entry.LogTm)));
}
