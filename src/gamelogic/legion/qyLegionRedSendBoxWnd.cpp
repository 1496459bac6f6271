#include "base/text/TextCheck.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/player/legion/Events.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/chat/ChatLimits.h"

namespace {

/// Asks for the price of a red packet and for the wishes that go with it.
class qyLegionRedSendBoxWnd : public qyBaseWnd {
public:
    qyLegionRedSendBoxWnd() : qyBaseWnd("legion/red_send") {}

    void refresh(int redType, const std::string& text) {
        type_ = redType;
        setText("lbText", text);
    }

private:
    void build() override {
        part<EditBox>("edWishes").setMaximumLength(MAX_CHAT_LEN);
        onTap("btnSend", [this] { onSend(); });
        on(qyGameEvent::Event_LegionTickOutAck, [this] { hide(); });
    }

    void onSend() {
        const std::string wishes = qyUtil::repValidText(trimmed(part<EditBox>("edWishes").text()));
        ask::WS_LegionGame_SendHongbao_Req(type_, wishes);
        hide();
    }

    int type_ = 0;
};

const RegisterWnd<qyLegionRedSendBoxWnd> registered(showLegionRedSendBox);

}  // namespace
