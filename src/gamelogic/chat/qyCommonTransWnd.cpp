#include <regex>

#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Mails write line ends in several ways, and "[88]" while they are translated.
std::string withLineEnds(const std::string& text) {
    static const std::regex lineEnd(R"(\\r\\n|\\n|\\r|\r\n|\[88\])");
    return std::regex_replace(text, lineEnd, "\n");
}

/// What a player or a mail said, and what it means in the player's language.
class qyCommonTransWnd : public qyBaseWnd {
public:
    qyCommonTransWnd() : qyBaseWnd("chat/translation") {}

    void refresh(E_TRAN_TYPE type) {
        const qyChatHandler& chat = *g_Self->kChatHandler;
        const bool isMail = type == E_TRAN_TYPE::MAIL;
        showAlone(part(isMail ? "mail" : "chat"));
        setShown("btnLanguage", type != E_TRAN_TYPE::CHAT);
        if (isMail) {
            showPane("source", RichLabel::plainText(withLineEnds(chat.transMailCache)));
            showPane("translation", withLineEnds(chat.endTransStr));
        } else {
            setText("lbSource", chat.preTransStr);
            setText("lbTranslation", chat.endTransStr);
        }
    }

private:
    void build() override {
        onTap("btnLanguage", [] { showTransSelWnd(); });
    }

    void showPane(const std::string& name, const std::string& text) {
        setText(name + ".lbText", text);
        arrange(part(name));
        part<ScrollView>(name).scrollToTop();
    }
};

const RegisterWnd<qyCommonTransWnd> registered(showCommonTransWnd);

}  // namespace
