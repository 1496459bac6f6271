/*
 * Lets the player pick allies from two lists, friends and legion members, and sends the party off
 * to the field window. The array of two optional allies is the single record of the choice: the
 * party slots, the buttons in the list and the party handed over are all derived from it. Each
 * change goes through choose, which redraws both views. The lists show at once what is known and
 * are refilled when the server's answers arrive.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/timeForceAllies.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/rank/RankedPlayer.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/friends/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/records/TimeForce.h"

namespace {

// Tabs is the number of tabs, which equals the last tab because they count from 1.
enum Tab { Friends = 1, Members, Tabs = Members };

// An empty slot counts as id 0, so a search for a person's id passes over it.
ToldId idOf(const std::optional<Ally>& ally) { return ally ? ally->id() : 0; }

/// Lets the player choose up to two allies against the operators' boss.
class qyGmTimeForceTeamWnd : public qyTabWnd {
public:
    qyGmTimeForceTeamWnd() : qyTabWnd("activity/time_force_team") {}

    void refresh(const Value& force) {
        force_ = readAs<TimeForce>(force);
        // The old choice must be gone before the tab is selected, since the rows are drawn from it
        // and from force_.
        allies_ = {};
        showPlayer(part("party.1"), toValue(g_GameData.BaseInfo));
        setShown("party.1.waiting", false);
        refreshTeamList();
        selectTab(Friends);
    }

private:
    void build() override {
        on(qyGameEvent::Event_TeamForce, [this] { refreshList(); });
        on(qyGameEvent::Event_LegionMemberDetailAck, [this] { refreshList(); });
        // Index 0 belongs to party.2 and index 1 to party.3.
        for (std::size_t place = 0; place < allies_.size(); ++place)
            onTap(slotOf(place) + ".btnDrop", [this, place] { choose(allies_[place], {}); });
        onTap("btnFight", [this] { onFight(); });
        initTab(Tabs);
    }

    /// The player has the first slot.
    static std::string slotOf(std::size_t place) { return fmt::format("party.{}", place + 2); }

    void doSelectTab() override {
        if (!isShow()) return;
        refreshList();
        list().scrollTo(0);
        if (currTab() == Friends)
            ask::WS_Friends_GetData_Req();
        else if (g_Self->kLegionHandler->isInLegion())
            ask::WS_Legion_GetMembers_Req();
    }

    void refreshList() {
        list().fill(candidates(), [this](Row& row, const Ally& person) { showCandidate(row, person); });
    }

    /// The strongest first.
    std::vector<Ally> candidates() const {
        std::vector<Ally> people = currTab() == Friends ? friendlyAllies() : legionAllies();
        std::ranges::stable_sort(people, std::greater(), &Ally::strength);
        return people;
    }

    void showCandidate(Row& row, const Ally& person) {
        // Gives 0 or 1 for a chosen ally and 2, the size of the array, for anybody else. The drop
        // handler below uses this index, but its button is shown only for somebody who is chosen.
        const auto place = std::ranges::find(allies_, person.id(), idOf) - allies_.begin();
        const bool isChosen = place < std::ssize(allies_);
        const bool isResting = force_.hasHelped(person.id());
        showPlayer(row.part("player"), person.PlayerBaseInfo.told);
        row.setShown("lbResting", isResting);
        row.setShown("btnChoose", !isResting && !isChosen);
        row.setShown("btnDrop", !isResting && isChosen);
        // The order counts allies only, so the one in party.3 bears the number 2.
        row.setText("lbOrder", isChosen && !isResting ? std::to_string(place + 1) : "");
        row.onTap([id = person.id()] { lookAtPlayer(id); });
        row.onTap("btnDrop", [this, place] { choose(allies_[static_cast<std::size_t>(place)], {}); });
        // Each row remembers the slot that was free when it was drawn. That stays right because
        // choose refills the list after every change; otherwise a second tap would overwrite the
        // ally just chosen. With both slots taken this is the end of the array, and the check for
        // a full party keeps it from being dereferenced.
        const auto free = std::ranges::find_if_not(allies_, &std::optional<Ally>::has_value);
        onTapUnless(
            row.part<Button>("btnChoose"),
            [isFull = free == allies_.end()] { return tellIf(isFull, texts::PartyIsFull); },
            [this, free, person] { choose(*free, person); });
    }

    void choose(std::optional<Ally>& place, const std::optional<Ally>& ally) {
        // An empty ally clears the slot, and the other one does not move up. After dropping the
        // first of two, the next choice fills index 0 again.
        place = ally;
        refreshTeamList();
        refreshList();
    }

    void refreshTeamList() {
        for (std::size_t place = 0; place < allies_.size(); ++place) {
            Node& slot = part(slotOf(place) + ".ally");
            slot.setVisible(allies_[place].has_value());
            setShown(slotOf(place) + ".waiting", !slot.isVisible());
            if (allies_[place]) showPlayer(slot, allies_[place]->PlayerBaseInfo.told);
        }
    }

    void onFight() {
        std::vector<Ally> party;
        // Gaps are left out here, so the field window gets a list of none, one or two allies. With
        // none the player marches alone.
        for (const auto& ally : allies_)
            if (ally) party.push_back(*ally);
        goToTimeForceFight(toValue(party));
        hide();
    }

    TimeForce force_;
    std::array<std::optional<Ally>, 2> allies_;
};

const RegisterWnd<qyGmTimeForceTeamWnd> registered(showGmTimeForceTeamWnd);

}  // namespace
