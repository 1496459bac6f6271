#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/gift/GiftTabs.h"
#include "platform/Registered.h"
#include "tables/common/Award.h"

/// What a tab of the gift window shows, refreshed whenever the player has bought or claimed something. Each
/// kind has a file of its own, in which it makes itself known, and a template "page" in a layout of its own:
///
///     const GiftPages registered = {{EGiftType::FirstBuy, giftPage<FirstBuyPage>}};
class GiftPage : public Page {
protected:
    GiftPage(qyBaseWnd& window, const std::string& layout)
        : Page(window, *engine::Layout::load("gift/" + layout), "page") {}
};

using GiftPages =
    platform::Registered<std::pair<EGiftType, std::unique_ptr<Page> (*)(qyBaseWnd& window)>>;

template <class P>
std::unique_ptr<Page> giftPage(qyBaseWnd& window) {
    return std::make_unique<P>(window);
}

/// The hero whom a claim is to present first, 0 for none.
inline int firstHeroIn(const std::vector<Award>& awards) {
    const auto hero = std::ranges::find(awards, ECommonAwardType::Hero, &Award::awardType);
    return hero == awards.end() ? 0 : hero->awardId;
}
