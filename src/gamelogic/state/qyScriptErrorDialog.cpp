/*
 * Receives the engine's faults through a handler that holds this object, so the destructor has to
 * take the handler out. onFault drops quick repeats and logs the rest; show then replaces the
 * window of an earlier fault, but does nothing on ios and android.
 */
#include "gamelogic/state/qyScriptErrorDialog.h"

#include "engine/Faults.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/window/qyBaseWnd.h"
#include "platform/Clock.h"
#include "platform/Log.h"

namespace {

/// What fails in every frame or every second is told once, or the dialog could never be closed.
constexpr double kSameFaultSeconds = 2;

}  // namespace

qyScriptErrorDialog::qyScriptErrorDialog() {
    engine::setFaultHandler([this](const std::string& what) { onFault(what); });
}

qyScriptErrorDialog::~qyScriptErrorDialog() {
    engine::setFaultHandler({});
    hide();
}

void qyScriptErrorDialog::onFault(const std::string& what) {
    const bool goesOn = what == lastFault_ && os_timenow() - lastFaultTime_ < kSameFaultSeconds;
    lastFault_ = what;
    // Renewed by dropped repeats as well: the same fault at 0, 1.5 and 3 seconds is told only at
    // 0, since no gap reaches 2 seconds.
    lastFaultTime_ = os_timenow();
    if (goesOn) return;
    platform::logError("Uncaught exception: {}", what);
    show(what);
}

void qyScriptErrorDialog::show(const std::string& text) {
    const std::string target = g_GlobalUtil->getTargetPlatform();
    if (target == "ios" || target == "android") return;
    // wnd_ knows one window only; an older one couldn't be hidden from here once it is replaced.
    hide();
    const auto wnd = createWnd<qyBaseWnd>("login/script_error");
    wnd_ = wnd;
    wnd->setText("lbError", text);
    wnd->onTap("btnExit", [this] { hide(); });
    wnd->canBackspace = true;
    wnd->setModel();
    wnd->setZOrder(ZORDER_TOP);
    wnd->show();
}

void qyScriptErrorDialog::hide() {
    if (const auto wnd = wnd_.lock()) wnd->hide();
}
