/*
 * Puts friends, what to do with them, requests, search, recommendations and blocked players on six
 * tab pages. Each page draws in showTold what a handler holds at that moment, and its taps mostly
 * send requests, so the rows change when an answer's event has the page drawn again. Lists,
 * today's counts and the ids already asked live in the friend handler, which the pages reach
 * through friends(); only the blocked players come from the chat handler.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/channel/qyChannelUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/AskingPage.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/friends/Friendships.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/common/qyIconHelper.h"
#include "tables/formation/FormationEnums.h"
#include "tables/friends/FriendSettings.h"

namespace {

// Counted from 1 like the tab nodes: "tab2" in the window's build carries the red dot of Jiaohu,
// which is 2. A new tab in the middle would shift the dots.
enum class EFriendTab { FriendList = 1, Jiaohu, Request, Add, Tuijian, Shield };
enum Text {
    NoMoreGifts = 10189,
    InteractedToday = 11129,
    Interact = 11130,
    Give = 26102,
    Given = 26103,
};

// Goes through g_Self at every call, so no page keeps a pointer that could outlive the handler.
qyFriendHandler& friends() { return *g_Self->kFriendHandler; }

// --- friends and their gifts -----------------------------------------------------------------------------

class qyFriendList : public AskingPage {
public:
    using AskingPage::AskingPage;

    void build() override {
        list("nobody").set(0, {});
        // Giving to all passes through the same daily check as a single gift; taking, for one or
        // for all, doesn't.
        onTap("btnGiveAll", [] { give([] { ask::WS_Friends_GiveFriendPointAll_Req(); }); });
        onTap("btnInvite", invite);
        // One dot for two kinds of gift, which the invite window then shows apart on its two tabs.
        redDot("btnInvite", [] {
            return g_Self->kGiftHandler->hasInviteGift() || g_Self->kGiftHandler->hasInviteBindGift();
        });
        onTap("btnGetAll", [] { ask::WS_Friends_GetFriendPointAll_Req(); });
    }

    void showTold() override {
        const std::vector<FriendEntry>& known = friends().friends();
        setShown("friends", !known.empty());
        setShown("noFriends", known.empty());
        setText("lbCount", fmt::format("{}/{}", known.size(), friends().friendLimit()));
        setText("lbDeleted", fmt::format("{}/{}", friends().today().DelCount, friendSettings().delMax));
        setNumber("lbPoints", g_GameData.Wealth[ECommonAwardType::FriendPoint]);
        list().fill(known, showFriend);
        // none_of is true for an empty list, so a player without friends sees both buttons grey.
        part("btnGetAll").setGrey(std::ranges::none_of(known, hasGift));
        part("btnGiveAll").setGrey(std::ranges::none_of(known, lacksGift));
    }

private:
    static bool hasGift(const FriendEntry& entry) { return entry.FriendsBaseData.mayTake(); }
    static bool lacksGift(const FriendEntry& entry) { return entry.FriendsBaseData.mayGive(); }

    static void showFriend(Row& row, const FriendEntry& entry) {
        // These names bind by the order of FriendEntry's fields, not by their names, so a
        // reordering there has to be followed here.
        const auto& [player, friendship, actions] = entry;
        // Copied out for the taps below, which run after the reference to the entry has ended.
        const ToldId id = player.PlayerId;
        showPlayer(row.part("player"), player.told);
        // Levels are stored from 0 and shown from 1: a stored 4 reads as 5.
        row.setNumber("lbFriendLevel", friendship.Level + 1);
        showLastSeen(row, player);
        row.setClaim("btnGet", claimState(true, !friendship.mayTake()));
        auto& giving = row.part<Button>("btnGive");
        giving.setTitle(getStringTable(friendship.mayGive() ? Give : Given));
        giving.setEnabled(friendship.mayGive());
        // The claim state above only says whether the gift may be taken; a friend whose gift is
        // None gets no button at all.
        row.setShown("btnGet", friendship.GetFriendPoint != EFriendGift::None);
        row.onTap("btnGet", [id] { ask::WS_Friends_GetFriendPoint_Req(id); });
        row.onTap("btnGive", [id] { give([id] { ask::WS_Friends_GiveFriendPoint_Req(id); }); });
        row.onTap([id] { ask::WS_Player_Formation_Req(id, EFormationTip::Friend); });
    }

    /// Guests have to bind their account first.
    static void invite() {
        constexpr int kBindFirst = 11566;
        if (qyChannelUtil::isVisitorAccount(g_Login->channel))
            showInviteTipWnd(getStringTable(kBindFirst));
        else
            showInviteWnd();
    }

    // Runs the request only while today's record still allows an exchange. Otherwise the player is
    // told and nothing is sent. Both ways of giving come through here, so a new one should too.
    static void give(const std::function<void()>& request) {
        if (!friends().today().mayExchangePoints()) return g_Bubble.bubbleInfo(NoMoreGifts);
        request();
    }
};

// --- what to do with them --------------------------------------------------------------------------------

class qyFriendJhList : public AskingPage {
public:
    using AskingPage::AskingPage;
    void showTold() override {
        list().fill(friends().getFriendJhList(),
                    [this](Row& row, const FriendEntry& entry) { showFriend(row, entry); });
    }

private:
    void showFriend(Row& row, const FriendEntry& told) {
        // The same comparison that whyNot makes for the action itself: with a limit of 3, a count
        // of 3 turns the title to InteractedToday.
        const bool isDone = told.FriendsBaseData.ActionCount >= friendSettings().actionLimit;
        auto& button = row.part<Button>("btnInteract");
        showPlayer(row.part("player"), told.PlayerBaseInfo.told);
        showFriendship(row, told.FriendsBaseData);
        button.setTitle(getStringTable(isDone ? InteractedToday : Interact));
        button.setGrey(isDone);
        // Captures the whole entry by value, because the window that opens needs all of it and the
        // list may have been refilled before the tap.
        button.onTap([this, told] { wnd.giveWayTo(showFriendJiohuWnd(told)); });
    }
};

// --- who asks to be one ----------------------------------------------------------------------------------

class qyFriendReqList : public AskingPage {
public:
    using AskingPage::AskingPage;
    void showTold() override {
        // Until the server has told the friends' data there is nothing to point at, and the page
        // shows an empty list.
        const auto& told = friends().frienddata;
        list().fill(told ? told->FriendsApplyList : std::vector<FriendApplicant>(), showApplicant);
    }

private:
    static void showApplicant(Row& row, const FriendApplicant& applicant) {
        const ToldId id = applicant.PlayerBaseInfo.PlayerId;
        showPlayer(row.part("player"), applicant.PlayerBaseInfo.told);
        row.setText("lbSeen", timeAgo(static_cast<double>(applicant.ApplyTm)));
        // Neither answer takes the row away by itself; it goes when the page is next drawn without
        // that applicant.
        onTapSend(row.part<Button>("btnAccept"), [id] { return request::WS_Friends_ApplyPass(id); });
        row.onTap("btnRefuse", [id] { ask::WS_Friends_ApplyRefuse_Req(id); });
    }
};

// --- who could be asked ----------------------------------------------------------------------------------

/// Players to choose from. Each can be asked once, until the list comes anew.
class StrangersPage : public AskingPage {
public:
    using AskingPage::AskingPage;

protected:
    void showStrangers(const std::optional<std::vector<PlayerInfo>>& players) {
        // No value means that no answer has come yet, and the list stays as it is. An answer
        // without players does have a value and empties the list.
        if (players) list().fill(*players, showStranger);
    }

private:
    static void showStranger(Row& row, const PlayerInfo& player) {
        const ToldId id = player.PlayerId;
        auto& button = row.part<Button>("btnAdd");
        showPlayer(row.part("player"), player.told);
        showLastSeen(row, player);
        // The asked ids are kept in the handler and not in the row, so a player met again in the
        // other list, or after a redraw, is still disabled.
        button.setEnabled(!friends().asked.contains(id));
        const auto apply = [id] { return request::WS_Friends_Apply(id); };
        // The request is built once to see what stands in its way, and again at the tap to be
        // sent. The id is noted and the button disabled before sending, so a quick second tap
        // can't apply twice.
        onTapUnless(button, inTheWayOf(apply), [&button, id, apply] {
            friends().asked.insert(id);
            button.setEnabled(false);
            send(apply());
        });
    }
};

class qyFriendAddList : public StrangersPage {
public:
    using StrangersPage::StrangersPage;
    void build() override {
        list().set(0, {});  // says what to do here before the first search
        onTapUnless(
            part<Button>("btnSearch"), [this] { return tellIf(nameTyped().empty(), texts::NothingTyped); },
            [this] { refresh(); });
    }
    void showTold() override { showStrangers(friends().FriendsSearchAckData); }

private:
    void ask() override {
        // Dropped before asking, so that a redraw before the answer can't show the players of the
        // last search as results of this one.
        friends().FriendsSearchAckData.reset();
        // With nothing typed no request goes out; the result then stays without a value and the
        // list keeps its hint.
        if (!nameTyped().empty()) ask::WS_Friends_Search_Req(nameTyped());
    }
    // Trimmed here for both the check and the request, so a name of mere spaces counts as nothing
    // typed.
    std::string nameTyped() { return std::string(trimmed(part<EditBox>("edName").text())); }
};

class qyFriendTuijianList : public StrangersPage {
public:
    using StrangersPage::StrangersPage;
    void build() override {
        onTap("btnRefresh", [this] { refresh(); });
    }
    void showTold() override { showStrangers(friends().FriendsRecommendAckData); }

private:
    void ask() override {
        // As with the search, the old recommendations must not pass for the new ones while the
        // answer is on its way.
        friends().FriendsRecommendAckData.reset();
        ask::WS_Friends_Recommend_Req();
    }
};

// --- who is blocked ---------------------------------------------------------------------------------------

class qyFriendShieldList : public AskingPage {
public:
    using AskingPage::AskingPage;
    /// A list of an earlier version may hold players of other servers, who don't belong here.
    void showTold() override {
        // A copy, as the erasing below is meant for the view and must leave the chat handler's own
        // list whole.
        std::vector<ShieldedPlayer> blocked = g_Self->kChatHandler->shielding;
        std::erase_if(blocked, [](const auto& one) { return one.serverId != g_Login->selectServerId; });
        list().fill(blocked, [this](Row& row, const ShieldedPlayer& player) { showBlocked(row, player); });
    }

private:
    void showBlocked(Row& row, const ShieldedPlayer& player) {
        row.setPicture("spHead", qyIconHelper::getPlayerHeadIconPath(player.headId));
        row.setText("lbName", player.name);
        row.setText("lbLevel", levelText(player.level));
        // The window ties no event to this page, so it refreshes itself after the removal. The id
        // is captured by value, for the blocked list is gone by then.
        row.onTap("btnRemove", [this, id = player.playId] {
            g_Self->kChatHandler->delShielding(id);
            refresh();
        });
    }
};

// --- the window ------------------------------------------------------------------------------------------

/// The player's friends, and how to make more of them.
class qyFriendWnd : public AskingTabWnd {
public:
    qyFriendWnd() : AskingTabWnd("friends/friends") {}
    // Opening starts at the friends list, whichever tab was open last.
    void refresh() { selectTab(EFriendTab::FriendList); }

private:
    void build() override {
        using namespace qyGameEvent;
        addPage<qyFriendList>(EFriendTab::FriendList, "friendsPage");
        addPage<qyFriendJhList>(EFriendTab::Jiaohu, "listPage");
        addPage<qyFriendReqList>(EFriendTab::Request, "requestsPage");
        addPage<qyFriendAddList>(EFriendTab::Add, "searchPage");
        addPage<qyFriendTuijianList>(EFriendTab::Tuijian, "recommendPage");
        addPage<qyFriendShieldList>(EFriendTab::Shield, "blockedPage");
        redDot("tab1", [] { return friends().hasFriendPointNotify(); });
        redDot("tab2", [] { return friends().hasFriendsJhNotify(); });
        redDot("tab3", [] { return friends().hasFriendsApply(); });
        // This event may concern any tab, so the open page is redrawn from what is held, without
        // asking the server again.
        on(Event_UpdateFriendInfo, [this] { page<AskingPage>(currTab<EFriendTab>())->showTold(); });
        // From here on each event belongs to the one page whose data it brings; the blocked
        // players have none.
        follow(Event_UpdateFriendsAck, EFriendTab::FriendList);
        follow(Event_UpdateFriendsActionAck, EFriendTab::Jiaohu);
        follow(Event_UpdateFriendApplyAck, EFriendTab::Request);
        follow(Event_FriendSearchAck, EFriendTab::Add);
        follow(Event_FriendTuijian, EFriendTab::Tuijian);
        // Comes after the pages are added, and the number has to match the tabs of EFriendTab.
        initTab(6);
    }

    void doSelectTab() override {
        if (currTab<EFriendTab>() == EFriendTab::Jiaohu) friends().firstInJhUI = true;
    }
};

const RegisterWnd<qyFriendWnd> registered(showFriendWnd);

}  // namespace
