#pragma once
#include <regex>

#include "base/data/Json.h"
#include "base/event/qyGameEventMgr.h"
#include "platform/Log.h"
#include "tests/gamelogic/ChangeWatcher.h"
#include "tests/gamelogic/Sight.h"
#include "tests/gamelogic/inACopy.h"

/// What an answer has changed shows in every window at once. After each change, all windows are told in a
/// copy of the game that everything has changed: the screen must say the same there as in another copy, where
/// they aren't.
class Doubter {
public:
    void follow(LocalGame& game) {
        game_ = &game;
        changes_.follow(game);
    }

private:
    void lookAt(std::string_view request) {
        std::vector<std::string> lies;
        // What turns or runs up comes to the same by itself.
        for (const double patience : {0.1, 8.0}) {
            lies = differences(screenAfter(patience, false), screenAfter(patience, true));
            if (lies.empty()) return;
        }
        EXPECT_THAT(lies, testing::IsEmpty()) << "after " << request;
    }

    /// Of what both say; none when another window has opened or closed.
    static std::vector<std::string> differences(const Value& shown, const Value& told) {
        std::vector<std::string> found;
        if (shown["windows"] != told["windows"]) return found;
        for (const auto& [place, text] : told.members())
            if (shown.has(place) && shown[place] != text)
                found.push_back(
                    fmt::format("{}: {} in place of {}", place, shown[place].text(), text.text()));
        return found;
    }

    Value screenAfter(double seconds, bool areTold) {
        const std::string said = inACopy([&] {
            platform::setLogSink([](platform::LogLevel, std::string_view) {});
            game_->player.afterEachFrame = nullptr;
            game_->player.beforeEachTap = nullptr;
            game_->lines().beforeRequest = game_->lines().beforeAnswer = nullptr;
            game_->lines().isDown = true;  // heart beats, too, bring what is new
            if (areTold) {
                for (const GameEvent event : g_GameEventMgr->heardEvents()) g_GameEventMgr->sendEvent(event);
            }
            game_->player.rest(seconds);
            Value screen = Value::record({{"windows", visibleWindows().size()}});
            // A draw's event presents its heroes anew.
            if (Traveller::seesWindow("qyPubGetHeroWnd") || Traveller::seesWindow("qyPubGetNewHeroWnd"))
                return writeJson(screen);
            static const std::regex kCountdown(R"((\d\d:)?\d\d:\d\d)");
            for (const auto& [place, text] : readScreen())
                screen.set(place, std::regex_replace(text, kCountdown, "…"));
            return writeJson(screen);
        });
        const auto screen = readJson(said);
        EXPECT_TRUE(screen) << said;
        return screen.value_or(Value());
    }

    LocalGame* game_ = nullptr;
    ChangeWatcher changes_{[this](std::string_view request) { lookAt(request); }};
};
