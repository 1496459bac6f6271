/*
 * Makes a player's card and wave for a fight at a chosen fight value. The ratio of that value to
 * the player's own decides how the wave changes: by its Factor alone if the effort is even,
 * otherwise by the heroes' attributes.
 */
#include "localserver/combat/Rival.h"

#include "localserver/Cast.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/ownNumber.h"

namespace {

/// Ratings, which are held against those of others, stay as they are.
void holdBack(std::vector<AttributeValue>& attributes, double strength) {
    for (AttributeValue& attribute : attributes)
        if (attribute.type >= EAttrType::HP && attribute.type <= EAttrType::MagicDefend)
            attribute.value *= strength;
}

}  // namespace

// Only a reference to the player is held, so the GameData must outlive the Rival.
Rival::Rival(const GameData& player) : game(player), fightValue(player.Formation.FV) {}

// At least 1, so that the strength in wave() is above 0 and can be divided by.
Rival::Rival(const GameData& player, double asStrongAs, Effort how)
    : game(player), fightValue(std::max(std::round(asStrongAs), 1.0)), effort(how) {}

BattleInfo::Player Rival::card() const {
    BattleInfo::Player card = playerCard(game);
    card.FV = fightValue;
    return card;
}

BattleInfo::Wave Rival::wave() const {
    BattleInfo::Wave wave = waveOf(game);
    const double strength = fightValue / std::max(game.Formation.FV, 1.0);
    for (BattleInfo::Hero& hero : wave.HeroList)
        hero.HeroBaseInfo.FV = std::round(hero.HeroBaseInfo.FV * strength);
    if (effort == Effort::Even) {
        wave.Factor = 1 / strength;
        return wave;
    }
    // At 0.8, the attributes from HP to MagicDefend shrink to 0.8 each. At 1.2, attack alone grows
    // by 1.44 and life stays: as much as if both had grown by 1.2.
    for (BattleInfo::Hero& hero : wave.HeroList)
        strength < 1 ? holdBack(hero.HeroAttr, strength) : sharpen(hero.HeroAttr, strength * strength, 1);
    return wave;
}

double about(const GameData& player, double fightValue) {
    constexpr int kApart = 9;
    constexpr double kLeast = 0.96;
    // The number of the player picks one of nine steps from 0.96 to 1.04, so the same player gets
    // the same deviation each time.
    return fightValue * (kLeast + static_cast<double>(ownNumber(player.BaseInfo.PlayerId) % kApart) / 100);
}
