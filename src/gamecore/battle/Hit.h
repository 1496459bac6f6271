#pragma once
#include "gamecore/battle/qyCombatDefine.h"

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
};

/// Whose passive changes a hit.
enum class EHitRole { Attacker, Target, TargetSide };

/// The steps through which a hit runs, in their order. Those named after heroes are empty until such a hero
/// is on the field; `qyBaseSkill::changesHit` fills them.
enum class EHitStep {
    /// Above 0 for a hit that does nothing.
    Immune,
    /// Chances in per mille.
    ViolentRate,
    DodgeRate,

    // From here to the shields the damage itself.
    Violent,
    TargetDebuff,
    Extra,
    Zhuling,
    HuanggaiSP,
    Fengming,
    SunquanSP,
    Mengji,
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
    MenghuoSP,
    YuanshuSP,
    ChengongSP,
    Shenen,
    ZhoutaiSP,
    PvPPower,
    XuedunCure,

    // What got through the shields; nothing changes it any more.
    Reflect,
    Landed,
};

/// Answers the value after its step.
using HitRule = std::function<double(double value, Hit& hit)>;
