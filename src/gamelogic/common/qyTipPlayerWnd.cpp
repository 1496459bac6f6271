/*
 * Shows another player's card and carries out what its buttons offer. refresh() keeps a copy of
 * the line-up, and the handlers read it later through who() or directly. The table in actions()
 * joins each button to its handler and to the ways of meeting in which it is offered: build()
 * binds all of them once, and refresh() shows those that fit. Handlers that lead to another window
 * or a question hide this one, and a duel also remembers where to return.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/arena/canShowArenaInfo.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/showLineUp.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/chat/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/records/PlayerLineUp.h"
#include "tables/formation/FormationEnums.h"

namespace {

constexpr int kAsksToDelete = 26100, kAsksToBlock = 26003, kBlocked = 26004;

/// Another player: who they are, whom they field, and what can be done with them.
class qyTipPlayerWnd : public qyBaseWnd {
public:
    qyTipPlayerWnd() : qyBaseWnd("common/tip_player") {}

    /// `kind` tells where the player was met. The other two are for buttons that need more than the player.
    void refresh(const PlayerLineUp& lineUp, EFormationTip kind, const Value& parameter,
                 bool /*showFriend*/) {
        // A line-up that isn't told leaves nothing to show, so the window closes before any member
        // changes.
        if (!lineUp.isTold()) return hide();
        lineUp_ = lineUp;
        words_ = parameter.isText() ? parameter.text() : "";
        isFriend_ = kind == EFormationTip::Friend;
        const bool isSecret = kind == EFormationTip::Arena && !canShowArenaInfo();
        showPlayer(part("player"), who().told);
        // Comes after showPlayer, so that the secret level replaces whatever that wrote into the
        // label.
        if (isSecret) setText("lbLevel", secretLevelText());
        showLineUp(*this, lineUp.HeroList, isSecret);
        // From the arena only the fight button remains. A friend and a stranger get five buttons
        // each, which differ in adding or deleting. A kind that no row names gets none.
        for (const Action& action : actions())
            setShown(action.button, std::ranges::count(action.kinds, kind) > 0);
    }

    void onArenaFight() {
        // A refused challenge leaves both this window and the arena open.
        if (!canChanllenge()) return;
        hide();
        // At once: the way back from the fight shows it anew, and so asks for other opponents.
        showArenaWnd.wnd()->hide(false);
        showEmbattleArena(lineUp_);
    }

    void onDuel() {
        hide();
        // Whether the chat is open, and the way back, must be read before the windows are hidden
        // below; afterwards isShown() could no longer tell where the players met.
        const bool isChatting = showChat.isShown();
        const std::function<void()> wayBack = wayToMeeting();
        // The way back from the duel opens them anew.
        showChat.hide();
        showFriendWnd.hide();
        showRankListWnd.hide();
        // A friend met while the chat is open is handled as a chat duel, so that the chat comes
        // first here as it does in wayToMeeting.
        isFriend_ && !isChatting ? showEmbattleFriend(lineUp_, wayBack) : showEmbattleChat(lineUp_, wayBack);
    }

    /// Nothing in the city and among friends.
    static std::function<void()> wayToMeeting() {
        // The first window found open wins: with chat and ranking both open, the way back leads to
        // the chat.
        if (showChat.isShown()) return [] { showChat(); };
        // The ranking is read now and kept in the callback, as its window will be hidden by the
        // time it runs.
        if (showRankListWnd.isShown()) return [ranking = rankingOnShow()] { showRankListWnd(ranking); };
        if (showLegionSceneWnd.isShown()) return [] { showLegionSceneWnd(); };
        return {};
    }

    void onAddFriend() {
        ask::WS_Friends_Apply_Req(who().PlayerId);
        hide();
    }

    void onDeleteFriend() {
        const std::string question = formatText(kAsksToDelete, who().RoleName);
        // The id is copied into the callback, because the answer comes after this window is hidden
        // and who() may by then be another player.
        g_MessageBox.showYesNo(question, [id = who().PlayerId] { ask::WS_Friends_Delete_Req(id); });
        hide();
    }

    void onPrivateChat() {
        auto partner = readAs<ChatPartner>(who().told);
        // The id is set from the record itself, whatever readAs found in the told data.
        partner.playerId = who().PlayerId;
        hide();
        // The partner is chosen only if the chat did open.
        if (showChat()) chooseChatPartner(partner);
    }

    void onBlock() {
        const std::string question = formatText(kAsksToBlock, who().RoleName);
        // Put together before the question is asked, so that a "yes" blocks the player it named.
        // The server stored is the one selected at login.
        const ShieldedPlayer blocked{who().PlayerId, g_Login->selectServerId, who().HeadId, who().RoleName,
                                     who().Level};
        g_MessageBox.showYesNo(question, [blocked] {
            g_Self->kChatHandler->saveShielding(blocked);
            g_Bubble.bubbleInfo(kBlocked);
        });
        hide();
    }

    void onReport() {
        ask::WS_Chat_TipOff_Req(who().told, words_);
        hide();
    }

private:
    /// A button of the layout, for players who were met in one of these ways.
    struct Action {
        std::vector<EFormationTip> kinds;
        std::string_view button;
        void (qyTipPlayerWnd::*run)();
    };
    static const std::vector<Action>& actions();

    void build() override {
        for (const Action& action : actions())
            onTap(action.button, [this, run = action.run] { (this->*run)(); });
        // The request is built anew from who() at each check, so it is about the player shown at
        // that time and not the one at build().
        greyWhile(part<Button>("btnAddFriend"),
                  inTheWayOf([this] { return request::WS_Friends_Apply(who().PlayerId); }));
    }

    const PlayerInfo& who() const { return lineUp_.PlayerTipsInfo; }

    PlayerLineUp lineUp_;
    /// What the player said where they were met.
    std::string words_;
    bool isFriend_ = false;
};

const std::vector<qyTipPlayerWnd::Action>& qyTipPlayerWnd::actions() {
    using enum EFormationTip;
    static const std::vector<Action> kActions = {
        {{Arena}, "btnArenaFight", &qyTipPlayerWnd::onArenaFight},
        {{Friend, Stranger}, "btnDuel", &qyTipPlayerWnd::onDuel},
        {{Stranger}, "btnAddFriend", &qyTipPlayerWnd::onAddFriend},
        {{Friend}, "btnDeleteFriend", &qyTipPlayerWnd::onDeleteFriend},
        {{Friend, Stranger}, "btnPrivateChat", &qyTipPlayerWnd::onPrivateChat},
        {{Friend, Stranger}, "btnBlock", &qyTipPlayerWnd::onBlock},
        {{Friend, Stranger}, "btnReport", &qyTipPlayerWnd::onReport},
    };
    return kActions;
}

const RegisterWnd<qyTipPlayerWnd> registered(showTipPlayerWnd);

}  // namespace
