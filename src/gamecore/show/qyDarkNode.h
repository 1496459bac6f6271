#pragma once
#include "engine/Node.h"

class qyHeroView;

/// Darkens the field behind the caster of an ultimate. Only he and those he strikes stay lit.
class qyDarkNode {
public:
    explicit qyDarkNode(engine::Node& field);

    void showDarkNode(const std::shared_ptr<qyHeroView>& caster);
    void pushTarget(const std::shared_ptr<qyHeroView>& target);
    void hideDarkNode();
    /// Not while the last darkness fades away.
    bool isDarking() const { return !lit_.empty(); }

private:
    void standAllBack();

    engine::Node& field_;
    const engine::NodePtr layer_;
    /// The caster first.
    std::vector<std::weak_ptr<qyHeroView>> lit_;
};
