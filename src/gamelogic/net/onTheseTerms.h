#pragma once
#include "tables/common/Award.h"

/// What goes and what comes. Points are awards of no type.
struct Deal {
    std::vector<Award> price, brings;
};

/// What a yes is to send, or the button of a window that is there for one purchase: made as the question
/// comes up or the price is shown, it holds the request to the terms of that moment
/// (gamelogic/net/AskFirst.h).
///
///     g_MessageBox.showYesNo(text, onTheseTerms([id] { ask::WS_Hero_FastUpgradeEquip_Req(id); }));
///
/// Should it cost more or bring less by the tap, the player is asked anew, with the new terms. `send` is
/// called at once, to see what it would send, so it must do nothing else.
std::function<void()> onTheseTerms(std::function<void()> send);
/// The same for a window that was given what it shows, and may have been given it long ago.
std::function<void()> onTheseTerms(Deal shown, std::function<void()> send);
