/*
 * Finds the drawing for a thing from the last characters of its name. thingNamed walks a table and
 * takes the first row that endsWithOne accepts, so the order of the rows decides the outcome.
 * Swords and sabres get a second look, since their name can ask for a pair.
 */
#include "art/Things.h"
#include "art/home/FeatureIcons.h"

namespace art {

namespace {

struct Kind {
    Thing thing;
    // A leading or doubled space would make an empty ending, which fits every name and hides the
    // rows below.
    std::string_view endings;  ///< with a space between them
};
/// The first that fits counts, so longer endings stand before what they end with.
constexpr Kind kKinds[] = {
    // Of war
    {hurler, "霹雳车 炮 石弹 礌石 拍竿 滚木"},
    {siegeTower, "云梯 井阑 望楼"},
    {compass, "盘 仪 司南 辘轳 绞车 指南车"},
    {cart, "车"},
    {ship, "船 舸 艟 舰 锚"},
    {beast, "木牛 流马 兽"},
    {bird, "鸢 鸽"},
    {warBanner, "旗"},
    {blade, "剑"},
    {halberd, "偃月刀"},
    {sabre, "刀 刃 镰"},
    {dagger, "匕 匕首 火箭"},
    {spear, "枪 矛 槊"},
    {halberd, "戟 钩镶"},
    {axe, "斧 耒耜"},
    {bow, "弓"},
    {crossbow, "弩"},
    {whip, "鞭 锁 索"},
    {staff, "杖 棍 节 笏 如意"},
    {shield, "盾 拒马 陷坑"},
    {claws, "爪 蒺藜"},
    {ringBlade, "圈"},
    {fan, "扇"},
    // Of music
    {warHorn, "号角 喇叭"},
    {drum, "鼓"},
    {bell, "铃 锣 钟"},
    {zither, "琴"},
    {flute, "笛"},
    // To wear
    {armor, "甲 铠 袍"},
    {helmet, "盔 冠 帽"},
    {stirrup, "镫"},
    {boots, "靴 鞋 履"},
    {pearl, "珠"},
    {pendant, "佩 玉 璧 坠 莲"},
    {needle, "针 簪"},
    {ribbon, "绫"},
    // To read and show
    {brush, "笔"},
    {scroll, "图 卷 卷轴 洛书 帖 诏 券 卡 符"},
    {book, "书 法 韬 略 策 经 谱"},
    {seal, "玺 印"},
    {token, "令 牌"},
    {honour, "章"},
    // To keep and to use up
    {keyThing, "钥匙"},
    {closedChest, "箱 匣 盒"},
    {food, "肉包子 肉 腿 糕 羹 全羊 墙 米 饭"},
    {pouch, "包 袋 囊"},
    {bottle, "丹 丸 药 酒 露 瓶 散 酿 油"},
    {peach, "桃 果"},
    {lantern, "灯"},
    {cauldron, "鼎 炉"},
    {ingot, "锭"},
    {coins, "币 钱"},
    {drilledStone, "开孔石"},
    {starStone, "升星石 神星石"},
    {crystals, "洗髓石 结晶 魂 魂碎 碎屑 光"},
    {hide, "革 皮"},
    {ore, "铁 石"},
};

bool endsWithOne(std::string_view name, std::string_view endings) {
    for (std::size_t start = 0; start < endings.size();) {
        // Behind the last ending find gives npos, which min cuts to the size, so start then passes
        // the size and the loop ends.
        const std::size_t end = std::min(endings.find(' ', start), endings.size());
        if (name.ends_with(endings.substr(start, end - start))) return true;
        start = end + 1;
    }
    return false;
}

}  // namespace

// 青龙偃月刀 meets 偃月刀 first and gives halberd, before the row with 刀 is reached.
Thing thingNamed(std::string_view name) {
    const auto* kind =
        std::ranges::find_if(kKinds, [&](const Kind& each) { return endsWithOne(name, each.endings); });
    if (kind == std::end(kKinds)) return nullptr;
    // 双 may stand anywhere in the name: 双剑 gives twinBlades, but 双戟 stays a halberd.
    const bool isPair = name.find("双") != name.npos && (kind->thing == blade || kind->thing == sabre);
    return isPair ? twinBlades : kind->thing;
}

}  // namespace art
