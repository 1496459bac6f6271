/*
 * Doubles costs in three places: the registered settings files, the design tables in memory, and
 * the role that the local server keeps. Settings and role are walked as generic values whose
 * members are picked by name, while the tables are changed row by row through member pointers.
 */
#pragma once
#include "gamecore/GameData.h"
#include "localserver/Role.h"
#include "protocol/common/Messages.h"
#include "tables/common/DesignData.h"
#include "tables/legion/qyLegionBlessTable.h"
#include "tables/legion/qyLegionHongbaoTable.h"
#include "tables/newcomer/qyNewerDiscountTable.h"
#include "tables/shop/qyShopTable.h"
#include "tables/tower/qyPataBuffBaseTable.h"
#include "tables/vip/qyVipTable.h"
#include "testbed/LocalGame.h"
#include "tests/gamelogic/Possessions.h"

// Looks for a word anywhere in the name, so saleDiamond and upgradeCost both count. Case matters,
// which is why each word stands here twice.
inline bool isPrice(std::string_view name) {
    constexpr std::string_view kWords[] = {"Cost", "cost", "Price", "price", "Diamond", "diamond"};
    return std::ranges::any_of(kWords, [&](auto word) { return name.find(word) != name.npos; });
}

/// Twice what is called a price, whatever it is in: a number, one for each time, or awards.
inline Value twice(const Value& price) {
    // The simplest form: a price of 30 becomes 60.
    if (price.isNumber()) return price.number() * 2;
    Value doubled = price;
    if (price.isRecord() && price.has("Count")) doubled.set("Count", price["Count"].number() * 2);
    if (!price.isList()) return doubled;
    // A step that is itself a list is taken as three elements of which the last is the amount: [4,
    // 0, 60] becomes [4, 0, 120]. Plain numbers and records go through twice again, so [10, 20]
    // becomes [20, 40].
    for (Value& step : doubled.changeItems()) {
        if (step.isList())
            step = Value::List{step[0], step[1], step[2].number() * 2};
        else
            step = twice(step);
    }
    return doubled;
}

// Works on a copy and goes down through lists and records. A member named like a price is doubled
// first and then walked as well, so {"Price": {"Cost": 5}} still ends with a Cost of 10, though
// twice finds no Count in the outer record.
inline Value withDearerThings(const Value& told) {
    Value changed = told;
    if (told.isList())
        for (Value& item : changed.changeItems()) item = withDearerThings(item);
    if (told.isRecord())
        for (auto& [name, member] : changed.changeMembers())
            member = withDearerThings(isPrice(name) ? twice(member) : member);
    return changed;
}

/// From now on everything costs twice as much. The client hears of it with the next heart beats. Only in a
/// copy of the game: the tables change, too.
inline void raisePrices(LocalGame& game) {
    for (const SettingsFile* file : platform::Registered<SettingsFile>::all())
        file->fill(withDearerThings(*file->content));
    const auto raise = [](const auto& table, auto price) {
        for (const auto& row : table.records()) {
            // The tables hand out constant rows, so the const is cast away to change them in
            // place. Prices held as awards are doubled in their awardCount, the others as plain
            // numbers.
            auto& changed = const_cast<std::remove_cvref_t<decltype(row)>&>(row).*price;
            if constexpr (requires { changed.awardCount; })
                changed.awardCount *= 2;
            else
                changed *= 2;
        }
    };
    raise(g_LegionBlessTable, &qyLegionBlessRecord::cost);
    raise(g_LegionHongbaoTable, &qyLegionHongbaoRecord::diamond);
    raise(g_NewerDiscountTable, &qyNewerDiscountRecord::saleDiamond);
    raise(g_PataBuffBaseTable, &qyPataBuffBaseRecord::cost);
    raise(g_ShopTable, &qyShopRecord::price);
    raise(g_VipTable, &qyVipRecord::vipGiftDiamond);

    Role& role = game.role();
    // What the player owns is set aside and put back below, because its members may be named like
    // prices and would be doubled along with them.
    const Wealth purse = role.game.Wealth;
    const Role dearer(withDearerThings(role.document()));
    role.game = dearer.game;
    role.game.Wealth = purse;
    role.notebook = dearer.notebook;
    role.outdated.insert(MSG_ID::WS_SyncData_GameInfo_Req);
}

/// The client knows, too.
inline void fillPurse(LocalGame& game) {
    // Both calls go to an overload that takes game data, not back to this one. Server and client
    // are filled alike, so neither refuses what the other thinks affordable.
    fillPurse(game.role().game);
    fillPurse(g_GameData);
}
