/*
 * Turns a picture's name into a feature icon and paints it to fit the picture. The name loses its
 * announcing prefix if it is a framed one, is translated if it goes by another name, and is then
 * looked up among the registered icons. The painter found draws in its own centred units, which
 * paintFeature sets up and takes down again. The helpers at the end let icons be built from
 * smaller drawings in the same way.
 */
#include "art/home/FeatureIcons.h"

#include "art/IconArt.h"
#include "art/Pictures.h"

namespace art {

namespace {

/// The icons of new features and of the daily tasks are named after what they say.
constexpr std::pair<std::string_view, std::string_view> kOtherNames[] = {
    {"haoYou", "friend"},
    {"liaoTian", "chat"},
    {"liaotian", "chat"},
    {"riChangRenWu", "task"},
    {"jingJiChang", "arena"},
    {"jingjichang", "arena"},
    {"wuJiangShiLian", "trial"},
    {"xueFu", "tech"},
    {"school", "tech"},
    {"kaiGongFuLi", "sign"},
    {"riChangTuiTu", "fight"},
    {"jingYingFuBen", "hero"},
    {"gouMaiShangPin", "shop"},
    {"jiuGuanChouKa", "limithero"},
    {"jinBiDuiHuan", "recharge"},
    {"liangCaoDuiHuan", "food"},
    {"zhuangBeiQiangHua", "god"},
    {"zhuangBeiLianHua", "smelt"},
    {"haoYouQieCuo", "nightmare"},
    {"haoYouJiaoHu", "friend"},
    {"wuJiangXiuLian", "renew"},
    {"jingJiTiaoZhan", "arena"},
    {"diGongTanXian", "tower"},
    {"yongChuangBaGua", "expedition"},
    {"kuangYeShiJie", "world"},
    {"shiJieRenWu", "robber"},
    {"junTuanJuanXian", "legion"},
    {"kuangZhan", "mine"},
};

/// The formation's stands for what has none.
const FeatureIcon& iconOf(std::string_view name) {
    const auto& icons = FeatureIcons::all();
    const auto found = std::ranges::find(icons, name, &FeatureIcon::name);
    // The list holds pointers, hence the double dereference. An unknown name is looked up again as
    // "formation", so that row must stay registered, or this call would never end.
    return found == icons.end() ? iconOf("formation") : **found;
}

void paintFeature(Painter& p, std::string_view name, double size) {
    // The loop doesn't stop at a match, so a usual name that also stood further down as another
    // name would be translated twice. None does now.
    for (const auto& [other, usual] : kOtherNames)
        if (name == other) name = usual;
    const FeatureIcon& shown = iconOf(name);
    p.save();
    p.move(p.width() / 2, p.height() / 2);
    // One unit becomes a hundredth of the picture: at 100 by 100 and size 0.86, an icon 100 units
    // wide takes 86 and leaves 7 free on either side.
    p.scale(p.width() / 100 * size, p.height() / 100 * size);
    shown.paint(p, shown.ink);
    p.restore();
}

void feature(Painter& p, const Subject& subject) { paintFeature(p, subject.stem, 1); }

void framedFeature(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h)
        .fill(Paint::radial(w / 2, h * 0.4, w * 0.75,
                            {{0, Ink(0x7A8FB4)}, {0.6, Ink(0x3E4F74)}, {1, Ink(0x1C2540)}}));
    constexpr std::string_view kAnnounced = "newfun_";
    const std::string_view name = subject.stem;
    paintFeature(p, name.starts_with(kAnnounced) ? name.substr(kAnnounced.size()) : name, 0.86);
}

const Pictures registered = {
    {"*main/feature/*", {100, 100}, feature},
    {"*icon/fun/*", {100, 100}, framedFeature},
    {"*icon/daily/*", {100, 100}, framedFeature},
    {"*icon/daily/*_mask.*", {100, 100}, squareMask},
};

}  // namespace

void at(Painter& p, double x, double y, double size, double turn, Thing thing, Ink ink) {
    p.save();
    // Moving first keeps x and y in the caller's units; after the scale they would grow with size.
    // The turn is then about the point (x, y).
    p.move(x, y);
    p.turn(turn);
    p.scale(size, size);
    thing(p, ink);
    p.restore();
}

void glow(Painter& p, double radius, Ink ink) {
    p.circle(0, 0, radius).fill(Paint::radial(0, 0, radius, {{0, ink.faded(0.9)}, {1, ink.faded(0)}}));
}

}  // namespace art
