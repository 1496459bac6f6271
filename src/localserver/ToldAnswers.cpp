/*
 * Remembers what the client was last told for the questions that are followed, to find out which
 * answers no longer hold. `note`, `noteSent` and `noteGame` record answers, member by member with
 * their time. `doubt` queues the recorded questions, `takeDoubted` hands them out in small groups,
 * and `lookAgain` works out the answers anew and compares. What differs is either to be asked for
 * again or, for one question, sent at once.
 */
#include "localserver/ToldAnswers.h"

#include "localserver/ServerTime.h"
#include "protocol/Questions.h"
#include "protocol/arena/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"

namespace {

using namespace MSG_ID;

constexpr MessageId kNotFollowed[] = {
    // What the login tells of the player is mended by every answer.
    WS_SyncData_GameInfo_Req,
    WS_SyncData_UpgradeInfo_Req,
    WS_SyncData_HeroList_Req,
    WS_GameLevel_GetData_Req,
    // Each answer draws other opponents.
    WS_Arena_GetData_Req,
};

/// The client can't be told to ask for it, and marks the bosses on its home screen: it is sent each answer.
constexpr MessageId kSentUnasked = WS_FriendsBoss_GetInfo_Req;

const std::vector<MessageId>& followed() {
    // Chosen once, at the first call, and the same from then on.
    static const std::vector<MessageId> questions = [] {
        std::vector<MessageId> chosen = {kSentUnasked};
        std::ranges::copy_if(syncedRequests(), std::back_inserter(chosen), [](MessageId question) {
            return onlyReads(question) && !std::ranges::count(kNotFollowed, question);
        });
        return chosen;
    }();
    return questions;
}

/// By its members' names, or as one of the game's members.
bool standsIn(const Value& game, const Value& answer) {
    // Either each member of the answer equals the game's member of that name, or the whole answer
    // equals one member of the game. An empty answer is ruled out, as it would pass the first test
    // without telling anything.
    const auto isMember = [&](const auto& member) { return game[member.first] == member.second; };
    const auto isAnswer = [&](const auto& member) { return member.second == answer; };
    return !answer.empty() && ((answer.isRecord() && std::ranges::all_of(answer.members(), isMember)) ||
                               std::ranges::any_of(game.members(), isAnswer));
}

}  // namespace

void ToldAnswers::begin(const std::string& ticket) {
    // Another ticket starts with nothing told. Questions that are still queued do no harm, since
    // `lookAgain` passes over those without a record.
    if (std::exchange(ticket_, ticket) != ticket) told_.clear();
}

ToldAnswers::Parts ToldAnswers::partsOf(const Value& answer) {
    Parts parts;
    // A list or a number has no members, and is kept whole under the empty name.
    if (!answer.isRecord()) parts[""] = {answer, serverTime()};
    // Each part has a time of its own, because `note` may later replace one without the others.
    for (const auto& [name, member] : answer.members()) parts[name] = {member, serverTime()};
    return parts;
}

bool ToldAnswers::isStillSo(const Parts& told, const Value& answer) {
    // A part that was added or has gone counts as a change too, as both sides must match to the
    // end.
    return std::ranges::equal(told, partsOf(answer), [](const auto& one, const auto& now) {
        const Part& part = one.second;
        return one.first == now.first &&
               ::isStillSo(one.first, part.told, now.second.told, serverTime() - part.time);
    });
}

void ToldAnswers::note(MessageId request, const Value& body, const Value& answer) {
    lastTold_ = serverTime();
    if (std::ranges::count(followed(), request)) {
        told_[request] = {body, partsOf(answer)};
        return;
    }
    // The answer to any other request refreshes the parts of the same name in all recorded
    // answers, so that what it has just told isn't taken for a change later.
    for (const auto& [name, part] : partsOf(answer))
        for (auto& [question, told] : told_)
            if (const auto known = told.parts.find(name); known != told.parts.end()) known->second = part;
}

void ToldAnswers::noteSent(MessageId notice, const Value& answer) {
    // Finds the question whose answer bears this id; a notice that answers no followed question is
    // ignored.
    const auto asked = std::ranges::find(followed(), notice, answerOf);
    if (asked != followed().end()) note(*asked, Value::record(), answer);
}

void ToldAnswers::noteGame(const Value& game, const AnswerNow& answerNow) {
    for (const MessageId question : followed()) {
        const Value body = Value::record();
        const Reply now = answerNow(question, body);
        // Recorded even if the game doesn't contain it, but without parts: the next `lookAgain`
        // then finds a difference from any answer that has some, and sends it.
        if (question == kSentUnasked) told_.try_emplace(question, Told{body, {}});
        if (!now.refusal && standsIn(game, now.data)) told_[question] = {body, partsOf(now.data)};
    }
}

void ToldAnswers::forgetAnswers() {
    // Questions and their bodies stay, so that `lookAgain` can still work them out; without parts,
    // an answer that has any counts as changed.
    for (auto& [question, told] : told_) told.parts.clear();
}

void ToldAnswers::doubt() {
    // A question that is waiting already keeps its place and isn't queued twice.
    for (const auto& [question, told] : told_)
        if (!std::ranges::count(doubted_, question)) doubted_.push_back(question);
}

std::vector<MessageId> ToldAnswers::takeDoubted() {
    /// They take some milliseconds.
    constexpr std::ptrdiff_t kAtOnce = 6;
    // With eight in the queue, this call takes the first six and the next one the other two.
    const auto rest = doubted_.begin() + std::min<std::ptrdiff_t>(std::ssize(doubted_), kAtOnce);
    std::vector<MessageId> taken(doubted_.begin(), rest);
    doubted_.erase(doubted_.begin(), rest);
    return taken;
}

ToldAnswers::Changed ToldAnswers::lookAgain(std::span<const MessageId> questions,
                                            const AnswerNow& answerNow) {
    Changed changed;
    for (const MessageId question : questions) {
        const auto known = told_.find(question);
        if (known == told_.end()) continue;
        Told& told = known->second;
        const Reply now = answerNow(question, told.body);
        // A refusal leaves the record as it is, and the client isn't told to ask.
        if (now.refusal || isStillSo(told.parts, now.data)) continue;
        if (question != kSentUnasked) {
            // The old parts stay until the new answer is noted, so a further look before that
            // names the question again.
            changed.toAskAgain.push_back(question);
            continue;
        }
        changed.toSend.emplace_back(answerOf(question), now.data);
        // This answer goes out without being asked for, so it counts as told from here on.
        told.parts = partsOf(now.data);
    }
    return changed;
}

bool isStillSo(std::string_view name, const Value& told, const Value& now, std::int64_t secondsLater) {
    if (told == now) return true;
    // Such a number may have moved by just the time that has passed, in either direction: 100 told
    // 30 seconds ago still holds if it is 70 or 130 now, but not at 60.
    if (told.isNumber() && now.isNumber() && name.ends_with("Tm")) {
        constexpr double kRounding = 0.001;
        const double gone = std::abs(now.number() - told.number());
        return std::abs(gone - static_cast<double>(secondsLater)) < kRounding;
    }
    if (told.isList() && now.isList())
        return std::ranges::equal(told.items(), now.items(), [&](const Value& one, const Value& other) {
            // Items have no name, so numbers directly in a list must be equal, while records in it
            // are still judged by their members' names.
            return isStillSo("", one, other, secondsLater);
        });
    // Members are compared in pairs, and one too many or too few on either side is a difference.
    return told.isRecord() && now.isRecord() &&
           std::ranges::equal(told.members(), now.members(), [&](const auto& one, const auto& other) {
               return one.first == other.first &&
                      isStillSo(one.first, one.second, other.second, secondsLater);
           });
}
