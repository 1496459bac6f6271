/*
 * Turns a table of uses into the buildings that can be tapped on the legion's grounds. Each entry
 * ties a tech and a node name to plain functions for entering, for news, for growth and for the
 * update each second. The constructor wires the node to its entry and keeps a reference to it. A
 * tap compares the legion's level with the tech's unlock level before it calls the entry's enter
 * function.
 */
#include "gamelogic/legion/qyLegionBuilding.h"

#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/warEntrance.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legion/qyLegionTechTable.h"

namespace {
void nothing(Parts&) {}
bool never(const qyLegionHandler&) { return false; }
}  // namespace

// Filled by position in kUses, so the order of the fields is part of the table: a new one belongs
// at the end, with a default, or the rows shift. It stands outside the unnamed namespace because
// the header declares it.
struct LegionBuildingUse {
    ELegionTechType techId;
    /// Of its node on the grounds.
    std::string_view name;
    void (*enter)();
    bool (*hasNews)(const qyLegionHandler& legion) = never;
    void (*onSecond)(Parts& building) = nothing;
    /// Its news is something for nothing.
    bool isFree = false;
    /// What it offers at a price.
    bool (*canGrow)(const qyLegionHandler& legion) = never;
};

namespace {

enum Text { OpensAtLevel = 10249, DisputeLocked = 10250, DisputeClosed = 11490 };

// Makes a plain function out of an opener object, since enter is a bare function pointer and can't
// carry a capture. Each opener gets a function of its own.
template <const auto& opener>
void show() {
    opener();
}

// Does the same for a const question of the handler, so that a member function fits the hasNews
// and canGrow columns.
template <bool (qyLegionHandler::*predicate)() const>
bool tells(const qyLegionHandler& legion) {
    return (legion.*predicate)();
}

bool hasBossNews(const qyLegionHandler& legion) { return legion.hasBossAwardGet() || legion.hasBossFight(); }

void enterDinner() { ask::WS_LegionGame_GetDinner_Req(true); }

void enterDispute() {
    if (g_CLOSECheck) return g_Bubble.bubbleInfo(DisputeClosed);
    if (qyFunHelper::isLockNoTip(EFuncType::LegionDispute)) return g_Bubble.bubbleInfo(DisputeLocked);
    ask::WS_LegionDispute_GetDetail_Req();
    showLegionDisputeWnd();
}

// --- the legions' war --------------------------------------------------------------------------------------

/// By this number the server knows who asks for the state of the war.
constexpr int kAskedByBuilding = 2;

void enterWar() {
    if (qyLegionWarHandler::isKnown()) enterLegionWar();
}

void showWar(Parts& building) {
    if (!qyLegionWarHandler::isKnown()) return;
    const qyLegionWarHandler& war = *g_Self->kLegionWarHandler;
    // No time left means that the state held here has run out, so a new one is asked for. Until it
    // comes, the sign is drawn from what is known.
    if (war.getTimeLeftByState(war.getState()) == 0) ask::WS_LegionWar_GetBaseInfo_Req(kAskedByBuilding);
    const WarSign sign = warSign();
    building.setText("lbName", sign.title);
    building.setText("lbTime", sign.timeLeft);
}

using enum ELegionTechType;
using Handler = qyLegionHandler;

// The order here is the order of the buildings that createLegionBuildings returns. Columns left
// out at the end take their defaults; to reach a later one, those before it must be written out,
// which is why nothing stands before true in several rows.
const LegionBuildingUse kUses[] = {
    {LegionBoss, "boss", show<showLegionBoss>, hasBossNews},
    {Legion, "members", show<showLegionMemberWnd>},
    {Treasure, "luckyCat", show<showLegionLuckyCat>, tells<&Handler::hasNotifyRolling>, nothing, true},
    {Bless, "bless", show<showLegionBless>},
    {LegionDonate, "donate", show<showLegionDonateWnd>},
    {DinnerOpen, "party", enterDinner, tells<&Handler::hasNotifyDinner>, nothing, true},
    {LegionWelfare, "welfare", show<showLegionWelfare>, tells<&Handler::hasNotifyWelfare>, nothing, true},
    {Training, "training", show<showLegionHeroTrain>, tells<&Handler::hasNotifyTrain>, nothing, false,
     tells<&Handler::canTrain>},
    {LegionDispute, "dispute", enterDispute, tells<&Handler::hasNotifyDispute>},
    {LegionBattle, "war", enterWar, tells<&Handler::hasNotifyLegionWar>, showWar},
};

}  // namespace

// The entry must outlive the building, as use_ and the red dot's functions hold references to it.
// The entries of kUses last as long as the program; a temporary would not do.
qyLegionBuilding::qyLegionBuilding(Parts& grounds, const LegionBuildingUse& use)
    : Parts(grounds.part(use.name)), use_(use) {
    onTap("btnTouch", [this] { onBuildingTouch(); });
    redDot("plate", [&use] { return use.hasNews(*g_Self->kLegionHandler); });
    RedDot::on(part("plate")).setGrowth([&use] { return use.canGrow(*g_Self->kLegionHandler); });
    RedDot::on(part("plate")).takeTurns("buildings");
    // Run once right away, so the war's texts don't wait for the first tick.
    onSecond();
}

void qyLegionBuilding::onSecond() { use_.onSecond(*this); }

std::string qyLegionBuilding::freeOffer() {
    const bool isOffered = use_.isFree && use_.hasNews(*g_Self->kLegionHandler);
    return isOffered ? part<Label>("lbName").text() : "";
}

void qyLegionBuilding::onBuildingTouch() const {
    const qyLegionHandler& legion = *g_Self->kLegionHandler;
    const int unlock = g_LegionTechTable.getUnlocak(use_.techId);
    // The level is compared only once the legion's details are there; before that, the tap goes
    // through. With an unlock level of 5, a legion at 4 gets the bubble and one at 5 enters.
    if (legion.legionDetail && legion.getLegionLevel() < unlock)
        return g_Bubble.bubbleInfo(OpensAtLevel, unlock);
    use_.enter();
}

std::deque<qyLegionBuilding> createLegionBuildings(Parts& grounds) {
    // The taps capture the address of their building, so a building must never move. A deque
    // leaves its elements in place as it grows and when it is returned, and emplace_back builds
    // each one there, which the deleted copy constructor requires.
    std::deque<qyLegionBuilding> buildings;
    for (const LegionBuildingUse& use : kUses) buildings.emplace_back(grounds, use);
    return buildings;
}
