#pragma once
#include <memory>

/// A thing that all copies share until one of them changes it. Who does so keeps it where it is in memory,
/// and the others get the copy.
template <class T>
class Shared {
public:
    explicit Shared(T thing = T()) : held_(hold(std::make_unique<T>(std::move(thing)))) {}

    const T& operator*() const { return **held_; }
    const T* operator->() const { return held_->get(); }
    bool isSharedWith(const Shared& other) const { return held_ == other.held_; }

    T& change() {
        if (held_.use_count() > 1) {
            auto own = std::exchange(*held_, std::make_unique<T>(**held_));
            held_ = hold(std::move(own));
        }
        return **held_;
    }

private:
    using Held = std::shared_ptr<std::unique_ptr<T>>;
    static Held hold(std::unique_ptr<T> thing) {
        return std::make_shared<std::unique_ptr<T>>(std::move(thing));
    }

    Held held_;
};
