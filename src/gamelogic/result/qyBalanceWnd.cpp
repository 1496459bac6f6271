/*
 * Compares both sides of a battle, with one tab for what each hero did and one for each hero's
 * attributes. refresh turns the given data into subject_, draws the title and the players from it,
 * and selects the first tab last, when everything the pages read is in place. The pages refer to
 * that one subject_, so assigning to it is enough to give them a new battle. The first page then
 * lets its bars grow frame by frame, while the second takes its figures from the battle in
 * g_CombatSystem and not from the data given.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "battle/ECombatType.h"
#include "battle/qyHero.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/arena/canShowArenaInfo.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/showCombatPlayer.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/result/qyDamageStatItem.h"
#include "gamelogic/result/statisticsOf.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

using Fighter = BattleStatistics::Fighter;

enum class EBalanceTab { Data = 1, Hero };

/// What the window and its pages show.
struct Subject {
    BattleStatistics statistics;
    ECombatType battleType = COMBAT_TYPE_UNKNOWN;

    bool isAgainstBoss() const {
        return battleType == COMBAT_TYPE_WORLDBOSS || battleType == COMBAT_TYPE_FRIENDBOSS ||
               battleType == COMBAT_TYPE_LEGIONBOSS;
    }
    // Applies to the arena alone, and there just while canShowArenaInfo says no.
    bool hidesEnemyLevels() const { return battleType == COMBAT_TYPE_ARENA && !canShowArenaInfo(); }
};

/// Five cells for each side, each with a hero's head.
class FightersPage : public Page {
protected:
    // The subject is kept as a reference, so the pointer must not be null and what it points to
    // must outlive the page.
    FightersPage(qyBaseWnd& owner, std::string_view layoutTemplate, const Subject* shown)
        : Page(owner, layoutTemplate), subject(*shown) {}

    // Called after the head is drawn. place counts from 0 within its side, in the order of the
    // fighters' list.
    virtual void fill(Parts& cell, const Fighter& fighter, ForceType side, std::size_t place) = 0;

    void show(const BattleStatistics& statistics) {
        showSide(ForceType::Left, statistics.SelfResultList);
        showSide(ForceType::Right, statistics.EnemyResultList);
    }

    const Subject& subject;

private:
    void showSide(ForceType side, const std::vector<Fighter>& fighters) {
        // Starts anew for each side and rises with each call below, so it follows the order in
        // which fillPlaces hands out the fighters.
        std::size_t place = 0;
        fillPlaces(side == ForceType::Left ? "own." : "enemy.", fighters,
                   [&](Parts& cell, const Fighter& fighter) {
                       showHead(cell, fighter, side == ForceType::Right);
                       fill(cell, fighter, side, place++);
                   });
    }

    void showHead(Parts& cell, const Fighter& fighter, bool isEnemy) {
        // Holds for the enemy's side alone; the player's heroes keep stars and level against a
        // boss.
        const bool isBoss = isEnemy && subject.isAgainstBoss();
        auto& head = cell.part<qyItem>("head");
        head.refreshHero(fighter.HeroBaseInfo);
        head.setNeedTip(false);
        // The records hold numbers here, and just 1 counts as yes.
        head.setGrey(fighter.IsDead == 1);
        head.setShown("nodeStar", !isBoss);
        // Both level changes come after refreshHero, which fills the head from the hero's data. A
        // boss gets no level text, and a hidden level shows "==".
        if (isBoss) head.setItemLevel("");
        if (isEnemy && subject.hidesEnemyLevels()) head.setItemLevel("==");
        cell.setShown("spMvp", fighter.IsBest == 1);
    }
};

class qyBalanceWnd_Data final : public FightersPage {
public:
    qyBalanceWnd_Data(qyBaseWnd& owner, const Subject* shown) : FightersPage(owner, "data", shown) {}

    void refresh() override {
        items_.clear();
        seconds_ = 0;
        // Must come before show, because each item takes its scale from most_ as it is built.
        findMost();
        show(subject.statistics);
    }

    void onFrame(double seconds) override {
        // Items get the whole time since the refresh and not the last step, so a slow frame
        // doesn't hold the growth back.
        seconds_ += seconds;
        for (qyDamageStatItem& item : items_) item.grow(seconds_);
    }

private:
    void findMost() {
        most_ = {};
        for (const auto* side : {&subject.statistics.SelfResultList, &subject.statistics.EnemyResultList}) {
            for (const Fighter& fighter : *side) {
                // Each kind has its own maximum over both sides. If the best damage is 800 on the
                // left and 1200 on the right, all damage bars are measured against 1200, so the
                // two sides can be compared.
                for (const auto amount : {&Fighter::Damage, &Fighter::Behit, &Fighter::Cure})
                    most_.*amount = std::max(most_.*amount, fighter.*amount);
            }
        }
    }

    void fill(Parts& cell, const Fighter& fighter, ForceType, std::size_t) override {
        items_.emplace_back(cell, fighter, most_);
    }

    Fighter most_;
    std::vector<qyDamageStatItem> items_;
    double seconds_ = 0;
};

/// No record keeps attributes: they are those of the battle under the window.
class qyBalanceWnd_Hero final : public FightersPage {
public:
    qyBalanceWnd_Hero(qyBaseWnd& owner, const Subject* shown) : FightersPage(owner, "heroes", shown) {}

    // The fighters come from the battle itself and not from the subject, as fill looks up each
    // hero by its place in that battle.
    void refresh() override { show(statisticsOfBattle()); }

private:
    void fill(Parts& cell, const Fighter&, ForceType side, std::size_t place) override {
        // Relies on statisticsOfBattle listing the fighters in the same order as getHeros, and no
        // more of them.
        const qyHero& hero = *g_CombatSystem->getHeros(side)[place];
        // Rounded down, so that 99.9 shows as 99 and no value looks higher than it is.
        cell.setText("lbPhysicAttack", amountText(std::floor(hero.physicAttack)));
        cell.setText("lbMagicAttack", amountText(std::floor(hero.magicAttack)));
        cell.setText("lbPhysicDefend", amountText(std::floor(hero.physicDefend)));
        cell.setText("lbMagicDefend", amountText(std::floor(hero.magicDefend)));
        cell.setText("lbHp", amountText(std::floor(hero.maxHp)));
    }
};

/// What every hero did in the battle just fought, or in a stored one.
class qyBalanceWnd : public qyTabWnd {
public:
    qyBalanceWnd() : qyTabWnd("result/balance") {}

    void refresh(const Value& balanceData, ECombatType battleType, bool showTab) {
        subject_ = {statisticsOf(balanceData), battleType};
        setShown("tabs", showTab);
        // A stored record is graded whatever its type. A battle just fought is graded if there is
        // combat data and the enemy is no boss.
        showTitle(balanceData.isRecord() || (g_CombatSystem->combatData && !subject_.isAgainstBoss()));
        showPlayers();
        selectTab(EBalanceTab::Data);
    }

private:
    void build() override {
        // Hands over the address of the member before it is filled; refresh later changes its
        // contents, and the address stays the same.
        addPage<qyBalanceWnd_Data>(EBalanceTab::Data, &subject_);
        addPage<qyBalanceWnd_Hero>(EBalanceTab::Hero, &subject_);
        initTab(2);
    }

    void showTitle(bool isGraded) {
        // Results above Win3 use its picture. There is no lower bound, since 0 and less mean a
        // defeat here.
        const int stars = std::min(subject_.statistics.Result, static_cast<int>(EBattleResult::Win3));
        // An ungraded battle gets the boss picture whatever its result. Among graded ones, a
        // result of 2 gives balance_star2.png and 0 gives balance_lose1.png.
        const std::string picture = !isGraded   ? "balance_boss.png"
                                    : stars > 0 ? fmt::format("balance_star{}.png", stars)
                                                : "balance_lose1.png";
        setPicture("spResult", getLanguageImagePath(picture));
        part("spRibbon").setGrey(isGraded && stars <= 0);
    }

    void showPlayers() {
        const BattleStatistics& statistics = subject_.statistics;
        // Without an enemy player, as against a computer's team, the other background is used and
        // the players' part stays hidden and unfilled.
        const bool hasPlayers = !isNobody(&statistics.EnemyBaseInfo);
        setPicture("bg0", fmt::format("image/background/bg_balance{}.jpg", hasPlayers ? "" : "1"));
        setShown("players", hasPlayers);
        if (!hasPlayers) return;
        showCombatPlayer(part("players.left"), statistics.SelfBaseInfo);
        showCombatPlayer(part("players.right"), statistics.EnemyBaseInfo, subject_.hidesEnemyLevels());
    }

    Subject subject_;
};

const RegisterWnd<qyBalanceWnd> registered(showBalanceData);

}  // namespace
