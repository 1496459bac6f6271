/*
 * Holds one table of the currencies with what can be done about a lack of each: a function that
 * opens an exchange, shop or gift window, or a text of its own for the refusal. Rows for limited
 * exchanges also name the field that counts purchases and the VIP field that goes with it. Some
 * rows have neither offer nor text, so users must test both before they use them. Lookups go
 * through the table from the top and return a pointer into it, which stays valid as long as the
 * program runs.
 */
#include "gamelogic/common/MoneyKind.h"

#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/shop/wares.h"
#include "gamelogic/vip/Openers.h"
#include "platform/Log.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"
#include "tables/shop/ShopEnums.h"
#include "tables/vip/qyVipTable.h"

namespace {

using enum ECommonAwardType;
using enum EBatchType;
using Sale = EExchangeType;
using Vip = qyVipRecord;
using Bought = ExchangeInfo;

// The sale is a template argument, so that each instance is a function without parameters and can
// stand in the constexpr table.
template <EExchangeType sale>
void exchange() {
    showGoldenTouch(sale);
}
template <EBatchType type>
void batch() {
    showItemBatchWnd(type, 1);
}
// As with `exchange`, one instance for each coin, called without arguments.
template <EMoneyPanelResType coin>
void coinGifts() {
    showIconGiftWnd(coin);
}

// Whole cards only: at a price of 100, 250 points make 2.5 and so 2 cards, which limits the batch
// window. 99 points make none and bring the bubble instead. A price of 0 or less counts as no
// cards, which also avoids dividing by zero.
void barCardsForFriendPoints() {
    const double price = qyDataConfig::m_kCommonCfg.barCardExchange.friendPoint;
    const double cards = price > 0 ? std::floor(g_GameData.Wealth[FriendPoint] / price) : 0;
    if (cards < 1) return g_Bubble.bubbleInfo(texts::TooFewFriendPoints);
    showItemBatchWnd(E_BARCARD, 1, cards);
}

// clang-format off
constexpr MoneyKind kKinds[] = {
    {"Diamond",           Diamond,           [] { showVipBuyWnd(); }},
    {"PurpleDiamond",     PurpleDiamond,     [] { showPurpleBuyWnd(); }},
    {"Reset",             Reset,             [] { showShopWnd(EShopTab::Normal); }},
    {"Gold",              Gold,              offerGold,                   &Bought::GoldCount,        &Vip::exchangeGoldNum},
    {"Food",              Food,              exchange<Sale::Food>,        &Bought::FoodCount,        &Vip::exchangeFoodNum},
    {"Tili",              Tili,              exchange<Sale::Tili>,        &Bought::TiliCount,        &Vip::exchangeTiliNum},
    {"SkillBook",         SkillBook,         exchange<Sale::SkillBook>,   &Bought::SkillBookCount,   &Vip::exchangeSkillBookNum},
    {"GemOpen",           GemOpen,           exchange<Sale::GemOpenHole>, &Bought::GemOpenHoleCount, &Vip::exchangeGemOpenHoleNum},
    {"DollsMoney",        DollsMoney,        exchange<Sale::DollsMoney>,  &Bought::DollsMoneyCount,  &Vip::exchangeDollsMoneyNum},
    {"Sweep",             Sweep,             exchange<Sale::Sweep>,       &Bought::SweepCount},
    {"BarCard",           BarCard,           barCardsForFriendPoints},
    {"BarMoney",          BarMoney,          batch<E_BARMONEY>},
    {"WishTicket",        WishTicket,        batch<E_WISHTICKET>},
    {"TigerTally",        TigerTally,        batch<E_TIGERTALLY>},
    {"GoldenKey",         GoldenKey,         batch<E_GOLDENKEY>},
    {"ArtifactSoul",      ArtifactSoul,      batch<E_ARTIFACTSOUL>},
    {"ArtifactMoney",     ArtifactMoney,     batch<E_ARTIFACTMONEY>},
    {"ArtifactWheelCoin", ArtifactWheelCoin, batch<E_ARTIFACTWHEELCOIN>},
    {"PrivilegeCoin",     PrivilegeCoin,     coinGifts<PrivilegeCoin>},
    {"TreasureCoin",      TreasureCoin,      coinGifts<TreasureCoin>},
    {.name = "Soul",      .type = Soul,      .lack = 10210},
    {.name = "EquipSoul", .type = EquipSoul, .lack = 27110},
    {.name = "Arena",     .type = Arena,     .lack = 27111},
    {.name = "Legion",    .type = Legion,    .lack = 27112},
    {.name = "Exploit",   .type = Exploit,   .lack = 27113},
    {"Bgz", Bgz}, {"Horn", Horn}, {"FriendPoint", FriendPoint}, {"CatcherCoin", CatcherCoin},
};
// clang-format on

}  // namespace

// The name must match exactly, capitals included. An unknown one is logged, as it comes from a
// text that may be misspelt, and gives null, which the caller has to handle.
const MoneyKind* findMoneyKind(std::string_view name) {
    const auto* found = std::ranges::find(kKinds, name, &MoneyKind::name);
    if (found != std::end(kKinds)) return found;
    platform::logWarning("The money panel knows no currency '{}'", name);
    return nullptr;
}

// Null is an ordinary result here and isn't logged: cost slots also ask for the types of items and
// heroes, which have no row.
const MoneyKind* findMoneyKind(EMoneyPanelResType type) {
    const auto* found = std::ranges::find(kKinds, type, &MoneyKind::type);
    return found == std::end(kKinds) ? nullptr : found;
}
