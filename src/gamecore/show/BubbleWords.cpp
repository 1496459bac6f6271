/*
 * Looks up how the words over a unit look, in one constant table of key, arrow, colours and hold
 * time. The table is searched from the top in two ways: by kind, for bubbles that the rules name
 * directly, and by key, for words that arrive as a string. Both lookups hand out rows of the
 * static table, so the results stay good and nobody frees them. The words themselves are fetched
 * when text() is called.
 */
#include "gamecore/show/BubbleWords.h"

#include "base/text/qyLanguage.h"

namespace {

using engine::Color;
using engine::Gradient;
using enum ECombatBubble;
using enum EBubbleArrowType;

constexpr Gradient kWhite{Color::hex(0xFFFFFF), Color::hex(0xC9D2DC)};
constexpr Gradient kGold{Color::hex(0xFFF8D5), Color::hex(0xFFC000)};
constexpr Gradient kGreen{Color::hex(0xD8FFBB), Color::hex(0x4DEE22)};
constexpr Gradient kViolet{Color::hex(0xF0D2FF), Color::hex(0xB45CFF)};
constexpr Gradient kBlue{Color::hex(0xD2EEFF), Color::hex(0x4FB0FF)};
constexpr Gradient kOrange{Color::hex(0xFFE6C0), Color::hex(0xFF8A24)};
constexpr Gradient kRed{Color::hex(0xFFCC99), Color::hex(0xE8321A)};
constexpr Gradient kHeal{Color::hex(0xE6FFCE), Color::hex(0x4DEE22)};
constexpr Gradient kHurt{Color::hex(0xFFC9B0), Color::hex(0xFF3A22)};
constexpr Gradient kHit{Color::hex(0xFFFFFF), Color::hex(0xFFD84A)};
constexpr Gradient kCritical{Color::hex(0xFFF3B0), Color::hex(0xFF6A1A)};

/// What becomes of a single blow is soon old news.
constexpr double kBrief = 0.8;

// A kind that is passed to getBubbleText needs a row here. Rows that end at the colours keep the
// default hold of 1 second, those with kBrief stay for 0.8. The first four have no key, since they
// stand for plain numbers. If a kind or key stood here twice, the upper row would win.
constexpr BubbleWords kBubbles[] = {
    {SelfAddHp, "", None, kHeal},
    {SelfDecHp, "", None, kHurt},
    {EnemyAddHp, "", None, kHeal},
    {EnemyDecHp, "", None, kHit},
    {SelfViolentAddHp, "SelfViolentAddHp", None, kHeal},
    {SelfViolentDecHp, "SelfViolentDecHp", None, kHurt},
    {EnemyViolentAddHp, "EnemyViolentAddHp", None, kHeal},
    {EnemyViolentDecHp, "EnemyViolentDecHp", None, kCritical},
    {MpUp, "MpUp", Up, kGold},
    {MpDown, "MpDown", Down, kViolet},
    {KillMpBack, "KillMpBack", Up, kGold},
    {PhysicDamageUp, "PhysicDamageUp", Up, kGreen},
    {PhysicDamageDown, "PhysicDamageDown", Down, kViolet},
    {MagicDamageUp, "MagicDamageUp", Up, kGreen},
    {MagicDamageDown, "MagicDamageDown", Down, kViolet},
    {PhysicMagicDamageUp, "PhysicMagicDamageUp", Up, kGreen},
    {PhysicMagicDamageDown, "PhysicMagicDamageDown", Down, kViolet},
    {PhysicDefendUp, "PhysicDefendUp", Up, kGreen},
    {PhysicDefendDown, "PhysicDefendDown", Down, kViolet},
    {MagicDefendUp, "MagicDefendUp", Up, kGreen},
    {MagicDefendDown, "MagicDefendDown", Down, kViolet},
    {PhysicMagicDefendUp, "PhysicMagicDefendUp", Up, kGreen},
    {PhysicMagicDefendDown, "PhysicMagicDefendDown", Down, kViolet},
    {PhysicMagicAttackUp, "PhysicMagicAttackUp", Up, kGreen},
    {MaxHpUp, "MaxHpUp", Up, kGreen},
    {MaxHpDown, "MaxHpDown", Down, kViolet},
    {ViolentUp, "ViolentUp", Up, kGreen},
    {PropertyUp, "PropertyUp", Up, kGreen},
    {Unhit, "Unhit", None, kWhite, kBrief},
    {ImmuneAll, "ImmuneAll", None, kGold, kBrief},
    {ImmunePhysic, "ImmunePhysic", None, kGold, kBrief},
    {ImmuneMagic, "ImmuneMagic", None, kGold, kBrief},
    {JianMian, "JianMian", None, kBlue, kBrief},
    {JianMianPhysic, "JianMianPhysic", None, kBlue},
    {XiShou, "XiShou", None, kBlue},
    {FanTan, "FanTan", None, kOrange},
    {Duijue, "Duijue", None, kOrange, kBrief},
    {CtrlHunmi, "CtrlHunmi", None, kViolet},
    {CtrlChenmo, "CtrlChenmo", None, kViolet},
    {CtrlChaofeng, "CtrlChaofeng", None, kViolet},
    {CtrlZhongshang, "CtrlZhongshang", None, kViolet},
    {CtrlFengyin, "CtrlFengyin", None, kViolet},
    {CtrlCanfei, "CtrlCanfei", None, kViolet},
    {Zhanli, "Zhanli", None, kViolet},
    {Jiangzhi, "Jiangzhi", None, kViolet},
    {Zhongdu, "Zhongdu", None, kViolet},
    {Lijie, "Lijie", None, kViolet},
    {Qingxing, "Qingxing", None, kGreen},
    {Mingjun, "Mingjun", None, kGold},
    {Baojun, "Baojun", None, kRed},
    {Focus, "Focus", None, kRed},
    {Redo, "Redo", None, kGold},
};

}  // namespace

// The key "MpUp" is looked up as "combatbubble.MpUp"; a row for plain numbers gives "" without
// asking the table.
std::string BubbleWords::text() const {
    return key.empty() ? "" : getConfigTable(fmt::format("combatbubble.{}", key));
}

// The result of the search is dereferenced as it is, so the kind must be in kBubbles.
const BubbleWords& getBubbleText(ECombatBubble kind) {
    return *std::ranges::find(kBubbles, kind, &BubbleWords::kind);
}

// An empty key has to be refused here: the search alone would match the first row for plain
// numbers, SelfAddHp.
const BubbleWords* findBubbleText(std::string_view key) {
    const auto* found = std::ranges::find(kBubbles, key, &BubbleWords::key);
    return key.empty() || found == std::end(kBubbles) ? nullptr : found;
}
