#include "base/event/qyGameEvent.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"

namespace {

/// Somebody's caravan, to be robbed or let go.
class qyWorldRobInfoWnd : public qyBaseWnd {
public:
    qyWorldRobInfoWnd() : qyBaseWnd("world/caravan") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        owner_ = {};
        showOwner();
        const WorldInfo::HorseCar* caravan = g_Self->kWorldHandler->getWorldHorseInfoById(nodeId);
        if (!caravan) return hide();
        if (caravan->PlayerId != 0) g_WsMsgHandler->WS_Player_Formation_Req(caravan->PlayerId);
    }

private:
    void build() override {
        onTap("btnGiveUp", [this] { g_WsMsgHandler->WS_WorldSpe_HCGiveUp_Req(nodeId_); });
        onTap("btnFight", [this] { fight(); });
        on(qyGameEvent::Event_WorldHorseBaseFormationAck, [this] {
            const WorldInfo::HorseCar* caravan = g_Self->kWorldHandler->getWorldHorseInfoById(nodeId_);
            const Value& told = g_GameData["PlayerFormationInfo"];
            if (!caravan || told["PlayerTipsInfo"]["PlayerId"].whole() != caravan->PlayerId) return;
            owner_ = told;
            showOwner();
        });
        on({qyGameEvent::Event_UpdateSpecialInfo, qyGameEvent::Event_UpdateWorldInfo}, [this] {
            if (!g_Self->kWorldHandler->getWorldHorseInfoById(nodeId_)) hide();
        });
    }

    void showOwner() {
        setShown("player", owner_.isRecord());
        showPlayer(part("player"), owner_["PlayerTipsInfo"]);
        std::vector<Value> guards;
        for (const Value& hero : owner_["HeroList"].items())
            if (hero["TemplateId"].integer() > 0) guards.push_back(hero);
        fillPlaces<qyItem>("guard.", guards, [](qyItem& icon, const Value& guard) {
            icon.refreshHero(readAs<HeroEntry::Base>(guard));
        });
        part<Button>("btnFight").setEnabled(owner_.isRecord());
    }

    void fight() {
        hide();
        showEmbattleWorldHorse(nodeId_, owner_);
    }

    int nodeId_ = 0;
    Value owner_;
};

const RegisterWnd<qyWorldRobInfoWnd> registered(showWorldRobInfoWnd);

}  // namespace
