#include "base/event/qyGameEvent.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/formation/qyEmbattleWnd.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

constexpr int kPartyIsFull = 10098;

const Value& idOf(const Value& player) { return player["PlayerBaseInfo"]["PlayerId"]; }

Value::List friendsByStrength() {
    Value::List friends = g_Self->kFriendHandler->frienddata["FriendsList"].items();
    std::erase_if(friends, [](const Value& player) { return idOf(player).isNothing(); });
    std::ranges::stable_sort(friends, std::greater(),
                             [](const Value& player) { return player["PlayerBaseInfo"]["FV"].number(); });
    return friends;
}

/// Lets the player choose the friends who help on a nightmare level. Each choice holds at once.
class qyTeamForceWnd : public qyBaseWnd {
public:
    qyTeamForceWnd() : qyBaseWnd("formation/team_force") {}

    void refresh() {
        chosen_ = getEmbattleTeam().items();
        refreshList();
        g_WsMsgHandler->WS_Friends_GetData_Req();
    }

private:
    void build() override {
        onTap("btnOk", [this] { hide(); });
        onWhileShown(qyGameEvent::Event_TeamForce, [this] { refreshList(); });
    }

    /// Who is no longer a friend can't come along.
    void refreshList() {
        const Value::List friends = friendsByStrength();
        std::erase_if(chosen_,
                      [&](const Value& one) { return !std::ranges::count(friends, idOf(one), idOf); });
        setEmbattleTeam(Value(chosen_));
        setText("lbChosen", fmt::format("{}/{}", chosen_.size(), qyEmbattleWnd::kMostHelpers));
        list().fill(friends, [this](Row& row, const Value& player) { showFriend(row, player); });
    }

    void showFriend(Row& row, const Value& player) {
        const auto place = std::ranges::find(chosen_, idOf(player), idOf);
        const bool isChosen = place != chosen_.end();
        showPlayer(row.part("player"), player["PlayerBaseInfo"]);
        row.setText("lbOrder", isChosen ? std::to_string(place - chosen_.begin() + 1) : "");
        row.setShown("btnChoose", !isChosen);
        row.setShown("btnDrop", isChosen);
        row.onTap("btnChoose", [this, player] { choose(player); });
        row.onTap("btnDrop", [this, player] { drop(player); });
    }

    void choose(const Value& player) {
        if (chosen_.size() >= qyEmbattleWnd::kMostHelpers) return g_Bubble.bubbleInfo(kPartyIsFull);
        chosen_.push_back(player);
        refreshList();
    }

    void drop(const Value& player) {
        std::erase_if(chosen_, [&](const Value& one) { return idOf(one) == idOf(player); });
        refreshList();
    }

    Value::List chosen_;
};

const RegisterWnd<qyTeamForceWnd> registered(showTeamForce);

}  // namespace
