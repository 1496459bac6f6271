#pragma once

/// What succeeded: showEffectUIPlayWnd(EChengGongFX::Shengji). The value is the interface text that says so.
enum class EChengGongFX {
    Cuilian = 11900,
    Fuling,
    JieYin,
    Jihuo,
    Jinjie,
    Qianghua,
    Ronglian,
    Shengji,
    Shengxing,
    Tupo,
    Zhuzao,
    Chuangong,
    Wukong,
    Hecheng,
    Xiulian,
    Xunlian,
};
