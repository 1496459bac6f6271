#pragma once
#include <any>
#include <concepts>

#include "base/data/Described.h"

/// What an opener hands to a window, in order. Numbers, texts, records and described structs travel as
/// `Value`, callbacks as functions, everything else as it is; a window's method gets its own parameter types
/// back, and defaults for what is missing.
class WndArgs {
public:
    using Callback = std::function<void(const Value& answer)>;

    template <class... Args>
    explicit WndArgs(Args&&... args) {
        (args_.push_back(pack(std::forward<Args>(args))), ...);
    }

    template <class T>
    T get(std::size_t position) const {
        if (position >= args_.size()) return T{};
        const std::any& arg = args_[position];
        if (const T* same = std::any_cast<T>(&arg)) return *same;
        if constexpr (!std::is_pointer_v<T> && std::is_default_constructible_v<T> && kReadable<T>) {
            if (const Value* value = std::any_cast<Value>(&arg)) return readAs<T>(*value);
        }
        return T{};
    }

private:
    template <class T>
    static constexpr bool kReadable =
        Described<T> || IsVector<T>::value || std::is_arithmetic_v<T> || std::is_enum_v<T> ||
        std::same_as<T, std::string> || std::same_as<T, Value>;

    template <class Arg>
    static std::any pack(Arg&& arg) {
        using T = std::decay_t<Arg>;
        if constexpr (Described<T>)
            return toValue(arg);
        else if constexpr (std::is_convertible_v<Arg, Value>)
            return Value(std::forward<Arg>(arg));
        else if constexpr (std::is_invocable_v<T, const Value&>)
            return Callback(std::forward<Arg>(arg));
        else if constexpr (std::is_invocable_v<T>)
            return Callback([arg = T(std::forward<Arg>(arg))](const Value&) { arg(); });
        else
            return std::any(std::forward<Arg>(arg));
    }

    std::vector<std::any> args_;
};
