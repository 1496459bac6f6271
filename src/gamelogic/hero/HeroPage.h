#pragma once

#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/hero/OwnedHero.h"

/// A tab of the hero's detail window, made from the template "page" of a layout of its own. The window
/// refreshes it whenever the hero or the bag change, so it listens to nothing itself.
class HeroPage : public Page {
public:
    HeroPage(qyBaseWnd& window, std::string_view layout, const int& templateId)
        : Page(window, *engine::Layout::load(layout), "page"), templateId_(templateId) {}

    void refresh() final { withHero(&HeroPage::show); }

protected:
    virtual void show(const OwnedHero& hero) = 0;

    int templateId() const { return templateId_; }
    /// Calls a method with the hero as it is now, and not at all once it is gone.
    template <class P, class... Params>
    void withHero(void (P::*method)(const OwnedHero&, Params...), std::type_identity_t<Params>... args) {
        if (const auto hero = findOwnedHero(templateId_)) (static_cast<P*>(this)->*method)(*hero, args...);
    }

private:
    const int& templateId_;  ///< the window's
};

/// Each makes a tab, in the file of the tab's name.
using MakeHeroPage = std::unique_ptr<Page>(qyBaseWnd& window, const int& templateId);
MakeHeroPage createHeroDetailDetailPanel, createHeroDetailSkillPanel, createHeroDetailXiliangPanel,
    createHeroDetailWnd_StarupPanel, createHeroDetailJuexingPanel, createHeroFateDetailPanel,
    createHeroPartnerDetailPanel;
