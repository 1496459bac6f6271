#pragma once
#include <gtest/gtest.h>

#include <deque>

#include "base/text/AmountText.h"
#include "engine/DigitLabel.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/net/MessageHandlers.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/net/AskFirst.h"
#include "localserver/Role.h"
#include "protocol/Frame.h"
#include "protocol/Questions.h"
#include "protocol/common/Messages.h"
#include "tables/common/Currency.h"
#include "testbed/LocalGame.h"

/// Holds what goes on a walk against what the player saw: the amount stood on the screen at one of the last
/// two taps, and from 50 diamonds on there was a question.
class Bookkeeper {
public:
    /// So many diamonds don't go without a question.
    static constexpr double kMuch = 50;

    void follow(LocalGame& game) {
        game_ = &game;
        game.player.afterEachFrame = [this, look = game.player.afterEachFrame] {
            if (look) look();
            noteTap();
        };
        game.lines().beforeRequest = [this](const std::string& text) {
            settle();
            noteTap();
            const MessageId request = readFrame(text)->id;
            price_ = priceOf(request, readFrame(text)->body);
            if (!onlyReads(request) && !isBattle(request) && isOfThePlayer(request)) request_ = request;
            before_ = game_->role().game.Wealth;
            return std::vector<std::string>();
        };
        game.lines().beforeAnswer = [this](const std::string&) {
            settle();
            return std::vector<std::string>();
        };
    }

    /// What is there for one purchase alone asks by itself.
    static bool isQuestion() {
        constexpr std::string_view kPurchases[] = {
            "qyMessageNewBoxWnd",     "qyItemBatchWnd",      "qyGmShopBuyConfirmWnd", "qyLegionNoCreateWnd",
            "qyLegionJoinCdClearWnd", "qyLegionChangeIcon",  "qyLegionRedSendBoxWnd", "qyChangeNameWnd",
            "qyLegionWarBackWnd",     "qyShopBuyConfirmWnd", "qyLegionDonateOpeWnd",  "qyGoldenTouchWnd",
            "qyItemBatchConfirmWnd",  "qyHornBuyWnd",        "qyPubTenNotifyWnd",     "qyVipPayFuncWnd",
            "qyCDClearWnd",
        };
        return g_MessageBox.isAsking() || std::ranges::any_of(kPurchases, Traveller::seesWindow);
    }

    /// All that can be read in it.
    static void read(const Node& node, std::vector<std::string>& texts) {
        if (!node.isVisible()) return;
        if (std::string text = Traveller::textOf(&node); !text.empty()) texts.push_back(std::move(text));
        for (const NodePtr& child : node.children()) read(*child, texts);
    }
    /// Ten at one tap may show the price of one.
    static bool tells(const std::vector<std::string>& texts, double paid) {
        const auto names = [&](double amount) {
            return std::ranges::any_of(texts, [=](auto& text) { return isIn(text, amount); });
        };
        return names(paid) || (names(10) && names(paid / 10));
    }

private:
    struct Screen {
        std::vector<std::string> texts;
        bool isQuestion = false;
    };

    /// As the finger comes down.
    void noteTap() {
        const bool wasTouching = std::exchange(isTouching_, game_->player.isTouching());
        if (wasTouching || !isTouching_) return;
        Screen& screen = screens_.emplace_back();
        screen.isQuestion = isQuestion();
        for (const qyBaseWnd* wnd : visibleWindows()) read(*wnd, screen.texts);
        if (screens_.size() > 2) screens_.pop_front();
    }

    /// The tutorial does a few things by itself, and with a heart beat a day may end.
    static bool isOfThePlayer(MessageId request) {
        return request != MSG_ID::WS_Common_HeartBeat_Req && !Traveller::seesWindow("qyGuideWnd");
    }
    /// What one takes was told on the way to it.
    static bool isBattle(MessageId request) {
        return requestInfo(request).isSigned || g_WsMsgHandler->handlers().waitsFor(request, request);
    }

    void settle() {
        const MessageId request = std::exchange(request_, MessageId{});
        if (request == MessageId{}) return;
        for (const Currency& each : currencies()) {
            if (each.wealth.empty()) continue;
            const double paid = before_[each.type] - game_->role().game.Wealth[each.type];
            // One of a kind goes without saying.
            if (paid > 1) judge(request, each, paid);
        }
    }
    void judge(MessageId request, const Currency& currency, double paid) const {
        EXPECT_TRUE(price_) << messageName(request) << " costs, and has no row (gamelogic/net/AskFirst.h)";
        if (price_ && !price_->empty())
            EXPECT_TRUE(isFor(paid, priceIn(currency.type)))
                << messageName(request) << " took " << paid << " " << currency.wealth << " in place of "
                << priceIn(currency.type);
        const auto isTold = [paid](const Screen& screen) { return tells(screen.texts, paid); };
        EXPECT_TRUE(std::ranges::any_of(screens_, isTold))
            << messageName(request) << " took " << paid << " " << currency.wealth << " unsaid";
        if (currency.type == ECommonAwardType::Diamond && paid >= kMuch)
            EXPECT_TRUE(!screens_.empty() && screens_.back().isQuestion)
                << messageName(request) << " took " << paid << " diamonds without a question";
    }
    double priceIn(ECommonAwardType currency) const {
        double sum = 0;
        for (const Award& cost : *price_) sum += cost.awardType == currency ? cost.awardCount : 0;
        return sum;
    }
    /// A batch goes on for as long as it pays, and some prices fall with every second.
    static bool isFor(double paid, double price) {
        return price > 0 && (std::abs(paid - price) <= 1 || std::fmod(paid, price) == 0);
    }
    /// As a number of its own, not as a part of one.
    static bool isIn(const std::string& text, double amount) {
        const std::string number = amountText(amount);
        const auto isDigit = [&](std::size_t place) {
            return place < text.size() && std::isdigit(text[place]);
        };
        for (std::size_t at = text.find(number); at != text.npos; at = text.find(number, at + 1))
            if ((at == 0 || !isDigit(at - 1)) && !isDigit(at + number.size())) return true;
        return false;
    }

    LocalGame* game_ = nullptr;
    bool isTouching_ = false;
    std::deque<Screen> screens_;
    MessageId request_{};
    std::optional<std::vector<Award>> price_;
    Wealth before_;
};
