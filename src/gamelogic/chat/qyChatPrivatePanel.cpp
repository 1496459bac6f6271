/*
 * Draws the private page from the chat handler, which holds the partners, the current partner and
 * the lines; the panel keeps no copy of them. Taps change the handler first and then call
 * refresh(), which redraws the partners and the talk from it. A partner id of 0 stands for nobody,
 * and sending and deleting are refused with a reason while it holds.
 */
#include "gamelogic/chat/qyChatPrivatePanel.h"

#include "gamebase/widget/Obstacle.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/chat/chatLines.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/chat/speak.h"
#include "gamelogic/common/PlayerCard.h"

namespace {

constexpr int kLongestLine = 32;
constexpr int kNobodyThere = 26005;

qyChatHandler& chat() { return *g_Self->kChatHandler; }

ToldId currentPartner() {
    return chat().curPrivateChatPlayerInfo ? chat().curPrivateChatPlayerInfo->playerId : 0;
}

std::string whyNotTo() { return tellIf(currentPartner() == 0, kNobodyThere); }

}  // namespace

void qyChatPrivatePanel::build() {
    auto& input = part<EditBox>("inputBox");
    showFaces(input);
    input.setMaximumLength(kLongestLine);
    setShown("lbChatTip", g_Login->pay_channel == EPayChannelType::one_store);
    // The handlers hold the input by reference, so it has to live as long as the button can be
    // tapped. What whyNotSay() finds is told before a missing partner.
    onTapUnless(
        part<Button>("btnSend"),
        [&input] {
            const std::string reason = whyNotSay(input);
            return reason.empty() ? whyNotTo() : reason;
        },
        [&input] { sayTyped(EChatType::EPrivate, input, currentPartner()); });
    onTapUnless(part<Button>("btnDel"), whyNotTo, [this] { onDel(); });
    onTap("btnFace", [this] { onFace(); });
}

void qyChatPrivatePanel::refresh() {
    const auto& partners = chat().chatobjList;
    // Comes before the drawing, since showPartner() marks the row whose id equals the current one.
    // A choice already made stays, and without partners the id remains 0.
    if (!chat().curPrivateChatPlayerInfo && !partners.empty())
        chat().curPrivateChatPlayerInfo = partners.front();
    invite(part<EditBox>("inputBox"));
    refreshObjPnl();
    showLines(list("talk"), chat().getPrivateChatData(currentPartner()));
}

void qyChatPrivatePanel::refreshObjPnl() {
    list("partners").fill(chat().chatobjList, [this](Row& row, const ChatPartner& partner) {
        showPartner(row, partner);
    });
}

void qyChatPrivatePanel::showPartner(Row& row, const ChatPartner& partner) {
    showPlayer(row.root(), toValue(partner));
    row.setShown("bg", partner.playerId == currentPartner());
    row.redDot("head", [id = partner.playerId] { return chat().isInPrivateRecord(id); });
    // The partner is captured by copy: refresh() fills the list anew, and the reference into
    // chatobjList need not last until the tap.
    row.onTap([this, partner] {
        chat().curPrivateChatPlayerInfo = partner;
        chat().delPrivateRecord(partner.playerId);
        refresh();
    });
}

void qyChatPrivatePanel::onSecond() {
    invite(part<EditBox>("inputBox"));
    // The talk on view counts as read, so the record that lights the red dot on its head is taken
    // away at each tick.
    chat().delPrivateRecord(currentPartner());
}

void qyChatPrivatePanel::hear(const ChatMessage& message) {
    const bool isOwn = message.SenderId == g_Self->getPlayerId();
    // With partner 7 current, a line from 7 or from the player redraws the whole page, while one
    // from 9 redraws only the partners. With nobody current, refresh() also picks the front
    // partner.
    isOwn || currentPartner() == 0 || currentPartner() == message.SenderId ? refresh() : refreshObjPnl();
}

void qyChatPrivatePanel::setInputBoxStr(std::string_view text) {
    appendTo(part<EditBox>("inputBox"), text, kLongestLine);
}

/// What was said stays on the device, and comes back with the partner.
void qyChatPrivatePanel::onDel() {
    chat().delChatObjList(currentPartner());
    refresh();
}

void qyChatPrivatePanel::onFace() {
    chat().isPrivateChatFace = true;
    showChatFaceWnd();
}
