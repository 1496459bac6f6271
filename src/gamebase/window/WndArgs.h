#pragma once
#include <any>
#include <concepts>

#include "base/data/Described.h"
#include "base/data/ToldId.h"

/// What an opener hands to a window, in order. Numbers, texts and records travel as `Value`, everything else
/// as it is; a window's method gets its own parameter types back.
class WndArgs {
public:
    using Callback = std::function<void(const Value& answer)>;

    template <class... Args>
    explicit WndArgs(Args&&... args) {
        (args_.push_back(pack(std::forward<Args>(args))), ...);
    }

    static WndArgs of(const Value::List& values) {
        WndArgs args;
        args.args_.assign(values.begin(), values.end());
        return args;
    }

    std::size_t size() const { return args_.size(); }
    /// Left out, or given as nothing.
    bool lacks(std::size_t position) const {
        return position >= size() || (holds<Value>(position) && get<Value>(position).isNothing());
    }

    /// Whether that argument is a T, or a value of the kind that a T is read from.
    template <class T>
    bool holds(std::size_t position) const {
        if (position >= size()) return false;
        if (std::any_cast<T>(&args_[position])) return true;
        const Value* value = std::any_cast<Value>(&args_[position]);
        if (!value) return false;
        if constexpr (std::same_as<T, bool>) return value->isTruth();
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) return value->isNumber();
        if constexpr (std::same_as<T, std::string>) return value->isText();
        if constexpr (std::same_as<T, ToldId>) return value->isNumber() || value->isText();
        if constexpr (IsVector<T>::value) return kReadable<T> && value->isList();
        return kReadable<T> && value->isRecord();
    }

    /// `T{}` for what is missing.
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
        std::same_as<T, std::string> || std::same_as<T, ToldId> || std::same_as<T, Value>;

    template <class Arg>
    static std::any pack(Arg&& arg) {
        if constexpr (std::is_convertible_v<Arg, Value>)
            return Value(std::forward<Arg>(arg));
        else
            return std::any(std::forward<Arg>(arg));
    }

    std::vector<std::any> args_;
};
