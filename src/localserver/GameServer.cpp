/*
 * Answers the client's requests and keeps the client up to date with what changes behind its back.
 * receive reads a frame, and handle signs the player in or serves the request in a database
 * transaction. Each role a request touches is first copied into met_, from which a rollback
 * restores it, and saveMet saves the roles listed there. After a successful answer, told_
 * remembers what the client knows; doubted answers are worked out again on a copy of the role, and
 * differences go out through sendNotices.
 */
#include "localserver/GameServer.h"

#include "base/util/BattleSign.h"
#include "base/util/Durations.h"
#include "localserver/NewDay.h"
#include "localserver/RoleChanges.h"
#include "localserver/Served.h"
#include "localserver/ServerTime.h"
#include "localserver/hero/Recount.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/ownNumber.h"
#include "localserver/role/NewRole.h"
#include "platform/Log.h"
#include "protocol/ErrorNames.h"
#include "protocol/Frame.h"
#include "protocol/Questions.h"
#include "protocol/WireIds.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/mail/Messages.h"
#include "protocol/world/Messages.h"

namespace {

/// Whose role all share.
const std::string kNobody = "0";

/// What the city shows of the game, but the login's answer doesn't hold.
const std::set<MessageId> kNotToldAtLogin = {MSG_ID::WS_World_GetInfo_Req, MSG_ID::WS_WorldBoss_GetInfo_Req,
                                             MSG_ID::WS_Mail_GetList_Req, MSG_ID::WS_Friends_GetData_Req};

Value refusalBody(EErrorCode reason) { return Value::record({{"RetCode", toServer(reason)}}); }

std::string syncNotice(MessageId request) {
    return writeFrame(MSG_ID::WS_SyncData_Ntf, Value::record({{"SyncId", wireId(request)}}));
}

/// Its day has begun while the client was watching.
void catchUpWithTheDay(Role& role) {
    // The client still shows the old day's numbers, so it is told to fetch the game anew.
    if (startDay(role)) role.outdated.insert(MSG_ID::WS_SyncData_GameInfo_Req);
}

/// What the client is to ask for anew. What isn't open to the player yet waits until it is.
std::set<MessageId> takeOutdated(Role& role) {
    std::set<MessageId> waiting;
    std::erase_if(role.outdated, [&](MessageId request) {
        const ServedRequest* service = findService(request);
        // A request that has no service has no opening to wait for and is passed on at once.
        const bool isOpen = !service || service->opening->isReached(role);
        if (isOpen) waiting.insert(request);
        return isOpen;
    });
    return waiting;
}

/// A signed request's fields and nothing else are what its signature covers.
bool hasOnlyItsFields(MessageId id, const Value& body) {
    return std::ranges::all_of(body.members(),
                               [&](const auto& member) { return requestInfo(id).sends(member.first); });
}

// Takes the result by value, because the signature covers the body without its Sign field. Player
// id and ticket go into it as well, so a result signed under another login's ticket doesn't match.
bool isSigned(Value result, const Role& role, const std::string& ticket) {
    const std::string sign = result["Sign"].text();
    result.remove("Sign");
    return sign == qyUtil::fightResultReqSign(result, role.game.BaseInfo.PlayerId, ticket);
}

}  // namespace

void GameServer::receive(const std::shared_ptr<GameSession>& session, std::string_view text) {
    const auto frame = readFrame(text);
    // What can't be read as a frame gets no answer, and the session stays open.
    if (!frame) return;
    const std::string answer =
        writeFrame(answerOf(frame->id), handle(session, messageName(frame->id), frame->body));
    // The request has been carried out by now; only its answer is lost, and only this once.
    if (std::exchange(test.dropNext, false)) return;
    const auto sent = test.spoil(answer);
    if (!sent) return session->close();
    session->send(*sent);
    // Nobody listens to notices before the login's answer has been taken in.
    session->isListening = session->account && frame->id != MSG_ID::WS_Login_Game_Req;
    // Goes through all sessions, not just this one, since a request may have left notices for
    // other players.
    sendNotices();
}

void GameServer::sendNotices() {
    for (const auto& [userId, line] : sessions_) {
        const auto session = line.lock();
        // A session that isn't listening yet gets nothing, and its notices stay with the role
        // until it is.
        Role* role = session && session->isListening ? findRole(userId) : nullptr;
        if (!role) continue;
        for (const MessageId request : takeOutdated(*role)) session->send(syncNotice(request));
        // The exchange empties the list, so that a notice goes out once.
        for (const auto& [notice, data] : std::exchange(role->notices, {}))
            session->send(writeFrame(notice, Value::record({{"RetData", data}})));
    }
}

Value GameServer::handle(const std::shared_ptr<GameSession>& session, std::string_view name,
                         const Value& body) {
    const MessageId id = messageId(name);
    const Reply reply = [&]() -> Reply {
        if (const auto refusal = std::exchange(test.refuseNext, std::nullopt)) return *refusal;
        if (!hasOnlyItsFields(id, body)) return EErrorCode::IllegalRequest;
        // The login comes before the check for an account, which it is there to set. It opens its
        // own transaction.
        if (id == MSG_ID::WS_Login_Game_Req) return signIn(session, body);
        if (!session->account) return EErrorCode::NotLoginGame;
        return database_.transaction([&] { return serve(*session, id, body); });
    }();
    // Drops the roles that were loaded just for this request, also after a refusal. Connected
    // players and the shared role stay in memory.
    roles_.forgetBut([this](const std::string& userId) { return userId == kNobody || isConnected(userId); });
    if (reply.refusal) {
        platform::logInfo("{} is refused: {}", name, static_cast<int>(*reply.refusal));
        return refusalBody(*reply.refusal);
    }
    database_.keepCopy();
    // The session has an account here: without one, any reply but that of a successful login is a
    // refusal.
    noteTold(session->account->UserId, id, reply.data);
    followAnswers();
    return Value::record({{"RetData", reply.data}});
}

void GameServer::noteTold(const std::string& userId, MessageId served, const Value& answer) {
    const bool isLogin = served == MSG_ID::WS_Login_Game_Req;
    ToldAnswers& told = told_[userId];
    if (isLogin || served == MSG_ID::WS_Login_GameComplete_Req) {
        // The questions are answered from a copy, so that noting what the client knows changes
        // nothing in the game.
        tryOut(userId, [&](Role& copy) {
            told.noteGame(answer, [&](MessageId question, const Value& body) {
                return answerNow(copy, question, body);
            });
        });
    }
    // These notices are still waiting; they are noted now because sendNotices empties the list.
    for (const auto& [notice, data] : findRole(userId)->notices) told.noteSent(notice, data);
    // A request that does more than read may have made earlier answers wrong. A login has just
    // noted them.
    if (!isLogin && !onlyReads(served)) told.doubt();
}

// Without a later to put work off with, all doubted clients are looked at before this returns.
// With one, a single client is taken at a time and the next is scheduled afterwards, so requests
// can be served in between.
void GameServer::followAnswers() {
    const auto isInDoubt = [](const auto& client) { return client.second.isInDoubt(); };
    auto doubted = std::ranges::find_if(told_, isInDoubt);
    for (; !later && doubted != told_.end(); doubted = std::ranges::find_if(told_, isInDoubt))
        lookAgain(doubted->first);
    // isFollowing_ keeps a single call scheduled, however many requests come in before it runs.
    if (isFollowing_ || doubted == told_.end()) return;
    isFollowing_ = true;
    // The id is copied, as the entry may change before the call. The server itself must still
    // exist then.
    later([this, userId = doubted->first] {
        isFollowing_ = false;
        lookAgain(userId);
        // No request is being answered at this point, so nobody else would send what lookAgain has
        // found.
        sendNotices();
        followAnswers();
    });
}

// Works out the doubted answers on a copy and then puts what has changed on the real role, where
// sendNotices picks it up. The doubted questions are taken out before the role is looked for, even
// if the player is gone.
void GameServer::lookAgain(const std::string& userId) {
    ToldAnswers::Changed changed;
    ToldAnswers& told = told_[userId];
    const auto questions = told.takeDoubted();
    tryOut(userId, [&](Role& copy) {
        changed = told.lookAgain(questions, [&](MessageId question, const Value& body) -> Reply {
            if (!findService(question)->opening->isReached(copy)) return EErrorCode::LevelLocked;
            return answerNow(copy, question, body);
        });
    });
    Role* role = roles_.find(userId);
    if (!role) return;  // the player has gone meanwhile
    role->outdated.insert(changed.toAskAgain.begin(), changed.toAskAgain.end());
    std::ranges::move(changed.toSend, std::back_inserter(role->notices));
}

// Runs the work as a trial: on a copy of the role, in a transaction that always ends in a refusal
// and so is rolled back. The shared notes in common aren't part of the database, so they are set
// aside and put back by hand.
void GameServer::tryOut(const std::string& userId, const std::function<void(Role& copy)>& work) {
    const Role* role = roles_.find(userId);
    if (!role) return;  // the player has gone meanwhile
    const Notebook before = common;
    database_.transaction([&]() -> Reply {
        // Starts empty, so that other roles the work reaches are met anew and restored by this
        // rollback.
        met_.clear();
        Role copy = *role;
        work(copy);
        return EErrorCode::NotOffered;  // nobody has asked, so nothing may come of it
    });
    common = before;
}

// Expects a question that has a service and checks no opening; lookAgain does that itself.
Reply GameServer::answerNow(Role& role, MessageId question, const Value& body) {
    return findService(question)->serve({question, role, body, test, *this});
}

Reply GameServer::signIn(const std::shared_ptr<GameSession>& session, const Value& body) {
    const std::string ticket = body["Ticket"].text();
    std::optional<Account> account;
    Reply game = database_.transaction([&]() -> Reply {
        account = accounts_.withUserId(body["AccountId"].text());
        // An unknown account and a wrong ticket get the same refusal.
        if (!account || !isSecret(ticket, account->Ticket)) return EErrorCode::LoginTicketWrong;
        return openGame(*account);
    });
    // Returns before the sessions are touched, so a failed login doesn't push out whoever is
    // playing.
    if (game.refusal) return game;

    // The new session takes its place in the list before the earlier one is told and closed.
    sendAway(std::exchange(sessions_[account->UserId], session).lock(), session);
    session->account = account;
    session->ticket = ticket;
    told_[account->UserId].begin(ticket);
    forgetWhoLeft();
    return game;
}

void GameServer::forgetWhoLeft() {
    constexpr std::int64_t kBreak = 10 * kMinute;
    std::erase_if(sessions_, [](const auto& session) { return session.second.expired(); });
    // The answers outlast the connection by ten minutes, counted from the last one told, and then
    // only they are dropped; the entry stays.
    for (auto& [userId, told] : told_)
        if (!isConnected(userId) && told.lastTold() + kBreak < serverTime()) told.forgetAnswers();
}

Reply GameServer::openGame(const Account& account) {
    met_.clear();
    Role& role = roleOf(account);
    // Must come before the day is started, so that a rollback also takes back what the new day
    // did.
    meet(account.UserId, role);
    startDay(role);
    recountHeroes(role);
    // Replaces whatever was outdated before, as the login tells the game afresh. It comes before
    // OnArrival, whose steps may add to both lists.
    role.outdated = kNotToldAtLogin;
    role.notices.clear();
    OnArrival::run(role, *this);
    saveMet();
    return loginAnswer(role);
}

void GameServer::sendAway(const std::shared_ptr<GameSession>& earlier,
                          const std::shared_ptr<GameSession>& session) {
    if (!earlier || earlier == session) return;
    // Without its account the earlier session no longer counts as connected, and its further
    // requests are refused until it logs in again.
    earlier->account.reset();
    earlier->send(writeFrame(MSG_ID::WS_Login_Game_Ack, refusalBody(EErrorCode::UserKicked)));
    earlier->close();
}

Reply GameServer::serve(const GameSession& session, MessageId id, const Value& body) {
    const ServedRequest* service = findService(id);
    if (!service) return EErrorCode::NotOffered;

    // Begins a new list of roles for this transaction; those of the last request are no longer
    // needed.
    met_.clear();
    Role& role = roleOf(*session.account);
    if (!service->opening->isReached(role)) return EErrorCode::LevelLocked;
    const bool isResult = requestInfo(id).isSigned;
    if (isResult && !isSigned(body, role, session.ticket)) return EErrorCode::WrongBattleResult;
    // The client sends a result again until it hears of it: it is paid once.
    if (isResult && role.notes.LastResult == body) return role.notes.LastAnswer;

    // The copy is taken before the day may change, so that tellChanges also tells what the new day
    // brought.
    const Role& before = meet(session.account->UserId, role);
    catchUpWithTheDay(role);
    Reply reply = service->serve({id, role, body, test, *this});
    if (reply.refusal) return reply;
    told_[session.account->UserId].note(id, body, reply.data);
    // Compared with the saved state, after the service and the new day have done their work.
    const ChangedParts changes(roles_.saved(session.account->UserId), role);
    if (mayStrengthen(changes)) recountHeroes(role);
    tellChanges(before.game, role.game, reply.data);
    // Runs after the heroes are recounted, so its steps see the final strength. A request that
    // changed nothing skips it.
    if (!changes.empty()) OnServed::run(before, role, reply.data);
    // Remembered before saveMet, so that the reward and the note that it was paid are saved
    // together.
    if (isResult) {
        role.notes.LastResult = body;
        role.notes.LastAnswer = reply.data;
    }
    saveMet();
    return reply;
}

// Copies the role the first time it is met in a transaction and returns that copy from then on. It
// must be called before anything is changed, and the role must stay at its address until the
// transaction ends, because the rollback writes back through the reference.
const Role& GameServer::meet(const std::string& userId, Role& role) {
    const auto [met, isNew] = met_.emplace(userId, role);
    Role& before = met->second;
    if (!isNew) return before;
    // The copy belongs to no server, which is why the rollback sets the pointer again.
    before.server = nullptr;
    database_.onRollback([&] {
        role = before;
        role.server = this;
    });
    return before;
}

void GameServer::saveMet() {
    for (const auto& [userId, before] : met_) roles_.save(userId);
}

Role* GameServer::find(const ToldId& playerId) {
    const std::int64_t number = ownNumber(playerId);
    // Numbers of 0 or less find nobody, which also keeps the shared role, stored under 0, from
    // being found as a player.
    return number > 0 ? reach(std::to_string(number)) : nullptr;
}

// Fetches a role to be changed within the running transaction. One already met comes back as it
// is; another is loaded and met before anything happens to it. Its day is started only if the
// player is connected; for others that waits until they log in.
Role* GameServer::reach(const std::string& userId) {
    Role* role = met_.contains(userId) ? findRole(userId) : roles_.load(userId);
    if (!role || met_.contains(userId)) return role;
    role->server = this;
    meet(userId, *role);
    if (isConnected(userId)) catchUpWithTheDay(*role);
    return role;
}

bool GameServer::isConnected(const std::string& userId) const {
    const auto known = sessions_.find(userId);
    const auto session = known == sessions_.end() ? nullptr : known->second.lock();
    // An expired session and one that was sent away both fail here.
    return session && session->account;
}

std::vector<Role*> GameServer::online() {
    std::vector<Role*> players;
    for (const auto& [userId, line] : sessions_) {
        if (!isConnected(userId)) continue;
        // Goes through find, so the roles are met and whatever the caller changes in them is saved
        // with the request.
        if (Role* role = find(ownNumber(userId))) players.push_back(role);
    }
    return players;
}

// Loads the roles without meeting them, hence const: changes would neither be saved nor rolled
// back. handle drops those who aren't connected after the request, so the pointers must not be
// kept. A role that can't be read is logged and left out.
std::vector<const Role*> GameServer::everybody() {
    std::vector<const Role*> people;
    for (const std::string& userId : roles_.userIds()) {
        try {
            people.push_back(roles_.load(userId));
        } catch (const StorageFault& fault) {
            platform::logInfo("{} isn't listed: {}", userId, fault.what());
        }
    }
    return people;
}

std::vector<ToldId> GameServer::named(std::string_view part, int most) { return roles_.named(part, most); }

std::vector<std::pair<ToldId, Value>> GameServer::shown(std::string_view page) { return roles_.shown(page); }

Value GameServer::shownBy(const ToldId& playerId, std::string_view page) {
    return roles_.shownBy(playerId, page);
}

Role& GameServer::shared() {
    // The first call creates the shared role; reach then meets it like any other.
    if (!reach(kNobody)) roles_.add(kNobody, Role());
    return *reach(kNobody);
}

bool GameServer::isNameTaken(std::string_view name) { return roles_.isNameTaken(name); }

bool GameServer::isGuest(const ToldId& playerId) {
    const auto account = accounts_.withUserId(playerId.text());
    // A visitor whose account has a password no longer counts as a guest.
    return account && account->IsVisitor && account->Password.empty();
}

Role* GameServer::findRole(const std::string& userId) {
    Role* role = roles_.find(userId);
    // Loads in a transaction of its own; the empty Value is no refusal, so the transaction isn't
    // undone. The role isn't met here.
    if (!role) database_.transaction([&]() -> Reply { return role = roles_.load(userId), Value(); });
    return role;
}

Role& GameServer::roleOf(const Account& account) {
    Role* role = roles_.load(account.UserId);
    // The first login creates the role, and a test may change it before it is added.
    if (!role) {
        Role made = newRole(account, start, this);
        if (test.prepareRole) test.prepareRole(made);
        role = &roles_.add(account.UserId, std::move(made));
    }
    role->server = this;
    return *role;
}
