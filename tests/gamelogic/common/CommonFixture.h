/*
 * Sets up the globals that widgets and windows read (g_DataConfig, g_GameData, g_Self,
 * g_MainScene) before the scene runs, and clears all but the first after each test. Whatever is
 * opened passes through NotingScene::open, which writes a note and then opens it as usual. A test
 * acts on nodes by name and then asks opened(), which also empties the notes, so each question
 * covers only what came since the last one.
 */
#pragma once
#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/scene/Opener.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tables/common/qyDataConfig.h"
#include "tests/gamebase/GameFixture.h"

/// A player in an empty main scene, which notes what it is asked to open. No server.
class CommonTest : public GameTest {
protected:
    struct NotingScene : qyMainScene {
        // A note is the opener's name with its leading numbers, such as "showItemBatchWnd 4 1". It
        // ends at the first argument that is no number.
        qyBaseWnd* open(const WndEntry& opener, const WndArgs& args) override {
            std::string note(opener.name);
            for (std::size_t i = 0; args.get<Value>(i).isNumber(); ++i)
                note += " " + args.get<Value>(i).text();
            opened.push_back(note);
            return qyMainScene::open(opener, args);
        }
        std::vector<std::string> opened;
    };

    CommonTest() {
        // Made once and kept for later tests; the destructor leaves it alone.
        if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
        g_GameData = {};
        g_GameData.BaseInfo.Level = 20;
        g_Self = std::make_unique<qySelfRole>();
        scene = g_MainScene = noting_;
        stage.runScene(scene);
    }
    // The scene is freed first, while g_Self and g_GameData still stand for whatever it closes.
    ~CommonTest() override {
        g_MainScene->free();
        g_MainScene.reset();
        g_Self.reset();
        g_GameData = {};
    }

    /// The openers called since the last question, each with the numbers that it got first.
    std::vector<std::string> opened() { return std::exchange(noting_->opened, {}); }
    static Value json(std::string_view text) { return readJson(text).value(); }
    // In world coordinates, as touches need them. A missing control fails the test but gives a
    // zero point, so that the test can go on.
    Vec2 middleOf(std::string_view name) const {
        const Node* control = scene->find(name);
        EXPECT_TRUE(control) << name;
        return control
                   ? control->toWorld({control->contentSize().width / 2, control->contentSize().height / 2})
                   : Vec2{};
    }
    // Digit labels are tried first. A missing label gives words of its own, so it can't pass for
    // an empty text.
    std::string textOf(std::string_view name) const {
        if (const auto* digits = scene->find<DigitLabel>(name)) return digits->text();
        const auto* label = scene->find<Label>(name);
        return label ? label->text() : "no such label";
    }
    // A node that doesn't exist counts as unseen, just like one that is hidden itself or by a
    // parent.
    bool isSeen(std::string_view name) const {
        return scene->find(name) && scene->find(name)->isVisibleInTree();
    }

private:
    // Kept under its own type, since opened() needs the notes that the plain scene pointer doesn't
    // show.
    std::shared_ptr<NotingScene> noting_ = make<NotingScene>();
};
