#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/gift/GiftTabs.h"
#include "platform/Registered.h"

/// What a tab of the gift window shows, refreshed whenever the player has bought or claimed something. Each
/// kind has a file of its own, in which it makes itself known, and a template "page" in a layout of its own:
///
///     const GiftPages registered = {{EGiftType::FirstBuy, giftPage<FirstBuyPage>}};
class GiftPage : public Page {
protected:
    GiftPage(qyBaseWnd& window, const std::string& layout)
        : Page(window, *engine::Layout::load("gift/" + layout), "page") {}
};

using GiftPages = platform::Registered<std::pair<EGiftType, std::unique_ptr<Page> (*)(qyBaseWnd& window)>>;

template <class P>
std::unique_ptr<Page> giftPage(qyBaseWnd& window) {
    return std::make_unique<P>(window);
}
