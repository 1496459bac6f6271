/*
 * Puts a question before the sign-in when the saves are damaged and a sound copy exists; otherwise
 * signs in at once.
 */
#include "gamelogic/login/ownSaves.h"

#include "base/text/TimeText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "protocol/ErrorCode.h"

namespace {

enum Text { GoBack = 21090, IsBack = 21091 };

}  // namespace

void offerSoundCopy(const std::function<void()>& signIn) {
    // An unset function counts as having no copy.
    const auto made = g_OwnSaves.soundCopy ? g_OwnSaves.soundCopy() : std::nullopt;
    if (!made) return signIn();
    const auto goBack = [signIn] {
        // The copy is put back before signIn(), so that the sign-in already meets the restored
        // saves.
        const bool isBack = g_OwnSaves.goBackToCopy();
        signIn();
        g_Bubble.bubbleInfo(isBack ? getStringTable(IsBack)
                                   : getErrorCodeMap(static_cast<int>(EErrorCode::SaveFailed)));
    };
    // Tells the copy's age, not its date: for one made two hours ago, getPassTime() gets 7200.
    g_MessageBox.showYesNo(formatText(GoBack, qyUtil::getPassTime(os_timenow() - *made)), goBack, signIn);
}
