/*
 * Lists the player's friends by strength and lets some be picked as helpers, up to
 * qyEmbattleWnd::kMostHelpers. The choice is read from the embattle team on opening and written
 * back on every redraw, so there is nothing left to store when the window closes. choose() and
 * drop() change the chosen list and then call refreshList(), which checks it against the present
 * friends.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/formation/qyEmbattleWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/friends/Messages.h"

namespace {

// Entries with id 0 are left out. The sort runs from strong to weak and is stable: strengths 50,
// 80, 50 become 80 and then the two 50s in their former order, so equal friends don't swap rows
// between redraws.
std::vector<FriendEntry> friendsByStrength() {
    std::vector<FriendEntry> friends = g_Self->kFriendHandler->friends();
    std::erase_if(friends, [](const FriendEntry& player) { return player.id() == 0; });
    std::ranges::stable_sort(friends, std::greater(),
                             [](const FriendEntry& player) { return player.PlayerBaseInfo.FV; });
    return friends;
}

/// Lets the player choose the friends who help on a nightmare level. Each choice holds at once.
class qyTeamForceWnd : public qyBaseWnd {
public:
    qyTeamForceWnd() : qyBaseWnd("formation/team_force") {}

    void refresh() {
        // Shows what is already known at once and asks the server for newer data. Its answer
        // raises Event_TeamForce, which redraws the list.
        chosen_ = readAs<std::vector<FriendEntry>>(getEmbattleTeam());
        refreshList();
        ask::WS_Friends_GetData_Req();
    }

private:
    void build() override {
        onTap("btnOk", [this] { hide(); });
        onWhileShown(qyGameEvent::Event_TeamForce, [this] { refreshList(); });
    }

    /// Who is no longer a friend can't come along.
    void refreshList() {
        const std::vector<FriendEntry> friends = friendsByStrength();
        std::erase_if(chosen_, [&](const FriendEntry& one) {
            return !std::ranges::count(friends, one.id(), &FriendEntry::id);
        });
        // Written back after the removal, so a lost friend also leaves the stored team, even if
        // the player touches nothing.
        setEmbattleTeam(toValue(chosen_));
        setText("lbChosen", fmt::format("{}/{}", chosen_.size(), qyEmbattleWnd::kMostHelpers));
        list().fill(friends, [this](Row& row, const FriendEntry& player) { showFriend(row, player); });
    }

    void showFriend(Row& row, const FriendEntry& player) {
        const auto place = std::ranges::find(chosen_, player.id(), &FriendEntry::id);
        const bool isChosen = place != chosen_.end();
        showPlayer(row.part("player"), player.PlayerBaseInfo.told);
        // Numbers the helpers in the order they were chosen: the first in chosen_ shows 1.
        // Dropping that one moves the others up.
        row.setText("lbOrder", isChosen ? std::to_string(place - chosen_.begin() + 1) : "");
        row.setShown("btnChoose", !isChosen);
        row.setShown("btnDrop", isChosen);
        // The limit is checked at the tap, against the helpers chosen by then.
        onTapUnless(
            row.part<Button>("btnChoose"),
            [this] { return tellIf(chosen_.size() >= qyEmbattleWnd::kMostHelpers, texts::PartyIsFull); },
            [this, player] { choose(player); });
        // The player is captured by value, since the list the row was filled from is local to
        // refreshList() and gone by the time of the tap.
        row.onTap("btnDrop", [this, player] { drop(player); });
    }

    void choose(const FriendEntry& player) {
        chosen_.push_back(player);
        refreshList();
    }

    void drop(const FriendEntry& player) {
        std::erase_if(chosen_, [&](const FriendEntry& one) { return one.id() == player.id(); });
        refreshList();
    }

    std::vector<FriendEntry> chosen_;
};

const RegisterWnd<qyTeamForceWnd> registered(showTeamForce);

}  // namespace
