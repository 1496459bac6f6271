/*
 * Composes a fixed number of gems of one level into one gem drawn by weight. A request either
 * names the gems itself or has every level up to a chosen one worked through, and both ways end in
 * composeOne. The dice are made once for each request and handed on, so successive draws continue
 * the same sequence.
 */
#include "localserver/Dice.h"
#include "localserver/Services.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "tables/bag/qyItemTable.h"

namespace {

bool isGemOf(int level, int templateId) {
    return g_ItemTable.getOrEmpty(templateId).type == EItemType::Gem && gemLevelOf(templateId) == level;
}

std::optional<EErrorCode> composeOne(Role& role, const std::vector<int>& gems, Dice& dice) {
    const auto outcomes = gemsComposedOf(gems);
    if (outcomes.empty()) return EErrorCode::IllegalRequest;
    // Gems are taken one by one, so an id listed three times needs three in the bag.
    for (const int gem : gems) {
        if (!Role::take(role.game.BagItemList, gem, 1)) return EErrorCode::NotEnoughItems;
    }
    // A weight below 1 counts as 1, so each outcome keeps a chance to be drawn.
    const auto weightOf = [](const xkGemsComposeRecord* outcome) { return std::max(outcome->weight, 1); };
    Role::add(role.game.BagItemList, drawByWeight(outcomes, weightOf, dice)->templateId, 1);
    return std::nullopt;
}

Reply compose(const Request& request) {
    const auto gems = readAs<std::vector<int>>(request.body["ItemList"]);
    const auto fits = [&](int gem) { return isGemOf(gemLevelOf(gems.front()), gem); };
    // The size is compared first; fits reads gems.front(), which an empty list doesn't have.
    if (std::ssize(gems) != kGemsToCompose || !std::ranges::all_of(gems, fits))
        return EErrorCode::IllegalRequest;
    Dice dice = diceFor(request);
    if (const auto refusal = composeOne(request.role, gems, dice)) return *refusal;
    return Value::record();
}

/// One id for each gem.
std::vector<int> gemsOfLevel(const Role& role, int level) {
    std::vector<int> gems;
    for (const ItemEntry& stack : role.game.BagItemList) {
        if (isGemOf(level, stack.TemplateId))
            gems.insert(gems.end(), static_cast<std::size_t>(stack.Count), stack.TemplateId);
    }
    return gems;
}

/// From the lowest level up, so that what one level yields joins the next.
Reply composeAll(const Request& request) {
    Role& role = request.role;
    const int highest = request.body["ToLevel"].integer();
    if (role.game.BaseInfo.VipLevel < kFastComposeVip || highest >= static_cast<int>(EGemType::MaxNum))
        return EErrorCode::IllegalRequest;
    Dice dice = diceFor(request);
    bool composed = false;
    for (int level = 1; level <= highest; ++level) {
        // Read afresh for each level, after the lower one has added its results. It is a copy of
        // ids, so composing can change the bag without disturbing the iterators.
        const std::vector<int> gems = gemsOfLevel(role, level);
        // Gems that fill no whole group stay in the bag: if a group took 4, 10 gems would give 2
        // results and leave 2.
        for (auto next = gems.begin(); gems.end() - next >= kGemsToCompose; next += kGemsToCompose)
            composed |= !composeOne(role, {next, next + kGemsToCompose}, dice);
    }
    if (!composed) return EErrorCode::NotEnoughItems;
    return Value::record();
}

const RegisterServices<EFuncType::Smelt> services{
    {MSG_ID::WS_Bag_GemCompose_Req, compose},
    {MSG_ID::WS_Bag_FastGemCompose_Req, composeAll},
};

}  // namespace
