#pragma once
#include "gamebase/window/WndArgs.h"

class qyBaseWnd;

// Every feature lists the ways into its windows in an Openers.h of its own:
//
//     OPENER(showLevelSweep, qyLevelSweepWnd, refresh, Plain, Value swept, OrNone<Value> sweepTarget);
//     WND_CALL(hasDirectBuyPage, qyGiftWnd, hasDirectBuyPage, bool);
//
// Callers include that header and call `showLevelSweep(answer)`; they never see the window's class.

/// A last parameter that callers may leave out; the window then gets `T{}`.
template <class T>
struct OrNone;

/// A row of the catalogue: a way to one method of a window.
struct WndEntry {
    /// `Free30` and `Covers` hold for the window, whichever of its openers has them.
    enum Trait : unsigned {
        Plain = 0,                ///< nothing beneath it gets touches, and the back key closes it
        TouchesBeneath = 1 << 0,  ///< what lies beneath it gets touches too
        NoBackKey = 1 << 1,       ///< the back key doesn't close it
        Fade = 1 << 2,            ///< slides in, where its layout has bg0
        Transition = 1 << 3,      ///< plays its transition effect
        RefreshFirst = 1 << 4,    ///< gets its arguments before it is shown
        Reshown = 1 << 5,         ///< comes back on top when opened again
        Rebuilt = 1 << 6,         ///< made anew at every opening
        Free30 = 1 << 7,          ///< freed after 30 seconds hidden
        Covers = 1 << 8,          ///< hides the city, which it covers entirely
        Refreshed = 1 << 9,       ///< also gets refresh() once it is shown
        PerSubject = 1 << 10,     ///< made anew for another first argument
        FadeOptional = 1 << 11    ///< a second argument that is false leaves the fade out
    };

    std::string_view name;
    std::string_view wndClass;
    std::string_view method;
    std::string_view parameters;
    unsigned traits;
    bool opens;

    constexpr bool is(Trait trait) const { return (traits & trait) != 0; }
    constexpr bool callsNothing() const { return method == "nothing"; }

    /// The window, shown or hidden; null while it isn't made.
    qyBaseWnd* wnd() const;
    bool isShown() const;
    void hide() const;

protected:
    qyBaseWnd* open(const WndArgs& args) const;
    Value callIfMade(const WndArgs& args) const;
};

void hideAll(const std::derived_from<WndEntry> auto&... wnds) { (wnds.hide(), ...); }

template <class P>
struct WndParameter {
    using Type = std::remove_cvref_t<P>;
    static constexpr bool kIsNeeded = true;
};
template <class T>
struct WndParameter<OrNone<T>> {
    using Type = T;
    static constexpr bool kIsNeeded = false;
};

template <class Signature>
struct Opener;

template <class... Params>
struct Opener<void(Params...)> : WndEntry {
private:
    template <class... Types>
    struct Packer {
        static WndArgs pack(const Types&... args) { return WndArgs(args...); }
    };
    template <std::size_t count>
    using First = boost::mp11::mp_take_c<Packer<typename WndParameter<Params>::Type...>, count>;
    static constexpr std::size_t kNeeded = (0 + ... + WndParameter<Params>::kIsNeeded);

    template <class... Given>
    static constexpr bool areFirstOnes() {
        if constexpr (sizeof...(Given) < kNeeded || sizeof...(Given) >= sizeof...(Params))
            return false;
        else
            return std::is_invocable_v<decltype(First<sizeof...(Given)>::pack), const Given&...>;
    }

public:
    using Signature = void(Params...);

    /// Opens the window in the running scene. Null where there is none.
    qyBaseWnd* operator()(const typename WndParameter<Params>::Type&... args) const {
        return open(WndArgs(args...));
    }

    template <class... Given>
        requires(areFirstOnes<Given...>())
    qyBaseWnd* operator()(const Given&... args) const {
        return open(First<sizeof...(Given)>::pack(args...));
    }
};

template <class Signature>
struct WndCall;

template <class Result, class... Params>
struct WndCall<Result(Params...)> : WndEntry {
    using Signature = Result(Params...);

    /// Calls the window if it has been made, shown or not. Else nothing happens, and the answer is
    /// `Result{}`.
    Result operator()(const Params&... args) const {
        [[maybe_unused]] const Value answer = callIfMade(WndArgs(args...));
        if constexpr (!std::is_void_v<Result>) return readAs<Result>(answer);
    }
};

/// An opener, which shows the window and hands its arguments to `method`, or to `nothing`.
#define OPENER(name, wndClass, method, traits, ...) \
    WND_ENTRY(name, #wndClass, method, #__VA_ARGS__, traits, true, Opener<void(__VA_ARGS__)>)

/// A method that other features may call. Its result is a number, a truth, a text, a `Value` or void.
#define WND_CALL(name, wndClass, method, Result, ...) \
    WND_ENTRY(name, #wndClass, method, #__VA_ARGS__, Plain, false, WndCall<Result(__VA_ARGS__)>)

#define WND_ENTRY(name, wndClass, method, parameters, traits, opens, ...)                               \
    struct name##Entry : __VA_ARGS__ {                                                                  \
        constexpr name##Entry() : __VA_ARGS__{{#name, wndClass, #method, parameters, traits, opens}} {} \
        static auto call(auto& wnd, auto&&... args) { return wnd.method(std::move(args)...); }          \
    };                                                                                                  \
    inline constexpr name##Entry name LIST_WND_ENTRY(name)

// One source, which cmake/Openers.cmake writes, lists them all; the others don't pay for it.
#ifndef LIST_WND_ENTRY
#define LIST_WND_ENTRY(name)
#endif
