/*
 * Fills one tip window for four kinds of things: awards, heroes, hero skills and god skills. Each
 * show method sets the icon and gathers a name, a colour, a line of fact and a description, which
 * tell() writes into the layout. tell() then arranges the tip and has refreshPos put it beside the
 * last touch, so the size is settled before the place is worked out.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "engine/Stage.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RichLabel.h"
#include "gamebase/window/qyLayout.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/Currency.h"
#include "tables/common/qyIconHelper.h"
#include "tables/god/qyGodSkillTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr float kFromFinger = 64, kFromEdge = 12;

// Heroes and items have tables of their own; other types are looked up as currencies. One that is
// no currency, or has no description, gives "".
std::string descriptionOf(const Award& award) {
    if (award.isHero()) return g_HeroTable.getOrEmpty(award.awardId).description;
    if (award.isItem()) return g_ItemTable.getOrEmpty(award.awardId).description;
    const Currency* currency = findCurrency(award.awardType);
    return currency && currency->description ? getStringTable(currency->description) : "";
}

/// "" for heroes and experience, which aren't counted.
std::string ownedOf(const Award& award) {
    // A currency is counted if it names the wealth it is kept in. What is no currency is counted
    // unless it is a hero. Without a player there is nothing to count, hence the check of g_Self.
    const Currency* currency = findCurrency(award.awardType);
    const bool counted = currency ? !currency->wealth.empty() : award.awardType != ECommonAwardType::Hero;
    if (!counted || !g_Self) return "";
    return getStringTable(texts::OwnedNow) + amountText(g_Self->kWealthHandler->getOwnedCount(award));
}

std::string levelOf(int level) { return level > 0 ? levelText(level) : getStringTable(texts::Locked); }

/// Tells beside the finger what an icon stands for. Any tap closes it.
class qyTipCommonWnd : public qyBaseWnd {
public:
    qyTipCommonWnd() : qyBaseWnd("common/tip") { setZOrder(ZORDER_TOP); }

    void showAwardTips(ECommonAwardType type, int id) {
        const Award award{type, id};
        // The icon leaves out name and count, as the tip tells them in its own labels.
        icon().refreshAward(award, {.name = false, .count = false});
        tell(award.name(), qyColor::getItemColor(award.colour()), ownedOf(award), descriptionOf(award));
    }

    void showHeroTips(HeroEntry::Base hero) {
        // A hero without fight value shows the level alone.
        const std::string power =
            hero.FV > 0 ? "  " + getStringTable(texts::FightValue) + amountText(hero.FV) : "";
        icon().refreshHero(hero);
        tell(getHeroName(hero), qyColor::getHeroNameColor(hero.Quality), levelOf(hero.Level) + power,
             g_HeroTable.getOrEmpty(hero.TemplateId).description);
    }

    void showSkillTips(int skillId, int level) {
        const auto& skill = g_HeroSkillTable.getOrEmpty(skillId);
        const auto words = qyHeroSkillTable::getSkillLabel(level, skill);
        icon().refreshOther(qyIconHelper::getSkillIconPath(skillId));
        // The text about the level goes on a line of its own, and without one no empty line is
        // left behind.
        tell(skill.name, FONT_COLOR_GOLD, levelOf(level),
             words.description + (words.level.empty() ? "" : "\n" + words.level));
    }

    void showGodEquipSkillTips(GodInfo::Skill skill) {
        icon().refreshOther(qyIconHelper::getGodSkillIconPath(skill.SkillId));
        // A skill still at level 0 is described as at level 1, while the line of fact says it is
        // locked.
        tell(g_GodSkillTable.getOrEmpty(skill.SkillId).name, FONT_COLOR_GOLD, levelOf(skill.Level),
             qyGodHandler::getGodSkillDesc(skill.SkillId, std::max(skill.Level, 1)));
    }

private:
    // The tip takes no touches itself, so a tap on it isn't held back from closing the window.
    void build() override { part("tip").setTouchable(false); }
    qyItem& icon() { return part<qyItem>("tipIcon"); }

    void tell(const std::string& name, Color color, const std::string& fact, const std::string& description) {
        setText("lbTipName", name);
        part("lbTipName").setColor(color);
        setText("lbTipFact", fact);
        part<RichLabel>("lbTipText").setRichString(description);
        setShown("tipText", !description.empty());
        arrange(part("tip"));
        refreshPos(engine::Stage::instance().touchPosition());
    }

    /// Above the finger where there is room, else below; never beyond the screen's edge.
    void refreshPos(Vec2 finger) {
        Node& tip = part("tip");
        const auto [width, height] = tip.contentSize();
        const Rect seen = screenLayout().seenDesign();
        const Vec2 at = root().toLocal(finger);
        // The tip's position is its lower left corner. With the top at 640 and a height of 200,
        // `highest` is 428: a finger at 300 puts the tip at 364, above it, while one at 500 would
        // need 564, so the tip goes below, to 236.
        const float highest = seen.top() - kFromEdge - height;
        const float y = at.y + kFromFinger <= highest ? at.y + kFromFinger : at.y - kFromFinger - height;
        // Where neither side has room, the lower margin wins: a tip 400 high for a finger at 180
        // would start at -284 and is raised to 12. std::clamp requires that the tip with both
        // margins fits the seen width.
        tip.setPosition(
            std::clamp(at.x - width / 2, seen.left() + kFromEdge, seen.right() - kFromEdge - width),
            std::max(std::min(y, highest), kFromEdge));
    }
};

const RegisterWnd<qyTipCommonWnd> registered(showHeroTip, showAwardTip, showSkillTip, showGodEquipSkillTips);

}  // namespace
