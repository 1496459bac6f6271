#include "gamelogic/scene/qyMainScene.h"

#include "gamebase/window/FrameClock.h"
#include "gamebase/window/qyLayout.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Log.h"

std::shared_ptr<qyMainScene> g_MainScene;

namespace {

enum Trait : unsigned {
    Plain = 0,
    Modal = 1 << 0,
    Back = 1 << 1,
    Fade = 1 << 2,
    Transition = 1 << 3,
    RefreshFirst = 1 << 4,
    Reshown = 1 << 5,
    Rebuilt = 1 << 6,
    Free30 = 1 << 7,
    Covers = 1 << 8
};

struct Opener {
    std::string_view wndClass;
    std::string_view call;
    unsigned traits;
};

const std::unordered_map<std::string_view, Opener>& openers() {
    static const std::unordered_map<std::string_view, Opener> rows = {
#define WND(opener, type, call, traits) {#opener, {#type, #call, traits}},
#include "gamelogic/scene/windows.def"
#undef WND
    };
    return rows;
}

constexpr double kKeptHiddenSeconds = 30;
constexpr std::string_view kNoCall = "nothing";

Value call(qyBaseWnd& wnd, std::string_view wndClass, std::string_view method, const WndArgs& args) {
    if (method == kNoCall) return {};
    const auto& calls = findWndClass(wndClass)->calls;
    const auto found = calls.find(method);
    if (found != calls.end()) return found->second(wnd, args);
    platform::logWarning("{} has no method {}", wndClass, method);
    return {};
}

}  // namespace

std::shared_ptr<qyMainScene> qyMainScene::create() {
    g_MainScene = make<qyMainScene>();
    WindowHost::setCurrent(g_MainScene.get());
    return g_MainScene;
}

qyMainScene::qyMainScene() { addScreenBorders(*this); }

qyMainScene::~qyMainScene() {
    if (&WindowHost::current() == this) WindowHost::setCurrent(nullptr);
}

qyBaseWnd* qyMainScene::open(std::string_view name, const WndArgs& args) {
    const auto row = openers().find(name);
    if (row == openers().end()) {
        platform::logWarning("No window is opened by '{}'", name);
        return nullptr;
    }
    const Opener& opener = row->second;
    const qyBaseWnd* old = this->wnd(opener.wndClass);
    if (old && ((opener.traits & Rebuilt) || old->isOutdated())) freeWnd(opener.wndClass);
    qyBaseWnd* wnd = prepare(opener.wndClass);
    if (!wnd) return nullptr;

    windows_.find(opener.wndClass)->second.traits |= opener.traits;
    wnd->canBackspace = opener.traits & Back;
    if (opener.traits & Modal) wnd->setModel();
    if (opener.traits & Reshown) wnd->hide();
    if (opener.traits & RefreshFirst) call(*wnd, opener.wndClass, opener.call, args);
    wnd->show(this, opener.traits & Fade, opener.traits & Transition);
    if (!(opener.traits & RefreshFirst)) call(*wnd, opener.wndClass, opener.call, args);
    return wnd;
}

qyBaseWnd* qyMainScene::prepare(std::string_view wndClass) {
    if (qyBaseWnd* made = wnd(wndClass)) return made;
    const WndClass* known = findWndClass(wndClass);
    if (!known || !known->create) {
        platform::logWarning("The window {} isn't built yet", wndClass);
        return nullptr;
    }
    auto created = known->create();
    return windows_.emplace(std::string(wndClass), Made{std::move(created), 0}).first->second.wnd.get();
}

Value qyMainScene::ask(std::string_view wndClass, std::string_view method, const WndArgs& args) {
    qyBaseWnd* wnd = prepare(wndClass);
    return wnd ? call(*wnd, wndClass, method, args) : Value();
}

bool qyMainScene::checkShowNewFuncWnd(bool atOnce) {
    return ask("qyShowNewFuncWnd", "refresh", WndArgs(atOnce)).truth();
}

bool qyMainScene::checkShowNewFuncWndImmRecord(int functionId) {
    return ask("qyShowNewFuncWnd", "refreshFunRecord", WndArgs(functionId)).truth();
}

bool qyMainScene::roundCombatTalk(int enemyWave, int round) {
    showCombatTalk();
    return ask("qyCombatTalkWnd", "newRound", WndArgs(enemyWave, round)).truth();
}

void qyMainScene::finishCombatTalk() {
    showCombatTalk();
    ask("qyCombatTalkWnd", "finish");
}

qyBaseWnd* qyMainScene::wnd(std::string_view wndClass) const {
    const auto found = windows_.find(wndClass);
    return found == windows_.end() ? nullptr : found->second.wnd.get();
}

void qyMainScene::hideWnd(std::string_view wndClass) {
    if (qyBaseWnd* made = wnd(wndClass)) made->hide();
}

void qyMainScene::freeWnd(std::string_view wndClass) {
    const auto found = windows_.find(wndClass);
    if (found == windows_.end()) return;
    const auto freed = std::move(found->second.wnd);
    windows_.erase(found);
    freed->freeDestroy();
    checkDarkLight();
}

bool qyMainScene::isWndVisible(const qyBaseWnd* wnd) {
    return wnd && wnd->isVisible() && wnd->isShow() && !wnd->isFading();
}

HomeWnd* qyMainScene::home() const { return dynamic_cast<HomeWnd*>(wnd("qyMainWnd")); }

bool qyMainScene::isMainVisible() const {
    const HomeWnd* city = home();
    return city && city->isShow() && city->isVisible();
}

void qyMainScene::step() {
    checkWndVisible();
    freeLongHidden();
}

void qyMainScene::free() {
    const auto all = std::exchange(windows_, {});
    for (const auto& [name, made] : all) made.wnd->freeDestroy();
}

void qyMainScene::checkWndVisible() {
    HomeWnd* city = home();
    if (!city) return;
    const bool covered = std::any_of(windows_.begin(), windows_.end(), [](const auto& entry) {
        return (entry.second.traits & Covers) && isWndVisible(entry.second.wnd.get());
    });
    city->setVisible(!covered);
}

void qyMainScene::freeLongHidden() {
    for (auto it = windows_.begin(); it != windows_.end();) {
        const auto& [wnd, traits] = it->second;
        const bool longHidden = !wnd->isShow() && wnd->lastHideTime() >= 0 &&
                                g_FrameClock.time - wnd->lastHideTime() > kKeptHiddenSeconds;
        it = (traits & Free30) && longHidden ? windows_.erase(it) : std::next(it);
    }
}

void qyMainScene::notifyWndShow(qyBaseWnd&) { checkDarkLight(); }

void qyMainScene::notifyWndHide(qyBaseWnd&) { checkDarkLight(); }

void qyMainScene::checkDarkLight() {
    HomeWnd* city = home();
    if (!city) return;
    const auto anyOf = [](EWinType type) {
        return std::any_of(visibleWindows().begin(), visibleWindows().end(),
                           [type](const qyBaseWnd* wnd) { return wnd->getWinType() == type; });
    };
    if (anyOf(EWinType::Pop_HideAll))
        city->onHideAll();
    else if (anyOf(EWinType::Pop_OnlyDark))
        city->onOnlyDark();
    else if (anyOf(EWinType::Pop_Has_MoneyPanel_HeadPanel))
        city->onDark(true, true);
    else
        city->onLight();
}

void qyMainScene::onCityCovered() {
    if (HomeWnd* city = home()) city->onHideAll();
}

void qyMainScene::onCityUncovered() {
    if (HomeWnd* city = home()) city->onEffectLight();
}
