#include "gamelogic/common/showLineUp.h"

#include "gamelogic/common/qyItem.h"

void showLineUp(Parts& parts, const Value& heroes, bool hidesLevels) {
    constexpr std::size_t kFighters = 5;
    for (std::size_t place = 0; place < kFighters; ++place) {
        auto& icon = parts.part<qyItem>(fmt::format("hero.{}", place + 1));
        icon.setVisible(place < heroes.size());
        if (place >= heroes.size()) continue;
        icon.refreshHero(readAs<HeroEntry::Base>(heroes[place]));
        if (hidesLevels) icon.setItemLevel("==");
    }
}
