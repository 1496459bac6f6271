#pragma once
#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "base/event/qyGameEventMgr.h"
#include "gamebase/window/WindowHost.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "platform/Clock.h"
#include "tables/common/Award.h"
#include "tests/gamecore/DesignData.h"

/// A player in the game with the game's own tables, while the device's clock stands still. The scene only
/// notes what it is asked to open.
class PlayerTest : public DesignData, WindowHost {
protected:
    PlayerTest() {
        g_GameEventMgr = createGameEventMgr();
        WindowHost::setCurrent(this);
        enter("{}");
    }
    ~PlayerTest() override {
        g_Self.reset();
        g_GameData = {};
        WindowHost::setCurrent(nullptr);
    }

    /// Signs in anew with this game data record.
    void enter(std::string_view login) {
        g_GameData = {};
        g_GameData.storeAll(json(login));
        g_Self = std::make_unique<qySelfRole>();
        g_Self->onAfterEnterGame();
        heard.clear();
        opened.clear();
    }

    static Value json(std::string_view text) {
        const auto value = readJson(text);
        EXPECT_TRUE(value) << text;
        return value ? *value : Value();
    }

    /// Notes every time that an event is sent from now on.
    void listen(qyGameEvent event) {
        g_GameEventMgr->registerEvent(listener_, [this, event] { heard.push_back(event); }, event);
    }
    platform::ManualClock device;
    std::vector<qyGameEvent> heard;
    std::vector<std::string> opened;
    std::vector<Award> shownAwards;

private:
    qyBaseWnd* open(std::string_view opener, const WndArgs& args) override {
        opened.emplace_back(opener);
        shownAwards = args.get<std::vector<Award>>(0);
        return nullptr;
    }

    std::shared_ptr<int> listener_ = std::make_shared<int>();
};
