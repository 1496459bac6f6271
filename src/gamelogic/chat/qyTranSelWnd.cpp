/*
 * Lists the languages the chat handler offers at each showing and marks the current one. A tap
 * stores the new choice in the handler and hides the window.
 */
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// The language into which the player has texts translated.
class qyTranSelWnd : public qyBaseWnd {
public:
    qyTranSelWnd() : qyBaseWnd("chat/translation_language") {}

private:
    void onShown() override {
        list().fill(qyChatHandler::transList(), [this](Row& row, const TranslationLanguage& language) {
            row.setText("lbLanguage", language.str);
            row.setShown("selected", language.t_lan == g_Self->kChatHandler->defaultTransLan);
            // Only the language's value is captured, so the tap doesn't depend on the record. The
            // mark is not moved, since the next showing fills the list again.
            row.onTap([this, chosen = language.t_lan] {
                g_Self->kChatHandler->defaultTransLan = chosen;
                hide();
            });
        });
    }
};

const RegisterWnd<qyTranSelWnd> registered(showTransSelWnd);

}  // namespace
