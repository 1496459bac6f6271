#pragma once
#include "protocol/Messages.h"
#include "tables/common/Award.h"

/// What goes and what comes. Points are awards of no type.
struct Deal {
    std::vector<Award> price, brings;
};

/// Whether it costs more or brings less. What is no longer offered is for the server to refuse.
bool isWorse(const Deal& now, const Deal& agreed);

/// How much of what a price takes, for who agrees to it for good (gamecore/player/role/qySetHandler.h).
Value amountsIn(const std::vector<Award>& price);

/// What a request would take and bring now, by its row of terms (gamelogic/net/AskFirst.h).
Deal dealOf(const UnsentRequest& request);

/// The player is asked first where the terms say so.
void send(const UnsentRequest& request);
/// The player has agreed to that. Should it cost more or bring less by now, they are asked anew, with the new
/// terms.
void send(const UnsentRequest& request, const Deal& agreed);

/// What a yes is to send, or the button of a window that is there for one purchase: made as the question
/// comes up or the price is shown, it keeps the deal of that moment.
///
///     g_MessageBox.showYesNo(text, onTheseTerms(request::WS_Hero_FastUpgradeEquip(id)));
std::function<void()> onTheseTerms(UnsentRequest request);
/// The same for a window that was given what it shows, and may have been given it long ago.
std::function<void()> onTheseTerms(UnsentRequest request, Deal shown);
