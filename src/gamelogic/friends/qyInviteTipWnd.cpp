#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

enum Text { CodeIsCopied = 11565, BindAccount = 11568 };

/// Says that the code was copied, or with a text of its own why the player can't invite anybody yet, and
/// leads to where that changes.
class qyInviteTipWnd : public qyBaseWnd {
public:
    qyInviteTipWnd() : qyBaseWnd("friends/invite_tip") {}

    void refresh(std::string reason) {
        setText("lbDesc", reason.empty() ? getStringTable(CodeIsCopied) : reason);
        part<Button>("btnConfirm").setTitle(getStringTable(reason.empty() ? texts::Ok : BindAccount));
        onTap("btnConfirm", [this, leads = !reason.empty()] {
            hide();
            if (leads) showAccountAwardWnd();
        });
    }
};

const RegisterWnd<qyInviteTipWnd> registered(showInviteTipWnd);

}  // namespace
