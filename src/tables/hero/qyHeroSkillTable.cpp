#include "tables/hero/qyHeroSkillTable.h"

#include "base/text/formatText.h"
#include "base/util/qyUtil.h"
#include "tables/combat/qyBuffTable.h"

namespace {

constexpr std::string_view kWhite = "0xFFFFFF";
constexpr std::string_view kGreen = "0x61E23E";
constexpr std::string_view kGold = "0xFFD678";

/// Colours what stands between the first opening and the last closing bracket. Square ones aren't for
/// players' eyes.
std::string highlighted(const std::string& text, char open, char close) {
    const auto start = text.find(open);
    const auto end = text.rfind(close);
    if (start == text.npos || end == text.npos || end < start) return text;
    const std::size_t hidden = open == '[' ? 1 : 0;
    return qyUtil::getRichColorString(text.substr(0, start), kWhite) +
           qyUtil::getRichColorString(text.substr(start + hidden, end + 1 - start - 2 * hidden), kGreen) +
           qyUtil::getRichColorString(text.substr(end + 1), kWhite);
}

/// A line for each state that the text names but doesn't explain. No states are the tower's blessings, which
/// lend the rules of others, and the buffs that are called by everyday words, such as "physical damage".
std::string statesNamedIn(const std::string& text) {
    const auto says = [&](const std::string& words) { return text.find(words) != text.npos; };
    std::string lines;
    for (const qyBuffRecord& buff : g_BuffTable.records()) {
        const std::string &name = buff.name, &meaning = buff.description;
        const bool isState = buff.id == buff.buffType && buff.replaceadd != EBuffStacking::AddBySkill;
        if (!isState || name.empty() || meaning.empty()) continue;
        if (!says(name) || says(meaning)) continue;
        lines += "\n" + qyUtil::getRichColorString(name + "：", kGold) + meaning;
    }
    return lines;
}

}  // namespace

double qyHeroSkillRecord::valueAt(int level) const {
    // Floor of 0.2 x level + 1.8, in whole numbers.
    const auto step = static_cast<double>((std::int64_t{level} + 9) / 5);
    return (skillBase + skillGrowth * level) * step * 0.5;
}

qyHeroSkillTable::Label qyHeroSkillTable::getSkillLabel(int level, const qyHeroSkillRecord& skill) {
    const auto valueText = [&](int at) {
        return highlighted(formatText(skill.descLevel.text, skill.valueAt(at)), '[', ']');
    };
    return {highlighted(skill.descBase, '(', ')') + statesNamedIn(skill.descBase),
            valueText(std::max(level, 1)),
            level > 0 ? valueText(std::min(level, std::numeric_limits<int>::max() - 1) + 1) : ""};
}
