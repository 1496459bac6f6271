#include <regex>

#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/chat/Translation.h"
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

    void refresh(E_TRAN_TYPE asker, const std::string& original, const std::string& translation) {
        const bool isMail = asker == E_TRAN_TYPE::MAIL;
        showAlone(part(isMail ? "mail" : "chat"));
        setShown("btnLanguage", asker != E_TRAN_TYPE::CHAT);
        if (isMail) {
            showPane("source", RichLabel::plainText(withLineEnds(original)));
            showPane("translation", withLineEnds(translation));
        } else {
            setText("lbSource", original);
            setText("lbTranslation", translation);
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
