#pragma once
#include "gamecore/show/qyUIAnimation.h"

/// A hero standing on this node's origin, in its aura when it is awakened.
class HeroFigure : public engine::Node {
public:
    HeroFigure();
    /// The same hero as before goes on with what it does. Nothing shows for a template that is no hero's.
    void show(int templateId, bool awaked, std::string_view sequence);
    /// Gives the skeletons back.
    void free();
    qyUIAnimation& body() const { return *body_; }
    bool hasAura() const { return aura_->skeleton(); }

private:
    qyUIAnimation* body_;
    qyUIAnimation* aura_;
};
