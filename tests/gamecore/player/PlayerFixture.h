#pragma once
#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/Announcer.h"
#include "gamecore/player/qySelfRole.h"
#include "platform/Clock.h"
#include "tables/common/Award.h"
#include "tests/gamecore/DesignData.h"

/// A player in the game with the game's own tables, while the device's clock stands still.
class PlayerTest : public DesignData {
protected:
    PlayerTest() {
        g_GameEventMgr = createGameEventMgr();
        enter("{}");
    }
    ~PlayerTest() override {
        g_Self.reset();
        g_GameData = {};
    }

    /// Signs in anew with this game data record.
    void enter(std::string_view login) {
        g_GameData = {};
        g_GameData.storeAll(json(login));
        g_Self = std::make_unique<qySelfRole>();
        g_Self->onAfterEnterGame();
        heard.clear();
        shownAwards.clear();
        vipLevelsTold = 0;
    }

    static Value json(std::string_view text) {
        const auto value = readJson(text);
        EXPECT_TRUE(value) << text;
        return value ? *value : Value();
    }

    /// Notes every time that an event is sent from now on.
    void listen(GameEvent event) {
        g_GameEventMgr->registerEvent(listener_, [this, event] { heard.push_back(event); }, event);
    }
    platform::ManualClock device;
    std::vector<GameEvent> heard;
    /// What was last shown as gained.
    std::vector<Award> shownAwards;
    int vipLevelsTold = 0;

private:
    const Announcers windows_{{[this](const std::vector<Award>& gains) { shownAwards = gains; },
                               [](const Award&, const auto&) { return false; }, [this] { ++vipLevelsTold; }}};
    std::shared_ptr<int> listener_ = std::make_shared<int>();
};
