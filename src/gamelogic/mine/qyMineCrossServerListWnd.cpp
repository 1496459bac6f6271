/*
 * Lists the servers in groups and lets the player choose whose mines to look at. Opening empties
 * the rows and asks for the list; the event of the answer fills the group that is chosen, and a
 * tap on a group fills the rows from the same list without asking again. The list belongs to the
 * shared mine handler and may be replaced while the window is open. Every second the rows are
 * redrawn, and the list is asked for anew when a protection has ended.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/mine/Events.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/mine/Messages.h"

namespace {

enum Text { ServerRests = 10292, ServerIsProtected = 10293, HoldAPointFirst = 10294 };

constexpr int kServersInAGroup = 10;

struct StateLook {
    EServerMineState state;
    std::string_view picture;
    engine::Color colour;
};
// The order matters: lookOf falls back on the second entry, Normal, for a state that isn't listed.
constexpr StateLook kStates[] = {
    {EServerMineState::Idle, "minestate2.png", FONT_COLOR_WHITE},
    {EServerMineState::Normal, "minestate3.png", FONT_COLOR_WHITE},
    {EServerMineState::Busy, "minestate1.png", FONT_COLOR_GOLD},
    {EServerMineState::Protect, "minestate4.png", FONT_COLOR_RED},
};

const StateLook& lookOf(EServerMineState state) {
    const auto* found = std::ranges::find(kStates, state, &StateLook::state);
    return found == std::end(kStates) ? kStates[1] : *found;
}

qyMineCrossHandler& mines() { return *g_Self->kMineCrossHandler; }
const std::vector<MineServer>& servers() { return mines().mineWarServerListData; }

/// The servers whose mines can be looked at, ten a group.
class qyMineCrossServerListWnd : public qyBaseWnd {
public:
    qyMineCrossServerListWnd() : qyBaseWnd("mine/servers") {}

private:
    void build() override {
        on(qyGameEvent::Event_MineCrossServerList_Ack, [this] { selectGroup(group_); });
    }

    void onShown() override {
        group_ = 0;
        // Set at opening, so that protections which ended earlier don't cause another request.
        lookedAt_ = serverNow();
        list("servers").set(0, {});
        ask::WS_MineWar_ServerList_Req();
    }

    /// Whose protection has run out may be attacked, and another is protected.
    void onSecond() override {
        // Redraws the rows so that the time left counts down.
        list("servers").refill();
        // Each end counts in one span only. With looks at 100 and 101, a protection ending at 101
        // is found in the second; the next span starts after 101 and passes it over, so the list
        // isn't asked for every second.
        const double before = std::exchange(lookedAt_, serverNow());
        const bool hasOneEnded = std::ranges::any_of(servers(), [&](const MineServer& server) {
            const auto end = static_cast<double>(server.ProtectTm);
            return end > before && end <= lookedAt_;
        });
        if (hasOneEnded) ask::WS_MineWar_ServerList_Req();
    }

    void selectGroup(int group) {
        group_ = group;
        // The groups are rounded up: 23 servers give (23 + 9) / 10 = 3. Group 2 starts at 20 and
        // has 3 rows. If the list has become shorter than the start of the group, the clamp gives
        // no rows instead of a negative number.
        const int count = static_cast<int>(servers().size());
        list("groups").set((count + kServersInAGroup - 1) / kServersInAGroup,
                           [this](Row& row, int index) { showGroup(row, index); });
        const int first = group * kServersInAGroup;
        list("servers").set(std::clamp(count - first, 0, kServersInAGroup), [first](Row& row, int index) {
            // Rows are also drawn by refill, when the list may have changed, so the place is
            // checked against its present length.
            const auto place = static_cast<std::size_t>(first + index);
            if (place < servers().size()) showServer(row, servers()[place]);
        });
    }

    void showGroup(Row& row, int group) {
        const auto first = static_cast<std::size_t>(group * kServersInAGroup);
        // For 23 servers and group 2 this is min(30, 23) - 1 = 22. An empty list would make it
        // wrap around, but the check below returns before it is used.
        const auto last = std::min(first + kServersInAGroup, servers().size()) - 1;
        if (first >= servers().size()) return;
        auto& button = row.whole<Button>();
        button.setTitle(fmt::format("S-{} ~ {}", servers()[first].SortId, servers()[last].SortId));
        button.setSelected(group == group_);
        row.onTap([this, group] { selectGroup(group); });
    }

    static void showServer(Row& row, const MineServer& server) {
        const StateLook& look = lookOf(server.MineState);
        row.setText("lbName", fmt::format("S-{}", server.SortId));
        row.part("lbName").setColor(look.colour);
        row.setPicture("spState", getLanguageImagePath(look.picture));
        const double left = std::max(secondsUntil(server.ProtectTm), 0.0);
        // A protected server shows the time left instead of the cost, since it can't be attacked
        // anyway.
        row.setText("lbCost", server.MineState == EServerMineState::Protect
                                  ? getStringTable(texts::Left) + qyUtil::timeLeftText(left)
                                  : getStringTable(texts::AttacksNeeded) + std::to_string(server.AttackCost));
        // The row keeps a copy of the server, so a tap doesn't depend on a list that may have been
        // replaced.
        row.onTap([server] { lookAt(server); });
    }

    /// The answer closes the window and shows the map.
    static void lookAt(const MineServer& server) {
        // The player's own server can always be looked at; the checks are for the others. A
        // resting one opens only to a player whose mine is destroyed, and any other needs a point
        // held at home.
        const bool isOwn = server.SelfServer == 1;
        if (!isOwn) {
            const MineWarBaseInfo* own = mines().own();
            if (server.MineState == EServerMineState::Idle && !(own && own->IsDestroy == 1))
                return g_Bubble.bubbleInfo(ServerRests);
            if (server.MineState == EServerMineState::Protect) return g_Bubble.bubbleInfo(ServerIsProtected);
            if (mines().getMyMineCrossNode() == 0) return g_Bubble.bubbleInfo(HoldAPointFirst);
        }
        // The own server is marked by kOwnServer in the handler, while the request below carries
        // its real id.
        mines().curServerId = isOwn ? qyMineCrossHandler::kOwnServer : server.ServerId;
        ask::WS_MineWar_CrossServerData_Req(server.ServerId);
    }

    // Counted from 0 and kept when a new list comes, so the player stays in the chosen group.
    int group_ = 0;
    double lookedAt_ = 0;
};

const RegisterWnd<qyMineCrossServerListWnd> registered(showMineCrossServerListWnd);

}  // namespace
