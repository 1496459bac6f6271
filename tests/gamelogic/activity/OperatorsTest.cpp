/*
 * Walks through the activity pages and the windows of the home screen once for each entry of
 * kWays. SetUp notes the shipped titles and texts, lets the Way rewrite the server's ActivityGm
 * record and has the client ask for it, so the changed data takes the usual road to the screen.
 * The two parameterised tests then read each place and, unless only words were changed, tap its
 * lit buttons inside inACopy. The OtherServer tests at the end store data of their own instead: no
 * activities, other prices, another round of sign-in days.
 */
#include <fmt/chrono.h>

#include <regex>

#include "engine/Stage.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/gift/GiftTabs.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/battlepass/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/vip/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "localserver/Gains.h"
#include "platform/Log.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmActivity.h"
#include "tables/vip/qyVipShopTable.h"
#include "tables/welfare/WelfareEnums.h"
#include "tests/gamelogic/Critic.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/Sight.h"
#include "tests/gamelogic/WayHome.h"
#include "tests/gamelogic/inACopy.h"

// The operators set what they like. Here they serve the shipped activities, changed in one way at a time, and
// a player goes through all pages and windows. Whatever it was: what was set can be read, and what is lit
// succeeds.
namespace {

constexpr std::int64_t kDay = 86400;
// lengthenAwards fills lists up to this number and countAwards expects exactly as many on screen,
// so both have to use the same constant.
constexpr int kManyAwards = 10;

Value& infoOf(std::string_view kind, Value& activity) {
    return kind == "Notice" ? activity : activity.member("GmBaseInfo");
}

using Change = std::function<void(std::string_view kind, Value& activity)>;
// A kind holds either a single record or a list of them. Both shapes are resolved here, so a
// Change sees one activity at a time and edits it in place.
void changeEach(Value& all, const Change& change) {
    for (auto& [kind, entries] : all.changeMembers()) {
        if (entries.isRecord()) {
            change(kind, entries);
        } else {
            for (Value& activity : entries.changeItems()) change(kind, activity);
        }
    }
}

/// From now on, in days; 0 to 0 is always.
void setTimes(Value& info, std::pair<int, int> shown, std::pair<int, int> runs) {
    const auto at = [](int day) { return static_cast<std::int64_t>(serverNow()) + day * kDay; };
    const auto dateOf = [&](int day) {
        // The dates are written for UTC+8: eight hours are added and the sum is formatted as GMT,
        // which keeps the result independent of the time zone of the machine. A stamp of 0 would
        // read 1970-01-01 08:00:00.
        const auto stamp = static_cast<std::time_t>(at(day) + 8 * 3600);
        return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::gmtime(stamp));
    };
    info.set("ShowStartTm", at(shown.first)).set("ShowEndTm", at(shown.second));
    info.set("ActStartTm", at(runs.first)).set("ActEndTm", at(runs.second));
    info.set("ActStart", dateOf(runs.first)).set("ActEnd", dateOf(runs.second));
    info.set("ShowEnd", dateOf(shown.second));
}

/// Every list of awards in it.
void lengthenAwards(Value& value) {
    if (value.isList())
        for (Value& item : value.changeItems()) lengthenAwards(item);
    if (!value.isRecord()) return;
    for (auto& [name, member] : value.changeMembers()) {
        const bool isAwards = name == "AwardList" || name == "ExchangeList";
        // Only a list whose first item has a Type is filled up. Anything else under these names is
        // searched further, such as a list that holds lists.
        if (isAwards && member.isList() && member[0].has("Type")) {
            // Items are repeated in turn from the front: A B C becomes A B C A B C A B C A. A list
            // that already has ten or more stays as it is.
            for (int more = 0; member.size() < kManyAwards; ++more) member.push(member[more]);
        } else {
            lengthenAwards(member);
        }
    }
}

/// One more of each box, which takes more than the last.
void addBoxes(Value& activity) {
    for (Value* boxes : {&activity.member("BoxsState"), &activity.member("ThemeInfo").member("BoxList")}) {
        // Each new box is copied from the one added just before, so the needs double step by step:
        // after a box that needs 10 come 20, 40 and 80. The State comes from the first box
        // instead. An empty list is skipped, since it has no last box to copy.
        for (int more = 0; boxes->size() > 0 && more < 3; ++more) {
            Value box = boxes->items().back();
            box.set("Index", box["Index"].integer() + 1).set("State", boxes->items().front()["State"]);
            for (const char* need : {"NeedTm", "Count"})
                if (box.has(need)) box.set(need, 2 * box[need].integer());
            boxes->push(box);
        }
    }
}

// One way to set the activities, and the parameter of the suite. The name becomes part of the
// test's name, so it must be unique and consist of letters, digits and underscores. With isOfWords
// no lit button is tapped; with isOfFunds only the first two pages are visited and the home screen
// test returns at once.
struct Way {
    std::string_view name;
    void (*change)(Value& all);
    /// What it bears on: the words alone, or only the first pages.
    bool isOfWords = false, isOfFunds = false;
    // Turns on the counting of icons, which makes sense only after lengthenAwards has run.
    bool hasManyAwards = false;
};
// GoogleTest finds this by its name and prints the Way's name in its messages rather than raw
// bytes.
void PrintTo(const Way& way, std::ostream* out) { *out << way.name; }

const Way kWays[] = {
    {"AsShipped", [](Value&) {}},
    {"TextsAsRecords",
     [](Value& all) {
         changeEach(all, [](std::string_view kind, Value& activity) {
             for (const char* text : {"Title", "Content"}) {
                 Value& written = infoOf(kind, activity).member(text);
                 // The record is built from the old text before the assignment replaces it, so "x"
                 // becomes {Type: "string", Data: "x"}.
                 written = Value::record({{"Type", "string"}, {"Data", written}});
             }
         });
     },
     true},
    {"InColours",
     [](Value& all) {
         changeEach(all, [](std::string_view kind, Value& activity) {
             for (const char* text : {"Title", "Content"}) {
                 Value& written = infoOf(kind, activity).member(text);
                 // A text that already has a colour mark is left alone, or the marks would be
                 // nested.
                 if (written.text().find("[color") == std::string::npos)
                     written = "[color=0xB02420]" + written.text() + "[/color]\n";
             }
         });
     },
     true},
    {"WithoutEnd",
     [](Value& all) {
         changeEach(all, [](std::string_view kind, Value& activity) {
             Value& info = infoOf(kind, activity);
             // An ActEndTm of 0 is what saidOf takes for always, so the pages have to say 永久有效.
             // The written dates go as well, as they would contradict the zeros.
             for (const char* time : {"ShowStartTm", "ShowEndTm", "ActStartTm", "ActEndTm"})
                 info.set(time, 0);
             for (const char* date : {"ActStart", "ActEnd", "ShowEnd"}) info.remove(date);
         });
     }},
    {"WithoutDates",
     [](Value& all) {
         changeEach(all, [](std::string_view kind, Value& activity) {
             // The stamps stay, so the pages have to tell the time from these alone.
             for (const char* date : {"ActStart", "ActEnd", "ShowEnd"}) infoOf(kind, activity).remove(date);
         });
     },
     true},
    {"Announced",
     [](Value& all) {
         changeEach(all, [](std::string_view kind, Value& activity) {
             // Shown since yesterday, but starting only in two days: saidOf expects 距离开启.
             setTimes(infoOf(kind, activity), {-1, 5}, {2, 5});
         });
     }},
    {"OverButShown",
     [](Value& all) {
         changeEach(all, [](std::string_view kind, Value& activity) {
             // It ended yesterday and is shown for one more day, so saidOf expects 已结束.
             setTimes(infoOf(kind, activity), {-5, 1}, {-5, -1});
             for (const char* steps : {"DayList", "RechargeList", "ConsumList", "DrawList", "CollectList"})
                 if (activity.has(steps)) activity.member(steps).changeItems()[0].set("State", 1);
         });
     }},
    {"SecondSeason",
     [](Value& all) {
         for (auto& [kind, entries] : all.changeMembers()) {
             if (!entries.isList() || entries.empty()) continue;
             Value over = entries[0];
             over.set("ActId", 9000 + over["ActId"].integer());
             setTimes(infoOf(kind, over), {-9, -2}, {-9, -2});
             // The ended copy goes in front of the one that runs, so code that simply takes the
             // first entry would pick the wrong season. The running one stays last, which is where
             // the home screen test looks for its expected time.
             entries.changeItems().insert(entries.changeItems().begin(), over);
         }
     }},
    {"ManyAwardsAndBoxes",
     [](Value& all) {
         changeEach(all, [](std::string_view, Value& activity) {
             lengthenAwards(activity);
             if (activity.has("BoxsState") || activity.has("ThemeInfo")) addBoxes(activity);
         });
     },
     false, false, true},
    {"NumberedFromZero",
     [](Value& all) {
         for (auto& [kind, entries] : all.changeMembers()) {
             // The own server finds its code by the id.
             if (!entries.isList() || entries.empty() || kind == "CipherBox") continue;
             // The first activity is doubled before the numbering. A kind with one entry ends up
             // with the ids 0 and 1, so 0 has to work as an id like any other, and two entries
             // differ in nothing but their id.
             entries.push(entries[0]);
             int id = 0;
             for (Value& activity : entries.changeItems()) activity.set("ActId", id++);
         }
     }},
    {"TheFundEnds",
     [](Value& all) {
         // Both began yesterday and end in five days, so their pages have to say 剩余.
         for (const char* fund : {"Fund", "FundWelfare"})
             setTimes(all.member(fund).member("GmBaseInfo"), {-1, 5}, {-1, 5});
     },
     false, true},
};

/// The first line without its marks.
std::string wordsOf(const Value& written) {
    // "[color=0xB02420]Sale[/color]\nMore" becomes "Sale". Without a line break find gives npos,
    // and substr then takes the whole text.
    const std::string& text = written.text();
    return std::regex_replace(text.substr(0, text.find('\n')), std::regex(R"(\[[^\]]*\])"), "");
}

/// Whose window opens from the home screen.
struct Entry {
    // The button is the name of a node, the kind a key in ActivityGm. The list under that key must
    // not be empty, as the test reads its last item.
    std::string_view button, kind;
    /// Before it begins and after its end, too.
    bool isAnnounced = false;
};
constexpr Entry kEntries[] = {{"btnRobber", "RobTreasure"},
                              {"btnPrivilegeDraw", "PrivilegeDraw"},
                              {"btnLimitForce", "LimitTimeForce"},
                              {"btnTurntable", "LocalTurntable", true},
                              {"btnWawaji", "LimitTimeCatcher", true},
                              {"btnInfiniteGift", "InfiniteGift"},
                              {"btnSevenDays", "SevenDays"}};

// Gives each test a fresh game with the activities already changed. The expected words come from
// the shipped data, while the screen is drawn from the changed data.
class Operators : public testing::TestWithParam<Way> {
protected:
    void SetUp() override {
        // Set before enterGame, so that the role is already rich when play begins.
        game.switches().prepareRole = hasCollected;
        game.enterGame(Start::Veteran);
        Value activities = game.role().game["ActivityGm"];
        // This has to run before the change. The marks and wrappings that a Way adds must vanish
        // on screen, and only the untouched words can show that. The words are kept as sets, since
        // a kind may hold several activities and a page is checked by its kind.
        changeEach(activities, [this](std::string_view kind, Value& activity) {
            titles_[std::string(kind)].insert(wordsOf(infoOf(kind, activity)["Title"]));
            texts_[std::string(kind)].insert(wordsOf(infoOf(kind, activity)["Content"]));
        });
        GetParam().change(activities);
        game.role().game.store("ActivityGm", activities);
        ask::WS_ActivityGm_GetData_Req();
        player.rest(0.5);
    }

    /// So that much can be paid.
    static void hasCollected(Role& role) {
        using enum ECommonAwardType;
        std::vector<Award> all{{Diamond, 0, 20000},
                               {PrivilegeCoin, 0, 20},
                               {TreasureCoin, 0, 20},
                               {GoldenKey, 0, 20},
                               {CatcherCoin, 0, 20}};
        for (const int item : {2040002, 2042001, 2043001, 2043002, 2043003, 2043004, 2043005})
            all.push_back({Item, item, 60});
        giveAwards(role, all);
        // The maximum raises a lower level to 2 and leaves a higher one as it is.
        role.game.BaseInfo.VipLevel = std::max(role.game.BaseInfo.VipLevel, 2);
    }

    LocalGame game;
    Traveller& player = game.player;

    // --- what was set can be read

    void look(const std::string& place) {
        Sightseer& critic = critic_;
        critic.onSight(fmt::format("{}/{}", GetParam().name, place));
        // A mark that can be read on screen was printed instead of being turned into a colour.
        EXPECT_FALSE(Traveller::seesText("[color")) << place;
    }

    void readPage(const std::string& place, const GmTab& tab) {
        const auto isSeen = [](const std::string& words) {
            // An empty text counts as seen, as there is nothing to look for; otherwise a page
            // without content would fail.
            return words.empty() || Traveller::seesText(words);
        };
        const std::string title = Traveller::read(place);
        EXPECT_TRUE(titles_[std::string(tab.kind)].contains(title)) << place << " is called " << title;
        EXPECT_TRUE(std::ranges::any_of(texts_[std::string(tab.kind)], isSeen)) << title << " tells nothing";
        const Node* time = Traveller::find("lbTime");
        EXPECT_TRUE(time) << title << " doesn't say when it runs";
        const Node* left = time ? time->parent()->find("lbLeft") : nullptr;
        // Only pages with an lbLeft next to lbTime are held to the exact words. A missing lbTime
        // has been reported above and ends here too, as left is then null.
        if (!left) return;
        // The two labels are joined, because the expected words may stand in either of them.
        EXPECT_THAT(Traveller::textOf(time) + Traveller::textOf(left),
                    testing::HasSubstr(saidOf(tab.activity)))
            << title;
    }

    /// Of its time.
    static std::string saidOf(const Value& activity) {
        const GmBaseInfo times = gmBaseInfo(activity);
        const double now = serverNow();
        // The zero end has to be tested first. With start and end both 0, the comparisons below
        // would find now past the end and answer 已结束. A moment exactly at the start or at the end
        // still counts as running.
        if (times.ActEndTm == 0) return "永久有效";
        return now < static_cast<double>(times.ActStartTm) ? "距离开启"
               : now > static_cast<double>(times.ActEndTm) ? "已结束"
                                                           : "剩余";
    }

    /// What counts others opens the list of all, wherever it stands.
    void openWhatIsLeftOut(const std::string& place) {
        const Node* more = Traveller::find("more");
        if (!more) return;
        // The tap opens another window, while the caller still has to try the lit buttons of this
        // page. So it is made inside inACopy, like the taps of tapWhatIsLit.
        inACopy([&] {
            player.afterEachFrame = nullptr;
            player.tapAt(Traveller::middleOf(*more->parent()));
            player.rest(0.5);
            EXPECT_TRUE(Traveller::seesWindow("qyOnlineAwardWnd")) << place << " doesn't tell the others";
            return std::string();
        });
    }

    // Checks each visible node called "awards" on the way down the tree. The icons that can be
    // seen, plus the number on an icon's "more" label, have to make ten: four icons with a label
    // of 6 pass, four without a label fail. A node without icons passes, and hidden branches are
    // skipped with all their children.
    static void countAwards(const Node& node, const std::string& place) {
        if (!node.isVisible()) return;
        int icons = 0, more = 0;
        for (const NodePtr& child : node.children()) {
            const auto* icon = dynamic_cast<const qyItem*>(child.get());
            if (!icon || !icon->isVisible()) continue;
            ++icons;
            if (const Node* left = icon->find("more"); left && left->isVisible())
                more += std::atoi(Traveller::textOf(left->find("lbMore")).c_str());
        }
        EXPECT_TRUE(icons == 0 || node.name() != "awards" || icons + more == kManyAwards)
            << place << ": " << icons << " awards and " << more << " more can be seen";
        for (const NodePtr& child : node.children()) countAwards(*child, place);
    }

    // --- what is lit succeeds

    void tapWhatIsLit(const std::string& place) {
        // The buttons are collected once and kept as pointers, so a trial must not change the
        // scene outside it. That is why each tap runs in inACopy, which hands back only the
        // refusal.
        std::vector<const Button*> lit;
        collectLit(*engine::Stage::instance().scene(), lit);
        std::set<std::string> tried;  // one of many like it in a list
        for (const Button* button : lit) {
            if (!tried.insert(button->name() + button->title()).second) continue;
            const std::string refusal = inACopy([&] { return refusalOf(*button); });
            EXPECT_EQ(refusal, "") << place << ": " << button->title() << " is lit, and refuses";
        }
    }
    static void collectLit(const Node& node, std::vector<const Button*>& lit) {
        if (!node.isVisible()) return;
        // A barrier keeps touches from what was visited before it, so those buttons are dropped
        // and collecting starts again with its own children. This relies on children being visited
        // from back to front.
        if (node.isTouchBarrier()) lit.clear();
        const auto* button = dynamic_cast<const Button*>(&node);
        // Left out are buttons that are disabled or grey, those without a title, and the tabs,
        // which merely change the page.
        if (button && button->isEnabled() && !button->isGrey() && !button->title().empty() &&
            !button->name().starts_with("tab"))
            lit.push_back(button);
        for (const NodePtr& child : node.children()) collectLit(*child, lit);
    }
    /// Through all that is asked. What a server refuses is followed by its number; what the client refuses
    /// doesn't go out.
    std::string refusalOf(const Button& button) {
        platform::setLogSink([](platform::LogLevel, std::string_view) {});
        player.afterEachFrame = nullptr;
        // Counted before the tap, so the end can tell whether anything went out at all.
        const std::size_t before = game.lines().sent.size();
        const std::size_t windows = visibleWindows().size();
        player.tapAt(Traveller::middleOf(button));
        player.rest(0.4);
        for (const char* yes : {"btnSure", "btnBuy", "btnYes"}) {
            // A confirming button is pressed only if more windows are visible than before the tap.
            // Otherwise a btnBuy on the page itself would be taken for the answer to a question.
            const Node* next = visibleWindows().size() > windows ? Traveller::find(yes) : nullptr;
            if (!next) continue;
            player.tapAt(Traveller::middleOf(*next));
            player.rest(0.4);
        }
        const std::string toast = player.toast();
        // If nothing was sent, whatever the toast says is the client's refusal. If something was
        // sent, only a toast ending in ']' is a refusal from the server; other words, such as news
        // of an award, count as success and give an empty string.
        return toast.ends_with(']') || game.lines().sent.size() == before ? toast : "";
    }

private:
    Critic critic_;
    /// As the file has them, by kind.
    std::map<std::string, std::set<std::string>> titles_, texts_;
};

TEST_P(Operators, PagesTellAllAndWhatIsLitSucceeds) {
    // The funds are the first two pages, so a Way that bears on them alone needs no others.
    constexpr std::size_t kFunds = 2;
    const std::vector<GmTab> tabs = g_Self->kGmActivityHandler->getTabs();
    // With only a few tabs the loop would pass without having looked at much, so the test stops
    // here.
    ASSERT_GT(tabs.size(), 25U);
    for (std::size_t number = 1; number <= (GetParam().isOfFunds ? kFunds : tabs.size()); ++number) {
        const std::string tab = fmt::format("tab{}", number);
        // Pages are numbered from 1, while the vector of tabs starts at 0.
        showGmActivityWnd(static_cast<int>(number));
        player.rest(number == 1 ? 1 : 0.5);
        look(tab);
        readPage(tab, tabs[number - 1]);
        // The signia card brings what its goods hold.
        if (GetParam().hasManyAwards && tabs[number - 1].kind != "SigniaCard")
            countAwards(*visibleWindows().back(), tab);
        if (GetParam().hasManyAwards) openWhatIsLeftOut(tab);
        // The taps come last, after the page has been read as it was first shown.
        if (!GetParam().isOfWords) tapWhatIsLit(tab);
    }
}

TEST_P(Operators, WindowsOpenFromHomeAndWhatIsLitSucceeds) {
    if (GetParam().isOfFunds) return;
    for (const Entry& entry : kEntries) {
        WayHome(player).find();
        player.rest(1.1);
        // A button that isn't on the home screen may stand behind btnMore, so that is opened
        // before its absence counts.
        if (!Traveller::find(entry.button)) player.tap("btnMore");
        player.rest(0.3);
        const Value::List& all = g_GameData["ActivityGm"][entry.kind].items();
        const std::string said = saidOf(all.back());
        const bool isOn = said == "剩余" || said == "永久有效";
        // Works in both directions: a running activity must have its button, and one that isn't
        // running must have none unless it is announced. The next line then skips a button that is
        // rightly absent.
        ASSERT_EQ(Traveller::find(entry.button) != nullptr, isOn || entry.isAnnounced) << entry.button;
        if (!Traveller::find(entry.button)) continue;
        player.tap(entry.button);
        player.rest(1);
        look(std::string(entry.button));
        EXPECT_THAT(Traveller::read("lbTime"), testing::HasSubstr(said)) << entry.button;
        if (!GetParam().isOfWords) tapWhatIsLit(std::string(entry.button));
    }
}

INSTANTIATE_TEST_SUITE_P(Set, Operators, testing::ValuesIn(kWays),
                         [](const auto& way) { return std::string(way.param.name); });

struct OtherServer : AsVeteran {};

TEST_F(OtherServer, MayHaveNoActivitiesOrTellThemLate) {
    // Kept aside, because the first pass overwrites the server's record with an empty one and the
    // second pass needs the original back.
    const Value known = game.role().game["ActivityGm"];
    for (const bool hasSome : {false, true}) {
        // The client starts empty in both passes. In the second one the server does have
        // activities, so the window opens with nothing and has to fill itself when the answer
        // comes.
        g_GameData.store("ActivityGm", Value::record());
        game.role().game.store("ActivityGm", hasSome ? known : Value::record());
        showGmActivityWnd();
        player.rest(1);
        EXPECT_EQ(Traveller::seesText("暂无活动"), !hasSome);
        EXPECT_EQ(Traveller::find("tab5") != nullptr, hasSome);
    }
}

TEST_F(OtherServer, HasPricesOfItsOwn) {
    constexpr int kSixtyDiamonds = 1000060;
    // A price is shown without needless zeros: 6.99 stays whole, and 1.0 becomes ￥1.
    for (const auto& [price, told] : {std::pair(6.99, "￥6.99"), {1.0, "￥1"}}) {
        g_GameData.store("VipInfo.VipShop",
                         Value::list({Value::record({{"GoodsId", kSixtyDiamonds}, {"Price", price}})}));
        showVipBuyWnd();
        player.rest(1);
        EXPECT_EQ(player.readRow(0, "lbPrice"), told);
        player.tapRow(0);
        player.rest(1);
        ASSERT_TRUE(Traveller::seesWindow("qyVipPayFuncWnd"));
        // The row and the payment window must name the same price, as the player pays what was
        // offered.
        EXPECT_EQ(Traveller::read("lbPrice"), told);
        WayHome(player).find();
    }
}

TEST_F(OtherServer, ItsPriceStandsWhereverSomethingIsSoldForMoney) {
    Value::List goods;
    // The added 0.75 marks the server's price: 6 in the table becomes 6.75. A screen that took its
    // price from the table would lack the ending. This holds as long as the prices in the table
    // are whole.
    for (const qyVipShopRecord& sold : g_VipShopTable.records())
        goods.push_back(Value::record({{"GoodsId", sold.id}, {"Price", sold.price + 0.75}}));
    g_GameData.store("VipInfo.VipShop", goods);
    std::vector<std::function<void()>> shops = {
        [] { showVipBookWnd(); },        [] { showZhanlingWnd(); },          [] { showZhanlingBuyWnd(0); },
        [] { showKingRoadActiveWnd(); }, [] { showGmSevenDaysActiveWnd(); }, [] { showGiftPriShopWnd(); },
        [] { showGrowthGift(); }};
    for (std::size_t tab = 1; tab <= giftTabs().size(); ++tab)
        shops.emplace_back([tab] { showGiftWnd(static_cast<int>(tab)); });
    std::size_t shopsWithPrices = 0;
    for (const auto& open : shops) {
        open();
        player.rest(1);
        bool hasPrice = false;
        for (const auto& [place, text] : readScreen()) {
            const std::size_t sign = text.find("￥");
            if (sign == std::string::npos) continue;
            hasPrice = true;
            EXPECT_THAT(text, testing::EndsWith(".75")) << place;
        }
        shopsWithPrices += hasPrice;
        WayHome(player).find();
    }
    // The check of the endings passes on a screen without any price, so more than half of the
    // shops have to show one.
    EXPECT_GT(shopsWithPrices, shops.size() / 2);
}

TEST_F(OtherServer, HasARoundOfDaysOfItsOwn) {
    const Award gold{ECommonAwardType::Gold, 0, 700};
    // Round brackets make seven equal days; braces would make a list of two items. The expected
    // sentence names the 700 of a single award, not the sum of the seven days.
    g_GameData.store("ActivityAct.DailySign.SignAward", Value(Value::List(7, gold.written())));
    showActivityWnd(EActivityType::Sign);
    player.rest(1);
    EXPECT_TRUE(Traveller::seesText("签满7天可获得金币×700"));
}

}  // namespace
