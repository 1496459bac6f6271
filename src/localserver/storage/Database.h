#pragma once
#include <chrono>
#include <functional>
#include <future>
#include <initializer_list>
#include <memory>
#include <stdexcept>

#include "localserver/Reply.h"

struct sqlite3;

/// Ends the transaction in which it is thrown: nothing of it is kept, and its request is refused.
struct StorageFault : std::runtime_error {
    StorageFault(EErrorCode why, const std::string& what) : std::runtime_error(what), reason(why) {}
    EErrorCode reason;
};

/// The SQLite file of accounts and roles. Several servers may share one.
class Database {
public:
    using Row = std::vector<std::string>;
    /// In place of a file: gone with the object.
    static constexpr const char* kInMemory = ":memory:";

    /// The file and its folder are made by the first transaction.
    explicit Database(std::string file);

    /// Keeps all that the work wrote or, when it refuses or the file fails, nothing. Whoever gets a reply
    /// that is no refusal may rely on it.
    Reply transaction(const std::function<Reply()>& work);

    /// Has from now on what the other one has.
    void copy(Database& other);

    // A damaged file is left alone, and every transaction refused, as long as there is something better to go
    // back to: the copy beside it, which is made anew at the end.
    ~Database();
    /// Has another thread make that copy anew, if the file is sound and the last one is some minutes old.
    void keepCopy();
    /// When it was made, in seconds since 1970; nothing while the file is sound or there is none.
    std::optional<double> soundCopy();
    /// Puts it in the place of the file, which stays beside it under another name. False when it can't.
    bool goBackToCopy();

    // Within a transaction:
    /// What the statement answers. The values stand for its ?1, ?2 ...
    std::vector<Row> query(const char* sql, std::initializer_list<std::string_view> values = {});
    /// Its first row, if any.
    std::optional<Row> run(const char* sql, std::initializer_list<std::string_view> values = {});
    /// Takes back what was changed in memory beside the file. Does nothing outside of a transaction.
    void onRollback(std::function<void()> undo);

private:
    void open();
    void connect();
    /// Throws for a damaged file with a copy. Without one, what can be read is served.
    void check(const std::string& damage) const;
    void rollBack();
    bool isFile() const { return file_ != kInMemory; }
    std::string beside(std::string_view name) const;
    /// Another name each time, so that nobody else writes there.
    std::string nameForNew() const;
    void removeUnfinished() const;
    void makeCopy();
    [[noreturn]] void fail() const;

    std::string file_;
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> connection_;
    bool isReady_ = false;
    std::future<void> copying_;
    std::optional<std::chrono::steady_clock::time_point> copied_;
    std::vector<std::function<void()>> undoes_;
};
