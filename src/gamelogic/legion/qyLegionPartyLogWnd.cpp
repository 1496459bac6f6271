#include "base/text/qyLanguage.h"
#include "gamebase/widget/RichLabel.h"
#include "gamelogic/common/momentText.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// What the logs differ in: the window's title, how a line reads, and where it keeps its time, if it tells.
struct LogKind {
    int title;
    std::string (*describe)(const Value& entry);
    std::string_view time;
};

std::string serverLine(const Value& entry) { return getLanguageServer(entry["Log"]); }

const std::map<ELegionPartLogType, LogKind> kKinds = {
    {ELegionPartLogType::Party, {10771, qyLegionHelp::getPartyLogDesc, "Tm"}},
    {ELegionPartLogType::Bless, {10772, qyLegionHelp::getBlessLogDesc, ""}},
    {ELegionPartLogType::LegionWar, {26350, serverLine, "LogTm"}},
};

void showLine(Row& row, const LogKind& kind, const Value& entry) {
    row.setShown("lbTime", !kind.time.empty());
    if (!kind.time.empty()) row.setText("lbTime", momentText(entry[kind.time].number()));
    row.part<RichLabel>("txtLog").setRichString(kind.describe(entry));
}

/// Who has done what for the legion: its parties, its blessings, its buffs in the war.
class qyLegionPartyLogWnd : public qyBaseWnd {
public:
    qyLegionPartyLogWnd() : qyBaseWnd("legion/party_log") {}

    void refresh(const Value& logs, ELegionPartLogType logType) {
        const auto found = kKinds.find(logType);
        if (found == kKinds.end()) return list().set(0, {});
        const LogKind& kind = found->second;
        setText("lbTitle", getStringTable(kind.title));
        list().fill(
            logs.items(), [&kind](Row& row, const Value& entry) { showLine(row, kind, entry); }, false);
    }
};

const RegisterWnd<qyLegionPartyLogWnd> registered(showLegionLog);

}  // namespace
