#include "gamelogic/net/AskFirst.h"

#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"

void plugQuestions(MessageHandlers& into) {
    for (const auto* row : AskFirst::all()) {
        const auto& [id, question] = *row;
        into.before[id] = [id, question, complete = into.before[id]](Value& request, const Value& call) {
            if (complete && !complete(request, call)) return false;
            const std::string text = question(request);
            if (text.empty()) return true;
            g_MessageBox.showYesNo(text, [id, request] { g_WsMsgHandler->wsPackMsg(request, id); });
            return false;
        };
    }
}
