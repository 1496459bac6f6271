/*
 * Joins the pages of the channels, an input and the band for horns in one window that slides in
 * from the left. Lines arrive as events, with the message read from the chat handler, and redraw
 * the page only if their channel is the one on view. build() sets up pages, handlers and the horn
 * item; onShown() then draws the page afresh, which makes up for events passed over while hidden.
 * The frame tick fits the lists to the horn band, and the second tick renews the input's hint.
 */
#include "gamebase/widget/Obstacle.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/chat/Events.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/chat/chatLines.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/chat/qyChatHornItem.h"
#include "gamelogic/chat/qyChatPrivatePanel.h"
#include "gamelogic/chat/speak.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"
#include "tables/chat/ChatLimits.h"

namespace {

constexpr double kSlideInSeconds = 0.2;
/// What the line in which horns are called out takes from the lists.
constexpr float kHornLine = 58;

qyChatHandler& chat() { return *g_Self->kChatHandler; }

/// Its lower edge stays.
void makeHigher(Node& node, float points) {
    const Size size = node.contentSize();
    node.setContentSize({size.width, size.height + points});
    // With an anchor of 0.5 and 20 more points the node moves up by 10, which makes up for the 10
    // it grew downwards. Negative points shrink it in the same way.
    node.setPosition(node.position() + Vec2{0, node.anchor().y * points});
}

/// The page of a channel.
class qyChatPanel : public Page {
public:
    // World and legion each get a panel of their own over the same "talk" part and differ only in
    // the channel whose lines they read. The system channel has its own part.
    qyChatPanel(qyBaseWnd& window, EChatType channel)
        : Page(window, channel == EChatType::ESystem ? "system" : "talk"), channel_(channel) {}
    void refresh() override { showLines(list(), chat().getChatDatasByType(channel_)); }

private:
    EChatType channel_;
};

/// What players say to all, to their legion and to each other, and what the game says to them.
class qyChatWnd : public qyTabWnd {
public:
    qyChatWnd() : qyTabWnd("chat/chat") {}

    void showChatPrivate(const ChatPartner& partner) {
        if (partner.playerId == 0) return;
        chat().addChatObjList(partner);
        // Set before the tab is chosen: without a current partner, the private page's refresh()
        // would take the front of the list instead.
        chat().curPrivateChatPlayerInfo = partner;
        selectTab(EChatType::EPrivate);
    }

    void catchUp() {
        if (isShow()) refreshPage();
    }

    // With no horn left, the tap leads to buying one instead of to the window for typing.
    void onHorn() { g_GameData.Wealth[ECommonAwardType::Horn] > 0 ? showChatHornWnd() : showHornBuyWnd(); }

    void setInputBoxStr(const std::string& text) { appendTo(part<EditBox>("inputBox"), text, MAX_CHAT_LEN); }
    void setPriaveInputBoxStr(const std::string& text) {
        if (qyChatPrivatePanel* panel = talks()) panel->setInputBoxStr(text);
    }

private:
    void build() override {
        using enum EChatType;
        setShown("lbChatTip", g_Login->pay_channel == EPayChannelType::one_store);
        auto& input = part<EditBox>("inputBox");
        showFaces(input);
        input.setMaximumLength(MAX_CHAT_LEN);
        onTapUnless(
            part<Button>("btnSend"), [&input] { return whyNotSay(input); },
            [this, &input] { sayTyped(channel(), input); });
        onTap("btnFace", [] { showChatFaceWnd(); });
        onTap("btnHorn", [this] { onHorn(); });
        redDot("tab2", [] { return chat().notifyChat_legion; });
        redDot("tab3", [] { return !chat().notifyChat_private.empty(); });
        for (const EChatType each : {EWorld, ELegion, ESystem}) addPage<qyChatPanel>(each, each);
        addPage<qyChatPrivatePanel>(EPrivate);
        horns_ = std::make_unique<qyChatHornItem>(part("horn"));
        on(qyGameEvent::Event_Chat_Ntf, [this] { onChatNtf(); });
        on(qyGameEvent::Event_Chat_NewPrivateMsg, [this] { onChatNtf(); });
        // Horns that come while the window is hidden stay in the handler's queue until onShown()
        // clears it, so they are not played late.
        onWhileShown(qyGameEvent::Event_Chat_Horn, [this] { horns_->refresh(); });
        // The resting place is read once, before any slide. Read in onShown(), it could be a point
        // halfway through an earlier slide, and the layer would come to rest there.
        place_ = part("layer").position();
        initTab(ESystem);
    }

    void onShown() override {
        chat().hornChats.clear();  // long since called out over the screen
        invite(part<EditBox>("inputBox"));
        Node& layer = part("layer");
        layer.stopActions();
        layer.setPosition(-layer.contentSize().width, place_.y);
        layer.run(engine::moveTo(kSlideInSeconds, place_));
        g_Self->kRedPointHandler->close(ERedPointType::Chat);
        refreshPage();
    }

    void onSecond() override {
        invite(part<EditBox>("inputBox"));  // VIP levels rise meanwhile
        // Cleared at each tick and not just on choosing the tab, so that lines which arrive while
        // the legion's talk is on view light no lasting dot.
        if (channel() == EChatType::ELegion) chat().notifyChat_legion = false;
        qyTabWnd::onSecond();
    }

    void onFrame(double seconds) override {
        showHornLine();
        qyTabWnd::onFrame(seconds);
    }

    /// Not where horns stand among the other lines.
    void showHornLine() {
        const bool isShown = horns_->isCalling() && channel() != EChatType::EWorld;
        setShown("hornLine", isShown);
        bool hasChanged = false;
        // A name that the page on view lacks is skipped, so one loop serves pages with different
        // lists.
        for (const char* name : {"list", "partners", "talk"}) {
            auto* list = shownPage()->root().find<RowList>(name);
            if (!list) continue;
            Node& frame = *list->parent();
            const float top = frame.parent()->contentSize().height - (isShown ? kHornLine : 0);
            // The gap between where the frame ends and where it should end. In a parent 800 high
            // with the band shown, the goal is 742, so a frame that reaches 800 gets -58 and
            // shrinks. The next frame finds 0 and does nothing, until the band goes and the gap
            // becomes 58.
            const float room = top - frame.boundingBox().top();
            // Gaps below one point are left alone, so that rounding does not cause a new layout
            // and a refresh in every frame.
            if (std::abs(room) < 1) continue;
            makeHigher(frame, room);
            makeHigher(*list, room);
            hasChanged = true;
        }
        // Rows are laid out again once, after all lists have their new height.
        if (hasChanged) refreshPage();
    }

    void doSelectTab() override {
        setShown("nodebottom", channel() == EChatType::EWorld || channel() == EChatType::ELegion);
    }

    EChatType channel() const { return currTab<EChatType>(); }

    /// Null before the first private talk.
    qyChatPrivatePanel* talks() const { return page<qyChatPrivatePanel>(EChatType::EPrivate); }

    /// A hidden window catches up when it is shown.
    void onChatNtf() {
        const ChatMessage& message = chat().chatNtf;
        if (!isShow() || message.ChatType != channel()) return;
        // talks() needs no null test here, as the line is private and its channel is the selected
        // one.
        message.ChatType == EChatType::EPrivate ? talks()->hear(message) : refreshPage();
    }

    std::unique_ptr<qyChatHornItem> horns_;
    Vec2 place_;
};

const RegisterWnd<qyChatWnd> registered(showChat, catchUpChat, chooseChatHorn, chooseChatPartner,
                                        typeIntoChat, typeIntoPrivateChat);

}  // namespace
