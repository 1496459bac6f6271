#pragma once
#include <algorithm>
#include <concepts>
#include <cstddef>
#include <memory>
#include <new>
#include <type_traits>
#include <utility>

/// Something that is done when its time comes. A battle makes thousands of them, so what one needs stands in
/// the task itself as long as it is small, where a `std::function` would ask for memory.
class Task {
public:
    Task() = default;
    template <class Run>
        requires(std::invocable<Run&> && !std::same_as<Run, Task>)
    Task(Run run) {
        if constexpr (sizeof(Run) <= kRoom) {
            ::new (static_cast<void*>(room_)) Run(std::move(run));
            call_ = &call<Run>;
            if constexpr (!std::is_trivially_copyable_v<Run>) move_ = &move<Run>;
        } else {
            *this = [kept = std::make_unique<Run>(std::move(run))] { (*kept)(); };
        }
    }
    Task(Task&& other) noexcept { take(other); }
    Task& operator=(Task&& other) noexcept {
        if (this == &other) return *this;
        clear();
        take(other);
        return *this;
    }
    ~Task() { clear(); }

    void operator()() { call_(room_); }

    /// What it was made of, if that is of this type and small.
    template <class Run>
    Run* find() {
        return call_ == &call<Run> ? static_cast<Run*>(static_cast<void*>(room_)) : nullptr;
    }

private:
    static constexpr std::size_t kRoom = 56;

    template <class Run>
    static void call(void* kept) {
        (*static_cast<Run*>(kept))();
    }
    /// Without a new place it is gone.
    template <class Run>
    static void move(void* from, void* to) {
        Run& kept = *static_cast<Run*>(from);
        if (to) ::new (to) Run(std::move(kept));
        kept.~Run();
    }
    void take(Task& other) {
        if (other.move_) {
            other.move_(other.room_, room_);
        } else {
            std::copy_n(other.room_, kRoom, room_);
        }
        call_ = std::exchange(other.call_, nullptr);
        move_ = std::exchange(other.move_, nullptr);
    }
    void clear() {
        if (move_) move_(room_, nullptr);
        call_ = nullptr;
        move_ = nullptr;
    }

    alignas(void*) std::byte room_[kRoom];
    void (*call_)(void* kept) = nullptr;
    /// Nothing for what may be copied byte by byte.
    void (*move_)(void* from, void* to) = nullptr;
};
