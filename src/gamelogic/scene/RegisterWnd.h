#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/scene/Opener.h"

/// What the scenes know of a window class without its header.
struct WndClass {
    struct Method {
        bool (*fits)(const WndArgs&);
        Value (*call)(qyBaseWnd&, const WndArgs&);
    };
    std::function<std::shared_ptr<qyBaseWnd>()> create;
    /// By the name of the opener or call that leads to it.
    std::map<std::string_view, Method> methods;
    /// For openers that are `Refreshed`.
    void (*refresh)(qyBaseWnd&) = nullptr;
};

/// The class that an entry of the catalogue names.
const WndClass& wndClassOf(std::string_view name);
/// The entry of that name, for registrations only.
WndClass& registerWndClass(std::string_view name);
/// An opener or call of that name leads to this method.
void registerWndMethod(WndClass& known, std::string_view name, WndClass::Method method);
/// Whether the window can take these arguments; a warning says why not.
bool checkWndArgs(const WndEntry& entry, const WndArgs& args);
/// What the entry's method answers.
Value callWnd(qyBaseWnd& wnd, const WndEntry& entry, const WndArgs& args);

/// Hands the arguments of an entry to its method of the window W.
template <class W, class Entry, class Signature = typename Entry::Signature>
struct WndMethod;

template <class W, class Entry, class Result, class... Params>
struct WndMethod<W, Entry, Result(Params...)> {
    static bool fits(const WndArgs& args) {
        [[maybe_unused]] std::size_t position = 0;
        return args.size() <= sizeof...(Params) && (fitsAt<WndParameter<Params>>(args, position++) && ...);
    }
    static Value call(qyBaseWnd& wnd, const WndArgs& args) {
        return callWith(static_cast<W&>(wnd), args, std::index_sequence_for<Params...>{});
    }

private:
    template <class Param>
    static bool fitsAt(const WndArgs& args, std::size_t position) {
        return args.holds<typename Param::Type>(position) || (!Param::kIsNeeded && args.lacks(position));
    }

    template <std::size_t... positions>
    static Value callWith(W& wnd, [[maybe_unused]] const WndArgs& args, std::index_sequence<positions...>) {
        if constexpr (std::is_void_v<Result>) {
            Entry::call(wnd, args.get<typename WndParameter<Params>::Type>(positions)...);
            return {};
        } else {
            const Result answer =
                Entry::call(wnd, args.get<typename WndParameter<Params>::Type>(positions)...);
            return answer;
        }
    }
};

/// Makes a window the one that these openers and calls lead to. It doesn't compile unless the window has
/// their methods, taking their parameters. In the window's source file:
///
///     const RegisterWnd<qyGiftWnd> registered(showGiftWnd, showGiftPriShopWnd, hasDirectBuyPage);
template <class W>
class RegisterWnd {
public:
    template <class First, class... Others>
    explicit RegisterWnd(const First& first, const Others&... others) {
        static_assert(((Others().wndClass == First().wndClass) && ...), "These lead to different windows");
        WndClass& known = registerWndClass(first.wndClass);
        known.create = create;
        (bind(known, first), ..., bind(known, others));
    }

private:
    static std::shared_ptr<qyBaseWnd> create() { return createWnd<W>(); }

    template <class Entry>
    static void bind(WndClass& known, const Entry& entry) {
        if constexpr (!Entry().callsNothing())
            registerWndMethod(known, entry.name, {WndMethod<W, Entry>::fits, WndMethod<W, Entry>::call});
        if constexpr (Entry().is(WndEntry::Refreshed))
            known.refresh = [](qyBaseWnd& wnd) { static_cast<W&>(wnd).refresh(); };
    }
};
