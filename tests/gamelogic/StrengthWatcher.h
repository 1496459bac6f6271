/*
 * Compares the texts on screen with the strength that the server's role has now. After each frame
 * a change of strength is noted, and the text of the former value is kept. When a touch begins and
 * the strength has stood for a second, the visible nodes are searched for such a text. The frame
 * hook holds a pointer to the watcher, which therefore has to outlive it.
 */
#pragma once
#include <gtest/gtest.h>

#include "base/text/AmountText.h"
#include "engine/Stage.h"
#include "gamelogic/common/CountingBand.h"
#include "localserver/Role.h"
#include "testbed/LocalGame.h"

/// Wherever the player's own strength stands, it is the present one: at no tap does the screen tell one that
/// was, a second after the last growth.
class StrengthWatcher {
public:
    void follow(LocalGame& game) {
        game_ = &game;
        // A hook that was there before is kept and runs first, so several watchers can follow one
        // game.
        game.player.afterEachFrame = [this, next = game.player.afterEachFrame] {
            if (next) next();
            noteGrowth();
            const bool wasTouching = std::exchange(isTouching_, game_->player.isTouching());
            constexpr double kPatience = 1;
            if (isTouching_ && !wasTouching && stoodFor_ >= kPatience)
                judge(*engine::Stage::instance().scene());
        };
    }

private:
    void noteGrowth() {
        const double now = game_->role().game.Formation.FV;
        stoodFor_ += Traveller::kFrame;
        if (now == present_) return;
        // At the first reading present_ is still 0, which was never a strength. The text of the
        // new value is taken out, as a strength may return to what it once was and is then right.
        if (present_ > 0) past_.insert(amountText(present_));
        past_.erase(amountText(now));
        present_ = now;
        stoodFor_ = 0;
    }
    void judge(const Node& node) const {
        if (!node.isVisible() || dynamic_cast<const CountingBand*>(&node)) return;
        const std::string text = Traveller::textOf(&node);
        EXPECT_FALSE(past_.contains(text)) << node.name() << " of " << node.parent()->name()
                                           << " tells a strength of " << text << ", and it is " << present_;
        for (const NodePtr& child : node.children()) judge(*child);
    }

    LocalGame* game_ = nullptr;
    bool isTouching_ = false;
    double present_ = 0, stoodFor_ = 0;
    std::set<std::string> past_;
};
