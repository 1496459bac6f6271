#pragma once
#include "base/event/qyGameEventMgr.h"
#include "gamebase/window/RowList.h"
#include "gamebase/window/WindowHost.h"

class WndFade;

/// What lies behind a window, and how much of the main city stays lit while it is up (docs/layouts.md).
enum class EWinType {
    None = 0,
    Pop_HideAll,
    Pop_Has_MoneyPanel_HeadPanel,
    Pop_OnlyDark,
    Pop_OnlyDark_NoHide
};
/// The `type` of a layout. Without one, a screen has no backdrop and any other window is `Pop_OnlyDark`.
EWinType winTypeOf(const engine::Layout& layout);

enum class CloseReason { Button, OutsideTouch, BackKey, Event };

/// The base of every window: a node whose content comes from the layout file of the given name.
///
/// A window overrides `build` to bind its controls, once, and the hooks that it needs. The layout's root
/// element says the rest: `type` (another backdrop than the usual one), `outside="close"` (closes on a tap
/// beside the panel), `money="Gold Diamond"` (money panel), `rule="Arena"` (for its <help/> button),
/// `chat="yes"` (for its <chat/> button). A control named "btnClose" closes; a window without one gets it in
/// its money panel.
class qyBaseWnd : public Node, public Parts {
public:
    explicit qyBaseWnd(std::string_view layoutName);
    ~qyBaseWnd() override;
    /// Builds the content. Called once by `createWnd`, when the window is whole and its hooks answer.
    void initBase();

    // --- life cycle ---------------------------------------------------------------------------------------
    /// Shows the window on a parent, by default the running scene. One that is shown comes up from beneath
    /// others, and one that is fading out stays.
    void show(Node* parent = nullptr, bool fade = false, bool transition = false);
    /// Leaves the parent, after a fade-out when the window faded in. State, content and events stay.
    void hide(bool fade = true);
    /// Takes the window off for good, without telling anybody. Its last owner then frees it.
    void freeDestroy();
    bool isShow() const { return shown_; }
    virtual bool isFading() const;
    /// Frame time of the last `hide`, -1 before; long hidden windows are freed by it.
    double lastHideTime() const { return lastHideTime_; }
    void setShowCallback(std::function<void()> callback) { showCB_ = std::move(callback); }
    void setHideCallback(std::function<void()> callback) { hideCB_ = std::move(callback); }
    /// Hides another window for as long as this one is up.
    void setPrevWnd(qyBaseWnd* wnd);
    /// The other way round, if there is such a window: giveWayTo(showHeroPreview(country));
    void giveWayTo(qyBaseWnd* next) {
        if (next) next->setPrevWnd(this);
    }
    /// Whoever wants the window closed asks here; windows that do more than hide override it.
    virtual void requestClose(CloseReason reason);
    /// The back key puts a card away that lies over the window (a "btnAway" around it does so, too), else it
    /// closes the window.
    virtual void onBackspace();
    /// Built for data that has changed since, such as another number of tabs: opening it makes a new one.
    virtual bool isOutdated() const { return false; }

    // --- traits -------------------------------------------------------------------------------------------
    void setWinType(EWinType type, bool darkExitImmediately = false);
    EWinType getWinType() const { return winType_; }
    /// Nothing beneath a modal window gets touches.
    void setModel() { setTouchBarrier(true); }
    bool canBackspace = false;
    float hideAnimDurationFactor = 1;

    // --- content, beside the controls of `Parts` ----------------------------------------------------------
    const std::shared_ptr<const engine::Layout>& layout() const { return layout_; }
    /// Runs the handler whenever the event is sent, shown or hidden, for as long as the window lives.
    void on(GameEvent event, std::function<void()> handler);
    void on(std::initializer_list<GameEvent> events, const std::function<void()>& handler);
    /// The same, but what comes while the window is hidden doesn't count.
    void onWhileShown(GameEvent event, std::function<void()> handler);
    void onWhileShown(std::initializer_list<GameEvent> events, const std::function<void()>& handler);
    MoneyBar* moneyPanel() const { return moneyPanel_.get(); }
    /// Other currencies than the layout names.
    void setMoney(const std::vector<std::string>& kinds);

protected:
    /// The home screen lies under all windows and is none of the visible ones.
    virtual bool isHome() const { return false; }
    /// Binds the controls, once.
    virtual void build() {}
    virtual void onShown() {}
    virtual void onHidden() {}
    /// Every frame while the window can be seen; real seconds.
    virtual void onFrame(double /*seconds*/) {}
    /// The same, once a second.
    virtual void onSecond() {}

    void update(double seconds) override;

private:
    friend class WndFade;
    qyBaseWnd(std::shared_ptr<const engine::Layout> layout, std::string_view layoutName);
    void bindLayoutTraits();
    void addBtnChat();
    /// Shown, and not on its way out.
    bool isStaying() const;
    /// Is there at once, without a way in.
    void stand();
    void finishHide();
    void playTransition();

    std::shared_ptr<const engine::Layout> layout_;
    std::shared_ptr<MoneyBar> moneyPanel_;
    std::unique_ptr<WndFade> fade_;
    std::weak_ptr<Node> prevWnd_;
    std::function<void()> showCB_;
    std::function<void()> hideCB_;
    Node* darkLayer_ = nullptr;
    Node* chatMark_ = nullptr;
    EWinType winType_ = EWinType::None;
    double lastHideTime_ = -1;
    bool darkLayerExitImm_ = false;
    bool shown_ = false;
    /// Has opened since the last frame. One that closes again as it opens takes nobody's tap.
    bool isUnseen_ = false;
};

/// Makes a window ready to show.
template <class T, class... Args>
std::shared_ptr<T> createWnd(Args&&... args) {
    auto wnd = make<T>(std::forward<Args>(args)...);
    wnd->initBase();
    return wnd;
}

/// The shown windows, lowest first. The main city isn't among them.
const std::vector<qyBaseWnd*>& visibleWindows();
inline bool hasSecondWndVis() { return !visibleWindows().empty(); }
inline bool g_isWndShowOk(const qyBaseWnd* wnd) { return wnd && wnd->isShow(); }
/// Where the tutorial is to point: the node's place on the screen, less that of the outermost window around
/// it.
Vec2 getGuidePos(const Node* node);
