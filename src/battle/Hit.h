#pragma once
#include "battle/ECombatBubble.h"
#include "battle/qyCombatDefine.h"

class qyBaseSkill;
class qyHero;

/// One hit and what became of it.
struct Hit {
    qyHero& attacker;
    qyHero& target;
    qyBaseSkill& skill;
    EDamageResult result = EDamageResult::Unhit;
    /// Hit points taken and what shields absorbed.
    double damage = 0;
    double absorbed = 0;
    bool killed = false;
    bool critical = false;
    /// What the skill answered as its ratio.
    double ratio = 0;
    /// Embers burn on without a blow: the living don't answer, and nothing that goes with blows happens.
    bool isBurn = false;

    /// Into how many hits its skill splits the damage; flat amounts are shared out among them.
    double sections() const;
    /// Answers that damage, and says over the target that it was lessened.
    double softened(double to, ECombatBubble says = ECombatBubble::JianMian) const;
};

/// Whose passive changes a hit.
enum class EHitRole {
    Attacker,
    Target,
    /// Each of the living on that side.
    AttackerSide,
    TargetSide,
    /// The first of them alone, however many have it.
    TargetSideOnce,
};

/// The steps through which a hit runs, in their order. Most are empty until a skill or a buff on the field
/// fills them (`changesHit`).
enum class EHitStep {
    /// Only told: the hit met a unit that nothing touches.
    Untouchable,
    /// Above 0 for a hit that does nothing.
    Immune,
    /// The chance in per mille, after its bounds.
    ViolentRate,
    /// The target's attribute.
    Dodge,
    /// How often a critical hit counts.
    ViolentFactor,

    // From here to the shields the damage itself.
    Violent,
    TargetDebuff,
    Extra,
    Zhuling,
    HuanggaiSP,
    Fengming,
    SunquanSP,
    SunquanSPSide,
    Mengji,
    XiaoqiaoSP,
    HuaxiongSP,
    Reduce,
    LiuchanShield,
    LiuchanSP,
    RoundShield,
    Guanyu,
    Zhangzhao,
    Caoren,
    Menghuo,
    Sunshangxiang,
    SunquanShield,
    DaqiaoAwake,
    Simayi,
    Yuji,
    Jiaxu,
    LvbuSP,
    GuanyuSP,
    SimayiSP,
    LuxunSP,
    SunhaoBaojun,
    HuangyueyingSP,
    SunjianSP,
    TaishiciSP,
    DianweiSP,
    HanxiandiSP,
    XushengSP,
    XushengSPAttack,
    XushuSP,
    XunyuSP,
    DongzhuoSP,
    Panshidun,
    XuhuangSP,
    MachaoSP,
    YujinSP,
    HuoyanDun,
    ZhangzhaoSP,
    DongBuff,
    CaorenSP,
    MenghuoSP,
    YuanshuSP,
    ChengongSP,
    Shenen,
    ZhoutaiSP,
    PvPPower,
    XuedunCure,
    Manchong,

    /// Only told: what got through the shields.
    Reflect,
    /// Only told: the damage and what shields took, before hit points go.
    Landing,
    /// Damage on top, beyond the cap of bosses and without MP for the target.
    LandingExtra,
    /// Only told: the same as `Landing`, afterwards; and once more for a hit that killed.
    Landed,
    Killed,

    Count,
};

/// Answers the value after its step.
using HitRule = std::function<double(double value, Hit& hit)>;
