/*
 * Carries a window from its layout through showing and hiding to its end. The constructor builds
 * the nodes, and initBase() then binds the layout's settings, calls build() and prepares the fade.
 * show() and hide() change shown_ and the table of visible windows, run the hooks and tell the
 * host; with a fade, hide() only starts the way out and finishHide() does the rest. update()
 * drives the fade and the window's own frames, from the shared frame clock.
 */
#include "gamebase/window/qyBaseWnd.h"

#include "engine/Stage.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/FrameClock.h"
#include "gamebase/window/PanelHeight.h"
#include "gamebase/window/WndFade.h"
#include "gamebase/window/layoutText.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamebase/window/qyLayout.h"
#include "platform/Log.h"

namespace {

// Initialising this constant is what registers layoutText() as the translator; the comma
// expression merely gives it a value.
const bool kLayoutsSpeakTheGamesTexts = (engine::Layout::setTranslation(layoutText), true);

constexpr int kBackdropOpacity = 160;
constexpr int kBehindContent = -1;
constexpr int kAboveContent = 10;
constexpr std::pair<std::string_view, EWinType> kWinTypes[] = {
    {"None", EWinType::None},
    {"Pop_HideAll", EWinType::Pop_HideAll},
    {"Pop_Has_MoneyPanel_HeadPanel", EWinType::Pop_Has_MoneyPanel_HeadPanel},
    {"Pop_OnlyDark", EWinType::Pop_OnlyDark},
    {"Pop_OnlyDark_NoHide", EWinType::Pop_OnlyDark_NoHide}};

// From the lowest to the topmost window. The pointers don't own, so finishHide(), freeDestroy()
// and the destructor each take the window out.
std::vector<qyBaseWnd*> g_VisWinTable;

void removeVisWin(qyBaseWnd* wnd) { std::erase(g_VisWinTable, wnd); }

void insertVisWin(qyBaseWnd* wnd) {
    // Taking it out first avoids a duplicate and moves a window that is shown again to the top.
    removeVisWin(wnd);
    g_VisWinTable.push_back(wnd);
}

/// Ends the time for which a window had to make way.
void bringBack(std::weak_ptr<Node>& hidden) {
    if (const NodePtr wnd = hidden.lock()) wnd->setVisible(true);
    hidden.reset();
}

/// Coming and going, such a window puts something else under the finger.
void passOverSecondTapOn(const qyBaseWnd& wnd) {
    if (wnd.isTouchBarrier() || wnd.layout()->setting("is") == "screen") passOverSecondTap();
}

/// Nobody may see it come up otherwise.
bool liesBeneathAnother(const qyBaseWnd& wnd) {
    // A window that isn't in the table, such as the home window, counts as not covered.
    const auto above = std::ranges::find(g_VisWinTable, &wnd);
    return above != g_VisWinTable.end() &&
           std::any_of(above + 1, g_VisWinTable.end(),
                       [](const qyBaseWnd* other) { return other->isVisible(); });
}

/// The card that lies over the window's content, with a control around it that puts it away.
Node* openCard(const Node& within) {
    // Depth first, and an invisible node hides its whole branch from the search. The card is the
    // parent of the first visible "btnAway".
    for (const NodePtr& child : within.children()) {
        if (!child->isVisible()) continue;
        if (child->name() == "btnAway") return child->parent();
        if (Node* card = openCard(*child)) return card;
    }
    return nullptr;
}

std::vector<std::string> wordsIn(std::string_view text) {
    std::vector<std::string> found;
    while (!text.empty()) {
        // Without a further space the word reaches to the end. "a  b" gives "a" and "b": the
        // second space yields an empty word, which is skipped.
        const auto end = std::min(text.find(' '), text.size());
        if (end > 0) found.emplace_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return found;
}

}  // namespace

EWinType winTypeOf(const engine::Layout& layout) {
    const std::string named = layout.setting("type");
    for (const auto& [name, type] : kWinTypes) {
        if (named == name) return type;
    }
    if (!named.empty()) platform::logWarning("There is no window type '{}'", named);
    // Reached with an unknown name as well as with none: screens get no dark layer, anything else
    // is a pop-up with one.
    return layout.setting("is") == "screen" ? EWinType::None : EWinType::Pop_OnlyDark;
}

const std::vector<qyBaseWnd*>& visibleWindows() { return g_VisWinTable; }

qyBaseWnd::qyBaseWnd(std::string_view layoutName) : qyBaseWnd(engine::Layout::load(layoutName), layoutName) {}

qyBaseWnd::qyBaseWnd(std::shared_ptr<const engine::Layout> layout, std::string_view layoutName)
    : Parts(layout->build(screenLayout().seenDesign()), std::string(layoutName)), layout_(std::move(layout)) {
    addChild(root().shared_from_this());
    setContentSize(engine::Stage::instance().frameSize());
    screenLayout().fit(root());
    addNew<PanelHeight>(*this, root());
    setTicking(true);
}

qyBaseWnd::~qyBaseWnd() { removeVisWin(this); }

void qyBaseWnd::initBase() {
    bindLayoutTraits();
    build();
    // The fade comes last: it looks up its layers by name, among them the "moneyBar" that the
    // traits may have added, and notes where they stand.
    fade_ = WndFade::make(*this);
}

void qyBaseWnd::bindLayoutTraits() {
    setWinType(winTypeOf(*layout_), layout_->setting("darkExit") == "now");
    if (Node* close = root().find("btnClose")) {
        if (auto* control = dynamic_cast<Control*>(close))
            control->onTap([this] { requestClose(CloseReason::Button); });
    }
    if (layout_->setting("outside") == "close") {
        // It lies under the panel too, and gets every touch that no control takes.
        auto* catcher = addNew<Control>(*this);
        catcher->setContentSize(contentSize());
        catcher->setZOrder(kBehindContent);
        catcher->onTap([this] {
            const Node* panel = root().find("panel");
            // Without a panel, every tap that arrives here closes the window.
            const bool beside = !panel || !panel->containsWorld(engine::Stage::instance().touchPosition());
            if (beside) requestClose(CloseReason::OutsideTouch);
        });
    }
    if (const auto rule = layout_->setting("rule"); !rule.empty()) {
        onTap("btnRule", [rule] { WindowHost::current().openRules(rule); });
    }
    if (layout_->setting("chat") == "yes") addBtnChat();
    if (const auto money = layout_->setting("money"); !money.empty()) setMoney(wordsIn(money));
}

void qyBaseWnd::setMoney(const std::vector<std::string>& kinds) {
    // The bar is made once; later calls only change its kinds. The host may give none, and then
    // the window goes without.
    if (!moneyPanel_) moneyPanel_ = WindowHost::current().makeMoneyBar(*this);
    if (!moneyPanel_) return;
    moneyPanel_->setName("moneyBar");
    moneyPanel_->setMoneyTypeList(kinds);
    if (!moneyPanel_->parent()) root().addChild(moneyPanel_, kAboveContent);
}

void qyBaseWnd::addBtnChat() {
    onTap("btnChat", [] { WindowHost::current().openChat(); });
    chatMark_ = &RedDot::on(part("btnChat"));
}

void qyBaseWnd::setWinType(EWinType type, bool darkExitImmediately) {
    winType_ = type;
    darkLayerExitImm_ = darkExitImmediately;
    // A dark layer is made at most once, and a later change to None leaves it there.
    if (type == EWinType::None || darkLayer_) return;
    darkLayer_ = addNew<ColorLayer>(*this, engine::kBlack, kBackdropOpacity, contentSize());
    // One below the catcher for outside touches, which itself lies behind the content.
    darkLayer_->setZOrder(kBehindContent - 1);
}

void qyBaseWnd::on(GameEvent event, std::function<void()> handler) {
    g_GameEventMgr->registerEvent(weak(), std::move(handler), event);
}

void qyBaseWnd::on(std::initializer_list<GameEvent> events, const std::function<void()>& handler) {
    for (const GameEvent event : events) on(event, handler);
}

void qyBaseWnd::onWhileShown(GameEvent event, std::function<void()> handler) {
    on(event, [this, handler = std::move(handler)] {
        // Asked when the event comes, not when the handler is registered, so events that arrive
        // while the window is hidden are dropped for it.
        if (isShow()) handler();
    });
}

void qyBaseWnd::onWhileShown(std::initializer_list<GameEvent> events, const std::function<void()>& handler) {
    for (const GameEvent event : events) onWhileShown(event, handler);
}

void qyBaseWnd::setPrevWnd(qyBaseWnd* wnd) {
    // Only one window makes way at a time, so the earlier one returns before another is hidden.
    bringBack(prevWnd_);
    if (!wnd || !isStaying()) return;  // it may have refused to open
    prevWnd_ = wnd->weak();
    wnd->setVisible(false);
}

void qyBaseWnd::show(Node* parent, bool fade, bool transition) {
    setVisible(true);
    if (!parent) parent = engine::Stage::instance().scene();
    if (!parent) return;
    if (isStaying()) {
        // Already open and on top, there is nothing to do. Covered by a visible window, it is
        // added again to come to the top, and the host hears of it, but the hooks don't run.
        if (!liesBeneathAnother(*this)) return;
        parent->addChild(shared_from_this());
        insertVisWin(this);
        passOverSecondTapOn(*this);
        return WindowHost::current().notifyWndShow(*this);
    }

    // shown_ stays true until finishHide(), so if it is still set here, the window was on its way
    // out and is called back.
    const bool wasLeaving = shown_;
    if (fade_) fade_->stop();
    if (darkLayer_) darkLayer_->setVisible(true);
    parent->addChild(shared_from_this());
    shown_ = true;
    setCascadesOpacity(true);
    if (!isHome()) insertVisWin(this);

    // The host and the hooks may close the window; this keeps it alive until show() returns.
    const NodePtr hold = shared_from_this();
    WindowHost::current().notifyWndShow(*this);
    if (wasLeaving) return stand();  // it was never hidden, so its hooks hear nothing
    if (showCB_) showCB_();
    onShown();
    // A hook may have hidden it again, and then neither the fade nor the transition may start.
    if (!isStaying()) return;
    PanelHeight::around(root())->begin();
    if (fade_ && fade) {
        fade_->startIn();
    } else {
        // The pause for second taps then begins with the first update() rather than now, when the
        // window hasn't had a frame yet.
        isUnseen_ = true;
        stand();
    }
    if (transition) playTransition();
}

// A window on its way out is still shown but no longer stays, which lets show() call it back.
bool qyBaseWnd::isStaying() const { return shown_ && !(fade_ && fade_->isLeaving()); }

void qyBaseWnd::stand() {
    if (fade_) fade_->driftClouds();
    WindowHost::current().onWndFadeOver(*this);
}

void qyBaseWnd::playTransition() {
    Node* place = root().find("transition");
    if (!place) return;
    place->removeAllChildren();
    auto* effect = addNew<Skeleton>(*place, "effect/zhuanchang/zhuanchang");
    effect->setRotation(180);
    effect->play("animation", false);
}

void qyBaseWnd::hide(bool fade) {
    // Noted even if the window isn't shown.
    lastHideTime_ = g_FrameClock.time;
    if (!shown_) return;
    // Before the way out, so that the earlier window is already visible behind this one as it
    // leaves.
    bringBack(prevWnd_);
    if (darkLayer_ && darkLayerExitImm_) darkLayer_->setVisible(false);

    if (!fade_ || !fade || !fade_->hasFadedIn()) return finishHide();
    // A second hide() during the way out doesn't start it over.
    if (!fade_->isLeaving()) fade_->startOut();
}

void qyBaseWnd::finishHide() {
    // detach() may drop the last other owner, and members are still used below.
    const NodePtr hold = shared_from_this();
    if (fade_) fade_->stop();
    detach();
    // If it goes before its first update(), it put nothing under the finger, and no tap needs
    // passing over.
    if (!std::exchange(isUnseen_, false)) passOverSecondTapOn(*this);
    // Cleared before the hooks, so that one of them may call show() and get a full new showing.
    shown_ = false;
    removeVisWin(this);
    if (hideCB_) hideCB_();
    onHidden();
    if (moneyPanel_) moneyPanel_->onWealthChanged();
    WindowHost::current().notifyWndHide(*this);
}

void qyBaseWnd::freeDestroy() {
    const NodePtr hold = shared_from_this();
    if (fade_) fade_->stop();
    if (g_GameEventMgr) g_GameEventMgr->unregisterAll(weak());
    bringBack(prevWnd_);
    // Emptied, not called: a destroyed window runs no hide hooks, and the host isn't told here
    // either.
    showCB_ = hideCB_ = {};
    shown_ = false;
    removeVisWin(this);
    remove();
}

bool qyBaseWnd::isFading() const { return fade_ && fade_->isActive(); }

void qyBaseWnd::requestClose(CloseReason) { hide(); }

void qyBaseWnd::onBackspace() {
    // The back key puts away an open card first; only the next press asks to close the window.
    if (Node* card = openCard(root())) return card->setVisible(false);
    requestClose(CloseReason::BackKey);
}

void qyBaseWnd::update(double) {
    if (g_FrameClock.windowsRest) return;
    // The fade's last step and the frame hooks can take the window out of the scene in the middle
    // of this call.
    const NodePtr hold = shared_from_this();
    if (std::exchange(isUnseen_, false)) passOverSecondTapOn(*this);
    const double seconds = g_FrameClock.frameSeconds;
    if (fade_) fade_->step(seconds);
    // Asked after the fade's step, which may just have finished hiding the window; a parked window
    // still passes, as only its root is invisible.
    if (!shown_ || !isVisible()) return;
    if (chatMark_) chatMark_->setVisible(WindowHost::current().hasNewChat());
    onFrame(seconds);
    // onFrame() may have hidden the window, so shown_ is asked again.
    if (shown_ && g_FrameClock.isOneSecondPassed) onSecond();
}

Vec2 getGuidePos(const Node* node) {
    if (!node) return {};
    Vec2 window;
    for (const Node* around = node; around; around = around->parent()) {
        // Each window further out replaces the one before, so the outermost counts. A node at
        // (500, 300) in the world, in a window at (100, 0), gives (400, 300).
        if (dynamic_cast<const qyBaseWnd*>(around)) window = around->position();
    }
    return (node->parent() ? node->parent()->toWorld(node->position()) : node->position()) - window;
}
