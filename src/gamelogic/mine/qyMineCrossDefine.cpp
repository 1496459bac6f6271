/*
 * Gives the mine screens their common geometry, picture folder and effects. The handler's feast
 * flag picks both the spacing of the grid and the folder, so positions and pictures change
 * together.
 */
#include "gamelogic/mine/qyMineCrossDefine.h"

#include "base/text/TimeText.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"

namespace {

constexpr std::string_view kFolder = "image/minecrossserver/";

struct Theme {
    Vec2 step;
    float raised;
};
constexpr Theme kFeast{{140, 80}, 50}, kPlain{{120, 60}, 0};

bool isFeast() { return g_Self->kMineCrossHandler->bmineCross_huodong; }

// Compares text, which follows time only because both sides put the year first and pad with zeros.
// Both ends belong to the span.
bool bChristmas() {
    const qyTimeHandler& clock = *g_Self->kTimeHandler;
    const std::string now =
        fmt::format("{} {}", qyUtil::SprintfYYYYMMDD(clock.getServerTime()), clock.getTimeOfDay());
    return now >= "2021-12-17 13:00:00" && now <= "2022-01-14 13:00:00";
}

struct EffectLook {
    std::string_view path;
    Vec2 scale{1, 1};
    Vec2 place{};
};
// In the order of EFFECT_TYPE, whose values start from 1: E_FIGHT takes the first entry and
// E_NOTFIGHT the fourth. A new type needs its entry at the matching place.
constexpr EffectLook kEffects[] = {
    {"animation/effect/ui_chuzhengzhimen/ui_chuzhengzhimen"},
    {"animation/buff/dun_mianyi/dun_mianyi", {0.5F, 0.5F}},
    {"animation/effect/guang_guangzhu/guang_guangzhu", {0.5F, 0.3F}},
    {"animation/effect/liubei_skill1_2/liubei_skill1_2", {0.6F, 0.6F}, {0, -30}},
};

}  // namespace

// The grid is turned into a diamond: row - column moves sideways, row + column upwards. Row 3,
// column 1 without a feast gives 946.5 + 2 * 120 = 1186.5 and 600 + 4 * 60 = 840.
Vec2 qyMineCrossDefine::getNodePosByPixel(int row, int column) {
    const Theme& theme = isFeast() ? kFeast : kPlain;
    return {MINE_SCENE.width / 2 + static_cast<float>(row - column) * theme.step.x,
            MINE_SCENE.height / 2 + theme.raised + static_cast<float>(row + column) * theme.step.y};
}

std::string qyMineCrossDefine::getMineCrossResPath() {
    // The date matters only while the feast flag is set.
    const std::string_view feast = !isFeast() ? "" : bChristmas() ? "shengdanpath/" : "huodongpath/";
    return fmt::format("{}{}", kFolder, feast);
}

std::string qyMineCrossDefine::getMineCrossNodeIconPath(std::string_view path) {
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole name is kept.
    return std::string(path.substr(path.rfind('/') + 1));
}

std::shared_ptr<qyUIAnimation> qyMineCrossDefine::createMindeNodeEffect(EFFECT_TYPE type) {
    constexpr double kSpeed = 0.85;
    const EffectLook& look = kEffects[static_cast<std::size_t>(type) - 1];
    auto effect = make<qyUIAnimation>();
    effect->refresh(look.path);
    effect->setScale(look.scale.x, look.scale.y);
    effect->setPosition(look.place);
    effect->setAnimation("animation", true, kSpeed);
    return effect;
}
