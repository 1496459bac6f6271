/*
 * Lets the player edit the legion's signature, starting from the current one. The window closes as
 * soon as the request is sent; the stored signature changes only when the answer arrives.
 */
#include "base/text/TextCheck.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"

namespace {

constexpr int kNothingTyped = 10240;

/// Changes what the legion says of itself.
class qyChangeLegionSignWnd : public qyBaseWnd {
public:
    qyChangeLegionSignWnd() : qyBaseWnd("legion/signature") {}

    void refresh() {
        part<EditBox>("edSign").setText(g_Self->kLegionHandler->detail().LegionBaseInfo.Signature);
    }

private:
    void build() override {
        onTap("btnSure", [this] { onSure(); });
    }

    void onSure() {
        const std::string words(trimmed(part<EditBox>("edSign").text()));
        // Blanks alone count as nothing typed, since the words are trimmed first. Both refusals
        // return before hide, so the window stays open with the text to be corrected.
        if (words.empty()) return g_Bubble.bubbleInfo(kNothingTyped);
        if (!qyUtil::isValidText(words)) return g_Bubble.bubbleInfo(texts::ForbiddenWords);
        ask::WS_LegionManage_Signature_Req(words);
        hide();
    }
};

const RegisterWnd<qyChangeLegionSignWnd> registered(showChangeLegionSignWnd);

}  // namespace
