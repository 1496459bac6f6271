#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "platform/Registered.h"
#include "protocol/records/GmActivity.h"
#include "tables/common/ClaimState.h"

/// What the operators' activity window shows of one activity. Each kind of page has a file of its own, in
/// which it makes itself known, with what the activity is called and what it is about in languages that the
/// server doesn't write:
///
///     enum Text { Title = 14007, Words = 14038 };
///     const GmPages registered = {gmPage<GmDailyActivePage>(Title, Words)};
///
/// Copy that file. A layout for a page includes the template "head" of activity/gm_pages. Pages derive from
/// `GmPageOf` the record of their activity, or from this where they show nothing of it.
class GmPage : public Page {
public:
    GmPage(qyBaseWnd& window, const GmTab& tab, std::string_view layoutTemplate,
           const std::string& layout = "activity/gm_pages");

    /// Looks the activity up again. One that the server no longer has leaves the page as it was.
    void refresh() final;
    void onSecond() override {
        if (tellsPeriod_) showPeriod();
    }

protected:
    /// Shows the activity, which is there.
    virtual void show() = 0;
    /// Takes over what the server tells of it now.
    virtual void read(const Value&) {}

    const GmTab& tab() const { return tab_; }
    const Value& activity() const { return tab_.activity; }
    const Value& actId() const { return activity()["ActId"]; }
    const GmBaseInfo& info() const { return info_; }
    /// When it runs and how long it still does, and what it is about: "lbTime", "lbLeft" and "lbDesc".
    void showHead();
    void showHead(int words);
    void showPeriod();
    /// Why nothing can be done there: the player comes too late or too early. For `onTapUnless`.
    std::string notNow() const;
    /// A button for which nothing else can stand in the way.
    void onTapWhileOn(std::string_view button, std::function<void()> act);

private:
    GmTab tab_;
    GmBaseInfo info_;
    bool tellsPeriod_ = false;
};

/// A page that shows an activity as the record of its kind.
template <class Activity>
class GmPageOf : public GmPage {
public:
    using Record = Activity;

protected:
    using GmPage::GmPage;
    const Activity& activity() const { return activity_; }

private:
    void read(const Value& told) final { activity_ = readAs<Activity>(told); }

    Activity activity_;
};

/// A kind of activity and its page.
struct GmPageKind {
    std::string_view kind;
    int title;
    int words;
    std::unique_ptr<Page> (*make)(qyBaseWnd& window, const GmTab& tab);
};
using GmPages = platform::Registered<GmPageKind>;
/// Null for one that has no page.
const GmPageKind* findGmPage(std::string_view kind);

template <class P>
GmPageKind gmPage(std::string_view kind, int title, int words = 0) {
    return {kind, title, words, [](qyBaseWnd& window, const GmTab& tab) -> std::unique_ptr<Page> {
                return std::make_unique<P>(window, tab);
            }};
}
/// Of a record that is of one kind only, and knows it.
template <class P>
GmPageKind gmPage(int title, int words = 0) {
    return gmPage<P>(P::Record::kToldAs, title, words);
}
