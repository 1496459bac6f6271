#include "gamelogic/scene/WndScene.h"

#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/qyLayout.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyMoneyPanel.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Log.h"

struct WndScene::Opener {
    std::string_view wndClass;
    std::string_view call;
    unsigned traits;
};

const std::unordered_map<std::string_view, WndScene::Opener>& WndScene::openers() {
    static const std::unordered_map<std::string_view, Opener> rows = {
#define WND(opener, type, call, traits) {#opener, {#type, #call, traits}},
#include "gamelogic/scene/windows.def"
#undef WND
    };
    return rows;
}

namespace {

constexpr std::string_view kNoCall = "nothing";
constexpr int kNotOpenYet = 11490;

Value call(qyBaseWnd& wnd, std::string_view wndClass, std::string_view method, const WndArgs& args) {
    if (method == kNoCall) return {};
    const auto& calls = findWndClass(wndClass)->calls;
    const auto found = calls.find(method);
    if (found != calls.end()) return found->second(wnd, args);
    platform::logWarning("{} has no method {}", wndClass, method);
    return {};
}

}  // namespace

WndScene::WndScene() {
    WindowHost::setCurrent(this);
    addScreenBorders(*this);
}

WndScene::~WndScene() {
    if (&WindowHost::current() == this) WindowHost::setCurrent(nullptr);
}

qyBaseWnd* WndScene::open(std::string_view name, const WndArgs& args) {
    const auto row = openers().find(name);
    if (row == openers().end()) {
        platform::logWarning("No window is opened by '{}'", name);
        return nullptr;
    }
    const Opener& opener = row->second;
    if (needsRebuilding(opener, args)) freeWnd(opener.wndClass);
    if (!prepare(opener.wndClass)) {
        if (!(opener.traits & Notice)) g_Bubble.bubbleInfo(kNotOpenYet);
        return nullptr;
    }
    Made& made = windows_.find(opener.wndClass)->second;
    made.traits |= opener.traits;
    if (opener.traits & PerSubject) made.subject = args.get<Value>(0);

    const auto held = made.wnd;  // what it does when it opens may free it
    onOpening(name);
    present(*held, opener, args);
    return wnd(opener.wndClass);
}

bool WndScene::needsRebuilding(const Opener& opener, const WndArgs& args) const {
    const auto found = windows_.find(opener.wndClass);
    if (found == windows_.end()) return false;
    const Made& old = found->second;
    const bool otherSubject = (opener.traits & PerSubject) && old.subject != args.get<Value>(0);
    return (opener.traits & Rebuilt) || otherSubject || old.wnd->isOutdated();
}

void WndScene::present(qyBaseWnd& wnd, const Opener& opener, const WndArgs& args) {
    const auto is = [&](Trait trait) { return (opener.traits & trait) != 0; };
    const bool fadeRefused = is(FadeOptional) && args.get<Value>(1) == Value(false);
    wnd.canBackspace = is(Back);
    if (is(Modal)) wnd.setModel();
    if (is(Reshown)) wnd.hide();
    if (is(RefreshFirst)) call(wnd, opener.wndClass, opener.call, args);
    wnd.show(this, is(Fade) && !fadeRefused, is(Transition));
    if (is(Refreshed)) call(wnd, opener.wndClass, "refresh", WndArgs());
    if (!is(RefreshFirst)) call(wnd, opener.wndClass, opener.call, args);
}

qyBaseWnd* WndScene::prepare(std::string_view wndClass) {
    if (qyBaseWnd* made = wnd(wndClass)) return made;
    const WndClass* known = findWndClass(wndClass);
    if (!known || !known->create) {
        platform::logInfo("The window {} isn't built yet", wndClass);
        return nullptr;
    }
    auto created = known->create();
    return windows_.emplace(std::string(wndClass), Made{std::move(created), 0}).first->second.wnd.get();
}

Value WndScene::ask(std::string_view wndClass, std::string_view method, const WndArgs& args) {
    qyBaseWnd* wnd = prepare(wndClass);
    return wnd ? call(*wnd, wndClass, method, args) : Value();
}

qyBaseWnd* WndScene::wnd(std::string_view wndClass) const {
    const auto found = windows_.find(wndClass);
    return found == windows_.end() ? nullptr : found->second.wnd.get();
}

void WndScene::hideWnd(std::string_view wndClass) {
    if (qyBaseWnd* made = wnd(wndClass)) made->hide();
}

void WndScene::freeWnd(std::string_view wndClass) {
    const auto found = windows_.find(wndClass);
    if (found == windows_.end()) return;
    const auto freed = std::move(found->second.wnd);
    windows_.erase(found);
    freed->freeDestroy();
    notifyWndHide(*freed);
}

bool WndScene::isWndVisible(const qyBaseWnd* wnd) {
    return wnd && wnd->isVisible() && wnd->isShow() && !wnd->isFading();
}

void WndScene::free() {
    const auto all = std::exchange(windows_, {});
    for (const auto& [name, made] : all) made.wnd->freeDestroy();
}

std::shared_ptr<MoneyBar> WndScene::makeMoneyBar(qyBaseWnd& wnd) { return createMoneyPanel(wnd); }

void WndScene::openRules(std::string_view rule) { showRuleWnd(rule); }

void WndScene::openChat() {
    if (!g_Self) return;
    g_Self->kChatHandler->notifyChat = false;
    g_Self->kRedPointHandler->refresh(ERedPointType::Chat);
    if (!qyFunHelper::isLockAndTip(EFuncType::Chat)) showChat();
}

bool WndScene::hasNewChat() const {
    return g_Self && g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Chat);
}
