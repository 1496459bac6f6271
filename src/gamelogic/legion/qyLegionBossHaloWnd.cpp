/*
 * Sells buffs for the coming fight against the legion's boss and then leads on to the line-up. The
 * ticks are the source of the choice: refreshSel rebuilds the chosen ids and their total from them
 * after each change. The fight button goes straight on when nothing is to be paid, and otherwise
 * sends a purchase whose acknowledgement starts the fight. The terms registered at the end give
 * that purchase its price and its description.
 */
#include "base/event/qyGameEvent.h"
#include "engine/TickBox.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

namespace {

using Offer = LegionSettings::BossBuff;

constexpr int kBuyHalos = 26361;

bool isBought(const Offer& offer) { return g_Self->kLegionHandler->bossFights().hasBuff(offer.buffId); }

/// What makes the player's heroes stronger in the next fight against the legion's boss.
class qyLegionBossHaloWnd : public qyBaseWnd {
public:
    qyLegionBossHaloWnd() : qyBaseWnd("legion/boss_halo") {}

    void refresh() {
        forEachHalo([](Parts& halo, const Offer& offer) {
            // Ticks are cleared before refreshSel runs below, so a refresh leaves an empty choice
            // and a total of 0. A bought buff also loses its tick box and so can't be chosen
            // twice.
            halo.part<engine::TickBox>("tick").setTicked(false);
            halo.setShown("tick", !isBought(offer));
            halo.setShown("lbBought", isBought(offer));
        });
        refreshSel();
    }

private:
    void build() override {
        forEachHalo([this](Parts& halo, const Offer& offer) {
            halo.setDigits("dgPrice", offer.costDiamond);
            halo.part<engine::TickBox>("tick").onChange([this] { refreshSel(); });
        });
        onTap("btnFight", [this] { onFight(); });
        onWhileShown(qyGameEvent::Event_LegionBossBuff_Ack, [this] { doFight(); });
        // A connection that broke may have lost the answer to a purchase.
        on({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected}, [this] { refresh(); });
    }

    void forEachHalo(const std::function<void(Parts& halo, const Offer& offer)>& act) {
        int number = 0;
        // Pairs the first configured buff with node halo.1, the second with halo.2 and so on, and
        // ends at the first node that is missing. With three nodes and five buffs, the last two
        // are neither shown nor counted. The Parts object lasts for one turn of the loop, so
        // callbacks set on its children must not capture it.
        for (const Offer& offer : m_kLegionBaseCfg.legionBoss.BuffBuy) {
            const std::string name = fmt::format("halo.{}", ++number);
            if (!hasPart(name)) return;
            Parts halo(part(name));
            act(halo, offer);
        }
    }

    void refreshSel() {
        // Starts from nothing instead of adding or subtracting one tick, so the total can't drift
        // from the ticks. Two ticked buffs at 50 and 100 give both ids and 150.
        select_.clear();
        costMoney_ = 0;
        forEachHalo([this](Parts& halo, const Offer& offer) {
            if (!halo.part<engine::TickBox>("tick").isTicked()) return;
            select_.push_back(offer.buffId);
            costMoney_ += offer.costDiamond;
        });
        setDigits("dgCost", costMoney_);
    }

    void onFight() {
        if (costMoney_ == 0) return doFight();
        ask::WS_LegionBoss_BuyBuff_Req(toValue(select_));
    }

    void doFight() {
        const auto* boss = g_Self->kLegionHandler->fightBossInfo();
        // Checked before anything is hidden, so without a boss the windows stay as they are.
        if (!boss) return;
        hide();
        showLegionBoss.hide();
        showLegionSceneWnd.hide();
        showLegionBossBalance.hide();
        showEmbattleLegionBoss(boss->BossId);
    }

    std::vector<int> select_;
    int costMoney_ = 0;
};

const RegisterWnd<qyLegionBossHaloWnd> registered(showLegionBossHalo);

const AskFirst terms = {{MSG_ID::WS_LegionBoss_BuyBuff_Req,
                         {.price =
                              [](const Value& request) {
                                  // Worked out from the ids in the request itself, not from
                                  // costMoney_, so these terms need no open window.
                                  return m_kLegionBaseCfg.legionBoss.priceOf(
                                      readAs<std::vector<int>>(request["BuffId"]));
                              },
                          .gain = [](const Value&) { return getStringTable(kBuyHalos); }}}};

}  // namespace
