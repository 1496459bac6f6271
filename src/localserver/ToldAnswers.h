#pragma once
#include <functional>

#include "localserver/Reply.h"
#include "protocol/Messages.h"

/// What one client was last told, by question. Nobody who changes something needs to remember who has asked
/// for it: the server compares what it would answer now.
class ToldAnswers {
public:
    using AnswerNow = std::function<Reply(MessageId question, const Value& body)>;
    /// What has become another answer since it was told.
    struct Changed {
        std::vector<MessageId> toAskAgain;
        std::vector<std::pair<MessageId, Value>> toSend;
    };

    /// Whoever holds another ticket than before is another client, which knows nothing yet.
    void begin(const std::string& ticket);
    /// The client has been answered that. What other answers have told by the same names is replaced.
    void note(MessageId request, const Value& body, const Value& answer);
    /// An answer goes out that the client hasn't asked for.
    void noteSent(MessageId notice, const Value& answer);
    /// The client has been told the whole game. Questions whose answers stand in it count as answered.
    void noteGame(const Value& game, const AnswerNow& answerNow);
    std::int64_t lastTold() const { return lastTold_; }
    /// Keeps only what was asked. A client that comes back all the same is to ask it again.
    void forgetAnswers();

    /// Something has changed: all that was told is to be looked at again.
    void doubt();
    bool isInDoubt() const { return !doubted_.empty(); }
    /// The next few to look at, which are in doubt no longer.
    std::vector<MessageId> takeDoubted();
    /// What is refused now can wait.
    Changed lookAgain(std::span<const MessageId> questions, const AnswerNow& answerNow);

private:
    struct Part {
        Value told;
        std::int64_t time = 0;
    };
    /// By the answer's members.
    using Parts = std::map<std::string, Part, std::less<>>;
    struct Told {
        Value body;
        Parts parts;
    };
    static Parts partsOf(const Value& answer);
    static bool isStillSo(const Parts& told, const Value& answer);

    std::string ticket_;
    std::int64_t lastTold_ = 0;
    std::map<MessageId, Told> told_;
    std::vector<MessageId> doubted_;  ///< the oldest doubt first
};

/// Whether a member of an answer says what it has said so many seconds before. Times ("LeftTm") may have gone
/// with the clock, up or down, as those of countdowns do; a count that has risen by one in a second has not.
bool isStillSo(std::string_view name, const Value& told, const Value& now, std::int64_t secondsLater);
