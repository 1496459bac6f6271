#pragma once
#include "engine/Control.h"
#include "engine/Label.h"
#include "engine/Sprite.h"

namespace engine {

/// A box that every tap ticks or clears, with a text beside it that belongs to it.
class TickBox : public Control {
public:
    explicit TickBox(std::string_view text = "", TextStyle style = {});
    bool isTicked() const { return ticked_; }
    void setTicked(bool ticked);
    void setText(std::string_view text);
    /// After each tap.
    void onChange(std::function<void()> handler) { changed_ = std::move(handler); }

private:
    Sprite* box_;
    Label* label_;
    std::function<void()> changed_;
    bool ticked_ = false;
};

}  // namespace engine
