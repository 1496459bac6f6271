#pragma once
#include <functional>
#include <memory>

#include "localserver/Services.h"
#include "localserver/ToldAnswers.h"
#include "localserver/login/Accounts.h"
#include "localserver/role/Start.h"
#include "localserver/storage/Roles.h"

/// A client's line to the game server.
struct GameSession {
    std::function<void(std::string text)> send;
    std::function<void()> close;
    /// Who signed in on it.
    std::optional<Account> account;
    std::string ticket;
    /// Has taken in the game login's answer.
    bool isListening = false;
};

/// Serves the game of every account: one role each, saved before a change is answered.
class GameServer : private Players {
public:
    explicit GameServer(Database& database) : database_(database) {}

    /// Of the roles that are made from now on.
    Start start = Start::Newcomer;
    TestSwitches test;
    /// Where somebody watches a screen meanwhile, calls with a later frame what needn't be done before an
    /// answer goes, and comes in small pieces. Without it, all is done at once.
    std::function<void(std::function<void()> work)> later;

    /// Takes one frame from a client and sends what there is to answer.
    void receive(const std::shared_ptr<GameSession>& session, std::string_view frame);
    /// The body of the answer to one request.
    Value handle(const std::shared_ptr<GameSession>& session, std::string_view name, const Value& body);

    /// Of somebody who has been here; null for anybody else.
    Role* findRole(const std::string& userId);

private:
    Reply signIn(const std::shared_ptr<GameSession>& session, const Value& body);
    /// The whole game, as it stands today.
    Reply openGame(const Account& account);
    /// Whoever signs in elsewhere ends the earlier connection.
    static void sendAway(const std::shared_ptr<GameSession>& earlier,
                         const std::shared_ptr<GameSession>& session);
    Reply serve(const GameSession& session, MessageId id, const Value& body);
    void noteTold(const std::string& userId, MessageId served, const Value& answer);
    /// Of who has been away for long, what they were told.
    void forgetWhoLeft();
    /// Finds out bit by bit what clients were told and is no longer so.
    void followAnswers();
    void lookAgain(const std::string& userId);
    /// Nothing comes of the work.
    void tryOut(const std::string& userId, const std::function<void(Role& copy)>& work);
    Reply answerNow(Role& role, MessageId question, const Value& body);
    /// Tells every client what it hasn't asked for, and has it ask again for what has changed behind its
    /// back.
    void sendNotices();
    Role& roleOf(const Account& account);
    /// From now on the request may change the role. Answers it as it was.
    const Role& meet(const std::string& userId, Role& role);
    void saveMet();
    /// Somebody beside the request's own player; null when nobody has that id.
    Role* reach(const std::string& userId);
    bool isConnected(const std::string& userId) const;
    Role* find(const ToldId& playerId) override;
    std::vector<Role*> online() override;
    bool isOnline(const ToldId& playerId) const override { return isConnected(playerId.text()); }
    std::vector<const Role*> everybody() override;
    std::vector<ToldId> named(std::string_view part, int most) override;
    std::vector<std::pair<ToldId, Value>> shown(std::string_view page) override;
    Value shownBy(const ToldId& playerId, std::string_view page) override;
    Role& shared() override;
    bool isNameTaken(std::string_view name) override;
    bool isGuest(const ToldId& playerId) override;

    Database& database_;
    Accounts accounts_{database_};
    Roles roles_{database_};
    std::map<std::string, std::weak_ptr<GameSession>> sessions_;
    /// By user id. They outlive the line by some minutes, as the client does.
    std::map<std::string, ToldAnswers> told_;
    bool isFollowing_ = false;
    /// Whom the current request has met, by user id, as they were before.
    std::map<std::string, Role> met_;
};
