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
    bool isDarking() const { return layer_->parent(); }

private:
    void standAllBack();

    engine::Node& field_;
    const engine::NodePtr layer_;
    std::vector<std::weak_ptr<qyHeroView>> lit_;
};
