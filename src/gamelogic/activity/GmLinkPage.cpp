/*
 * Two pages that announce something and lead to it, both built on the "link" template. GmLinkPage
 * finds its picture and its link in kPlaces by the activity's kind, while GmDoubleDropPage finds
 * its texts and link by the Type in its record. The button of either one goes to the place and
 * then hides the activity window.
 */
#include "gamebase/widget/serverWords.h"
#include "gamecore/player/gift/GiftTabs.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "protocol/records/DoubleDrop.h"

// Pages of activities that take place elsewhere: they announce them and lead there.
namespace {

// An empty link stands for the gift window at its tab for direct purchases, which go() opens
// itself instead of running a link.
struct Place {
    std::string_view kind;
    std::string_view picture;
    std::string_view link;
};

// Each kind that is registered for GmLinkPage needs an entry here, because the constructor uses
// what it finds without checking that it found something.
constexpr Place kPlaces[] = {
    {"DiscountShop", "image/background/shop.jpg", "shop"},
    {"RobTreasure", "image/background/xunbao.jpg", "robber"},
    {"LimitTimeHero", "image/background/hero.jpg", "timehero"},
    {"DirectGift", "image/background/vip.jpg", ""},
};

/// Only heroes have more than words.
class GmLinkPage : public GmPageOf<TimeHero> {
public:
    GmLinkPage(qyBaseWnd& window, const GmTab& tab)
        : GmPageOf(window, tab, "link"), place_(*std::ranges::find(kPlaces, tab.kind, &Place::kind)) {}

    void build() override {
        setPicture("spPicture", place_.picture);
        // The date is filled only by the page of doubled gains, which shares this template.
        setShown("lbDate", false);
        onTapWhileOn("btnGo", [this] { go(); });
    }

private:
    void show() override {
        showHead();
        setText("lbName", headingOf(info().Title, findGmPage(place_.kind)->title));
        // Kinds that bring no hero leave TemplateId at 0, which hides the pedestal.
        const int hero = activity().TemplateId;
        setShown("hero", hero > 0);
        if (hero > 0) part<Pedestal>("hero").show(hero);
    }

    void go() {
        if (place_.link.empty())
            showGiftWnd(giftTab(EGiftType::DirectBuy));
        else
            qyLinkHelper::execLink(place_.link);
        showGmActivityWnd.hide();
    }

    // Refers into kPlaces, which lasts as long as the program.
    const Place& place_;
};

/// The types of doubled gains follow it, their names and their words in one.
constexpr int kTypes = 14000;

/// Twice the gains for a while, by `EActDoubleDropType`.
class GmDoubleDropPage : public GmPageOf<DoubleDrop> {
public:
    GmDoubleDropPage(qyBaseWnd& window, const GmTab& tab) : GmPageOf(window, tab, "link") {}

    void build() override {
        setPicture("spPicture", "image/background/bg_arena.jpg");
        onTap("btnGo", [this] { go(); });
    }

private:
    // In the order of the types, which count from 1: type 3 leads to kLinks[2], "nightmareLevel".
    // isKnown() has to hold before this is indexed.
    static constexpr std::string_view kLinks[] = {"normalLevel", "eliteLevel", "nightmareLevel",
                                                  "trial",       "pata",       "bgz"};

    int type() const { return static_cast<int>(activity().Type); }
    bool isKnown() const { return type() >= 1 && type() <= std::ssize(kLinks); }

    void show() override {
        constexpr int kDoubled = 11334;
        // The type is added to the base of each block of texts: type 2 takes its words from 14002
        // and its name from 11336. An unknown type gets an empty name, and its button just hides
        // the window.
        showHead(kTypes + type());
        setText("lbName", isKnown() ? getStringTable(kDoubled + type()) : "");
        constexpr int kRuns = 10428;
        const std::string days = gmDaysText(info());
        setShown("lbDate", !days.empty());
        setText("lbDate", getStringTable(kRuns) + days);
    }

    void go() {
        if (isKnown()) qyLinkHelper::execLink(kLinks[type() - 1]);
        showGmActivityWnd.hide();
    }
};

const GmPages registered = {
    gmPage<GmLinkPage>("DiscountShop", 14021, 14050),  gmPage<GmLinkPage>("RobTreasure", 14022, 14051),
    gmPage<GmLinkPage>("LimitTimeHero", 14009, 14040), gmPage<GmLinkPage>("DirectGift", 14037, 14037),
    gmPage<GmDoubleDropPage>(kTypes, kTypes),
};

}  // namespace
