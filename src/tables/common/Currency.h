#pragma once
#include <span>

#include "tables/bag/BagEnums.h"
#include "tables/common/AwardEnums.h"
#include "tables/hero/HeroEnums.h"

/// A currency, or what shows like one: experience, and the materials of the money panel.
struct Currency {
    ECommonAwardType type{};
    /// The member of the player's wealth that holds it. Materials lie in the bag, experience nowhere.
    std::string_view wealth;
    std::optional<EMaterialType> material;

    /// Pictures: a word that stands for a file of the usual name, or a path.
    std::string_view moneyPicture;
    std::string_view awardPicture;
    /// Interface texts.
    int name = 0;
    int description = 0;

    /// How the exchange window sells it for diamonds.
    struct Sale {
        EExchangeType type{};
        int name = 0;
        int description = 0;
    };
    std::optional<Sale> sale;

    std::string moneyIcon() const;
    std::string awardIcon() const;
};

/// All of them, in the order in which gains are listed.
std::span<const Currency> currencies();
/// Null for things that are told apart by an id.
const Currency* findCurrency(ECommonAwardType type);
const Currency* findCurrency(EExchangeType sale);
