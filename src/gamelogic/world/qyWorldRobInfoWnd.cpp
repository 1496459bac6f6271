/*
 * Shows a caravan's owner and guards and lets the player fight or give up. The details come in two
 * steps: refresh paints an empty owner and asks for the formation, and the acknowledgement event
 * fills owner_ and paints again. Fighting becomes possible only after that, because the formation
 * window is given owner_.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/common/Messages.h"
#include "protocol/records/PlayerLineUp.h"
#include "protocol/world/Messages.h"

namespace {

/// Somebody's caravan, to be robbed or let go.
class qyWorldRobInfoWnd : public qyBaseWnd {
public:
    qyWorldRobInfoWnd() : qyBaseWnd("world/caravan") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        // Clearing comes first, so that the owner of the caravan shown before doesn't stay
        // visible, or open to a fight, while the answer is on its way.
        owner_ = {};
        showOwner();
        const WorldInfo::HorseCar* caravan = g_Self->kWorldHandler->getWorldHorseInfoById(nodeId);
        if (!caravan) return hide();
        // For an owner id of 0 no formation is requested, so the owner part and the fight button
        // stay hidden.
        if (caravan->PlayerId != 0) ask::WS_Player_Formation_Req(caravan->PlayerId);
    }

private:
    void build() override {
        onTap("btnGiveUp", [this] { ask::WS_WorldSpe_HCGiveUp_Req(nodeId_); });
        onTap("btnFight", [this] { fight(); });
        on(qyGameEvent::Event_WorldHorseBaseFormationAck, [this] {
            const WorldInfo::HorseCar* caravan = g_Self->kWorldHandler->getWorldHorseInfoById(nodeId_);
            const auto last = told<PlayerLineUp>();
            // The answer may belong to a caravan that was opened earlier. Only one whose player id
            // matches the present caravan's owner is taken.
            if (!caravan || last.PlayerTipsInfo.PlayerId != caravan->PlayerId) return;
            owner_ = last;
            // A positive FV of the caravan replaces the one in the owner's data; otherwise the
            // answer's own value stays.
            if (caravan->FV > 0) owner_.PlayerTipsInfo.told.set("FV", caravan->FV);
            showOwner();
        });
        // Giving up doesn't hide the window by itself. It closes here, once an update shows that
        // the caravan is gone.
        on({qyGameEvent::Event_UpdateSpecialInfo, qyGameEvent::Event_UpdateWorldInfo}, [this] {
            if (!g_Self->kWorldHandler->getWorldHorseInfoById(nodeId_)) hide();
        });
    }

    void showOwner() {
        setShown("player", owner_.isTold());
        showPlayer(part("player"), owner_.PlayerTipsInfo.told);
        std::vector<BattleInfo::HeroBase> guards = owner_.HeroList;
        // Places without a hero are dropped, so the rest move up: template ids 5, 0, 7 are shown
        // as 5, 7. This works on a copy, and owner_ keeps its places for the fight.
        std::erase_if(guards, [](const auto& guard) { return guard.TemplateId <= 0; });
        fillPlaces<qyItem>("guard.", guards,
                           [](qyItem& icon, const HeroEntry::Base& guard) { icon.refreshHero(guard); });
        setShown("btnFight", owner_.isTold());
    }

    void fight() {
        hide();
        showEmbattleWorldHorse(nodeId_, owner_);
    }

    int nodeId_ = 0;
    PlayerLineUp owner_;
};

const RegisterWnd<qyWorldRobInfoWnd> registered(showWorldRobInfoWnd);

}  // namespace
