/*
 * Checks whether a player can pay a list of costs and takes them. lackOf adds up what is needed of
 * each thing and compares it with what is held; payCosts asks it first and takes nothing if
 * anything is lacking. held and take must tell the same types apart, since both treat whatever
 * isn't an item or fragment as wealth.
 */
#include "localserver/Costs.h"

#include "localserver/Deeds.h"

namespace {

using enum ECommonAwardType;

/// A currency, whose id is 0, or one item or fragment.
using Thing = std::pair<ECommonAwardType, int>;

// Currencies get id 0 whatever their cost says, so that two costs in gold add up under one key.
Thing thingOf(const Award& cost) { return {cost.awardType, findCurrency(cost.awardType) ? 0 : cost.awardId}; }

template <class Entry>
int countIn(const OwnedList<Entry>& owned, int templateId) {
    const Entry* held = owned.find(templateId);
    return held ? held->Count : 0;
}

double held(const GameData& game, const Award& cost) {
    if (cost.awardType == Item) return countIn(game.BagItemList, cost.awardId);
    if (cost.awardType == HeroFrag) return countIn(game.HeroFragList, cost.awardId);
    if (cost.awardType == EquipFrag) return countIn(game.EquipFragList, cost.awardId);
    return game.Wealth[cost.awardType];
}

void take(Role& role, const Award& cost, int count) {
    if (cost.awardType == Item)
        Role::take(role.game.BagItemList, cost.awardId, count);
    else if (cost.awardType == HeroFrag)
        Role::take(role.game.HeroFragList, cost.awardId, count);
    else if (cost.awardType == EquipFrag)
        Role::take(role.game.EquipFragList, cost.awardId, count);
    else
        role.earn(cost.awardType, -count);
    static const std::map<ECommonAwardType, Deed> counted = {{Diamond, Deed::SpendDiamonds},
                                                             {Gold, Deed::SpendGold},
                                                             {Food, Deed::SpendFood},
                                                             {Tili, Deed::SpendStamina}};
    // Reported once the price is taken, with the whole amount. Other types count for no deed.
    if (const auto spent = counted.find(cost.awardType); spent != counted.end())
        reportDeed(role, spent->second, count);
}

EErrorCode tooLittle(ECommonAwardType type) {
    static const std::map<ECommonAwardType, EErrorCode> named = {
        {Gold, EErrorCode::NotEnoughGold},
        {Diamond, EErrorCode::NotEnoughDiamond},
        {Food, EErrorCode::NotEnoughFood},
        {Tili, EErrorCode::NotEnoughTili},
    };
    return named.contains(type) ? named.at(type) : EErrorCode::NotEnoughItems;
}

}  // namespace

std::optional<EErrorCode> lackOf(const Role& role, const std::vector<Award>& costs, int times) {
    if (times < 1) return EErrorCode::IllegalRequest;
    std::map<Thing, double> needed;
    for (const Award& cost : costs) {
        // Multiplied as a double, since the product may not fit an int.
        const double count = static_cast<double>(cost.awardCount) * times;
        // Compares the running sum, not the single cost: with 100 gold held, two costs of 60 fail
        // at the second, at 120.
        if ((needed[thingOf(cost)] += count) > held(role.game, cost)) return tooLittle(cost.awardType);
        if (count < 0 || count > std::numeric_limits<int>::max()) return EErrorCode::IllegalRequest;
    }
    return std::nullopt;
}

std::optional<EErrorCode> payCosts(Role& role, const std::vector<Award>& costs, int times) {
    if (const auto lack = lackOf(role, costs, times)) return lack;
    for (const Award& cost : costs) {
        // The product fits an int, because lackOf has refused any count beyond it. Costs of 0 are
        // passed over.
        if (cost.awardCount > 0) take(role, cost, cost.awardCount * times);
    }
    return std::nullopt;
}
