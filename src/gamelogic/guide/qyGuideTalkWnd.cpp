/*
 * Says the talk that an id stands for and hides once it is over. Hiding, not the last line of the
 * talk, is what runs the caller's callback. An unknown id is logged and an empty talk takes its
 * place.
 */
#include "gamelogic/common/TalkWnd.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Log.h"
#include "tables/guide/GuideSettings.h"

namespace {

/// A conversation of the tutorial.
class qyGuideTalkWnd : public TalkWnd {
public:
    void refresh(int talkId, std::function<void()> onOver, bool darken) {
        talkOverCallback_ = std::move(onOver);
        setShown("darkness", darken);
        if (const GuideTalk* known = getGuideTalk(talkId)) return void(say(known->talk));
        platform::logWarning("invalid guide talkId: {}", talkId);
        say({});
    }

    void onSaid() override { hide(); }

private:
    void onHidden() override {
        // The member is emptied before the call, because the callback may open the next talk
        // through refresh, and the callback stored there must survive.
        if (const auto callback = std::exchange(talkOverCallback_, {})) callback();
    }

    std::function<void()> talkOverCallback_;
};

const RegisterWnd<qyGuideTalkWnd> registered(showGuideTalkWnd);

}  // namespace
