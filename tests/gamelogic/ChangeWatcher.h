/*
 * After each frame, reads the requests sent since the last one and keeps the name of the latest
 * that changes something. Once the lines are idle, no finger is down, a window is open and no
 * fight runs, the name goes to the Look. follow hangs this behind the afterEachFrame that was
 * there before, and the hook keeps a pointer to the watcher, which must therefore outlive it.
 */
#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "protocol/Frame.h"
#include "protocol/Questions.h"
#include "protocol/common/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/vip/Messages.h"
#include "testbed/LocalGame.h"

/// Tells when a request has changed something, its answer is there and all has come to rest: once for each
/// request in each window.
class ChangeWatcher {
public:
    using Look = std::function<void(std::string_view request)>;
    explicit ChangeWatcher(Look look) : look_(std::move(look)) {}

    void follow(LocalGame& game) {
        game_ = &game;
        game.player.afterEachFrame = [this, next = game.player.afterEachFrame] {
            if (next) next();
            noticeChange();
        };
    }

private:
    void noticeChange() {
        constexpr MessageId kByItself[] = {MSG_ID::WS_Common_HeartBeat_Req, MSG_ID::WS_Login_GameComplete_Req,
                                           MSG_ID::WS_Vip_ActivateGrowthGift_Req};
        const std::vector<std::string>& sent = game_->lines().sent;
        // If several changes come before all is at rest, the last one stands for them.
        for (; read_ < sent.size(); ++read_) {
            const auto frame = readFrame(sent[read_]);
            if (frame && !onlyReads(frame->id) && !std::ranges::count(kByItself, frame->id))
                changedBy_ = messageName(frame->id);
        }
        const bool isAtRest = !game_->lines().isUnderWay() && !game_->player.isTouching();
        if (changedBy_.empty() || !isAtRest || visibleWindows().empty() || g_CombatSystem->isFighting())
            return;
        // Emptied before look_ is called, so frames that play within it don't tell the same change
        // again.
        const std::string_view request = std::exchange(changedBy_, {});
        if (seen_.emplace(request, visibleWindows().back()).second) look_(request);
    }

    Look look_;
    LocalGame* game_ = nullptr;
    std::size_t read_ = 0;
    std::string_view changedBy_;
    std::set<std::pair<std::string_view, const qyBaseWnd*>> seen_;
};
