/*
 * Describes every currency, and what shows like one, in a single constant table: where it is held,
 * its pictures, its text numbers and its sale for diamonds. Both findCurrency overloads scan that
 * table through one helper and return pointers into it, which stay valid as long as the program
 * runs. Pictures are stored in short form and become file paths only when an icon is asked for.
 * The order of the rows matters to whoever walks currencies().
 */
#include "tables/common/Currency.h"

namespace {

using enum ECommonAwardType;
using Sale = EExchangeType;

// clang-format off
constexpr Currency kCurrencies[] = {
    //                  in the wealth        money panel                        award                                  texts         sold as
    {Gold,              "Gold",          {}, "gold",                            "gold",                                10493, 10494, {{Sale::Gold, 10537, 10538}}},
    {Diamond,           "Diamond",       {}, "diamond",                         "diamond",                             10497, 10498, {}},
    {PurpleDiamond,     "PurpleDiamond", {}, "purplediamond",                   "purple",                              10495, 10496, {}},
    {Food,              "Food",          {}, "food",                            "food",                                10499, 10500, {{Sale::Food, 10539, 10540}}},
    {Tili,              "Tili",          {}, "tili",                            "tili",                                10501, 10502, {{Sale::Tili, 10541, 10542}}},
    {BarCard,           "BarCard",       {}, "barcard",                         "barcard",                             10503, 10504, {}},
    {BarMoney,          "BarMoney",      {}, "barmoney",                        "barmoney",                            10505, 10506, {{Sale::BarMoney, 10551, 10552}}},
    {Soul,              "Soul",          {}, "soul",                            "soul",                                10507, 10508, {}},
    {EquipSoul,         "EquipSoul",     {}, "equipmoney",                      "equip",                               10509, 10510, {}},
    {Arena,             "Arena",         {}, "arena",                           "arena",                               10511, 10512, {}},
    {Bgz,               "Bgz",           {}, "bgz",                             "bgz",                                 10513, 10514, {}},
    {Legion,            "Legion",        {}, "legion",                          "legion",                              10515, 10516, {}},
    {Horn,              "Horn",          {}, "horn",                            "horn",                                10517, 10518, {}},
    {DollsMoney,        "DollsMoney",    {}, "dolls",                           "dolls",                               10521, 10522, {{Sale::DollsMoney, 10547, 10548}}},
    {WishTicket,        "WishTicket",    {}, "wish",                            "wish",                                10533, 10534, {{Sale::WishTicket, 10553, 10554}}},
    {FriendPoint,       "FriendPoint",   {}, "friendpoint",                     "friendpoint",                         11494, 11495, {{Sale::FriendPoint, 11494, 11496}}},
    {TigerTally,        "TigerTally",    {}, "tigertally",                      "tigertally",                          11505, 11506, {{Sale::TigerTally, 11507, 11508}}},
    {Exploit,           "Exploit",       {}, "exploit",                         "exploit",                             11555, 11556, {}},
    {GoldenKey,         "GoldenKey",     {}, "goldenkey",                       "goldenkey",                           11585, 11586, {{Sale::GoldenKey, 11587, 11588}}},
    {ArtifactSoul,      "ArtifactSoul",  {}, "image/common/longwenbi.png",      "image/icon/item/longwenbi.png",       11800, 11807, {{Sale::ArtifactSoul, 11812, 11813}}},
    {ArtifactWheelCoin, "ArtifactWheelCoin", {}, "xingyunbi",                   "image/icon/item/xingyunbi.png",       11806, 11809, {{Sale::ArtifactWheelCoin, 11816, 11817}}},
    {ArtifactMoney,     "ArtifactMoney", {}, "image/common/longjingshi.png",    "image/icon/item/longjingshi.png",     11801, 11808, {{Sale::ArtifactMoney, 11814, 11815}}},
    {CatcherCoin,       "CatcherCoin",   {}, "catcher",                         "catcher",                             11741, 11742, {{Sale::CatcherCoin, 11741, 11743}}},
    {PrivilegeCoin,     "PrivilegeCoin", {}, "privilege",                       "privilege",                           11744, 11745, {}},
    {TreasureCoin,      "TreasureCoin",  {}, "treasure",                        "treasure",                            11746, 11747, {}},
    {Buckle,            "Buckle",        {}, "",                                "",                                    0,     0,     {}},

    {RoleExp,           "",              {}, "",                                "exp",                                 10535, 0,     {}},
    {VipExp,            "",              {}, "",                                "vipexp",                              10536, 0,     {}},

    {SkillBook,         "", EMaterialType::HeroSkillBook, "skillbook",          "",                                    10519, 10520, {{Sale::SkillBook, 10543, 10544}}},
    {Reset,             "", EMaterialType::HeroReset,     "reset",              "",                                    10523, 10524, {}},
    {Sweep,             "", EMaterialType::Sweep,         "sweep",              "",                                    10525, 10526, {{Sale::Sweep, 10549, 10550}}},
    {GemOpen,           "", EMaterialType::GemOpenHole,   "gembook",            "",                                    10527, 10528, {{Sale::GemOpenHole, 10545, 10546}}},
};
// clang-format on

std::string path(std::string_view picture, std::string_view usual, std::string_view missing) {
    // Must come before the slash test: an empty word would otherwise give a path such as
    // "image/common/money_.png".
    if (picture.empty()) return std::string(missing);
    // A slash marks a complete path, which is returned as it stands and must bring its own
    // extension. A bare word gets the prefix and ".png": "gold" becomes
    // "image/common/money_gold.png" in the money panel.
    return picture.find('/') != picture.npos ? std::string(picture) : fmt::format("{}{}.png", usual, picture);
}

// Returns the first row that the predicate accepts, so a type or sale listed twice would only be
// found at its earlier row.
template <class Matches>
const Currency* find(Matches matches) {
    const auto found = std::ranges::find_if(kCurrencies, matches);
    // The iterator of a plain array is already a pointer and can be returned directly. The end
    // must become null, because callers such as Award::name test for that.
    return found == std::end(kCurrencies) ? nullptr : found;
}

}  // namespace

std::string Currency::moneyIcon() const {
    // The money panel has its own picture, which can differ from the award's: EquipSoul uses
    // "equipmoney" here and "equip" there. Experience has none and gets the invalid picture.
    return path(moneyPicture, "image/common/money_", "image/common/invalid.png");
}
std::string Currency::awardIcon() const {
    // Rows without an award picture, such as Buckle and the materials, end at the invalid picture.
    // Award::icon relies on the same path for a default Currency.
    return path(awardPicture, "image/icon/item/item_", "image/icon/invalid/invald.png");
}

// The span views the constant array without copying it, so it may be kept; moving a row changes
// the order that callers see.
std::span<const Currency> currencies() { return kCurrencies; }

const Currency* findCurrency(ECommonAwardType type) {
    // Item, EquipFrag, Hero and HeroFrag have no row, so they give null and callers must check
    // before using the result.
    return find([type](const Currency& currency) { return currency.type == type; });
}
const Currency* findCurrency(EExchangeType sale) {
    // The sale is optional and must be tested before it is read, as rows like Diamond have none.
    // The two enums number things differently, Food being 3 as an award and 2 as a sale, so a
    // value of one must not be cast to the other. Names can differ too: GemOpenHole finds the
    // GemOpen row.
    return find([sale](const Currency& currency) { return currency.sale && currency.sale->type == sale; });
}
