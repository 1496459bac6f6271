/*
 * Shows one point of the mines and leads the player through taking a place there or attacking its
 * holder. Opening it asks for the point's details, and the event of the answer fills the four
 * cards, from which the buttons and the line about costs are derived. A fight goes through several
 * steps: askForFight checks the attacks left and asks for the list of servers,
 * synServerNodeInfoFight checks the rest against that list, and fight sends the request or, on
 * another server, opens the window with the choice of a notice. The target travels between these
 * steps in the shared mine handler.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/mine/Events.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/mine/qyMineCrossPlayerInfo.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/mine/Messages.h"
#include "tables/mine/qyMinenodeTable.h"

namespace {

// Some of these are templates whose arguments must fit: GivesUp takes a point's name and its
// awards, AttackAgainIn the time to wait, FreePlaceCostsNothing the cost of an attack.
enum Text {
    NoAttacksLeft = 10287,
    ServerRests = 10288,
    AttackAgainIn = 10289,
    Attack = 10850,
    Occupy = 10851,
    NobodyToAttack = 10852,
    TakeFreePlace = 10854,
    OwnPlace = 25300,
    Protected = 25310,
    PlaceBeforeIsFree = 25311,
    FreePlaceCostsNothing = 25301,
    GivesUp = 25302,
    AttackAnyway = 25303
};

// Places are counted from 1, as in the parts "place.1" to "place.4", while cards_ is counted from
// 0; card() turns one into the other.
constexpr int kPlaces = 4;

qyMineCrossHandler& mines() { return *g_Self->kMineCrossHandler; }

/// What an attack on the server that the player looks at costs.
int attackCost() {
    // A server missing from the list costs 1 attack.
    const MineServer* server = mines().getMineWarServerInfoById(mines().curServerId);
    return server ? server->AttackCost : 1;
}

/// What whoever takes a place here leaves: "" for who holds none.
std::string givenUp() {
    const MineWarBaseInfo* own = mines().own();
    // Only at home is anything given up, so away from home the text is empty and
    // synServerNodeInfoFight goes on without a question. It is empty too if the held point has no
    // record in the table.
    const auto* held = own && mines().isAtHome() ? g_MinenodeTable.getRecord(own->OccupyPointId) : nullptr;
    return held ? formatText(GivesUp, held->name.text, awardsText({held->resOut})) : "";
}

/// A point of the mines: who holds its four places, which the player can take, or on other servers destroy.
class qyMineCrossNodeInfoWnd : public qyBaseWnd {
public:
    qyMineCrossNodeInfoWnd() : qyBaseWnd("mine/point") {}

    /// Until the server has told of this point, nobody is shown, and nobody attacked.
    void initData(const Value& node) {
        pointId_ = node["PointId"].integer();
        mines().mineWarCurReqPointdata.reset();
    }

    void refresh() {
        const auto& point = g_MinenodeTable.getOrEmpty(pointId_);
        setText("lbTitle", point.name.text);
        part<qyItem>("output").refreshAward(point.resOut, {.name = false, .count = false});
        setText("lbOutput", formatText(texts::OutputAnHour, point.resOut.awardCount));
        const auto& detail = mines().mineWarCurReqPointdata;
        for (int place = 1; place <= kPlaces; ++place)
            card(place).refresh(detail ? detail->at(place) : nullptr);
        // isSelfOccupy reads the cards, so this must come after the loop that fills them.
        setShown("btnOutput", mines().isAtHome() && isSelfOccupy());
        setShown("btnAttack", !mines().isAtHome());
        refreshState();
    }

    /// The latest list of servers has come: the fight may begin.
    void synServerNodeInfoFight() {
        // The window may have been closed while the list was under way, and then no fight must
        // start.
        const MineWarBaseInfo* own = mines().own();
        if (!isShow() || !own) return;
        if (!mines().isAtHome()) {
            const MineServer* server = mines().getMineWarServerInfoById(mines().curServerId);
            if (!server) return;
            // A resting server can be raided only by a player whose own mine is destroyed; with
            // IsDestroy at 0 the way ends here.
            if (server->MineState == EServerMineState::Idle && own->IsDestroy == 0)
                return g_Bubble.bubbleInfo(ServerRests);
        }
        const double wait = secondsUntil(own->NextAttackTm);
        if (wait > 0) return g_Bubble.bubbleInfo(AttackAgainIn, qyUtil::SprintfMMSS(wait));
        // Stored only once all checks are passed. fight() is static and takes the point from the
        // handler, also when it runs later as the answer to the question below.
        mines().pointId = pointId_;
        const std::string loss = givenUp();
        if (loss.empty()) return fight();
        g_MessageBox.showYesNo(loss + getStringTable(AttackAnyway), fight);
    }

private:
    void build() override {
        for (int place = 1; place <= kPlaces; ++place) {
            // The tap handlers keep the number of the place and look the card up when tapped,
            // since cards_ may move its elements while it grows.
            cards_.emplace_back(part(fmt::format("place.{}", place)));
            onTapUnless(
                card(place).part<Button>("btnPlace"), [this, place] { return obstacle(place); },
                [this, place] { onFight(place); });
        }
        onTap("btnAttack", [this] { askForFight(); });
        onTap("btnOutput", [] {
            if (mines().own()) showMineCrossResOutWnd(toValue(*mines().own()));
        });
        on(qyGameEvent::Event_MineCross_PointData_Ack, [this] { refresh(); });
        // The cards must be up to date before askForLostPlace compares them with the player's own
        // data.
        on(qyGameEvent::Event_MineCrossData_Ack, [this] {
            refresh();
            askForLostPlace();
        });
    }

    // Both requests ask for the same point, but away from home the server must be named too. Until
    // the answer the cards stay empty if initData has dropped the former details.
    void onShown() override {
        if (mines().isAtHome())
            ask::WS_MineWar_GetPointData_Req(pointId_);
        else
            ask::WS_MineWar_CrossServerPointData_Req(mines().curServerId, pointId_);
    }

    /// The mines tell that the player holds it no longer, but not who does.
    void askForLostPlace() const {
        // If a card still shows the player at point 7 while OccupyPointId is now 9, the details of
        // point 7 are out of date and are asked for again. Once they come without the player,
        // isSelfOccupy is false and the asking ends.
        const MineWarBaseInfo* own = mines().own();
        if (isShow() && isSelfOccupy() && own && own->OccupyPointId != pointId_)
            askUnnoticed(MSG_ID::WS_MineWar_GetPointData_Req, Value::record({{"PointId", pointId_}}));
    }

    void onSecond() override {
        // Protection and fights run out without a message from the server, so the cards and then
        // the buttons are worked out anew each second from the slots already held.
        for (qyMineCrossPlayerInfo& each : cards_) each.updateState();
        refreshState();
    }

    static void fight() {
        showMineCrossNodeInfoWnd.hide();
        if (mines().isAtHome())
            ask::WS_MineWar_FightStart_Req(mines().pointId, mines().fightIndex, mines().playerId);
        else
            showMineCrossFightNotifyWnd();
    }

    qyMineCrossPlayerInfo& card(int place) { return cards_[static_cast<std::size_t>(place - 1)]; }

    bool isSelfOccupy() const { return std::ranges::any_of(cards_, isSelf); }
    static bool isSelf(const qyMineCrossPlayerInfo& holder) {
        return holder.slot().PlayerBaseInfo["PlayerId"] == g_Self->getPlayerId();
    }

    /// What can be done now.
    void refreshState() {
        for (int place = 1; place <= kPlaces; ++place) refreshButton(place);
        const bool canRaid = std::ranges::any_of(cards_, &qyMineCrossPlayerInfo::canBeFought);
        part<Button>("btnAttack").setEnabled(canRaid);
        const bool isNobodyThere = std::ranges::none_of(
            cards_, [](const qyMineCrossPlayerInfo& each) { return each.slot().isHeld(); });
        const bool isInVain = !mines().isAtHome() && !canRaid;
        // Index must be above 0, so that a card whose slot has no such number doesn't pass for a
        // free place.
        const bool isFree = mines().isAtHome() && std::ranges::any_of(cards_, [](const auto& each) {
                                return each.slot().Index > 0 && !each.slot().isHeld();
                            });
        // The order decides: nobody to attack comes first, then the player's own place, then a
        // free one, and the plain cost is left for the rest.
        setText("lbCost", isInVain         ? getStringTable(NobodyToAttack)
                          : isSelfOccupy() ? getStringTable(OwnPlace)
                          : isFree         ? formatText(FreePlaceCostsNothing, attackCost())
                                   : getStringTable(texts::AttacksNeeded) + std::to_string(attackCost()));
        // Away from home, four empty places give red; if somebody is there but protected or being
        // fought, the same words stay white.
        part("lbCost").setColor(isInVain && isNobodyThere ? FONT_COLOR_RED : FONT_COLOR_WHITE);
    }

    void refreshButton(int place) {
        const qyMineCrossPlayerInfo& shown = card(place);
        auto& button = card(place).part<Button>("btnPlace");
        // Places are taken one by one only at home; on other servers btnAttack serves the whole
        // point.
        button.setVisible(mines().isAtHome() && shown.slot().Index > 0 && !isSelf(shown));
        if (shown.slot().isHeld()) {
            const double wait = shown.protectionLeft();
            button.setTitle(wait > 0 ? qyUtil::SprintfMMSS(wait) : getStringTable(Attack));
        } else {
            button.setTitle(getStringTable(Occupy));
        }
    }

    std::string obstacle(int place) {
        const qyMineCrossPlayerInfo& shown = card(place);
        // Holding any place here bars all the others. Free places are taken in order: with 1 held
        // and 2 and 3 free, 2 can be taken but 3 is refused. The test place > 1 comes first
        // because place 1 has no card before it. A holder who is being fought is refused with the
        // same text as a protected one.
        if (isSelfOccupy()) return getStringTable(OwnPlace);
        if (!shown.slot().isHeld())
            return tellIf(place > 1 && !card(place - 1).slot().isHeld(), PlaceBeforeIsFree);
        return tellIf(!shown.canBeFought(), Protected);
    }

    void onFight(int place) {
        // A free place needs no fight and goes by the point alone, without its number. The
        // question keeps its own copy of the id, so a yes counts for the point that was asked
        // about.
        const MinePointDetail::Slot& slot = card(place).slot();
        if (!slot.isHeld())
            return g_MessageBox.showYesNo(givenUp() + getStringTable(TakeFreePlace),
                                          [id = pointId_] { ask::WS_MineWar_OccupyEmptyPoint_Req(id); });
        // Kept in the handler because fight() reads them only after the list of servers has come.
        mines().fightIndex = place;
        mines().playerId = slot.PlayerBaseInfo["PlayerId"];
        askForFight();
    }

    /// Only the latest list of servers tells whether the fight may begin.
    void askForFight() const {
        const MineWarBaseInfo* own = mines().own();
        // With 2 attacks left and a cost of 3 nothing is sent. Without own data this check is
        // passed over, but synServerNodeInfoFight then stops.
        if (own && own->AttackNum < attackCost()) return g_Bubble.bubbleInfo(NoAttacksLeft);
        ask::WS_MineWar_ServerList_Req();
    }

    int pointId_ = 0;
    std::vector<qyMineCrossPlayerInfo> cards_;
};

const RegisterWnd<qyMineCrossNodeInfoWnd> registered(showMineCrossNodeInfoWnd, synServerNodeInfoFight);

}  // namespace
