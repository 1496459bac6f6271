/*
 * Describes two prize draws as data and implements the methods that serve both. A draw goes from
 * draw() through next(), which puts the activity's id into the request, to send(); the terms
 * registered here give an obstacle and a price for each of the two requests. Costs and ids are
 * read from the told activity at every call and not kept, so they follow the server. The prizes of
 * the last draw lie in the activity handler and are reached through a member pointer.
 */
#include "gamelogic/welfare/PrizeDraw.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/activity/Messages.h"

// Designated initializers must keep the order of the fields in the struct. Fields left out keep
// their defaults, here hasRateNote and counted.
const PrizeDraw kPrivilegeDraw{
    .activity = "PrivilegeDraw",
    .coin = ECommonAwardType::PrivilegeCoin,
    .severalPrice = &GmDraw::TenCost,
    .againOnce = 11594,
    .againSeveral = 11595,
    .rates = kPrivilegeRates,
    .totalText = 11593,
    .drawn = qyGameEvent::Event_PrivilegeDraw_Ack,
    .boxOpened = qyGameEvent::Event_PrivilegeDrawBox_Ack,
    .result = &qyGmActivityHandler::privilegeDrawAckData,
    .isAnimated = &qySetHandler::getPrivilegeEffectState,
    .setAnimated = &qySetHandler::setPrivilegeEffectState,
    .request = [](const Value& id,
                  bool several) { return request::WS_ActivityGm_PrivilegeDraw(id, several ? 10 : 1); },
    .askForBox = [](const Value& id,
                    const Value& box) { ask::WS_ActivityGm_GetPrivilegeDrawBox_Req(id, box); },
    .showResult = [] { showPrivilegeDrawAwardWnd(); },
    .showBox = [](int box) { showPrivilegeDrawAwardWnd(true, box); },
};

// Its request carries a Type of 1 or 2, not a number of draws. With totalText left out, the total
// appears as a bare number.
const PrizeDraw kRobberDraw{
    .activity = "RobTreasure",
    .coin = ECommonAwardType::TreasureCoin,
    .severalPrice = &GmDraw::FiveCost,
    .againOnce = 11033,
    .againSeveral = 11034,
    .rates = kTreasureRates,
    .hasRateNote = true,
    .drawn = qyGameEvent::Event_RobTreasure_Ack,
    .boxOpened = qyGameEvent::Event_RobTreasureBox_Ack,
    .counted = qyGameEvent::Event_RobRefresh_Ack,
    .result = &qyGmActivityHandler::robTreasureAckData,
    .isAnimated = &qySetHandler::getRobberEffectState,
    .setAnimated = &qySetHandler::setRobberEffectState,
    .request = [](const Value& id,
                  bool several) { return request::WS_ActivityGm_RobTreasure(id, several ? 2 : 1); },
    .askForBox = [](const Value& id, const Value& box) { ask::WS_ActivityGm_GetRobTreasureBox_Req(id, box); },
    .showResult = [] { showRobberAwardWnd(); },
    .showBox = [](int box) { showRobberAwardWnd(true, box); },
};

/// Its windows show the price.
static const AskFirst terms = {
    {MSG_ID::WS_ActivityGm_PrivilegeDraw_Req,
     {.obstacle = [](const Value&) { return gmObstacle(currentGmActivity(kPrivilegeDraw.activity)); },
      .price =
          [](const Value& request) {
              // Undoes the choice made in kPrivilegeDraw.request, where several sends 10 and a
              // single draw 1. The two must change together, or the price won't fit the request.
              const bool several = request["Count"].integer() > 1;
              return std::vector<Award>{{kPrivilegeDraw.coin, 0, kPrivilegeDraw.price(several)}};
          }}},
    {MSG_ID::WS_ActivityGm_RobTreasure_Req,
     {.obstacle = [](const Value&) { return gmObstacle(currentGmActivity(kRobberDraw.activity)); },
      .price =
          [](const Value& request) {
              // The same for Type: 2 means several and is priced with FiveCost, 1 with OnceCost.
              const bool several = request["Type"].integer() > 1;
              return std::vector<Award>{{kRobberDraw.coin, 0, kRobberDraw.price(several)}};
          }}},
};

std::optional<GmDraw> PrizeDraw::told() const {
    const Value& told = currentGmActivity(activity);
    // Anything but a table means that the activity isn't on, and is kept apart from a record full
    // of defaults.
    return told.isTable() ? std::optional(readAs<GmDraw>(told)) : std::nullopt;
}

int PrizeDraw::price(bool several) const {
    // While the activity isn't on, the price comes from a default record. It says nothing about
    // whether one can draw, which told() and the obstacle do.
    const GmDraw draw = told().value_or(GmDraw());
    // With a OnceCost of 10 and a TenCost of 90, the privilege draw costs 90 for several.
    // severalPrice must be set, as it is in both draws.
    return several ? draw.*severalPrice : draw.OnceCost;
}

// Reads as (*handler).*result. It returns a reference to the handler's own list, so a caller who
// needs the prizes beyond the next answer has to copy them.
const std::vector<GmDraw::Prize>& PrizeDraw::prizes() const { return *g_Self->kGmActivityHandler.*result; }

// Having exactly the price is enough. Each draw counts its own coin, which serves as the index
// into the player's wealth.
bool PrizeDraw::canPay(bool several) const { return price(several) <= g_GameData.Wealth[coin]; }

UnsentRequest PrizeDraw::next(bool several) const {
    // Builds the request without sending it, so a caller can hold it back; the id is that of the
    // activity told at this moment.
    return request(told().value_or(GmDraw()).ActId, several);
}

void PrizeDraw::draw(bool several) const { send(next(several)); }
