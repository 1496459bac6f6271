#pragma once
#include <boost/algorithm/string/join.hpp>

#include "base/data/Json.h"
#include "platform/Log.h"
#include "tests/gamelogic/Bookkeeper.h"
#include "tests/gamelogic/Possessions.h"
#include "tests/gamelogic/inACopy.h"
#include "tests/gamelogic/raisePrices.h"

/// What a yes has taken, and what stood in the window that asked.
struct Bill {
    Value paid = Value::record();
    std::vector<std::string> said;
};
BOOST_DESCRIBE_STRUCT(Bill, (), (paid, said))

/// A yes takes what it said: before each answer to a question, and before each purchase in a window that is
/// there for it, all prices rise in a copy of the game, the client is told, and the player answers there. In
/// another, what it takes is used up meanwhile.
class Latecomer {
public:
    void follow(LocalGame& game) {
        game_ = &game;
        game.player.beforeEachTap = [this](Vec2 place) {
            if (Bookkeeper::isQuestion() && !game_->lines().isUnderWay()) tryOut(place);
        };
    }

private:
    void tryOut(Vec2 place) {
        const Bill usual = billOf(place, [] {});
        if (usual.paid.empty()) return;
        expectTold(usual, billOf(place, [this] { raisePrices(*game_); }));
        if (usual.paid.members().begin()->first != "Diamond")
            expectTold(usual, billOf(place, [&] { spend(usual.paid); }));
    }
    static void expectTold(const Bill& usual, const Bill& later) {
        for (const auto& [thing, paid] : later.paid.members()) {
            if (paid.number() <= std::max(usual.paid[thing].number(), 1.0)) continue;
            EXPECT_TRUE(Bookkeeper::tells(later.said, paid.number()))
                << "took " << paid.number() << " " << thing << " in place of " << usual.paid[thing].number()
                << " after: " << boost::algorithm::join(later.said, " | ");
        }
    }
    /// Elsewhere, all that there was of it.
    void spend(const Value& things) {
        for (const Currency& each : currencies())
            if (things.has(each.wealth))
                for (GameData* data : {&game_->role().game, &g_GameData}) data->Wealth.set(each.type, 0);
    }

    /// Until something is paid: a yes may lead to the next question.
    Bill billOf(Vec2 place, const std::function<void()>& meanwhile) {
        const std::string told = inACopy([&]() -> std::string {
            platform::setLogSink([](platform::LogLevel, std::string_view) {});
            game_->player.afterEachFrame = nullptr;
            game_->player.beforeEachTap = nullptr;
            game_->lines().beforeRequest = game_->lines().beforeAnswer = nullptr;
            fillPurse(*game_);
            meanwhile();
            constexpr double kUntilTheClientKnows = 12;
            game_->player.rest(kUntilTheClientKnows);
            return writeJson(toValue(answer(place)));
        });
        const auto bill = readJson(told);
        EXPECT_TRUE(bill) << told;
        return readAs<Bill>(bill.value_or(Value()));
    }

    Bill answer(Vec2 place) {
        constexpr int kMostQuestions = 3;
        Bill bill;
        for (int asked = 0; asked < kMostQuestions && Bookkeeper::isQuestion(); ++asked) {
            bill.said.clear();
            Bookkeeper::read(*visibleWindows().back(), bill.said);
            const Possessions before = possessionsOf(game_->role());
            game_->player.tapAt(place);
            game_->player.rest(1);
            Possessions now = possessionsOf(game_->role());
            for (const auto& [thing, count] : before)
                if (now[thing] < count) bill.paid.set(thing, count - now[thing]);
            const Node* yes = nextYes();
            if (!bill.paid.empty() || !yes) break;
            place = Traveller::middleOf(*yes);
        }
        return bill;
    }
    static const Node* nextYes() {
        for (const char* name : {"btnYes", "btnRightYellow", "btnBuy", "btnSure"})
            if (const Node* button = Traveller::find(name)) return button;
        return nullptr;
    }

    LocalGame* game_ = nullptr;
};
