/*
 * Tells the first action in a friend entry's log and what friendship gained by it, then lets the
 * panel rise and hides the window. The resting place is read once at build, so a refresh in the
 * middle of a flight starts from there again and not from halfway up.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamelogic/friends/Friendships.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

constexpr float kRise = 200;
constexpr double kRiseSeconds = 2;

/// Tells what the player has just done with a friend, and floats away.
class qyFriendBubbleWnd : public qyBaseWnd {
public:
    qyFriendBubbleWnd() : qyBaseWnd("friends/bubble") {}

    void refresh(const Value& friendDetail) {
        if (!friendDetail.isRecord()) return hide();
        setDesc(friendDetail);
        Node& words = part("panel");
        // Without this, an earlier flight could still move the panel and hide it during the new
        // one.
        words.stopActions();
        words.setVisible(true);
        words.setPosition(restingPlace_);
        words.run(engine::sequence(engine::moveBy(kRiseSeconds, {0, kRise}), engine::call([this] {
                                       setShown("panel", false);
                                       hide();
                                   })));
    }

private:
    void build() override { restingPlace_ = part("panel").position(); }

    /// The latest action stands first in the log.
    void setDesc(const Value& friendDetail) {
        const auto told = readAs<FriendEntry>(friendDetail);
        // An empty log gives a default action, as front() must not be called on an empty list.
        const FriendAction action = told.ActionList.empty() ? FriendAction() : told.ActionList.front();
        const std::string words =
            actionText(action, getStringTable(texts::You), told.PlayerBaseInfo.RoleName);
        if (!words.empty()) setText("lbDesc", words + gainText(action));
    }

    Vec2 restingPlace_;
};

const RegisterWnd<qyFriendBubbleWnd> registered(showFriendBubble);

}  // namespace
