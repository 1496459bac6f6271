/*
 * Shows one of three logs in the same window. The caller hands over the raw entries and the kind
 * of log; the kind picks the title and the function that turns an entry into a Line, and
 * showLine() draws it without knowing where it came from.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/RichLabel.h"
#include "gamelogic/common/momentText.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/ServerLogEntry.h"

namespace {

struct Line {
    std::string text;
    /// 0 where the log tells no times.
    std::int64_t time = 0;
};

/// What the logs differ in: the window's title, and how an entry reads.
struct LogKind {
    // The title's id in the string table.
    int title;
    Line (*read)(const Value& entry);
};

Line ofParty(const Value& told) {
    const auto entry = readAs<LegionLogEntry>(told);
    return {qyLegionHelp::getPartyLogDesc(entry), entry.Tm};
}
Line ofBlessing(const Value& told) {
    // Leaves the time at 0, so showLine() hides the label for it.
    return {qyLegionHelp::getBlessLogDesc(readAs<LegionBlessLogEntry>(told))};
}
Line ofWar(const Value& told) {
    const auto entry = readAs<ServerLogEntry>(told);
    return {entry.Log.marked(), entry.LogTm};
}

// A further log needs only its reader and an entry here.
const std::map<ELegionPartLogType, LogKind> kKinds = {
    {ELegionPartLogType::Party, {10771, ofParty}},
    {ELegionPartLogType::Bless, {10772, ofBlessing}},
    {ELegionPartLogType::LegionWar, {26350, ofWar}},
};

void showLine(Row& row, const Line& line) {
    row.setShown("lbTime", line.time > 0);
    row.setText("lbTime", momentText(line.time));
    row.part<RichLabel>("txtLog").setRichString(line.text);
}

/// Who has done what for the legion: its parties, its blessings, its buffs in the war.
class qyLegionPartyLogWnd : public qyBaseWnd {
public:
    qyLegionPartyLogWnd() : qyBaseWnd("legion/party_log") {}

    void refresh(const Value& logs, ELegionPartLogType logType) {
        const auto found = kKinds.find(logType);
        // A kind not in the map empties the list, so no lines of an earlier log stay.
        if (found == kKinds.end()) return list().set(0, {});
        const LogKind& kind = found->second;
        setText("lbTitle", getStringTable(kind.title));
        // Holding the kind by reference is fine: it lives in kKinds, which is never changed and
        // outlasts the window's use of it.
        list().fill(logs.items(), [&kind](Row& row, const Value& entry) { showLine(row, kind.read(entry)); });
    }
};

const RegisterWnd<qyLegionPartyLogWnd> registered(showLegionLog);

}  // namespace
