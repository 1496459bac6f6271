#pragma once

#include "gamelogic/hero/OwnedHero.h"

/// The hero's model in its detail window, with name, stars, level and fight value. What changed since the
/// same hero was last shown floats up over it.
class qyHeroDetailWnd_Avatar : Parts {
public:
    explicit qyHeroDetailWnd_Avatar(Node& layer) : Parts(layer) {}

    void refreshDetail(const OwnedHero& hero);
    void showLevel(int level);

private:
    void compairHeroDataChange(const OwnedHero& hero);

    int lastHeroTemplateId_ = 0;
    std::map<EAttrType, double> lastAttributes_;
};
