#include "gamelogic/common/showLogEntry.h"

#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/serverNow.h"

void showLogEntry(Row& row, const ServerLogEntry& entry) {
    row.setText("lbLog", RichLabel::plainText(getLanguageServer(entry.Log)));
    row.setText("lbTime", qyUtil::getPassTime(-secondsUntil(entry.LogTm)));
}
