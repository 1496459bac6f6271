/*
 * Joins the handlers for answers, failures and requests to the network layer, and offers the small
 * steps of which an answer's handling is made. plugAcks enters what has been registered, and
 * inOrder turns a list of steps into one handler that runs them one after another on the same
 * answer. The steps store data, apply changes, send events or open and hide windows, so storing
 * must stand before a step that shows what was stored. If an answer is lost, makeUpFor runs only
 * the steps marked by anyway.
 */
#include "gamelogic/net/Acks.h"

#include "base/event/qyGameEventMgr.h"
#include "base/util/BattleSign.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/AfterAnswers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/Opener.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/scene/whereabouts.h"
#include "platform/Log.h"

namespace {

template <class Handler>
void plug(std::unordered_map<MessageId, Handler>& into, MessageId id, Handler handler) {
    // The first handler stays in force; a second for the same message is only logged.
    if (!into.emplace(id, std::move(handler)).second)
        platform::logError("{} has two handlers", messageName(id));
}

// Being a type of its own, it lets makeUpFor recognise a marked step inside an AckStep.
struct Anyway {
    AckStep step;
    void operator()(const Answer& answer) const { step(answer); }
};

const Value& fieldOf(const Answer& answer, const std::string& field) {
    // An empty field name means the whole data.
    return field.empty() ? answer.data : answer.data[field];
}

}  // namespace

MessageHandlers::Handle inOrder(std::vector<AckStep> steps) {
    return [steps = std::move(steps)](const Value& msg) {
        const Answer answer{msg, msg["RetData"], askedWith()};
        for (const AckStep& step : steps) step(answer);
        // Checked after the steps, since the follow-ups run only while there is a player.
        if (!g_Self) return;
        for (const auto* lookAfter : AfterAnswers::all()) (*lookAfter)();
    };
}

void plugAcks(MessageHandlers& into) {
    for (const auto* failure : Failures::all()) plug(into.failed, failure->first, failure->second);
    for (const auto* request : BeforeSending::all()) plug(into.before, request->first, request->second);
    plugQuestions(into);
    into.sign = [](const Value& request) {
        return qyUtil::fightResultReqSign(request, g_GameData.BaseInfo.PlayerId, g_Login->ticket);
    };
    for (const auto* answer : Acks::all()) plug(into.answers, answer->first, inOrder(answer->second));
}

AckStep store(std::string path, std::string field) {
    return [path = std::move(path), field = std::move(field)](const Answer& answer) {
        g_GameData.store(path, fieldOf(answer, field));
    };
}

AckStep storeEach(std::vector<std::string> fields) {
    return [fields = std::move(fields)](const Answer& answer) {
        for (const std::string& field : fields) g_GameData.store(field, answer.data[field]);
    };
}

AckStep storeGiven(std::vector<std::string> paths) {
    return [paths = std::move(paths)](const Answer& answer) {
        for (const std::string& path : paths) {
            // Only the last part of the path names the field: "A.B" reads "B". Without a dot rfind
            // gives npos, and npos + 1 is 0, so the whole path is the name.
            const Value& given = answer.data[path.substr(path.rfind('.') + 1)];
            // A field that isn't a table leaves the stored value untouched.
            if (given.isTable()) g_GameData.store(path, given);
        }
    };
}

void storeFeatures(const Answer& answer) {
    static const Value shaped = GameData().written();
    for (const auto& [name, state] : answer.data.members()) {
        // Tables are taken, but a plain value never replaces a stored table, and nothing is never
        // stored. Names that a fresh GameData already writes are left out.
        const bool isGiven = state.isTable() || (!state.isNothing() && !g_GameData[name].isTable());
        if (isGiven && !shaped.has(name)) g_GameData.store(name, state);
    }
}

void change(const Answer& answer) { g_Self->kDataChange->update(answer.msg); }
void changeShowingHeroes(const Answer& answer) {
    g_Self->kDataChange->update(answer.msg, GainsShown::Heroes);
}
AckStep changeToldBy(bool (*isWindowUp)()) {
    // Asked when the answer comes, not when the step is made, as the window may open or close in
    // between.
    return
        [isWindowUp](const Answer& answer) { isWindowUp() ? changeShowingHeroes(answer) : change(answer); };
}
AckStep changeToldBy(const WndEntry& wnd) {
    // The entry is held by reference, so it must outlive the step.
    return [&wnd](const Answer& answer) {
        mayOpenNow(wnd.wndClass) ? changeShowingHeroes(answer) : change(answer);
    };
}
void changeUnshown(const Answer& answer) { g_Self->kDataChange->update(answer.msg, GainsShown::None); }

void takeBaseInfo(const Answer& answer) {
    if (g_Self) g_Self->updateBaseInfo(answer.data["BaseInfo"]);
}

AckStep tell(GameEvent event) {
    return [event](const Answer&) { g_GameEventMgr->sendEvent(event); };
}

AckStep anyway(AckStep step) { return Anyway{std::move(step)}; }

AckStep tellAnyway(GameEvent event) { return anyway(tell(event)); }

AckStep toast(int text) {
    return [text](const Answer&) { g_Bubble.bubbleInfo(text); };
}

AckStep open(const Opener<void(Value)>& opener, std::string field) {
    return [&opener, field = std::move(field)](const Answer& answer) {
        // Without a main scene the answer opens nothing.
        if (g_MainScene) opener(fieldOf(answer, field));
    };
}

AckStep hide(const WndEntry& wnd) {
    // Marked as anyway, so the window is closed even if the answer was lost.
    return anyway([&wnd](const Answer&) {
        if (g_MainScene && isAsWhenAsked(wnd)) wnd.hide();
    });
}

void makeUpFor(MessageId lostAnswer, const Value& asked) {
    const Value none;
    const Answer nothing{none, none, asked};
    takeInHand(AnswerInHand{asked, true});
    for (const auto* answer : Acks::all()) {
        if (answer->first != lostAnswer) continue;
        // The steps get empty data here, so one marked as anyway must not rely on fields of the
        // answer. The follow-ups of inOrder aren't run.
        for (const AckStep& step : answer->second)
            if (step.target<Anyway>()) step(nothing);
    }
}
