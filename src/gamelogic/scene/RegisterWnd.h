#pragma once
#include "gamebase/window/WndArgs.h"
#include "gamebase/window/qyBaseWnd.h"

/// What the main scene knows of a window class without its header.
struct WndClass {
    /// The method's answer, where it has one.
    using Call = std::function<Value(qyBaseWnd&, const WndArgs&)>;
    std::function<std::shared_ptr<qyBaseWnd>()> create;
    std::map<std::string, Call, std::less<>> calls;
};

/// The class of that name, or null while nobody has built it.
const WndClass* findWndClass(std::string_view name);
/// The entry of that name, for registrations only.
WndClass& registerWndClass(std::string_view name);

/// Makes a window class known to the openers of the main scene. In the window's source file:
///
///     static const RegisterWnd<qyBagWnd> registered("qyBagWnd");
///
/// An opener hands its arguments to the window's `refresh`, or to the method that its row names:
///
///     static const auto registered =
///         RegisterWnd<qyEmbattleWnd>("qyEmbattleWnd").call("refreshArena", &qyEmbattleWnd::refreshArena);
template <class W>
class RegisterWnd {
public:
    explicit RegisterWnd(std::string_view name) : class_(&registerWndClass(name)) {
        class_->create = [] { return createWnd<W>(); };
        if constexpr (requires { &W::refresh; }) call("refresh", &W::refresh);
    }

    template <class Result, class Owner, class... Params>
    RegisterWnd& call(std::string_view name, Result (Owner::*method)(Params...)) {
        class_->calls[std::string(name)] = [method](qyBaseWnd& wnd, const WndArgs& args) {
            return invoke(static_cast<W&>(wnd), method, args, std::index_sequence_for<Params...>{});
        };
        return *this;
    }

private:
    template <class Result, class Owner, class... Params, std::size_t... Positions>
    static Value invoke(W& wnd, Result (Owner::*method)(Params...), [[maybe_unused]] const WndArgs& args,
                        std::index_sequence<Positions...>) {
        if constexpr (std::is_constructible_v<Value, Result>) {
            return Value((wnd.*method)(args.get<std::decay_t<Params>>(Positions)...));
        } else {
            (wnd.*method)(args.get<std::decay_t<Params>>(Positions)...);
            return {};
        }
    }

    WndClass* class_;
};
