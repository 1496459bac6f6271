/*
 * Lists the tags found among the heroes of one side, each with its carriers and the number
 * fielded. refresh takes the hero ids of both sides once and stores them, so a change of tab
 * redraws from that snapshot and not from the live battle or formation. The snapshot has to be
 * filled before selectTab, since doSelectTab reads it.
 */
#include "battle/qyHero.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/formation/qyEmbattleWnd.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/tagViews.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

enum class EHeroTagTab { Self = 1, Enemy };

using Side = std::vector<int>;

/// Their tags lead the list, wherever they stand.
constexpr std::array kLeadingHeroes = {1105, 2105};

Side inBattle(ForceType force) {
    Side side;
    for (const qyHero* hero : g_CombatSystem->getHeros(force)) side.push_back(hero->getTemplateId());
    return side;
}

Side awaitedEnemies() {
    Side side;
    // The enemies are read from the embattle window itself, so without one the side stays empty.
    if (const auto* lineUps = dynamic_cast<qyEmbattleWnd*>(createEmbattleWnd.wnd())) {
        for (const Standing& enemy : lineUps->enemies()) side.push_back(enemy.templateId);
    }
    return side;
}

Side sideOf(EHeroTagTab tab) {
    const bool isOwn = tab == EHeroTagTab::Self;
    if (g_CombatSystem->isFighting()) return inBattle(isOwn ? ForceType::Left : ForceType::Right);
    return isOwn ? g_Self->kFormation->getWorkingHeroIds() : awaitedEnemies();
}

Side sortTagHeroList(Side side) {
    // A stable partition keeps the order within both parts: 3001, 2105, 1105 becomes 2105, 1105,
    // 3001.
    std::ranges::stable_partition(side,
                                  [](int heroId) { return std::ranges::count(kLeadingHeroes, heroId) > 0; });
    return side;
}

void showActiveTag(Row& row, int tagId, const Side& side) {
    // Holds its own copy of the side, because showCarriers passes the predicate on to a list
    // callback.
    const auto isWorking = [side](int heroId) { return std::ranges::count(side, heroId) > 0; };
    auto carriers = g_HeroTable.getHeroListByBuffId(tagId, isWorking);
    // False sorts before true, so fielded carriers come first and ids ascend within each part:
    // with 12 and 30 fielded, 7, 30, 12 becomes 12, 30, 7.
    std::ranges::sort(carriers, {},
                      [&](const qyHeroRecord* hero) { return std::pair(!isWorking(hero->id), hero->id); });
    row.setShown("line", row.index() > 0);
    showTag(row, tagId, qyHeroHelper::getHeroCountByTag(side, tagId));
    showCarriers(row, carriers, isWorking);
}

/// The tags that take effect on the own side and on the enemy's, as they were when it opened.
class qyHeroTagTipWnd : public qyTabWnd {
public:
    qyHeroTagTipWnd() : qyTabWnd("hero/tag_tips") {}

    void refresh(bool selfOnly) {
        setShown("tab2", !selfOnly);
        for (const EHeroTagTab tab : {EHeroTagTab::Self, EHeroTagTab::Enemy})
            sides_[tab] = sortTagHeroList(sideOf(tab));
        selectTab(EHeroTagTab::Self);
    }

private:
    void build() override { initTab(2); }

    void doSelectTab() override {
        const Side& side = sides_[currTab<EHeroTagTab>()];
        list().fill(qyHeroHelper::getHeroTag(side),
                    [side](Row& row, int tagId) { showActiveTag(row, tagId, side); });
        list().scrollTo(0);
    }

    std::map<EHeroTagTab, Side> sides_;
};

const RegisterWnd<qyHeroTagTipWnd> registered(showHeroTagTipWnd);

}  // namespace
