/*
 * Asks whether to send a red packet at the price shown, together with the player's wishes, and
 * closes once it is sent.
 */
#include "base/text/TextCheck.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/chat/ChatLimits.h"

namespace {

/// Asks for the price of a red packet and for the wishes that go with it.
class qyLegionRedSendBoxWnd : public qyBaseWnd {
public:
    qyLegionRedSendBoxWnd() : qyBaseWnd("legion/red_send") {}

    void refresh(int redType, const std::string& text) {
        setText("lbText", text);
        // Called twice: now, for the deal shown to the player, and again at the tap, so that the
        // wishes are those typed by then.
        const auto packet = [this, redType] { return request::WS_LegionGame_SendHongbao(redType, wishes()); };
        onTap("btnSend", [this, packet, shown = dealOf(packet())] {
            send(packet(), shown);
            hide();
        });
    }

private:
    void build() override { part<EditBox>("edWishes").setMaximumLength(MAX_CHAT_LEN); }

    // Trimmed first, then passed through the text check.
    std::string wishes() { return qyUtil::repValidText(trimmed(part<EditBox>("edWishes").text())); }
};

const RegisterWnd<qyLegionRedSendBoxWnd> registered(showLegionRedSendBox);

}  // namespace
