#pragma once

/// The effect that plays when something was raised.
enum class EChengGongFX {
    Shengji = 1,
    Jinjie,
    Qianghua,
    Shengxing,
    Ronglian,
    Hecheng,
    Chuangong,
    Cuilian,
    JieYin,
    Wukong,
    Fuling,
    Jihuo,
    Xiulian,
    Tupo,
    Xunlian,
    Zhuzao,
};
