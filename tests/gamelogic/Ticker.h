/*
 * Tries out, at a player's tap, what turning a question off would lead to. follow hangs a hook on
 * the taps; when the top window shows such a tick and no request is under way, tryOut ticks it and
 * says yes in a copy, closes the results, and taps the visible buttons of the window then on top,
 * each in a further copy. A button that takes too many diamonds comes back as text, and follow
 * expects that text to be empty.
 */
#pragma once
#include <regex>

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "tests/gamelogic/Bookkeeper.h"
#include "tests/gamelogic/inACopy.h"

/// "不再提示" covers what its question named. Where a question on a walk can be turned off, the player does
/// so with a yes, in a copy of the game, and then has nothing but diamonds. Whatever is tapped in the window
/// behind takes no more of them than that question has named.
class Ticker {
public:
    void follow(LocalGame& game) {
        game_ = &game;
        // The hook that was there before is kept and runs first, so several followers can share
        // the taps.
        game.player.beforeEachTap = [this, others = game.player.beforeEachTap](Vec2 place) {
            if (others) others(place);
            const Node* tick = visibleWindows().empty() ? nullptr : tickIn(*visibleWindows().back());
            if (!tick || game_->lines().isUnderWay()) return;
            const std::string fault = inACopy([&] { return tryOut(*tick, place); });
            EXPECT_EQ(fault, "");
        };
    }

private:
    // Depth first, a node before its children; a hidden node rules out whatever is beneath it.
    static const Node* tickIn(const Node& node) {
        if (!node.isVisible()) return nullptr;
        const bool isControl = dynamic_cast<const engine::Control*>(&node) != nullptr;
        std::vector<std::string> texts;
        if (isControl) Bookkeeper::read(node, texts);
        if (std::ranges::any_of(texts, [](auto& text) { return text.find("不再提示") != text.npos; }))
            return &node;
        for (const NodePtr& child : node.children())
            if (const Node* found = tickIn(*child)) return found;
        return nullptr;
    }
    static double diamondsIn(const std::vector<std::string>& texts) {
        // One group matches at a time: "50钻石" fills the first, "钻石×120" the second. Of both the
        // greater counts, 120; without a match it stays 0.
        static const std::regex kDiamonds("([0-9]+)钻石|钻石×([0-9]+)");
        double most = 0;
        for (const std::string& text : texts)
            for (std::sregex_iterator found(text.begin(), text.end(), kDiamonds), end; found != end; ++found)
                most = std::max(most, std::stod((*found)[1].matched ? (*found)[1] : (*found)[2]));
        return most;
    }

    std::string tryOut(const Node& tick, Vec2 yes) {
        platform::setLogSink([](platform::LogLevel, std::string_view) {});
        Traveller& player = game_->player;
        // Otherwise the taps below would set off the hooks again, a trial within the trial.
        player.afterEachFrame = nullptr;
        player.beforeEachTap = nullptr;
        game_->lines().beforeRequest = game_->lines().beforeAnswer = nullptr;
        // Read now, as the answer closes the question.
        std::vector<std::string> question;
        Bookkeeper::read(*visibleWindows().back(), question);
        const std::size_t behind = visibleWindows().size() - 1;
        const auto* box = dynamic_cast<const TickBox*>(&tick);
        // A box that is ticked already would lose its tick by another tap.
        if (!box || !box->isTicked()) player.tapAt(Traveller::middleOf(tick));
        // If the tick itself has closed the question, a yes would hit the window behind.
        if (visibleWindows().size() > behind) player.tapAt(yes);
        // What comes of it may come late, and some of it goes by itself.
        constexpr int kMostResults = 40;
        // Ends after two looks in a row, three seconds each, with nothing above the window behind;
        // a result in between starts the count anew.
        for (int looks = 0, closed = 0; looks < 2 && closed < kMostResults;) {
            player.rest(3);
            if (visibleWindows().size() <= behind) {
                ++looks;
            } else {
                looks = 0;
                ++closed;
                player.pressBack();
            }
        }
        if (visibleWindows().size() > behind || visibleWindows().empty())
            return "no way back from the results";
        haveOnlyDiamonds();
        std::string faults;
        for (const Button* button : buttonsIn(*visibleWindows().back()))
            faults += inACopy([&] { return tap(*button, diamondsIn(question)); });
        return faults;
    }

    void haveOnlyDiamonds() {
        constexpr double kMany = 100'000;
        // Server and client must agree on the purse, or the client would refuse or offer what the
        // server does not.
        for (GameData* data : {&game_->role().game, &g_GameData})
            for (const Currency& each : currencies())
                if (!each.wealth.empty())
                    data->Wealth.set(each.type, each.type == ECommonAwardType::Diamond ? kMany : 0);
        g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Wealth);
    }
    static std::vector<const Button*> buttonsIn(const Node& node) {
        std::vector<const Button*> buttons;
        if (!node.isVisible()) return buttons;
        if (const auto* button = dynamic_cast<const Button*>(&node)) buttons.push_back(button);
        for (const NodePtr& child : node.children())
            std::ranges::copy(buttonsIn(*child), std::back_inserter(buttons));
        return buttons;
    }
    std::string tap(const Button& button, double named) {
        const auto diamonds = [this] { return game_->role().game.Wealth[ECommonAwardType::Diamond]; };
        const double before = diamonds();
        game_->player.tapAt(Traveller::middleOf(button));
        game_->player.rest(1);
        const double paid = before - diamonds();
        // With 50 named, paying 50 passes; paying 200 is told if it reaches kMuch. A gain is
        // negative and passes.
        if (paid < Bookkeeper::kMuch || paid <= named) return "";
        return fmt::format("{} takes {} diamonds, after a question that named {}; ", button.name(), paid,
                           named);
    }

    // Borrowed in follow; the hook uses it and this object, so both must outlive the hook.
    LocalGame* game_ = nullptr;
};
