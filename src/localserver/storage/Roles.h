#pragma once
#include "localserver/Role.h"
#include "localserver/storage/Database.h"

/// Every account's role, by user id: JSON in the database, part by part, and an object while it is played.
class Roles {
public:
    explicit Roles(Database& database) : database_(database) {}

    /// As it was loaded or changed last; null for one that never was.
    Role* find(const std::string& userId);

    // Within a transaction:
    /// Of all roles there are.
    std::vector<std::string> userIds();
    /// The first of those whose names have that part. None of them is read for it.
    std::vector<ToldId> named(std::string_view part, int most);
    bool isNameTaken(std::string_view name);
    /// Read anew only when another server has changed it. Null when the account has none yet.
    Role* load(const std::string& userId);
    Role& add(const std::string& userId, Role role);
    /// A page of all who show it, by user id.
    std::vector<std::pair<ToldId, Value>> shown(std::string_view page);
    Value shownBy(const ToldId& userId, std::string_view page);
    /// Keeps only those in memory, and a few whom others have just met.
    void forgetBut(const std::function<bool(const std::string& userId)>& isNeeded);
    /// A role that was loaded or added, as the database has it.
    const Role& saved(const std::string& userId) const { return played_.at(userId).saved; }
    /// Writes the parts of a role that was loaded or added which have changed since.
    void save(const std::string& userId);

private:
    struct Played {
        Role role;
        Role saved{};          ///< as the database has it
        std::string revision;  ///< of the newest part that the database has
        Value shown;           ///< the pages that it has; nothing while they aren't known
        std::int64_t used = 0;
    };
    Role read(const std::string& userId);
    /// False when there was nothing to write.
    bool write(const std::string& userId, const Value& document);
    /// Writes the pages that have changed.
    void show(const std::string& userId, Played& played);
    /// Earlier versions of the game showed nothing.
    void showAll();

    Database& database_;
    std::map<std::string, Played> played_;
    std::int64_t uses_ = 0;
    bool isAllShown_ = false;
};
