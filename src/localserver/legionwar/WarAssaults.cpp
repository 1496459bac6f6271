#include "localserver/legionwar/WarAssaults.h"

#include "localserver/legionwar/WarFighters.h"
#include "tables/legionwar/LegionWarSettings.h"
#include "tables/legionwar/qyWarMapPointTable.h"

// Every half minute an enemy at the player's point tries his strength. Who is stronger than the player waits
// to be attacked, so that nobody is sent home while they look at the map.
namespace {

constexpr int kWithstood = 9;
constexpr std::int64_t kBetween = 30;

std::vector<WarFighter> challengers(const Role& role) {
    const LegionWar& war = kLegionWar.of(role);
    std::vector<WarFighter> enemies = fightersAt(role, war.Self.ToPoint);
    std::erase_if(enemies, [&](const WarFighter& fighter) {
        return fighter.ForceId == war.ForceId || fighter.game->Formation.FV > role.game.Formation.FV;
    });
    return enemies;
}

}  // namespace

void faceAssaults(Role& role, std::int64_t since) {
    LegionWar& war = kLegionWar.of(role);
    const std::int64_t turn = war.AdvancedTm / kBetween;
    const bool isTime = turn != since / kBetween && war.ProtectTm <= war.AdvancedTm;
    if (!isTime || whyNotAct(war) || war.Self.ActionPower <= 0) return;
    const std::vector<WarFighter> enemies = challengers(role);
    if (enemies.empty()) return;
    const WarFighter& enemy = enemies[static_cast<std::size_t>(turn) % enemies.size()];

    const int merit = m_kLegionWarBasetable.dkp.defendWin;
    ++war.Defends;
    --war.Self.ActionPower;
    war.Self.DKP += merit;
    logWar(war.SelfLog, kWithstood,
           {g_WarMapPointTable.getOrEmpty(war.Self.ToPoint).pointName.text, enemy.LegionName,
            enemy.game->BaseInfo.RoleName, merit});
}
