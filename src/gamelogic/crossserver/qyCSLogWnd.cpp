/*
 * Fills a list with one row for each log entry, its time beside its words, and registers the
 * window under showCSLogWnd.
 */
#include "gamebase/widget/serverWords.h"
#include "gamelogic/common/momentText.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

std::string timeOf(const Value& moment) {
    return moment.isText() ? ' ' + moment.text() : momentText(moment.number());
}

/// What the player's fights against other servers have led to.
class qyCSLogWnd : public qyBaseWnd {
public:
    qyCSLogWnd() : qyBaseWnd("crossserver/log") {}

    void refresh(const Value& entries) {
        list().fill(entries.items(), [](Row& row, const Value& entry) {
            // Row 0 hides its line, so that lines stand between the entries but not above the
            // first.
            row.setShown("line", row.index() > 0);
            row.setText("lbTime", timeOf(entry["LogTm"]));
            row.setText("lbLog", wordsOf(entry["Log"]));
        });
    }
};

const RegisterWnd<qyCSLogWnd> registered(showCSLogWnd);

}  // namespace
