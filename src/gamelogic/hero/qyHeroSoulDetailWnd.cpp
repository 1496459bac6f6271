/*
 * Shows the hero at one position of a soul hall, the attribute its soul adds, and a further bonus
 * by stars if the player owns that hero. All of it is worked out in refresh from the hall id and
 * position, with no state kept in the window. The button leads on to the soul list for the same
 * position.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/GameData.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroSoulTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr int kStarBonus = 11156;

std::string bonusAt(int hallId, int position) {
    // The list is copied out of the hall, so the iterator stays good after the hall itself is
    // gone.
    const auto bonuses = g_Self->kHeroSoulHallHandler->getHall(hallId).HeroAddAttrList;
    const auto bonus = std::ranges::find(bonuses, position, &SoulHall::Bonus::Position);
    return bonus == bonuses.end() ? ""
                                  : getItemPropStr(bonus->AttrType) + ":+" + numberText(bonus->AttrValue);
}

std::string starBonusOf(int star) {
    // The table gives the bonus as a fraction, so 0.25 is multiplied to 25 before the percent sign
    // is added.
    return formatText(kStarBonus, star, numberText(qyHeroSoulTable::starBonus(star) * 100)) + "%";
}

/// A lit position of a soul hall.
class qyHeroSoulDetailWnd : public qyBaseWnd {
public:
    qyHeroSoulDetailWnd() : qyBaseWnd("hero/soul_detail") {}

    void refresh(int hallId, int position) {
        const int heroId = g_HeroSoulHallTable.getHeroID(hallId, position);
        const std::string& name = g_HeroTable.getOrEmpty(heroId).name.text;
        // Null if the player doesn't own the hero; the star line is then hidden, as there is no
        // star to work it out from.
        const HeroEntry* owned = g_GameData.HeroList.find(heroId);
        part<qyItem>("icon").refreshAward({ECommonAwardType::Hero, heroId, 0}, {.name = false, .tip = false});
        setText("lbName", name);
        setText("lbMiaoshu", bonusAt(hallId, position));
        setShown("lbEWaiDesc2", owned);
        if (owned) setText("lbEWaiDesc2", name + starBonusOf(owned->HeroBaseInfo.Star));
        // Wired here and not once at the start, because the tap captures this hall and position.
        // The list is told to go back to the hall view, since this window hides itself, and it
        // does so even if no list was opened.
        onTap("btnUse", [=, this] {
            if (qyBaseWnd* shop = showHeroSoulList(hallId, position))
                shop->setPrevWnd(showHeroSoulView.wnd());
            hide();
        });
    }
};

const RegisterWnd<qyHeroSoulDetailWnd> registered(showHeroSoulDetail);

}  // namespace
